#pragma once

/// Computes the selected client's year, keeps the result, and opens the printed computation. A preliminary run keeps
/// nothing, and neither does a read-only session.
void RunComputation(bool preliminary);
