/*
 * Walks through tours of the client and notes what each scene costs to open and to show at rest. A
 * hook on every frame keeps recent readings of the clocks, notices scenes that have newly
 * appeared, and closes their account once they are calm. Checks in a tour close what is still open
 * and then measure frames at rest. The tool's own work and the servers in the same process are
 * taken off, so that the client's time remains. Results go into the caller's `SceneCosts`, which
 * must outlive this object, as must the window.
 */
#include "bench/tours/Sightseer.h"

#include "battle/field/BattleChance.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/base/Settings.h"
#include "engine/draw/Gl.h"
#include "engine/objects/Frame.h"
#include "engine/objects/SceneText.h"
#include "engine/screen/Screens.h"
#include "framework/Application.h"
#include "framework/overlays/UISceneAnimWaiter.h"
#include "framework/scenes/SceneStore.h"
#include "framework/settings/PlayerPrefManager.h"

namespace {

constexpr int SECOND = 60;      // frames
constexpr int CALM_FRAMES = 3;  // lists and cells fill a frame or two after their scene has come
constexpr int TRIES_AT_REST = 3;

// Taken clock by clock, so the result may join values of two different frames.
Spent Least(const Spent& a, const Spent& b) {
    return {std::min(a.clock, b.clock), std::min(a.thread, b.thread), std::min(a.process, b.process)};
}

}  // namespace

Sightseer::Sightseer(const Window& window, SceneCosts& costs)
    : m_window(window), m_costs(costs), m_firstDate(Clock::DeviceTime() / 1000) {}

Sightseer::~Sightseer() {
    // The hook holds `this` and must not outlive it.
    Frame::Set(Frame::DRAW, {});
    Settings::Open("");
}

void Sightseer::Visit(const TourFile& tour) {
    if (!m_tour.empty()) LeaveLastTour();
    m_tour = tour.name;
    // After the last tour is left, whose final frames may draw random numbers too.
    Random::Seed(1);
    Walk(tour);
}

void Sightseer::LeaveLastTour() {
    SSSceneManager::CloseAllPopUp();
    // Gives what was just closed a second of frames to finish before the scenes beneath it go.
    Seconds(1);
    UISceneAnimWaiter::ClearWaiter();
    UtilFunction::ForgetScreenChoices();
    SSSceneManager::DestroyCurrentStack();
    SSSceneManager::HideMenu();
    for (const Ref<Object>& root : Scenes::Roots())
        if (root->Name() == "NetworkChatManager" || root->Name() == "NetworkPVPManager") root->Destroy();
    Seconds(1);
    Settings::Open("");
    PlayerPrefManager::Setting_SleepMode_Type = 0;  // as in the first one
    BattleChance::Seed(1);
    Clock::SetTestDate(m_firstDate);
    Take({.verb = "language", .subject = "English"});
    // The language step above belongs to no tour, so its traces go too.
    log.clear();
}

/// The way to the home screen is no player's: `Start.cpp` measures theirs.
void Sightseer::Begin(const std::string& account) {
    // Without the hook, nothing on the way to the home screen is taken for an opening.
    Frame::Set(Frame::DRAW, {});
    Tourist::Begin(account);
    if (account != "none" && SSSceneManager::GetTopSceneName() != "ZiVuriScreen02") {  // back from a battle
        Take({.verb = "home"});
        Seconds(2);
    }
    // `NoticeOpenings` reads the front of `m_recent`, so there must be a reading before it is
    // called. It marks the scenes already there as shown, and their openings are then dropped.
    m_recent = {Read()};
    NoticeOpenings();
    m_openings.clear();
    Draw();
    Frame::Set(Frame::DRAW, [this] { OnFrame(); });
}

void Sightseer::Take(const TourStep& step) {
    // A step that acts restarts the readings, so a scene that it opens is counted from the step.
    // Looking and waiting do not, so a scene that comes meanwhile is counted from the oldest
    // reading kept.
    if (step.verb != "see" && step.verb != "catch" && step.verb != "wait") m_recent = {Read()};
    Tourist::Take(step);
}

void Sightseer::Check(Object& top) {
    Reading now = Read();
    Uncounted([&] {
        for (const Opening& opening : std::exchange(m_openings, {})) Finish(opening, now);
    });
    auto cost = m_costs.find(top.Name());
    if (cost == m_costs.end()) return;  // a part of a scene

    // The first frame brings new letters and pictures to the card, and others may use the machine meanwhile.
    Spent& worst = cost->second.rest;
    Spent best = DrawnFrame();
    // Tries again only while the frame would be a new worst. With a worst of 8 ms, tries of 14, 9
    // and 7 leave it at 8.
    for (int i = 1; i < TRIES_AT_REST && best.clock > worst.clock; ++i) best = Least(best, DrawnFrame());
    if (best.clock > worst.clock) worst = best;
}

Spent Sightseer::DrawnFrame() {
    Spent start = Read().client;
    Frames();
    Spent frame = Read().client - start;
    // Kept out of the client's running total, but added to this frame by hand.
    Uncounted([&] { frame = frame + Draw(); });
    return frame;
}

void Sightseer::OnFrame() {
    Reading now = Read();
    Uncounted([&] {
        m_recent.push_back(now);
        // Bounds how far back an opening can begin: 59 frames before this one.
        if (m_recent.size() > SECOND) m_recent.pop_front();
        NoticeOpenings();
        bool isCalm = WhatIsAwaited().empty();
        std::erase_if(m_openings, [&](Opening& opening) {
            opening.calmFrames = isCalm ? opening.calmFrames + 1 : 0;
            // Closed after three calm frames in a row, or after a second if calm does not come.
            if (opening.calmFrames < CALM_FRAMES && ++opening.frames < SECOND) return false;
            Finish(opening, now);
            return true;
        });
    });
}

void Sightseer::NoticeOpenings() {
    std::vector<Ref<Object>> shown = Scenes::Roots();
    if (Ref<SSSceneManager> manager = SSSceneManager::Instance())
        for (Object* scene : manager->store->SceneRoot()->Children()) shown.push_back(scene);
    std::erase_if(shown, [](const Ref<Object>& scene) { return !scene->ActiveInScene(); });
    for (const Ref<Object>& scene : shown)
        if (std::ranges::find(m_shown, scene) == m_shown.end() && SceneTexts::Has("scenes/" + scene->Name()))
            m_openings.push_back({scene, scene->Name(), m_recent.front()});
    // Scenes no longer shown drop out here, so one that returns counts as a new opening.
    m_shown = std::move(shown);
}

void Sightseer::Finish(const Opening& opening, const Reading& end) {
    Spent picture = Draw(), whole = end.client - opening.start.client + picture;
    SceneCost& cost = m_costs[opening.name];
    // Of several openings the slowest by the clock is kept, with its tour; the cost at rest is
    // found separately and carried over.
    if (whole.clock > cost.opening.clock)
        cost = {whole, picture, end.servers - opening.start.servers, cost.rest, m_tour};
}

Spent Sightseer::Draw() {
    Spent start = Spent::Now();
    Screens::DrawInto(m_window);
    glFinish();
    return Spent::Now() - start;
}

Sightseer::Reading Sightseer::Read() const {
    return {Spent::Now() - Spent::ByServers() - m_uncounted, Spent::ByServers()};
}

// Calls must not be nested, or the inner time would be taken off twice.
void Sightseer::Uncounted(const std::function<void()>& work) {
    Spent start = Spent::Now();
    work();
    m_uncounted = m_uncounted + (Spent::Now() - start);
}
