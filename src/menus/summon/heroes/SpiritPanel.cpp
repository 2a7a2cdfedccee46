/*
 * Lets the player put together the heroes for the spirit summon, shows them in slots and by turns
 * at the altar, and offers to reset a confirmed choice. Two stores are at work: a working choice,
 * loaded from the user preferences, and the choice the server holds, which overwrites the
 * preferences unless it is empty. MakeSpiritGachaPanel has to run after either has changed,
 * because the slots, buttons and figure all follow from the working choice it loads. A complete
 * choice leads on to the popup that confirms it.
 */
#include "menus/summon/heroes/SpiritPanel.h"

#include "data/ResManagerMessage.h"
#include "data/item/ItemID.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/UserPrefs.h"
#include "framework/time/ServerTime.h"
#include "menus/items/ZiVuriPopup_ItemHeroSelect.h"
#include "menus/shared/Countdown.h"
#include "menus/shared/Prices.h"
#include "menus/shared/heroes/portrait/HeroPortrait.h"
#include "menus/summon/SlotSpiritChoiceCard.h"
#include "menus/summon/SummonButton.h"
#include "menus/summon/heroes/ZiVuriPopup_SpiritGachaList.h"
#include "net/requests/shop/Summons.h"
#include "state/hero/HeroShowData.h"
#include "state/shop/ShopStore.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;
using SummonRules::Spirits;

// Also the index of the first four-star slot: lower indices belong to the five-star row.
static constexpr int FIVE_STAR_SPIRITS = Spirits::LIGHT_DARK_STAR5 + Spirits::WATER_FIRE_TREE_STAR5;

COMPONENT(SpiritPanel, Component)
FIELDS(m_SpiritGachaHeroList, m_SpiritGrade4NoticePanel, m_SpiritGrade4SlotPanel,
       m_SpiritGachaSelectHeroButton, m_SpiritGachaResetPanel, m_SpiritResetRemainTime, m_SpiritResetPrice,
       m_SpiritHeroBase)
HANDLERS(OnButtonSpiritSelectHeroButton, OnClickSpiritResetButton, OnButtonSpiritGachaInfo)
NEEDS(m_SpiritResetPrice, m_SpiritResetRemainTime, m_SpiritHeroBase);

static Spirits& WorkingSpirits() {
    return *UserData::sTempHeroDrawChoiceSpiritGachaData;
}

static bool AreFiveStarSpiritsChosen() {
    return std::ssize(WorkingSpirits().GetHeroIDListByLD(true, 5)) == Spirits::LIGHT_DARK_STAR5 &&
           std::ssize(WorkingSpirits().GetHeroIDListByLD(false, 5)) == Spirits::WATER_FIRE_TREE_STAR5;
}

bool SpiritPanel::CheckSaveSpiritHeroID() {
    // Completeness is tested first because all_of is true for an empty list, which would otherwise
    // pass as confirmed. The answer rests on the working choice, so that has to be loaded
    // beforehand.
    return SummonRules::IsComplete(WorkingSpirits()) &&
           std::ranges::all_of(WorkingSpirits().GetHeroIDListAll(), [](int heroID) {
               return UserData::sHeroDrawChoiceSpiritGachaData->GetHeroIDContains(heroID);
           });
}

void SpiritPanel::MakeSpiritGachaPanel() {
    // What was picked and not yet confirmed lasts until the server has a choice.
    if (auto& confirmed = UserData::sHeroDrawChoiceSpiritGachaData->strHeroIDList; !confirmed.empty())
        UserPrefs::PreSetString(CHOSEN_SPIRITS_KEY, confirmed);
    // Everything below reads the working choice, so it is loaded first. A confirmed list has just
    // replaced the stored one and thus wins over picks left from earlier.
    WorkingSpirits().SetNewHeroIDStr(UserPrefs::PreGetString(CHOSEN_SPIRITS_KEY));

    SetUI_ActiveSelf(m_SpiritGrade4NoticePanel, !AreFiveStarSpiritsChosen());
    SetUI_ActiveSelf(m_SpiritGrade4SlotPanel, AreFiveStarSpiritsChosen());
    SetUI_ActiveSelf(m_SpiritGachaSelectHeroButton, !CheckSaveSpiritHeroID());
    DrawReset();
    // The routine of an earlier call may still be taking turns; left running, it would switch the
    // same figure as the new one.
    StopAllRoutines();
    StartRoutine(CheckSpiritHeroSpine(FillSlots()));
}

std::vector<int> SpiritPanel::FillSlots() {
    std::vector<int> shown;
    bool isConfirmed = CheckSaveSpiritHeroID(), hasInvited = false;
    for (int i = 0; i < std::ssize(m_SpiritGachaHeroList); ++i) {
        SlotSpiritChoiceCard& slot = *m_SpiritGachaHeroList[i];
        // Each row begins with its place for light and dark.
        int stars = i < FIVE_STAR_SPIRITS ? 5 : 4, place = stars == 5 ? i : i - FIVE_STAR_SPIRITS;
        auto group = WorkingSpirits().GetHeroIDListByLD(place == 0, stars);
        // Emptied before it is filled, so that no earlier hero remains where the group now has
        // fewer entries.
        slot.SetCardDataNull(i);
        slot.SetSlotUI(place == 0, stars);
        // Place 0 takes entry 0 of light and dark, while places 1, 2 and 3 take entries 0, 1 and 2
        // of the other group. If the first row had 4 slots, index 6 would be place 2 of the
        // four-star row and show entry 1.
        if (int inGroup = std::max(place - 1, 0);
            inGroup < std::ssize(group) && slot.SetCardData(group[inGroup]))
            shown.push_back(group[inGroup]);
        slot.SetSlotResetIcon(!isConfirmed);
        // The exchange runs only for an empty slot, so just the first of these gets the effect:
        // with slot 0 filled and 1 and 2 empty, it is slot 1.
        slot.SetSlotEffect(!slot.IsItemChoice() && !std::exchange(hasInvited, true));
        slot.slotClickHandler = [this](auto&, int index) { OnClickSpiritHeroSlot(index); };
    }
    return shown;
}

void SpiritPanel::DrawReset() {
    constexpr int FOR_NOTHING = 25085;
    const Spirits& choice = *UserData::sHeroDrawChoiceSpiritGachaData;
    int cost = SummonRules::ResetCost(choice, GetNowGmTimeSecond());
    SetUI_ActiveSelf(m_SpiritGachaResetPanel, choice.nResetTime > 0 && CheckSaveSpiritHeroID());
    cost > 0 ? m_SpiritResetPrice->Show({_tagITEMID::GEM, cost})
             : m_SpiritResetPrice->Say(GetMsg(FOR_NOTHING));
    SetUI_ActiveSelf(m_SpiritResetRemainTime, cost > 0);
    // At the end of the countdown this method runs again, so that the price is worked out anew for
    // the time then reached.
    m_SpiritResetRemainTime->Until(choice.nResetTime, Safe([this] { DrawReset(); }));
}

/// The chosen heroes take turns at the altar.
Routine SpiritPanel::CheckSpiritHeroSpine(std::vector<int> lSpiritHeroID) {
    constexpr float SECONDS_EACH = 10;
    // An empty list would make the remainder below divide by zero, so the hero for an open choice
    // takes its place.
    if (lSpiritHeroID.empty()) lSpiritHeroID.push_back(UNCHOSEN_HERO);
    for (size_t turn = 0;; ++turn) {
        SetUI_ActiveSelf(m_SpiritHeroBase, false);  // it fades in anew
        SetUI_ActiveSelf(m_SpiritHeroBase, true);
        // The remainder starts the round again: with three heroes, turn 3 shows the first once
        // more.
        m_SpiritHeroBase->Show(HeroShowData::OfKind(lSpiritHeroID[turn % lSpiritHeroID.size()]));
        // A single hero has nobody to take turns with, so the routine ends and leaves the figure
        // standing.
        if (lSpiritHeroID.size() == 1) co_return;
        co_await RealSeconds(SECONDS_EACH);
    }
}

void SpiritPanel::OnClickSpiritHeroSlot(int index) {
    // Once the server has the choice, it can be changed only by way of a reset, so the slots no
    // longer respond.
    if (index >= 0 && !CheckSaveSpiritHeroID()) Choose(index < FIVE_STAR_SPIRITS ? 5 : 4, index);
}

void SpiritPanel::OnButtonSpiritSelectHeroButton() {
    // The button leads through the five-star heroes until they are complete, and then on to the
    // four-star ones.
    Choose(AreFiveStarSpiritsChosen() ? 4 : 5, 0);
}

void SpiritPanel::Choose(int stars, int index) {
    if (SSSceneManager::CheckSceneWaitKey()) return;
    auto closed = [this](SSController&) {
        // Reloads the working choice from the preferences first; the test for completeness after
        // it would otherwise judge the picks from before the popup.
        MakeSpiritGachaPanel();
        if (SummonRules::IsComplete(WorkingSpirits()))
            SSSceneManager::PopUp("ZiVuriPopup_SpiritGachaList",
                                  ZiVuriPopup_SpiritGachaList::PopupType::Select);
    };
    SSSceneManager::PopUp("ZiVuriPopup_ItemHeroSelect",
                          List{int{ZiVuriPopup_ItemHeroSelect::GachaHeroSelect}, Value(), Value(),
                               SPIRIT_CHOICE_DRAW_ID, stars, index},
                          {}, Safe(closed));
}

void SpiritPanel::OnClickSpiritResetButton() {
    if (!SSSceneManager::CheckSceneWaitKey() && CheckSaveSpiritHeroID())
        SSSceneManager::PopUp("ZiVuriPopup_SpiritGachaList", ZiVuriPopup_SpiritGachaList::PopupType::Reset);
}

void SpiritPanel::OnButtonSpiritGachaInfo() {
    if (!SSSceneManager::CheckSceneWaitKey()) SSSceneManager::PopUp("ZiVuriPopup_SpiritGachaInfo");
}
