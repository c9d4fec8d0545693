#pragma once

/// Where users keep files outside their home folder's top: Desktop, Documents and Downloads, memory sticks, and folders
/// on servers. What doesn't answer at once is left out.
QStringList PlacesForFiles();
