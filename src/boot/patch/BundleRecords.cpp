/*
 * Keeps the list of opened bundles in the player settings as JSON. The constructor reads it,
 * falling back on the last version file, and each change writes the whole list back, so what is
 * stored matches what is in memory after every `Note`.
 */
#include "boot/patch/BundleRecords.h"

#include <nlohmann/json.hpp>

#include "framework/Logging.h"
#include "framework/settings/PlayerPrefManager.h"

BundleRecords::BundleRecords() {
    std::string stored = PlayerPrefManager::Setting_BundlesDownloadVersionData;
    // An empty setting is an empty list, not an error. Entries are added as they are read: if the
    // third is broken, the first two stay, and the fallback below is not used.
    try {
        auto values = stored.empty() ? nlohmann::json::array() : nlohmann::json::parse(stored).at("values");
        for (auto& value : values)
            beforeVersionData.push_back(
                {value.at("bundleName"), value.at("version"), value.at("crc"), value.at("size")});
    } catch (const nlohmann::json::exception& error) {
        UtilFunction::LogWarning(Format(
            "*** Error ZiVuriResAssetBundles::CheckDownloadBundle() FromJson(), strload={0}, Exception={1}",
            stored, error.what()));
    }
    std::string lastFile = PlayerPrefManager::Setting_BundlesBeforeVersions;
    // With no records of its own, the device is taken to know what the last version file listed.
    if (beforeVersionData.empty() && !lastFile.empty())
        beforeVersionData = BundleStore::ReadVersions(lastFile).value_or(beforeVersionData);
}

bool BundleRecords::Knows(const BundleVersion& bundle) const {
    // The version number is left out: a bundle that got a new number but kept its size and check
    // sum is still known.
    return std::ranges::any_of(beforeVersionData, [&](auto& known) {
        return known.name == bundle.name && known.size == bundle.size && known.crc == bundle.crc;
    });
}

void BundleRecords::Note(const BundleVersion& bundle) {
    // An entry of the same name is overwritten, so noting a newer bundle makes `Knows` answer no
    // for the older one.
    auto known = std::ranges::find(beforeVersionData, bundle.name, &BundleVersion::name);
    (known == beforeVersionData.end() ? beforeVersionData.emplace_back() : *known) = bundle;
    Store();
}

std::vector<std::string> BundleRecords::ForgetRetired() {
    constexpr size_t MOST_OF_EARLY_VERSIONS = 6;  // a device with no more still needs those
    std::vector<std::string> forgotten;
    // Six records are left alone; from the seventh on the old names go.
    if (beforeVersionData.size() <= MOST_OF_EARLY_VERSIONS) return forgotten;
    // Names are compared whole, so "restext" does not cover "restext_kr", and each language has
    // its own place here.
    for (const char* name : {"subscenes", "resaudiomusic", "resaudiosound", "restext", "restext_kr",
                             "restext_jp", "restext_tw", "resmapblock"})
        if (std::erase_if(beforeVersionData, [&](auto& known) { return known.name == name; }))
            forgotten.push_back(name);
    if (!forgotten.empty()) Store();
    return forgotten;
}

void BundleRecords::Store() const {
    // `keys` and `values` run in parallel, but the constructor reads only `values`.
    auto keys = nlohmann::ordered_json::array(), values = keys;
    for (auto& [name, version, crc, size] : beforeVersionData) {
        keys.push_back(name);
        values.push_back({{"bundleName", name}, {"version", version}, {"crc", crc}, {"size", size}});
    }
    PlayerPrefManager::Setting_BundlesDownloadVersionData =
        nlohmann::ordered_json{{"keys", keys}, {"values", values}}.dump();
}
