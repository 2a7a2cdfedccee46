/*
 * Shows rewards page by page and moves on by the button, the back key or a timer. OnSet turns the
 * data into m_waiting, DrawPage takes up to twelve from its front and reveals them, and OnNext
 * draws the next page or, when none are left, ends through ShowTarget or Finish. m_isCovered stops
 * OnNext while details lie on top or the end has begun. m_age and m_closesAt are set anew for each
 * page and time the automatic step.
 */
#include "data/ResManagerMessage.h"
#include "engine/base/Clock.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/AudioController.h"
#include "framework/elements/Hierarchy.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/values/Callback.h"
#include "menus/shared/Cells.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "menus/shared/items/RewardDetails.h"
#include "net/wire/PacketProtocol.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/item/ItemStore.h"
#include "util/item/GetItemPopups.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// Several rewards, which come up one after the other, twelve to a page. Opened with a `ListInventoryDatas`
/// and a title; then, if wanted: a `CallbackValue<>` for its end, an entry to be shown alone after the list,
/// and whether it closes by itself.
class ZiVuriPopup_GetItems : public MenuScene {
public:
    void OnCreate() override;
    void OnSet(const Value& data) override;
    void OnUpdate() override;
    void OnKeyBack() override;

protected:
    void OnNext();

    Ref<Label> m_TitleText;
    Ref<Object> m_TContent6, m_BContent6;  // the rows
    Ref<Object> m_Slot;                    // template: a card, before the glows of its rarities
    Ref<Button> m_CloseButton;

private:
    static constexpr size_t PAGE = 12, ROW = 6;

    void DrawPage();
    void Fill(Object& slot, const Ptr<ItemShowData>& item);
    Routine Reveal(std::vector<Ref<Object>> slots, float step);
    void OnTap(const Ptr<ItemShowData>& item);
    void ShowSold();
    void ShowTarget();
    void Finish();

    std::vector<Ptr<ItemShowData>> m_waiting;  // for the next pages
    Ptr<InventoryData> m_target;
    Ptr<CallbackValue<>> m_onFinished;
    bool m_isAutoClose = false;
    bool m_isCovered = false;  // by the details of a reward; or it is closing
    float m_age = 0;           // of the page, in seconds
    float m_closesAt = 0;      // the age at which it goes on by itself, if it does
};

COMPONENT(ZiVuriPopup_GetItems, MenuScene)
FIELDS(m_TitleText, m_TContent6, m_BContent6, m_Slot, m_CloseButton)
HANDLERS(OnNext) NEEDS(m_TitleText, m_TContent6, m_BContent6, m_Slot, m_CloseButton);

void ZiVuriPopup_GetItems::OnCreate() {
    MenuScene::OnCreate();
    // A sale made from the details changes what the store holds, so the cards have to be refreshed
    // when its reply arrives.
    OnReply(this, {PacketProtocol::EINTERCLIENT::IC_ItemSell, PacketProtocol::EINTERCLIENT::IC_ItemSellAll},
            &ZiVuriPopup_GetItems::ShowSold);
}

void ZiVuriPopup_GetItems::OnSet(const Value& data) {
    constexpr int FROM_AN_EVENT = 2;
    MenuScene::OnSet(data);
    m_waiting.clear();
    auto rewards = Param(data, 0, New<ListInventoryDatas>());
    for (auto& reward : rewards->Datas) {
        auto item = New<ItemShowData>(reward);
        if (!item->itemBaseData) continue;
        item->isNewItem = false;
        item->nRewardType = item->itemBaseData->excelData.is_event_drop_item > 0 ? FROM_AN_EVENT : 0;
        m_waiting.push_back(item);
    }
    m_TitleText->SetText(Param(data, 1, GetMsg(ITEMS_RECEIVED)));
    m_onFinished = Param<Ptr<CallbackValue<>>>(data, 2);
    m_target = Param<Ptr<InventoryData>>(data, 3);
    if (m_target) m_target->FindBaseData();
    // Dropped before the next line, where a target that cannot be shown would still make the list
    // close by itself.
    if (m_target && !m_target->itemBaseData) m_target = nullptr;
    // With a target the list goes on by itself, whatever the fifth value says.
    m_isAutoClose = Param(data, 4, false) || m_target;
    m_isCovered = false;
    // Counted after the unknown items are left out, so a list of three with one known item also
    // sends a card to the inventory.
    if (m_waiting.size() == 1) ShowItemWarehuseEffect(m_waiting.front()->ItemID, 0.4f);
    DrawPage();
}

void ZiVuriPopup_GetItems::DrawPage() {
    AudioController::PlayEffect("POPUP_open_newmode");
    size_t count = std::min(PAGE, m_waiting.size());
    // Up to six cards stay in the upper row; beyond that they are split, with the odd one above.
    // Seven give 4 and 3, twelve give 6 and 6.
    size_t above = count > ROW ? (count + 1) / 2 : count;
    Cells::Clear(m_TContent6);
    Cells::Clear(m_BContent6);
    m_BContent6->SetActive(count > ROW);
    std::vector<Ref<Object>> slots;
    for (size_t i = 0; i < count; ++i)
        slots.push_back(&Cells::Add(i < above ? m_TContent6 : m_BContent6, m_Slot, static_cast<int>(i),
                                    [&](Object& slot, int) { Fill(slot, m_waiting[i]); }));
    // Only after the slots are filled, since Fill reads from the front of m_waiting, and before
    // the button's text, which depends on whether anything is left.
    m_waiting.erase(m_waiting.begin(), m_waiting.begin() + static_cast<long>(count));
    SetUI_ButtonText(m_CloseButton, GetMsg(m_waiting.empty() ? "System_Ok" : "Reward_Next"));

    float step = count <= 4 ? 0.2f : 0.1f;
    m_age = 0;
    // The time until the last card is up, and half a second more: four cards take 4 × 0.2 + 0.5 =
    // 1.3 seconds, twelve take 12 × 0.1 + 0.5 = 1.7.
    float revealTime = step * static_cast<float>(count) + 0.5f;
    // Before a target the page stays 1.6 seconds past the reveal, so 2.9 for four cards; otherwise
    // it is 4.5 whatever the count.
    m_closesAt = m_target ? revealTime + 1.6f : 4.5f;
    // The routines of the page before still refer to slots that have just been cleared.
    StopAllRoutines();
    StartRoutine(Reveal(slots, step));
    StartRoutine(WithholdExit(GetObject().Name(), &m_CloseButton->GetObject(), revealTime));
}

void ZiVuriPopup_GetItems::Fill(Object& slot, const Ptr<ItemShowData>& item) {
    using enum _tagITEMTYPE;
    // Details need a serial, and only these kinds have them; the other cards get a tooltip.
    bool hasDetails = item->ISN > 0 && (item->Is(RUNE) || item->Is(AWAKEN_MATERIAL) || item->Is(HERO_PIECE) ||
                                        IsRuneGem(*item));
    if (hasDetails) item->slotClickHandler = Safe([this](const Ptr<ItemShowData>& tapped) { OnTap(tapped); });
    if (hasDetails && item->Is(RUNE))
        item->slotcheckSellItemHandler = [](auto& rune) {
            // A rune counts as sold once the store no longer has its serial. ShowSold refreshes
            // the cards after a sale.
            return !UserData::dInventoryDatas->GetData(rune->ISN);
        };
    Ref<SlotItemCard> card = slot.FindIn<SlotItemCard>();
    card->SetCardData(item);
    card->SetTooltip(!hasDetails);
    // The colours 2, 3 and 4 light one glow each, in this order, and any other value leaves all
    // three dark. A value of 3 lights SRareFxEffect alone.
    for (int colour = 2; const char* glow : {"RareFXEffect", "SRareFxEffect", "SSRareFxEffect"})
        FindChildByName(&slot, glow)->SetActive(item->itemBaseData->excelData.FX_color == colour++);
}

Routine ZiVuriPopup_GetItems::Reveal(std::vector<Ref<Object>> slots, float step) {
    for (auto& slot : slots) {
        co_await Seconds(step);
        slot->Child(0)->SetActive(true);
    }
}

void ZiVuriPopup_GetItems::OnUpdate() {
    m_age += Clock::Delta();
    // Once the time is up this is tried again in each frame, and OnNext turns it down while the
    // button is hidden or something covers the page.
    if (m_age > m_closesAt && (m_isAutoClose || IsUnattendedRepeat())) OnNext();
}

void ZiVuriPopup_GetItems::OnTap(const Ptr<ItemShowData>& item) {
    // A tap opens no details before a target, in the first second of a page, or while a repeat
    // runs unattended.
    if (m_target || m_isCovered || m_age < 1 || IsUnattendedRepeat()) return;
    m_isCovered = true;
    ShowRewardDetail(*item, false, Safe([this](SSController&) {
        m_isCovered = false;
        // Gives three more seconds from the moment the details close. Closed at an age of 10, the
        // page goes on at 13 and not in the next frame.
        m_closesAt = m_age + 3;
    }));
}

void ZiVuriPopup_GetItems::ShowSold() {
    for (auto& card : ListFindChildByComponent<SlotItemCard>(&GetObject())) card->SlotUpdate();
}

void ZiVuriPopup_GetItems::OnKeyBack() {
    // The back key acts like the button, so it turns the page instead of closing the popup with
    // rewards still waiting.
    if (!CheckSceneWaitKey()) OnNext();
}

void ZiVuriPopup_GetItems::OnNext() {
    if (!GetUI_ActiveSelf(m_CloseButton) || m_isCovered) return;
    if (!m_waiting.empty()) return DrawPage();
    // Not taken back on this path, so that the timer in OnUpdate cannot start the end a second
    // time.
    m_isCovered = true;
    m_target ? ShowTarget() : Finish();
}

void ZiVuriPopup_GetItems::ShowTarget() {
    // Passed on to whichever popup shows the target, so that this one finishes when that one is
    // done.
    auto finish = Safe([this](SSController&) { Finish(); });
    if (!m_target->Is(_tagITEMTYPE::HERO)) return ShowRewardDetail(*m_target, IsUnattendedRepeat(), finish);
    // The serial of a hero is looked up among the heroes, not the items. If it is not there, the
    // popup finishes at once.
    auto hero = UserData::dHeroDatas->GetData(m_target->ISN);
    hero ? SSSceneManager::PopUp("ZiVuriPopup_GetHeroEffect", hero->HeroID, {}, finish) : Finish();
}

void ZiVuriPopup_GetItems::Finish() {
    // The callback is taken out before it is called, so it runs once even if Finish is reached
    // again.
    if (auto finished = std::exchange(m_onFinished, nullptr)) {
        finished->call();
        // Cleared after the call, so the callback still finds these rewards; without a callback
        // they are left in place.
        UserData::lAddThrowEventRewardInventoryDatas->Datas.clear();
    }
    Close();
}
