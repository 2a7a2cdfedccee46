// The smallest application of the scene manager: a menu over two screens, a pushed one, loading, play, a
// popup.
#include "engine/base/Clock.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/scenes/SSController.h"
#include "framework/scenes/SSSceneManager.h"

// Brings in the menu once the base has done its own work for the first scene.
class DemoSceneManager : public SSSceneManager {
protected:
    void OnFirstSceneLoad() override {
        SSSceneManager::OnFirstSceneLoad();
        LoadMenu("DemoMenu");
    }
};

COMPONENT(DemoSceneManager, SSSceneManager);

// Has nothing to add to the base; it gives the loading scene a controller of its own.
class DemoLoading : public SSController {};

COMPONENT(DemoLoading, SSController);

// Opens the two tabs' screens and marks the tab that is open. The mark follows the manager's event
// and not the tap, so it is also right when a screen is opened from elsewhere, as DemoPlay does
// with DemoScreen1.
class DemoMenu : public SSController {
public:
    void OnEnable() override {
        SSController::OnEnable();
        // Without a manager there is nothing to listen to, and the tabs keep their colours.
        if (auto manager = SSSceneManager::Instance())
            Listen(manager->onScreenStartChange, &DemoMenu::OnScreenStartChange);
    }

protected:
    void OnTab1ButtonTap() { SSSceneManager::Screen("DemoScreen1"); }
    void OnTab2ButtonTap() { SSSceneManager::Screen("DemoScreen3"); }
    void OnScreenStartChange(const std::string& sceneName) {
        constexpr Color GREY{0.5f, 0.5f, 0.5f, 1};
        // Screens without a tab change nothing: on DemoScreen2 and DemoPlay the last tab stays
        // marked.
        if (sceneName != "DemoScreen1" && sceneName != "DemoScreen3") return;
        m_Tap1Image->SetColor(sceneName == "DemoScreen1" ? GREY : Color());
        m_Tap2Image->SetColor(sceneName == "DemoScreen3" ? GREY : Color());
    }

    Ref<Image> m_Tap1Image, m_Tap2Image;
};

COMPONENT(DemoMenu, SSController)
FIELDS(m_Tap1Image, m_Tap2Image) HANDLERS(OnTab1ButtonTap, OnTab2ButtonTap) NEEDS(m_Tap1Image, m_Tap2Image);

enum class DemoPopupType { OK, YES_NO };

struct DemoPopupData : Record {
    // With no arguments the title is empty and the type is OK, the first of the enum.
    DemoPopupData(std::string title = {}, DemoPopupType type = {}) : Title(std::move(title)), Type(type) {}

    std::string Title;
    DemoPopupType Type;
};

// One popup for both kinds of question: OnSet picks the buttons by the type of the data, and
// whoever opens it hangs in the callbacks.
class DemoPopup : public SSController {
public:
    void OnSet(const Value& data) override {
        // Opened without data, it falls back to an empty title and the OK button, so there is
        // still a way to close it.
        auto question = Param(data, 0, New<DemoPopupData>());
        m_Text->SetText(question->Title);
        m_ButtonYes->SetActive(question->Type == DemoPopupType::YES_NO);
        m_ButtonNo->SetActive(question->Type == DemoPopupType::YES_NO);
        m_ButtonOk->SetActive(question->Type == DemoPopupType::OK);
    }

    // Each may be empty, and is then passed over.
    NoParamCallback onYesButtonTap, onNoButtonTap, onOkButtonTap;

protected:
    void OnYesButtonTap() {
        // Unlike No and OK, this does not close the popup but leaves what follows to the callback;
        // that of DemoPlay opens another screen.
        if (onYesButtonTap) onYesButtonTap();
    }
    void OnNoButtonTap() { CallAndClose(onNoButtonTap); }
    void OnOkButtonTap() { CallAndClose(onOkButtonTap); }

    Ref<Label> m_Text;
    Ref<Object> m_ButtonOk, m_ButtonYes, m_ButtonNo;

private:
    void CallAndClose(const NoParamCallback& call) {
        // The callback runs while the popup is still open; closing comes last.
        if (call) call();
        SSSceneManager::CheckSceneClose(GetObject().Name(), false);
    }
};

COMPONENT(DemoPopup, SSController)
FIELDS(m_Text, m_ButtonOk, m_ButtonYes, m_ButtonNo)
HANDLERS(OnYesButtonTap, OnNoButtonTap, OnOkButtonTap) NEEDS(m_Text, m_ButtonOk, m_ButtonYes, m_ButtonNo);

class DemoScreen1 : public SSController {
protected:
    void OnNextButtonTap() { SSSceneManager::AddScreen("DemoScreen2"); }
};

COMPONENT(DemoScreen1, SSController) HANDLERS(OnNextButtonTap);

class DemoScreen2 : public SSController {
protected:
    void OnBackButtonTap() { SSSceneManager::CheckSceneClose(GetObject().Name(), false); }
    void OnPlayButtonTap() {
        SSSceneManager::ShowLoading(0.5f);
        // Two seconds take the place of real loading.
        CallLater("SimulationLoadingTime", 2, [] {
            // Loading is hidden in the callback of the new screen and not right after the request,
            // so that it covers the change.
            SSSceneManager::Screen("DemoPlay", {}, [](SSController&) { SSSceneManager::HideLoading(); });
        });
    }
};

COMPONENT(DemoScreen2, SSController) HANDLERS(OnBackButtonTap, OnPlayButtonTap);

class DemoScreen3 : public SSController {
protected:
    void OnPopupButtonTap() {
        SSSceneManager::PopUp("DemoPopup", New<DemoPopupData>("This is a popup", DemoPopupType::OK));
    }
};

COMPONENT(DemoScreen3, SSController) HANDLERS(OnPopupButtonTap);

// An agent that walks to a target at an even speed, without the menu. The move button shifts the
// target, and OnUpdate does the rest frame by frame.
class DemoPlay : public SSController {
public:
    // Belongs together with OnHide: without that call the menu would be missing on the screens
    // that follow.
    void OnShow() override { SSSceneManager::HideMenu(); }
    void OnHide() override { SSSceneManager::ShowMenu(); }
    void OnUpdate() override {
        constexpr float SPEED = 200;  // units in a second
        glm::vec3 way = m_Target->Position() - m_Agent->Position();
        float left = glm::length(way);
        // The share of the way for this frame, at most all of it. With 100 units left and 0.02
        // seconds it is 4 / 100, a step of 4 units; with 2 left it would be 4 / 2, is cut to 1 and
        // ends exactly on the target. At the target itself nothing is left to divide by, so it is
        // skipped.
        if (left > 0)
            m_Agent->SetPosition(m_Agent->Position() + way * std::min(1.f, SPEED * Clock::Delta() / left));
    }

protected:
    // Mirrors the target across the middle: x = 150 becomes -150, and the next tap brings it back.
    // Height and depth stay.
    void OnMoveButtonTap() { m_Target->SetPosition(m_Target->Position() * glm::vec3(-1, 1, 1)); }
    void OnPauseButtonTap() {
        // The popup's controller is only at hand inside a callback, so its handler is set there
        // and not before PopUp. The cast is not checked: the scene "DemoPopup" must have a
        // DemoPopup as its controller.
        auto listen = [](SSController& popup) {
            static_cast<DemoPopup&>(popup).onYesButtonTap = [] { SSSceneManager::Screen("DemoScreen1"); };
        };
        // Takes the handler off again, so that it does not remain if the same popup is used for
        // another question, such as that of DemoScreen3.
        auto leave = [](SSController& popup) { static_cast<DemoPopup&>(popup).onYesButtonTap = {}; };
        SSSceneManager::PopUp("DemoPopup", New<DemoPopupData>("Are you sure to quit?", DemoPopupType::YES_NO),
                              listen, leave);
    }

    Ref<Object> m_Agent, m_Target;
};

COMPONENT(DemoPlay, SSController)
FIELDS(m_Agent, m_Target) HANDLERS(OnMoveButtonTap, OnPauseButtonTap) NEEDS(m_Agent, m_Target);
