#pragma once

#include "plugins/engine/form.h"

namespace scanned {

/// The empty page: its title, the panels, and a box with its caption wherever something is printed.
struct Picture {
  QImage image;
  /// What stands over something else, or has no room.
  QStringList faults;
};
Picture DrawPicture(const FormYear& form, int number);

/// Those of all pages, under the names by which the pages look for them.
void WritePictures(const FormYear& form, const QString& folder);

}  // namespace scanned
