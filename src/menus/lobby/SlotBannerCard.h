#pragma once
#include <functional>
#include <string>

#include "engine/objects/Component.h"

struct BannerData;
class Countdown;
class Image;

/// A banner with its picture from the web and the time that it still runs; a tap leads to its target. The
/// kit has it as `BannerCard`. In place of a picture a banner may name a template of the client, "Banner_…".
class SlotBannerCard : public Component {
public:
    void SetCardData(const Ptr<BannerData>& banner);

    /// Where a picture lies: its own address, or below the folder "Banner" beside the regions of `base`.
    static std::string AddressOf(const std::string& picture, std::string base);

    std::function<void()> m_ClickHandler;  // hears of a tap first

protected:
    void OnButton();

    Ref<Image> m_BannerImage;
    Ref<Countdown> m_RemainTime;
    Ref<Object> m_RemainPanel;

private:
    Ptr<BannerData> m_BannerData;
};
