/*
 * Runs a daily prize wheel whose result is known before it spins. The button sends a request; its
 * reply leads to OnDrawn, which finds the result in the account's draws, rebuilds the wheel and
 * starts WaitRotateAnimation. That routine holds the screen during the spin, then releases it,
 * redraws the page and shows the prize. A draw's nValue is 0 while it is open and afterwards the
 * place of its prize counted from 1, so sector offsets are nValue - 1.
 */
#include <cmath>

#include "data/ResManagerMessage.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/AudioController.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"
#include "menus/events/minigames/MiniGamePage.h"
#include "menus/shared/Cells.h"
#include "menus/shared/Countdown.h"
#include "menus/shared/Replies.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "net/requests/event/EventGames.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/hero/HeroData.h"
#include "state/item/InventoryData.h"
#include "util/event/GameRules.h"
#include "util/item/GetItemPopups.h"
#include "util/social/ChatNotices.h"

using namespace UtilFunction;

/// One sector of the wheel, with its prize.
class SlotWheelPrize : public Component {
public:
    void SetItemDraw(const DataItem_Itemdraw::Row& prize, int nSeq, int count) {
        // middle is in degrees clockwise from the top. Of 8 prizes the one with nSeq 2 has share
        // 0.125 and middle 90, so its item stands at the right.
        float share = 1 / static_cast<float>(count), middle = 360 * share * static_cast<float>(nSeq);
        for (auto& sector : {m_Sector, selectIcon}) {
            sector->SetAmount(share);
            // Half a sector is added so that the middle of the filled part, not its edge, lies on
            // the prize: 22.5 - 90 = -67.5 in the same example.
            sector->GetObject().SetAngle(180 * share - middle);
        }
        m_Sector->SetColor(nSeq % 2 == 0 ? m_evenColor : m_oddColor);
        m_Item->SetItem(prize.ItemIndex, prize.Count);
        m_Item->GetObject().SetPosition(
            m_radius * glm::vec3(std::sin(glm::radians(middle)), std::cos(glm::radians(middle)), 0));
    }

    void SetSelect(bool isActive) { SetUI_ActiveSelf(selectIcon, isActive); }

protected:
    Ref<Image> m_Sector, selectIcon;
    Ref<SlotItemCard> m_Item;
    Color m_evenColor, m_oddColor;
    float m_radius = 0;
};

COMPONENT(SlotWheelPrize, Component)
FIELDS(m_Sector, selectIcon, m_Item, m_evenColor, m_oddColor, m_radius) NEEDS(m_Sector, selectIcon, m_Item);

/// The wheel of the day. The server has drawn before the needle turns.
class ZiVuriPopup_Event_GoodLock : public MiniGamePage {
public:
    void OnCreate() override {
        OnSuccess(this, PacketProtocol::EINTERCLIENT::IC_ItemDraw, &ZiVuriPopup_Event_GoodLock::OnDrawn);
    }

protected:
    void MakeList() override;
    void OnButton_EventItemDraw();
    // For whoever works on the wheel: any of them with any result, and its spin, without a request.
    void Test_DrawRandom();
    // Spins to the sector the needle is on already, so Test_DrawRandom can choose the target
    // first.
    void Test_StartAnimation() { StartRoutine(SlotRotate(m_pointedAt)); }

    Ref<SlotWheelPrize> m_Slot;  // the template
    Ref<Object> UIFX_Event_Rotate, m_Waiting, todayFinishText;
    Ref<Button> ButtonPresent;
    Ref<Countdown> remainTimeText;
    Ref<Label> remainCountText;

private:
    void ShowWheel(int nDrawType);
    void OnDrawn();
    Routine WaitRotateAnimation(int nDrawOffset);
    Routine SlotRotate(int nDrawOffset);
    void PointAt(float slot);  // it may lie between two, and beyond a whole turn
    void ShowSelectAll(bool isActive);

    // Runs parallel to listSlotDraw: the same index means the same sector in both, and ShowWheel
    // fills them together.
    std::vector<const DataItem_Itemdraw::Row*> listItemDraw;
    std::vector<Ref<SlotWheelPrize>> listSlotDraw;
    int m_pointedAt = 0;
};

COMPONENT(ZiVuriPopup_Event_GoodLock, MiniGamePage)
FIELDS(m_Slot, UIFX_Event_Rotate, m_Waiting, todayFinishText, ButtonPresent, remainTimeText, remainCountText)
HANDLERS(OnButton_EventItemDraw, Test_DrawRandom, Test_StartAnimation)
NEEDS(m_Slot, UIFX_Event_Rotate, m_Waiting, todayFinishText, remainTimeText, remainCountText);

void ZiVuriPopup_Event_GoodLock::MakeList() {
    constexpr int TIMES = 20189;
    // Drawing during a spin would rebuild the sectors under the needle and give the result away.
    // WaitRotateAnimation draws the page itself once it has let go.
    if (IsHoldingScreen()) return;
    const CharacterData& me = *UserData::sCharacterData;
    auto draw = me.lItemDrawDatas->GetCurrentData();
    int left = me.lItemDrawDatas->GetRemainCount();
    bool isOpen = draw && draw->nValue == 0;
    // Without a current draw the wheel of type 1 is shown.
    ShowWheel(draw ? draw->nType : 1);
    // A finished draw leaves the needle on its prize: nValue 3 is sector 2.
    PointAt(draw && !isOpen ? static_cast<float>(draw->nValue - 1) : 0);
    // PointAt has just lit the sector under the needle; an open draw has no result to light, so
    // this must come after it.
    if (isOpen) ShowSelectAll(false);

    SetUI_ButtonInteractable(ButtonPresent, isOpen);
    remainCountText->SetText(ResManagerMessage::GetMsg(TIMES, {left}));
    todayFinishText->SetActive(left == 0);
    m_Waiting->SetActive(!isOpen && left > 0);
    // When the time is up the page draws itself again, so that a draw that has come due can be
    // opened.
    remainTimeText->Until(me.ItemDrawTime, Safe([this] { MakeList(); }));
}

void ZiVuriPopup_Event_GoodLock::ShowWheel(int nDrawType) {
    listItemDraw = WheelRules::PrizesOf(nDrawType);
    // The cells add themselves below; without the clearing, sectors of the earlier wheel would
    // stay at the front and shift the indices.
    listSlotDraw.clear();
    ShowCells(m_Slot->GetObject().Parent(), m_Slot, listItemDraw,
              [this](SlotWheelPrize& slot, const DataItem_Itemdraw::Row* prize, int nSeq) {
                  slot.SetItemDraw(*prize, nSeq, static_cast<int>(listItemDraw.size()));
                  listSlotDraw.push_back(&slot);
              });
}

void ZiVuriPopup_Event_GoodLock::OnButton_EventItemDraw() {
    if (!IsHoldingScreen()) NetworkManager::SendPacket_EventItemDraw();
}

void ZiVuriPopup_Event_GoodLock::Test_DrawRandom() {
    constexpr int WHEELS = 20;
    // The upper bound is taken as excluded: types 1 to 20 here, and sectors 0 to size - 1 below.
    ShowWheel(Random::Range(1, WHEELS + 1));
    if (!listSlotDraw.empty())
        PointAt(static_cast<float>(Random::Range(0, static_cast<int>(listSlotDraw.size()))));
}

void ZiVuriPopup_Event_GoodLock::OnDrawn() {
    auto& draws = UserData::sCharacterData->lItemDrawDatas->Datas;
    // Searched from the back, since an open draw can follow the one just made: for the values 3,
    // 5, 0 this finds the 5.
    auto last = std::find_if(draws.rbegin(), draws.rend(), [](auto& draw) { return draw->nValue > 0; });
    if (last == draws.rend()) return;
    ShowWheel((*last)->nType);
    // A place beyond the prizes known here has no sector to stop at and would index past
    // listItemDraw, so the page is drawn without a spin.
    if ((*last)->nValue > std::ssize(listItemDraw)) return MakeList();
    StartRoutine(WaitRotateAnimation((*last)->nValue - 1));
}

Routine ZiVuriPopup_Event_GoodLock::SlotRotate(int nDrawOffset) {
    constexpr int BLINKS = 5, TURNS = 5;
    constexpr float SPIN_SECONDS = 3.6f;
    AudioController::PlayEffect("EVENT_roulette");
    for (int blink = 0; blink < BLINKS; ++blink) {
        // Lit on blinks 0, 2 and 4 and dark on 1 and 3, half a second in all. It ends lit, until
        // the first PointAt leaves a single sector.
        ShowSelectAll(blink % 2 == 0);
        co_await Seconds(0.1f);
    }

    // Measured in sectors, with five whole turns ahead of the target: 8 prizes and offset 3 give
    // 43, which PointAt brings back to 3.
    auto way = static_cast<float>(TURNS * std::ssize(listSlotDraw) + nDrawOffset);
    auto spin = [this, way](float share) {
        int before = m_pointedAt;
        // Fast at first and slow at the end: half the time covers 1 - 0.125 = 0.875 of the way,
        // about 37.6 of 43 sectors.
        PointAt(way * (1 - std::pow(1 - share, 3.f)));
        // One tick for a frame in which the needle reaches another sector, however many it passed.
        if (m_pointedAt != before) AudioController::PlayEffect("EVENT_roulette_tick");
    };
    co_await Animate(0, SPIN_SECONDS, spin);
}

Routine ZiVuriPopup_Event_GoodLock::WaitRotateAnimation(int nDrawOffset) {
    HoldScreen("ZiVuriPopup_Event_GoodLock.WaitRotateAnimation");
    // Keeps the spin at its normal length if the game was running at another speed.
    Clock::SetTimeScale(1);
    SetUI_ButtonInteractable(ButtonPresent, false);
    co_await SlotRotate(nDrawOffset);
    co_await Seconds(0.5f);
    // Has to come before MakeList, which returns at once while the screen is held.
    ReleaseScreen();

    auto prize = New<InventoryData>();
    // Read before MakeList, because ShowWheel may put another wheel's prizes into the list.
    prize->ItemID = listItemDraw[nDrawOffset]->ItemIndex;
    prize->Amount = listItemDraw[nDrawOffset]->Count;
    MakeList();
    ShowReward(prize, {}, YOU_HAVE_RECEIVED);
    SendGetRareItem(_tagChatItemGetType::EVENT_ITEMDRAW, prize->ItemID, prize->Amount);
}

void ZiVuriPopup_Event_GoodLock::PointAt(float slot) {
    int count = static_cast<int>(listSlotDraw.size());
    // An empty wheel would mean a division by zero.
    if (count == 0) return;
    UIFX_Event_Rotate->SetAngle(-360 * slot / static_cast<float>(count));
    // Rounds to the nearest sector and drops whole turns: on a wheel of 8, 7.6 rounds to 8 and
    // becomes sector 0.
    m_pointedAt = static_cast<int>(std::lround(slot)) % count;
    for (int i = 0; i < count; ++i) listSlotDraw[i]->SetSelect(i == m_pointedAt);
}

void ZiVuriPopup_Event_GoodLock::ShowSelectAll(bool isActive) {
    for (auto& slot : listSlotDraw) slot->SetSelect(isActive);
}
