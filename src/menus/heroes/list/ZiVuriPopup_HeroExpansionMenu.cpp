/*
 * A small menu that hangs on the button it was opened with and leads to the hero screens. OnSet
 * takes that button as anchor, and OnLateUpdate moves the content to it each frame. Draw dims what
 * is still locked and marks a possible mix; it runs again after replies and summons that may
 * change this. Most entries leave through GoTo, which closes the menu and adds a screen, while the
 * training popup and the navigation button have their own ways out.
 */
#include "data/RowOf.h"
#include "data/main/heroes/DataMain_HeroMix.h"
#include "data/stage/DataStage_AreaBase.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/CanvasGroup.h"
#include "framework/StageChecks.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/heroes/growth/mix/MixRecipes.h"
#include "menus/lobby/ZiVuriLobbyMenu.h"
#include "menus/shared/MenuScene.h"
#include "net/wire/PacketProtocol.h"
#include "state/Defaults.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "util/stage/StageQueries.h"

using namespace UtilFunction;

/// Unfolds over the home screen's button for heroes, with which it is opened.
class ZiVuriPopup_HeroExpansionMenu : public MenuScene {
public:
    void OnEnable() override;
    void OnSet(const Value& data) override;
    void OnLateUpdate() override;

protected:
    void Draw() override;
    void OnButton_HeroList() { GoTo("ZiVuriScreen_HeroList", true); }
    void OnButrton_HeroLatent() { GoTo("ZiVuriScreen_HeroLatentList"); }
    void OnButton_Team();
    void OnButton_HeroMix();
    void OnButton_HeroTrainning();
    void OnButton_InfoNavi();

    Ref<Object> m_contentRoot, m_naviBtn, m_teamAlphaLock, m_heroMixAlphaLock, m_HeroMixIndicator;
    Ref<CanvasGroup> m_teamAlpha, m_heroMixAlpha;

private:
    void GoTo(const std::string& screen, const Value& data = {});
    void HandleSummon(int, const List&) { Redraw(); }

    // Comes from the first parameter of OnSet. While it is empty the content stays where it is.
    Ref<Component> m_anchor;
};

COMPONENT(ZiVuriPopup_HeroExpansionMenu, MenuScene)
FIELDS(m_contentRoot, m_naviBtn, m_teamAlphaLock, m_heroMixAlphaLock, m_HeroMixIndicator, m_teamAlpha,
       m_heroMixAlpha)
HANDLERS(OnButton_HeroList, OnButrton_HeroLatent, OnButton_Team, OnButton_HeroMix, OnButton_HeroTrainning,
         OnButton_InfoNavi)
NEEDS(m_contentRoot, m_naviBtn, m_teamAlpha, m_heroMixAlpha);

namespace {

// The stage is read from the area's row, so a change in the table moves the lock as well. Without
// a row the result is 0.
int StageThatOpensPresets() {
    constexpr int ARENA = 60000;
    auto area = FindRowOf<DataStage_AreaBase>(ARENA);
    return area ? area->excelData.prev_stage : 0;
}

// One recipe with all its MATERIALS ready is enough, and the search stops there. Otherwise the
// whole table is walked, on each draw.
bool CheckPossibleMix() {
    for (auto& node : DataMain_HeroMix::Instance()->GetResEnumerator())
        if (HeroMix::CountReady(node.excelData.mix_group, node.excelData.slot_number) == HeroMix::MATERIALS)
            return true;
    return false;
}

}  // namespace

void ZiVuriPopup_HeroExpansionMenu::OnEnable() {
    using enum PacketProtocol::EINTERCLIENT;
    MenuScene::OnEnable();
    // Each of these replies can change which heroes or materials are ready for a mix, and with
    // that the indicator.
    OnReply(this, {IC_HeroMix, IC_ItemUse, IC_HeroLock}, &MenuScene::Redraw);
    Listen(UtilEventManager::checkGachaUpdate, &ZiVuriPopup_HeroExpansionMenu::HandleSummon);
}

void ZiVuriPopup_HeroExpansionMenu::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    m_anchor = Param<Ref<Component>>(data, 0);
}

void ZiVuriPopup_HeroExpansionMenu::OnLateUpdate() {
    constexpr glm::vec3 FROM_ANCHOR{60, 267, 0};
    MenuScene::OnLateUpdate();
    if (m_anchor) {
        // The order matters: the world position is taken over first, then the offset is added to
        // the local position that results. If the anchor lies at local (100, 50), the content ends
        // at (160, 317).
        m_contentRoot->SetWorldPosition(m_anchor->GetObject().WorldPosition());
        m_contentRoot->SetPosition(m_contentRoot->Position() + FROM_ANCHOR);
    }
    Ref<ZiVuriLobbyMenu> bar = ZiVuriLobbyMenu::Instance();
    // The menu's own navigation button shows only while the lobby bar has an active one, and is
    // laid exactly over it.
    Ref<Object> navi = bar ? bar->GetObject().Find("NaviButton", Object::ACTIVE) : nullptr;
    m_naviBtn->SetActive(static_cast<bool>(navi));
    if (navi) m_naviBtn->SetWorldPosition(navi->WorldPosition());
}

void ZiVuriPopup_HeroExpansionMenu::Draw() {
    constexpr float LOCKED = 0.4f;
    // These two only set the look. The entries are not disabled, so their handlers check the stage
    // again when tapped.
    bool hasTeams = CheckGame_StageClear(StageThatOpensPresets(), 0),
         hasMix = IsStageCleared(_tagDEFAULT::OPEN_HERO_MIX);
    m_teamAlpha->SetAlpha(hasTeams ? 1 : LOCKED);
    m_heroMixAlpha->SetAlpha(hasMix ? 1 : LOCKED);
    SetUI_ActiveSelf(m_teamAlphaLock, !hasTeams);
    SetUI_ActiveSelf(m_heroMixAlphaLock, !hasMix);
    // Does not look at hasMix, so the mark can also show on a locked entry.
    SetUI_ActiveSelf(m_HeroMixIndicator, CheckPossibleMix());
}

void ZiVuriPopup_HeroExpansionMenu::GoTo(const std::string& screen, const Value& data) {
    Close();
    SSSceneManager::AddScreen(screen, data);
}

void ZiVuriPopup_HeroExpansionMenu::OnButton_Team() {
    if (CheckGame_StageClear(StageThatOpensPresets(), 1)) GoTo("ZiVuriScreen_HeroTeamDeck");
}

void ZiVuriPopup_HeroExpansionMenu::OnButton_HeroMix() {
    if (CheckGame_StageClear(_tagDEFAULT::OPEN_HERO_MIX, 1)) GoTo("ZiVuriScreen_HeroMix");
}

void ZiVuriPopup_HeroExpansionMenu::OnButton_HeroTrainning() {
    // The next popup is requested from the callback of the close, not straight after it as GoTo
    // does with its screens.
    SSSceneManager::CheckSceneClose(GetObject().Name(), true,
                                    [] { SSSceneManager::PopUp("ZiVuriPopup_HeroTrainning"); });
}

void ZiVuriPopup_HeroExpansionMenu::OnButton_InfoNavi() {
    Close();
    // The tap is handed on to the real button's handler. Without a lobby bar the menu just closes.
    if (auto bar = ZiVuriLobbyMenu::Instance()) bar->OnButton_Navi();
}
