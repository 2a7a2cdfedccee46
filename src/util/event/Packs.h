#pragma once
#include "data/quest/DataQuest_Achievement.h"
#include "state/event/GMEventType.h"

struct QuestPlayer;

/// Packs are bought once, and then pay out as the player gets on.
namespace Packs {

struct StageClear {
    int item;                // that its buyer holds
    int stage;               // from which on it is shown
    _tagGMEVENT_TYPE event;  // the `event_check` of its quests
    int areas;               // a bonus quest stands before so many others, and counts them
};
inline constexpr StageClear FIRST_STAGE_CLEAR{906340, 100406, _tagGMEVENT_TYPE::EVENTPAGE_STAGECLEAR_PACK, 7};
inline constexpr StageClear SECOND_STAGE_CLEAR{906341, 100806, _tagGMEVENT_TYPE::EVENTPAGE_STAGECLEAR_PACK2,
                                               6};

/// Whether that quest of such a pack was done and waits for its claim; whoever has bought the pack or not.
bool CanClaim(const QuestPlayer& player, const DataQuest_Achievement::groupData& quest);

/// The item that a player must hold to claim that reward for a level; 0 when it is free for all.
int LevelUpPackOf(const DataQuest_Achievement::groupData& quest);

inline constexpr int TOWER_PRODUCT = 1220;     // in the shop
inline constexpr int TOWER_ITEM = 730001;      // that it gives
inline constexpr int TOWER_PAID_TRACK = 2131;  // the category of the quests that only its buyers get
inline constexpr int SEASON_PASS_ITEM = 906300;

}  // namespace Packs
