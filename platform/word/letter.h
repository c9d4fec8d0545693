#pragma once

#include "platform/word/document.h"

/// A letter or a page of notes from plain text: a line is a paragraph, "# " begins a heading, "- " an item of a list,
/// and «NAME» is a merge field.
WordDocument SetLetter(const QString& text, int points = 11);
