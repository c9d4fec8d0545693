// The first section: when and by whom the file was made.

#include "returnforms/ros/frame/section.h"

namespace ros {

namespace {

// A trial run carries no time stamp, so its output doesn't change with the clock.
std::optional<QString> Now() {
  return If(!IsRosTrialRun(), QDateTime::currentDateTime().toString("dd/MM/yyyy HH:mm:ss"));
}

// The attribute clientrefno is a function, not a value, because this list is built at program
// start, before a return's parameters can be read.
const RosAttributes kMaker{
    Text("address1", FromFirstRow(GENINFOQuery, "ADDRESS")),
    Text("address2", FromFirstRow(GENINFOQuery, "ADDRESS2")),
    Text("address3", FromFirstRow(GENINFOQuery, "ADDRESS3")),
    Text("address4", FromFirstRow(GENINFOQuery, "ADDRESS4")),
    Text("datestamp", Now),
    Text("tain", FromFirstRow(PRACTICEQuery, "TAIN")).Until(2004),
    Text("taxadvisor", FromFirstRow(PRACTICEQuery, "PRACTICE")).Until(2004),
    Text("taxadvisorphone", FromFirstRow(PRACTICEQuery, "PRACTPHONE")).Until(2004),
    Text("clientrefno", [] { return ReturnParam.RefNo; }).Shows(),
};

// Both sections hold the same attributes under different names. The lists in years.cpp name VEMO
// up to 2004 and ORVO from 2005 on, so no file has both.
const RegisterRosSection kUntil2004({.element = {"VEMO", kMaker}});
const RegisterRosSection kFrom2005({.element = {"ORVO", kMaker}});

}  // namespace

}  // namespace ros
