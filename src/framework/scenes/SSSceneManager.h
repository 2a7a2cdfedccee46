#pragma once
#include <string>
#include <vector>

#include "engine/base/Color.h"
#include "engine/objects/Component.h"
#include "framework/scenes/NoParamCallback.h"
#include "framework/scenes/SSCallBackDelegate.h"

class BackKey;
class InputShields;
class LoadingOverlay;
class SceneClosing;
class SceneMarks;
class SceneMotions;
class SceneOpening;
class SceneStacks;
class SceneStore;
class SSMenuController;

/// What the player sees in the menus, and in what order: screens in stacks, popups above them, each a scene
/// of its own that is opened by its name. Screens call the operations here as they stand; all return at once.
/// Without a manager (a scene run by itself, a client that quits) they do nothing.
///
///     SSSceneManager::PopUp("ZiVuriPopup_Language");
///     SSSceneManager::AddScreen("ZiVuriScreen_HeroList", List{HeroListMode::SELL});
///
/// The work is done by companions on the same object, each with one concern; the framework reaches them
/// through the references below.
class SSSceneManager : public Component {
public:
    static Ref<SSSceneManager> Instance();  // empty when there is none; makes none

    // Opening. `data` arrives in the scene's `OnSet`; `onActive` runs when the scene comes up, `onDeactive`
    // when it goes.

    /// Replaces the shown screen, and what was added on it, by this one.
    static void Screen(const std::string& sceneName, const Value& data = {}, SSCallBackDelegate onActive = {},
                       SSCallBackDelegate onDeactive = {});
    /// Puts a screen on top of the shown one. `imme`: without motions.
    static void AddScreen(const std::string& sceneName, const Value& data = {}, bool imme = false,
                          SSCallBackDelegate onActive = {}, SSCallBackDelegate onDeactive = {});
    /// Opens a popup above everything. With a `parentsController` it is kept when it closes, and ends with
    /// that scene.
    static void PopUp(const std::string& sceneName, const Value& data = {}, SSCallBackDelegate onActive = {},
                      SSCallBackDelegate onDeactive = {}, Ref<SSController> parentsController = {});
    /// Like `AddScreen` and `PopUp`, but a scene that is shown only gets `data` anew.
    static void CheckAddScreen(const std::string& sceneName, const Value& data = {}, bool imme = false,
                               SSCallBackDelegate onActive = {}, SSCallBackDelegate onDeactive = {});
    static void CheckPopUp(const std::string& sceneName, const Value& data = {},
                           SSCallBackDelegate onActive = {}, SSCallBackDelegate onDeactive = {});
    /// The bar that stays over all screens and under the popups.
    static void LoadMenu(const std::string& sceneName, SSCallBackDelegate onActive = {},
                         SSCallBackDelegate onDeactive = {});

    // Closing.

    /// The top popup, or without one the top screen, when it stands on another.
    static void Close(bool immediate = false, NoParamCallback callback = {});
    /// That scene, wherever it stands. `callback` runs when it is gone; at once when it is not shown. When
    /// the only screen closes, nothing is left to see: open the next one with `Screen`.
    static void CheckSceneClose(const std::string& sceneName, bool imme = true,
                                NoParamCallback callback = {});
    static void CloseAllPopUp();  // now, without motions
    /// Everything above that screen; with an empty name, above the lowest one.
    static void BackToScreenTop(const std::string& bot, SSCallBackDelegate onActive = {});
    /// The shown stack anew, from its lowest screen.
    static void Reset(const Value& data = {}, SSCallBackDelegate onActive = {},
                      SSCallBackDelegate onDeactive = {});
    static void GoHome();

    // Questions.
    static bool IsSceneActive(const std::string& sceneName);               // loaded and shown
    static bool IsSceneInAnyStack(const std::string& sceneName);           // on the current stack or a popup
    static Ref<SSController> GetController(const std::string& sceneName);  // also of a hidden scene
    static Ref<SSController> Get_BeforeScreen(const std::string& sceneName);  // only of a shown one
    static int GetPopUpCount();
    static int GetScreenCount();  // of the current stack
    static std::string GetTopSceneName();
    /// The scene that the object belongs to, or else the top one.
    static std::string GetCurrentSceneName(Ref<Object> trans = {});

    // While a screen must not be left (a request or an effect of its own runs): the back key is ignored, and
    // closes wait. An entry ends by itself after 10 seconds.
    static void AddWaitSceneCoroutine(const std::string& sceneName, bool isRepeat = false);
    static void RemoveWaitSceneCoroutine(const std::string& sceneName, bool isRepeat = false);
    static bool CheckWaitSceneCoroutine(const std::string& sceneName);
    static void DisableWaitSceneCoroutine(const std::string& sceneName);  // its screen went without that
    static bool IsWaitSceneCoroutine();
    /// Whether keys and buttons must wait: something loads, moves, or is explained.
    static bool CheckSceneWaitKey();
    static void BackScreen();  // as the back key does, without its guards

    // The menu.
    static Ref<Object> GetMenu();
    static Ref<SSMenuController> GetLobbyMenu();
    static void ShowMenu();
    static void HideMenu();
    static bool CheckActiveMenu();

    // Music. The name of what plays now, empty when nothing does.
    static std::string Audio_PlayMusic(const std::string& screenName, bool isSaveBgmName = true);
    static void Audio_BeforeMusic();  // the last saved one again
    static void Audio_Destroy();
    std::string m_beforeBgmName;  // the last saved one

    // What lies between and behind the scenes.
    static void ShieldOn(const std::string& sceneName);
    static void ShieldOff(const std::string& sceneName);
    static void ShieldColor(const std::string& sceneName, const Color& color);
    static void AllShieldsOff();
    static Ref<Object> Get_SolidCamera();
    static Ref<Object> SetActive_SolidCamera(bool isActive);
    /// From black to the scene within so many seconds, and the other way.
    static Ptr<RunningRoutine> StartMotionFade(const std::string& strSceneName, float mMaxTime);
    static Ptr<RunningRoutine> StartMotionFadeOut(const std::string& strSceneName, float mMaxTime);
    static void ShowLoading(float alpha, float timeOut = 0, NoParamCallback callBack = {});
    static void HideLoading(bool isForceHide = false);

    // Memory.
    static void DestroyInactiveScenes(const std::vector<std::string>& exceptList);
    static std::string DestroyCurrentStack();  // the name of its lowest screen

    Event<const std::string&> onScreenStartChange;  // a screen begins to replace the current one
    Event<const std::string&> onSceneFocus;         // a scene has come to the top

    void OnCreate() override;
    void OnStart() override;

    // The companions.
    Ref<SceneStore> store;
    Ref<SceneStacks> stacks;
    Ref<SceneOpening> opening;
    Ref<SceneClosing> closing;
    Ref<InputShields> shields;
    Ref<SceneMotions> motions;
    Ref<SceneMarks> marks;
    Ref<BackKey> backKey;
    Ref<LoadingOverlay> loading;

    // Set by the scene that holds the manager.
    std::string m_LoadingSceneName;  // shown by ShowLoading
    std::string m_FirstSceneName;    // opened at the start
    std::string m_HomeSceneName;
    bool m_ClearOnLoad = false;    // hides the old screen before the new one loads, not after
    bool m_IsAllAdditive = false;  // ignores the next list
    std::vector<std::string> m_NotAdditiveSceneList;  // loaded in place of all others, and never kept
    Color m_PopupShieldColor{0, 0, 0, 0.75f};         // between a popup and what lies below it

    // Which kinds of motion there are.
    bool Is_SSuGUIHorizontalSlideAnimation = true;
    bool Is_SSuGUIScaleAnimation = true;
    bool Is_SSuGUIFadeAnimation = true;

protected:
    virtual void OnFirstSceneLoad();  // opens the first screen

private:
    Ref<Object> m_SolidCamera;  // paints what lies behind all scenes
};
