#pragma once
#include <string>

struct RequestMissionData;

/// The numbers of the reminders. A new one takes the place of the last with its number.
namespace LocalPush {

inline constexpr int CONSECUTIVE_LOGIN = 90, WELCOME_BACK = 100, TRAINING = 500, ITEM_DRAW = 600,
                     ARENA_END = 610, LABYRINTH_TICKETS = 705, FREE_SUMMON = 706;
constexpr int OfRequestSlot(int slot) {
    return 701 - slot;
}

}  // namespace LocalPush

/// Reminders that the device shows while the player is away.
namespace UtilFunction {

/// Not one that would come at night, unless the player allows that.
void SetLocalPush(int nPushID, int nSec, const std::string& sContent);
void CancelLocalPush(int nPushID);
void CancelRequestMissionPushes();
void CancelAllLocalPush();  // at logout; those of arena, labyrinth and free summon stay
void SetPushAllow();        // tells the device what the options say

// Each works out anew whether and when its reminder is due.
void SetConsecutiveLoginPush();
void SetWelcomeBackPush();
void SetEndArenaPush();
void SetFreeItemGachaPush();
void SetTrainingPush();
void SetRequestMissionPush(const RequestMissionData& mission);
void SetItemDrawPush();
void SetMaxLabyrinthTicketPush(bool isSwitchedOn = false);  // once a day, or when the player asks for it
inline void SetFullAPPush() {}                              // full action points get no reminder

}  // namespace UtilFunction
