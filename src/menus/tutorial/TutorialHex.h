#pragma once
#include "engine/objects/Component.h"
#include "engine/screen/input/Pointer.h"

/// A hex of the `TutorialBoardGame`.
class TutorialHex : public Component, public PressHandler {
public:
    void OnRelease(const Pointer&) override;

protected:
    int m_nHexNum = 1;
};
