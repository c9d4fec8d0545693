#pragma once

/// Another file took a table's place, such as a backup, and has another row under the number of one that was read.
/// Whoever was changing that row must begin anew with what is there.
struct RowReplaced : std::runtime_error {
  using std::runtime_error::runtime_error;
};
