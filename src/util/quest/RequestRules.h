#pragma once
#include <vector>

#include "engine/base/Ptr.h"

struct HeroData;
struct RequestMissionData;

/// Who may go on a request of the board, and how well they will do: for the screens and the server.
namespace RequestRules {

using Party = std::vector<Ptr<HeroData>>;

enum class State { NONE = -1, IDLE, RUNNING, FINISHED };
State StateOf(const RequestMissionData& request, int now);

/// The level of which its condition speaks.
int ConditionLevel(const RequestMissionData& request);
/// Whether there is somebody, and enough of them meet its condition.
bool IsSatisfied(const RequestMissionData& request, const Party& party);

/// Of a great success, in percent: from 1 to 100, but 0 for a hero who is to learn and cannot.
int ChanceOf(const RequestMissionData& request, const HeroData& hero);
int ChanceOf(const RequestMissionData& request, const Party& party);  // their sum, 100 at most

/// What is shown for a big reward that is a rune yet to be rolled.
inline constexpr int SOME_RUNE = 903200, SOME_FINE_RUNE = 903208;
/// What the columns `reward1_type` and `reward2_type` say.
enum RewardType { ITEM = 1, RUNE, HERO_EXP, SILVER };
inline constexpr int FINE_RUNE = 2;  // a `reward2_rune_upgrade`

}  // namespace RequestRules
