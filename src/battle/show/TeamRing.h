#pragma once
#include "engine/base/Color.h"
#include "engine/objects/Component.h"

class PictureOnBoard;
class PlayerBase;

/// Colours the picture at a living unit's feet by its team: both teams may have the same heroes, and gauges
/// are hidden while a blow is struck.
class TeamRing : public Component {
public:
    void OnStart() override;
    void OnLateUpdate() override;

protected:
    Color m_own, m_enemy;

private:
    Ref<PlayerBase> m_unit;
    Ref<PictureOnBoard> m_picture;
};
