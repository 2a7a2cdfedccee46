/*
 * Fills a raid boss's card and lets its health bar run down. SetStage looks the boss up and passes
 * it to SetCardData, which draws the fixed parts; everything that depends on health goes through
 * ShowHealth, both at the start and on each step of PlayEffect. CountedUp supplies the numbers in
 * between.
 */
#include "menus/raid/guild/SlotGuildRaidBossInfoCard.h"

#include "data/ResManager.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Slider.h"
#include "framework/AudioController.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"
#include "framework/values/TextHelpers.h"
#include "menus/raid/RaidStages.h"
#include "menus/results/report/BattleReports.h"
#include "menus/shared/decks/HeroModel.h"
#include "state/guild/GuildRaidData.h"
#include "state/guild/GuildStore.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroUnitData.h"
#include "ui/UIScreenSprite.h"
#include "util/guild/GuildRaidBoss.h"
#include "util/stage/StageQueries.h"

using namespace UtilFunction;

COMPONENT(SlotGuildRaidBossInfoCard, Component)
FIELDS(heroObject, m_portrait, m_element, _hpSlider, _hpText, _nameText, m_fallen)
NEEDS(heroObject, m_portrait);

int CountedUp(int from, int to, float shareOfTime) {
    // The remaining time is squared, so most of the way is covered early: from 0 to 100, half the
    // time already gives 75. At a share of 1 the result is exactly `to`.
    double left = 1.0 - shareOfTime;
    return static_cast<int>(std::lerp<double>(to, from, left * left));
}

void SlotGuildRaidBossInfoCard::SetStage(int nStageIndex) {
    GuildRaidBoss boss(GetGuildRaidBossHeroUnitData(nStageIndex));
    if (boss.hero)
        SetCardData(boss.hero, boss.HealthLeft(UserData::dMyGuildRaidDatas->GetData(nStageIndex)),
                    boss.maxHP);
}

void SlotGuildRaidBossInfoCard::SetCardData(const Ptr<HeroData>& heroData, int nCurHP, int nMaxHP) {
    auto& kind = heroData->heroBaseData->excelData;
    SetUI_Text(_nameText, Format("<color=#6EAAFF>Lv.{0}</color> {1}", heroData->Level, kind.name));
    SetUI_ImageEnabled(m_element, ResManager::GetResSprite(Format("i_a_{0}", kind.elenemt)));
    ShowBossPortrait(m_portrait, heroData->heroBaseData);
    heroObject->Show(heroData);
    // Has to be set before ShowHealth, which divides by it and prints it.
    _maxHP = nMaxHP;
    ShowHealth(nCurHP);
}

void SlotGuildRaidBossInfoCard::PlayEffect(int nCurHP, float startTime, float aniDurationTime) {
    // `before` is fixed when the effect is requested, because ShowHealth overwrites `_curHP` on
    // every step. SetCardData must therefore have set the starting health by then.
    StartRoutine(Animate(startTime, aniDurationTime, [=, this, before = _curHP](float share) {
        ShowHealth(CountedUp(before, nCurHP, share));
    }));
}

void SlotGuildRaidBossInfoCard::ShowHealth(int health) {
    _curHP = health;
    SetUI_Slider(_hpSlider, ShareOf(health, _maxHP));
    SetUI_Text(_hpText, Format("{0:#,0} / {1:#,0}", health, _maxHP));
    // Below 1 the boss counts as beaten, so the model, the darkened portrait and the fallen mark
    // change together, in an animation only once the number reaches 0.
    heroObject->SetBeaten(health < 1);
    m_portrait->SetColor(HexToColor(health < 1 ? "#485068" : "#ffffff"));
    SetUI_ActiveSelf(m_fallen, health < 1);
}
