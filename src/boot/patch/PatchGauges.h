#pragma once
#include "boot/patch/BundleChoice.h"
#include "boot/patch/DownloadProgress.h"
#include "engine/objects/Component.h"

class Label;
class Slider;

/// How far the downloads are: the present bundle, all of them, and how long it may still take.
class PatchGauges : public Component {
public:
    void Begin(const std::vector<CheckBundle>& bundles);
    /// A try to download the bundle at that place begins.
    void Follow(size_t place, Ptr<DownloadProgress> progress);
    void End();

    void OnUpdate() override;

protected:
    Ref<Object> Indicator_Panel;
    Ref<Slider> Indicator_Bar1, Indicator_Bar2;
    Ref<Label> Indicator_Text, Indicator_Percent, Indicator_Time;

private:
    void ShowRemainingTime(int64_t downloaded, int64_t rest);

    std::vector<CheckBundle> m_bundles;
    size_t downStartNo = 0;
    Ptr<DownloadProgress> currentProgress;
    float fIndicatorTime = 0;  // the estimate stands until then
};
