/*
 * Collects the steps that other files register and runs them by place over one folder. The
 * database is opened at the start of the run, so the steps may use it but nothing before them.
 * Work on a table goes through Try, which turns an exception into a named failure and lets the
 * scan go on; an exception outside it ends the run. Names are brought to one file form before they
 * are looked up among the damaged tables.
 */
#include "utilities/datacheck/scan.h"

#include "common/files.h"
#include "common/maintenance_lock.h"
#include "common/new_database.h"
#include "common/orvo_query.h"
#include "platform/fail.h"
#include "platform/files/paths.h"
#include "utilities/common/dbf_name.h"
#include "utilities/common/other_users.h"
#include "utilities/datacheck/table_utilities.h"

namespace {

struct RegisteredStep {
  QString box;
  std::function<void(Scan&)> run;
};

// Steps register while the program's constants are being set up, in no fixed order between files.
// A static inside the function exists from its first use, so registration can't come too early.
std::multimap<int, RegisteredStep>& StepsByPlace() {
  static std::multimap<int, RegisteredStep> steps;
  return steps;
}

}  // namespace

ScanStep::ScanStep(int place, std::function<void(Scan&)> run) : ScanStep(place, "", std::move(run)) {}

ScanStep::ScanStep(int place, const char* box, std::function<void(Scan&)> run) {
  StepsByPlace().insert({place, {box, std::move(run)}});
}

Scan::Scan(QString folder, QStringList ticked, ScanLog& log)
    : folder_(std::move(folder)), ticked_(std::move(ticked)), log_(log), logsData_(ticked_.contains("chkLogData")) {}

void Scan::Run() {
  database_ = DatabaseAt(folder_);
  // Held until the run ends, also when a step throws.
  const MaintenanceLock lock(folder_);
  // Comes before the first step, so when somebody else is there no step has changed anything.
  CheckAlone();
  for (const auto& [place, step] : StepsByPlace()) {
    if (step.box.isEmpty() || ticked_.contains(step.box)) step.run(*this);
  }
}

void Scan::CheckAlone() {
  const QStringList lines = LinesOnOtherUsers(folder_);
  for (const QString& line : lines) LogLine(line);
  if (!lines.isEmpty()) throw NotAlone(lines.first().chopped(1).toStdString());  // without the semicolon
}

// --- The log ---

void Scan::LogLine(const QString& text) {
  const QString line = LogTime() + "  " + text;
  log_.Status(line);
  PlainLine(line);
}

void Scan::ExtendLastLine(const QString& result) {
  if (logsData_) log_.ExtendLastLine(result);
}

void Scan::PlainLine(const QString& text) {
  if (logsData_) log_.Line(text);
}

// Goes straight to the log, past the test of the "Log Data" box.
void Scan::Finding(const QString& text) { log_.Line(text); }

// --- The folder ---

QString Scan::PathOf(const QString& name) const { return Paths::Resolve(folder_ + '/' + name); }

QString Scan::ReferenceFolder() const { return PathOf(kReferenceFolder); }

Database& Scan::Reference() {
  // Opened at first use and not at the start, because the step at place 10 renews this folder
  // first.
  if (!reference_) reference_ = Database::At(ReferenceFolder());
  return *reference_;
}

QStringList Scan::ListReferenceTables() const {
  QStringList tables;
  for (const QString& file : ListFilesByExtension(ReferenceFolder(), "DBF")) tables << ToDBFName(file);
  tables.sort();
  tables.removeDuplicates();
  return tables;
}

// --- Tables, one by one ---

bool Scan::Try(const QString& table, const std::function<void()>& work) {
  if (damaged_.contains(ToDBFName(table))) return false;
  try {
    work();
    return true;
  } catch (const std::exception& error) {
    // The table is named but not marked as damaged, so later steps still try it.
    Failed(ToDBFName(table), QString::fromUtf8(error.what()));
    return false;
  }
}

bool Scan::TryTogether(const QStringList& tables, const std::function<void()>& work) {
  const auto isDamaged = [this](const QString& table) { return damaged_.contains(ToDBFName(table)); };
  // The list must not be empty: its first table gives the name under which a failure is reported.
  return std::ranges::none_of(tables, isDamaged) && Try(tables.first(), [&] { database_->Together(work); });
}

void Scan::EachTable(const std::function<void(const QString& table)>& work) {
  const QStringList tables = ListReferenceTables();
  int done = 0;
  for (const QString& table : tables) {
    Try(table, [&] { work(table); });
    log_.Progress(++done, int(tables.size()));
  }
  log_.ProgressInTable(0, 1);
  log_.Progress(0, 1);
}

void Scan::Failed(const QString& name, const QString& why) {
  // A table is listed once however often it fails, but a different reason still gets its own line.
  if (!failures_.contains(name)) failures_ << name;
  const QString line = "ERROR: " + name + ": " + why;
  if (told_.insert(line).second) Finding(line);
}

void Scan::LeaveAlone(const QString& table, const QString& why) {
  Failed(ToDBFName(table), why + " It is left as it is.");
  // This mark is what makes Try and TryTogether pass the table by.
  damaged_ << ToDBFName(table);
}

void Scan::ReplaceByCopy(const QString& table, Database& source, const std::function<void(Database&)>& change) {
  const QTemporaryDir folder(Paths::WorkFolder() + "/copy");
  if (!folder.isValid()) Fail("There is no room for a private copy: " + folder.errorString());
  // Declared after the folder and so destroyed before it, which lets go of the files before the
  // folder is removed.
  const auto copy = Database::At(folder.path());
  source.CopyTo(table, *copy);
  change(*copy);
  // The practice's table is touched only here. If the change threw, it is still as it was.
  copy->CopyTo(table, *database_);
}
