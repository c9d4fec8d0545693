#pragma once

/// Whether the system's print service has refused the job that was sent last.
bool WasJobRefused();
