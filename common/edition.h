#pragma once

struct Setting;

// The links to other systems also serve the program for corporation tax, which has settings and tables of its own.

/// Whether that program lies in the program's folder.
bool IsCorporationEdition();
/// The same key in that program's CT.INI.
Setting OfCorporationEdition(Setting setting);
