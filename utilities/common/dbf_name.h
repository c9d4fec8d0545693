#pragma once

/// "P_CAR.DBF" for "p_car" and "P_Car.dbf".
inline QString ToDBFName(const QString& table) { return QFileInfo(table).completeBaseName().toUpper() + ".DBF"; }
