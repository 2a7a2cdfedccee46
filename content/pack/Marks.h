#pragma once

namespace Packing {

class Atlas;
struct Workbench;

/// Draws the marks that the lists in content/marks name; they belong to the skin's bundle.
void AddMarks(Workbench& bench, Atlas& atlas);

}  // namespace Packing
