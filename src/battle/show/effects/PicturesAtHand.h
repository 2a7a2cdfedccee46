#pragma once
#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"

/// Brings the pictures that a battle will show to the card while it loads, and keeps them there: a large one
/// takes longer than a frame, and would be fetched just when a blow lands. Behind the `SkillEffectManager`,
/// on its object.
class PicturesAtHand : public Component {
public:
    void OnEnable() override;
    void OnUpdate() override;

protected:
    std::vector<Ptr<Sprite>> m_always;  // one of each sheet that every battle needs

private:
    void Gather();
    void Keep(const Ptr<Sprite>& sprite);

    std::vector<Ptr<Texture>> m_textures;
    size_t m_next = 0;
};
