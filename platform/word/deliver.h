#pragma once

#include "platform/word/document.h"

/// Makes a document anew under its usual name, and shows it. One that somebody has changed stays, as below.
void DeliverDocument(const WordDocument& document, const QString& path);
/// Before a document of `DeliverDocument` goes: unless it is as we wrote it, it is kept as a numbered copy beside it,
/// and the user is told.
void KeepChangedDocument(const QString& path);
/// Whether a word processor has the document open: it marks it with a file beside it.
bool IsDocumentOpen(const QString& path);
/// Opens a saved document with the desktop's program for it. Without one, the user is told where the document is,
/// after the caller's own `complaint`. A word processor that has the file open already would show it as it was: then it
/// is given a numbered copy.
void ShowDocument(const QString& path, const QString& complaint = {});
/// The same for a document that the user is to change: always the file itself.
void EditDocument(const QString& path);
/// Hands a saved document to the user's mail program as the attachment of a new message. Without one, the user is told
/// so.
void MailDocument(const QString& path, const QString& subject);
