#pragma once
#include <string>
#include <vector>

#include "engine/device/BundleStore.h"

/// What this device remembers of the bundles that it has opened. They are written down one by one, so a start
/// that is cut short leaves the next one only the rest.
class BundleRecords {
public:
    BundleRecords();  // as they are stored

    bool Knows(const BundleVersion& bundle) const;  // by its size and check sum
    void Note(const BundleVersion& bundle);
    /// Forgets the bundles of early versions, which no longer exist; their names come back.
    std::vector<std::string> ForgetRetired();

private:
    void Store() const;

    std::vector<BundleVersion> beforeVersionData;
};
