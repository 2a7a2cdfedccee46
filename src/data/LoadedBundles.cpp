/*
 * Keeps the open bundles under their lower-case names and counts changes. Add and Remove raise the
 * count whether or not a bundle was there, so a lookup that failed before knows to try again.
 */
#include "data/LoadedBundles.h"

#include "engine/base/OrderedMap.h"
#include "engine/base/Static.h"
#include "engine/base/Utf.h"

namespace {

Static<OrderedMap<std::string, Ptr<Bundle>>> s_bundles;
int s_version = 0;

}  // namespace

namespace LoadedBundles {

void Add(std::string_view name, Ptr<Bundle> bundle) {
    ++s_version;
    s_bundles->Set(Lower(name), std::move(bundle));
}
void Remove(std::string_view name) {
    ++s_version;
    s_bundles->Remove(Lower(name));
}
Ptr<Bundle> Find(std::string_view name) {
    auto* found = s_bundles->Find(Lower(name));
    return found ? *found : nullptr;
}
int Version() {
    return s_version;
}

}  // namespace LoadedBundles
