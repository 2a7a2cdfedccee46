/*
 * Shows a tower's floors as a scrolling list with the highest on top, over a background that
 * follows the scroll. MakeStageList loads the floors and picks the selected one, FillFloor turns a
 * row into a card, and a click stores the new place and calls callbackClickHandler. The click
 * itself does not redraw the cards; UpdateTowerList does, with the selection and progress read
 * afresh but the floors as they were loaded. Places count from 0, while showChoiceFloor counts
 * from 1.
 */
#include "menus/tower/floors/TowerStageList.h"

#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Object.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/ScrollView.h"
#include "framework/elements/UiElements.h"
#include "framework/values/TextHelpers.h"
#include "menus/shared/CardList.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "menus/tower/TowerMode.h"
#include "net/requests/quest/QuestRewards.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

namespace {

struct TowerLook {
    const char *stone, *sky, *land;
};

TowerLook LookOfTower(TowerMode mode) {
    constexpr TowerLook PLAIN{"#c9d2e6", "#6f9bd8", "Land_Tower"}, HARD{"#b98a8a", "#8a3644", "Land_Area12"};
    constexpr TowerLook ELEMENTS[] = {{"#92c4f0", "#3f86c8", "Land_Coast"},
                                      {"#f0a684", "#c8603a", "Land_Area12"},
                                      {"#a6d69a", "#4f9a78", "Land_Forest"},
                                      {"#f5e2a4", "#e0b45c", "Land_Area6"},
                                      {"#b49ce0", "#4e3a8a", "Land_Altar"}};
    // Element() runs from 1 to 5, so the looks must stay in the order of the numbers 50011 to
    // 50015.
    return mode.IsElement() ? ELEMENTS[mode.Element() - 1] : mode.IsHard() ? HARD : PLAIN;
}

}  // namespace

/// One floor. Every fifth shows its prize until that is won.
class TowerStageItemCard : public Component {
public:
    void SetCardData(TowerMode mode, const TowerFloor& floor, bool isSelected) {
        // Kept as a copy, since the reward button needs the floor after this call.
        m_floor = floor;
        int cleared = mode.ClearedFloors();
        bool isSealed = mode.IsSealed(floor.nSeqno);
        for (auto& stone : m_stones) stone->SetColor(HexToColor(LookOfTower(mode).stone));
        SetUI_Text(floorText, std::to_string(floor.number));
        SetUI_ActiveSelf(floorTop, floor.nSeqno == mode.Floors() - 1);
        SetUI_ActiveSelf(floorBottom, floor.nSeqno == 0);
        SetUI_ActiveSelf(m_tenth, floor.number % 10 == 0);
        SetUI_ActiveSelf(m_selected, isSelected);
        // With 12 floors cleared, places 0 to 11 are cleared and place 12 is the open one.
        SetUI_ActiveSelf(m_open, floor.nSeqno == cleared);
        SetUI_ActiveSelf(m_cleared, floor.nSeqno < cleared);
        SetUI_ActiveSelf(hardSmog, isSealed);
        SetUI_ButtonInteractable(SelectButton, !isSealed, false);
        DrawPrize(mode, floor.nSeqno < cleared);
    }

    std::function<void()> slotClickHandler;

protected:
    void OnClickSlotCard() {
        // Calls a copy, because the click may lead to a refresh of the list, in which FillFloor
        // replaces slotClickHandler while it is still running.
        if (auto choose = slotClickHandler) choose();
    }

    void OnClickGetReward() {
        // Asked again at the click, as the reward may have been taken since the card was drawn.
        if (m_floor.CanTakeFirstReward()) NetworkManager::SendPacket_QuestReward(m_floor.quest);
    }

    std::vector<Ref<Image>> m_stones;
    Ref<Button> SelectButton;
    Ref<Label> floorText, firstRewardText;
    Ref<SlotItemCard> sSlotItemCard;
    Ref<Object> floorTop, floorBottom, m_tenth, m_selected, m_open, m_cleared, hardSmog;
    Ref<Object> firstRewardTextPanel, rewardLight, RewardButton;

private:
    void DrawPrize(TowerMode mode, bool isCleared) {
        constexpr int FIRST_CLEAR = 20473, TAKE_IT = 22458;
        TowerFloor::Prize prize = mode.IsHard() ? m_floor.firstReward : m_floor.reward;
        // In the hard tower a floor with a first reward shows it until it is taken, even when the
        // floor is cleared. Elsewhere only floors 5, 10, 15 and so on show their prize, and only
        // while they are not cleared.
        bool isShown =
            prize && (mode.IsHard() ? !m_floor.IsFirstRewardTaken() : !isCleared && m_floor.number % 5 == 0);
        bool canTake = m_floor.CanTakeFirstReward();
        SetUI_ActiveSelf(sSlotItemCard, isShown);
        if (isShown) sSlotItemCard->SetItem(prize.item, prize.amount);
        SetUI_ActiveSelf(firstRewardTextPanel, isShown && mode.IsHard());
        SetUI_Text(firstRewardText,
                   canTake ? "<color=#ffe480>" + GetMsg(TAKE_IT) + "</color>" : GetMsg(FIRST_CLEAR));
        SetUI_ActiveSelf(rewardLight, canTake);
        SetUI_ActiveSelf(RewardButton, canTake);
    }

    TowerFloor m_floor;
};

COMPONENT(TowerStageItemCard, Component)
FIELDS(m_stones, SelectButton, floorText, firstRewardText, sSlotItemCard, floorTop, floorBottom, m_tenth,
       m_selected)
FIELDS(m_open, m_cleared, hardSmog, firstRewardTextPanel, rewardLight, RewardButton)
HANDLERS(OnClickSlotCard, OnClickGetReward) NEEDS(sSlotItemCard);

COMPONENT(TowerStageList, Component)
FIELDS(tabScroll, m_sky, m_land, m_movePanel, bgTowerModeSpeed) NEEDS(tabScroll, m_sky, m_land, m_movePanel);

void TowerStageList::MakeStageList(TowerMode mode, int showChoiceFloor) {
    selectTowerMode = mode;
    listCardShow = FloorsOf(mode);
    m_sky->SetColor(HexToColor(LookOfTower(mode).sky));
    m_land->SetSprite(LookOfTower(mode).land);

    int cleared = mode.ClearedFloors(), count = static_cast<int>(listCardShow.size());
    // A wish counts only below the number of floors cleared: with 12 cleared, floor 5 gives place
    // 4, while 0 or 12 gives place 12, the open floor. A finished tower of 100 gives 99, and an
    // empty one 0.
    m_selected =
        std::max(0, std::min(showChoiceFloor > 0 && showChoiceFloor < cleared ? showChoiceFloor - 1 : cleared,
                             count - 1));
    tabScroll->Show(count, [this](Object& cell, int row) { FillFloor(cell, row); });
    tabScroll->GetObject().Get<ScrollView>()->SetPosition(1, 0);
    // Rows run from the top floor down: of 100 floors, place 12 is in row 87.
    if (count > 0) tabScroll->ScrollTo(count - 1 - m_selected, true);
}

void TowerStageList::FillFloor(Object& cell, int row) {
    const TowerFloor& floor = listCardShow.at(listCardShow.size() - 1 - static_cast<size_t>(row));
    TowerStageItemCard& card = *cell.Get<TowerStageItemCard>();
    cell.SetName(Cells::Name("Floor", floor.number));
    card.SetCardData(selectTowerMode, floor, floor.nSeqno == m_selected);
    // Takes the place by value, as MakeStageList may replace the list that the floor belongs to.
    card.slotClickHandler = Safe([this, place = floor.nSeqno] {
        m_selected = place;
        if (callbackClickHandler) callbackClickHandler();
    });
}

void TowerStageList::UpdateTowerList() {
    tabScroll->Refresh();
}

// Points into listCardShow, so it holds only until the next MakeStageList.
const TowerFloor* TowerStageList::Selected() const {
    return listCardShow.empty() ? nullptr : &listCardShow[static_cast<size_t>(m_selected)];
}

void TowerStageList::OnLateUpdate() {
    Anchors anchors = m_movePanel->GetAnchors();
    // A position below 0 counts as 0; one of 200 with a speed of 0.5 gives an offset of 100.
    anchors.offset.y =
        std::max(tabScroll->GetObject().Get<ScrollView>()->Position(1), 0.f) * bgTowerModeSpeed;
    m_movePanel->SetAnchors(anchors);
}
