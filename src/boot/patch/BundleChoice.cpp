/*
 * Sorts the bundles that a start asks for into those to open and the voice packs still on offer.
 * The constructor marks what has to be downloaded, and `AddVoicePack` moves a chosen pack's voices
 * over, at once or after the player has picked.
 */
#include "boot/patch/BundleChoice.h"

#include "framework/settings/Region.h"

int64_t NewBytes(const std::vector<CheckBundle>& bundles) {
    int64_t bytes = 0;
    for (auto& bundle : bundles) bytes += bundle.isUpdateData ? bundle.size : 0;
    return bytes;
}

std::vector<CheckBundle> VoicePack(const std::vector<CheckBundle>& voices, const std::string& code) {
    auto pack = voices;
    // The underscore belongs to the match: code "kr" keeps "audiovoice01_kr" and drops
    // "audiovoice01_jp".
    std::erase_if(pack, [&](auto& voice) { return !voice.name.ends_with("_" + code); });
    return pack;
}

static bool IsVoiceBundle(const std::string& name) {
    return name.starts_with("audiovoice01_") || name.starts_with("audiovoice02_") ||
           name.starts_with("audiovoice03_");
}

BundleChoice::BundleChoice(const std::vector<std::string>& bundleList,
                           const std::vector<BundleVersion>& versions, const std::string& voicePack,
                           const std::function<bool(const BundleVersion&)>& isAtHand) {
    for (const std::string& name : bundleList) {
        auto version = std::ranges::find(versions, name, &BundleVersion::name);
        // Without an entry there is no size or check sum to go by, so the name is passed over.
        if (version == versions.end()) continue;
        CheckBundle bundle{*version, !isAtHand(*version)};
        // In region "kr" a voice bundle lands on neither list.
        if (!IsVoiceBundle(name))
            listDownloadBundle.push_back(bundle);
        else if (UtilFunction::Region_Server() != "kr")
            listDownloadVoice.push_back(bundle);
    }
    if (voicePack.empty()) return;
    AddVoicePack(voicePack);
    listDownloadVoice.clear();
}

// The offer stays as it is, so a second call with the same code would add the same voices again.
void BundleChoice::AddVoicePack(const std::string& code) {
    for (auto& voice : VoicePack(listDownloadVoice, code)) {
        listDownloadBundle.push_back(voice);
        isDownloadVoicePack = true;
    }
}
