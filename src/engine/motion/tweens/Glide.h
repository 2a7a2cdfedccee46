#pragma once
#include "engine/motion/tweens/Tween.h"

/// A move that code starts, from where the object stands to a place in the world. A new one replaces it.
class Glide : public Tween {
public:
    /// `finished` of what it returns tells of the arrival; listeners of an earlier glide are gone.
    static Ref<Glide> To(Object& object, glm::vec3 worldPosition, float seconds, Curve curve = {},
                         bool realTime = true);

protected:
    void Show(float share) override;

private:
    glm::vec3 m_from{0}, m_to{0};
};
