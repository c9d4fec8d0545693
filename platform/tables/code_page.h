#pragma once

/// How a table's file holds letters. In memory all records are in Windows-1252.
enum class CodePage { Windows1252, Dos850 };

void FromCodePage(CodePage page, std::span<char> bytes);
QByteArray ToCodePage(CodePage page, QByteArray bytes);
