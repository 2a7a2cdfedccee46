#pragma once
#include "engine/objects/Object.h"
#include "engine/screen/input/Pointer.h"

struct BannerData;
class SlotBannerCard;
class Toggle;

/// The banners of the home screen, on a scroll view: one is in view, and the next comes after a while or with
/// a swipe.
class BannerStrip : public Component, public DragHandler {
public:
    /// Shows the main banners that run now; hides itself when there is none.
    void SetBanner();

    void OnUpdate() override;
    void OnDrag(const Pointer&) override {}
    void OnEndDrag(const Pointer& pointer) override;

protected:
    Ref<Object> m_BannerContent, m_BannerDotPanel;
    Ref<SlotBannerCard> m_SlotBannerCard;
    Ref<Toggle> m_BannerDotImage;

private:
    float Place() const;  // in cards from the first one
    void TurnTo(int card);

    std::vector<Ptr<BannerData>> m_banners;
    std::vector<Ref<Toggle>> m_BannerDot;
    double bannerTime = 0;  // real time at which the next one comes
};
