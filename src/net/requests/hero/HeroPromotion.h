#pragma once
#include <vector>

struct PromotionMissionDatas;

/// Further stars.
namespace NetworkManager {

inline constexpr int MOST_PROMOTED_AT_ONCE = 10;

/// Each hero takes as many of `materials`, in their order, as it has stars. Both are serials.
void SendPacket_HeroGradeUp(const std::vector<int>& heroes, const std::vector<int>& materials);

/// Those that still have gifts get their popup on the home screen.
void GreetPromotionMissions(const PromotionMissionDatas& missions);

}  // namespace NetworkManager
