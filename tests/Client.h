#pragma once
#include <gtest/gtest.h>

#include "engine/draw/InputEvent.h"
#include "engine/objects/Scenes.h"
#include "tests/LogListener.h"

class Label;
struct Picture;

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
/// with a line that says so. A failed test leaves a picture in build/failures/.
class Client : public testing::Test {
protected:
    Client();
    ~Client() override;
    void TearDown() override;

    Ref<Object> Find(std::string_view path);  // empty when it is not shown
    bool IsShown(std::string_view path) { return static_cast<bool>(Find(path)); }
    std::string Text(std::string_view path);  // of the label there, or of the first one below it
    template <class T>
    Ref<T> Get(std::string_view path) {
        Ref<Object> object = Need(path);
        return object ? object->FindIn<T>() : nullptr;
    }

    // Touches in the middle of an element, each over a few frames. Before careful buttons there is a pause,
    // as if somebody read what they say.
    void Tap(std::string_view path);
    virtual void LookAt(const Ref<Object>& object);  // the pause
    void TapAt(glm::vec2 pixels);                    // whatever is there
    /// Goes on where the last tap was, whatever lies there now, as somebody does who wants to get on. The
    /// rhythm is from one tap to the next: 0.15 is a double click, 0.35 a hurried hand, 0.5 to 0.9 a calm
    /// one.
    void ClickOn(float seconds, float rhythm = 0.3f);
    void Hold(std::string_view path, float seconds);
    void Drag(std::string_view path, glm::vec2 by);  // units of the design
    void DragTo(std::string_view path, std::string_view target);

    /// Taps, and waits for what that opens: so many seconds, or the fixture's `pace`.
    void Push(std::string_view path) { Push(path, pace); }
    void Push(std::string_view path, float seconds);
    void PushAll(std::initializer_list<std::string_view> paths);

    void Type(std::string_view text);  // into the field that was tapped last
    void TypeInto(std::string_view field, std::string_view text);
    void Press(Key key);
    void Back() { Press(Key::BACK); }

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
    Ref<Object> Need(std::string_view path);
    std::optional<glm::vec2> TouchPoint(std::string_view path);
    void Touch(InputEvent::Kind kind, glm::vec2 pixels);
    void Glide(glm::vec2 from, glm::vec2 to);

    LogListener m_logListener{log, Log::Level::WARNING};
};
