/*
 * Shows the heroes a summon gave in one or two rows and sends the request for the next one. OnSet
 * takes over the result and fills the cards, and Draw works out whether the next summon is free,
 * paid with a scroll or paid with the summon's own resource. OnGachaButton checks that choice
 * again before it sends, because time may have passed since the last Draw. A pending mileage
 * reward is shown once, either before the next summon or after closing. OnUpdate keeps the look of
 * the summon button in step with the player's taps.
 */
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/ItemID.h"
#include "data/item/ShopType.h"
#include "data/main/heroes/DataMain_DrawStructure.h"
#include "engine/base/Format.h"
#include "engine/motion/tweens/TweenScale.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/input/Input.h"
#include "engine/screen/input/TapSeries.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "framework/overlays/GameUI_Notice.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/UserPrefs.h"
#include "menus/shared/Cells.h"
#include "menus/shared/HeroDetail.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/Prices.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "menus/summon/heroes/HeroOffers.h"
#include "net/Tuning.h"
#include "net/requests/event/Shortcuts.h"
#include "net/requests/shop/Summons.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/hero/HeroShowData.h"
#include "state/item/InventoryData.h"
#include "state/shop/HeroDrawData.h"
#include "state/shop/ShopStore.h"
#include "state/social/UserChatData.h"
#include "ui/overlays/UIToastMsg.h"
#include "ui/popups/Ask.h"
#include "util/hero/OpenSummons.h"
#include "util/item/Boxes.h"
#include "util/item/GetItemPopups.h"
#include "util/item/StorageLimits.h"
#include "util/social/ChatNotices.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// The heroes of a summon, and the offer to summon again. Added with what `ZiVuriScreen_GetHero` was.
class ZiVuriScreen_GetHeroList : public MenuScene {
public:
    void OnSet(const Value& data) override;
    void OnKeyBack() override;
    void OnUpdate() override;

protected:
    void Draw() override;
    void OnGachaButton();
    void OnCloseButton();

    Ref<Object> UI_ContentUp, UI_ContentDown;
    Ref<SlotHeroCard> m_SlotCard;
    Ref<Button> m_GachaButton, m_ExitButton;
    Ref<PriceTag> m_Price;
    Ref<Label> UI_CountText, m_freeGachaText;
    Ref<Object> m_freeGachaBaloon;

private:
    void DrawHeroes(const HeroDatas& heroes);
    Routine OpenExit();
    bool IsPaidByPassScroll() const;
    bool CanDrawAgain();
    void ShowMileageThen(std::function<void()> next);

    Ptr<const DataMain_DrawStructure::groupData> m_summon;  // none after a mix
    // Held until ShowMileageThen takes it out.
    Ptr<InventoryData> m_sMileageInventoryData;
    // The count starts as the number of heroes in the result, and Draw may lower it to what the
    // player can pay for.
    int m_GachaID = -1, m_GachaCount = 0;
    bool isEventHeroGachaFree = false, isSceneClose = false;
};

COMPONENT(ZiVuriScreen_GetHeroList, MenuScene)
FIELDS(UI_ContentUp, UI_ContentDown, m_SlotCard, m_GachaButton, m_ExitButton, m_Price, UI_CountText,
       m_freeGachaText, m_freeGachaBaloon)
HANDLERS(OnGachaButton, OnCloseButton)
NEEDS(UI_ContentUp, UI_ContentDown, m_SlotCard, m_GachaButton, m_Price);

void ZiVuriScreen_GetHeroList::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    auto heroes = Param(data, 0, New<HeroDatas>());
    m_GachaID = Param(data, 1, -1);
    m_summon = RowOf<DataMain_DrawStructure>(m_GachaID);
    m_sMileageInventoryData = Param<Ptr<InventoryData>>(data, 2);
    m_GachaCount = heroes->Datas.Count();
    isSceneClose = false;
    AudioController::PlayEffect("SUMMON_result_final");
    GameUI_Notice::EnableBlackBG(false);
    DrawHeroes(*heroes);
    // The exit button stays locked for a second, while the rest of the screen already works.
    StartLasting(OpenExit());
}

/// The tap that ended the reveal shall not end this as well.
Routine ZiVuriScreen_GetHeroList::OpenExit() {
    SetUI_ButtonInteractable(m_ExitButton, false);
    co_await Seconds(1);
    SetUI_ButtonInteractable(m_ExitButton, true);
}

void ZiVuriScreen_GetHeroList::DrawHeroes(const HeroDatas& heroes) {
    constexpr int ONE_ROW = 5;
    // Up to five heroes stay in the upper row. Ten are split 5 and 5, and seven are split 3 above
    // and 4 below.
    int count = heroes.Datas.Count(), above = count > ONE_ROW ? count / 2 : count;
    int starsToShine = m_GachaID == 2 || m_GachaID == 4 ? 3 : 4, starsToTell = Tuning("c_chat_char_draw");
    Cells::Clear(UI_ContentUp);
    Cells::Clear(UI_ContentDown);
    UI_ContentDown->SetActive(count > ONE_ROW);
    for (int place = 0; auto& entry : heroes.Datas) {
        const Ptr<HeroData>& hero = entry.second;
        // A hero without a row is skipped before place moves on, so the cards that follow leave no
        // gap.
        if (!FindRowOf<DataHero_HeroBase>(hero->HeroID)) continue;
        auto shown = New<HeroShowData>(hero);
        // Only the shown data loses its HSN; the chat notice below still takes it from hero.
        shown->HSN = 0;
        shown->isNewItem = hero->isNewGet > 0;
        shown->isRareFX = hero->StarGrade >= starsToShine;
        Cells::Add(place < above ? UI_ContentUp : UI_ContentDown, m_SlotCard, place, [&](Object& cell, int) {
            // The card at place 3 starts after 0.21 seconds. The lower row goes on counting from
            // the upper one.
            cell.Get<TweenScale>()->delay = 0.07f * static_cast<float>(place);  // they come one by one
            auto card = cell.Get<SlotHeroCard>();
            card->SetCardData(shown, true);
            card->slotClickHandler = [](auto& tapped) {
                ShowHeroDetail(
                    tapped, tapped->HeroID <= LAST_HERO_OF_PLAYERS ? UnownedHero::BOOK : UnownedHero::DETAIL);
            };
        });
        ++place;
        // A setting of 0 or less turns the chat notices off.
        if (starsToTell > 0 && hero->StarGrade >= starsToTell)
            SendNoticeToAll(_tagChatType::HeroGacha, hero->HeroID, m_GachaID, hero->HSN);
    }
}

// Once more

bool ZiVuriScreen_GetHeroList::IsPaidByPassScroll() const {
    // One scroll pays for a whole summon of ten. This reads m_GachaCount, so Draw must not lower
    // the count while a scroll pays, or the later calls would give another answer.
    return m_GachaID == SCROLL_DRAW_ID && m_GachaCount == 10 && AmountOwned(_tagITEMID::PASS_SCROLL) > 0;
}

void ZiVuriScreen_GetHeroList::Draw() {
    constexpr int SUMMON_SO_MANY = 20769, SO_MANY_FREE = 25176, FREE = 25188;
    // Only the monthly choice has this cap; once the draws reach it, the button disappears.
    bool isUsedUp =
        m_GachaID == MONTHLY_CHOICE_DRAW_ID && UserData::dHeroDrawResetDatas->GetDrawCount(m_GachaID) >=
                                                   Tuning("c_summon_selectsummon_count_per_month");
    SetUI_ActiveSelf(m_GachaButton, m_summon && !isUsedUp);
    if (!m_summon) return;
    auto& summon = m_summon->excelData;

    // Only a single summon can be repeated for free. No answer from FreeSummonsLeft counts as zero
    // here.
    int freeDraws = m_GachaCount == 1 ? FreeSummonsLeft(m_GachaID).value_or(0) : 0;
    isEventHeroGachaFree = freeDraws > 0;
    SetUI_ActiveSelf(m_freeGachaBaloon, isEventHeroGachaFree);
    SetUI_Text(m_freeGachaText, GetMsg(SO_MANY_FREE, {freeDraws}));

    bool hasScroll = IsPaidByPassScroll();
    // With 2000 of the resource at 300 each, a count of 10 becomes 6. A price of 0 gives 0, which
    // disables the button. The result is stored, so further redraws can lower the count but not
    // raise it; OnSet sets it anew.
    if (summon.is_tenth < 1 && !isEventHeroGachaFree && !hasScroll)
        m_GachaCount =
            std::min(m_GachaCount, summon.count > 0 ? AmountOwned(summon.resource1) / summon.count : 0);
    // When nothing can be paid for, the label and price still show one summon, beside a disabled
    // button.
    int shownCount = std::max(m_GachaCount, 1);
    SetUI_ButtonInteractable(m_GachaButton, m_GachaCount > 0);
    SetUI_Text(UI_CountText, GetMsg(SUMMON_SO_MANY, {shownCount}));
    if (isEventHeroGachaFree)
        m_Price->Say(GetMsg(FREE));
    else
        m_Price->Show(hasScroll ? Price(_tagITEMID::PASS_SCROLL, 1)
                                : Price(summon.resource1, summon.count * shownCount));
}

bool ZiVuriScreen_GetHeroList::CanDrawAgain() {
    constexpr int EVENT_IS_OVER = 21721;
    auto& summon = m_summon->excelData;
    int money = summon.resource1;
    // The flag dates from the last Draw. If FreeSummonsLeft has no value by now, the screen
    // redraws with the normal price and the player has to tap again.
    if (isEventHeroGachaFree && !FreeSummonsLeft(m_GachaID)) {
        UIToastMsg::ShowToolTip(GetMsg(EVENT_IS_OVER));
        Redraw();
        return false;
    }
    if (!isEventHeroGachaFree && !IsPaidByPassScroll() && !CanPay({money, summon.count * m_GachaCount}))
        return false;
    if (money == _tagITEMID::GEM || money == _tagITEMID::SPIRIT_STONE) return true;  // these may overfill
    // Both checks return true when the summon has to stop, hence the negation. The reward type
    // decides which inventory needs the room.
    return !(summon.reward_item_type == 0 ? CheckMaxHeroInventory : CheckMaxRuneInventory)(0, m_GachaCount,
                                                                                           1);
}

void ZiVuriScreen_GetHeroList::OnGachaButton() {
    // The test of m_summon must come before CanDrawAgain, which reads its row.
    if (CheckSceneWaitKey() || !m_summon || !CanDrawAgain()) return;
    // The request goes out only when the reward has been shown. Count, scroll and free flag are
    // read at that moment, not at the tap.
    ShowMileageThen(Safe([this] {
        NetworkManager::SendPacket_HeroGacha(m_GachaID, m_GachaCount, IsPaidByPassScroll(),
                                             UserPrefs::PreGetInt(CHOSEN_HERO_KEY), isEventHeroGachaFree);
    }));
}

void ZiVuriScreen_GetHeroList::ShowMileageThen(std::function<void()> next) {
    constexpr int FOR_MANY_SUMMONS = 21330;
    // Taking the reward out of the field keeps it from being shown again when the screen closes
    // after a summon.
    auto reward = std::exchange(m_sMileageInventoryData, nullptr);
    // Without a reward the next step runs at once.
    if (!reward || reward->ItemID < 1) return next();
    ShowReward(reward, nullptr, FOR_MANY_SUMMONS, [next](SSController&) { next(); });
}

/// Taps that only skipped the heroes go on here: until they pause, nobody has read what the next summon
/// costs. Meanwhile the button looks as if it waited.
void ZiVuriScreen_GetHeroList::OnUpdate() {
    if (Input::IsPressed() && TapSeries::IsRefused()) m_GachaButton->Renew();
    // The button looks off only while taps are refused and no pause has come yet. This is worked
    // out anew on each update, so the gold sprite returns by itself.
    bool waits = TapSeries::IsRefused() && !TapSeries::HasPaused();
    m_GachaButton->Target()->SetSprite(waits ? "GoldButtonOff" : "GoldButton");
}

void ZiVuriScreen_GetHeroList::OnKeyBack() {
    if (!CheckSceneWaitKey()) OnCloseButton();
}

void ZiVuriScreen_GetHeroList::OnCloseButton() {
    // Only the first close counts until OnSet clears the flag, so repeated taps cannot close the
    // screen twice.
    if (std::exchange(isSceneClose, true)) return;
    Close();
    ShowMileageThen([] {});
}
