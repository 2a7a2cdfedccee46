#pragma once
#include <set>
#include <span>

#include "tests/menus/LobbyTest.h"
#include "tests/tours/Gallery.h"
#include "tests/tours/PriceWatch.h"
#include "tests/tours/TourFile.h"

/// Walks a tour as a player would. Wherever it comes to rest it checks the topmost scene, in three shapes of
/// the window, and takes a picture of what is new when the gallery is asked for. `docs/tours.md` has the
/// verbs.
class Tourist : public LobbyTest {
protected:
    /// Every fault is a failure of the test. It gives up at the first step that cannot be taken.
    void Walk(const TourFile& tour);
    /// From where it is. Throws what went wrong with the first step that cannot be taken.
    void Follow(std::span<const TourStep> steps);

    // The benchmark of all scenes times these.
    virtual void Begin(const std::string& account);
    virtual void Take(const TourStep& step);  // throws what went wrong
    virtual void Check(Object& top);          // at each stop that looks new
    /// He knows the screens, and presses what he has come for as soon as they rest. No careful button minds.
    void LookAt(const Ref<Object>&) override {}

    /// The scene, reply or motion that the screen waits for; empty when there is none.
    static std::string WhatIsAwaited();
    void Settle();  // until nothing goes on

private:
    // Steps.
    void Open(const TourStep& step);
    void See(const std::string& scene);
    void Catch(const TourStep& step);
    void Wait(const std::string& what);
    void Expect(const TourStep& step);
    void DragBy(const TourStep& step);
    void Scroll(const TourStep& step);
    void TapTabs(const std::string& path);

    std::string Shown(const std::string& path);    // in the topmost scene, if that has it
    std::string InReach(const std::string& path);  // the same, scrolled into view
    bool Await(float seconds, const std::function<bool()>& isSo);
    static std::string WhatGoesOn();  // that keeps the screen from resting

    // Stops.
    void Stop();
    void ReportLog();
    void Resize(glm::vec2 size);
    void TakePicture(const std::string& name);
    void Fail(const std::string& what);

    std::string m_file;
    int m_line = 0;
    bool m_hasActed = false;  // since the last stop
    PriceWatch m_prices;
    std::optional<Gallery> m_gallery;
    std::string m_pictureName;  // of the next stop, when a sample or the tour has named it
    std::set<size_t> m_checked;
    std::set<std::string> m_reported, m_pictured;
};
