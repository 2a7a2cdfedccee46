/*
 * Gives the screen tests a scene written in the test itself and input that arrives as events. Show
 * wraps the markup in a scene, loads it through the normal loader and runs a frame, so the layout
 * is done when it returns. Part then finds a component by the name of its object, and the helpers
 * for fingers, keys and text queue one event each and run the frame that handles it.
 */
#pragma once
#include "engine/draw/InputEvent.h"
#include "engine/objects/SceneText.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/Screens.h"
#include "engine/screen/input/Input.h"
#include "engine/screen/input/Touch.h"
#include "tests/engine/objects/ObjectsTest.h"

/// Screens of 1138 × 640 pixels without a window, written as scene files, and fingers that touch them.
class ScreenTest : public ObjectsTest {
protected:
    ScreenTest() {
        Screens::Start(nullptr);
        // The source reads m_text at the time of loading, so Show must fill it first. Other paths
        // have no text.
        SceneTexts::SetSource([this](std::string_view path) -> std::optional<SceneTexts::Source> {
            if (path != "scenes/Test") return {};
            return SceneTexts::Source{"Test.xml", m_text};
        });
    }

    /// What stands inside of the scene's root.
    Ref<Object> Show(std::string_view inside) {
        m_text = "<scene>" + std::string(inside) + "</scene>";
        // Each scene goes by the same name, and a text kept from an earlier Show would be loaded
        // again.
        SceneTexts::Forget();
        Ref<Object> root = Scenes::Load("Test");
        // Complaints of the loader about the markup land in the log and fail the test here, near
        // their cause.
        EXPECT_TRUE(m_log.empty()) << m_log.front();
        Frame::Run();
        return root;
    }
    template <class T>
    static T& Part(std::string_view name) {
        // Inactive objects are found too, so a test can reach what is switched off.
        Ref<Object> object = Scenes::Find(name, Object::ALL);
        if (!object || !object->Get<T>()) throw std::runtime_error("no " + std::string(name));
        return *object->Get<T>();
    }

    // Each is a frame of its own. Positions count from the bottom left of the window.
    static void Event(const InputEvent& event) {
        Input::Add(event);
        Frame::Run();
    }
    static void Down(float x, float y, int finger = 0) {
        Event({.kind = InputEvent::TOUCH_DOWN, .finger = finger, .x = x, .y = y});
    }
    static void Move(float x, float y, int finger = 0) {
        Event({.kind = InputEvent::TOUCH_MOVE, .finger = finger, .x = x, .y = y});
    }
    static void Up(float x, float y, int finger = 0) {
        Event({.kind = InputEvent::TOUCH_UP, .finger = finger, .x = x, .y = y});
    }
    static void Tap(float x, float y) {
        // Pressing and lifting fall into two frames, as with a real finger.
        Down(x, y);
        Up(x, y);
    }
    static void Key(::Key key) { Event({.kind = InputEvent::KEY_DOWN, .key = key}); }
    static void Type(std::string_view text) { Event({.kind = InputEvent::TEXT, .text = std::string(text)}); }
    static void Compose(std::string_view text) {
        Event({.kind = InputEvent::COMPOSE, .text = std::string(text)});
    }

private:
    std::string m_text;
};
