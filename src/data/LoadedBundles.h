#pragma once
#include <string_view>

#include "engine/device/Bundle.h"

/// The bundles of content that are open, by name; upper and lower case are the same. The start-up opens them,
/// tables and assets are found in them.
namespace LoadedBundles {

void Add(std::string_view name, Ptr<Bundle> bundle);  // in place of an older one of that name
void Remove(std::string_view name);
Ptr<Bundle> Find(std::string_view name);  // empty when it is not open

/// Grows with every change, so that who found nothing knows when to look again.
int Version();

}  // namespace LoadedBundles
