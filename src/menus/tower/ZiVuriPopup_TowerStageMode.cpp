/*
 * Lets the player choose a tower and opens its floor list. Draw fills the normal and the hard
 * tower's parts with progress, prizes and countdowns, while each element's card draws itself and
 * is marked for redrawing when its tower opens or closes. The button handlers check whether the
 * tower may be entered and then go through Enter, which stores the choice, closes the popup and
 * opens the list. The hard tower asks the server first, and the reply handler set up in OnCreate
 * enters it.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/DataItem_Item.h"
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_Tower_Rank.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/adventure/Progress.h"
#include "menus/shared/Card.h"
#include "menus/shared/Cells.h"
#include "menus/shared/Countdown.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/OpeningDays.h"
#include "menus/shared/Replies.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "menus/tower/TowerMode.h"
#include "net/requests/stage/TowerRequests.h"
#include "net/wire/PacketProtocol.h"
#include "state/stage/PreLocalStatus.h"
#include "state/stage/StageStore.h"
#include "state/stage/TowerStageData.h"
#include "ui/popups/Ask.h"
#include "util/stage/FloorText.h"
#include "util/stage/TowerSeasons.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// The tower of an element: how far the player has come, and on which days it is open.
class TowerElementCard : public Card {
public:
    TowerMode Mode() const { return {nTowerAreaIndex}; }
    void OnEnable() override { MarkDue(); }
    void OnUpdate() override {
        // The day can turn while the card is on screen. Comparing with what Draw last saw marks
        // the card only until Draw has caught up, not in each frame.
        if (Mode().IsOpenToday() != m_wasOpen) MarkDue();
    }

    int nTowerAreaIndex = 0;

protected:
    void Draw() override {
        constexpr int FLOOR = 91030, OPEN_NOW = 21093;
        auto area = RowOf<DataStage_AreaBase>(nTowerAreaIndex);
        m_wasOpen = Mode().IsOpenToday();
        SetUI_Text(towerTitle, area ? area->excelData.areaname : "");
        SetUI_Text(towerClear, GetMsg(FLOOR, {Mode().ClearedFloors()}));
        SetUI_Text(towerDesc, OpeningDaysText(OpeningDays()));
        SetUI_ActiveSelf(towerLock, !m_wasOpen);
        if (!m_wasOpen) return towerTime->Until(Mode().Opening());
        // The countdown and the label sit on the same object, so the countdown has to stop before
        // the text is set, or it would write over it.
        towerTime->Stop();
        SetUI_Text(towerTime->GetObject().Get<Label>(), GetMsg(OPEN_NOW));
    }

    Ref<Label> towerTitle, towerClear, towerDesc;
    Ref<Countdown> towerTime;
    Ref<Object> towerLock;

private:
    std::vector<int> OpeningDays() const {
        // Day 0 is put last, so that the text runs from 1 to 6 and ends with 0.
        std::vector<int> days{1, 2, 3, 4, 5, 6, 0};
        std::erase_if(days, [this](int day) { return !TowerSeasons::OpensOn(Mode().Weekdays(), day); });
        return days;
    }

    bool m_wasOpen = false;
};

/// The choice of a tower, with the best that each gives and the time that is left for it.
class ZiVuriPopup_TowerStageMode : public MenuScene {
public:
    void OnCreate() override;

protected:
    void Draw() override;
    void OnButtonTowerMode(int nTowerMode);
    void OnButtonTowerElement(int nElementMode);
    void OnClick_TestButton();  // a developer's button shows the best floor and the present one

    Ref<Countdown> TimeText_0, TimeText_1;
    Ref<Label> TimeStatus_1, m_normalFloor, m_hardFloor, TestButton;
    Ref<SlotItemCard> prefabSlotItemCard;
    Ref<Object> rewardItemParent_0, rewardItemParent_1, timeRewardPanel_1, openLockPanel_1;
    std::vector<Ref<TowerElementCard>> listTowerElement;

private:
    void ShowPrizes(const Ref<Object>& parent, std::vector<int> items);
    void Enter(TowerMode mode);
    void EnterHard() { Enter(TowerMode::HardNow()); }
};

COMPONENT(TowerElementCard, Card)
FIELDS(nTowerAreaIndex, towerTitle, towerClear, towerDesc, towerTime, towerLock) NEEDS(towerTime);

COMPONENT(ZiVuriPopup_TowerStageMode, MenuScene)
FIELDS(TimeText_0, TimeText_1, TimeStatus_1, m_normalFloor, m_hardFloor, prefabSlotItemCard,
       rewardItemParent_0)
FIELDS(rewardItemParent_1, timeRewardPanel_1, openLockPanel_1, listTowerElement, TestButton)
HANDLERS(OnButtonTowerMode, OnButtonTowerElement, OnClick_TestButton)
NEEDS(TimeText_0, TimeText_1, prefabSlotItemCard);

// A place, counted from 0, hence 99 for floor 100.
static constexpr int HUNDREDTH_FLOOR = 99;

/// What the best players get, and the top floor's first reward until the player has it.
static std::vector<int> PrizesOfHardTower() {
    TowerFloor top({TowerMode::HARD_FIRST_HALF}, HUNDREDTH_FLOOR);
    std::vector<int> items;
    for (auto& tier : DataStage_Tower_Rank::Instance()->GetResEnumerator()) {
        auto& best = tier.excelData;
        if (best.season_reward2_index_count > 0) items.push_back(best.season_reward2_index);
        // Until the top floor's first reward is taken, that reward is listed after the loop
        // instead of this one.
        if (best.season_reward1_index_count > 0 && top.IsFirstRewardTaken())
            items.push_back(best.season_reward1_index);
        // Only the first row of the table is wanted.
        break;
    }
    if (!top.IsFirstRewardTaken()) items.push_back(top.firstReward.item);
    return items;
}

void ZiVuriPopup_TowerStageMode::OnCreate() {
    MenuScene::OnCreate();
    // Has to be in place before OnButtonTowerMode sends its request, as the reply is what enters
    // the hard tower.
    OnSuccess(this, PacketProtocol::EINTERCLIENT::IC_TowerMode_Hard_Info,
              &ZiVuriPopup_TowerStageMode::EnterHard);
}

void ZiVuriPopup_TowerStageMode::OnClick_TestButton() {
    const TowerStageData& tower = *UserData::sTowerStageData;
    SetUI_Text(TestButton, Format("{0}-{1}", tower.nTowerNormalBestFloor, tower.nTowerNormalFloor));
}

void ZiVuriPopup_TowerStageMode::Draw() {
    TowerMode normal{TowerMode::NORMAL};
    SetUI_Text(m_normalFloor, FloorText(normal.ClearedFloors()));
    ShowPrizes(rewardItemParent_0, {TowerFloor(normal, HUNDREDTH_FLOOR).reward.item});
    TimeText_0->Until(UserData::sTowerStageData->nNextResetTime);

    SetUI_ActiveSelf(timeRewardPanel_1, !IsHardTowerLocked());
    SetUI_ActiveSelf(openLockPanel_1, IsHardTowerLocked());
    SetUI_Text(m_hardFloor, FloorText(TowerMode::HardNow().ClearedFloors()));
    ShowPrizes(rewardItemParent_1, PrizesOfHardTower());
    // When the season turns, Redraw runs Draw again, which asks for the season anew and restarts
    // the countdown with its next target.
    ShowHardSeasonTime(TimeStatus_1, *TimeText_1, HardSeasonNow(), Safe([this] { Redraw(); }));
}

void ZiVuriPopup_TowerStageMode::ShowPrizes(const Ref<Object>& parent, std::vector<int> items) {
    // A floor without a prize gives item 0; numbers that have no item row are taken out before
    // cards are made.
    std::erase_if(items, [](int item) { return !RowOf<DataItem_Item>(item); });
    ShowCells(parent, prefabSlotItemCard, items, [](SlotItemCard& card, int item) { card.SetItem(item); });
}

void ZiVuriPopup_TowerStageMode::OnButtonTowerMode(int nTowerMode) {
    constexpr int NOT_OPEN_YET = 22345;
    // Any number but 0 means hard; which half it is comes from the date, not from the button.
    bool isHard = nTowerMode != TowerMode::NORMAL;
    if (isHard && IsHardTowerLocked()) return Tell(GetMsg(NOT_OPEN_YET));
    if (TellIfTowerIsCounted()) return Close();
    if (!isHard) return Enter({TowerMode::NORMAL});
    if (Adventure::MustGoHome()) return;
    PreLocalStatus::g_SelectStageInfo->nAreaIndex = 0;
    PreLocalStatus::g_SelectStageInfo->nStageIndex = 0;
    // True leaves the popup open until the reply calls EnterHard. On false no reply is waited for,
    // and the tower is entered at once.
    if (!NetworkManager::SendPacket_TowerHardStageInfo()) EnterHard();
}

void ZiVuriPopup_TowerStageMode::OnButtonTowerElement(int nElementMode) {
    constexpr int NOT_NOW = 23631;
    // The button's number is a place in listTowerElement, from 0, and the card there says which
    // tower it is. A number past the end throws.
    const TowerElementCard& card = *listTowerElement.at(static_cast<size_t>(nElementMode));
    card.Mode().IsOpenToday() ? Enter(card.Mode()) : Tell(GetMsg(NOT_NOW));
}

void ZiVuriPopup_TowerStageMode::Enter(TowerMode mode) {
    // Stored first, so that TowerMode::Chosen already gives this tower when the list screen opens.
    mode.Choose();
    Close();
    SSSceneManager::CheckAddScreen("ZiVuriScreen_TowerStageList");
}
