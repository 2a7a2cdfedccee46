/*
 * Gathers what the boss raid's screens share: best scores, the element and colours of a boss, the
 * list of tabs, and the way to the quests. Elements count from 1 and serve as the key of a tab, of
 * a best score and of a set of colours. Bosses builds the tabs anew from the area and stage rows,
 * and ChosenOrFirst checks a wanted element against that list.
 */
#include "menus/raid/boss/BossRaidMenus.h"

#include "data/RowOf.h"
#include "data/quest/QuestType.h"
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_StageBase.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/values/TextHelpers.h"
#include "menus/raid/RaidChoices.h"
#include "menus/raid/RaidStages.h"
#include "state/account/IndicatorData.h"
#include "state/account/LobbyStore.h"
#include "state/account/ScreenChoices.h"
#include "state/stage/BossRaidData.h"
#include "state/stage/StageStore.h"
#include "util/quest/QuestCounts.h"
#include "util/stage/BossRaids.h"

namespace BossRaidMenus {

int BestScore(int element) {
    auto best = UserData::dBossRaidDungeonDatas->GetData(element);
    return best ? best->nDungeonBestScore : 0;
}

int ElementOfStage(int stageIndex) {
    // The boss's own element comes first; the stage's number is the fallback, and 0 means that
    // neither was found.
    if (auto boss = BossOfStage(stageIndex)) return boss->excelData.elenemt;
    auto stage = FindRowOf<DataStage_StageBase>(stageIndex);
    return stage ? stage->excelData.stage : 0;
}

Colors ColorsOf(int element) {
    using UtilFunction::HexToColor;
    constexpr const char* COLORS[BossRaids::ELEMENTS][3] = {{"#537df1c1", "#dae2ff", "#4aa3ff"},
                                                            {"#c3483ec1", "#fff1d9", "#ff6b4a"},
                                                            {"#4c6c60", "#dbfeff", "#63c25a"},
                                                            {"#6f4b2e", "#fff1d9", "#ffdf6b"},
                                                            {"#463684", "#dae2ff", "#a57be6"}};
    // Elements start at 1 and the rows at 0, so element 3 takes the third row, at index 2.
    // Clamping keeps the 0 that ElementOfStage may return inside the table: it gets the first row.
    auto& [ground, name, light] = COLORS[std::clamp(element, 1, BossRaids::ELEMENTS) - 1];
    return {HexToColor(ground), HexToColor(name), HexToColor(light)};
}

std::vector<RaidChoices::Choice> Bosses() {
    std::vector<RaidChoices::Choice> bosses;
    for (int element = 1; element <= BossRaids::ELEMENTS; ++element) {
        auto area = FindRowOf<DataStage_AreaBase>(BossRaids::ROOT_AREA + element);
        // A tab needs an area row, a start_stage_vol above 0 and a row for its first stage. A
        // missing boss costs only the icon.
        auto stage = area && area->excelData.start_stage_vol > 0
                         ? RowOf<DataStage_StageBase>(area->excelData.start_stage)
                         : nullptr;
        if (!stage) continue;
        auto boss = BossOfStage(stage->excelData.Index);
        bosses.push_back({element, stage->excelData.stagename, boss ? boss->excelData.heroIcon : ""});
    }
    return bosses;
}

int ChosenOrFirst(int element) {
    auto bosses = Bosses();
    // With tabs for 2 and 4, a wanted 4 stays 4, while 0 or 5 becomes 2.
    if (std::ranges::count(bosses, element, &RaidChoices::Choice::key) > 0) return element;
    return bosses.empty() ? 0 : bosses.front().key;
}

void OpenAchievements() {
    using enum _tagQUESTTYPE;
    constexpr _tagQUESTTYPE LISTED[] = {DAILY_QUEST,   GUIDE_QUEST_1,    GUIDE_QUEST_2,  GUIDE_QUEST_3,
                                        GUIDE_QUEST_4, GUIDE_QUEST_5,    GUIDE_QUEST_6,  GUIDE_QUEST_7,
                                        GUIDE_QUEST_8, GUIDE_QUEST_9,    GUIDE_QUEST_10, ONCE_QUEST,
                                        GUILD_QUEST,   CHALLENGE_MISSION};
    NetworkManager::GetQuestCount();
    // The tab is chosen here only when none of the listed kinds has a count. New challenge
    // missions then go before the raid's own quests, and m_bIsBossRaid is set only without them.
    // The choices must be stored before the popup opens.
    if (std::ranges::none_of(LISTED, NetworkManager::GetQuestClearCount)) {
        bool hasNewMissions = UserData::sIndicatorData->nAddChallengeMissionCount > 0;
        ScreenChoices::m_SelectQuestType = static_cast<int>(hasNewMissions ? CHALLENGE_MISSION : ONCE_QUEST);
        if (!hasNewMissions) ScreenChoices::m_bIsBossRaid = true;
    }
    SSSceneManager::PopUp("ZiVuriScreen_Quest");
}

}  // namespace BossRaidMenus
