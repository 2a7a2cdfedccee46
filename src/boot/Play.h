#pragma once

/// Opens the window and plays until somebody closes it. What it returns is the program's own result.
int Play();
