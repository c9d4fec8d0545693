/*
 * Prints two fixed reference tables under the practice's heading. Each table is a list of text
 * lines, and the number of texts in a line decides how Preview prints it. The two ReportClass
 * objects at the end tie a class name to a table and its column captions. The percentages are
 * plain text and nothing here calculates with them, so a change to them alters the printed page
 * alone. The session supplies just the reference and the year in the heading.
 */
#include "common/session.h"
#include "reports/frame/report_layout.h"

// Two tables to look rates up in; they read no data.

namespace {

/// A line with a caption alone heads those that follow.
using TableOfRates = std::vector<QStringList>;

// An empty second text is deliberate: it makes the line an ordinary row, where a single text would
// make it a group heading. The empty line leaves a gap, and the leading spaces show how deep a
// line belongs.
const TableOfRates kAccelerated = {
    {"* Qualifying Services in Shannon customs free Airport :", "50 %"},
    {"* Qualifying Service Company in Custom house docks area :", "50 %"},
    {"Urban Renewal designated areas "},
    {"  * Dublin excluding Tallaight and Customs house docks area :", ""},
    {"    * Owner / Occupier", "50 %"},
    {"    * Lessor", "100 %"},
    {"  * Other designated area", ""},
    {"    * Owner / Occupier", "100 %"},
    {"    * Lessor", "50 %"},
    {},
    {"Project granted aid by IDA, SFADCO or Udaras nd Gaeltachta\nand approved on or before 31st December 1990.",
     "50 %"},
    {"Hotel or Hotel extension, were a contract was entered into \nbefore 31st December 1990 and registered with Bord "
     "Failte \nwithin six months of completion.",
     "100 %"},
    {"Machinery or plant for use in Hotel or Hotel extension\nas mentioned above.", "50 %"},
};

// A full line is a caption and four rates, one for each period in the captions of kRatesClass and
// in the same order. A new period needs a caption there and a further text in each of these lines.
const TableOfRates kRates = {
    {"Plant & Machinery"},
    {"  Initial Allowance", "50 %", "25 %", "Nil.", "Nil."},
    {"  Free Depreciation", "50 %", "25 %", "Nil.", "Nil."},
    {"  Wear & Tear", ""},
    {"    Fixture & Fittings", "10 % RB", "10 % RB", "15 % SL", "15 %"},
    {"    General Plant", "12.5 % RB", "12.5 % RB", "15 % SL", "15 %"},
    {"    Heavy Plant", "25 % RB", "25 % RB", "15 % SL", "15 %"},
    {"Motor Vehicle"},
    {"  Initail Allowance", "Nil.", "Nil.", "Nil.", "Nil."},
    {"  Free Depreciation", "Nil.", "Nil.", "Nil.", "Nil."},
    {"  Wear & Tear", "20 % RB", "20 % RB", "20 % RB", "20 % RB"},
    {"Taxi"},
    {"  Wear & Tear", "40 % RB", "40 % RB", "40 % RB", "40 % RB"},
    {"Industrial Buildings (Except Hotels)"},
    {"  Initail Allowance", "50 %", "25 %", "Nil.", "Nil."},
    {"  Free Depreciation", "50 %", "25 %", "Nil.", "Nil."},
    {"  Writing Down Allowance", "4 % SL", "4 % SL", "4 % SL", "4 % SL"},
    {"Hotels (Except Holiday Cottages)"},
    {"  Initail Allowance", "50 %", "25 %", "Nil.", "Nil."},
    {"  Free Depreciation", "50 %", "25 %", "Nil.", "Nil."},
    {"  Writing Down Allowance", "10 % SL", "10 % SL", "10 % SL", "10 % SL"},
    {"Holiday Cottages."},
    {"  Initail Allowance", "50 %", "25 %", "Nil.", "Nil."},
    {"  Free Depreciation", "50 %", "25 %", "Nil.", "Nil."},
    {"  Writing Down Allowance", "10 % SL", "10 % SL", "10 % SL", "10 % SL"},
    {"Farm Buildings."},
    {"  Initail Allowance", "Nil.", "Nil.", "Nil.", "Nil."},
    {"  Free Depreciation", "50 %", "25 %", "Nil.", "Nil."},
    {"  Writing Down Allowance", "10 % SL", "10 % SL", "10 % SL", "15 % SL"},
};

void Preview(const QString& heading, const QStringList& captions, const TableOfRates& table) {
  // Takes in the following year as well: a CurrentYR1 of 1993 gives "1993/1994".
  const QString year = QString("%1/%2").arg(session.CurrentYR1).arg(session.CurrentYR1 + 1);
  TFRMREPORTLAYOUT report(heading, PracticeHead("Capital Allowances", heading,
                                                {{"Reference :", session.CurrentRefNo}, {"Current Year :", year}}));
  std::vector<PrintColumn> columns;
  // The list is empty only for the first caption, so the descriptions stand on the left and the
  // rates on the right.
  for (const QString& caption : captions) columns.push_back({caption, columns.empty() ? Place::Left : Place::Right});
  report.Columns(columns);
  for (const QStringList& line : table) {
    // The empty line has to be ruled out before line[0] is read. Two or more texts make a row,
    // even if all but the first are blank.
    if (line.isEmpty())
      report.Gap();
    else if (line.size() == 1)
      report.Group(line[0]);
    else
      report.Row(PrintTexts(line.begin(), line.end()));
  }
  report.Preview();
}

// The table is read when the report is run, not when this object is made.
const ReportClass kAcceleratedClass("TfrmRepCap3003", [] {
  Preview("Accelerated Allowances.", {"Circumstance.", "Max Accelerated Allowance."}, kAccelerated);
});

// Five captions: one for the description, then one for each of the four periods, matching the
// longest lines of kRates.
const ReportClass kRatesClass("TfrmRepCap3004", [] {
  Preview("Rates Of Capital Allowances.",
          {"Allowance.", "01/04/1989\n31/03/1991", "01/04/1991\n31/03/1992", "01/04/1992\n26/01/1994",
           "27/01/1994\nOnwards."},
          kRates);
});

}  // namespace
