#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/base/Color.h"
#include "engine/base/OrderedMap.h"
#include "framework/scenes/SceneCompanion.h"

/// Every popup stands on a shield, which darkens the scenes below it and takes their touches. A touch on the
/// shield means the back key. Others lie over everything while scenes move or load.
class InputShields : public SceneCompanion {
public:
    /// Shields are numbered from the lowest popup's, 0, upwards. These lie above those of all popups.
    enum Level { MOTION = 17, LOADING = 18, COVER = 20 };

    /// Gives a popup that is about to open its shield, which takes touches but is not seen yet. Returns the
    /// shield's level. `popups` is how many are open already.
    int ShieldOn(int popups, const std::string& sceneName);
    /// Darkens the shield, now that the popup is seen. Not when the popup has chosen a colour itself, or has
    /// switched its shield off.
    void Shade(const std::string& sceneName);
    void ShieldOn(const std::string& sceneName);  // again, after `ShieldOff`
    void ShieldOff(const std::string& sceneName);
    void ShieldColor(const std::string& sceneName, const Color& color);
    /// A popup that closes leaves the screen dark for as long as this is so, and no lesson begins.
    void StayDarkWhile(std::function<bool()> isSo);
    bool StaysDark() const { return m_staysDark && m_staysDark(); }
    bool IsShieldActive(int level) const;
    void AllShieldsOff();

    /// Takes all touches while scenes move, until it was hidden as often as it was shown.
    void ShowEmptyShield();
    void HideEmptyShield();

    // The shields keep touches from all but the top scene by themselves, so these have nothing to do.
    void LockTopScene() {}
    void UnlockTopScene() {}

    Ref<Object> CreateShield(int level);
    static void SetShieldColor(Ref<Object> shield, const Color& color);

private:
    struct Place {
        int level = 0;
        bool isOn = true;
        bool hasColor = false;  // darkened already, or coloured by the popup
    };
    Routine TakeOff(Ref<Object> shield);
    int FindFree(int popups);
    void TakeOver(int level);
    void BringDown();
    void Exchange(int a, int b);  // levels
    bool IsReserved(int level) const;

    Ref<Object> m_Shields, m_ShieldEmpty;
    int m_ShieldEmptyCount = 0;
    std::vector<Ref<Object>> m_ListShield;             // by level
    OrderedMap<std::string, Place> m_DictShieldPopup;  // by popup
    std::function<bool()> m_staysDark;                 // may be empty
};
