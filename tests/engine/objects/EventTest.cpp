/*
 * Checks who receives a raised event when handlers are removed, disabled, destroyed or added in
 * between. Listener adds up the values it takes, so its sum tells which raises reached it. Its
 * optional function then runs inside the raise, which lets a test change the handlers while they
 * are being walked.
 */
#include "tests/engine/objects/ObjectsTest.h"

namespace {

class Listener : public Component {
public:
    int sum = 0;
    Event<int>* event = nullptr;
    std::function<void()> then;
    void OnEnable() override {
        // Still null when Make adds the component, since an active object enables it at once; a
        // test sets the event and then enables the object again.
        if (event) Listen(*event, &Listener::Take);
    }
    void Take(int value) {
        sum += value;
        if (then) then();
    }
};

class EventTest : public ObjectsTest {
protected:
    Ref<Listener> Make(const char* name) { return Object::Make(name)->Add<Listener>(); }
    Event<int> event;
};

TEST_F(EventTest, AHandlerIsKnownByObjectAndOperation) {
    Ref<Listener> a = Make("a"), b = Make("b");
    event.Add(a.Get(), &Listener::Take);
    event.Add(b.Get(), &Listener::Take);
    event.Remove(a.Get(), &Listener::Take);
    event.Raise(5);
    EXPECT_EQ(a->sum, 0);
    EXPECT_EQ(b->sum, 5);
}

TEST_F(EventTest, ListeningEndsWithDisabling) {
    Ref<Listener> a = Make("a");
    a->GetObject().SetActive(false);
    a->event = &event;
    a->GetObject().SetActive(true);
    event.Raise(1);
    a->GetObject().SetActive(false);
    event.Raise(1);
    EXPECT_EQ(a->sum, 1);
    EXPECT_TRUE(event.IsEmpty());
}

TEST_F(EventTest, ARaiseWalksACopyAndSkipsTheDead) {
    Ref<Listener> a = Make("a"), b = Make("b"), c = Make("c");
    for (auto& listener : {a, b}) event.Add(listener.Get(), &Listener::Take);
    a->then = [&] {
        b->GetObject().DestroyNow();
        event.Add(c.Get(), &Listener::Take);
    };
    event.Raise(1);
    EXPECT_EQ(c->sum, 0);  // added during the raise
    // Otherwise the second raise would reach for b, which is gone, and add c once more.
    a->then = nullptr;
    event.Raise(1);
    EXPECT_EQ(c->sum, 1);
}

TEST_F(EventTest, AListenerMayOutliveTheEvent) {
    Ref<Listener> a = Make("a");
    auto event = std::make_unique<Event<int>>();
    a->Listen(*event, &Listener::Take);
    // The event goes first, so disabling must cope with a subscription whose event no longer
    // exists.
    event.reset();
    a->GetObject().SetActive(false);
    EXPECT_TRUE(m_log.empty());
}

TEST_F(EventTest, SafeDoesNothingOnceTheComponentIsGone) {
    Ref<Listener> a = Make("a");
    int calls = 0;
    std::function<void(int)> stored = a->Safe([&](int value) { calls += value; });
    stored(1);
    a->GetObject().DestroyNow();
    stored(1);
    EXPECT_EQ(calls, 1);
}

}  // namespace
