/*
 * Works out what stands between the player and a quest or pass level. FinishPreCondition hands the
 * quest's row to the shared rules, isOpenGuideQuest turns a quest type into a stage and asks
 * whether it is cleared, and the pass level comes from stored experience.
 */
#include "util/quest/QuestGates.h"

#include "data/item/events/DataItem_event_Pass.h"
#include "net/Tuning.h"
#include "state/event/EventStates.h"
#include "state/event/EventStore.h"
#include "util/quest/QuestRules.h"
#include "util/stage/StageQueries.h"

namespace NetworkManager {

bool FinishPreCondition(int QuestIndex) {
    auto quest = QuestIndex != 0 ? DataQuest_Achievement::Instance()->GetResource(QuestIndex) : nullptr;
    return !quest || QuestRules::MeetsPreConditions(ThisPlayer(), *quest);
}

int OpenGuideStageID(int nType) {
    using enum _tagQUESTTYPE;
    constexpr std::pair<_tagQUESTTYPE, int> STAGES[] = {
        {GUIDE_QUEST_2, 100106}, {GUIDE_QUEST_3, 100706}, {GUIDE_QUEST_4, 100406},
        {GUIDE_QUEST_5, 100506}, {GUIDE_QUEST_6, 100306}, {GUIDE_QUEST_7, 100204},
        {GUIDE_QUEST_8, 101106}, {GUIDE_QUEST_9, 101306}, {GUIDE_QUEST_10, 100706},
    };
    auto type = static_cast<_tagQUESTTYPE>(nType);
    // A tuned stage other than 0 wins; at 0 the table's own entry for this type is used.
    if (type == GUIDE_QUEST_9)  // it is about mixing heroes
        if (int stage = Tuning("c_button_summon_hero_mix_open")) return stage;
    for (auto [guide, stage] : STAGES)
        if (guide == type) return stage;
    return 0;
}

bool isOpenGuideQuest(int nType) {
    int stage = OpenGuideStageID(nType);
    // Types without an entry get stage 0 and are therefore open.
    return stage < 1 || UtilFunction::IsStageCleared(stage);
}

int TarrowPassLevelOf(int exp) {
    auto& levels = DataItem_event_Pass::Instance();
    int reached = 0;
    for (int level = 1, top = levels->GetMaxLevel(); level <= top; ++level) {
        auto row = levels->FindResource(level);
        if (!row) continue;
        // Stops at the first level out of reach, so the needs must rise with the level: with needs
        // of 0, 100 and 250, 120 experience gives level 2.
        if (exp < row->excelData.pass_need_exp) break;
        reached = row->excelData.pass_level;
    }
    return reached;
}

int GetTarrowPassLevel() {
    return TarrowPassLevelOf(UserData::sEventTarrowPassData->nGetTarrowPassExp);
}

}  // namespace NetworkManager
