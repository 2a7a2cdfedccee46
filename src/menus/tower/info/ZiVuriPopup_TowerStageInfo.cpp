/*
 * Shows a floor's enemies to choose from, with the sheet and skills of the chosen one, and the
 * decks that have won there. OnSet gathers the enemies, fills the deck list and picks the tab,
 * once for each opening. Draw does the part that depends on m_nSelectTab, and a tap on an enemy
 * card changes that index and calls Redraw.
 */
#include "data/RowOf.h"
#include "data/hero/DataHero_SkillBase.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/adventure/start/EnemyLineUp.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/cells/BossRaidInfoSkillCard.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "menus/shared/heroes/detail/HeroSheet.h"
#include "menus/tower/TowerMode.h"
#include "menus/tower/info/ClearDecks.h"
#include "state/hero/HeroShowData.h"
#include "state/stage/PreLocalStatus.h"
#include "state/stage/TowerStageClearDeckUserData.h"
#include "ui/choices/UITabControl.h"

using namespace UtilFunction;

/// One kind of the floor's enemies, to be chosen.
class TowerEnemyCard : public Component {
public:
    void SetCardData(const Ptr<HeroShowData>& enemy, bool isChosen, std::function<void()> choose) {
        slotClickHandler = std::move(choose);
        heroCard->SetCardData(enemy);
        heroCard->slotClickHandler = [this](auto&) { OnClickSlotCard(); };
        SetUI_Text(ModeName, enemy->heroBaseData->excelData.name);
        SetUI_ActiveSelf(selectBG, isChosen);
    }

protected:
    void OnClickSlotCard() { slotClickHandler(); }

    Ref<SlotHeroCard> heroCard;
    Ref<Label> ModeName;
    Ref<Object> selectBG;

private:
    std::function<void()> slotClickHandler;
};

/// A floor's enemies with their numbers and skills, and how others have beaten them. It is opened with
/// `List{the enemy to show first, stage, TowerStageClearDeckUserDatas, tab}`, all optional.
class ZiVuriPopup_TowerStageInfo : public MenuScene {
public:
    void OnSet(const Value& data) override;

protected:
    void Draw() override;

    Ref<CardList> m_enemies, m_skills, m_ClearListScroll;
    Ref<HeroSheet> _page0;
    Ref<Object> m_decksTab;

private:
    EnemyLineUp::Enemies listShowData;
    int m_nSelectTab = 0;  // the chosen one of them
};

COMPONENT(TowerEnemyCard, Component)
FIELDS(heroCard, ModeName, selectBG) HANDLERS(OnClickSlotCard) NEEDS(heroCard);

COMPONENT(ZiVuriPopup_TowerStageInfo, MenuScene)
FIELDS(m_enemies, m_skills, m_ClearListScroll, _page0, m_decksTab)
NEEDS(m_enemies, m_skills, m_ClearListScroll, _page0);

void ZiVuriPopup_TowerStageInfo::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    auto first = Param(data, 0, Ptr<HeroShowData>());
    int stage = Param(data, 1, 0);
    // Opened without a stage, the popup takes the one last selected for a battle.
    if (stage == 0) stage = PreLocalStatus::g_SelectStageInfo->nStageIndex;

    listShowData.clear();
    m_nSelectTab = 0;
    for (auto& enemy : EnemyLineUp::OfStage(stage)) {
        // An enemy that occurs more than once is listed once, by its HeroID. IDs 7, 7, 9 give the
        // list 7, 9, and if the enemy to show first has ID 9, m_nSelectTab becomes 1.
        if (std::ranges::any_of(listShowData, [&](auto& listed) { return listed->HeroID == enemy->HeroID; }))
            continue;
        // The size before push_back is the place that this enemy is about to take.
        if (first && first->HeroID == enemy->HeroID) m_nSelectTab = static_cast<int>(listShowData.size());
        listShowData.push_back(enemy);
    }

    bool hasDecks = !TowerMode::Chosen().IsHard();
    SetUI_ActiveSelf(m_decksTab, hasDecks);
    ShowClearDeckList(*m_ClearListScroll, Param(data, 2, Ptr<TowerStageClearDeckUserDatas>()), stage);
    // The hard tower has no decks tab, so tab 0 is forced there whatever the caller asked for.
    GetObject().Get<UITabControl>()->OnSelectTab(hasDecks ? Param(data, 3, 0) : 0);
}

void ZiVuriPopup_TowerStageInfo::Draw() {
    m_enemies->Show<TowerEnemyCard>(listShowData,
                                    [this](TowerEnemyCard& card, const Ptr<HeroShowData>& enemy, int place) {
                                        // The place is captured by value, as the tap comes long
                                        // after this call has ended.
                                        card.SetCardData(enemy, place == m_nSelectTab, Safe([this, place] {
                                                             m_nSelectTab = place;
                                                             Redraw();
                                                         }));
                                    });
    // Must come before the index is used, since m_nSelectTab is 0 for an empty list too. Otherwise
    // it is a place in the list, set by OnSet or by a card.
    if (listShowData.empty()) return;
    const Ptr<HeroShowData>& enemy = listShowData[static_cast<size_t>(m_nSelectTab)];
    _page0->Show(enemy);
    // A copy, because the next step removes entries and the hero's base data must keep its full
    // list. Skills without a row are dropped, so no card is made for them.
    std::vector<int> skills = enemy->heroBaseData->listSkill;
    std::erase_if(skills, [](int skill) { return !RowOf<DataHero_SkillBase>(skill); });
    m_skills->Show<BossRaidInfoSkillCard>(skills, &BossRaidInfoSkillCard::SetCardData);
}
