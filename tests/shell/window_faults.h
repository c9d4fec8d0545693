#pragma once

// What can be wrong with any window, on whichever of its pages: a sentence for each.

/// Alt letters that two controls on view at once have, or a control and the menu bar. Hidden controls count, since a
/// choice may show them, and so do barred menus, which answer to their letter all the same.
QStringList SharedLetters(QWidget& window);
/// Fields, ticks and lists that a screen reader has no name for.
QStringList NamelessFields(const QWidget& window);
/// Controls that are laid out smaller than what they show needs. Turns every page, and back.
QStringList SqueezedControls(QWidget& window);
