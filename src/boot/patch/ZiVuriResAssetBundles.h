#pragma once
#include <optional>

#include "boot/patch/BundleChoice.h"
#include "boot/patch/BundleRecords.h"
#include "engine/objects/Component.h"

class PatchGauges;
class ZiVuriServer_Info;
class ZP_Opening_Animation;

/// Brings the content up to date, at every start: status file, version file, a notice when there is something
/// to download, the bundles. What fails ends in a popup of the intro, and the start goes no further.
class ZiVuriResAssetBundles : public Component {
public:
    void OnStart() override;
    void OnUpdate() override;

    bool IsDownloadFinish = false;  // and the opening is over

protected:
    std::vector<std::string> bundleList;  // all that this build knows, in the order in which they are opened
    Ref<ZiVuriServer_Info> ziVuriServerInfo;
    Ref<PatchGauges> LoadingIndicator;
    Ref<ZP_Opening_Animation> m_Opening;

private:
    void StartVersion(int8_t retCode);
    void CheckDownloadBundle();
    void StartDownloadBundle();
    Routine LoadBundles();
    void Complete();
    void Fail(const std::string& error);

    std::string resultVersion;  // the version file as it came
    std::optional<BundleRecords> m_records;
    BundleChoice m_choice;
    std::string _Setting_VoicePack;
    bool _isDownloadFinish = false, m_hasFailed = false;
};
