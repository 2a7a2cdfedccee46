/*
 * Fills a short result screen with the outcome, the stars, the team and the rewards. OnSet does it
 * all in one pass and takes either a bare outcome or a list, with empty objects standing in for
 * parameters that are absent. Both buttons close the popup and go to the same screen, but only the
 * OK button covers the change with the loading overlay.
 */
#include "menus/results/ZiVuriPopup_StageResult.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "framework/elements/UiElements.h"
#include "framework/overlays/UILoading.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/results/RewardCards.h"
#include "menus/shared/Cells.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "state/hero/HeroStore.h"
#include "state/stage/BattleResultData.h"
#include "state/stage/StageClearGrade.h"

using namespace UtilFunction;

COMPONENT(ZiVuriPopup_StageResult, MenuScene)
FIELDS(m_win, m_lose, m_draw, listStar, m_heroes, RewardSlotItemPerent, m_heroCell, SlotItem)
HANDLERS(OnOkButton, OnCancelButton) NEEDS(m_heroes, RewardSlotItemPerent, m_heroCell, SlotItem);

void ZiVuriPopup_StageResult::OnSet(const Value& data) {
    using enum _tagGAME_RESULT_TYPE;
    MenuScene::OnSet(data);
    auto result = New<BattleResultData>();
    if (data.Is<_tagGAME_RESULT_TYPE>())
        result->eResult = data.As<_tagGAME_RESULT_TYPE>();
    else
        result = Param(data, 0, result);
    SetUI_ActiveSelf(m_win, result->eResult == WIN);
    SetUI_ActiveSelf(m_lose, result->eResult == LOSE);
    SetUI_ActiveSelf(m_draw, result->eResult == DRAW);

    Ptr<StageClearGrade> grade = Param(data, 3, New<StageClearGrade>());
    // Stars count only for a win, so a lost or drawn battle shows none even if the grade carries
    // some.
    auto stars = result->eResult == WIN
                     ? std::ranges::count_if(grade->aLastClearStar, [](int met) { return met > 0; })
                     : 0;
    // The count goes down once per image. With 2 stars and three images the tests see 2, 1 and 0,
    // which gives on, on, off. The lit stars therefore come first, whichever missions were met.
    for (const Ref<Image>& star : listStar) SetUI_SetImage(star, stars-- > 0 ? "star_on" : "star_off");

    MakeHeroItem(*result);
    std::vector<Ptr<InventoryData>> rewards;
    // The stage's own rewards come first, then those for its stars, joined into a single row.
    for (size_t place : {1, 2})
        std::ranges::copy(Param(data, place, New<ListInventoryDatas>())->Datas, std::back_inserter(rewards));
    ShowCells(RewardSlotItemPerent, SlotItem, RewardCards::Of(rewards, [] { return true; }),
              RewardCards::Fill);
}

void ZiVuriPopup_StageResult::MakeHeroItem(const BattleResultData& result) {
    std::vector<Ptr<EndGameHeroUnitData>> units;
    // A place without a hero has a unit index of 0 and gets no card.
    std::ranges::copy_if(result.aMyHeroData->aUnitDatas, std::back_inserter(units),
                         [](auto& unit) { return unit->nUnitIndex > 0; });
    ShowCells(m_heroes, m_heroCell, units, [](SlotHeroCard& card, const Ptr<EndGameHeroUnitData>& unit) {
        Ptr<HeroData> own = UserData::dHeroDatas->GetData(unit->nHSN);
        Ptr<HeroShowData> hero = RewardCards::HeroOf(*unit);
        // The level the player's hero has now replaces the one on the card. If the unit fought at
        // 14 and the hero is now 15, the card shows 15 with the level-up effect. A hero the player
        // doesn't own keeps the level from HeroOf.
        if (own) hero->Level = own->Level;
        SetUI_ActiveSelf(card.heroLevelUpFX, hero->Level != unit->nUnitLevel);
        card.SetCardData(hero);
    });
}

void ZiVuriPopup_StageResult::OnOkButton() {
    if (CheckSceneWaitKey()) return;
    // The overlay goes up before the popup closes and comes down only in the new screen's
    // callback, so the two calls must stay paired.
    UILoading::ShowLoading(true);
    Close();
    SSSceneManager::Screen("ZiVuriScreen_Area", {}, [](SSController&) { UILoading::ShowLoading(false); });
}

void ZiVuriPopup_StageResult::OnCancelButton() {
    if (CheckSceneWaitKey()) return;
    Close();
    SSSceneManager::Screen("ZiVuriScreen_Area");
}
