#pragma once
#include "battle/hud/UIObject.h"

class PlayerBase;

/// The marks of a unit's effects, with the turns that are left of each and a tooltip.
class BuffIconManager : public Component {
public:
    void DrawBuffIcon(const PlayerBase& unit);
    void ShowNumbers(bool areShown);
    int ShownCount() const;

protected:
    std::vector<Ref<UIObject>> buffIconList;  // the scene gives the first
};

/// How a unit's effects show on its figure.
namespace BuffPoses {

/// After they have changed: it reels, leaves its guard, and carries the signs of poison and the like.
void Update(PlayerBase& unit);
/// After a cut scene: it reels or stands guard again.
void CheckGuardAndGroggyMotion(PlayerBase& unit);

}  // namespace BuffPoses
