#pragma once

struct HeroDatas;

/// The training ground, whose heroes are in `UserData::dHeroTrainningDatas`.
namespace NetworkManager {

enum class TrainingMove { OUT = 0, IN = 2 };

void SendPacket_GetHeroTrainning();
void SendPacket_UseHeroTrainning(TrainingMove direction, const HeroDatas& heroes);
void SendPacket_StartHeroTrainning();

}  // namespace NetworkManager
