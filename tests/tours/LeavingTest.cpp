// At a stop of each tour the player leaves by a way of which nobody thought there. All ways at all stops:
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

constexpr char HOME[] = "ZiVuriScreen02", SHOP[] = "ZiVuriScreen_Shop", QUESTION[] = "OpTypedPopup";

/// Walks to a stop, leaves, and looks at what is left behind.
class Leaver : public Tourist {
public:
    explicit Leaver(const TourFile& tour) : m_tour(tour) {}
    void TestBody() override;

private:
    using Steps = std::span<const TourStep>;
    struct Door {
        const char* name;
        bool (Leaver::*leave)(Steps next);  // false: there is no such door here
    };
    static const Door DOORS[];

    void Check(Object&) override {}  // how it looks is for the tours
    void Leave(size_t stop, const Door& door);
    void ExpectNothingLeftBehind();
    void ExpectTheMenuOpens();
    void GoBackHome();
    void AnswerYes();
    std::string EnterAgain(Steps way);
    void ExpectTheServerAgrees();

    bool MayTap(std::string_view path);
    bool TapIfPossible(std::string_view path);

    bool ByBackKey(Steps) { return Back(), true; }
    bool ByBackButton(Steps) { return TapIfPossible("TopBar/BackButton"); }
    bool ByHouse(Steps) { return TapIfPossible("HomeButton"); }
    bool ByMenu(Steps);
    bool ByShopAndBack(Steps);
    bool ByShortcut(Steps) { return NetworkManager::MoveShortcut("ZiVuriScreen_Gacha", 0), true; }
    bool ByChat(Steps);
    bool ByAPause(Steps);
    bool ByALineCutBeforeTheAnswer(Steps next) { return TakeOverACutLine(next, line.toServer.isHeld); }
    bool ByALineCutAfterTheAnswer(Steps next) { return TakeOverACutLine(next, line.toClient.isHeld); }
    bool TakeOverACutLine(Steps next, bool& isHeld);
    bool ByMidnight(Steps next);

    const TourFile& m_tour;
    bool m_hasClockMoved = false;
};

const Leaver::Door Leaver::DOORS[] = {
    {"the back key", &Leaver::ByBackKey},
    {"the back button", &Leaver::ByBackButton},
    {"the house", &Leaver::ByHouse},
    {"the menu", &Leaver::ByMenu},
    {"a look into the shop", &Leaver::ByShopAndBack},
    {"a shortcut", &Leaver::ByShortcut},
    {"the chat", &Leaver::ByChat},
    {"a pause", &Leaver::ByAPause},
    {"a line that is cut before the answer", &Leaver::ByALineCutBeforeTheAnswer},
    {"a line that is cut after the answer", &Leaver::ByALineCutAfterTheAnswer},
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

bool Leaver::ByShopAndBack(Steps) {
    std::string before = SSSceneManager::GetTopSceneName();
    if (before == SHOP || !TapIfPossible("Items/Crystal")) return false;
    Settle();
    if (SSSceneManager::GetTopSceneName() != SHOP) return true;  // it has said why not
    Back();
    Settle();
    EXPECT_EQ(SSSceneManager::GetTopSceneName(), before) << "The way back out of the shop leads elsewhere.";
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
    if (next.empty() || next[0].verb != "tap") return false;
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
    m_hasClockMoved = true;
    PassTime(UtilFunction::GetRemainTime(UtilFunction::GetDailyInitTime()) + 5);
    if (!next.empty() && next[0].verb == "tap") Take(next[0]);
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

void Leaver::GoBackHome() {
    Take({0, "home"});
    AwaitScene(HOME);
    Settle();
    for (int i = 0; i < 20 && SSSceneManager::GetPopUpCount() > 0; ++i) {  // each may bring the next
        SSSceneManager::CloseAllPopUp();
        Seconds(1);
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
std::string Leaver::EnterAgain(Steps way) {
    constexpr char MENU[] = "ZiVuriPopup_HeroExpansionMenu";
    for (const TourStep& step : way) {
        if (step.verb != "tap" && step.verb != "see") break;
        Take(step);
        Settle();
        if (SSSceneManager::GetTopSceneName() != MENU) break;
    }
    std::set<std::string> looks;
    std::string top = SSSceneManager::GetTopSceneName();
    if (SSSceneManager::GetController(top)->GetObject().FindIn<UITabControl>())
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

void Leaver::Leave(size_t stop, const Door& door) {
    Steps steps = m_tour.steps, way = steps.first(stop + 1);
    SCOPED_TRACE(Format("{0}:{1}: after \"{2} {3}\", by {4}", m_tour.file, way.back().line, way.back().verb,
                        way.back().Text(), door.name));
    m_hasClockMoved = false;
    try {
        SSSceneManager::DestroyCurrentStack();  // the home screen of the account before
        Begin(m_tour.account);
        Follow(way);
        if (!(this->*door.leave)(steps.subspan(stop + 1))) return;
        Settle();
        GoBackHome();
        ExpectNothingLeftBehind();
        ExpectTheMenuOpens();
        std::string again = EnterAgain(way);
        GoBackHome();
        SSSceneManager::DestroyInactiveScenes({"ZiVuriLobbyMenu", HOME});
        std::string anew = EnterAgain(way);
        if (m_hasClockMoved) again = anew;  // a new day has greeted in between
        EXPECT_EQ(again, anew) << "What was left does not begin afresh.";
    } catch (const std::exception& error) {
        ADD_FAILURE() << "On " << SSSceneManager::GetTopSceneName() << ": " << error.what();
    }
    if (!m_hasClockMoved) ExpectTheServerAgrees();
}

void Leaver::TestBody() {
    std::vector<size_t> stops;
    for (size_t i = 0; i < m_tour.steps.size(); ++i)
        if (m_tour.steps[i].verb == "see" || m_tour.steps[i].verb == "tap") stops.push_back(i);
    if (m_tour.account != "advanced" || stops.empty()) return;
    if (std::getenv("EVERY_WAY_OUT")) {
        for (size_t stop : stops)
            for (const Door& door : DOORS) Leave(stop, door);
        return;
    }
    size_t chance = std::hash<std::string>()(m_tour.name);
    Leave(stops[chance % stops.size()], DOORS[chance / 97 % std::size(DOORS)]);
}

const bool s_waysOutAreRegistered = [] {
    for (const TourFile& tour : TourFile::All())
        if (tour.feature != "lobby")  // its stops are at home, where all doors lead
            testing::RegisterTest("Leaving", tour.name.c_str(), nullptr, nullptr, tour.file.c_str(), 1,
                                  [&tour]() -> Leaver* { return new Leaver(tour); });
    return true;
}();

}  // namespace
