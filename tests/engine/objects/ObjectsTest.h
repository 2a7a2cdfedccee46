#pragma once
#include <gtest/gtest.h>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/Object.h"
#include "engine/objects/SceneText.h"
#include "tests/LogListener.h"

/// A world of its own for each test, and the lines that it wrote to the log.
class ObjectsTest : public testing::Test {
protected:
    ObjectsTest() { Clock::UseTestClock(0.1f); }
    ~ObjectsTest() override {
        Lifecycle::EndAll();
        StaticBase::ResetAll();
    }
    /// Scenes, templates and the kit are the texts of that map, by paths such as "scenes/Room".
    static void TakeScenesFrom(const std::map<std::string, std::string>& files) {
        SceneTexts::SetSource([&files](std::string_view path) -> std::optional<SceneTexts::Source> {
            auto found = files.find(std::string(path));
            if (found == files.end()) return {};
            return SceneTexts::Source{found->first + ".xml", found->second};
        });
    }
    bool Logged(std::string_view part) const {
        return std::any_of(m_log.begin(), m_log.end(),
                           [&](auto& line) { return line.find(part) != std::string::npos; });
    }

    std::vector<std::string> m_log;

private:
    LogListener m_logListener{m_log, Log::Level::WARNING};
};
