/*
 * Plays back the skill levels a hero has just gained, one card after another, and ends with a
 * panel that sums them up by skill. OnSet unpacks the opening parameters, draws the hero and
 * starts InitDrawUI as a coroutine. That routine pairs the two ID lists by position, shows each
 * pair for a moment and merges it into a map, from which the result rows are then filled.
 * SkillRiseCard draws both the single steps and the rows.
 */
#include <map>

#include "data/ResManager.h"
#include "data/RowOf.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "menus/heroes/growth/GrowthShow.h"
#include "menus/shared/Cells.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/heroes/detail/HeroSheet.h"
#include "state/hero/CurrentHero.h"
#include "state/hero/HeroShowData.h"
#include "util/hero/SkillLevels.h"

using namespace UtilFunction;

/// A skill that has risen, from which level to which.
struct GetSkillUpData {
    int skillID = 0, skillPrevLevel = 0, skillNextLevel = 0;
};

/// The kit's `SkillRise`.
class SkillRiseCard : public Component {
public:
    void Show(const GetSkillUpData& rise) {
        auto skill = RowOf<DataHero_SkillBase>(rise.skillID);
        // An ID without a row leaves the card with whatever it showed before.
        if (!skill) return;
        SetUI_ImageEnabled(m_Icon, ResManager::GetResSprite(skill->excelData.icon));
        SetUI_Text(m_Name, skill->excelData.skillname);
        SetUI_Text(m_PrevLevel, Format("Lv.{0}", rise.skillPrevLevel));
        SetUI_Text(m_NextLevel, Format("Lv.{0}", rise.skillNextLevel));
        SetUI_Text(m_Desc, GetSkillUpDesc(rise.skillPrevLevel, rise.skillNextLevel, rise.skillID));
    }

protected:
    Ref<Image> m_Icon;
    Ref<Label> m_Name, m_PrevLevel, m_NextLevel, m_Desc;
};

COMPONENT(SkillRiseCard, Component) FIELDS(m_Icon, m_Name, m_PrevLevel, m_NextLevel, m_Desc);

/// Shows each level that a skill has gained, and then all together. Opened with the hero's kind, its
/// awakening, and two lists: the skill's ID before each level, and after it.
class ZiVuriPopup_HeroSkillUpResult : public MenuScene {
public:
    void OnSet(const Value& data) override;

protected:
    Ref<HeroSheet> m_Hero;
    Ref<SkillRiseCard> skillUpPanel, m_ResultRow;
    Ref<Object> reusltPanel;

private:
    // The hero and the lists come by value, so the coroutine's frame keeps them across its waits.
    Routine InitDrawUI(Ptr<HeroShowData> hero, List before, List after);

    Ptr<RunningRoutine> m_steps;
};

COMPONENT(ZiVuriPopup_HeroSkillUpResult, MenuScene)
FIELDS(m_Hero, skillUpPanel, m_ResultRow, reusltPanel) NEEDS(m_Hero, skillUpPanel, m_ResultRow, reusltPanel);

void ZiVuriPopup_HeroSkillUpResult::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    auto hero = HeroShowData::OfKind(Param(data, 0, 0));
    hero->Awaken = Param(data, 1, 0);
    // The costume is not among the parameters, so it is taken from the current hero, but only when
    // that is of the same kind.
    if (auto current = CurrentHero::selectHero(); current && current->HeroID == hero->HeroID)
        hero->HeroCostume = current->HeroCostume;
    m_Hero->Show(hero);
    // A second opening must end the earlier run first, or both would switch the same panels.
    SetUI_StopCoroutine(m_steps);
    m_steps = StartRoutine(InitDrawUI(hero, Param<List>(data, 2), Param<List>(data, 3)));
}

Routine ZiVuriPopup_HeroSkillUpResult::InitDrawUI(Ptr<HeroShowData> hero, List before, List after) {
    auto levelOf = [](int skillID) {
        auto skill = RowOf<DataHero_SkillBase>(skillID);
        return skill ? skill->excelData.skill_lv : 0;
    };
    std::map<int, GetSkillUpData> risen;  // by the skill's first level
    reusltPanel->SetActive(false);
    // Pairs are read only as far as the shorter list goes; with no pairs the result panel opens at
    // once, without rows.
    for (size_t i = 0; i < std::min(before.size(), after.size()); ++i) {
        int skillID = after[i].As<int>();
        GetSkillUpData step{skillID, levelOf(before[i].As<int>()), levelOf(skillID)};
        // Dropping the last digit brings the levels of one skill under one key: 12342 and 12343
        // both give 12340. try_emplace keeps the first entry, and with it the first
        // skillPrevLevel, so steps 1 to 2 and 2 to 3 end as 1 to 3.
        GetSkillUpData& sum = risen.try_emplace(skillID / 10 * 10, step).first->second;
        sum.skillID = skillID;
        sum.skillNextLevel = step.skillNextLevel;
        AudioController::PlayEffect("SKILL_up");
        SetUI_ActiveSelf(skillUpPanel, true);
        skillUpPanel->Show(step);
        co_await Seconds(1.5f);
        SetUI_ActiveSelf(skillUpPanel, false);
    }
    reusltPanel->SetActive(true);
    ShowCells(reusltPanel, m_ResultRow, risen,
              [](SkillRiseCard& row, auto& entry) { row.Show(entry.second); });
    AudioController::PlayEffect("SKILL_up_result");
    PlayGrowthVoice(hero->HeroID, hero->HeroCostume);
}
