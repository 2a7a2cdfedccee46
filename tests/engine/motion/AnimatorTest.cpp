/*
 * Drives one animator in frames of a tenth of a second, now and then a long one, and compares its
 * state, its parameters and the handlers it called with what a small controller asks for. The
 * fixture writes controller and clips as texts, then loads an object that carries both the
 * animator and a recorder, so the clips' events land where the tests can read them. Expected times
 * follow from clip length, state speed and frames run; changing one of these in the fixture shifts
 * numbers in several tests. The last test leaves that object alone and looks up faulty
 * controllers.
 */
#include "engine/motion/Animator.h"

#include "tests/engine/motion/MotionTest.h"

namespace {

using Calls = std::vector<std::string>;

class AnimatorTest : public MotionTest {
protected:
    AnimatorTest() {
        // The layer name Dummy turns up again in transition names. The rules under any belong to
        // no single state; the one to Die stands first, and the one to Atk also asks for !boolDie,
        // so dying wins over striking. Limp, Calm and Angry have no clip. XML wants the less-than
        // sign escaped inside an attribute, but not the greater-than sign.
        files["animators/Unit"] = R"(<animator layer="Dummy">
            <trigger name="triggerAttack"/><bool name="boolDie"/><int name="wounds"/><float name="pace" value="1"/>
            <state name="Idle" clip="stand"/>
            <state name="Atk" tag="busy" clip="hit" speed="2" enter="OnState">
              <go to="Idle" at="1" over="0.2"/></state>
            <state name="Die" clip="fall"/>
            <state name="Limp"><go to="Idle" when="wounds&lt;2"/></state>
            <any><go to="Die" when="boolDie"/><go to="Atk" when="triggerAttack !boolDie"/>
              <go to="Limp" when="wounds>1"/></any>
            <layer name="Face"><state name="Calm"><go to="Angry" when="pace>5"/></state><state name="Angry"/></layer>
          </animator>)";
        files["clips/stand"] = "<clip length='0.7' loop='true'><track property='angle' keys='0:0'/></clip>";
        // At speed 2, frames of 0.1 bring this clip to 0.2, 0.4 and 0.6, so the event at 0.55
        // falls inside the third frame and no check hangs on an exact hit.
        files["clips/hit"] = R"(<clip length="1"><event time="0.55" call="event_startattack"/>
            <track property="position" keys="0:0,0,0 1:10,0,0"/></clip>)";
        files["clips/fall"] = "<clip length='0.4'><track property='angle' keys='0:0 0.4:90'/></clip>";
        // The texts above must be in place before this, as the controller is looked up by name
        // when the object comes to life.
        object =
            Load("<object name='Unit'><CallRecorder/><Animator controller='Unit' realTime='true'/></object>");
        animator = object->Get<Animator>();
        recorder = object->Get<CallRecorder>();
    }
    Ref<Object> object;
    Ref<Animator> animator;
    Ref<CallRecorder> recorder;
};

TEST_F(AnimatorTest, ATriggerLeadsThroughTheAttackAndBack) {
    Frames(3);
    EXPECT_EQ(animator->StateName(), "Idle");
    animator->SetTrigger("triggerAttack");
    // A trigger reads as true from being set until a transition uses it up, which the next frame
    // does.
    EXPECT_TRUE(animator->GetBool("triggerAttack"));
    Frames(1);
    EXPECT_EQ(animator->StateName(), "Atk");
    EXPECT_EQ(animator->StateTag(), "busy");
    EXPECT_FLOAT_EQ(animator->StateLength(), 0.5f);  // at its speed
    // Time counts in clip lengths: 0.1 seconds at speed 2 over a length of 1 make 0.2.
    EXPECT_FLOAT_EQ(animator->StateTime(), 0.2f);
    EXPECT_FALSE(animator->GetBool("triggerAttack"));
    Frames(1);
    EXPECT_EQ(recorder->calls, Calls{"state:Atk"});
    Frames(1);
    EXPECT_EQ(recorder->calls, (Calls{"state:Atk", "blow"}));
    EXPECT_EQ(animator->TransitionName(), "");
    // Six frames have now brought the clip to 1.2, past the at of 1, so the way back is under way.
    // Until it is over the animator still answers with the state it is leaving.
    Frames(3);
    EXPECT_EQ(animator->TransitionName(), "Dummy.Atk -> Dummy.Idle");
    EXPECT_EQ(animator->StateName(), "Atk");
    Frames(2);
    EXPECT_EQ(animator->TransitionName(), "");
    EXPECT_EQ(animator->StateName(), "Idle");
    EXPECT_EQ(recorder->calls.size(), 2u);
}

TEST_F(AnimatorTest, OneLongFrameDoesWhatManyShortOnesDo) {
    animator->SetTrigger("triggerAttack");
    // Thirty seconds in one step hold the trigger, the event at 0.55 and the way back to Idle. The
    // animator has to go through them in order, not jump to the end, or the calls would be
    // missing.
    Frames(1, 30);
    EXPECT_EQ(animator->StateName(), "Idle");
    EXPECT_EQ(recorder->calls, (Calls{"state:Atk", "blow"}));
}

TEST_F(AnimatorTest, WhatItIsToldWhileHiddenHolds) {
    object->SetActive(false);
    EXPECT_EQ(animator->StateName(), "Idle");
    EXPECT_FLOAT_EQ(animator->StateLength(), 0.7f);
    animator->Play("Die");
    EXPECT_EQ(animator->StateName(), "Die");
    Frames(2);
    object->SetActive(true);
    Frames(3);
    EXPECT_EQ(animator->StateName(), "Die");
    // The frames spent hidden add nothing, nor does the first one after showing: two of the three
    // count, and 0.2 seconds of a clip of 0.4 make 0.5.
    EXPECT_FLOAT_EQ(animator->StateTime(), 0.5f);

    object->SetActive(false);  // sets it back
    EXPECT_EQ(animator->StateName(), "Idle");
    EXPECT_EQ(object->Rotation(), glm::quat(1, 0, 0, 0));
    animator->SetTrigger("triggerAttack");
    Frames(2);
    object->SetActive(true);
    // That first frame adds no time, yet it does weigh the transitions, so one is enough to use
    // the trigger set while hidden.
    Frames(1);
    EXPECT_EQ(animator->StateName(), "Atk");
}

TEST_F(AnimatorTest, DisablingItLeavesEverythingAsItStands) {
    animator->Play("Atk");
    Frames(2);
    animator->SetEnabled(false);
    Frames(5);
    // Two frames at speed 2 reach 0.4 of the way to 10. Unlike hiding, disabling puts nothing
    // back.
    EXPECT_FLOAT_EQ(object->Position().x, 4);
    EXPECT_EQ(animator->StateName(), "Atk");
    animator->SetEnabled(true);
    Frames(2);
    // Again the first frame after the pause adds no time, so two frames move it on by 2 and not by
    // 4.
    EXPECT_FLOAT_EQ(object->Position().x, 6);
    animator->Rebind();
    EXPECT_EQ(object->Position(), glm::vec3(0));
    EXPECT_EQ(animator->StateName(), "Idle");
}

TEST_F(AnimatorTest, ParametersDecide) {
    animator->SetInt("wounds", 2);
    Frames(1);
    EXPECT_EQ(animator->StateName(), "Limp");
    animator->SetInt("wounds", 1);
    animator->SetFloat("pace", 5.5f);
    // One frame serves both layers: wounds below 2 leads from Limp to Idle, and pace above 5 leads
    // the second layer from Calm to Angry.
    Frames(1);
    EXPECT_EQ(animator->StateName(), "Idle");
    EXPECT_EQ(animator->StateName(1), "Angry");
    animator->SetBool("boolDie", true);
    animator->SetTrigger("triggerAttack");
    Frames(20);
    EXPECT_EQ(animator->StateName(), "Die");
    EXPECT_TRUE(animator->GetBool("boolDie"));
    EXPECT_TRUE(animator->GetBool("triggerAttack"));  // nobody used it
    // The trigger has to go before boolDie does; with it still set, the rule to Atk would be met
    // as soon as boolDie is false.
    animator->ResetTrigger("triggerAttack");
    animator->SetBool("boolDie", false);
    Frames(1);
    // Die has no way out of its own, so clearing the parameter that led there changes nothing.
    EXPECT_EQ(animator->StateName(), "Die");
    EXPECT_EQ(animator->ParameterNames().front(), "triggerAttack");
}

TEST_F(AnimatorTest, AnswersForItsClips) {
    EXPECT_FLOAT_EQ(animator->ClipLength("hit"), 1);
    EXPECT_FLOAT_EQ(animator->ClipLength("none"), -1);
    // Three of the six states name a clip: stand, hit and fall.
    EXPECT_EQ(animator->Clips().size(), 3u);
    EXPECT_EQ(animator->ClipName(), "stand");
    // With no controller the animator still answers: empty name, length 0, and -1 for a clip it
    // lacks.
    Ref<Animator> bare = Object::Make("bare")->Add<Animator>();
    Frames(1);
    EXPECT_EQ(bare->StateName(), "");
    EXPECT_EQ(bare->StateLength(), 0);
    EXPECT_FLOAT_EQ(bare->ClipLength("hit"), -1);
}

TEST_F(AnimatorTest, AnEventMayGoElsewhereOrExchangeTheController) {
    files["animators/Ghost"] = "<animator><state name='Float'/></animator>";
    // The handler runs in the middle of the animator's own step, and the two-second frame still
    // has time left after the event at 0.55. That rest must go to the new state and not carry on
    // with Atk.
    recorder->onBlow = [&] { animator->Play("Die"); };
    animator->Play("Atk");
    Frames(1, 2);
    EXPECT_EQ(animator->StateName(), "Die");
    // Here the states themselves are exchanged during the step, so nothing of the old controller
    // may be used once the handler returns.
    recorder->onBlow = [&] { animator->SetController(AnimatorController::Find("Ghost")); };
    animator->Play("Atk");
    Frames(1, 2);
    EXPECT_EQ(animator->StateName(), "Float");
    Frames(1);
    EXPECT_EQ(animator->StateName(), "Float");
}

TEST_F(AnimatorTest, EachMistakeInAControllerIsNamed) {
    struct Case {
        const char* text;
        const char* complaint;
    };
    const Case cases[] = {
        {"<animator/>", "there is no state"},
        {"<animator><state name='A'><go to='B' at='1'/></state></animator>", "there is no state B"},
        {"<animator><state name='A'><go to='A' when='hit'/></state></animator>", "there is no parameter hit"},
        {"<animator><int name='n'/><state name='A'><go to='A' when='n>x'/></state></animator>", "no number"},
        {"<animator><state name='A'><go to='A'/></state></animator>", "it needs at or when"},
        {"<animator><state name='A'/><step/></animator>", "an animator has no step"},
    };
    for (auto& c : cases) {
        // An earlier complaint must not pass for this one.
        m_log.clear();
        SceneTexts::Forget();
        // The place in the table gives the name, Broken0 to Broken5, so no case meets the
        // controller of another.
        files["animators/Broken" + std::to_string(&c - cases)] = c.text;
        AnimatorController::Find("Broken" + std::to_string(&c - cases));
        EXPECT_TRUE(Logged(c.complaint)) << c.text;
    }
    EXPECT_FALSE(AnimatorController::Find("None"));
}

}  // namespace
