#pragma once

/// Opens a saved document with the desktop's program for it. Without one, the user is told where the document is.
void ShowDocument(const QString& path);
/// Hands a saved document to the user's mail program as the attachment of a new message. Without one, the user is told
/// so.
void MailDocument(const QString& path, const QString& subject);
