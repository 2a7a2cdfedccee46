/*
 * Shows the player's defending team and tower with the own standing, and leads on to exploring, a
 * test of the defence, the shop and the records. OnSet keeps the wish to go straight to the
 * records, and Draw acts on it once everything is drawn. Without that wish, Draw ends by starting
 * the greetings of the base class.
 */
#include "data/ResManagerMessage.h"
#include "data/item/shop/DataItem_shop.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/arena/ArenaGates.h"
#include "menus/arena/ArenaRules.h"
#include "menus/arena/lobby/ArenaLobbyScene.h"
#include "menus/arena/parts/ArenaSide.h"
#include "menus/shared/HeroDetail.h"
#include "menus/shared/decks/HeroModel.h"
#include "net/requests/event/Shortcuts.h"
#include "state/Defaults.h"
#include "state/arena/ArenaStore.h"
#include "state/stage/PreLocalStatus.h"
#include "util/arena/stArenaMatchShowData.h"
#include "util/shop/Purchases.h"

/// The arena as seen from the player's keep: the defenders before their tower, and the ways to all else.
class ZiVuriScreen_Arena_DefenseLobby : public ArenaLobbyScene {
public:
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnButton_Enter();
    void OnButton_DefenseTest();
    void OnButton_Shop() { NetworkManager::Open_ShopList(_tagSHOPTYPE::HONORPOINT); }
    void OnButton_HeroInfo(int slot);

    std::vector<Ref<HeroModel>> model_DefenseDeck;
    std::vector<Ref<Object>> heroDeckEmptyBg, heroDeckInfoButton;
    Ref<HeroModel> model_DefenseTower;
    Ref<Label> towerLv, ui_ShopBalloonText;
    Ref<Object> ui_ShopBalloonPanel;

private:
    void ShowShopBalloon();

    int m_nQuickRank = 0;  // 1: on to the records at once
};

COMPONENT(ZiVuriScreen_Arena_DefenseLobby, ArenaLobbyScene)
FIELDS(model_DefenseDeck, heroDeckEmptyBg, heroDeckInfoButton, model_DefenseTower, towerLv,
       ui_ShopBalloonText, ui_ShopBalloonPanel)
HANDLERS(OnButton_Enter, OnButton_DefenseTest, OnButton_Shop, OnButton_HeroInfo)
NEEDS(model_DefenseTower);

void ZiVuriScreen_Arena_DefenseLobby::OnSet(const Value& data) {
    ArenaLobbyScene::OnSet(data);
    m_nQuickRank = Param(data, 0, 0);
}

void ZiVuriScreen_Arena_DefenseLobby::Draw() {
    using namespace UtilFunction;
    constexpr int RECORDS = 0;
    ShowStanding();
    model_DefenseTower->ShowKind(ArenaRules::TOWER);
    SetUI_Text(towerLv, Format("Lv.{0}", UserData::mGuardTowerDatas->GetTotalLevel()));
    // The three lists run in step with the team's slots, and at() throws if one of them is shorter
    // than the team. An empty slot comes as a null hero: it shows the empty background and hides
    // the info button. The slot moves on only at its last use.
    for (size_t slot = 0; auto& hero : OwnArenaTeam(_tagDEFAULT::ARENA_DEFENSE_DECK_INDEX)) {
        model_DefenseDeck.at(slot)->Show(hero);
        heroDeckEmptyBg.at(slot)->SetActive(!hero);
        heroDeckInfoButton.at(slot++)->SetActive(static_cast<bool>(hero));
    }
    ShowShopBalloon();
    // The wish is set back to 0 as it is read, so a later redraw does not open the records again.
    // The greetings are left out this time and come with the next Draw.
    if (std::exchange(m_nQuickRank, 0) == 1) return OnButton_ArenaRank(RECORDS);
    // The defences are told of first; the week's popup opens after that one has closed, or at once
    // if there were none.
    Greet({TellOfDefences, TellOfNewWeek});
}

void ZiVuriScreen_Arena_DefenseLobby::ShowShopBalloon() {
    using ResManagerMessage::GetMsg;
    constexpr int ON_OFFER = 22120, SKILL_FAIRY_NAME = 8020;
    auto fairy = DataItem_shop::Instance()->FindResource(SKILL_FAIRY_PRODUCT);
    UtilFunction::SetUI_Text(ui_ShopBalloonText, GetMsg(ON_OFFER, {GetMsg(SKILL_FAIRY_NAME)}));
    // The balloon shows only while at least one purchase is left. A product that is not in the
    // table, or for which PurchasesLeft gives no value, hides it.
    UtilFunction::SetUI_ActiveSelf(ui_ShopBalloonPanel,
                                   fairy && PurchasesLeft(fairy->excelData).value_or(0) > 0);
}

void ZiVuriScreen_Arena_DefenseLobby::OnButton_HeroInfo(int slot) {
    // The slot counts as in Draw, from 0 and over the same team, and Draw hides the button of a
    // slot without a hero.
    ShowHeroDetail(OwnArenaTeam(_tagDEFAULT::ARENA_DEFENSE_DECK_INDEX).at(static_cast<size_t>(slot)));
}

void ZiVuriScreen_Arena_DefenseLobby::OnButton_Enter() {
    if (!ArenaGates::IsOpen()) return;
    // g_SelectStageInfo is shared state that outlives this screen, so the area is set back to 0
    // before the explore screen opens.
    PreLocalStatus::g_SelectStageInfo->nAreaIndex = 0;
    SSSceneManager::AddScreen("ZiVuriScreen_Arena_ExploreStage");
}

void ZiVuriScreen_Arena_DefenseLobby::OnButton_DefenseTest() {
    // The player's own defence deck becomes the opponent. It is chosen before the start popup
    // opens, so that the choice is already made when the popup appears.
    ChooseArenaOpponent(stArenaMatchShowData::GetMatchDefenceDeck(), 0);
    SSSceneManager::AddScreen("ZiVuriPopup_Start_Explore");
}
