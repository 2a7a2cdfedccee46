/*
 * Asks the scenes that an operation would close or cover whether they agree. Each entry point
 * lists them topmost first, from the stacks as they are now, and Lets stops at the first
 * objection, shows it and answers false. The caller must then do nothing more: after a yes to a
 * question, goOn runs inside LeaveAnyway, where s_unasked makes Lets agree without asking again.
 */
#include "framework/scenes/SceneDoors.h"

#include <vector>

#include "engine/base/Static.h"
#include "framework/overlays/UILoadScene.h"
#include "framework/scenes/SSController.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/scenes/SceneStacks.h"
#include "framework/scenes/SceneStore.h"
#include "ui/overlays/UIToastMsg.h"
#include "ui/popups/Ask.h"

namespace {

struct Way {
    std::string scene;
    Leaving how;
};
using Ways = std::vector<Way>;

Static<int> s_unasked;

SceneStacks& Stacks() {
    return *SSSceneManager::Instance()->stacks;
}

Ways OfPopUps() {
    Ways ways;
    // The newest popup is last in the stack, so inserting at the front puts it first.
    for (const std::string& popup : Stacks().PopUps()) ways.insert(ways.begin(), {popup, Leaving::CLOSED});
    return ways;
}

/// With the popups; all screens when that one is not among them.
Ways Above(const std::string& screen) {
    const SceneStacks::Stack& screens = Stacks().Current();
    Ways ways = OfPopUps();
    // In A, B, C with A wanted, this adds C and B. A name that is not there yields the whole
    // stack.
    for (size_t i = screens.size(); i-- > 0 && screens[i] != screen;)
        ways.push_back({screens[i], Leaving::CLOSED});
    return ways;
}

Objection ObjectionTo(const Way& way) {
    Ref<SSController> scene = SSSceneManager::GetController(way.scene);
    auto* leavable = dynamic_cast<Leavable*>(scene.Get());
    Objection objection;
    if (leavable) scene->Guard("OnLeave", [&] { objection = leavable->OnLeave(way.how); });
    return objection;
}

bool Lets(const Ways& ways, const NoParamCallback& goOn) {
    if (*s_unasked > 0) return true;
    for (const Way& way : ways) {
        Objection objection = ObjectionTo(way);
        // Without goOn a yes could lead nowhere, so a question is passed over; a plain refusal
        // still counts.
        if (objection.text.empty() || (objection.isQuestion && !goOn)) continue;
        if (UILoadScene::IsShowWaiter()) UILoadScene::SceneHideWaiter("");  // nobody comes, and this is read
        if (objection.isQuestion)
            ::Ask(nullptr, objection.text, [goOn] { Doors::LeaveAnyway(goOn); });
        else
            UIToastMsg::ShowAtAnySpeed(objection.text);
        return false;
    }
    return true;
}

}  // namespace

bool SceneDoors::LetsOpen(const std::string& screen, const NoParamCallback& goOn) {
    return Lets(Above(screen), goOn);
}

bool SceneDoors::LetsAdd(const std::string& screen, const NoParamCallback& goOn) {
    const SceneStacks::Stack& screens = Stacks().Current();
    std::string top = SceneStacks::Top(screens);
    // A screen further down is gone back to, not added twice, so those above it are asked about
    // closing.
    bool leadsBack = top != screen && SceneStacks::Has(screens, screen);
    return leadsBack ? LetsGoBackTo(screen, goOn) : Lets({{top, Leaving::COVERED}}, goOn);
}

bool SceneDoors::LetsGoBackTo(const std::string& screen, const NoParamCallback& goOn) {
    const SceneStacks::Stack& screens = Stacks().Current();
    return Lets(Above(SceneStacks::Has(screens, screen) ? screen : SceneStacks::Bottom(screens)), goOn);
}

bool Doors::MayClose(const std::string& sceneName, const NoParamCallback& goOn) {
    return !SSSceneManager::Instance() || Lets({{sceneName, Leaving::CLOSED}}, goOn);
}

bool Doors::MayLeave(Leaving how, const NoParamCallback& goOn) {
    if (!SSSceneManager::Instance()) return true;
    if (how == Leaving::CLOSED) return Lets(Above({}), goOn);
    Ways ways = OfPopUps();
    ways.push_back({SceneStacks::Top(Stacks().Current()), how});
    return Lets(ways, goOn);
}

void Doors::LeaveAnyway(const NoParamCallback& leave) {
    struct Unasked {
        // A count, so that nested calls work. It covers what leave does before it returns, not a
        // routine that goes on in later frames.
        Unasked() { ++*s_unasked; }
        ~Unasked() { --*s_unasked; }
    } unasked;
    leave();
}
