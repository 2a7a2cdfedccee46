#pragma once
#include <functional>

#include "data/stage/DataStage_AreaBase.h"
#include "engine/objects/Component.h"

class Image;
class Label;

/// A place on the world map: an area of the story, or the way into a mode. Every part is optional.
class SelectAreaCard : public Component {
public:
    void UpdateCardData();
    bool GetModeAllClear(int nGrade) const;
    /// The marker over the area that the player is to play next, with or without its glow.
    void ShowNewAreaEffect(bool isShowEffect);

    void OnCreate() override;

    int nAreaIndex = 0;
    std::function<void(int nAreaIndex)> slotClickHandler;
    bool bAreaLock = true;
    std::vector<Ref<Object>> StarImg;  // one for each difficulty

protected:
    void OnClickSlotCard();

    Ref<Label> AreaName, AreaNumber;
    Ref<Object> InfoImg, EffectPanel, lockImg, lockIcon, eventIcon;
    Ref<Object> Indicate, newImage, newAreaImage, uifx_world_navi, newNaviEffect;

private:
    using Area = DataStage_AreaBase::groupData;
    Ptr<const Area> ShownArea() const;
    void DrawLock(const Area& area);
    void DrawStars(const Area& area);

    bool isNewAreaNavi = false;
};
