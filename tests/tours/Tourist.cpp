/*
 * Carries out the steps of a tour on the running game and reports what is wrong on the way as
 * failures at the tour's own lines. Walk begins the tour, and Follow hands each step to Take and
 * then mostly makes a Stop: wait for rest, check the top scene in three window shapes, take a
 * picture if it is new, report the log. A step that cannot be taken throws, which ends the tour in
 * Walk; faults found at a stop go through Fail and let it go on. m_hasActed links the two halves:
 * steps set it, and Stop waits for rest only when it is set.
 */
#include "tests/tours/Tourist.h"

#include <sstream>

#include "data/ResManagerMessage.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/screen/Label.h"
#include "engine/screen/Screens.h"
#include "engine/screen/controls/ScrollView.h"
#include "engine/screen/controls/Toggle.h"
#include "framework/overlays/Overlay.h"
#include "framework/overlays/UILoadScene.h"
#include "framework/overlays/UISceneAnimWaiter.h"
#include "framework/overlays/UIWaiter.h"
#include "framework/scenes/Leaving.h"
#include "framework/scenes/SSController.h"
#include "framework/scenes/SceneMarks.h"
#include "framework/scenes/SceneStore.h"
#include "framework/settings/PlayerPrefManager.h"
#include "menus/shared/Sample.h"
#include "menus/shared/Typewriter.h"
#include "tests/tours/ScreenCheck.h"

namespace {

constexpr char HOME[] = "ZiVuriScreen02";
constexpr float REST = 0.6f;  // seconds without anything going on; guards against double taps end within them
// The first bounds settling and the arrival of a scene, the second the verb `wait`.
constexpr float LONGEST_REST = 20, LONGEST_WAIT = 600;

struct Shape {
    const char* told;
    glm::vec2 size;  // a unit is a pixel in each of them
};
// The first shape is the one the tour is walked in: Check and TakePicture go back to it, and its
// empty name leaves messages without a suffix.
const Shape SHAPES[] = {{"", {1138, 640}}, {" (at 4:3)", {1138, 854}}, {" (at 2.4:1)", {1536, 640}}};

Ref<Object> TopScene() {
    if (!SSSceneManager::Instance()) return {};  // the game begins anew
    return SSSceneManager::Instance()->store->GetRoot(SSSceneManager::GetTopSceneName());
}

/// `1 true Gifts`: nothing, one value, or a list of them; `[1]` is a list with one.
Value ValuesOf(std::string text) {
    // A single bracket is enough to make a list. Values are parted by blanks, so "[1 2]" and "1 2"
    // give the same.
    bool isList = std::erase_if(text, [](char c) { return c == '[' || c == ']'; }) > 0;
    List values;
    std::istringstream words(text);
    for (std::string word; words >> word;) {
        if (auto number = ParseInt(word))
            values.push_back(static_cast<int>(*number));
        else
            values.push_back(word == "true" || word == "false" ? Value(word == "true") : Value(word));
    }
    if (isList || values.size() > 1) return values;
    return values.empty() ? Value() : values[0];
}

/// The same for two looks at a scene between which nothing has changed but digits.
size_t LooksOf(Object& scene) {
    std::string looks;
    scene.Visit(Object::ACTIVE, [&](Object& object) {
        looks += object.Name();
        if (Ref<Label> label = object.Get<Label>()) looks += label->GetText();
    });
    // A countdown from 0:59 to 0:58 reads 0:00 both times and looks the same; from 10 to 9 the
    // length changes, and it counts as new.
    std::ranges::replace_if(looks, [](unsigned char c) { return std::isdigit(c); }, '0');
    return std::hash<std::string>()(looks);
}

// Added to the scene's name for its picture, so that each choice of tabs gets its own. Toggles
// without a group are left out.
std::string ChosenTabs(Object& scene) {
    std::string names;
    for (auto& toggle : scene.FindAllIn<Toggle>(Object::ACTIVE))
        if (toggle->IsOn() && toggle->Group()) names += "-" + toggle->GetObject().Name();
    return names;
}

// For the message of Shown. Neighbours of the same name are listed once, and the limit is tested
// before adding, so the last name may run past it.
std::string PressableIn(Object& scene) {
    constexpr size_t LONGEST = 600;
    std::string names;
    for (auto& part : scene.FindAllIn<Selectable>(Object::ACTIVE))
        if (const std::string name = " " + part->GetObject().Name();
            names.size() < LONGEST && !names.ends_with(name))
            names += name;
    return names;
}

/// The language in which the gallery is asked for; none when it is the tours' own.
const char* AskedLanguage() {
    const char* language = std::getenv("GALLERY_LANGUAGE");
    // A variable that is set but empty counts as none.
    return language && *language ? language : nullptr;
}

int Failures() {
    const testing::UnitTest& all = *testing::UnitTest::GetInstance();
    const testing::TestInfo* test = all.current_test_info();  // none in a benchmark
    // Take compares this count before and after a step to notice a failure that was reported
    // without a throw.
    return (test ? *test->result() : all.ad_hoc_test_result()).total_part_count();
}

}  // namespace

void Tourist::Walk(const TourFile& tour) {
    m_file = tour.file;
    // m_reported and m_pictured are kept, so a second walk with the same object does not repeat a
    // fault or an unnamed picture.
    m_checked.clear();
    m_gallery = Gallery::IfAsked(tour.name);
    try {
        Begin(tour.account);
        Follow(tour.steps);
    } catch (const std::exception& error) {
        Fail(Format("The tour ends here, on {0}: {1}", SSSceneManager::GetTopSceneName(), error.what()));
        TakePicture("failed");
    }
    // Outside the try, so what the failing step has logged is told as well.
    ReportLog();
    if (m_gallery) m_gallery->WriteSheets();
}

void Tourist::Follow(std::span<const TourStep> steps) {
    for (size_t i = 0; i < steps.size(); ++i) {
        const TourStep& step = steps[i];
        m_line = step.line;
        Take(step);
        // What is waited for may still be on its way; a picture has a stop of its own.
        std::string next = i + 1 == steps.size() ? "" : steps[i + 1].verb;
        // After `tap Play` with `see Battle` next, the stop is left to the `see`. Before a
        // `picture` it is put off too, so that the name is set when the stop is made; `catch` has
        // checked and taken its picture itself.
        bool isUnderWay = step.verb != "see" && step.verb != "picture" &&
                          (next == "wait" || next == "see" || next == "catch");
        if (!isUnderWay && next != "picture" && step.verb != "catch") Stop();
    }
}

void Tourist::Begin(const std::string& account) {
    // Comes before the way home, so that the scenes opened there are already in that language.
    if (AskedLanguage()) Take({m_line, "language", AskedLanguage()});
    m_prices.Rest();
    if (account == "none") return;
    GoHome(account);
    Overlay::Hide("UIQuestAlarm");  // its cards would lie over every picture
    Settle();
}

void Tourist::Take(const TourStep& step) {
    constexpr float HOLD = 1;
    const std::string &verb = step.verb, &subject = step.subject;
    // Tabs and `catch` return before the count of failures: the first comes back here with one
    // `tap` for each tab, the second marks m_hasActed itself.
    if (verb == "tabs") return TapTabs(subject);
    if (verb == "catch") return Catch(step);
    int failures = Failures();
    if (verb == "tap") {
        std::string path = InReach(step.Text());
        Ref<Selectable> control = Find(path)->FindAbove<Selectable>();
        // A tap on a control that is switched off would pass unnoticed, so it is refused here. An
        // element without a Selectable above it is tapped all the same.
        if (control && control->IsActive() && !control->CanBeUsed())
            throw std::runtime_error(path + " is switched off");
        m_prices.BeforeTap();
        Tap(path);
    } else if (verb == "hold")
        Hold(InReach(step.Text()), HOLD);
    else if (verb == "drag")
        DragBy(step);
    else if (verb == "scroll")
        Scroll(step);
    else if (verb == "type")
        Type(step.Text());
    else if (verb == "back")
        Back();
    else if (verb == "home")
        Doors::LeaveAnyway([] {
            SSSceneManager::CloseAllPopUp();
            SSSceneManager::Screen(HOME);
        });
    else if (verb == "wait")
        Wait(step.Text());
    else if (verb == "later")
        PassTime(std::stoi(subject) * 60);
    else if (verb == "see")
        See(subject);
    else if (verb == "expect" || verb == "absent")
        Expect(step);
    else if (verb == "open" || verb == "add" || verb == "popup")
        Open(step);
    else if (verb == "sample")
        Sample::Show(m_pictureName = subject);
    else if (verb == "picture")
        m_pictured.erase(m_pictureName = subject);
    else if (verb == "language")
        PlayerPrefManager::Setting_Language = subject, ResManagerMessage::Init_LoadLanguage();
    else
        throw std::runtime_error("there is no verb '" + verb + "'; docs/tours.md has them");
    if (Failures() != failures)
        throw std::runtime_error(verb + " " + step.Text() + " has failed, as said above");
    // Steps that merely look leave nothing to wait for. `see` decides for itself, by whether the
    // scene was there already.
    if (verb != "expect" && verb != "absent" && verb != "picture" && verb != "see") m_hasActed = true;
}

// Steps

void Tourist::Open(const TourStep& step) {
    if (step.verb == "open") SSSceneManager::Screen(step.subject, ValuesOf(step.rest));
    if (step.verb == "add") SSSceneManager::AddScreen(step.subject, ValuesOf(step.rest));
    if (step.verb == "popup") SSSceneManager::PopUp(step.subject, ValuesOf(step.rest));
    See(step.subject);
}

void Tourist::See(const std::string& scene) {
    // The menu counts as seen whatever lies on top of it.
    if (Ref<Object> menu = SSSceneManager::GetMenu(); menu && menu->Name() == scene) return;
    auto isOnTop = [&] {
        return SSSceneManager::GetTopSceneName() == scene && SSSceneManager::IsSceneActive(scene);
    };
    // A scene that is not there yet is still arriving, so the next stop has to settle.
    m_hasActed |= !isOnTop();
    if (!Await(LONGEST_REST, isOnTop)) throw std::runtime_error(scene + " does not come to the top");
}

void Tourist::Catch(const TourStep& step) {
    if (!Await(LONGEST_REST, [&] { return IsShown(step.subject); }))
        throw std::runtime_error(step.subject + " is never shown");
    // `catch Toast 0.5` lets half a second more go by once it is shown; without a number it goes
    // on at once.
    Seconds(ParseFloat(step.rest).value_or(0));
    // Looked up again, as it may have vanished in the meantime.
    Ref<Object> scene = Find(step.subject);
    if (!scene) throw std::runtime_error(step.subject + " has gone already");
    // The picture comes before the check, which passes frames for each change of shape while the
    // scene may be on its way out.
    TakePicture(step.subject);
    Check(*scene);
    m_pictureName.clear();
    m_hasActed = true;
}

void Tourist::Wait(const std::string& what) {
    // `wait` alone takes one second and `wait 2.5` that many; anything else is a path to wait for.
    if (auto seconds = ParseFloat(what.empty() ? "1" : what)) return Seconds(*seconds);
    if (!Await(LONGEST_WAIT, [&] { return IsShown(what); }))
        throw std::runtime_error(what + " is never shown");
}

void Tourist::Expect(const TourStep& step) {
    if (step.verb == "absent") {
        if (IsShown(step.subject)) throw std::runtime_error(Find(step.subject)->Path() + " is shown");
        return;
    }
    std::string path = Shown(step.subject);
    if (step.rest.empty() || AskedLanguage()) return;  // the words are those of the tour's own language
    // Compared as a player reads it: without marks for colour and the like, and with line breaks
    // as blanks, since a step is a single line.
    std::string text = ReadMarks(Text(path)).text;
    std::ranges::replace(text, '\n', ' ');
    if (text.find(step.rest) == text.npos)
        throw std::runtime_error(Format("{0} says \"{1}\", and not \"{2}\"", step.subject, text, step.rest));
}

void Tourist::DragBy(const TourStep& step) {
    glm::vec2 by;
    // `drag Card 0,120` moves by that much; a rest that is not two numbers is the path of the
    // element to drop it on.
    if (std::sscanf(step.rest.c_str(), "%f,%f", &by.x, &by.y) == 2)
        Drag(InReach(step.subject), by);
    else
        DragTo(InReach(step.subject), Shown(step.rest));
}

void Tourist::Scroll(const TourStep& step) {
    Ref<ScrollView> view = Get<ScrollView>(Shown(step.subject));
    std::optional<float> share = ParseFloat(step.rest);
    if (!view || !share) throw std::runtime_error("write: scroll LIST SHARE, from 0 (its beginning) to 1");
    // A vertical view counts its position from the bottom, so a share of 0.25 from the top is
    // position 0.75.
    view->IsVertical() ? view->SetPosition(1, 1 - *share) : view->SetPosition(0, *share);
}

void Tourist::TapTabs(const std::string& path) {
    // The tabs are gathered once, before the first tap; those that a tap adds are not visited.
    for (const Ref<Toggle>& tab : Find(Shown(path))->FindAllIn<Toggle>(Object::ACTIVE)) {
        if (!tab || !tab->CanBeUsed()) continue;
        // Goes through the virtual Take, so a derived class meets each tab as a tap of its own.
        Take({m_line, "tap", path + "/" + tab->GetObject().Name()});
        Stop();
    }
}

std::string Tourist::Shown(const std::string& path) {
    // The top scene goes first: when two open scenes have a Close, the upper one is meant. The
    // path returned is the one that was found shown, and callers should use it from there on.
    if (std::string inTop = SSSceneManager::GetTopSceneName() + "/" + path; IsShown(inTop)) return inTop;
    if (IsShown(path)) return path;
    throw std::runtime_error(
        path + " is not shown. What can be pressed here:" + (TopScene() ? PressableIn(*TopScene()) : ""));
}

std::string Tourist::InReach(const std::string& path) {
    std::string found = Shown(path);
    Ref<Object> object = Find(found);
    // The search starts at the parent, so a scroll view that is asked for itself is not scrolled
    // within itself.
    Ref<ScrollView> view = object->Parent() ? object->Parent()->FindAbove<ScrollView>() : nullptr;
    if (!view || !view->Content()) return found;
    // 1 is y and 0 is x, and indexes the vectors below.
    int axis = view->IsVertical();
    Rect seen = PixelsOf(*view->Content()->Parent());
    float middle = PixelsOf(*object).Center()[axis],
          hidden = PixelsOf(*view->Content()).Size()[axis] - seen.Size()[axis];
    // Nothing to scroll, or the middle is in sight already. The first test also keeps the division
    // below from a zero.
    if (hidden <= 0 || (middle > seen.min[axis] + 1 && middle < seen.max[axis] - 1)) return found;
    // Brings the element to the middle of the view. With 400 of 1000 pixels in sight, 600 are
    // hidden; a row 300 below the middle moves the position by -300 / 600, from 1 to 0.5. Near the
    // ends the clamp stops it short of the middle.
    view->SetPosition(axis,
                      std::clamp(view->Position(axis) + (middle - seen.Center()[axis]) / hidden, 0.f, 1.f));
    Frames(2);
    return found;
}

bool Tourist::Await(float seconds, const std::function<bool()>& isSo) {
    constexpr float GLANCE = 0.1f;
    // The condition is tested first, so what is already so costs no time; between the looks the
    // game runs on.
    for (double end = Clock::RealTime() + seconds; !isSo(); Seconds(GLANCE))
        if (Clock::RealTime() > end) return false;
    return true;
}

std::string Tourist::WhatIsAwaited() {
    // Without a manager the marks below cannot be asked.
    if (!SSSceneManager::Instance()) return {};
    if (SSSceneManager::Instance()->marks->m_IsBusy() || UISceneAnimWaiter::IsShowingWaiter())
        return "a scene opens or closes";
    if (UIWaiter::IsShowingWaiter()) return "a request waits for its reply";
    if (UILoadScene::IsShowWaiter()) return "UILoadScene waits for a scene";
    if (SSSceneManager::IsWaitSceneCoroutine()) return "AddWaitSceneCoroutine holds the scene";
    return {};
}

std::string Tourist::WhatGoesOn() {
    if (std::string awaited = WhatIsAwaited(); !awaited.empty()) return awaited;
    if (Ref<Object> scene = TopScene())
        for (auto& typewriter : scene->FindAllIn<Typewriter>(Object::ACTIVE))
            if (typewriter->IsTyping()) return "a line is being typed";
    return {};
}

void Tourist::Settle() {
    double since = Clock::RealTime();
    std::string last;
    auto hasRested = [&] {
        // Whatever is going on starts the rest anew: a waiter last seen at 3.0 s allows the end at
        // 3.6 s. The last one is remembered for the message.
        if (std::string now = WhatGoesOn(); !now.empty()) last = now, since = Clock::RealTime();
        return Clock::RealTime() >= since + REST;
    };
    if (!Await(LONGEST_REST, hasRested)) throw std::runtime_error("it never comes to rest: " + last);
}

// Stops

void Tourist::Stop() {
    if (std::exchange(m_hasActed, false)) Settle();
    for (const std::string& fault : m_prices.TakeFaults()) Fail("[price] " + fault);
    if (Ref<Object> scene = TopScene()) {
        // A scene that looks as it did at an earlier stop is not checked again.
        if (m_checked.insert(LooksOf(*scene)).second) Check(*scene);
        std::string name = m_pictureName.empty() ? scene->Name() + ChosenTabs(*scene) : m_pictureName;
        bool isNew = m_pictured.insert(name).second;
        // The plain name is marked too, so a scene first pictured under a given name is not
        // pictured again at a later unnamed stop.
        m_pictured.insert(scene->Name() + ChosenTabs(*scene));
        if (isNew) TakePicture(name);
    }
    m_pictureName.clear();
    ReportLog();
}

void Tourist::ReportLog() {
    for (std::string line : std::exchange(log, {})) {
        // The time differs from entry to entry and would make the same error look new. Without a
        // comma behind it, the rest of the line goes.
        if (size_t time = line.find("\n logtime="); time != line.npos)
            line.erase(time, line.find(',', time) - time);
        std::ranges::replace(line, '\n', ' ');
        if (m_reported.insert(line).second) Fail("[log] " + line);
    }
}

void Tourist::Check(Object& top) {
    std::vector<Ref<Object>> scenes{&top};
    // The menu is checked along with the top scene as long as no popup is open; it may be null,
    // which the loop passes over.
    if (SSSceneManager::GetPopUpCount() == 0) scenes.push_back(SSSceneManager::GetMenu());
    for (const Shape& shape : SHAPES) {
        Resize(shape.size);
        for (const Ref<Object>& scene : scenes) {
            if (!scene) continue;
            for (const ScreenFault& fault : CheckScreen(*scene)) {
                // Row_3/Buy and Row_4/Buy give one key. The shape is not part of it, so a fault
                // present in all shapes is told once, for the first.
                std::string key = fault.kind + fault.path;  // the cells of a list count as one
                std::erase_if(key, [](unsigned char c) { return std::isdigit(c); });
                if (m_reported.insert(key).second)
                    Fail(Format("[{0}] {1}{2}: {3}", fault.kind, fault.path, shape.told, fault.what));
            }
        }
    }
    Resize(SHAPES[0].size);
}

void Tourist::Resize(glm::vec2 size) {
    if (Screens::Size() == size) return;
    Screens::SetSize(size);
    // The layout needs frames to follow the new size before anyone looks at it.
    Frames(2);
}

void Tourist::TakePicture(const std::string& name) {
    constexpr int LONGEST_NAME = 80;
    if (!m_gallery) return;
    Resize(m_gallery->WindowSize());
    m_gallery->Add(name.substr(0, LONGEST_NAME), Capture());
    Resize(SHAPES[0].size);
}

void Tourist::Fail(const std::string& what) {
    // Non-fatal, at the tour's file and line rather than at this one, so that the walk can go on
    // to further faults.
    GTEST_MESSAGE_AT_(m_file.c_str(), m_line, what.c_str(), testing::TestPartResult::kNonFatalFailure);
}
