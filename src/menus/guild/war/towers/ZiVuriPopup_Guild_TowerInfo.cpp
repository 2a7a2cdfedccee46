/*
 * Shows a row of text for each level of a tower, taken from its chain of skills. The tower arrives
 * as the card made by `GuardTowers::AsHero`, whose `HSN` is the index that `Skills` needs and
 * whose `Level` parts the reached rows from the pale ones.
 */
#include "data/ResManager.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/CanvasGroup.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/guild/war/towers/GuardTowers.h"
#include "menus/shared/Cells.h"
#include "menus/shared/MenuScene.h"
#include "util/hero/SkillDesc.h"

using namespace UtilFunction;

/// What a tower does at each of its levels; those that it has not reached are pale. Opened with its card's
/// data.
class ZiVuriPopup_Guild_TowerInfo : public MenuScene {
public:
    void OnSet(const Value& data) override;

protected:
    Ref<Label> towerName, towerLevel;
    Ref<Image> towerImage;
    Ref<Object> m_levels, DescPanel;
};

COMPONENT(ZiVuriPopup_Guild_TowerInfo, MenuScene)
FIELDS(towerName, towerLevel, towerImage, m_levels, DescPanel)
NEEDS(m_levels, DescPanel);

void ZiVuriPopup_Guild_TowerInfo::OnSet(const Value& data) {
    constexpr int LEVELS = 5;
    constexpr float PALE = 0.4f;
    MenuScene::OnSet(data);
    auto tower = Param<Ptr<HeroShowData>>(data, 0);
    if (!tower || !tower->heroBaseData) return;
    SetUI_Text(towerName, tower->heroBaseData->excelData.name);
    // The "/5" is written out here, so it has to change together with `LEVELS`.
    SetUI_Text(towerLevel, Format("Lv.{0}<size=18><color=#8ca0be>/5</color></size>", tower->Level));
    SetUI_ImageEnabled(towerImage, ResManager::GetResSprite(tower->GetHeroIcon()));

    std::vector<std::string> texts;
    for (int level = 1; level <= LEVELS; ++level) {
        GuardTowers::Skills skills(tower->HSN, level);
        if (skills.now) texts.push_back(ShowInfo_SkillDesc(skills.now, true, false, false));
        // Stops at the end of the chain. `Skills` stays at the last skill for higher levels, so a
        // chain of three would otherwise show its third text again for levels 4 and 5.
        if (!skills.next) break;
    }
    ShowCells(m_levels, DescPanel, texts,
              [reached = tower->Level](Object& row, const std::string& text, int index) {
                  row.Find("ItemLv")->Get<Label>()->SetText(Format("Lv.{0}", index + 1));
                  row.Find("ItemDesc")->Get<Label>()->SetText(text);
                  // `index` starts at 0: for a tower at level 3, rows 0 to 2 (Lv.1 to Lv.3) are
                  // full and row 3 (Lv.4) is pale.
                  row.Get<CanvasGroup>()->SetAlpha(index < reached ? 1 : PALE);
              });
}
