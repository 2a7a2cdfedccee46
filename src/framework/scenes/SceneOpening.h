#pragma once
#include <functional>
#include <set>
#include <string>
#include <vector>

#include "framework/motions/SSMotion.h"
#include "framework/scenes/SceneCompanion.h"

/// Opens scenes: base screens, screens on top of them, popups and the menu.
class SceneOpening : public SceneCompanion {
public:
    /// What is to be opened, and how.
    struct Order {
        std::string sceneName;
        Value data;
        bool imme = false;  // without motions
        SSCallBackDelegate onActive, onDeactive;
        Ref<SSController> parentsController;
    };
    void Screen(Order order);
    void AddScreen(Order order);
    void PopUp(Order order);
    void LoadMenu(Order order);
    void OpenScreen(Order order);  // at once, whatever else goes on

    void StopCovering(const std::string& preSn);  // it comes back before its motion has ended

    Ref<Object> GetMenu() const { return m_Menu; }

private:
    /// What differs between the kinds.
    struct Steps {
        const char* openType = "";  // as the scene hears it; empty: it does not
        float layer = 0;
        NoParamCallback onLoaded = [] {};     // once the scene has come up
        NoParamCallback onAnimEnded = [] {};  // once its motion has ended
        /// False once somebody has closed it, which may happen before it has come up.
        std::function<bool()> isWanted = [] { return true; };
    };
    void CmOpen(const Order& order, const Steps& steps);
    void Place(const Order& order, const Steps& steps);
    Routine Show(std::string name, AnimType animType, Steps steps);
    void GiveUp(const std::string& name);       // one that is not wanted any more
    void StopWaiting(const std::string& name);  // it does not come up: who waits for it goes on

    Routine IEScreen(Order order);
    Routine IEAddScreen(Order order);
    Routine IEPopUp(Order order);
    Routine AwaitClose(std::string name);
    Routine AwaitTurn(std::string name);
    void CloseCovered(const std::string& name);
    Routine IELoadMenu(Order order);
    void OpenScreenAdd(const Order& order);
    void OpenPopUp(const Order& order);
    Routine Cover(std::string preSn, bool imme);   // the screen on which another one was added
    void ShowStack(const std::string& sceneName);  // a base screen that was left with others on it

    Ref<Object> m_Menu;
    std::string m_covered;  // the last one, and the routine that hides it
    Ptr<RunningRoutine> m_covering;
    std::vector<std::string> listAddAcreen;  // being added, one after the other
    std::set<std::string> m_cachedByAdding;  // not by their scene file
};
