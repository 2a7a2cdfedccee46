#pragma once
#include <string>
#include <string_view>

#include "engine/motion/AnimationClip.h"
#include "engine/objects/Component.h"

class Sprite;

/// A unit, cut from frames: on a screen through the Image of its object, on the board through whoever listens
/// to `spriteChanged`. Its clips call operations such as `event_startattack`, also where nothing is drawn.
///
/// An Animator on the same object plays its clips by the names stand, attack, defend, death … ; without one,
/// `Play` does.
class Figure : public Component {
public:
    Figure();
    ~Figure() override;
    void OnCreate() override;
    void OnEnable() override;
    void OnLateUpdate() override;

    const std::string& Name() const { return m_Figure; }
    void SetName(std::string_view figure);

    /// Empty when the figure has no such clip.
    Ptr<AnimationClip> Clip(std::string_view name) const;
    /// From its beginning; a clip that does not loop is followed by `stand`, but `death` stays. One that the
    /// figure lacks: false, and what plays goes on.
    bool Play(std::string_view clip);
    const std::string& Playing() const { return m_playing; }

    /// Figures are drawn looking to the right.
    bool LooksLeft() const { return m_LooksLeft; }
    void SetLooksLeft(bool left);

    const Ptr<Sprite>& CurrentSprite() const { return m_sprite; }
    void ShowSprite(std::string_view sprite);  // for clips

    Event<> spriteChanged;  // another sprite, or it turned round

protected:
    std::string m_Figure;
    bool m_LooksLeft = false;

private:
    struct Running;
    std::unique_ptr<Running> m_running;
    std::string m_playing;
    Ptr<Sprite> m_sprite;
};
