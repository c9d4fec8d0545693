#include "facts/administration.h"

bool IsForm11Submission(const Row& row) { return row.Text("CODE") == "0001"; }
bool IsSubmitted(const Row& row) { return !row.IsEmpty("DATE_REV") || !row.IsEmpty("DATE_ROS"); }
