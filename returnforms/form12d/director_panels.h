#pragma once

#include "returnforms/core/figures.h"

// What Form 12D asks in both of its years, and Form 12 doesn't.

/// Page 1, with the address of the first trade.
BoxPanels DirectorReturnsToWhom();
BoxPanel AllDirectorships();
