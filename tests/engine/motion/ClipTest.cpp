/*
 * Plays single clips on a small object and checks which handlers they call, which properties they
 * move and what is reported when their text is wrong. The fixture wraps a clip's text in a scene
 * with a recorder, a player and a child object, and hands back the player; the tests reach the
 * rest through it. Loading starts the clip unless told otherwise, so the frames that follow count
 * from its beginning. A recorder starts empty with each load, which lets the loops below compare
 * whole lists of calls.
 */
#include "engine/motion/ClipPlayer.h"
#include "tests/engine/motion/MotionTest.h"

namespace {

using Calls = std::vector<std::string>;

/// Holds its child where it wants it, whatever clips say.
class Holder : public Component {
public:
    // It writes the position again in every frame, so a clip moving the same child competes with
    // it each time.
    void OnLateUpdate() override { GetObject().Child(0)->SetPosition({7, 7, 7}); }
};
// Registering it is what lets a scene text name it as an element.
COMPONENT(Holder, Component);

class ClipTest : public MotionTest {
protected:
    /// An object with a player of this clip, and one named Child below it.
    Ref<ClipPlayer> Play(const std::string& clip, const std::string& attributes = "") {
        // The attributes go onto the player and the clip inside its list. The name Thing matters,
        // as the complaints checked below contain it.
        Ref<Object> object = Load("<object name='Thing'><CallRecorder/><ClipPlayer " + attributes +
                                  "><clips>" + clip + "</clips></ClipPlayer><object name='Child'/></object>");
        return object->Get<ClipPlayer>();
    }
};

TEST_F(ClipTest, CallsEveryEventOnceAndInOrderAtAnyFrameLength) {
    // The events stand out of order on purpose: the one at 0.5 comes first in the text but must be
    // called last. The two at 0.2 keep the order of the text, blow before hit.
    const std::string clip = R"(<clip length="0.5" loop="LOOP">
        <event time="0.5" call="event_Sound" text="end"/><event time="0" call="event_shake" int="3"/>
        <event time="0.2" call="event_startattack"/><event time="0.2" call="event_Sound" text="hit"/></clip>)";
    const Calls once{"shake:3", "blow", "sound:hit", "sound:end"};
    for (bool loops : {false, true}) {
        std::string text = clip;
        text.replace(text.find("LOOP"), 4, loops ? "true" : "false");
        for (float frame : {0.03f, 0.1f, 0.49f, 0.5f, 1.f, 10.f}) {
            Ref<ClipPlayer> player = Play(text, "realTime='true'");
            // Enough frames to cover at least about 2.1 seconds, four rounds of half a second.
            // Frames of 0.49 give five, or 2.45 seconds; one frame of 10 gives twenty rounds in a
            // single step.
            int frames = static_cast<int>(std::ceil(2.1f / frame));
            Frames(frames, frame);
            Calls expected = once;
            // Only full rounds count, so the cast drops the rest: 2.45 / 0.5 is 4.9 and leaves 4.
            auto rounds = static_cast<size_t>(static_cast<double>(frames) * static_cast<double>(frame) / 0.5);
            // Starts at 1 because the first round is in the list already.
            for (size_t i = 1; loops && i < rounds; ++i)
                expected.insert(expected.end(), once.begin(), once.end());
            auto calls = player->GetObject().Get<CallRecorder>()->calls;
            if (loops) {  // the last round may have begun
                ASSERT_GE(calls.size(), expected.size()) << frame;
                // After 2.45 seconds the fifth round has called its events at 0, 0.2 and 0.2, so
                // 19 calls are there where 16 are expected. The surplus is cut off before
                // comparing.
                calls.resize(expected.size());
            }
            EXPECT_EQ(calls, expected) << "frames of " << frame << (loops ? ", looping" : "");
            EXPECT_EQ(player->IsPlaying(), loops);
        }
    }
}

TEST_F(ClipTest, AnEventThatHidesItsObjectIsTheLast) {
    Ref<ClipPlayer> player = Play(R"(<clip length="1"><event time="0.2" call="event_startattack"/>
        <event time="0.3" call="event_startattack"/></clip>)");
    Ref<CallRecorder> recorder = player->GetObject().Get<CallRecorder>();
    recorder->onBlow = [&] { recorder->GetObject().SetActive(false); };
    // One frame of a second spans both events. Hiding the object in the first must keep the second
    // from being called, though its time lies in the same step.
    Frames(2, 1);
    EXPECT_EQ(recorder->calls, Calls{"blow"});

    // This goes further: the object, and the player with it, vanish while the player is still
    // calling. Showing the object plays the clip afresh, or the handler would not run and the
    // player would still be there.
    recorder->onBlow = [&] { recorder->GetObject().DestroyNow(); };
    player->GetObject().SetActive(true);
    Frames(2, 1);
    EXPECT_FALSE(player);
}

TEST_F(ClipTest, ChangesPropertiesByPathAndKeepsTheEnd) {
    // A path may name a child object, or a component and its field, as in ClipPlayer.m_RealTime.
    // Two keys at one time, as at 0.7, make a jump in place of a slope.
    Ref<ClipPlayer> player = Play(R"(<clip length="1">
        <track property="position" keys="0:0,0,5 1:10,20,5"/>
        <track object="Child" property="scale" keys="0:1 1:3"/>
        <track object="Child" property="angle" keys="0:0 0.5:90"/>
        <track object="Child" property="active" keys="0:1 0.7:1 0.7:0"/>
        <track property="ClipPlayer.m_RealTime" keys="0:0 0.9:0 0.9:1"/></clip>)");
    Object& thing = player->GetObject();
    Ref<Object> child = thing.Find("Child");
    Frames(5);
    EXPECT_NEAR(thing.Position().y, 10, 0.001f);
    EXPECT_NEAR(child->Scale().z, 2, 0.001f);
    // Half a second turns the child by 90 degrees, and a quaternion holds the sine of half the
    // angle: sin 45 is the root of one half.
    EXPECT_NEAR(child->Rotation().z, std::sqrt(0.5f), 0.001f);
    EXPECT_TRUE(child->ActiveSelf());
    Frames(20);
    // The clip ended long before these 25 frames were over, and its last keys stay in force.
    EXPECT_EQ(thing.Position(), glm::vec3(10, 20, 5));
    EXPECT_FALSE(child->ActiveSelf());
    EXPECT_FALSE(player->IsPlaying());
    // Going back applies the values at time 0 at once, with no frame in between, and so brings the
    // hidden child back.
    player->Rewind();
    EXPECT_EQ(thing.Position(), glm::vec3(0, 0, 5));
    EXPECT_TRUE(child->ActiveSelf());
    EXPECT_TRUE(player->Play());
    Frames(5);
    EXPECT_NEAR(thing.Position().y, 10, 0.001f);
}

TEST_F(ClipTest, ALateUpdateHasTheLastWord) {
    // After three frames the clip alone would have the child at 0.3 on x. Holder sits on the
    // parent and writes during the late update, which must therefore come after the clips of that
    // frame.
    Ref<Object> object = Load(R"(<object><Holder/><object name="Moved"><ClipPlayer><clips>
        <clip length="9"><track property="position" keys="0:0,0,0 9:9,0,0"/></clip></clips></ClipPlayer></object></object>)");
    Frames(3);
    EXPECT_EQ(object->Child(0)->Position(), glm::vec3(7));
}

TEST_F(ClipTest, KnowsItsClipsByName) {
    files["clips/Glow"] = "<clip length='0.3'/>";
    // Here the clip comes by name out of the files, and the list inside the element stays without
    // one.
    Ref<ClipPlayer> player = Play("", "clips='Glow' playAtOnce='false'");
    EXPECT_FALSE(player->IsPlaying());
    EXPECT_FLOAT_EQ(player->Length("Glow"), 0.3f);
    // Asked without a name, the player answers for its own clip; a name it doesn't know gives -1.
    EXPECT_FLOAT_EQ(player->Length(), 0.3f);
    EXPECT_FLOAT_EQ(player->Length("Other"), -1);
    EXPECT_FALSE(player->Play("Other"));
}

TEST_F(ClipTest, EachMistakeIsNamedAndTheRestPlays) {
    struct Case {
        const char* inner;
        const char* complaint;
    };
    const Case cases[] = {
        {"<track property='angle' keys='0:1 1'/>", "MotionStage.xml:2: keys are written like"},
        {"<track property='angle' keys='0:1 1:1,2'/>", "1,2 is no value like the others"},
        {"<track property='angle' keys='0:1 1:x'/>", "x is no value like the others"},
        {"<track property='angle' keys='0:1' ease='slow'/>", "there is no easing slow"},
        {"<track object='None' property='angle' keys='0:1'/>", "Thing/None has no such angle"},
        {"<track property='color' keys='0:#FF0000'/>", "Thing has no such color"},
        {"<track property='angle' frames='0:name'/>", "Thing has no such angle"},
        {"<event time='0.2'/>", "an event needs an operation to call"},
        {"<event time='x' call='event_startattack'/>", "time is no number"},
        {"<event time='0.2' call='event_shake' text='strong'/>", "event_shake"},
        {"<move/>", "no move"},
    };
    for (auto& c : cases) {
        m_log.clear();
        Ref<ClipPlayer> player = Play(std::string("<clip length='0.5'>\n") + c.inner +
                                      "<event time='0.3' call='event_Sound' text='on'/></clip>");
        // Six frames run past the whole clip of 0.5 seconds, the event at 0.3 included.
        Frames(6);
        EXPECT_TRUE(Logged(c.complaint)) << c.inner << "\n" << (m_log.empty() ? "nothing logged" : m_log[0]);
        EXPECT_EQ(player->GetObject().Get<CallRecorder>()->calls.back(), "sound:on");
        SceneTexts::Forget();
    }
}

}  // namespace
