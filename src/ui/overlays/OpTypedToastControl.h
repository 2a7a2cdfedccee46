#pragma once
#include "engine/objects/Component.h"

class Button;
class Label;

/// The parts of one layout of a toast scene.
class OpTypedToastControl : public Component {
public:
    Ref<Button> _FrameButton;  // over all of it
    Ref<Label> _Text;
};
