#pragma once
#include <string>

#include "engine/draw/Sprite.h"

/// A place where a hero can be won: a `location_id` of its row, with the parameter.
struct TakeShowData {
    enum Kind { SUMMON = 1, STAGE, ITEM_SUMMON, ARENA, GUILD, HOME, ANCIENT_SHOP };

    TakeShowData(int take_id, int take_param);
    void Go() const;  // closes all popups

    int location_id, location_param;
    std::string buttonText;
    bool buttonEnable = false;  // it is open to the player
    Ptr<Sprite> area_bg_img;    // of a stage

private:
    void DescribeStage();
};
