#pragma once
#include <memory>
#include <string>
#include <string_view>

#include "engine/motion/AnimationClip.h"
#include "engine/motion/MotionTime.h"
#include "engine/objects/Component.h"

class ClipRun;
class Sprite;

/// A unit or an effect, cut from frames. Units have the clips stand, idle, run, defend, attack, skill and
/// death, effects have `play`. Clips call operations such as `event_startattack`, also where nothing is
/// drawn.
///
/// On a screen it shows itself through the Image of its object, whose size follows the frames and whose scale
/// mirrors it. On the board, the view listens to `looksChanged`. An Animator on the same object plays the
/// clips that its states name; without one, `Play` does.
class Figure : public Component {
public:
    Figure();
    ~Figure() override;
    void OnEnable() override;
    void OnAnimate() override;

    const std::string& Name() const { return m_Figure; }
    void SetName(std::string_view figure);  // and begins with its first clip

    /// Empty when the figure has no such clip.
    Ptr<AnimationClip> Clip(std::string_view name) const;
    /// From its beginning. What does not loop is followed by `stand`; only `death` stays as it ends. False
    /// when the figure has no such clip; then it goes on as before.
    bool Play(std::string_view clip);
    std::string Playing() const;  // the clip's name

    /// Figures are drawn looking to the right; one that looks left is mirrored.
    bool LooksLeft() const { return m_LooksLeft; }
    void SetLooksLeft(bool left);

    const Ptr<Sprite>& CurrentSprite() const { return m_sprite; }
    void ShowSprite(std::string_view sprite);  // for clips

    Event<> looksChanged;      // another sprite, or it turned round
    Event<std::string> ended;  // a clip that does not loop has run: its name

protected:
    std::string m_Figure;
    bool m_LooksLeft = false;

private:
    void Begin();
    void ShowOnScreen();

    MotionTime m_time;
    std::unique_ptr<ClipRun> m_run;
    Ptr<Sprite> m_sprite;
};
