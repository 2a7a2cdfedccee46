/*
 * Lists the teams with which other players have won a tower floor, one card for each team.
 * ShowClearDeckList copies and sorts the decks and has SetCardData fill the cards; the popup here
 * uses it, and so does ZiVuriPopup_TowerStageInfo for its own list. A card keeps its deck, because
 * the result button later builds the battle report from it.
 */
#include "menus/tower/info/ClearDecks.h"

#include "data/RowOf.h"
#include "data/stage/AreaModeType.h"
#include "data/stage/DataStage_StageBase.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/values/RecordHelpers.h"
#include "menus/shared/CardList.h"
#include "menus/shared/HeroDetail.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "menus/shared/cells/SlotSkillCard.h"
#include "menus/shared/heroes/HeroActions.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroShowData.h"
#include "state/stage/BattleReportData.h"
#include "state/stage/TowerStageClearDeckUserData.h"

using namespace UtilFunction;

/// The team with which another player has won a floor.
class SlotTowerStageClearDeckCard : public Component {
public:
    void SetCardData(const Ptr<TowerStageClearDeckUserData>& deck, int nStageIndex) {
        sDeckData = deck;
        auto stage = RowOf<DataStage_StageBase>(nStageIndex);
        // With 12 turns left of 30 this reads 12/30, the 12 in colour. If the stage has no row,
        // the limit is left out.
        SetUI_Text(RemainTimeText, Format("<color=#ffe47f>{0}</color>", deck->nRemainTurn) +
                                       (stage ? Format("/{0}", stage->excelData.turn) : ""));
        for (size_t place = 0; place < std::min(listSlotHeroCard.size(), deck->aHeroData.size()); place++) {
            SlotHeroCard& card = *listSlotHeroCard[place];
            // An HSN below 1 marks an empty place, which is shown as a card without a hero.
            card.SetCardData(deck->aHeroData[place]->HSN > 0 ? New<HeroShowData>(deck->aHeroData[place])
                                                             : nullptr);
            card.slotClickHandler = [](const Ptr<HeroShowData>& hero) { ShowHeroDetail(hero); };
            // With a deck_slotcount of 4, places 0 to 3 are shown and the rest are hidden. Without
            // a stage row the number is unknown, so no place is hidden.
            SetUI_ActiveSelf(&card, !stage || static_cast<int>(place) < stage->excelData.deck_slotcount);
        }
        // The first place holds the leader, so a deck must have at least one entry, even if that
        // one is empty.
        const HeroData& leader = *deck->aHeroData.front();
        LeaderSkills skills =
            leader.HSN > 0 ? LeaderSkillsOf(leader, AreaModeType::TowerDungeon) : LeaderSkills();
        SetUI_ActiveSelf(LeaderSlotSkillCard, !skills.empty());
        if (!skills.empty()) LeaderSlotSkillCard->SetSkill(skills.front()->excelData.id);
        SetUI_ActiveSelf(ResultButton, deck->battleReportData->m_heroReportDatas.Count() > 0);
    }

protected:
    void OnClickResultBtn() {
        auto report = New<BattleReportData>(*sDeckData->battleReportData);
        List heroes;
        for (auto& hero : sDeckData->aHeroData) {
            if (hero->HSN < 1) continue;
            heroes.push_back(New<HeroShowData>(hero));
            // The report's entries are found by a number made from the HSN. The hero's ID is
            // written into the entry before the popup gets the report; a hero without an entry is
            // still listed.
            if (auto deeds = report->GetHeroReportData(BattleReportData::GetHeroReportSN(true, hero->HSN)))
                deeds->m_nHeroID = hero->HeroID;
        }
        SSSceneManager::PopUp("ZiVuriPopup_BattleReport_TypeA", List{report, heroes});
    }

    std::vector<Ref<SlotHeroCard>> listSlotHeroCard;
    Ref<SlotSkillCard> LeaderSlotSkillCard;
    Ref<Label> RemainTimeText;
    Ref<Object> ResultButton;

private:
    Ptr<TowerStageClearDeckUserData> sDeckData;  // its own copy
};

/// The decks alone. It is opened with their `TowerStageClearDeckUserDatas`.
class ZiVuriPopup_TowerStageClearDeck : public MenuScene {
public:
    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        m_decks = Param(data, 0, Ptr<TowerStageClearDeckUserDatas>());
    }

protected:
    // This popup knows no stage and passes 0, which ShowClearDeckList allows.
    void Draw() override { ShowClearDeckList(*m_ListScroll, m_decks, 0); }

    Ref<CardList> m_ListScroll;

private:
    Ptr<TowerStageClearDeckUserDatas> m_decks;
};

COMPONENT(SlotTowerStageClearDeckCard, Component)
FIELDS(listSlotHeroCard, LeaderSlotSkillCard, RemainTimeText, ResultButton)
HANDLERS(OnClickResultBtn) NEEDS(LeaderSlotSkillCard);

COMPONENT(ZiVuriPopup_TowerStageClearDeck, MenuScene) FIELDS(m_ListScroll) NEEDS(m_ListScroll);

void ShowClearDeckList(CardList& list, const Ptr<TowerStageClearDeckUserDatas>& decks, int nStageIndex) {
    std::vector<Ptr<TowerStageClearDeckUserData>> shown;
    // The deep clone keeps the sorting, and what the result button writes into a report, away from
    // the caller's decks. Null decks give an empty list.
    if (decks) shown = FieldDeepClone(decks)->Datas;
    // Decks with the same nBattleTime keep their order: times 100, 300, 200 become 300, 200, 100.
    std::ranges::stable_sort(shown, std::greater(), [](auto& deck) { return deck->nBattleTime; });
    list.Show<SlotTowerStageClearDeckCard>(
        shown, [=](SlotTowerStageClearDeckCard& card, const Ptr<TowerStageClearDeckUserData>& deck) {
            card.SetCardData(deck, nStageIndex);
        });
}
