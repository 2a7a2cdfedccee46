// A long run: MONKEY_STEPS=100000 MONKEY_SEED=7 ./test --sanitize Monkey
#include <gtest/gtest-spi.h>

#include <deque>
#include <random>
#include <set>

#include "battle/field/GameManager.h"
#include "battle/field/TurnManager.h"
#include "data/item/ItemID.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/Graphic.h"
#include "engine/screen/Screens.h"
#include "engine/screen/controls/Selectable.h"
#include "engine/screen/controls/Slider.h"
#include "engine/screen/input/Input.h"
#include "engine/screen/input/Touch.h"
#include "framework/overlays/Overlay.h"
#include "framework/scenes/SceneStacks.h"
#include "menus/lobby/TicketKinds.h"
#include "net/requests/stage/StageRequests.h"
#include "sandbox/account/Mailbox.h"
#include "sandbox/account/Tickets.h"
#include "state/account/AccountStore.h"
#include "state/account/AutoWarSettingData.h"
#include "state/account/CharacterData.h"
#include "state/account/ScreenChoices.h"
#include "state/guild/GuildPVPGuildData.h"
#include "state/guild/GuildStore.h"
#include "state/stage/PreLocalStatus.h"
#include "tests/LoginDifferences.h"
#include "tests/tours/ScreenCheck.h"
#include "tests/tours/Tourist.h"

namespace {

constexpr char HOME[] = "ZiVuriScreen02";

/// They end the program, or change where it plays.
constexpr std::string_view NOT_PRESSED[] = {"Quit", "Region"};

/// What a cut connection writes into the log by right, a second tap on what is opening already, and a screen
/// that is left in the middle of its show. Without a status file there are no links.
constexpr std::string_view EXPECTED_COMPLAINTS[] = {"Socket", "Disconnect", "IEPopUp()",
                                                    "DisableWaitSceneCoroutine()", "will not open"};

/// Where a client is behind or ahead of the server by right, once anything may have been pressed.
constexpr std::string_view EXPECTED_DIFFERENCES[] = {
    "dFriendDatas",         // others answer in their own time
    "sMyGuildPVPUserData",  // the war's copy of the player comes with the war's replies
    "lRiftDungeonDatas",    // they open and close by the clock
    "mStageDeckData",       // a team that was chosen reaches the server with its battle
    // How many heroes have a level: the client counts them when one grows, not when one leaves.
    "[\"111|", "[\"112|", "[\"113|", "[\"114|", "[\"115|", "[\"116|", "[\"117|"};

constexpr const char* NONSENSE[] = {"",
                                    " ",
                                    "0",
                                    "-1",
                                    "99999999999",
                                    "{0}{9}",
                                    "<color=#f00>red",
                                    "</b>",
                                    "'; --",
                                    "../../x",
                                    "%s%n",
                                    "안녕하세요",
                                    "😀😀",
                                    "Rowan",
                                    "delete",  // which a resignation asks for
                                    "a\\nb",
                                    "wwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwww"};

int Setting(const char* name, int otherwise) {
    const char* text = std::getenv(name);
    return text ? std::atoi(text) : otherwise;
}

std::string WithoutDigits(std::string text) {
    std::erase_if(text, [](unsigned char c) { return std::isdigit(c); });
    return text;
}

bool HasAny(const std::string& text, std::span<const std::string_view> parts) {
    return std::ranges::any_of(parts, [&](auto part) { return text.find(part) != text.npos; });
}

/// Presses whatever can be pressed, at any moment, and rather what it has pressed least, or leads to that.
class Monkey : public Tourist {
protected:
    void Step();
    void FollowATour();
    void Play(int stepsOfAnOuting, bool followsTours, std::string_view account = "advanced");
    void PlayFrom(const std::function<void()>& begin, int steps);
    void FindTheWayHome();
    void HearTheLog();
    bool IsSecondTap(const std::string& complaint);
    void AwaitTickets();
    void CompareWithTheServer();

    std::set<std::string> m_scenes;  // that it has seen on top

    void Note(const std::string& deed);

private:
    void Check(Object&) override {}  // how it looks is for the tours

    struct Target {
        std::string path;
        glm::vec2 point, end;  // a slider is drawn to its right
    };

    int Below(int count) { return static_cast<int>(m_dice() % static_cast<unsigned>(count)); }
    glm::vec2 Anywhere() {
        return {Below(static_cast<int>(Screens::Size().x)), Below(static_cast<int>(Screens::Size().y))};
    }
    static bool IsAtHome() { return SSSceneManager::GetTopSceneName() == HOME; }
    static std::vector<Target> Targets();
    float AppealOf(const Target& target);
    void PressSomething(bool isCurious);
    void Idle(float seconds);
    void Stroke(glm::vec2 from, glm::vec2 to);
    std::string Trail() const;

    std::mt19937 m_dice{static_cast<unsigned>(Setting("MONKEY_SEED", 1))};
    struct Known {
        int presses = 0;
        std::string leadsTo;  // the scene that was on top afterwards, if another
    };
    std::map<std::string, Known> m_known;    // by the path, without its digits
    std::map<std::string, float> m_promise;  // of a scene: the appeal of the best in it
    Known* m_justPressed = nullptr;
    int m_steps = 0;
    std::string m_topBefore;  // the scene on which the last step was taken
    std::deque<std::string> m_trail;
    std::set<std::string> m_heard;
    bool m_hasClockMoved = false;  // since the last login
};

std::vector<Monkey::Target> Monkey::Targets() {
    std::vector<Target> targets;
    for (auto& root : Scenes::Roots())
        for (auto& control : root->FindAllIn<Selectable>(Object::ACTIVE)) {
            glm::vec2 point = PixelsOf(control->GetObject()).Center();
            if (!control->CanBeUsed() || !Rect{{0, 0}, Screens::Size()}.Contains(point)) continue;
            Ref<Graphic> hit = Touch::Find(point);
            if (!hit || hit->GetObject().FindAbove<Selectable>() != control) continue;
            float half = control->GetObject().Get<Slider>() ? PixelsOf(control->GetObject()).Size().x / 2 : 0;
            targets.push_back(
                {control->GetObject().Path(), point - glm::vec2(0.9f * half, 0), point + glm::vec2(half, 0)});
        }
    return targets;
}

/// With the long frames of a slow device, which also make the test quicker.
void Monkey::Idle(float seconds) {
    for (double end = Clock::RealTime() + seconds; Clock::RealTime() < end; Frames())
        Clock::Advance(1 / 30.0);
}

void Monkey::Note(const std::string& deed) {
    constexpr size_t REMEMBERED = 8;
    m_trail.push_back(deed);
    if (m_trail.size() > REMEMBERED) m_trail.pop_front();
    if (Setting("MONKEY_TELLS", 0)) std::puts(deed.c_str());
}

std::string Monkey::Trail() const {
    std::string trail = Format("\n    at step {0}", m_steps);
    for (auto& deed : m_trail) trail += "\n    after " + deed;
    return trail;
}

void Monkey::Stroke(glm::vec2 from, glm::vec2 to) {
    constexpr int STEPS = 4;
    if (Ref<Graphic> hit = Touch::Find(from); hit && HasAny(hit->GetObject().Path(), NOT_PRESSED)) return;
    auto touch = [this](InputEvent::Kind kind, glm::vec2 at) {
        Input::Add({.kind = kind, .x = at.x, .y = at.y});
        Frames();
    };
    touch(InputEvent::TOUCH_DOWN, from);
    for (int i = 1; i <= STEPS && from != to; ++i)
        touch(InputEvent::TOUCH_MOVE, glm::mix(from, to, static_cast<float>(i) / STEPS));
    touch(InputEvent::TOUCH_UP, to);
}

float Monkey::AppealOf(const Target& target) {
    const Known& known = m_known[WithoutDigits(target.path)];
    return std::max(1.f / static_cast<float>(1 + known.presses), 0.9f * m_promise[known.leadsTo]);
}

void Monkey::PressSomething(bool isCurious) {
    std::vector<Target> targets = Targets();
    if (targets.empty()) {
        glm::vec2 point = Anywhere();
        Note("a tap on nothing, on " + SSSceneManager::GetTopSceneName());
        return Stroke(point, point);
    }
    std::ranges::shuffle(targets, m_dice);
    const Target& best = *std::ranges::max_element(targets, {}, std::bind_front(&Monkey::AppealOf, this));
    m_promise[SSSceneManager::GetTopSceneName()] = AppealOf(best);
    const Target& target = isCurious ? best : targets.front();
    m_justPressed = &m_known[WithoutDigits(target.path)];
    ++m_justPressed->presses;
    Note(target.path);
    for (int times = Below(8) ? 1 : 2; times > 0; --times) Stroke(target.point, target.end);
}

void Monkey::Step() {
    constexpr int AN_HOUR = 3600;
    m_topBefore = SSSceneManager::GetTopSceneName();
    m_justPressed = nullptr;
    ++m_steps;
    int luck = Below(1000);
    if (Input::Focus() && luck < 600) {
        std::string text = NONSENSE[Below(std::size(NONSENSE))];
        Note("typing " + text);
        Type(text);
        if (Below(2)) Press(Key::ENTER);
    } else if (luck < 840) {
        PressSomething(Below(4) > 0);
    } else if (luck < 940) {
        glm::vec2 from = Anywhere(), to = Below(2) ? from : Anywhere();
        Note(Format("a stroke from {0},{1} on {2}", from.x, from.y, SSSceneManager::GetTopSceneName()));
        Stroke(from, to);
    } else if (luck < 994) {
        Note("the back key on " + SSSceneManager::GetTopSceneName());
        if (!IsAtHome()) Back();  // there it would offer to quit
    } else if (luck < 996) {
        Note("a short absence");
        Input::Add({InputEvent::PAUSE});
        Frames();
        PassTime(Below(60));
        Input::Add({InputEvent::RESUME});
    } else if (luck < 998) {
        Note("a cut connection");
        line.Cut();
    } else {
        Note("some hours");
        m_hasClockMoved = true;
        PassTime((1 + Below(40)) * AN_HOUR);
    }
    Idle(Below(4) ? 0.4f : 0.05f);
    std::string after = *m_scenes.insert(SSSceneManager::GetTopSceneName()).first;
    if (m_justPressed) m_justPressed->leadsTo = after == m_topBefore ? "" : after;
}

/// With a fresh account, and from home, to any place on its way that taps alone lead to.
void Monkey::FollowATour() {
    constexpr std::string_view NO_TAPS[] = {"sample", "add", "popup", "open", "language", "later"};
    std::vector<std::span<const TourStep>> ways;
    for (const TourFile& tour : TourFile::All()) {
        auto end = std::ranges::find_if(
            tour.steps, [&](auto& step) { return std::ranges::count(NO_TAPS, step.verb) > 0; });
        if (tour.account == "advanced" && end != tour.steps.begin())
            ways.emplace_back(tour.steps.begin(), end);
    }
    std::span<const TourStep> way = ways[Below(static_cast<int>(ways.size()))];
    way = way.first(1 + Below(static_cast<int>(way.size())));
    LogIn();
    Overlay::Hide("UIQuestAlarm");
    HearTheLog();
    Note(Format("a tour as far as line {0}: {1} {2}", way.back().line, way.back().verb, way.back().Text()));
    testing::TestPartResultArray faults;
    {  // what was played before may bar the way; then it goes on from there
        testing::ScopedFakeTestPartResultReporter reporter(
            testing::ScopedFakeTestPartResultReporter::INTERCEPT_ONLY_CURRENT_THREAD, &faults);
        try {
            Follow(way);
        } catch (const std::exception& error) {
            Note(std::string("its end: ") + error.what());
        }
    }
    for (int i = 0; i < faults.size(); ++i)
        if (std::string fault = faults.GetTestPartResult(i).message();
            fault.find("[log]") != fault.npos && !HasAny(fault, EXPECTED_COMPLAINTS) &&
            m_heard.insert(WithoutDigits(fault)).second)
            ADD_FAILURE() << fault << Trail();
}

void Monkey::FindTheWayHome() {
    constexpr int PATIENCE = 600;
    int turns = 0;
    for (int tries = 0; !IsAtHome(); ++tries) {
        // Some battles can only be fought to their end: the patience is for what does not go on.
        if (Ref<TurnManager> battle = TurnManager::GetInstance(); battle && battle->m_nGlobalTurn != turns) {
            turns = battle->m_nGlobalTurn;
            tries = 0;
        }
        if (tries == PATIENCE)
            FAIL() << "No way leads out of " << SSSceneManager::GetTopSceneName() << Trail();
        std::string top = SSSceneManager::GetTopSceneName();
        if (tries < PATIENCE / 2 || Below(2)) {  // on the title it only asks whether to quit
            Note("the back key on " + top);
            Back();
        }
        Idle(0.6f);
        if (SSSceneManager::GetTopSceneName() == top || Below(3) == 0)
            do {  // and what that has asked may get an answer
                PressSomething(false);
                Idle(0.6f);
            } while (SSSceneManager::IsSceneActive("OpTypedPopup") && Below(2));
        HearTheLog();
    }
    // A battle leaves its loading screen lying, which is never added to another.
    for (auto& [base, stack] : SSSceneManager::Instance()->stacks->All())
        if (base != HOME && !base.starts_with("ZiVuriLoading") && !stack->empty() &&
            m_heard.insert(base).second)
            ADD_FAILURE() << "No way leads to " << base << " any more: it lies on an old stack." << Trail();
}

/// A second tap on what opens already is harmless. On what lies deeper it would be a dead button.
bool Monkey::IsSecondTap(const std::string& complaint) {
    constexpr std::string_view REFUSED = "was added to stack! name=";
    size_t at = complaint.find(REFUSED);
    if (at == complaint.npos) return false;
    std::string_view name = std::string_view(complaint).substr(at + REFUSED.size());
    SceneStacks& stacks = *SSSceneManager::Instance()->stacks;
    for (const std::string& top : {SceneStacks::Top(stacks.Current()), stacks.TopName(), m_topBefore})
        if (!top.empty() && name.starts_with(top)) return true;
    return false;
}

void Monkey::HearTheLog() {
    for (const std::string& complaint : std::exchange(log, {}))
        if (!HasAny(complaint, EXPECTED_COMPLAINTS) && !IsSecondTap(complaint) &&
            m_heard.insert(WithoutDigits(complaint)).second)
            ADD_FAILURE() << "The log says: " << complaint << Trail();
}

/// Lets the energy or the ticket come that is due just now: a login would bring one more than the client has
/// held.
void Monkey::AwaitTickets() {
    auto isDue = [](TicketKind kind) {
        constexpr int A_LOGIN = 5;  // seconds, and more than it takes
        int seconds = SecondsToNextTicket(kind);
        return seconds > 0 && seconds <= A_LOGIN;
    };
    while (isDue(TicketKind::AP) || isDue(TicketKind::ARENA) || isDue(TicketKind::LABYRINTH)) Idle(1);
}

/// While the clock moves the world goes on, and a client hears only of what it asks for; so, too, of a war
/// that has begun meanwhile. A login lists the player as a member even of no guild.
void Monkey::CompareWithTheServer() {
    AwaitReply();
    AwaitTickets();
    HeldRecords held = CopyLoginRecords();
    int war = UserData::sMyGuildPVPGuildData->nGuildWarKey;
    LogInAgain();
    bool hasGuild = UserData::sCharacterData->GuildSN > 0;
    bool isNewWar = UserData::sMyGuildPVPGuildData->nGuildWarKey != war;
    if (std::exchange(m_hasClockMoved, false)) {
        LogInAgain();  // the first has told of the seasons that are over
    } else {
        for (const std::string& difference : LoginDifferences(held, CopyLoginRecords()))
            if (!HasAny(difference, EXPECTED_DIFFERENCES) &&
                !(isNewWar && difference.starts_with("sMyGuildPVP")) &&
                !(!hasGuild && difference.starts_with("sGuildData.dMemberDatas")) &&
                m_heard.insert(WithoutDigits(difference)).second)
                ADD_FAILURE() << "A fresh login disagrees: " << difference << " (step " << m_steps << ")";
    }
    HearTheLog();
}

void Monkey::Play(int stepsOfAnOuting, bool followsTours, std::string_view account) {
    constexpr int OUTINGS = 6;
    GoHome(account);
    for (int step = 0; step < Setting("MONKEY_STEPS", OUTINGS * stepsOfAnOuting);) {
        if (followsTours) FollowATour();
        for (int end = step + stepsOfAnOuting; step < end; ++step) {
            Step();
            HearTheLog();
        }
        ASSERT_NO_FATAL_FAILURE(FindTheWayHome());
        CompareWithTheServer();
    }
    std::printf("The monkey has seen %zu scenes.\n", m_scenes.size());
    if (Setting("MONKEY_TELLS", 0))
        for (auto& scene : m_scenes) std::printf("seen %s\n", scene.c_str());
}

/// From home to where that leads, and on from there.
void Monkey::PlayFrom(const std::function<void()>& begin, int steps) {
    begin();
    for (int step = 0; step < steps; ++step) {
        Step();
        HearTheLog();
    }
    ASSERT_NO_FATAL_FAILURE(FindTheWayHome());
    CompareWithTheServer();
}

TEST_F(Monkey, DoesNoHarmAsANewPlayer) {
    Play(60, false, "new");
}

TEST_F(Monkey, DoesNoHarmWhereALoginEnds) {
    GoHome();
    for (const char* way : {"LogoutButton", "ResignButton"}) {
        auto begin = [&] {
            ScreenChoices::m_SelectOptionTabMenu = 0;
            SSSceneManager::AddScreen("ZiVuriScreen_Option");
            Seconds(2);
            Note(way);
            Tap(way);
            Seconds(1);
            if (IsShown("ZiVuriPopup_Resign/InputField")) {
                TypeInto("ZiVuriPopup_Resign/InputField", "delete");
                Tap("ZiVuriPopup_Resign/OkButton");
            } else {
                Tap("YesButton");
            }
        };
        PlayFrom(begin, 30);
    }
    PlayFrom([] { SSSceneManager::PopUp("ZiVuriPopup_ChangeDevice"); }, 30);
}

TEST_F(Monkey, DoesNoHarmInTheChatOfABattle) {
    constexpr int STAGE = 100101;
    GoHome();
    for (int battle = 0; battle < 2; ++battle) {
        auto begin = [&] {
            NetworkManager::SendPacket_StartExploreStage(
                STAGE, 0, *UserData::sCharacterData->mStageDeckData->GetDataByStageIndex(STAGE));
            Until([&] { return IsShown("Side/ChatButton"); }, 60);
            Seconds(5);
            Tap("Side/ChatButton");
            Seconds(1);
        };
        PlayFrom(begin, 60);
    }
}

TEST_F(Monkey, DoesNoHarmOverAHeldBattleOfARun) {
    constexpr int STAGE = 100101;
    const std::vector<const char*> WAYS[] = {
        {"RepeatButton", "TenMoreButton", "ZiVuriPopup_AutoWarSetting/CloseButton", "YesButton",
         "MailButton"},
        {"RepeatButton"},
        {"Top/SettingButton"}};
    GoHome();
    for (auto& way : WAYS) {
        auto begin = [&] {
            OnServer([](Account& player) {
                *TicketCount(player, _tagITEMID::AP) = 20;
                for (int mails = 0; mails < 3; ++mails) SendMail(player, "For the road", _tagITEMID::AP, 50);
            });
            LogInAgain();
            PreLocalStatus::g_SelectStageInfo->sRepeatWarSettingData->nSaveAutoCount = 4;
            PreLocalStatus::g_SelectStageInfo->UpdateRepeatWarStatus(_tagREPEATWAR_STATUS_TYPE::AUTO);
            NetworkManager::SendPacket_StartExploreStage(
                STAGE, 0, *UserData::sCharacterData->mStageDeckData->GetDataByStageIndex(STAGE));
            Until(
                [] {
                    Ref<GameManager> game = GameManager::GetInstance();
                    return game && game->checkGameInplayStatus();
                },
                60);
            for (const char* button : way) Push(button);
            Note(Format("a battle that {0} holds", SSSceneManager::GetTopSceneName()));
        };
        PlayFrom(begin, 50);
    }
}

TEST_F(Monkey, DoesNoHarm) {
    Play(100, false);
}

TEST_F(Monkey, DoesNoHarmWhereToursLead) {
    Play(40, true);
}

}  // namespace
