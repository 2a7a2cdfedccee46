#pragma once
#include "engine/objects/Component.h"
#include "menus/tower/TowerMode.h"

class CardList;
class Image;

/// A tower that scrolls, its first floor at the bottom, before a land that sinks away as one climbs.
class TowerStageList : public Component {
public:
    /// Chooses that floor if it is a cleared one below the highest, else the open one.
    void MakeStageList(TowerMode mode, int showChoiceFloor);
    void UpdateTowerList();              // draws the floors anew
    const TowerFloor* Selected() const;  // null for a tower without floors

    void OnLateUpdate() override;

    std::function<void()> callbackClickHandler;  // another floor is chosen

protected:
    Ref<CardList> tabScroll;
    Ref<Image> m_sky, m_land;
    Ref<Object> m_movePanel;
    float bgTowerModeSpeed = -2560;  // how far that moves from the first floor to the last

private:
    void FillFloor(Object& cell, int row);

    TowerMode selectTowerMode;
    std::vector<TowerFloor> listCardShow;
    int m_selected = 0;
};
