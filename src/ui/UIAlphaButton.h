#pragma once
#include "engine/objects/Component.h"

class Image;

/// Has an image take touches only where it can be seen: for buttons of irregular shape. The image may be
/// given by code.
class UIAlphaButton : public Component {
public:
    void SetAlphaImage(Ref<Image> _target);
    void UpdateImage();  // after another sprite came

    void OnStart() override { UpdateImage(); }

protected:
    Ref<Image> alphaImage;  // by default that of its own object
    float alphaThreshold = 0.1f;
};
