#pragma once

#include "platform/word/document.h"
#include "returnforms/core/return_pages.h"

/// The template of a page, laid out by the boxes that fill it.
WordDocument LayOutTemplate(const ReturnPage& page);
/// Writes the templates of all pages, and the empty document that they are put into. Older ones are replaced.
void WriteTemplates(const QString& folder);
