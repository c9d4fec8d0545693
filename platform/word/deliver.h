#pragma once

/// Opens a saved document with the desktop's program for it. Without one, the user is told where the document is,
/// after the caller's own `complaint`.
void ShowDocument(const QString& path, const QString& complaint = {});
/// Hands a saved document to the user's mail program as the attachment of a new message. Without one, the user is told
/// so.
void MailDocument(const QString& path, const QString& subject);
