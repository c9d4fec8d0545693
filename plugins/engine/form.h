#pragma once

#include "plugins/engine/item.h"

namespace scanned {

/// What may have to go with a return, because a page refers to it.
enum class Schedule {
  Trade,
  Distributions,
  Covenant,  // income under settlements, estates and covenants
  PatentRoyalties,
  IrishTaxed,
  Annuities,
  UntaxedInState,
  LandProperty,
  OtherIncome,
  BIK,
  ExpensesInEmployment,
  Employments,
  RentsToNonResidents,
  ForeignIncome,
  GB_NI,
  InterestPaidInFull,
  RetirementAnnuities,
  ArtistExempt,
  OtherCharges,
  DeedsOfCovenant,
  GrossIncomeSummary,
  BESFilm,
  PHI,
  SchoolsGifts,
  ThirdLevelGifts,
  PrivateColleges,
  AllowancesSummary,
  DependentRelatives,
  ChildAllowances,
  GiftsInheritances,
  CGT,
  HomeAlarms,
};

/// Both days belong to it; a missing date lies in none.
struct Period {
  QDate first = {}, last = {};
  bool Holds(QDate day) const { return day.isValid() && day >= first && day <= last; }
};

/// Where the panels of Form 11 are filled differently from year to year. Unless a year says otherwise, as in 1999-00.
struct YearRules {
  /// Whose figures count when LIA_PARA lacks the return's own year.
  const char* spareFigures = "97/98";
  bool attachesEveryTrade = false;

  bool listsLoanStocks = false;
  enum class Annuities { NotAsked, NotedWithAnyRow, NotedAboveZero } annuities = Annuities::NotedWithAnyRow;
  /// Distributions stand with their tax credits, patent royalties among them; shares in lieu are not asked for.
  bool asksTaxCredits = false;

  bool refersToWelfareSchedule = false;
  bool attachesEveryLumpSum = false;
  bool asksShareOptions = false;

  /// UK distributions and pensions stand net, with their tax, and gross; UK pay is among the other UK income.
  bool showsUkTaxApart = false;
  const char* foreignAccountSchedules = "11.8A, 11.8B";

  bool hasCovenantsAmongCharges = false;
  /// The ticks for single premiums all go by the only contract.
  bool ticksPremiumsTogether = false;
  QDate annuitantsBornBefore{1970, 4, 6};

  bool asksStatusOfNonResidents = true;
  Period spouseDied{{1994, 4, 6}, {1999, 4, 5}};
  QDate agedBornBefore{1935, 4, 6};
  bool asksAgeOfLateSpouse = false;
  bool ticksBlindPersons = true;
  /// A housekeeper counts for the person whose row it is, whether or not an incapacity is on file.
  bool takesHousekeeperByRow = false;
  bool isDivorcedParentAlone = false;
  /// The client's share in the upkeep of a relative for whom no contribution at all is on file, per cent.
  double shareWithoutContributions = 0;
  bool keepsNotesOnGifts = true;

  const char* noAcquisition = "NONE";
};

struct FormPage {
  /// In the order in which its export hands their flags back.
  std::vector<Schedule> schedules = {};
  Items items = {};  // outside the panels
  std::vector<Panel> panels = {};
  // Added to the practice's offsets.
  QPoint whenPrinted = {};
  QPoint onPlainPaper = {};
};

/// A form of one year, or RENT 1.
struct FormYear {
  QString title = {};
  QString code = {};           // the tax year; none for a form of all years
  QStringList boxes = {};      // the tables with a row for each client, which keep what the pages printed
  QString picture = {};        // the file of a page, whose number stands in place of #
  bool followsOffsets = true;  // those of PT.INI, which suit the practice's printer to the Revenue's forms
  YearRules rules = {};
  std::vector<FormPage> pages = {};

  const FormPage& Page(int number) const { return pages.at(number - 1); }
  QString PictureOf(int number) const { return QString(picture).replace('#', QString::number(number)); }
};

inline constexpr QSize kSheet{794, 1123};
inline constexpr double kPointsInPixel = 0.75;

}  // namespace scanned
