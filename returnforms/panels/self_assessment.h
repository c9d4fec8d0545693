#pragma once

#include "returnforms/core/boxes.h"

/// The tax due or overpaid, and from 2002 on what remains after the preliminary tax. Blank unless the user asked for it
/// and the tax was computed: else all preliminary tax would be claimed back.
BoxPanel SelfAssessment();
