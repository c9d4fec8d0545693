#pragma once

#include "platform/print/document.h"

/// Paints a page with its corner at the painter's origin; `scale` is device pixels to a point.
void PaintPage(QPainter& painter, const PrintPage& page, double scale);
/// Writes the document as a PDF file. An error says why it could not be written.
void SaveAsPdf(const PrintDocument& document, const QString& path);
/// Every page on a device that pages are written to, a printer or a PDF.
void PaintPages(QPagedPaintDevice& device, const PrintDocument& document, int from = 1, int to = 0);
