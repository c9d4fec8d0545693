#pragma once

// What every source may use without including it: the standard library's and Qt's common parts, precompiled.
#include <algorithm>
#include <array>
#include <cmath>
#include <concepts>
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <variant>
#include <vector>

#include <QtCore>
#include <QtGui>
#include <QtWidgets>

using namespace Qt::StringLiterals;
