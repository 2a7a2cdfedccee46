/*
 * Fills a page of labels with the player's records. Draw takes one Career at the start, so its
 * counts all belong to the same moment, and reads the likes, the furthest stages and the dungeon
 * names directly from stores and tables. The labels in each list stand for consecutive numbers, so
 * their order in the list decides which difficulty or dungeon they show.
 */
#include "data/RowOf.h"
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_StageBase.h"
#include "data/stage/StageRows.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/MenuScene.h"
#include "menus/story/archive/Career.h"
#include "menus/story/archive/StoryArchive.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/stage/StageClearAreaProgressData.h"
#include "state/stage/StageStore.h"

using namespace UtilFunction;

/// The player's long-term records on one page.
class ZiVuriPopup_UserData : public MenuScene {
protected:
    void Draw() override;

    Ref<Label> m_ConsecutiveLoginValueText, m_TotalLoginValueText, m_LikeValueText, m_HeroCollectValueText,
        m_HeroRetainValueText, m_HeroLv60ValueText, m_HeroGradeupValueText, m_RuneLv15ValueText,
        m_RuneGrade6ValueText, m_TotalSkillLvValueText, m_ExploreRateValueText, m_ExploreLastAreaValueText,
        m_ExploreStarValueText;
    std::vector<Ref<Label>> m_ExploreValueText, m_DayDungeonValueText;  // by difficulty, and by dungeon
    // Runs in step with m_DayDungeonValueText: both start at the same dungeon, so the labels at
    // one place belong together.
    std::vector<Ref<Label>> m_DayDungeonNames;
};

COMPONENT(ZiVuriPopup_UserData, MenuScene)
FIELDS(m_ConsecutiveLoginValueText, m_TotalLoginValueText, m_LikeValueText, m_HeroCollectValueText,
       m_HeroRetainValueText, m_HeroLv60ValueText, m_HeroGradeupValueText, m_RuneLv15ValueText,
       m_RuneGrade6ValueText, m_TotalSkillLvValueText, m_ExploreRateValueText, m_ExploreLastAreaValueText,
       m_ExploreStarValueText, m_ExploreValueText, m_DayDungeonValueText, m_DayDungeonNames);

// Each label shows the furthest stage for one progress key, counting up from firstLine: three
// labels from 1 take keys 1, 2 and 3. Missing progress or a stage without a row gives "-", and the
// key still moves on, so the labels after it keep their meaning.
static void ShowFurthestStages(const std::vector<Ref<Label>>& labels, int firstLine) {
    for (int line = firstLine; auto& label : labels) {
        auto progress = UserData::dStageClearAreaProgressDatas->GetData(line++);
        auto stage = progress ? FindRowOf<DataStage_StageBase>(progress->nHighStageIndex) : nullptr;
        SetUI_Text(label, stage ? stage->excelData.stagename : "-");
    }
}

void ZiVuriPopup_UserData::Draw() {
    constexpr int FIRST_DIFFICULTY = 1, FIRST_DAY_DUNGEON = 40001;
    const Career career = Career::Now();
    SetUI_TextNumber(m_ConsecutiveLoginValueText, career.consecutiveLogins);
    SetUI_TextNumber(m_TotalLoginValueText, career.totalLogins);
    SetUI_TextNumber(m_LikeValueText, UserData::sCharacterData->Like);
    // The same two counts appear as a share and as plain numbers: 30 of 120 gives "25.00%" and
    // "30/120".
    SetUI_Text(m_HeroCollectValueText, Career::Percent(career.heroKinds, career.allHeroKinds));
    SetUI_Text(m_HeroRetainValueText, Format("{0}/{1}", career.heroKinds, career.allHeroKinds));
    SetUI_TextNumber(m_HeroLv60ValueText, career.heroesOfLevel60);
    SetUI_TextNumber(m_HeroGradeupValueText, career.gradeUps);
    SetUI_TextNumber(m_RuneLv15ValueText, career.runesOfLevel15);
    SetUI_TextNumber(m_RuneGrade6ValueText, career.runesOfSixStars);
    SetUI_TextNumber(m_TotalSkillLvValueText, career.skillLevels);
    // Goes by cleared stages, whereas ZiVuriScreen_UserInfo goes by stars. A stage cleared with
    // one star counts in full here.
    SetUI_Text(m_ExploreRateValueText, Career::Percent(career.stagesCleared, career.allStages));
    SetUI_TextNumber(m_ExploreStarValueText, career.stars);

    auto stage = FindRowOf<DataStage_StageBase>(StoryArchive::FurthestStage());
    auto area = AreaOfStage(stage);
    // The stage is read only where an area was found, so a missing area gives "-" for both names.
    SetUI_Text(m_ExploreLastAreaValueText,
               area ? area->excelData.areaname + " " + stage->excelData.stagename : "-");
    // Difficulties and day dungeons share one progress store, with keys from 1 and from 40001.
    ShowFurthestStages(m_ExploreValueText, FIRST_DIFFICULTY);
    ShowFurthestStages(m_DayDungeonValueText, FIRST_DAY_DUNGEON);
    // The dungeon's progress key serves here as the id of its area. A label whose area has no row
    // keeps the text it had.
    for (int index = FIRST_DAY_DUNGEON; auto& label : m_DayDungeonNames)
        if (auto dungeon = RowOf<DataStage_AreaBase>(index++)) SetUI_Text(label, dungeon->excelData.areaname);
}
