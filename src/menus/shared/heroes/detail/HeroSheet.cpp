/*
 * Writes a hero's identity, abilities, skills and figure into whichever parts a page provides.
 * Show checks the record, keeps it in m_hero and passes it to the nested parts, and then the
 * private steps read m_hero to fill the labels and images. Most parts are optional, so one sheet
 * serves both small panels and full pages. A click on the figure uses the hero that was kept last.
 */
#include "menus/shared/heroes/detail/HeroSheet.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "engine/base/Format.h"
#include "engine/motion/Figure.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/FieldText.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/sound/Sound.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/HeroKindMarks.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "menus/shared/decks/HeroModel.h"
#include "menus/shared/heroes/HeroActions.h"
#include "menus/shared/heroes/detail/HeroSkillRow.h"
#include "menus/shared/heroes/portrait/HeroPortrait.h"
#include "util/hero/HeroVoice.h"
#include "util/hero/InstantHero.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

using HeroLevelText = HeroSheet::LevelText;
ENUM_NAMES(HeroLevelText, OF_HIGHEST, PLAIN, HIGHEST);
COMPONENT(HeroSheet, Component)
FIELDS(m_levelText, m_showsBonuses, m_Skills, m_Portrait, slotHeroCard, heroName, heroLevel, uiElenemt,
       uiClass, uiMoveType, uiMoveRange, heroElenemt, heroClass, heroStar, uiMoveImage)
FIELDS(uiHP, uiAttack, uiDefense, uiSpeed, uiCriticalRate, uiCriticalDamage, uiAccuracy, uiResistance,
       heroPos2_object, heroPos2_bg0, heroPos2_bg1, heroPos2_icon)
HANDLERS(OnClickHeroFigure);

// Equal values give the plain number. Otherwise the text gets the total and the size of the
// difference: 1000 and 1250 give RAISED with 1250 and 250, while 1000 and 900 give LOWERED with
// 900 and 100.
std::string AbilityValue(int basicValue, int maxValue) {
    constexpr int RAISED = 20389, LOWERED = 20390;
    if (maxValue == basicValue) return Format("{0:#,0}", basicValue);
    return GetMsg(maxValue > basicValue ? RAISED : LOWERED, {maxValue, std::abs(maxValue - basicValue)});
}

void HeroSheet::Show(const Ptr<HeroShowData>& hero) {
    if (hero && !hero->isFindBaseData) hero->FindBaseData();
    // Leaves before m_hero changes, so a hero without base data keeps the earlier one on the
    // sheet. The steps below can therefore use heroBaseData without a check.
    if (!hero || !hero->heroBaseData) return;
    m_hero = hero;
    if (slotHeroCard) slotHeroCard->SetCardData(hero);
    if (m_Portrait) m_Portrait->Show(hero);
    if (m_Skills) m_Skills->Show(*hero);
    ShowStats();  // first: it gives a monster its stars
    ShowIdentity();
    ShowFigure();
}

void HeroSheet::ShowIdentity() {
    constexpr int LEVEL_OF_HIGHEST = 20580, FIRST_ELEMENT = 100, FIRST_CLASS = 110, WALKS = 20036,
                  FLIES = 20037;
    auto& row = m_hero->heroBaseData->excelData;
    SetUI_Text(heroName, row.name);
    SetUI_ImageSizeEnabled(heroStar, m_hero->GetStarGrade());
    ShowHeroKindMarks(heroElenemt, heroClass, row.id);
    // Message ids follow the element's number, so element 3 reads message 103. A number of 0 or
    // less leaves the label blank; the class below works alike from 110.
    SetUI_Text(uiElenemt, row.elenemt > 0 ? GetMsg(FIRST_ELEMENT + row.elenemt) : "");
    SetUI_Text(uiClass, row.classtype > 0 ? GetMsg(FIRST_CLASS + row.classtype) : "");

    bool flies = m_hero->heroBaseData->heroMoveType == DataHero_HeroBase::eHeroMoveType::FLY;
    SetUI_Text(uiMoveType, GetMsg(flies ? FLIES : WALKS));
    SetUI_ImageEnabled(uiMoveImage, ResManager::GetResSprite(flies ? "i_ability_14" : "i_ability_13"));

    int level = m_hero->Level;
    // A level below 1 counts as no level, and the label is emptied so that an earlier hero's level
    // does not stay.
    if (level < 1)
        SetUI_Text(heroLevel, "");
    else if (m_levelText == LevelText::OF_HIGHEST)
        SetUI_Text(heroLevel, GetMsg(LEVEL_OF_HIGHEST, {level, m_hero->GetMaxLevel()}));
    else
        SetUI_Text(heroLevel, Format(m_levelText == LevelText::PLAIN ? "Lv.{0}" : "Max{0}", level));
}

void HeroSheet::ShowStats() {
    using eHeroType = DataHero_HeroBase::eHeroType;
    constexpr int BOUNDLESS_HEALTH = 93505;
    // The health label stands for the whole block: a page without it gets no abilities at all, not
    // even the move range.
    if (!uiHP) return;
    InstantHero stats;
    stats.SetInstantHero(*m_hero, false, nullptr, {}, m_hero->sHeroUnitData.Get());
    eHeroType type = m_hero->heroBaseData->heroType;
    // Anything that is not of type Player counts as fighting; a Player hero must also pass
    // IsFighter. The others show "---" for abilities and 0% for rates.
    bool fights = type != eHeroType::Player || IsFighter(*m_hero);
    auto value = [&](const Ref<Label>& label, int basic, int total) {
        // With bonuses switched off the total is passed as both values, so AbilityValue finds no
        // difference and prints the total alone.
        SetUI_Text(label, fights ? AbilityValue(m_showsBonuses ? basic : total, total) : "---");
    };
    auto percent = [&](const Ref<Label>& label, int total) {
        SetUI_Text(label, Format("{0}%", fights ? total : 0));
    };
    value(uiHP, stats.GetBasicHP(), stats.GetMaxHP(false, false));
    value(uiAttack, stats.GetBasicAtk(), stats.GetAtk());
    value(uiDefense, stats.GetBasicDef(), stats.GetDef());
    value(uiSpeed, stats.GetBasicTurnSpeed(), stats.GetTurnSpeed());
    percent(uiCriticalRate, stats.GetCriticalRate());
    percent(uiCriticalDamage, stats.GetCriticalDamage());
    percent(uiAccuracy, stats.GetAccuracy());
    percent(uiResistance, stats.GetResistance());
    // Bypasses the helpers above, so the range shows its difference whatever m_showsBonuses says,
    // and also for heroes that do not fight.
    SetUI_Text(uiMoveRange, AbilityValue(stats.GetBasicMoveRange(), stats.GetMoveRange()));
    // Has to follow the health line above, since it replaces the number written there with a fixed
    // text.
    if (type == eHeroType::BossRaid) uiHP->SetText(GetMsg(BOUNDLESS_HEALTH));
}

void HeroSheet::ShowFigure() {
    if (!heroPos2_object) return;
    ShowFigureOrFace(*m_hero, heroPos2_object, heroPos2_icon);
    // Exactly one of the two backgrounds is on: Awaken 0 shows bg0, and 1 or more shows bg1.
    SetUI_ActiveSelf(heroPos2_bg0, m_hero->Awaken < 1);
    SetUI_ActiveSelf(heroPos2_bg1, m_hero->Awaken >= 1);
}

void HeroSheet::OnClickHeroFigure() {
    if (!m_hero) return;
    // The attack needs an active figure, but the voice below plays without one, for instance when
    // only the icon is shown.
    if (heroPos2_object && heroPos2_object->IsActive()) heroPos2_object->Play("attack");
    std::string voice = GetHeroVoiceAudioID_RandomLobby(m_hero->HeroID, m_hero->HeroCostume);
    // An empty id means that there is no line to play for this hero and costume.
    if (!voice.empty()) PlayHeroVoice(voice);
}
