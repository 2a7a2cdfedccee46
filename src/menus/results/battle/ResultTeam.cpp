/*
 * Shows how the battle changed the heroes and the player, by comparing their present state with
 * the values from before it that the battle result carries. The stores must therefore already hold
 * the new experience when Show is called. Show draws the heroes, then the player, then the drops.
 * Drawing the heroes also writes the highest-level flags into the outcome, which is why it is not
 * const there.
 */
#include "menus/results/battle/ResultTeam.h"

#include "data/ResManager.h"
#include "data/RowOf.h"
#include "data/item/ItemID.h"
#include "data/main/DataMain_PlayerLv.h"
#include "engine/base/Format.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Slider.h"
#include "framework/AudioController.h"
#include "framework/components/NumberAction.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"
#include "framework/time/ServerTime.h"
#include "menus/results/RewardCards.h"
#include "menus/results/battle/BattleOutcome.h"
#include "menus/results/battle/ResultHeroDeck.h"
#include "menus/shared/Cells.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/hero/HeroShowData.h"
#include "state/hero/HeroStore.h"
#include "state/item/ItemStore.h"
#include "state/social/FriendData.h"
#include "state/social/SocialStore.h"
#include "util/item/HeldItems.h"

using namespace UtilFunction;

COMPONENT(ResultTeam, Component)
FIELDS(HeroList_Panel, m_heroCell, objUserLevelPanel, _LevelUpFX, _HeroIcon, _expSlider, _levelText,
       _UserNameText, _NeedExpText, _expAddText, RewardSilverText, RewardCrytalText, RewardAPText,
       ui_SilverEventMarker, ui_SilverBoosterMarker)
NEEDS(HeroList_Panel, m_heroCell, _expSlider, _expAddText);

void ResultTeam::Show(BattleOutcome& outcome) {
    // The popup hides this panel when it turns to the last page, so a new result has to bring it
    // back.
    GetObject().SetActive(true);
    drawHero(outcome);
    drawUser(outcome);
    DrawDrops(outcome);
    SetUI_ActiveSelf(objUserLevelPanel, outcome.Mode() != AreaModeType::PVPDungeon);
}

void ResultTeam::drawHero(BattleOutcome& outcome) {
    std::vector<ResultHeroDeck::Gain> gains;
    int teamGain = 0;
    for (const Ptr<EndGameHeroUnitData>& unit : outcome.sBattleResultData->aMyHeroData->aUnitDatas) {
        // The unit holds the values from before the battle and the hero those from after it. A
        // hero with 1500 Exp whose unit says 1200 has gained 300.
        Ptr<HeroData> hero = outcome.OwnHero(*unit);
        if (!hero) {
            // A hero who is not the player's own gets a card only if the unit has an index above 0
            // and its owner is not among the friends. Such a card adds nothing to teamGain or to
            // the highest-level flags.
            bool isOfStranger = unit->nUnitIndex > 0 && !UserData::dFriendDatas->GetData(unit->nFriendCSN);
            if (isOfStranger) gains.push_back({RewardCards::HeroOf(*unit)});
            continue;
        }
        gains.push_back(
            {New<HeroShowData>(hero), hero->Exp - unit->nUnitExp, hero->Level > unit->nUnitLevel});
        teamGain += gains.back().nAddExp;
        // The first flag needs one hero who rose to the highest level in this battle. The second
        // is cleared by any own hero still below that level, and keeps its earlier value if the
        // team has no own heroes.
        outcome.m_bMaxHeroLevelUp |= gains.back().isAddLevel && IsAtHighestLevel(*hero);
        outcome.m_bAllMaxlHeroLevelUp &= IsAtHighestLevel(*hero);
    }
    // This needs a second pass, because teamGain is complete only after the first. With gains of
    // 300 and 0 the second hero is marked; with 0 and 0 neither is.
    for (ResultHeroDeck::Gain& gain : gains) {
        gain.hasPassedOn = teamGain > 0 && gain.nAddExp == 0;
        gain.showData->isEventIcon =
            static_cast<bool>(UserData::lGMEventDatas->GetData(_tagGMEVENT_TYPE::HERO_EXP));
        gain.showData->bMaxLevelDrawLevel = false;
    }
    ShowCells(HeroList_Panel, m_heroCell, gains, &ResultHeroDeck::Show);
    // One sound for the whole team, however many heroes have risen.
    if (std::ranges::any_of(gains, &ResultHeroDeck::Gain::isAddLevel))
        AudioController::PlayEffect("RESULT_lvlup_hero");
    if (teamGain > 0) AudioController::PlayEffect("RESULT_progress");
}

void ResultTeam::drawUser(const BattleOutcome& outcome) {
    const CharacterData& player = *UserData::sCharacterData;
    if (Ptr<HeroData> defender = UserData::dHeroDatas->GetData(player.DefenderHero))
        SetUI_ImageEnabled(_HeroIcon, ResManager::GetResSprite(defender->GetHeroIcon()));
    SetUI_Text(_UserNameText, EscapeMarks(player.Name));
    SetUI_ActiveSelf(_LevelUpFX, outcome.bLevelUp);
    int gained = player.PlayerExp - outcome.sBattleResultData->nPrevUserExp;
    SetUI_ActiveSelf(_expAddText, gained > 0);
    _expAddText->SetAnimationText(0, gained, 1);

    // The table ends with a level that nobody reaches.
    int level = player.GetPlayerLevel();
    auto row = FindRowOf<DataMain_PlayerLv>(level), next = FindRowOf<DataMain_PlayerLv>(level + 1);
    // A level counts as the highest when the row two above it is missing. If the table ended at
    // 61, level 60 would show "Max" and level 59 would still show its number.
    bool isHighest = !row || !next || !FindRowOf<DataMain_PlayerLv>(level + 2);
    SetUI_Text(_levelText, isHighest ? "Max" : Format("Lv.{0}", level));
    SetUI_ActiveSelf(_NeedExpText, !isHighest);
    // There is no next level to measure against, so the bar is simply full.
    if (isHighest) return _expSlider->SetValue(1);

    // Exp in the table is a running total. With rows at 1000 and 1500 and a player at 1200, the
    // text reads 200/500 and the bar ends at 0.4.
    int reached = player.PlayerExp - row->excelData.Exp, needed = next->excelData.Exp - row->excelData.Exp;
    SetUI_Text(_NeedExpText, Format("{0:#,0}/{1:#,0}", reached, needed));
    // At least 1 in the divisor, so that two rows with equal Exp cannot divide by zero.
    auto shareOf = [&](int exp) { return static_cast<float>(exp) / static_cast<float>(std::max(needed, 1)); };
    // After a level-up the old experience belongs to an earlier level and could give a negative
    // share, so the bar starts where it ends. Otherwise a gain of 150 in the example above moves
    // it from 0.1 to 0.4.
    float from = shareOf(outcome.bLevelUp ? reached : reached - gained), to = shareOf(reached);
    // The ends are captured by value, as the animation outlives this call.
    StartLasting(
        Animate(0, 1, this, [=, this](float share) { _expSlider->SetValue(std::lerp(from, to, share)); }));
}

void ResultTeam::DrawDrops(const BattleOutcome& outcome) {
    const ListInventoryDatas& drops = *outcome.lListIngameDropRewardDatas;
    SetUI_TextNumber(RewardSilverText, AmountOfItem(drops, _tagITEMID::SILVER));
    SetUI_TextNumber(RewardCrytalText, AmountOfItem(drops, _tagITEMID::GEM));
    SetUI_TextNumber(RewardAPText, AmountOfItem(drops, _tagITEMID::AP));
    SetUI_ActiveSelf(ui_SilverEventMarker,
                     static_cast<bool>(UserData::lGMEventDatas->GetData(_tagGMEVENT_TYPE::SILVER_REWARD)));
    // Holding the booster is not enough: its ExpireTime must still lie ahead of the present game
    // time.
    Ptr<InventoryData> booster = UserData::dInventoryDatas->GetDataByItemID(SILVER_BOOSTER_ITEM);
    SetUI_ActiveSelf(ui_SilverBoosterMarker, booster && booster->ExpireTime > GetNowGmTimeSecond());
}
