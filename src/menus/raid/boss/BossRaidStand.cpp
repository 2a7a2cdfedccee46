/*
 * Dresses a boss's stand from a stage index alone: portrait, name, element picture and colours.
 * The boss may be missing, but the element still has a fallback, so the colours are set in either
 * case.
 */
#include "menus/raid/boss/BossRaidStand.h"

#include "data/ResManager.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/raid/RaidStages.h"
#include "menus/raid/boss/BossRaidMenus.h"
#include "ui/UIScreenSprite.h"

using namespace UtilFunction;

COMPONENT(BossRaidStand, Component)
FIELDS(m_portrait, DungeonTopImage, DungeonBestScoreBG, DungeonBossName, m_lights);

void BossRaidStand::Show(int stageIndex) {
    auto boss = BossOfStage(stageIndex);
    int element = BossRaidMenus::ElementOfStage(stageIndex);
    BossRaidMenus::Colors colors = BossRaidMenus::ColorsOf(element);
    ShowBossPortrait(m_portrait, boss);
    SetUI_Text(DungeonBossName, boss ? boss->excelData.name : "");
    SetUI_ImageEnabled(DungeonTopImage, ResManager::GetResSprite(Format("i_a_{0}", element)));
    // These two are called directly, so a stand without them needs the checks.
    if (DungeonBossName) DungeonBossName->SetColor(colors.name);
    if (DungeonBestScoreBG) DungeonBestScoreBG->SetColor(colors.ground);
    // Each light takes the element's hue but keeps its own alpha, so lights of different strength
    // stay different.
    for (auto& light : m_lights) light->SetColor(colors.light.WithAlpha(light->GetColor().a));
}
