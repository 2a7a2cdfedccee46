/*
 * Answers which stories the archive can list and which of them are open, from the area, stage and
 * story tables and the player's progress. A screen asks for the areas of a season, then for the
 * scenes of one area, and hands a scene's ids to Play. Nothing is kept between calls.
 */
#include "menus/story/archive/StoryArchive.h"

#include <set>

#include "data/RowOf.h"
#include "data/main/DataMain_Story.h"
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_StageBase.h"
#include "framework/scenes/SSSceneManager.h"
#include "state/stage/StageClearAreaProgressData.h"
#include "state/stage/StageStore.h"

namespace StoryArchive {

std::vector<int> AreasOfSeason(int season) {
    constexpr int c_season1LastArea = 7;
    std::vector<int> areas;
    for (auto& area : DataStage_AreaBase::Instance()->GetResEnumerator()) {
        auto& row = area.excelData;
        // Season 0 takes a ui_area_id up to 7, season 1 those above: for season 1, 8 fits and 7
        // does not.
        if (area.eAreaModeType == AreaModeType::Explore && row.difficulty == 1 &&
            (row.ui_area_id > c_season1LastArea) == (season > 0))
            areas.push_back(row.area_index);
    }
    std::ranges::sort(areas);
    return areas;
}

std::vector<Scene> ScenesOfArea(int area) {
    constexpr int ONLY_A_TITLE = 96;
    std::vector<Scene> scenes;
    for (auto& stage : DataStage_StageBase::Instance()->GetResEnumerator()) {
        auto& row = stage.excelData;
        if (row.area != area) continue;
        // A stage gives up to two scenes, the one before it first. An id without a row, or one
        // whose first line is only a title, gives none.
        for (int story : {row.story_in, row.story_out})
            if (auto first = FindRowOf<DataMain_Story>(story); first && first->excelData.type != ONLY_A_TITLE)
                scenes.push_back({row.Index, story});
    }
    return scenes;
}

int FurthestStage() {
    constexpr int FIRST_DIFFICULTY = 1;
    auto progress = UserData::dStageClearAreaProgressDatas->GetData(FIRST_DIFFICULTY);
    return progress ? progress->nHighStageIndex : 0;
}

bool IsAreaLocked(int area) {
    auto reached = FindRowOf<DataStage_StageBase>(FurthestStage());
    // With the furthest stage in area 103, area 103 is open and 104 locked. If that stage has no
    // row, no area counts as locked.
    return reached && reached->excelData.area < area;
}

bool IsLocked(const Scene& scene) {
    // Relies on stage numbers rising along the way; the furthest stage itself is open.
    return FurthestStage() < scene.stage;
}

std::vector<int> HeroesOfStory(int story) {
    std::vector<int> heroes;
    // Follows the links from line to line until one has no row. The set ends a chain that leads
    // back to an earlier line, which would otherwise go round forever.
    for (std::set<int> seen; seen.insert(story).second;) {
        auto line = FindRowOf<DataMain_Story>(story);
        if (!line) break;
        for (int hero : {line->excelData.L_hero, line->excelData.R_hero})
            if (hero > 0 && !std::ranges::count(heroes, hero)) heroes.push_back(hero);
        story = line->excelData.link;
    }
    return heroes;
}

bool Exists(int story) {
    return story != 0 && FindRowOf<DataMain_Story>(story);
}

void Play(int story, int stage) {
    SSSceneManager::PopUp("ZiVuriPopup_Story", List{story, false, Value(), stage});
}

}  // namespace StoryArchive
