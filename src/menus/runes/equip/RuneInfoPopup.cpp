/*
 * Holds what the rune description popups share: the place of the panel, a redraw when there is
 * news of runes, and a lower panel when the buttons are hidden. OnCreate has to measure the panel
 * before ShowButtons is used, since the later heights are derived from that first one.
 */
#include "menus/runes/equip/RuneInfoPopup.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/Button.h"
#include "menus/runes/equip/RunePopups.h"
#include "menus/runes/equip/ZiVuriPopup_HeroRune_TabPage0.h"
#include "menus/shared/runes/RuneDescription.h"
#include "menus/shared/runes/RuneNews.h"

COMPONENT(RuneInfoPopup, MenuScene)
FIELDS(m_Panel, m_Buttons, m_LockButtons, m_Description, m_EquipButton, m_UpgradeButton, m_onHeroScreen,
       m_onPage, m_alone)
NEEDS(m_Panel, m_Buttons, m_Description);

void RuneInfoPopup::OnCreate() {
    MenuScene::OnCreate();
    RuneNews::For(*this).change.Add(Safe([this] { Redraw(); }));
    m_fullHeight = m_Panel->Size().y;
}

void RuneInfoPopup::OnSet(const Value& data) {
    using Page = Ref<ZiVuriPopup_HeroRune_TabPage0>;
    MenuScene::OnSet(data);
    changeRuneGubun = Param(data, 2, RunePopups::FROM_HERO_SCREEN);
    auto owner = Param<Value>(data, 3);
    // The fourth value may be missing or of another type, hence the check before the cast. A page
    // found here also decides the place, ahead of `changeRuneGubun`.
    screenHeroRune = owner.Is<Page>() ? owner.As<Page>() : nullptr;
    glm::vec2 place = screenHeroRune                                    ? m_onPage
                      : changeRuneGubun == RunePopups::FROM_HERO_SCREEN ? m_onHeroScreen
                                                                        : m_alone;
    m_Panel->SetPosition(glm::vec3(place, 0));
}

void RuneInfoPopup::ShowButtons(bool areShown) {
    m_Buttons->SetActive(areShown);
    // Starting from the full height keeps repeated calls from shrinking the panel further: 500
    // with buttons of 80 gives 420 each time.
    m_Panel->SetSize({m_Panel->Size().x, m_fullHeight - (areShown ? 0 : m_Buttons->Size().y)});
}
