/*
 * Fills a page with the state of one unit: its face, class, level, health, turn gauge, stats,
 * effects and the skills of its team. SetUnitInfo is the entry and hands parts of the work to
 * DrawHealth, DrawStats and the team buff slot. Nothing here follows the unit afterwards, so the
 * page shows the moment of the call until SetUnitInfo is called again.
 */
#include "battle/hud/panels/IngameHeroInfo.h"

#include "battle/field/PlayerManager.h"
#include "battle/hud/HudHelpers.h"
#include "battle/hud/overlays/BuffIconManager.h"
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Slider.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/HeroKindMarks.h"
#include "util/hero/ElementRelation.h"
#include "util/hero/InstantHero.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(InGameTeamBuffSlot, Component) FIELDS(sIcon, sDesc, sEmpty);

COMPONENT(IngameHeroInfo, Component)
FIELDS(sBuffIconManger, m_sTeamBuffSlot, m_sHeroImg, m_sClassBG, m_sClassIcon, m_sHPGuage, m_sEmptyBuffIcon,
       m_sClassText, m_sUnitName, m_sLevel, m_sTeamBuffCount)
FIELDS(m_sHPSlider, m_sActSlider, m_sAttSlider, m_sDefSlider, m_sTurnSpeedSlider, m_sHPText, m_sActText,
       m_sAttText, m_sDefText, m_sTurnSpeedText)
NEEDS(sBuffIconManger, m_sTeamBuffSlot);

// An index without a row leaves the slot with no sprite and no text, and shows the empty label
// instead.
void InGameTeamBuffSlot::SetBuff(int nSkillIndex) {
    auto skill = FindRowOf<DataHero_SkillBase>(nSkillIndex);
    SetUI_ImageEnabled(sIcon, skill ? ResManager::GetResSprite(skill->excelData.icon) : nullptr);
    SetUI_Text(sDesc, skill ? skill->excelData.skilldesc : "");
    SetUI_ActiveSelf(sEmpty, !skill);
}

// With 1000 at first, 1200 now gives the message for growth with "1,200" and 200, and 900 gives
// the one for loss with "900" and 100. An unchanged value stands alone.
std::string IngameHeroInfo::StatText(int now, int atFirst) {
    constexpr int HAS_GROWN = 20389, HAS_SUNK = 20390;
    std::string value = Format("{0:#,0}", now);
    if (now == atFirst) return value;
    // The difference goes in without a sign, because the choice of message already tells the
    // direction.
    return GetMsg(now > atFirst ? HAS_GROWN : HAS_SUNK, {value, std::abs(now - atFirst)});
}

void IngameHeroInfo::SetUnitInfo(const PlayerBase& sPlayerBase) {
    constexpr int CLASS_NAMES = 110;
    auto kind = KindOf(sPlayerBase);
    // Without a row for its kind the unit is not drawn, and the page keeps what it showed before.
    if (!kind) return;
    const InstantHero& hero = *sPlayerBase.m_sInstantHero;
    ShowFace(sPlayerBase, m_sHeroImg);
    ShowHeroKindMarks(m_sClassBG, m_sClassIcon, sPlayerBase.HeroID());
    // The names of the classes follow one another in the messages: class type 3 takes message 113.
    // Type 0 or less has no name.
    SetUI_Text(m_sClassText,
               kind->excelData.classtype > 0 ? GetMsg(CLASS_NAMES + kind->excelData.classtype) : "");
    SetUI_Text(m_sUnitName, kind->excelData.name);
    SetUI_Text(m_sLevel, Format("Lv.{0}", hero.m_nLevel));
    DrawHealth(sPlayerBase);
    DrawStats(sPlayerBase);

    sBuffIconManger->DrawBuffIcon(sPlayerBase);
    // This holds for an empty list as well as for one whose effects are all hidden.
    SetUI_ActiveSelf(m_sEmptyBuffIcon,
                     std::ranges::none_of(hero.m_SystemEffects.GetSystemEffectList(),
                                          &StructSystemEffect::CSystemEffectPassive::m_bShown));

    const PlayerManager& units = *PlayerManager::GetInstance();
    // The skills are those of the shown unit's own side, which may be the enemy's.
    const std::vector<int>& skills =
        sPlayerBase.m_bPlayerTeam ? units.lPlyaerTeamSkill : units.lEnemyTeamSkill;
    // The slot has room for the first skill; the count beside it tells how many the team has.
    m_sTeamBuffSlot->SetBuff(skills.empty() ? 0 : skills.front());
    SetUI_Text(m_sTeamBuffCount, std::to_string(skills.size()));
}

// In a boss raid the health is not given away: the bar stays full and a message replaces the
// numbers. A big hero with a single-bar value of at least 1 gets its ratio from its own method.
void IngameHeroInfo::DrawHealth(const PlayerBase& unit) {
    constexpr int UNKNOWN_HEALTH = 93505;
    const InstantHero& hero = *unit.m_sInstantHero;
    bool hasLines = hero.m_bigHero && hero.m_nMax_Single_bossRaid_Value >= 1;
    SetUI_Slider(m_sHPSlider, hero.m_bossRaid ? 1
                              : hasLines      ? unit.GetHPRatioBigHero(true, false)
                                              : unit.GetHPRatio(true));
    SetUI_Text(m_sHPText, hero.m_bossRaid
                              ? GetMsg(UNKNOWN_HEALTH)
                              : Format("{0:#,0} / {1:#,0}", hero.m_nCurHP, hero.GetMaxHP(false, false)));
    // This image is optional and is used directly, hence the check.
    if (m_sHPGuage) m_sHPGuage->SetSprite(HealthSprite(unit));
    SetUI_Slider(m_sActSlider, unit.GetTurnRatio());
    // A turn value of 130 is still written as "100%".
    SetUI_Text(m_sActText, Format("{0}%", std::min(ToInt(unit.GetTurnValue()), 100)));
}

// Each value is read once and serves both its bar and its text, so the two agree. The texts
// compare it with the unit's initial value.
void IngameHeroInfo::DrawStats(const PlayerBase& unit) {
    const InstantHero& hero = *unit.m_sInstantHero;
    int attack = hero.GetAtk(unit, ElementRelationType::DRAW, nullptr), defence = hero.GetDef(unit, nullptr),
        speed = hero.GetTurnSpeed(unit);
    SetUI_Slider(m_sAttSlider, unit.GetAtkRatio(attack));
    SetUI_Slider(m_sDefSlider, unit.GetDefRatio(defence));
    SetUI_Slider(m_sTurnSpeedSlider, unit.GetTurnSpeedRatio(speed));
    SetUI_Text(m_sAttText, StatText(attack, unit.m_nInitAtk));
    SetUI_Text(m_sDefText, StatText(defence, unit.m_nInitDef));
    SetUI_Text(m_sTurnSpeedText, StatText(speed, unit.m_nInitTurnSpeed));
}
