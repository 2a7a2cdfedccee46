#pragma once
#include <string>
#include <vector>

#include "engine/objects/Object.h"
#include "framework/scenes/SSCallBackDelegate.h"

/// Base of every screen and popup: the component on the root of a scene that bears its name. A screen
/// overrides the hooks that it needs, and calls the base first in each.
///
/// Opening runs: OnCreate, OnEnable (a kept scene: only that), OnLoaded, OnSet, the motion (OnStart within
/// it), OnAnimEnded, OnFocus(true), OnShow. Closing: OnFocus(false), OnHide, the motion, OnDisable.
class SSController : public Component {
public:
    /// What it was opened with; again when it is to be opened while it is shown. Read it with `Param`.
    virtual void OnSet(const Value& data);
    virtual void OnShow();
    virtual void OnHide();
    /// A screen that another one covers hears OnFocus(false) and OnDisable; one under a popup only
    /// OnFocus(false), and nothing when that closes.
    virtual void OnFocus(bool isFocus);
    /// The back key. Overrides return when `CheckSceneWaitKey()`.
    virtual void OnKeyBack();
    /// `openType`: "OpenScreen", "OpenScreenAdd" or "OpenPopUp".
    virtual void OnLoaded(const std::string& curSn, const std::string& openType);
    /// `openType`: "SHOW", "SHOW_BACK" (what covered it is gone) or "NO_ANIM".
    virtual void OnAnimEnded(const std::string& curSn, const std::string& openType);
    virtual void OnEnableFS() {}                  // each OnEnable from the first frame on, after OnStart
    virtual void OnStartWithoutSceneManager() {}  // a scene run by itself
    virtual void OnTutorialEnter();               // a step of the tutorial begins here

    void OnCreate() override;
    void OnEnable() override;
    void OnStart() override;
    void OnDisable() override;

    /// Whether input must wait: for its motion, a load, a request. Handlers of keys and buttons ask it first.
    bool CheckSceneWaitKey();

    /// What the scene answers to its opener, set before it closes. A kept scene still has its last answer
    /// when it opens again: clear it in `OnSet`.
    Value m_paramRetData;

    /// The music that the scene's file asks for. What plays is chosen by the top bar.
    enum class Bgm { NONE, SAME, PLAY, CUSTOM };
    Bgm BgmType = Bgm::NONE;
    std::string BgmName, CurrentBgm;

    bool IsCache = false;      // kept when it closes; screens that were added always are
    bool IsOpenShow = false;   // from OnShow to OnHide, also while another screen covers it
    bool IsOpenFocus = false;  // enabled
    bool IsAnimEnded = false;  // its opening motion has ended
    bool IsLeaving = false;    // it closes or is being covered, and the next scene is up already
    bool IsStarted = false;
    bool IsCheckTutorial = false;  // the check for a tutorial step here is over

    SSCallBackDelegate OnActive, OnDeactive;  // of its opener; each runs once

    Ref<SSController> ParentController() const { return _parentController; }
    void SetParentController(Ref<SSController> pc);
    std::vector<Ref<SSController>>& GetChildControllerList() { return _listChildController; }

protected:
    /// The value at that place of the list that the scene was opened with; a single one is the first.
    /// `otherwise` when there is none; one of another type is logged.
    template <class T>
    T Param(const Value& data, size_t place, T otherwise = {}) const {
        Value value = ParamAt(data, place);
        if (value.Is<T>()) return value.As<T>();
        if (!value.IsNone()) LogParam(value);
        return otherwise;
    }

private:
    Value ParamAt(const Value& data, size_t place) const;
    void LogParam(const Value& value) const;
    void StartUIPatch();
    void TraceHook(std::string_view hook) const;

    Ref<SSController> _parentController;
    std::vector<Ref<SSController>> _listChildController;
    bool bPatched = false;  // its corrections are applied once
};
