#pragma once

class QPrinter;

/// Makes a printer take its paper from the bin with this name.
void SetPaperBin(QPrinter& printer, const QString& bin);
