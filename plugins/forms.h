#pragma once

#include "plugins/engine/form.h"

// The form of each library, for the program that draws their pictures. Windows reach them only through their exports.

namespace scanned {

const FormYear& Form1998();
const FormYear& Form1999();
const FormYear& Form2000();
const FormYear& FormRent1();

/// Those of RENT 1 as a document. Older ones are replaced.
void WriteRent1Templates(const QString& folder);

}  // namespace scanned
