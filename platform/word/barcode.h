#pragma once

/// A Code 39 bar code as an RTF picture, height in twips. The text carries its own start and stop stars; signs that the
/// code doesn't know are left out, and a text without any gives "".
QByteArray Code39Picture(const QString& text, int height);
