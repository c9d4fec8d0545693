/*
 * Finds the other program by its file, and points a copy of a setting at CT.INI.
 */
#include "common/edition.h"

#include "common/settings.h"
#include "platform/files/paths.h"

bool IsCorporationEdition() { return Paths::HasMarker("RORIVODU.EXE"); }

Setting OfCorporationEdition(Setting setting) {
  setting.file = "CT.INI";
  return setting;
}
