/*
 * Holds the pages of the arena's rankings under a row of tabs. OnSet asks the server for the
 * results, sets the notice dot and picks the tab whose list has the wanted type; each page then
 * draws itself. The dot follows a count in UserPrefs that the page of results sets to zero when it
 * draws.
 */
#include "engine/objects/ComponentClass.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/UserPrefs.h"
#include "menus/arena/ArenaGates.h"
#include "menus/arena/ArenaMemory.h"
#include "menus/arena/ranks/ArenaRankItemList.h"
#include "menus/arena/ranks/ZiVuriScreen_Arena_Rank_Tab.h"
#include "menus/shared/MenuScene.h"
#include "net/requests/arena/ArenaRecordRequests.h"
#include "ui/choices/UITabControl.h"

/// The player's defences, the rankings, the weekly rewards and the profile. Opened with the number of the
/// `eArenaRankList` whose page comes first.
class ZiVuriScreen_Arena_Rank : public MenuScene {
public:
    void OnSet(const Value& data) override;
    void OnUpdate() override;

protected:
    void OnButtonHelp();
    void OnButton_HelpDesc() { ArenaGates::ShowHelp(); }

    std::vector<Ref<ZiVuriScreen_Arena_Rank_Tab>> m_pages;  // in the order of the tabs
    Ref<Object> ui_ResultNoticeDot;

private:
    void ShowNewResultNotice() {
        ui_ResultNoticeDot->SetActive(UserPrefs::PreGetInt(ArenaMemory::NEW_RESULTS) > 0);
    }
};

COMPONENT(ZiVuriScreen_Arena_Rank, MenuScene)
FIELDS(m_pages, ui_ResultNoticeDot) HANDLERS(OnButtonHelp, OnButton_HelpDesc) NEEDS(ui_ResultNoticeDot);

void ZiVuriScreen_Arena_Rank::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    NetworkManager::SendPacket_ArenaResultList();
    ShowNewResultNotice();
    // The default of -1 matches no list type, so the loop then runs out and the tab control's own
    // choice stands.
    auto wanted = static_cast<eArenaRankList>(Param(data, 0, -1));
    for (int tab = 0; auto& page : m_pages) {
        // A page without an ArenaRankItemList, such as the profile, can't be picked this way but
        // still counts as a tab, so the number stays in step with m_pages.
        auto list = page->GetObject().FindIn<ArenaRankItemList>();
        if (list && list->itemListType == wanted) return GetObject().Get<UITabControl>()->OnSelectTab(tab);
        ++tab;
    }
}

void ZiVuriScreen_Arena_Rank::OnUpdate() {
    // The count is read only while the dot is lit. Once off, the dot stays off until OnSet looks
    // again.
    if (ui_ResultNoticeDot->ActiveSelf()) ShowNewResultNotice();  // until the page of defences has been seen
}

void ZiVuriScreen_Arena_Rank::OnButtonHelp() {
    auto tab = static_cast<size_t>(GetObject().Get<UITabControl>()->Selected());
    // A page that knows no grade passes 0, which the popup takes as the player's current one. The
    // selected tab must have its entry in m_pages.
    SSSceneManager::PopUp("ZiVuriPopup_Arena_Grade", m_pages.at(tab)->MyArenaRankGradeIndex);
}
