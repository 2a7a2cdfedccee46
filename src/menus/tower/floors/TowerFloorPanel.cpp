/*
 * Fills the panel for one chosen floor. Show is the way in: it sets the floor's text and prizes
 * itself and leaves the enemies and powers to DrawEnemies and DrawPowers, which prepare the data
 * and hand it to ShowCells. No floor is remembered between calls, so Show has to set each part
 * again, on or off.
 */
#include "menus/tower/floors/TowerFloorPanel.h"

#include "data/stage/DataStage_Empower_Group.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/adventure/start/EnemyLineUp.h"
#include "menus/shared/Cells.h"
#include "menus/shared/cells/ItemShowData.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "menus/shared/cells/eHeroList.h"
#include "menus/tower/TowerMode.h"
#include "state/hero/HeroShowData.h"
#include "ui/cards/SlotPowerCard.h"
#include "util/stage/FloorText.h"

using namespace UtilFunction;

COMPONENT(TowerFloorPanel, Component)
FIELDS(TowerFloorText, EnemyPanel, PowerContent, m_noPower, firstItemPanel, firstItemComplete,
       Element_Power_Panel)
FIELDS(prefabEnemy, prefabPowerCard, rewardItemCard, firstRewardItemCard)
NEEDS(EnemyPanel, PowerContent, prefabEnemy, prefabPowerCard, rewardItemCard, firstRewardItemCard);

void TowerFloorPanel::Show(TowerMode mode, const TowerFloor& floor) {
    auto cardOf = [](TowerFloor::Prize prize) {
        // A prize without an item becomes null, and the cards are handed that too rather than
        // being skipped.
        return prize ? New<ItemShowData>(prize.item, prize.amount) : nullptr;
    };
    SetUI_Text(TowerFloorText, FloorText(floor.number));
    DrawEnemies(mode, floor.stage);
    DrawPowers(mode, floor.powerGroup);
    rewardItemCard->SetCardData(cardOf(floor.reward));
    firstRewardItemCard->SetCardData(cardOf(floor.firstReward));
    SetUI_ActiveSelf(firstItemPanel, static_cast<bool>(floor.firstReward));
    SetUI_ActiveSelf(firstItemComplete, floor.IsFirstRewardTaken());
}

void TowerFloorPanel::DrawEnemies(TowerMode mode, int stage) {
    EnemyLineUp::Enemies enemies = EnemyLineUp::OfStage(stage);
    // Element towers list their enemies by element and then by HeroID, so (1, 20) comes before (2,
    // 10). The other towers keep the order of the line-up.
    if (mode.IsElement())
        std::ranges::stable_sort(enemies, {}, [](auto& enemy) {
            return std::pair(enemy->heroBaseData->excelData.elenemt, enemy->HeroID);
        });
    auto fill = [this](SlotHeroCard& card, const Ptr<HeroShowData>& enemy) {
        card.ItemListType = eHeroList::HeroDeck;
        // Handed over at each draw, so a handler set after Show reaches the cards only with the
        // next Show.
        card.slotClickHandler = enemyClickHandler;
        card.SetCardData(enemy);
    };
    ShowCells(EnemyPanel, prefabEnemy, enemies, fill, "slotHeroSmall_{0}");
}

void TowerFloorPanel::DrawPowers(TowerMode mode, int group) {
    std::vector<Ptr<SlotPowerShowData>> powers;
    if (group > 0)
        for (auto& member : DataStage_Empower_Group::Instance()->GetMultiKeyEnumerator(group))
            if (member.excelData.empower_index > 0)
                powers.push_back(New<SlotPowerShowData>(member.excelData.empower_index));
    // Only the first power gets its level here, the last two digits of its index: 1203 gives 3.
    if (!powers.empty()) powers.front()->skillLevel = powers.front()->skillIndex % 100;
    ShowCells(PowerContent, prefabPowerCard, powers,
              [](SlotPowerCard& card, const Ptr<SlotPowerShowData>& power) { card.SetCardData(power); });
    // Element towers have a panel of their own instead, so an empty list is not pointed out for
    // them.
    SetUI_ActiveSelf(m_noPower, powers.empty() && !mode.IsElement());
    SetUI_ActiveSelf(Element_Power_Panel, mode.IsElement());
}
