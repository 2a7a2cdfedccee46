#pragma once
#include <gtest/gtest.h>

#include <source_location>

#include "engine/draw/InputEvent.h"
#include "engine/objects/Scenes.h"
#include "tests/LogListener.h"

class Label;
struct Picture;

/// A line of a test, which a failure names in place of the fixture's.
using Place = std::source_location;

/// The end of an element's path, and where a test has written it.
struct ElementName : std::string_view {
    template <std::convertible_to<std::string_view> T>
    ElementName(const T& path, Place writtenAt = Place::current())
        : std::string_view(path), place(writtenAt) {}

    Place place;
};

/// The client as a player has it, without a window: engine and content, frames as fast as they go, and
/// fingers that touch what can be seen. For tests of screens and features; those that begin with a screen use
/// `UiTest`, which is a Client with a scene manager.
///
///     TEST_F(UiTest, ShopSellsOutDailyOffer) {
///         Screen("ZiVuriScreen_Shop", ShopType::SILVER);
///         Tap("Row_0/BuyButton");
///         EXPECT_EQ(Text("Row_0/Remaining"), "0 / 3");
///     }
///
/// Elements are named by the end of their path: "Row_0/BuyButton" is a BuyButton somewhere below a Row_0 that
/// is shown. What is not there, or cannot be touched because something else lies above it, fails the test
/// with a line that says so. A failed test leaves a picture in build/failures/, and names it.
class Client : public testing::Test {
protected:
    Client();
    ~Client() override;
    void TearDown() override;

    Ref<Object> Find(std::string_view path);  // empty when it is not shown
    bool IsShown(std::string_view path) { return static_cast<bool>(Find(path)); }
    std::string Text(ElementName path);  // of the label there, or of the first one below it
    template <class T>
    Ref<T> Get(ElementName path) {
        Ref<Object> object = Need(path);
        return object ? object->FindIn<T>() : nullptr;
    }

    // Touches in the middle of an element, each over a few frames. Before careful buttons there is a pause,
    // as if somebody read what they say.
    void Tap(ElementName path);
    virtual void LookAt(const Ref<Object>& object);  // the pause
    void TapAt(glm::vec2 pixels);                    // whatever is there
    /// Goes on where the last tap was, whatever lies there now, as somebody does who wants to get on. The
    /// rhythm is from one tap to the next: 0.15 is a double click, 0.35 a hurried hand, 0.5 to 0.9 a calm
    /// one.
    void ClickOn(float seconds, float rhythm = 0.3f);
    void Hold(ElementName path, float seconds);
    void Drag(ElementName path, glm::vec2 by);  // units of the design
    void DragTo(ElementName path, ElementName target);

    /// Taps, and waits for what that opens: so many seconds, or the fixture's `pace`.
    void Push(ElementName path) { Push(path, pace); }
    void Push(ElementName path, float seconds);
    void PushAll(std::initializer_list<ElementName> paths);

    void Type(std::string_view text);  // into the field that was tapped last
    void TypeInto(ElementName field, std::string_view text);
    void Press(Key key);
    void Back() { Press(Key::BACK); }

    static void FailAt(Place place, const std::string& what);

    void Frames(int count = 1);
    void Seconds(float seconds);

    /// Changes a value of the real tuning table, in every region.
    static void Tune(std::string_view key, double value);

    Picture Capture();
    /// Writes a picture of the screen as it is now to build/failures/.
    void Save(const std::string& file);

    /// Warnings and errors of the log. A test that expects some takes them away; others fail it.
    std::vector<std::string> log;
    float pace = 2;  // seconds
    glm::vec2 lastTap{0, 0};

private:
    Ref<Object> Need(ElementName path);
    std::optional<glm::vec2> TouchPoint(ElementName path);
    void Touch(InputEvent::Kind kind, glm::vec2 pixels);
    void Glide(glm::vec2 from, glm::vec2 to);

    LogListener m_logListener{log, Log::Level::WARNING};
};
