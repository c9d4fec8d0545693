#pragma once

#include "briefcase/exchange/briefcase.h"

/// The document as text, without a declaration.
QString TextOf(const Briefcase& briefcase);

/// By the extension: an .XML file in UTF-8, which replaces an older one, or a .PTB archive, which doesn't.
void SaveBriefcase(const Briefcase& briefcase, const QString& path);
/// Either kind. An error when the file is damaged, or no briefcase of this edition.
Briefcase LoadBriefcase(const QString& path, const Edition& edition = kPersonalTax);
/// Several files in the order in which they were saved.
std::vector<Briefcase> LoadOldestFirst(QStringList paths);

/// What the dialog proposes for one client.
QString ProposedFileName(const QString& refNo, const Edition& edition);
/// Saves it among others, and answers where. An older file makes room only when it is the same client's and has no year
/// that this one lacks, and isn't protected; else this one gets a number.
QString SaveBriefcaseIn(const QString& folder, const Briefcase& briefcase);
/// Write-protects a file that is all there is of its years: what is entered for them later is something else.
void ProtectBriefcase(const QString& path);
/// The paths of a folder's files that are named like those.
QStringList BriefcaseFilesIn(const QString& folder);
