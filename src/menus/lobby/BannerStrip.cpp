/*
 * Turns through the lobby's active banners by itself and lets the player drag them. SetBanner
 * builds cards and dots from the store, OnUpdate keeps the dots in step and turns on when the time
 * is up, and OnEndDrag settles a drag. Turning goes through TurnTo, which also restarts the timer.
 */
#include "menus/lobby/BannerStrip.h"

#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/ScrollView.h"
#include "engine/screen/controls/Toggle.h"
#include "framework/elements/TimedRoutines.h"
#include "menus/lobby/SlotBannerCard.h"
#include "menus/shared/Cells.h"
#include "state/account/BannerData.h"
#include "state/account/LobbyStore.h"

COMPONENT(BannerStrip, Component)
FIELDS(m_BannerContent, m_BannerDotPanel, m_SlotBannerCard, m_BannerDotImage)
NEEDS(m_BannerContent, m_BannerDotPanel, m_SlotBannerCard, m_BannerDotImage);

void BannerStrip::SetBanner() {
    std::vector<Ptr<BannerData>> banners = UserData::lBannerDatas->Datas;
    std::erase_if(banners, [](auto& banner) { return !banner->isActiveBanner(_tagBANNERTYPE::MAIN); });
    GetObject().SetActive(!banners.empty());
    if (banners == m_banners) return;
    m_banners = banners;
    // The dots are kept by the address of their cells, so the old ones go before the cells are
    // filled again.
    m_BannerDot.clear();
    ShowCells(m_BannerContent, m_SlotBannerCard, banners, &SlotBannerCard::SetCardData);
    ShowCells(m_BannerDotPanel, m_BannerDotImage, banners,
              [this](Toggle& dot, auto&) { m_BannerDot.push_back(&dot); });
    TurnTo(0);
}

void BannerStrip::OnUpdate() {
    int card = ToInt(RoundHalfEven(Place()));
    for (int i = 0; i < std::ssize(m_BannerDot); ++i) m_BannerDot[static_cast<size_t>(i)]->SetOn(i == card);
    if (GetObject().Get<ScrollView>()->IsDragged())
        StopAllRoutines();
    else if (Clock::RealTime() >= bannerTime) {
        // Turning comes first because SetBanner may call TurnTo(0), which must win when the list
        // has changed.
        TurnTo(card + 1);
        SetBanner();  // one may have ended meanwhile
    }
}

void BannerStrip::OnEndDrag(const Pointer& pointer) {
    constexpr float SWIPE_DISTANCE = 60;
    glm::vec2 way = (pointer.position - pointer.pressPosition) / GetObject().WorldScale().x;
    bool isSwipe = std::abs(way.x) > SWIPE_DISTANCE && std::abs(way.x) > std::abs(way.y);
    // A swipe to the left from 1.2 goes to 2, one to the right from 1.8 to 1; anything else
    // settles on the nearest card.
    TurnTo(isSwipe ? ToInt(Place()) + (way.x < 0) : ToInt(RoundHalfEven(Place())));
}

float BannerStrip::Place() const {
    // The offset runs negative: -900 in a view 600 wide is place 1.5.
    return -m_BannerContent->OffsetMin().x / GetObject().Get<ScrollView>()->ViewSize().x;
}

/// Behind the last one comes the first.
void BannerStrip::TurnTo(int card) {
    constexpr float STAY_SECONDS = 3, TURN_SECONDS = 0.25f;
    int last = static_cast<int>(m_banners.size()) - 1;
    bannerTime = Clock::RealTime() + STAY_SECONDS;
    Ref<ScrollView> view = GetObject().Get<ScrollView>();
    // Card 2 of 5 lies at 2 / 4 = 0.5. With a single banner last is 0, but card 0 and card 1 both
    // take the first branch, so nothing is divided by zero.
    float from = view->Position(0),
          to = card < 1 || card > last ? 0 : static_cast<float>(card) / static_cast<float>(last);
    StopAllRoutines();
    StartRoutine(UtilFunction::Animate(
        0, TURN_SECONDS, [=](float share) { view->SetPosition(0, std::lerp(from, to, share)); }));
}
