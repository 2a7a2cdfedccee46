#pragma once
#include "battle/field/PlayerBase.h"

struct ShakeInstance;

/// What the flow of a battle asks of the camera. Where the camera needs time, the answer is the seconds to
/// wait for it. Without a camera nothing happens, and nobody waits.
namespace BattleView {

void SetUp(bool isReplay);  // for this round's map
void JumpToTarget();
void Arrange(bool isBegun);

float BeginTurn(const PlayerBase& unit);  // pulls back from the last attack
float LookAt(const PlayerBase& unit);
void FollowWalk(glm::vec3 end, int fields);
void EndWalk();
bool IsFollowingWalk();
void LeaveRaidBoss(float delay);

void BeginCutScene(PlayerBase& unit, const std::string& key, const Ref<PlayerBase>& target);
void EndCutScene(PlayerBase& unit);
float AimAttack(const PlayerBase& attacker, const Ref<PlayerBase>& target, int zoomChance);
void StopFollowing();
void RushToDeath(const PlayerBase& unit);  // the one that ends the battle
void ZoomOnDeath();
void Shake(const ShakeInstance& preset);
void ShakeByGrade(int grade);  // from 1 to 5

}  // namespace BattleView
