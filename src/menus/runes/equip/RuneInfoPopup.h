#pragma once
#include "menus/shared/MenuScene.h"

class Button;
class RuneDescription;
class ZiVuriPopup_HeroRune_TabPage0;

/// Base of the two popups that describe a rune beside a list, with buttons below. The third value that they
/// are opened with says from where (`RunePopups::FROM_…`), the fourth may be the page that tries runes on.
class RuneInfoPopup : public MenuScene {
public:
    void OnCreate() override;
    void OnSet(const Value& data) override;

protected:
    void ShowButtons(bool areShown);  // without them it is lower

    Ref<Object> m_Panel, m_Buttons, m_LockButtons;
    Ref<RuneDescription> m_Description;
    Ref<Button> m_EquipButton, m_UpgradeButton;
    // Where the middle of its upper edge stands: on the hero's screen, on that page, and anywhere else.
    glm::vec2 m_onHeroScreen{}, m_onPage{}, m_alone{};

    int changeRuneGubun = 0;
    Ref<ZiVuriPopup_HeroRune_TabPage0> screenHeroRune;

private:
    float m_fullHeight = 0;
};
