#pragma once
#include <vector>

#include "data/quest/DataQuest_Achievement.h"

struct CharacterData;
struct EventValueDatas;
struct GMEventDatas;
struct QuestData;
struct QuestDatas;
struct QuestValueData;
struct QuestValueDatas;
struct StageClearGrades;

/// All that the rules of quests ask about a player, at one moment. The client has `ThisPlayer()`; a server
/// fills one from its own records. Made for the occasion, never kept.
struct QuestPlayer {
    struct Stores {
        QuestDatas& finished;
        QuestValueDatas& counters;
    };

    int now;  // GMT seconds
    const CharacterData& character;
    const StageClearGrades& clearedStages;
    const GMEventDatas& events;
    const EventValueDatas& eventValues;
    Stores once, daily, weekly;

    Stores StoresOf(_tagQUESTTYPE type) const;
    bool HasFinished(const DataQuest_Achievement::groupData& quest) const;
};

/// The player who is logged in, now.
QuestPlayer ThisPlayer();

/// What counts the claimed quests of a list; NONE for a list without such a bonus.
_tagQUESTCATEGORY ClaimCategoryOf(_tagQUESTTYPE type);

/// Something that the player has done.
struct QuestDeed {
    _tagQUESTCATEGORY category;
    int value0 = 0, value1 = 0, value2 = 0;  // what it was about: a stage, an element, a hero
    int valueHigh = 0;                       // how great it was, for quests that ask for a least score
};

/// Which quests a deed counts for. Both sides count by these; they touch nothing but their arguments.
namespace QuestRules {

using Quests = std::vector<DataQuest_Achievement::Quest>;

/// Finished quests are among them: their counters go on.
Quests Match(const QuestPlayer& player, const QuestDeed& deed);

// Each answers with the quests that matched. A counter changes once, however many of them share it.
Quests Add(const QuestPlayer& player, const QuestDeed& deed, int count);
Quests Raise(const QuestPlayer& player, const QuestDeed& deed, int count);  // to at least that
Quests Set(const QuestPlayer& player, const QuestDeed& deed, int count);

/// Files a quest as finished, with its counter as it is after the claim, and counts the claim for the quests
/// that ask for claims. A challenge mission is closed in its slot instead, which is the caller's to do.
void File(const QuestPlayer& player, const DataQuest_Achievement::groupData& quest,
          const Ptr<QuestData>& finished, const Ptr<QuestValueData>& counter);

/// Whether all quests that come before this one are finished.
bool MeetsPreConditions(const QuestPlayer& player, const DataQuest_Achievement::groupData& quest);
/// The same where quests form a net: any one that leads here will do.
bool FollowsAnyFinished(const QuestPlayer& player, const DataQuest_Achievement::groupData& quest);

/// The act and the step at which the player stands in that season; when it is over, they have no row.
std::pair<int, int> NextMainQuestStep(const CharacterData& character, _tagMAINQUEST_SEASON season);
/// The quests of the step at which the player stands in that season; none when the season is over.
std::optional<std::vector<int>> MainQuestStep(const CharacterData& character, _tagMAINQUEST_SEASON season);
/// False only for a main quest of another step.
bool IsOfCurrentStep(const CharacterData& character, const DataQuest_Achievement::groupData& quest);

bool IsOfSeasonPass(const DataQuest_Achievement::groupData& quest);

}  // namespace QuestRules
