/*
 * Builds a small world for scene tests: a scene manager, a source of scene texts and a controller
 * that writes down the hooks it hears. A test stores scene texts under a name, the manager loads
 * them through the source, and the controllers made from them report back to the running test
 * through one static pointer. That pointer is set before anything else and cleared first at the
 * end. Time passes only as frames are run, so nothing opens or closes until a test asks for
 * frames.
 */
#include "tests/framework/ScenesUnderTest.h"

#include "content/pack/Files.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Settings.h"
#include "engine/base/Static.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/SceneText.h"
#include "engine/screen/Screens.h"
#include "framework/scenes/Leaving.h"

// Controllers are made while a scene loads and cannot be handed the test, so they find it here.
// Only one test can be listening at a time.
static ScenesUnderTest* s_test = nullptr;

class NotingScreen : public SSController, public Leavable {
public:
    void OnCreate() override { SSController::OnCreate(), Note("OnCreate"); }
    void OnEnable() override { SSController::OnEnable(), Note("OnEnable"); }
    void OnStart() override { SSController::OnStart(), Note("OnStart"); }
    void OnDisable() override { SSController::OnDisable(), Note("OnDisable"); }
    void OnDestroy() override { Note("OnDestroy"); }
    void OnShow() override { SSController::OnShow(), Note("OnShow"); }
    void OnHide() override { SSController::OnHide(), Note("OnHide"); }
    void OnClosed() override { Note("OnClosed"); }
    // Objects only to being closed, and only if the test has entered an objection for this scene's
    // name. Asking with contains first keeps operator[] from adding empty entries to the map.
    Objection OnLeave(Leaving how) override {
        bool hasOne = s_test && how == Leaving::CLOSED && s_test->m_objections.contains(GetObject().Name());
        return hasOne ? s_test->m_objections[GetObject().Name()] : Objection();
    }
    void OnFocus(bool isFocus) override {
        SSController::OnFocus(isFocus), Note(isFocus ? "OnFocus(1)" : "OnFocus(0)");
    }
    void OnLoaded(const std::string& curSn, const std::string& openType) override {
        SSController::OnLoaded(curSn, openType);
        Note("OnLoaded(" + openType + ")");
    }
    void OnAnimEnded(const std::string& curSn, const std::string& openType) override {
        SSController::OnAnimEnded(curSn, openType);
        Note("OnAnimEnded(" + openType + ")");
    }
    void OnSet(const Value& data) override {
        SSController::OnSet(data);
        Note(data.IsNone() ? "OnSet" : "OnSet(" + data.Describe() + ")");
        // The value is stored before m_onSet runs, so the test's function can already look it up,
        // and hooks it sets off are noted after this OnSet.
        if (s_test) s_test->m_given[GetObject().Name()] = data;
        if (s_test && s_test->m_onSet) s_test->m_onSet(*this);
    }

private:
    void Note(const std::string& what) {
        if (s_test) s_test->m_heard += (s_test->m_heard.empty() ? "" : " ") + GetObject().Name() + "." + what;
    }
};
COMPONENT(NotingScreen, SSController);

ScenesUnderTest::ScenesUnderTest(bool hasTestClock) {
    s_test = this;
    if (hasTestClock) Clock::UseTestClock();
    // Texts written by the test win over the content folder. Otherwise "scenes/Popup" looks in
    // "content/scenes" for "/Popup.xml" and takes the first match; folders between the first and
    // last slash are ignored. Finding nothing is a normal answer.
    SceneTexts::SetSource([this](std::string_view path) -> std::optional<SceneTexts::Source> {
        auto written = m_files.find(std::string(path));
        if (written != m_files.end()) return SceneTexts::Source{written->first + ".xml", written->second};
        std::string folder = "content/" + std::string(path.substr(0, path.find('/')));
        std::string name = "/" + std::string(path.substr(path.rfind('/') + 1)) + ".xml";
        for (auto& file : Packing::FilesIn(folder, name))
            return SceneTexts::Source{file, Packing::ReadFile(file)};
        return {};
    });
    Screens::Start(nullptr);
    m_manager = Object::Make("ZiVuriManager")->Add<SSSceneManager>();
}

ScenesUnderTest::~ScenesUnderTest() {
    // Cleared first, so that hooks called during the steps below neither add notes nor call
    // m_onSet, whose captured locals are gone by now.
    s_test = nullptr;
    Settings::RemoveAll();
    Lifecycle::EndAll();
    StaticBase::ResetAll();
}

void ScenesUnderTest::Scene(const std::string& name, const std::string& inner,
                            const std::string& attributes) {
    // Writing a name again replaces its text.
    m_files["scenes/" + name] = Format(
        "<scene controller=\"NotingScreen\" {0}><object name=\"Body\" at=\"fill\">{1}</object></scene>",
        attributes, inner);
}

void ScenesUnderTest::Frames(int count) {
    for (int i = 0; i < count; ++i) Frame::Run();
}
void ScenesUnderTest::Run(float seconds) {
    // Runs whole frames, so it may pass the end by part of a frame. Going by real time lets it
    // finish even when the time scale is 0.
    for (double end = Clock::RealTime() + seconds; Clock::RealTime() < end;) Frame::Run();
}

std::string ScenesUnderTest::Heard() {
    return std::exchange(m_heard, {});
}

// Searches all lines kept in m_log, so a match may stem from an earlier step of the test.
bool ScenesUnderTest::Logged(std::string_view part) const {
    return std::any_of(m_log.begin(), m_log.end(), [&](auto& line) { return line.find(part) != line.npos; });
}
