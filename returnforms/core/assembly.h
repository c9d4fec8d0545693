#pragma once

// Joins the pages of a return that lie in its private folder.

/// One document in C:\temp, named after the form and the client. It is shown, and mailed when that was asked for.
void AssembleReturnDocument(const QString& form);
/// The merge data of the pages in one text in C:\temp, named after the client, which is then shown.
void AssembleReturnText();
