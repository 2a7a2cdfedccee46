#include "menus/tutorial/UITutorial.h"

#include "data/RowOf.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Frame.h"
#include "engine/screen/Canvas.h"
#include "engine/screen/Image.h"
#include "framework/Logging.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/Hierarchy.h"
#include "framework/elements/UiElements.h"
#include "framework/overlays/OverlayTime.h"
#include "framework/overlays/UILoadScene.h"
#include "framework/overlays/UISceneAnimWaiter.h"
#include "framework/overlays/UIWaiter.h"
#include "framework/scenes/InputShields.h"
#include "framework/scenes/SSController.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/Card.h"
#include "menus/shared/Cells.h"
#include "menus/tutorial/TutorialSteps.h"
#include "menus/tutorial/engine/LessonDirector.h"
#include "menus/tutorial/engine/LessonDirectorScript.h"
#include "net/requests/quest/QuestRewards.h"
#include "state/quest/TutorialCompleteData.h"
#include "ui/popups/OpTypedPopup.h"

using namespace Quillmark::LessonDirector;
using namespace UtilFunction;

// clang-format off
COMPONENT(UITutorial, Overlay)
FIELDS(ldObject, ldEvents, _screen, m_between, prefab_canvasTutorial, prefab_darkBackgroundUI,
       prefab_emptyBackgroundUI, prefab_arrowUI, prefab_iconUI, prefab_storyUI, prefab_posRect)
NEEDS(ldObject, ldEvents, _screen, m_between, prefab_canvasTutorial);
// clang-format on

static std::string RootOfSceneName(const std::string& sceneName) {
    return sceneName.substr(0, sceneName.find('/'));
}

/// The check of one scene. However it ends, the next one may begin.
struct UITutorial::Check : Counted {
    Check(Ref<UITutorial> gate, std::string sceneName, Ref<SSController> scene)
        : gate(gate), sceneName(std::move(sceneName)), scene(scene) {
        gate->strWaitSceneName = this->sceneName;
    }
    ~Check() override { End(); }
    void End() {
        if (scene) scene->IsCheckTutorial = true;
        if (gate) std::exchange(gate, nullptr)->strWaitSceneName.clear();
    }
    bool IsOnTop() const {
        return scene && scene->IsActive() && SSSceneManager::GetTopSceneName() == RootOfSceneName(sceneName);
    }

    Ref<UITutorial> gate;
    std::string sceneName;
    Ref<SSController> scene;
    bool holds = false;  // all conditions of the step that was tried last
    int heroCell = -1;
};

void UITutorial::OnEnable() {
    ldObject->ldPrefabs = {prefab_canvasTutorial, prefab_darkBackgroundUI, prefab_emptyBackgroundUI,
                           prefab_arrowUI,        prefab_iconUI,           prefab_storyUI,
                           prefab_posRect};
    tutorial::Now().ldObject = ldObject;
    tutorial::Now().ldEvents = ldEvents;
    Listen(ldEvents->checkTutorialSuccess, &UITutorial::OnTutorialSuccess);
    Listen(ldEvents->checkTutorialEnd, &UITutorial::RedrawLiftedCards);
    Listen(UtilEventManager::checkResponseTutorial, &UITutorial::HandleEventManagerCheckResponseTutorial);
}

// Finding the step

std::vector<UITutorial::Step> UITutorial::StepsDueIn(const std::string& sceneName) const {
    std::vector<Step> steps;
    for (auto& step : DataQuest_Tutorial::Instance()->GetResEnumerator())
        if (step.excelData.sceneName == sceneName && m_progress.IsDue(step))
            steps.push_back(RowOf<DataQuest_Tutorial>(step.excelData.tm_index));
    return steps;
}

void UITutorial::CheckTutorial(const std::string& sceneName, SSController& objScene) {
    if (strWaitSceneName == sceneName) return;
    if (!objScene.IsActive() || StepsDueIn(sceneName).empty()) return void(objScene.IsCheckTutorial = true);
    m_lastChecked[RootOfSceneName(sceneName)] = sceneName;
    StartRoutine(updateTutorial(sceneName, &objScene));
}

void UITutorial::CheckAgain(const std::string& sceneRootName) {
    auto last = m_lastChecked.find(sceneRootName);
    Ref<SSController> scene = SSSceneManager::GetController(sceneRootName);
    if (last != m_lastChecked.end() && scene && scene->IsAnimEnded)
        CheckTutorial(std::string(last->second), *scene);
}

Routine UITutorial::updateTutorial(std::string sceneName, Ref<SSController> objScene) {
    while (IsChecking()) co_await EndOfFrame();
    auto check = New<Check>(this, sceneName, objScene);
    co_await WaitForScene(check);
    if (tutorial::Now().isPlaying) co_return;  // on this scene, or in a popup of the step's own

    for (Step step : StepsDueIn(sceneName)) {
        co_await TryConditions(check, step);
        if (!check->IsOnTop() || !objScene->IsOpenShow) break;
        if (!check->holds) continue;
        StartStep(*check, step);
        break;
    }
}

/// Until the scene rests: it has opened, no other popup is about to follow the last one, and neither a
/// request nor an effect of its own is under way.
Routine UITutorial::WaitForScene(Ptr<Check> check) {
    auto isBusy = [] {
        return SSSceneManager::IsWaitSceneCoroutine() || UIWaiter::IsShowingWaiter() ||
               UILoadScene::IsShowWaiter() || UISceneAnimWaiter::IsShowingWaiter() ||
               SSSceneManager::Instance()->shields->StaysDark();
    };
    do {
        while (check->IsOnTop() && isBusy()) co_await NextFrame();
        co_await EndOfFrame();  // screens draw late in the frame
    } while (check->IsOnTop() && isBusy());
    co_await WaitForFlag(check, &SSController::IsAnimEnded, "IsAnimEnded");
    co_await WaitForFlag(check, &SSController::IsOpenShow, "IsOpenShow");
}

Routine UITutorial::WaitForFlag(Ptr<Check> check, bool SSController::* flag, std::string flagName) {
    constexpr double PATIENCE = 2;
    for (double end = Clock::RealTime() + PATIENCE; check->IsOnTop() && !((*check->scene).*flag);) {
        if (Clock::RealTime() > end) {
            LogWarning(
                Format("*** Warning , name={0}, updateTutorial() #Wait {1} , sceneName={2}, IsOpenShow={3}, "
                       "IsOpenFocus={4}",
                       GetObject().Name(), flagName, check->sceneName, check->scene->IsOpenShow,
                       check->scene->IsOpenFocus));
            co_return;
        }
        co_await NextFrame();
    }
}

Routine UITutorial::TryConditions(Ptr<Check> check, Step step) {
    check->holds = false;
    for (const TutorialSteps::Method& condition : step->listBeforeMethod) {
        int result =
            check->IsOnTop() ? TutorialSteps::CheckBeforeMethod(condition, check->scene->GetObject()) : -1;
        if (result < 0) co_return;
        bool isOfHero = condition.method == "HeroItemList";
        if (isOfHero) check->heroCell = result;
        if (result == 0) continue;
        _screen->SetActive(true);
        if (isOfHero)
            co_await WaitForHeroCell(check);
        else
            co_await Seconds(static_cast<float>(result));
        HideTutorial();
        co_await WaitForScene(check);
    }
    check->holds = true;
}

Routine UITutorial::WaitForHeroCell(Ptr<Check> check) {
    constexpr float PATIENCE = 5, TO_SETTLE = 0.5f;
    std::string cell = Cells::Name("HeroItem", check->heroCell);
    for (float waited = 0; waited < PATIENCE && check->IsOnTop(); waited += Clock::Delta()) {
        if (check->scene->GetObject().Find(cell, Object::ACTIVE)) break;
        co_await NextFrame();
    }
    co_await Seconds(TO_SETTLE);
}

// Showing it

/// Over everything of that scene and the top bar, and under the next popup.
static Ref<Object> TutorialCanvasIn(Object& root, const Ref<Object>& prefab, Object& scene) {
    constexpr char NAME[] = "Canvas_Tutorial";
    int order = prefab->Get<Canvas>()->Order();
    for (auto& other : scene.FindAllIn<Canvas>(Object::ACTIVE)) order = std::max(order, other->Order() + 1);
    Ref<Object> canvas = root.FindPath(NAME);
    if (!canvas) canvas = AddChild(&root, prefab);
    canvas->SetName(NAME);
    canvas->Get<Canvas>()->SetOrder(order);
    canvas->SetActive(true);
    return canvas;
}

void UITutorial::StartStep(Check& check, const Step& step) {
    const DataQuest_Tutorial::Row& row = step->excelData;
    Object& scene = check.scene->GetObject();
    Frame::ForceLayout();
    Ptr<frameClass> only = TutorialSteps::BuildFrame(row, scene, check.heroCell);
    if (!only)
        return LogError(
            Format("*** Error updateTutorial() #3 ErrorSkip, ldIndex={0}, sceneName={1}, ld_index={0}",
                   row.tm_index, row.sceneName));

    // What is lifted out of the top bar stays within that: the scene may end and take its canvas along.
    Object& host = TutorialSteps::IsOfMenu(row) ? *SSSceneManager::GetMenu() : scene;
    LessonDirectorScript& script = *ldObject;
    script.sceneName = check.sceneName;
    script.sceneRootName = RootOfSceneName(check.sceneName);
    script.sceneObject = check.scene;
    script.tutorial_Index = row.tm_index;
    script.uiCanvasTutorial = TutorialCanvasIn(host, prefab_canvasTutorial, scene);
    script.GenerateMissingComponents();
    script.CreateTutorial();
    tutorialClass& lesson = *script.myTutorials.front();
    lesson.tutorialName = Format("Tutorial_{0}", row.tm_index);
    lesson.tutorialIndex = row.tm_index;
    lesson.myFrames = {only};
    lesson.isReady = script.isValid = true;
    Overlay::Hide("UIChatMsg");
    check.End();                           // a step that ends at once asks for the next
    m_between->SetColor(only->backColor);  // as dark, and over the same, when this step is passed
    m_between->GetObject().Get<Canvas>()->SetOrder(script.uiCanvasTutorial->Get<Canvas>()->Order());
    tutorial::Start(0, false);
    UtilEventManager::hitCheckTutorial(check.sceneName);
    m_liftedCards = script.uiCanvasTutorial->FindAllIn<Card>(Object::ACTIVE);
    RedrawLiftedCards();
}

/// The dark of a step that was passed stays until the next one begins, or the screen would flash. No time
/// counts while scenes move: the step of a popup begins when that has come up. While a reply is awaited it
/// counts by half, so that the dark has gone when the busy sign is seen.
void UITutorial::KeepDark() {
    bool awaitsReply = UIWaiter::IsShowingWaiter();
    m_hasAsked |= awaitsReply;
    if (awaitsReply) m_darkSeconds -= OverlayTime::Delta() / 2;
    bool isDark = m_darkSeconds > 0 && !tutorial::Now().isPlaying && (!m_hasAsked || MayStepFollow());
    SetUI_ActiveSelf(m_between, isDark);
    if (!isDark)
        m_darkSeconds = 0;
    else if (!awaitsReply && !UISceneAnimWaiter::IsShowingWaiter())
        m_darkSeconds -= OverlayTime::Delta();
}

/// Whether the screen is about to change, or a step is due on the one that is there. What a reply brings lies
/// in the light: a question, a level that rises, a gift, a summoned hero.
bool UITutorial::MayStepFollow() const {
    if (OpTypedPopup::IsAsking() || SSSceneManager::IsWaitSceneCoroutine()) return false;
    std::string top = SSSceneManager::GetTopSceneName();
    bool isLeaving = top == ldObject->sceneRootName && UISceneAnimWaiter::IsShowingWaiter();
    if (isLeaving || !SSSceneManager::IsSceneActive(top)) return true;
    for (auto& step : DataQuest_Tutorial::Instance()->GetResEnumerator())
        if (RootOfSceneName(step.excelData.sceneName) == top && m_progress.IsDue(step)) return true;
    return false;
}

/// Cells that a step passes over are shut while it lasts.
void UITutorial::RedrawLiftedCards() {
    for (auto& card : m_liftedCards)
        if (card) card->MarkDue();
}

void UITutorial::OnLateUpdate() {
    constexpr float NEXT_TRY = 1;
    if (m_lastChecked.empty()) return;
    std::string top = SSSceneManager::GetTopSceneName();
    if (tutorial::Now().isPlaying) {
        bool isThere = ldObject->sceneObject && ldObject->sceneObject->IsActive();
        if (!isThere || (top != ldObject->sceneRootName && !ldObject->frame_data->OpensPopup())) {
            tutorial::Stop(false);
        } else if (!ldObject->ChangePostion()) {
            tutorial::Stop(false);
            CallLater("Again", NEXT_TRY, [this, top] { CheckAgain(top); });
        }
    }
    if (std::exchange(m_topScene, top) != top)
        CheckAgain(top);  // a scene does not hear that its popup has closed
    KeepDark();
}

// Progress

/// The tap that has ended the step may have sent a request of its own, and a second one would be dropped.
/// While the player is asked whether to try that again, it would make the server forget what it had answered.
static Routine SendPacketTutorial(std::vector<int> listSaveJson) {
    while (UIWaiter::IsShowingWaiter() || OpTypedPopup::IsAsking()) co_await NextFrame();
    NetworkManager::SendPacket_TutorialCompleteDatas(listSaveJson);
}

void UITutorial::OnTutorialSuccess(int tutorialIndex, bool isErrorSkip) {
    constexpr float LONGEST = 0.25f;
    m_darkSeconds = LONGEST;
    m_hasAsked = false;
    Step step = RowOf<DataQuest_Tutorial>(tutorialIndex);
    if (m_progress.IsComplete(tutorialIndex)) {
        LogWarning(Format("*** Warning, name={0}, OnTutorialSuccess(), tutorialIndex={1}", GetObject().Name(),
                          tutorialIndex));
    } else if (step) {
        if (auto news = m_progress.Complete(*step, isErrorSkip); !news.empty())
            StartRoutine(SendPacketTutorial(news));
        if (step->shortcutData && TutorialSteps::OpenShortcut(*step->shortcutData)) return;
    }
    if (ldObject->tutorial_Index == tutorialIndex && ldObject->sceneObject)
        CheckTutorial(std::string(ldObject->sceneName), *ldObject->sceneObject);
}

void UITutorial::HandleEventManagerCheckResponseTutorial(int nResult, const List& listParams) {
    constexpr int OF_LOGIN = -1;
    auto told =
        listParams.empty() ? New<TutorialCompleteDatas>() : listParams[0].As<Ptr<TutorialCompleteDatas>>();
    if (nResult != OF_LOGIN) return m_progress.TakeConfirmation(*told);
    if (tutorial::Now().isPlaying) tutorial::Stop(false);
    m_progress.TakeLogin(*told);
}
