#pragma once

#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "platform/print/printing.h"
#include "tests/support/client_fixture.h"

/// Runs reports over the rows of a client's year, and reads what they would show.
struct ReportFixture : SessionFixture {
  ReportFixture() {
    session.PracticeName = "Murphy & Partners";
    session.PracticeTAIN = "12345K";
    Add("GENINFO",
        {{"NAME", "Byrne, Patrick"}, {"ADDRESS", "The Old Mill"}, {"ADDRESS3", "Co. Mayo"}, {"TAXNO", "1234567T"}});
    SelectYear("2004");
  }
  /// Rows added afterwards, and the reports, are of this tax year.
  void SelectYear(const QString& year) {
    taxYear = year;
    Select();
  }

  /// The report's document; an empty one when it had nothing to show.
  PrintDocument Run(const char* className) {
    OpenForm(className);
    return recorder.Take();
  }
  /// Its lines under the head, of one kind only when it is given.
  QStringList Lines(const char* className, std::optional<BandKind> kind = {}) {
    const PrintDocument document = Run(className);
    if (kind) return document.Lines(kind);
    QStringList lines;
    for (const PrintPage& page : document.pages)
      for (const PrintBand& band : page.bands)
        if (band.kind != BandKind::PageHead && band.kind != BandKind::PageFoot) lines << band.Text();
    return lines;
  }

  PrintRecorder recorder;
  MessageRecorder messages;
};
