/*
 * Lets the player place the defenders on the arena's map and saves them. The PlacedTeam on the
 * same object holds the placement and raises `changed`, upon which Draw refreshes the strength,
 * the tower and the OK button. SaveTeam checks the team, stores it locally and sends it; a
 * successful reply closes the screen.
 */
#include "data/ResManagerMessage.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/arena/ArenaRules.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/Replies.h"
#include "menus/shared/decks/PlacedTeam.h"
#include "menus/shared/decks/PlacementBoard.h"
#include "menus/shared/decks/TeamStrength.h"
#include "net/requests/arena/ArenaRequests.h"
#include "net/wire/PacketProtocol.h"
#include "state/Defaults.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/arena/ArenaStore.h"
#include "state/arena/GuardTowerData.h"
#include "state/hero/DeckData.h"
#include "ui/overlays/UIToastMsg.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// Where the player puts the heroes who defend against other players on the map of the arena.
class ZiVuriScreen_Arena_DefenseDeck : public MenuScene {
public:
    void OnCreate() override;
    void OnEnable() override;
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    // Starts with false, so that a free place is asked about first.
    void OnClick_ButtonDeckOK() { SaveTeam(false); }
    void OnButton_ArenaTower() { SSSceneManager::PopUp("ZiVuriPopup_Arena_Tower"); }
    void OnClick_ButtonHelp();

    Ref<PlacedTeam> m_team;
    Ref<TeamStrength> m_strength;
    Ref<Button> buttonDeckOK;
    Ref<Label> userLevelText, userNickName, towerLvText;

private:
    void SaveTeam(bool mayHaveFreePlace);
    void OnTowerRaised(int, const List&) { Redraw(); }
};

COMPONENT(ZiVuriScreen_Arena_DefenseDeck, MenuScene)
FIELDS(m_strength, buttonDeckOK, userLevelText, userNickName, towerLvText)
HANDLERS(OnClick_ButtonDeckOK, OnButton_ArenaTower, OnClick_ButtonHelp)
NEEDS(m_strength);

void ZiVuriScreen_Arena_DefenseDeck::OnCreate() {
    MenuScene::OnCreate();
    // Not among the FIELDS but fetched from the own object, which must carry a PlacedTeam: the
    // other methods use it without a test.
    m_team = GetObject().Get<PlacedTeam>();
    OnSuccess(this, PacketProtocol::EINTERCLIENT::IC_Arena_Save_Defense_Deck, &MenuScene::Close);
}

void ZiVuriScreen_Arena_DefenseDeck::OnEnable() {
    MenuScene::OnEnable();
    Listen(m_team->changed, &MenuScene::Redraw);
    // Raising the tower does not change m_team, so the new level needs its own listener to be
    // drawn.
    Listen(UtilEventManager::checkResponseArenaLevelUpTower, &ZiVuriScreen_Arena_DefenseDeck::OnTowerRaised);
}

void ZiVuriScreen_Arena_DefenseDeck::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    // The defenders take the enemy's side of the map, as they are the ones an attacker meets. The
    // board has to be opened with its stage before the stored deck can be restored onto it.
    m_team->Open({.stage = _tagDEFAULT::ARENA_DUNGEON_STAGE_INDEX,
                  .side = eMapObjType::enemy,
                  .mode = AreaModeType::PVPDungeon});
    m_team->Restore(
        *UserData::sCharacterData->mStageDeckData->GetData(_tagDEFAULT::ARENA_DEFENSE_DECK_INDEX));
}

void ZiVuriScreen_Arena_DefenseDeck::Draw() {
    constexpr int LEVEL = 22203, HEX_OF_TOWER = 10;
    SetUI_Text(userLevelText, GetMsg(LEVEL, {UserData::sCharacterData->GetPlayerLevel()}));
    // A player's name may contain the marks of formatted text; escaped, they are shown as they
    // are.
    SetUI_Text(userNickName, EscapeMarks(UserData::sCharacterData->Name));
    SetUI_TextNumber(towerLvText, UserData::mGuardTowerDatas->GetTotalLevel());
    SetUI_ButtonInteractable(buttonDeckOK, m_team->Count() > 0);
    m_strength->Show(m_team->Heroes());
    // The tower is no member of m_team. It is shown as a hero on the hex with place 10, where a
    // tap opens its popup.
    for (auto& hex : m_team->board->OwnHexes())
        if (hex->place == HEX_OF_TOWER) {
            hex->Show({.hero = HeroShowData::OfKind(ArenaRules::TOWER)});
            hex->tapped = Safe([this] { OnButton_ArenaTower(); });
        }
}

void ZiVuriScreen_Arena_DefenseDeck::SaveTeam(bool mayHaveFreePlace) {
    constexpr int CHOOSE_A_HERO = 20204;
    if (m_team->Count() == 0) return UIToastMsg::ShowToolTip(GetMsg(CHOOSE_A_HERO));
    // When ConfirmTeam holds the team back, this pass ends. If the player agrees, its callback
    // starts a new pass with mayHaveFreePlace set, which runs the checks again and gets past that
    // question.
    if (!ConfirmTeam(this, m_team->Heroes(), AreaModeType::PVPDungeon, mayHaveFreePlace,
                     [this] { SaveTeam(true); }))
        return;
    PlayStartVoice(m_team->Heroes());
    Ptr<DeckData> deck = m_team->Deck(_tagDEFAULT::ARENA_DEFENSE_DECK_INDEX);
    // Stored before the reply arrives, so that what reads the stored deck has the new defence at
    // once.
    UserData::sCharacterData->mStageDeckData->SetData(deck);
    NetworkManager::SendPacket_SaveArenaDefenseDeck(*deck);
}

void ZiVuriScreen_Arena_DefenseDeck::OnClick_ButtonHelp() {
    SSSceneManager::PopUp("ZiVuriPopup_Desc",
                          List{GetMsg("Screen_ArenaDefense"), GetMsg("Arena_DefenceHelp")});
}
