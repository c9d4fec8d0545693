#pragma once

#include "returnforms/ros/frame/figure.h"

namespace ros {

// What the sections read beside the box functions, and how they speak up while they are filled.

/// How messages call the year's file: "F1102" for 2002 and 2003, then "F1104" and "F1105".
QString RosFileLabel();
/// The client's answers to the questions that only ROS asks.
const TROSDATA& RosAnswers();
void LoadRosAnswers();

/// From 2005 on the marker c:\debugsql asks for files that can be compared: named by the reference, without the time,
/// and made without a word.
bool IsRosTrialRun();
/// Says at once that something was assumed or left out; the file is made all the same.
void Notice(const QString& text);
/// The code of the insurer; for one that ROS doesn't know BUPA's, with a notice that names the element.
int InsurerOrBupa(int code, const QString& element);

/// The first rows, as many as the file has room for. The notice, if there is one, is shown when there are more.
std::vector<Row> RoomFor(int most, std::vector<Row> rows, const QString& notice = {});
/// With the separator between those that aren't empty.
QString JoinFilled(QStringList texts, const QString& separator);

/// A column of the query's first row; nothing without one.
std::optional<Value> FirstOf(const ReturnQuery& query, const QString& column);
inline RosFigure FromFirstRow(const ReturnQuery& query, const char* column) {
  return [&query, column] { return FirstOf(query, column); };
}

/// One attribute from the client's personal details; Status with two columns gives a person's.
template <class Member>
RosFigure FromStatus(Member TMarStatRec::*column) {
  return [=] { return ReturnParam.MarStat.*column; };
}

}  // namespace ros
