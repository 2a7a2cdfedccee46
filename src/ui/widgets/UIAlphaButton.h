#pragma once
#include "engine/objects/Component.h"

class Image;

/// Has an image take touches only where it can be seen: for buttons of irregular shape. Code may give it the
/// image.
class UIAlphaButton : public Component {
public:
    void SetAlphaImage(Ref<Image> _target);  // with the next frame, when its sprite has come as well
    void UpdateImage();                      // at once; for who has changed the sprite

    void OnStart() override;
    void OnUpdate() override;

protected:
    Ref<Image> alphaImage;  // by default that of its own object
    float alphaThreshold = 0.1f;

private:
    bool _isItemUpdate = false;
};
