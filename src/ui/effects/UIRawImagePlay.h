#pragma once
#include "engine/objects/Component.h"

/// Plays the frames of a sheet on the raw image of its object: row by row, from the top left.
class UIRawImagePlay : public Component {
public:
    void OnEnable() override;
    void OnUpdate() override;

protected:
    void setSprite(int index);

    int _spriteCountX = 1, _spriteCountY = 1;  // frames in a row, and rows
    float _aniInterval = 0.1f;                 // seconds for a frame
    bool bStopLastImage = false;               // stays on the last one
    bool bIsDeltaTime = true;                  // game time, else real time

private:
    int _index = 0;
    float _elapsed = 0;
};
