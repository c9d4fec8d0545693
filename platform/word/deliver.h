#pragma once

/// Hands a saved document to the user's mail program as an attachment of a new message. False when there is none.
bool MailDocument(const QString& path, const QString& subject);
