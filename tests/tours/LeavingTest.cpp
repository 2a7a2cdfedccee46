// At a stop of each tour the player leaves by a way of which nobody thought there. All ways at all stops,
// each a test of its own, named by the tour, the stop's line and the door:
//     EVERY_WAY_OUT=1 ./test Leaving          or of one tour: EVERY_WAY_OUT=1 ./test Leaving.mail
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/screen/Graphic.h"
#include "engine/screen/controls/Selectable.h"
#include "engine/screen/controls/Toggle.h"
#include "engine/screen/input/Input.h"
#include "engine/screen/input/Touch.h"
#include "framework/scenes/SSController.h"
#include "framework/time/ServerTime.h"
#include "net/requests/event/Shortcuts.h"
#include "tests/LoginDifferences.h"
#include "tests/tours/ScreenCheck.h"
#include "tests/tours/Tourist.h"
#include "ui/choices/UITabControl.h"

namespace {

constexpr char HOME[] = "ZiVuriScreen02", SHOP[] = "ZiVuriScreen_Shop", QUESTION[] = "OpTypedPopup",
               WORKSHOP[] = "ZiVuriScreen_Production";

int LineOf(const TourFile& tour, size_t stop) {
    return stop > 0 ? tour.steps[stop - 1].line : 0;
}

/// Walks to a stop, leaves, and looks at what is left behind.
class Leaver : public Tourist {
public:
    using Steps = std::span<const TourStep>;
    struct Door {
        const char* name;
        bool (Leaver::*leave)(Steps next);  // false: there is no such door here
    };
    static const Door DOORS[];
    static std::vector<size_t> StopsOf(const TourFile& tour);

    /// By the first of the doors that is there.
    Leaver(const TourFile& tour, size_t stop, std::span<const Door> doors)
        : m_tour(tour), m_stop(stop), m_doors(doors) {}
    void TestBody() override;

private:
    void Check(Object&) override {}  // how it looks is for the tours
    void ExpectNothingLeftBehind();
    void ExpectTheMenuOpens();
    void GoBackHome();
    void AnswerYes();
    std::string EnterAgain(Steps steps);
    void ExpectTheServerAgrees();

    bool MayTap(std::string_view path);
    bool TapIfPossible(std::string_view path);
    static bool IsTap(Steps next) { return !next.empty() && next[0].verb == "tap"; }

    bool ByBackKey(Steps) { return Back(), true; }
    bool ByBackButton(Steps) { return TapIfPossible("TopBar/BackButton"); }
    bool ByHouse(Steps) { return TapIfPossible("HomeButton"); }
    bool ByMenu(Steps);
    bool ByShopAndBack(Steps);
    bool ByShortcut(Steps) { return NetworkManager::MoveShortcut("ZiVuriScreen_Gacha", 0), true; }
    bool ByChat(Steps);
    bool ByAPause(Steps);
    bool ByBackKeyAtOnce(Steps next) { return IsTap(next) && (Take(next[0]), ByBackKey(next)); }
    bool ByShortcutAtOnce(Steps next) { return IsTap(next) && (Take(next[0]), ByShortcut(next)); }
    bool ByALineCutBeforeTheAnswer(Steps next) { return TakeOverACutLine(next, line.toServer.isHeld); }
    bool ByALineCutAfterTheAnswer(Steps next) { return TakeOverACutLine(next, line.toClient.isHeld); }
    bool TakeOverACutLine(Steps next, bool& isHeld);
    bool ByMidnight(Steps next);

    const TourFile& m_tour;
    size_t m_stop;  // after so many steps
    std::span<const Door> m_doors;
};

const Leaver::Door Leaver::DOORS[] = {
    {"the_back_key", &Leaver::ByBackKey},
    {"the_back_button", &Leaver::ByBackButton},
    {"the_house", &Leaver::ByHouse},
    {"the_menu", &Leaver::ByMenu},
    {"a_look_into_the_shop", &Leaver::ByShopAndBack},
    {"a_shortcut", &Leaver::ByShortcut},
    {"the_chat", &Leaver::ByChat},
    {"a_pause", &Leaver::ByAPause},
    {"a_tap_and_the_back_key", &Leaver::ByBackKeyAtOnce},
    {"a_tap_and_a_shortcut", &Leaver::ByShortcutAtOnce},
    {"a_line_cut_before_the_answer", &Leaver::ByALineCutBeforeTheAnswer},
    {"a_line_cut_after_the_answer", &Leaver::ByALineCutAfterTheAnswer},
    {"midnight", &Leaver::ByMidnight},
};

// The doors

bool Leaver::MayTap(std::string_view path) {
    Ref<Object> object = IsShown(path) ? Find(path) : nullptr;
    Ref<Graphic> hit = object ? Touch::Find(PixelsOf(*object).Center()) : nullptr;
    Ref<Selectable> control = hit ? hit->GetObject().FindAbove<Selectable>() : nullptr;
    return control && control->CanBeUsed() && &control->GetObject() == object.Get();
}

bool Leaver::TapIfPossible(std::string_view path) {
    bool isPossible = MayTap(path);
    if (isPossible) Tap(path);
    return isPossible;
}

bool Leaver::ByMenu(Steps) {
    if (!TapIfPossible("NaviButton")) return false;
    Seconds(1);
    return TapIfPossible("ZiVuriPopup_NaviMenu/WorldMapButton");
}

/// In the order in which they stand there.
static std::string TogglesOn(const std::string& scene) {
    std::string names;
    for (auto& toggle : SSSceneManager::GetController(scene)->GetObject().FindAllIn<Toggle>(Object::ACTIVE))
        if (toggle->IsOn()) names += " " + toggle->GetObject().Name();
    return names;
}

bool Leaver::ByShopAndBack(Steps) {
    std::string before = SSSceneManager::GetTopSceneName();
    bool isPopUp = SSSceneManager::GetPopUpCount() > 0;  // which makes way for a screen
    std::string chosen = TogglesOn(before);
    if (before == SHOP || !TapIfPossible("Items/Crystal")) return false;
    Settle();
    if (SSSceneManager::GetTopSceneName() != SHOP) return true;  // it has said why not
    Back();
    Settle();
    EXPECT_TRUE(isPopUp || SSSceneManager::GetTopSceneName() == before)
        << "The way back out of the shop leads to " << SSSceneManager::GetTopSceneName();
    EXPECT_TRUE(isPopUp || TogglesOn(before) == chosen)
        << "On when it was left:" << chosen << "; now:" << TogglesOn(before);
    return true;
}

bool Leaver::ByChat(Steps) {
    if (!TapIfPossible("ChatButton")) return false;
    Settle();
    Back();
    return true;
}

bool Leaver::ByAPause(Steps) {
    Input::Add({InputEvent::PAUSE});
    Frames();
    PassTime(30);
    Input::Add({InputEvent::RESUME});
    return true;
}

/// What the tour does next, while the line breaks.
bool Leaver::TakeOverACutLine(Steps next, bool& isHeld) {
    if (!IsTap(next)) return false;
    isHeld = true;
    Take(next[0]);
    Seconds(2);
    line.Cut();
    isHeld = false;
    Seconds(12);
    std::erase_if(log, [](const std::string& told) {
        return told.find("Socket") != told.npos || told.find("Disconnect") != told.npos ||
               told.find("UIWaiter") != told.npos;
    });
    AnswerYes();
    return true;
}

bool Leaver::ByMidnight(Steps next) {
    PassTime(UtilFunction::GetRemainTime(UtilFunction::GetDailyInitTime()) + 5);
    if (IsTap(next) && MayTap(next[0].Text())) Take(next[0]);
    Settle();
    AnswerYes();
    return true;
}

void Leaver::AnswerYes() {
    for (int questions = 0; questions < 3 && SSSceneManager::IsSceneActive(QUESTION); ++questions) {
        Seconds(1);
        if (!TapIfPossible("OpTypedPopup/YesButton")) TapIfPossible("OpTypedPopup/OkButton");
        Settle();
    }
}

// What is left behind

void Leaver::ExpectNothingLeftBehind() {
    EXPECT_EQ(WhatIsAwaited(), "");
    EXPECT_EQ(Clock::TimeScale(), 1);
    for (const std::string& told : std::exchange(log, {})) ADD_FAILURE() << "The log says: " << told;
}

/// What closes on the way may bring the next popup, or lead elsewhere.
void Leaver::GoBackHome() {
    constexpr int MOST_TRIES = 20;
    for (int tries = 0; tries == 0 || (tries < MOST_TRIES && SSSceneManager::GetTopSceneName() != HOME);
         ++tries) {
        Take({0, "home"});
        AwaitScene(HOME);
        Settle();
        Seconds(0.5f);
    }
}

void Leaver::ExpectTheMenuOpens() {
    Tap("NaviButton");
    Seconds(1);
    EXPECT_TRUE(SSSceneManager::IsSceneActive("ZiVuriPopup_NaviMenu")) << "The menu stays shut.";
    Back();
    Settle();
}

/// As far as the tour's first scene. Answers with what can be pressed there, and which tabs are on.
std::string Leaver::EnterAgain(Steps steps) {
    const std::set<std::string> ON_THE_WAY = {HOME, "ZiVuriPopup_HeroExpansionMenu",
                                              "ZiVuriPopup_GetRune"};  // the gift of a day's first visit
    std::string top = HOME;
    for (const TourStep& step : steps) {
        bool isOnTheWay = ON_THE_WAY.contains(top) && (step.verb == "tap" || step.verb == "see");
        if (!isOnTheWay && step.verb != "wait") break;
        Take(step);
        Settle();
        top = SSSceneManager::GetTopSceneName();
    }
    std::set<std::string> looks;
    if (top == WORKSHOP || SSSceneManager::GetController(top)->GetObject().FindIn<UITabControl>())
        return top;  // it may keep its tab
    for (auto& control :
         SSSceneManager::GetController(top)->GetObject().FindAllIn<Selectable>(Object::ACTIVE)) {
        auto toggle = control.As<Toggle>();
        std::string name(control->GetObject().Name());
        if (name.find_first_of("0123456789") == name.npos)
            looks.insert(name + (toggle && toggle->IsOn() ? "+" : ""));
    }
    std::string all = top + ":";
    for (const std::string& look : looks) all += " " + look;
    return all;
}

/// A team that was chosen reaches the server only with its battle.
void Leaver::ExpectTheServerAgrees() {
    GoBackHome();
    AwaitReply();
    HeldRecords held = CopyLoginRecords();
    LogInAgain();
    for (const std::string& difference : LoginDifferences(held, CopyLoginRecords()))
        if (difference.find("mStageDeckData") == difference.npos)
            ADD_FAILURE() << "A fresh login disagrees: " << difference;
}

bool IsInBattle() {
    return SSSceneManager::IsSceneActive("ZiVuriPlay02") ||
           SSSceneManager::GetTopSceneName().starts_with("ZiVuriLoading");
}

void Leaver::TestBody() {
    Steps steps = m_tour.steps, way = steps.first(m_stop), next = steps.subspan(m_stop);
    while (!next.empty() &&
           (next[0].verb == "expect" || next[0].verb == "absent" || next[0].verb == "picture"))
        next = next.subspan(1);
    if (next.size() > 1 && next[1].verb == "catch") next = {};  // that runs on for long
    SCOPED_TRACE(Format("{0}:{1}", m_tour.file, LineOf(m_tour, m_stop)));
    try {
        Begin(m_tour.account);
        Follow(way);
        bool isCutOff = IsInBattle();  // the server still waits for its end
        auto door = std::ranges::find_if(m_doors, [&](auto& each) { return (this->*each.leave)(next); });
        if (door == m_doors.end()) GTEST_SKIP();
        SCOPED_TRACE(door->name);
        Settle();
        isCutOff |= IsInBattle();
        GoBackHome();
        ExpectNothingLeftBehind();
        ExpectTheMenuOpens();
        std::string again = EnterAgain(steps);
        GoBackHome();
        SSSceneManager::DestroyInactiveScenes({"ZiVuriLobbyMenu", HOME});
        std::string anew = EnterAgain(steps);
        auto has = [&](const char* verb) { return std::ranges::count(way, verb, &TourStep::verb) > 0; };
        if (door->leave == &Leaver::ByMidnight || has("later")) return;  // a new day has greeted in between
        EXPECT_EQ(again, anew) << "What was left does not begin afresh.";
        if (!isCutOff && !has("sample")) ExpectTheServerAgrees();  // which knows nothing of samples
    } catch (const std::exception& error) {
        ADD_FAILURE() << "On " << SSSceneManager::GetTopSceneName() << ": " << error.what();
    }
}

/// After so many steps each. A tap and the scene that it opens are one; what passes by is none.
std::vector<size_t> Leaver::StopsOf(const TourFile& tour) {
    std::vector<size_t> stops{0};  // at home, where a line may break that the first tap needs
    for (size_t steps = 1; steps <= tour.steps.size(); ++steps) {
        std::string verb = tour.steps[steps - 1].verb,
                    next = steps < tour.steps.size() ? tour.steps[steps].verb : "";
        if (verb == "see" || (verb == "tap" && next != "see" && next != "catch")) stops.push_back(steps);
    }
    return stops;
}

void Register(const TourFile& tour, const std::string& name, size_t stop,
              std::span<const Leaver::Door> doors) {
    testing::RegisterTest("Leaving", name.c_str(), nullptr, nullptr, tour.file.c_str(), 1,
                          [&tour, stop, doors]() -> Leaver* { return new Leaver(tour, stop, doors); });
}

const bool s_waysOutAreRegistered = [] {
    std::span<const Leaver::Door> doors = Leaver::DOORS;
    for (const TourFile& tour : TourFile::All()) {
        std::vector<size_t> stops = Leaver::StopsOf(tour);
        bool isPlayer = tour.account == "advanced" || tour.account == "ordinary";
        // All doors lead to the lobby; and a screen that sleeps has none.
        if (tour.feature == "lobby" || tour.name == "options_sleep" || !isPlayer || stops.size() < 2)
            continue;
        if (std::getenv("EVERY_WAY_OUT")) {
            for (size_t stop : stops)
                for (const Leaver::Door& door : doors)
                    Register(tour, Format("{0}_{1:D3}_{2}", tour.name, LineOf(tour, stop), door.name), stop,
                             {&door, 1});
            continue;
        }
        size_t chance = std::hash<std::string>()(tour.name);
        Register(tour, tour.name, stops[chance % stops.size()], doors.subspan(chance / 97 % doors.size()));
    }
    return true;
}();

}  // namespace
