#pragma once
#include <vector>

#include "state/Stored.h"
#include "state/event/EventType.h"
#include "state/event/GMEventType.h"

/// The red dots of the events: whether something waits there to be claimed, used or bought. None shows for an
/// event that does not run.
namespace NetworkManager {

/// Whether one of these quests can be claimed.
bool CheckEvent_QuestArray(const std::vector<int>& aQuestIndex);
bool Check_OptionQuest();  // the name or the password was never chosen
/// For every page without a rule of its own below: whether one of its quests can be claimed, or the item is
/// held that it is played with.
bool CheckEvent_Page(_tagEVENT_TYPE nEventType);

// Gifts and games.
bool CheckEvent_GoodLock();
bool CheckEvent_HappyTime();
bool CheckEvent_CapsuleMachine();
bool CheckEvent_EventGacha(_tagGMEVENT_TYPE eGMEventType);
bool CheckEvent_Bingo();
bool CheckEvent_Marble();
bool CheckEvent_TreasureHunt();
bool CheckEvent_Snow();
bool CheckEvent_Tournament();

// Pages of quests.
bool CheckEvent_7DaysLogin();
bool CheckEvent_Arena();
bool CheckEvent_Awakening();
bool CheckEvent_Chuseok();
bool CheckEvent_ConnectedShop();
bool CheckEvent_FairyReward();
bool CheckEvent_GetHeroPiece();
int FirstHeroPieceQuestOfToday();  // of four
bool CheckEvent_GradeUp6_2();
bool CheckEvent_GrowUp();
bool CheckEvent_GuildSubjugation();
bool CheckEvent_HappyNewYear();
bool CheckEvent_HeroMixMaster();
bool CheckEvent_Jewel();
bool CheckEvent_NewYear();
bool CheckEvent_RunArthur();
bool CheckEvent_RuneBonus();
bool CheckEvent_RuneChristmas();
bool CheckEvent_SecretShop();
bool CheckEvent_Silver();
bool CheckEvent_Tower();

// Passes and packs; the numbers are 0 or 1.
bool CheckEvent_TarrowPass();
int CheckEvent_TowerPack();
int CheckEvent_StageClearPack(int nMode);  // 1 or 2

// Shops. Four of them have no dot once the player has looked in today; their page says so here.
bool CheckEvent_SantaGift();
bool CheckEvent_Shop(_tagGMEVENT_TYPE sGMEventType);
extern UserValue<bool> isShowValentinedayShop, isShowWhitedayShop, isShowSummerShop, isShowTournamentShop;
void ResetEventShop();

// Whether an event has anything left to give.
bool CheckEvent_7DaysVisible();
int CheckEvent_GrowUpVisible();                    // its unfinished quests
int CheckEvent_StageClearPack_Visible(int nMode);  // takes the `event_check` of its quests

}  // namespace NetworkManager
