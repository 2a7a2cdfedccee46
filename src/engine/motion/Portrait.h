#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/motion/ClipRun.h"
#include "engine/motion/MotionTime.h"
#include "engine/motion/PortraitPart.h"
#include "engine/screen/Graphic.h"

/// A picture that lives: named animations on tracks bend its parts. It breathes on one track, blinks or looks
/// angry on another. Without a size of its own it has that of its picture. Animations are clips that move the
/// objects of its `PortraitPart`s; content/kit/common/ornaments/Portrait.xml has the usual ones.
class Portrait : public Graphic {
public:
    void OnCreate() override;
    void OnEnable() override;
    void OnAnimate() override;

    Ptr<Sprite> GetSprite() const { return m_sprite; }
    void SetSprite(Ptr<Sprite> sprite);

    bool Has(std::string_view animation) const { return static_cast<bool>(Find(animation)); }
    /// In place of what plays on this track and waits there. False, with a line in the log, when it has no
    /// such animation; the track then keeps what it has.
    bool Set(int track, std::string_view animation, bool loop);
    /// When the present one has ended, a looping one with its round; at once on an empty track.
    bool Queue(int track, std::string_view animation, bool loop);
    /// The parts that it moved go back to their rest.
    void Clear(int track);
    std::string Playing(int track) const;   // empty: nothing
    void SetSpeed(int track, float speed);  // of what plays there now

    bool IsFrozen() const { return m_IsFrozen; }
    void SetFrozen(bool frozen) { m_IsFrozen = frozen; }

    glm::vec2 NativeSize() override;

protected:
    void Draw(Look& look) override;

    Ptr<Sprite> m_sprite;
    std::vector<Ptr<AnimationClip>> m_Clips;
    std::vector<std::string> m_Idle;  // what loops on the tracks 0, 1 … when it is first shown
    bool m_IsFrozen = false;

private:
    struct Waiting {
        Ptr<AnimationClip> clip;
        bool loop = false;
    };
    struct Track {
        ClipRun run;
        float speed = 1;
        float age = 0;  // seconds since it was set: it takes over softly
        std::vector<Waiting> queue;
        Originals originals;
    };
    Ptr<AnimationClip> Find(std::string_view animation) const;
    void Begin(Track& track, const Waiting& next);
    void Advance(Track& track, double seconds);

    MotionTime m_time;
    std::map<int, Track> m_tracks;
};
