#pragma once
#include <deque>
#include <map>

#include "tests/Spent.h"
#include "tests/tours/Tourist.h"

class Window;

/// The worst that was seen of a scene.
struct SceneCost {
    Spent opening;     // from the tap up to its first whole picture
    Spent picture;     // that picture's share
    Spent servers;     // the stand-in servers' work meanwhile, which is not counted
    Spent rest;        // a frame with its drawing
    std::string tour;  // where it opened most slowly
};
using SceneCosts = std::map<std::string, SceneCost>;

/// Walks tours with a stopwatch in place of the check. It draws only the frames that it times: the first one
/// in which a scene is whole, and some at every stop.
class Sightseer : public Tourist {
public:
    Sightseer(const Window& window, SceneCosts& costs);
    ~Sightseer() override;

    /// A further tour finds the client as the last one has left it, but for its screens and settings.
    void Visit(const TourFile& tour);

private:
    struct Reading {
        Spent client, servers;
    };
    struct Opening {
        Ref<Object> scene;
        std::string name;  // it may pass by
        Reading start;
        int frames = 0, calmFrames = 0;
    };

    void TestBody() override {}
    void Begin(const std::string& account) override;
    void Take(const TourStep& step) override;
    void Check(Object& top) override;

    void LeaveLastTour();
    void OnFrame();
    void NoticeOpenings();
    void Finish(const Opening& opening, const Reading& end);
    Spent DrawnFrame();
    Spent Draw();
    Reading Read() const;
    void Uncounted(const std::function<void()>& work);

    const Window& m_window;
    SceneCosts& m_costs;
    int64_t m_firstDate;
    std::string m_tour;
    Spent m_uncounted;             // what watching has cost
    std::deque<Reading> m_recent;  // at the last step, and after each frame since; a second's worth at most
    std::vector<Ref<Object>> m_shown;
    std::vector<Opening> m_openings;
};
