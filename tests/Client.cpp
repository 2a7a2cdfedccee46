/*
 * Plays the client from a test: it finds elements by path, sends input to where they are, and runs
 * frames so that the client reacts. A tap goes through Hold, which pauses in LookAt, asks
 * TouchPoint for a pixel and sends the events with Touch. TouchPoint reports an element that is
 * missing or covered, and then no event is sent. Waiting means running frames, through Frames or
 * Seconds. TearDown checks the log and saves the screen of a failed test while its objects still
 * exist.
 */
#include "tests/Client.h"

#include <filesystem>
#include <fstream>
#include <iostream>

#include "boot/Content.h"
#include "data/main/DataMain_Config.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/board/BoardCamera.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Window.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Lifecycle.h"
#include "engine/screen/Graphic.h"
#include "engine/screen/Label.h"
#include "engine/screen/Screens.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/input/Input.h"
#include "engine/screen/input/Touch.h"
#include "framework/Logging.h"

namespace {

constexpr int SETTLE = 3;  // frames after a touch, so that what it started has begun

/// Whether the names that end the object's path are these, perhaps with others in between.
bool Matches(const Object& object, std::string_view path) {
    size_t slash = path.rfind('/');
    // Without a slash, npos + 1 wraps to 0, so the whole path is compared.
    if (object.Name() != path.substr(slash + 1)) return false;
    if (slash == std::string_view::npos) return true;
    // Goes on past an ancestor that has the right name but the wrong parents, since one further up
    // may still fit.
    for (Ref<Object> above = object.Parent(); above; above = above->Parent())
        if (Matches(*above, path.substr(0, slash))) return true;
    return false;
}

Ref<Object> FindBelow(Object& object, std::string_view path) {
    // An inactive object hides everything below it, so the search does not go into it.
    if (!object.ActiveSelf()) return {};
    if (Matches(object, path)) return &object;
    for (Object* child : object.Children())
        if (Ref<Object> found = FindBelow(*child, path)) return found;
    return {};
}

}  // namespace

Client::Client() {
    Clock::UseTestClock();
    UtilFunction::SetUserDebugCode(UtilFunction::DebugCode_Log);  // or warnings never reach the log
    Screens::Start(nullptr);
    if (!Content::Open()) ADD_FAILURE() << "Run ./test: it packs the content.";
}

Client::~Client() {
    // Objects end first, while the static state that they may use is still there.
    Lifecycle::EndAll();
    StaticBase::ResetAll();
}

void Client::TearDown() {
    // Comes before HasFailure, so that a complaint in the log also leads to a picture. The message
    // is built only on failure, so front() is not reached with an empty log.
    EXPECT_TRUE(log.empty()) << "The log has " << log.size() << " complaints; the first: " << log.front();
    if (!HasFailure()) return;
    auto* test = testing::UnitTest::GetInstance()->current_test_info();
    std::string file = std::string(test->test_suite_name()) + "." + test->name() + ".png";
    std::ranges::replace(file, '/', '-');  // as in the names of tests with parameters
    Save(file);
    std::cout << "Its last screen: build/failures/" << file << '\n';
}

void Client::FailAt(Place place, const std::string& what) {
    ADD_FAILURE_AT(place.file_name(), static_cast<int>(place.line())) << what;
}

Ref<Object> Client::Find(std::string_view path) {
    for (auto& root : Scenes::Roots())
        if (Ref<Object> found = FindBelow(*root, path)) return found;
    return {};
}

Ref<Object> Client::Need(ElementName path) {
    Ref<Object> object = Find(path);
    if (!object) FailAt(path.place, std::string(path) + " is not shown.");
    return object;
}

std::string Client::Text(ElementName path) {
    Ref<Label> label = Get<Label>(path);
    // Get has already reported a missing element, so only one that is there without a label is
    // reported here.
    if (!label && Find(path)) FailAt(path.place, std::string(path) + " shows no text.");
    return label ? label->GetText() : "";
}

std::optional<glm::vec2> Client::TouchPoint(ElementName path) {
    Ref<Object> object = Need(path);
    if (!object) return {};
    // An object on a board without a rectangle is placed by the board's camera, and it is enough
    // that no part of the screen covers that point.
    if (Ref<Board> board = object->FindAbove<Board>(); board && !object->HasRect()) {
        glm::vec2 point = BoardCamera::Showing(*board)->ToScreen(object->WorldPosition());
        if (!Touch::IsOverScreen(point)) return point;
        FailAt(path.place, std::string(path) + " cannot be touched: a part of the screen lies above it.");
        return {};
    }
    glm::vec2 point(object->ToWorld() * glm::vec4(object->LocalRect().Center(), 0, 1));
    Ref<Graphic> hit = Touch::Find(point);
    // The graphic that is hit may lie deeper, like the text on a button, so the touch counts when
    // the element is its object or one above it.
    for (Ref<Object> above = hit ? &hit->GetObject() : nullptr; above; above = above->Parent())
        if (above == object) return point;
    std::string why = hit ? hit->GetObject().Path() + " lies above it." : "nothing takes touches there.";
    FailAt(path.place, std::string(path) + " cannot be touched: " + why);
    return {};
}

// Runs a frame for each event, so that a press is handled before its release is even queued.
void Client::Touch(InputEvent::Kind kind, glm::vec2 pixels) {
    Input::Add({.kind = kind, .x = pixels.x, .y = pixels.y});
    Frames();
}

void Client::Tap(ElementName path) {
    Hold(path, 0);
}

void Client::TapAt(glm::vec2 pixels) {
    lastTap = pixels;
    Touch(InputEvent::TOUCH_DOWN, pixels);
    Touch(InputEvent::TOUCH_UP, pixels);
    Frames(SETTLE);
}

void Client::ClickOn(float seconds, float rhythm) {
    // The length of TapAt at 60 frames a second: one frame for each of its two events, then
    // SETTLE. The pause is what remains of the rhythm, so 0.3 leaves about 0.217 seconds.
    constexpr float TAP = (SETTLE + 2) / 60.f;
    for (double end = Clock::RealTime() + seconds; Clock::RealTime() < end; TapAt(lastTap))
        Seconds(rhythm - TAP);
}

void Client::LookAt(const Ref<Object>& object) {
    constexpr float LONGER_THAN_A_SERIES = 0.6f, LONGER_BEFORE_A_QUESTION = 1.1f;
    Ref<Button> button = object ? object->FindAbove<Button>() : nullptr;
    if (button && button->IsCareful())
        Seconds(button->IsPrecious() ? LONGER_BEFORE_A_QUESTION : LONGER_THAN_A_SERIES);
}

void Client::Hold(ElementName path, float seconds) {
    // The pause runs frames in which the element may move or vanish, so its point is taken
    // afterwards. If it is missing, TouchPoint reports it.
    LookAt(Find(path));
    auto point = TouchPoint(path);
    if (!point) return;
    lastTap = *point;
    Touch(InputEvent::TOUCH_DOWN, *point);
    Seconds(seconds);
    Touch(InputEvent::TOUCH_UP, *point);
    Frames(SETTLE);
}

void Client::Glide(glm::vec2 from, glm::vec2 to) {
    constexpr int STEPS = 8;
    Touch(InputEvent::TOUCH_DOWN, from);
    for (int i = 1; i <= STEPS; ++i)
        Touch(InputEvent::TOUCH_MOVE, glm::mix(from, to, static_cast<float>(i) / STEPS));
    Touch(InputEvent::TOUCH_UP, to);
    Frames(SETTLE);
}

void Client::Drag(ElementName path, glm::vec2 by) {
    if (auto point = TouchPoint(path)) Glide(*point, *point + by);  // a unit is a pixel here
}

void Client::DragTo(ElementName path, ElementName target) {
    // Both points are taken before the finger goes down, so the target must be touchable already
    // then.
    auto from = TouchPoint(path), to = TouchPoint(target);
    if (from && to) Glide(*from, *to);
}

void Client::Push(ElementName path, float seconds) {
    Tap(path);
    Seconds(seconds);
}

void Client::PushAll(std::initializer_list<ElementName> paths) {
    for (auto path : paths) Push(path);
}

void Client::TypeInto(ElementName field, std::string_view text) {
    Tap(field);
    Type(text);
    Frames(2);
}

void Client::Type(std::string_view text) {
    // A missing focus fails the test but does not stop it; the text is sent anyway, as one event.
    EXPECT_TRUE(Input::Focus()) << "No field takes what is typed.";
    Input::Add({.kind = InputEvent::TEXT, .text = std::string(text)});
    Frames();
}

void Client::Press(Key key) {
    // Both events are queued before the next frame, unlike those of a touch.
    Input::Add({.kind = InputEvent::KEY_DOWN, .key = key});
    Input::Add({.kind = InputEvent::KEY_UP, .key = key});
    Frames(SETTLE);
}

void Client::Frames(int count) {
    for (int i = 0; i < count; ++i) Frame::Run();
}

void Client::Seconds(float seconds) {
    // Checked before each frame, so 0 seconds run none; Tap relies on that to release at once.
    for (double end = Clock::RealTime() + seconds; Clock::RealTime() < end;) Frame::Run();
}

void Client::Tune(std::string_view key, double value) {
    // Writes into the loaded table itself, so later readers of this row get the new value. The key
    // must exist.
    auto& row = const_cast<DataMain_Config::Row&>(DataMain_Config::Instance()->GetResource(key)->excelData);
    row.config_kr = row.config_jp = row.config_tw = row.config_gl = value;
}

Picture Client::Capture() {
    // Stays open between captures and is opened again only when the screen has another size. If
    // that fails, the picture is empty.
    static Window s_window;  // only now: opening it takes longer than most tests
    glm::ivec2 size = Screens::Size();
    if (size != glm::ivec2(s_window.Width(), s_window.Height()) &&
        !s_window.Open({.width = size.x, .height = size.y, .isOffscreen = true, .waitsForScreen = false}))
        return {};
    Screens::DrawInto(s_window);
    return s_window.Capture();
}

void Client::Save(const std::string& file) {
    std::vector<uint8_t> png = Capture().EncodePng();

    std::filesystem::path folder = std::filesystem::path(Content::Folder()).parent_path() / "failures";
    std::filesystem::create_directories(folder);
    // Replaces a picture of the same name from an earlier run.
    std::ofstream stream(folder / file, std::ios::binary);
    stream.write(reinterpret_cast<const char*>(png.data()), static_cast<std::streamsize>(png.size()));
}
