#pragma once

/// The program's own line drawings for tool buttons and lists, sharp at any size: "add", "edit", "delete", "close",
/// "first", "previous", "next", "last", "view", "summary", "help", "tick", "bookmark", "folder".
QIcon Icon(const QString& name);
