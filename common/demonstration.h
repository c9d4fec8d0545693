#pragma once

/// Puts the demonstration practice into a new database: the firm and twelve clients who between them have something in
/// every section of a return.
void AddDemonstrationPractice(const QString& folder);
