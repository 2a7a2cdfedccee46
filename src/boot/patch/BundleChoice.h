#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/device/BundleStore.h"

/// A bundle that this start opens, and what the version file says of it.
struct CheckBundle : BundleVersion {
    enum eLoadState { Waiting, Loading, Loaded };
    bool isUpdateData = false;  // has to be downloaded
    eLoadState loadState = Waiting;
};

int64_t NewBytes(const std::vector<CheckBundle>& bundles);  // of those that have to be downloaded
std::vector<CheckBundle> VoicePack(const std::vector<CheckBundle>& voices, const std::string& code);

/// Which bundles a start opens, in their order.
struct BundleChoice {
    /// Those of `bundleList` that the version file has. `voicePack` is empty until the player has chosen one.
    BundleChoice(const std::vector<std::string>& bundleList, const std::vector<BundleVersion>& versions,
                 const std::string& voicePack, const std::function<bool(const BundleVersion&)>& isAtHand);
    BundleChoice() = default;

    void AddVoicePack(const std::string& code);

    std::vector<CheckBundle> listDownloadBundle;
    std::vector<CheckBundle> listDownloadVoice;  // on offer
    bool isDownloadVoicePack = false;
};
