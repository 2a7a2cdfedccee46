#pragma once
#include <string>
#include <vector>

#include "engine/base/Color.h"
#include "engine/base/OrderedMap.h"
#include "framework/SceneCompanion.h"

/// What lies between a popup and the scenes below it: darkens them and takes their touches. One for each
/// popup level; a touch on it is the back key. Others block everything while scenes move or load.
class InputShields : public SceneCompanion {
public:
    /// Levels of those that are not for popups.
    enum Level { MOTION = 17, LOADING = 18, COVER = 20 };

    /// Takes touches from now on; its level. `popups` is how many are open.
    int ShieldOn(int popups, const std::string& sceneName);
    /// Darkens as well, now that the popup is there, unless that has chosen a colour or wants no shield.
    void Shade(const std::string& sceneName);
    void ShieldOn(const std::string& sceneName);  // the one that it had
    void ShieldOff(const std::string& sceneName);
    void ShieldColor(const std::string& sceneName, const Color& color);
    bool IsShieldActive(int level) const;
    void AllShieldsOff();

    /// Over everything while scenes move. As often hidden as it was shown, it goes.
    void ShowEmptyShield();
    void HideEmptyShield();

    Ref<Object> CreateShield(int level);
    static void SetShieldColor(Ref<Object> shield, const Color& color);

private:
    struct Place {
        int level = 0;
        bool isOn = true;
        bool hasColor = false;  // of its own
    };
    Routine TakeOff(int level);
    int FindFree(int popups);
    bool IsReserved(int level);

    Ref<Object> m_Shields, m_ShieldEmpty;
    int m_ShieldEmptyCount = 0;
    std::vector<Ref<Object>> m_ListShield;             // by level
    OrderedMap<std::string, Place> m_DictShieldPopup;  // by popup
};
