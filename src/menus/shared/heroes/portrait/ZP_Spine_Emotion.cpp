/*
 * Plays a mood on three tracks of a portrait: body on 0 and face on 1, both looping, and mouth on
 * 2, once. The mood in sp_animation picks a row of MOODS, so a change of it shows only after the
 * next SpUnit call.
 */
#include "menus/shared/heroes/portrait/ZP_Spine_Emotion.h"

#include "engine/objects/ComponentClass.h"
#include "menus/shared/heroes/portrait/PortraitTracks.h"

COMPONENT(ZP_Spine_Emotion, Component) FIELDS(skeletonanimation);

// Rows stand in the order of SP_AnimationSetup, whose value is the index. Joke has only a mouth of
// its own.
static constexpr struct {
    const char *body, *face, *mouth;
} MOODS[] = {{"Motion_idle", "Face_normal", "Talk_normal"},
             {"Motion_happy", "Face_happy", "Talk_happy"},
             {"Motion_sad", "Face_sad", "Talk_sad"},
             {"Motion_angry", "Face_angry", "Talk_angry"},
             {"Motion_idle", "Face_normal", "Talk_joke"}};

void ZP_Spine_Emotion::OnCreate() {
    if (!skeletonanimation) skeletonanimation = GetObject().FindIn<Portrait>();
    SpUnit_AniSetting();
}

void ZP_Spine_Emotion::SpUnit_AniSetting() {
    auto& mood = MOODS[static_cast<size_t>(sp_animation)];
    // The mouth at rest has a longer name, such as "Talk_happy_idle"; SpUnit_TalkSetting plays
    // "Talk_happy" itself.
    UnitMotionSetup(mood.body, mood.face, mood.mouth + std::string("_idle"));
}

void ZP_Spine_Emotion::SpUnit_TalkSetting() {
    UnitTalkSetup(MOODS[static_cast<size_t>(sp_animation)].mouth);
}

void ZP_Spine_Emotion::UnitMotionSetup(const std::string& track0, const std::string& track1,
                                       const std::string& track2) {
    SetPortraitTrack(skeletonanimation, 0, track0);
    SetPortraitTrack(skeletonanimation, 1, track1);
    UnitTalkSetup(track2);
}

void ZP_Spine_Emotion::UnitTalkSetup(const std::string& track2) {
    SetPortraitTrack(skeletonanimation, 2, track2, false);
}
