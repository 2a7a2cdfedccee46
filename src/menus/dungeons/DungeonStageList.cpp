/*
 * Lists the stages of the chosen dungeon with their leaders and keeps one of them selected.
 * MakeStageList builds the cards from the area's run of stages, lets StageToChoose pick one,
 * writes it to g_SelectStageInfo and scrolls to it. A stage is open when its previous stage is
 * passed and the dungeon isn't closed. The cards go on checking this after they are drawn, since a
 * dungeon may close by time alone.
 */
#include "menus/dungeons/DungeonStageList.h"

#include "data/RowOf.h"
#include "data/stage/AreaModeType.h"
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_StageBase.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "framework/time/ServerTime.h"
#include "menus/adventure/Modes.h"
#include "menus/adventure/Progress.h"
#include "menus/shared/Card.h"
#include "menus/shared/CardList.h"
#include "menus/shared/HeroDetail.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/event/GMEventType.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroShowData.h"
#include "state/stage/PreLocalStatus.h"
#include "state/stage/RiftDungeonData.h"
#include "util/stage/FloorText.h"
#include "util/stage/StageQueries.h"

using namespace UtilFunction;
using PreLocalStatus::g_SelectStageInfo;

/// A stage with its leader. It locks itself when its dungeon closes.
class DungeonStageCard : public Card {
public:
    using Stage = Ptr<const DataStage_StageBase::groupData>;
    struct SlotShowData {
        Stage stage;
        Ptr<RiftDungeonData> sRiftDungeonData;
        bool m_bSelect = false, m_bLastStage = false;
        std::function<void(int nStageIndex)> slotClickHandler;
    };

    void SetCardData(const SlotShowData& data) {
        slotShowData = data;
        MarkDue();
    }

    void OnUpdate() override {
        // m_bLock is the state last drawn, so a redraw is asked for just when the lock has
        // changed. IsLocked reads the stage, so a card without data is left out first.
        if (slotShowData.stage && IsLocked() != m_bLock) MarkDue();
    }

protected:
    void Draw() override {
        auto& row = slotShowData.stage->excelData;
        auto leader = New<HeroData>();
        GetStageLeaderHero(row.Index, *leader);
        sSlotHeroCard->SetCardData(leader->heroBaseData ? New<HeroShowData>(leader) : nullptr);
        sSlotHeroCard->slotClickHandler = [](const Ptr<HeroShowData>& hero) { ShowHeroDetail(hero); };

        // Stored before the parts are drawn, so that they agree with one another and OnUpdate sees
        // no difference afterwards.
        m_bLock = IsLocked();
        SetUI_Text(StageNameText, FloorText(row.stage));
        SetUI_ActiveSelf(StageNameText, !m_bLock);
        SetUI_ActiveSelf(lockImg, m_bLock);
        SetUI_ActiveSelf(m_cleared, !m_bLock && IsStageCleared(row.Index));
        SetUI_ActiveSelf(NextLine, !slotShowData.m_bLastStage);
        SetUI_ActiveSelf(NextStageEffect, slotShowData.m_bSelect);
        SetUI_ButtonInteractable(StartBtn, !m_bLock, false);
    }

    void OnClickStart() {
        // The handler is copied first, so it survives even if the choice rebuilds the list and
        // replaces slotShowData during the call. An empty one makes the tap do nothing.
        if (auto choose = slotShowData.slotClickHandler) choose(slotShowData.stage->excelData.Index);
    }

    Ref<SlotHeroCard> sSlotHeroCard;
    Ref<Label> StageNameText;
    Ref<Button> StartBtn;
    Ref<Object> lockImg, NextStageEffect, NextLine, m_cleared;

private:
    bool IsLocked() const {
        auto& row = slotShowData.stage->excelData;
        return !Adventure::IsPassed(row.prev_stage) ||
               IsDungeonClosed(row.area, slotShowData.sRiftDungeonData);
    }

    SlotShowData slotShowData;
    bool m_bLock = false;
};

COMPONENT(DungeonStageCard, Card)
FIELDS(sSlotHeroCard, StageNameText, StartBtn, lockImg, NextStageEffect, NextLine, m_cleared)
HANDLERS(OnClickStart) NEEDS(sSlotHeroCard);

COMPONENT(DungeonStageList, Component) FIELDS(tabScroll) NEEDS(tabScroll);

// A rift closes when its time has run out, whatever its area. Without one, just a special dungeon
// without an active opening event is closed; other modes, and an area without a row, count as
// open.
bool IsDungeonClosed(int area, const Ptr<RiftDungeonData>& rift) {
    if (rift) return GetRemainTime(rift->RunoutTime) <= 0;
    auto row = RowOf<DataStage_AreaBase>(area);
    return row && row->eAreaModeType == AreaModeType::SpecialDungeon &&
           !UserData::lGMEventDatas->GetActiveDataByValue1(_tagGMEVENT_TYPE::DUNGEON_OPEN, area);
}

// A closed dungeon gives its first stage. Otherwise the stage already selected is kept if it is in
// the list, else the last one whose previous stage is passed is taken: if 101 to 103 are open and
// 104 is not, that is 103. The last card stands in when none is open, and 0 means that there are
// no cards.
static int StageToChoose(const std::vector<DungeonStageCard::SlotShowData>& cards, bool isClosed) {
    if (cards.empty()) return 0;
    if (isClosed) return cards.front().stage->excelData.Index;
    int deepest = cards.back().stage->excelData.Index;
    for (auto& card : cards) {
        auto& row = card.stage->excelData;
        if (row.Index == g_SelectStageInfo->nStageIndex) return row.Index;
        if (Adventure::IsPassed(row.prev_stage)) deepest = row.Index;
    }
    return deepest;
}

void DungeonStageList::MakeStageList(const Ptr<RiftDungeonData>& rift) {
    auto area = RowOf<DataStage_AreaBase>(g_SelectStageInfo->nAreaIndex);
    std::vector<DungeonStageCard::SlotShowData> cards;
    // Stages have consecutive indexes: a start of 301 with a volume of 5 gives 301 to 305. Those
    // without a row are skipped, and a missing area gives no cards.
    for (int i = 0; area && i < area->excelData.start_stage_vol; i++)
        if (auto stage = RowOf<DataStage_StageBase>(area->excelData.start_stage + i))
            cards.push_back(
                {stage, rift, false, i == area->excelData.start_stage_vol - 1, callbackClickHandler});

    int chosen = StageToChoose(cards, IsDungeonClosed(g_SelectStageInfo->nAreaIndex, rift));
    // Written back even when it is 0, so a stage from another dungeon does not remain selected.
    g_SelectStageInfo->nStageIndex = chosen;
    auto card = std::ranges::find(cards, chosen, [](auto& one) { return one.stage->excelData.Index; });
    // Set before Show, which hands the data to the cards.
    if (card != cards.end()) card->m_bSelect = true;
    tabScroll->Show<DungeonStageCard>(cards, &DungeonStageCard::SetCardData);
    if (card != cards.end()) tabScroll->ScrollTo(static_cast<int>(card - cards.begin()), true);
}
