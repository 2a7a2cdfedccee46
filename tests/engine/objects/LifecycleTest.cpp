/*
 * Pins down the order in which components get their hooks, and what becomes of objects that are
 * moved, hidden or destroyed. Witness appends its object's name and the hook to one list shared by
 * the file; Take hands that list over and empties it, so each comparison covers just what happened
 * since the one before. Frame::Run brings start, update and late update, while the other hooks
 * come straight from the calls that cause them. Acting puts a lambda of the test inside a hook, to
 * throw or destroy there.
 */
#include "tests/engine/objects/ObjectsTest.h"

namespace {

std::vector<std::string> s_calls;

/// Notes its hooks as "name.hook".
class Witness : public Component {
public:
    void OnCreate() override { Note("create"); }
    void OnEnable() override { Note("enable"); }
    void OnStart() override { Note("start"); }
    void OnUpdate() override { Note("update"); }
    void OnLateUpdate() override { Note("late"); }
    void OnDisable() override { Note("disable"); }
    void OnDestroy() override { Note("destroy"); }

private:
    void Note(const char* hook) { s_calls.push_back(GetObject().Name() + "." + hook); }
};

using Calls = std::vector<std::string>;

class LifecycleTest : public ObjectsTest {
protected:
    // The list is static and outlives the fixture, so whatever an earlier test left in it has to
    // go.
    LifecycleTest() { s_calls.clear(); }
    Calls Take() { return std::exchange(s_calls, {}); }

    /// A parent with a child, outside of every scene.
    Ref<Object> MakeFamily() {
        Ref<Object> parent = Object::MakeApart("parent");
        parent->Add<Witness>();
        Object::Make("child", parent)->Add<Witness>();
        return parent;
    }
};

TEST_F(LifecycleTest, AllAreCreatedBeforeAnyIsEnabledParentsFirst) {
    Ref<Object> parent = MakeFamily();
    EXPECT_EQ(Take(), Calls());
    // An empty parent stands for the top level of the scene. The family becomes active here, so
    // the hooks come now and not when the components were added.
    parent->SetParent({});
    EXPECT_EQ(Take(), Calls({"parent.create", "child.create", "parent.enable", "child.enable"}));
    Frame::Run();
    EXPECT_EQ(Take(), Calls({"parent.start", "child.start", "parent.update", "child.update", "parent.late",
                             "child.late"}));
    parent->SetActive(false);
    EXPECT_EQ(Take(), Calls({"parent.disable", "child.disable"}));
    // Create and start belong to the first time; coming back brings enable, and then the frame
    // hooks without another start.
    parent->SetActive(true);
    Frame::Run();
    EXPECT_EQ(Take(), Calls({"parent.enable", "child.enable", "parent.update", "child.update", "parent.late",
                             "child.late"}));
    parent->DestroyNow();
    EXPECT_EQ(Take(), Calls({"parent.disable", "child.disable", "parent.destroy", "child.destroy"}));
}

TEST_F(LifecycleTest, WhatWasNeverActiveIsNeitherCreatedNorDestroyed) {
    Ref<Object> parent = MakeFamily();
    // Hidden before the family enters the scene, the child never gets its create and therefore no
    // destroy either.
    parent->Child(0)->SetActive(false);
    parent->SetParent({});
    EXPECT_EQ(Take(), Calls({"parent.create", "parent.enable"}));
    parent->DestroyNow();
    EXPECT_EQ(Take(), Calls({"parent.disable", "parent.destroy"}));
}

TEST_F(LifecycleTest, DestroyNowIsGoneAtOnceAndDestroyWithTheFrame) {
    Ref<Object> root = Object::Make("root");
    Ref<Object> now = Object::Make("now", root), later = Object::Make("later", root);
    Ref<Witness> part = now->Add<Witness>();
    now->DestroyNow();
    EXPECT_FALSE(now);
    EXPECT_FALSE(part);
    // A Ref checks its target on each access, so a call through a dead one throws before it gets
    // to the component.
    EXPECT_THROW(part->OnUpdate(), std::runtime_error);
    EXPECT_EQ(root->ChildCount(), 1);
    later->Destroy();
    // Destroy leaves the object in the tree until the frame has run, so a search still finds it.
    EXPECT_TRUE(root->Find("later"));
    Frame::Run();
    EXPECT_FALSE(later);
    EXPECT_EQ(root->ChildCount(), 0);
}

/// Runs a piece of the test as a hook.
class Acting : public Component {
public:
    std::function<void(Acting&)> update, disable;
    void OnUpdate() override {
        if (update) update(*this);
    }
    void OnDisable() override {
        if (disable) disable(*this);
    }
};

TEST_F(LifecycleTest, AnExceptionEndsOneHookAndTheFrameGoesOn) {
    Object::Make("bad")->Add<Acting>()->update = [](Acting&) { throw std::runtime_error("broken"); };
    Object::Make("good")->Add<Witness>();
    // Drops the create and enable that adding the Witness has just noted.
    Take();
    Frame::Run();
    Frame::Run();
    EXPECT_EQ(Take(), Calls({"good.start", "good.update", "good.late", "good.update", "good.late"}));
    // One line for each of the two frames: a component that threw is asked again in the next
    // frame.
    ASSERT_EQ(m_log.size(), 2u);
    EXPECT_TRUE(m_log[0].find("bad") != std::string::npos && m_log[0].find("broken") != std::string::npos);
}

TEST_F(LifecycleTest, HooksMayDestroyWhatIsBeingWalked) {
    Ref<Object> root = Object::Make("root");
    Ref<Object> first = Object::Make("first", root), second = Object::Make("second", root);
    Ref<Acting> acting = first->Add<Acting>();  // updates before the other
    second->Add<Witness>();
    acting->update = [second](Acting& self) {
        // Starts come before the updates of a frame, so second has noted its start by now, but it
        // must not get its update any more.
        if (second) second->DestroyNow();
        // Takes away the acting component itself while its own update is still running.
        self.GetObject().Root().DestroyNow();
    };
    Take();
    Frame::Run();
    EXPECT_EQ(Take(), Calls({"second.start", "second.disable", "second.destroy"}));
    EXPECT_FALSE(root);
    EXPECT_TRUE(m_log.empty());
}

TEST_F(LifecycleTest, AClassWithoutUpdateIsNotAsked) {
    class Quiet : public Component {};
    class Busy : public Quiet {
        void OnUpdate() override {}  // out of sight, and still found
    };
    // The answer comes from the class alone, without an object: a hook counts once some class
    // below Component overrides it, even privately.
    EXPECT_EQ(HooksOf<Quiet>(), 0);
    EXPECT_EQ(HooksOf<Busy>(), UPDATE);
}

TEST_F(LifecycleTest, ParentsDecideWhetherAnObjectIsActive) {
    Ref<Object> off = Object::Make("off"), on = Object::Make("on");
    off->SetActive(false);
    Ref<Object> child = Object::Make("child", off);
    child->Add<Witness>();
    EXPECT_EQ(Take(), Calls());
    EXPECT_TRUE(child->ActiveSelf());
    EXPECT_FALSE(child->ActiveInScene());
    child->SetParent(on);
    EXPECT_EQ(Take(), Calls({"child.create", "child.enable"}));
    child->SetParent(off);
    EXPECT_EQ(Take(), Calls({"child.disable"}));
    // The child lies below off, so this would close a circle of parents.
    EXPECT_THROW(off->SetParent(child), std::invalid_argument);
}

TEST_F(LifecycleTest, SearchesGoDepthFirstAndBeginWithTheObject) {
    Ref<Object> root = Object::Make("a");
    Ref<Object> hidden = Object::Make("b", root);
    Ref<Object> deep = Object::Make("x", hidden);
    Ref<Object> near = Object::Make("x", root);
    hidden->SetActive(false);
    EXPECT_EQ(root->Find("a"), root);
    // The branch of b is walked to its end before the next child of the root, so the deeper x
    // wins. With ACTIVE the hidden branch is left out.
    EXPECT_EQ(root->Find("x"), deep);
    EXPECT_EQ(root->Find("x", Object::ACTIVE), near);
    // A path for FindPath begins below the object that is asked, whereas Path names the topmost
    // object too.
    EXPECT_EQ(root->FindPath("b/x"), deep);
    EXPECT_FALSE(root->FindPath("b/y"));
    EXPECT_EQ(deep->Path(), "a/b/x");
}

TEST_F(LifecycleTest, CallsByNameAreReplacedAndCancelled) {
    Ref<Witness> witness = Object::Make("w")->Add<Witness>();
    // The amounts 1, 10 and 100 show in the sum which calls were made; 10 means the second one
    // alone.
    int calls = 0;
    witness->CallLater("hide", 0.25f, [&] { calls += 1; });
    witness->CallLater("hide", 0.25f, [&] { calls += 10; });
    witness->CallLater("other", 0.25f, [&] { calls += 100; });
    witness->CancelCall("other");
    Frame::Run();
    Frame::Run();
    EXPECT_EQ(calls, 0);
    // The 0.25 s lie between the end of the second frame, 0.2 s, and that of the third, 0.3 s.
    Frame::Run();
    Frame::Run();
    EXPECT_EQ(calls, 10);
}

}  // namespace
