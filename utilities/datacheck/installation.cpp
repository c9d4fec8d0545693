// What lies beside the tables: the templates of the forms, and the files for ROS.

#include "common/tax_years.h"
#include "platform/files/save.h"
#include "utilities/datacheck/scan.h"
#include "utilities/datacheck/table_utilities.h"

namespace {

/// Puts a template of forms/update in the place of the one in use, and protects it.
bool UpdateTemplate(Scan& scan, const QString& name) {
  const QString update = scan.PathOf("forms/update/" + name), inUse = scan.PathOf("forms/" + name);
  QFile::setPermissions(update, QFile::permissions(update) | QFile::WriteOwner);  // so that the next can be put there
  try {
    RenewFile(inUse, BytesOfFile(update));
  } catch (const std::exception& error) {
    scan.Failed(name, QString::fromUtf8(error.what()));
    return false;
  }
  return SetReadOnly(inUse);
}

void SetFormAttributes(Scan& scan) {
  bool areSet = true;
  for (const QString& name : ListFilesByMask(scan.PathOf("forms/update"), "*.doc"))
    areSet &= UpdateTemplate(scan, name);
  scan.LogLine(areSet ? "Form Attributes Set" : "Form Attributes Not Set");
}

void CountF11Files(Scan& scan) {
  const auto count = [&](const QString& prefix, const QString& folder) {
    scan.LogLine(prefix + QString::number(ListFilesByMask(scan.PathOf(folder), "*.f11").size()));
  };
  count("RC", "ROS");
  for (const QString& year : YearsOfReturnsFrom(2003)) count("R" + year.right(1) + "C", "ROS" + year);
}

const ScanStep kTemplates{190, SetFormAttributes};
const ScanStep kRosFiles{200, CountF11Files};

}  // namespace
