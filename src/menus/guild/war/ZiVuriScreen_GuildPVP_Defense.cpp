/*
 * Lets the player set up and save a defence for the war, or shows another's without changes. OnSet
 * settles whose record it is and whether it may be edited, and InitDrawHeroUI loads the right deck
 * into the PlacedTeam, which holds the placement from then on. Saving copies the placement into a
 * deck and sends it; the screen closes or reloads only when OnSaved hears of success. A tower
 * upgrade comes back through ShowTowerLevel, and all towers share one level.
 */
#include "data/ResManagerMessage.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/guild/war/WarRules.h"
#include "menus/guild/war/towers/GuardTowers.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/decks/PlacedTeam.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "net/requests/guild/GuildWarRequests.h"
#include "net/wire/PacketProtocol.h"
#include "state/Defaults.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/guild/GuildData.h"
#include "state/hero/HeroStore.h"
#include "state/social/PlayerLevel.h"
#include "ui/overlays/UIToastMsg.h"
#include "ui/popups/Ask.h"

using ResManagerMessage::GetMsg;
using namespace UtilFunction;

/// Where the player puts four heroes and two towers on the map of the war. Opened with another's record, that
/// one's heroes and the phase, it only shows.
class ZiVuriScreen_GuildPVP_Defense : public MenuScene {
public:
    void OnCreate() override;
    void OnEnable() override;
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnTab() { m_team->ClearAddheroData(); }
    void OnClick_ButtonDeckOK();
    void OnClickUpgradeTower();
    void OnButtonGameDesc();

    Ref<Button> buttonDeckOK, buttonDeckUpgrade;
    Ref<Label> userLevelText, userNickName, towerLevelText;
    Ref<Object> m_onlyShown;

private:
    void InitDrawHeroUI();
    void ShowTowerLevel();
    void OnSaved();
    // A record with level 0 counts as level 1. The level is read from the record at each call, so
    // a changed record needs no copying here.
    int TowerLevel() const { return std::max(choiceGuildPVPUserData->nTowerLevel1, 1); }

    // Not among the fields that the layout fills; OnCreate takes it from the same object.
    Ref<PlacedTeam> m_team;
    Ptr<GuildPVPUserData> choiceGuildPVPUserData;
    Ptr<HeroDatas> choiceHeroDatas;
    _tagGUILDPVPSTATUS eGuildPVPStats = _tagGUILDPVPSTATUS::WAIT;
    bool isSelectHeroDeck = false;  // it can be changed
    bool m_isOwn = false;
};

COMPONENT(ZiVuriScreen_GuildPVP_Defense, MenuScene)
FIELDS(buttonDeckOK, buttonDeckUpgrade, userLevelText, userNickName, towerLevelText, m_onlyShown)
HANDLERS(OnTab, OnClick_ButtonDeckOK, OnClickUpgradeTower, OnButtonGameDesc);

void ZiVuriScreen_GuildPVP_Defense::OnCreate() {
    using enum PacketProtocol::EINTERCLIENT;
    MenuScene::OnCreate();
    m_team = GetObject().Get<PlacedTeam>();
    OnSuccess(this, IC_GuildPVP_DeckData, &ZiVuriScreen_GuildPVP_Defense::OnSaved);
    OnSuccess(this, IC_GuildPVP_Tower_LevelUp, &ZiVuriScreen_GuildPVP_Defense::ShowTowerLevel);
}

void ZiVuriScreen_GuildPVP_Defense::OnEnable() {
    MenuScene::OnEnable();
    // Each change in the team redraws the screen, which lets the save button follow the number of
    // units placed.
    Listen(m_team->changed, &MenuScene::Redraw);
}

void ZiVuriScreen_GuildPVP_Defense::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    choiceGuildPVPUserData = Param<Ptr<GuildPVPUserData>>(data, 0);
    choiceHeroDatas = Param(data, 1, New<HeroDatas>());
    eGuildPVPStats = Param(data, 2, eGuildPVPStats);
    // The absence of a record is the sign for the player's own defence, which is how
    // WarRules::OpenOwnDefence opens this screen.
    m_isOwn = !choiceGuildPVPUserData;
    if (m_isOwn) {
        choiceGuildPVPUserData = UserData::sMyGuildPVPUserData;
        choiceHeroDatas = UserData::dHeroDatas;
        // For the player's own defence the current phase replaces the one from the parameters.
        eGuildPVPStats = WarRules::Phase().status;
    }
    // Editing ends with the READY phase. This must be settled before InitDrawHeroUI, which hands
    // it to the team.
    isSelectHeroDeck = m_isOwn && eGuildPVPStats <= _tagGUILDPVPSTATUS::READY;
    InitDrawHeroUI();
}

void ZiVuriScreen_GuildPVP_Defense::InitDrawHeroUI() {
    m_team->selectHeroItemList->listMakeHeroDatas = choiceHeroDatas;
    m_team->Open({.stage = _tagDEFAULT::GUILD_PVP_STAGE_INDEX,
                  .side = eMapObjType::enemy,
                  .mode = AreaModeType::Guild_PVP_Dungeon,
                  .isEditable = isSelectHeroDeck});
    auto deck = choiceGuildPVPUserData->mGuildPVPDeckData->GetData(WarRules::DefenceKeyIn(eGuildPVPStats));
    // A serial that is not among the chosen heroes, such as that of an empty slot, leaves its
    // place on the map free.
    for (size_t slot = 0; slot < deck->aSlotHeroHSN.size(); ++slot)
        if (auto hero = choiceHeroDatas->GetData(deck->aSlotHeroHSN[slot]))
            m_team->Restore(PlacedTeam::HEROES, static_cast<int>(slot), New<HeroShowData>(hero),
                            deck->aSlotHeroPos[slot]);
    for (size_t slot = 0; slot < deck->aSlotTowerID.size(); ++slot)
        m_team->Restore(PlacedTeam::TOWERS, static_cast<int>(slot),
                        GuardTowers::AsHero(deck->aSlotTowerID[slot], TowerLevel()),
                        deck->aSlotTowerPos[slot]);
    // The list keeps this function and calls it later, so it asks for the level at that time
    // instead of holding the one from now.
    m_team->selectTowerItemList->customHeroData = [this](const Ptr<HeroShowData>& tower) {
        tower->Level = TowerLevel();
        if (tower->heroBaseData) tower->StarGrade = tower->heroBaseData->excelData.stargrade;
    };
    ShowTowerLevel();
}

void ZiVuriScreen_GuildPVP_Defense::ShowTowerLevel() {
    // Placed towers carry their own copy of the level, so each is brought up to date before the
    // list and the map are drawn again. Empty slots have no hero and are skipped.
    for (auto& placed : m_team->Members(PlacedTeam::TOWERS))
        if (placed.hero) placed.hero->Level = TowerLevel();
    m_team->selectTowerItemList->MakeHeroList();
    m_team->Draw();
}

void ZiVuriScreen_GuildPVP_Defense::Draw() {
    constexpr int LEVEL = 22203, LEVEL_OF_TOWERS = 22292;
    // There is nothing to draw until OnSet has chosen a record.
    if (!choiceGuildPVPUserData) return;
    const CharacterData& player = *UserData::sCharacterData;
    // The player's own level and name come from the live character, another's from the war record.
    SetUI_Text(userLevelText,
               GetMsg(LEVEL, {PlayerLevelOf(m_isOwn ? player.PlayerExp : choiceGuildPVPUserData->nMainExp)}));
    SetUI_Text(userNickName, EscapeMarks(m_isOwn ? player.Name : choiceGuildPVPUserData->sUserName));

    auto towers = GuardTowers::OfKind(_tagGUILDTOWERTYPE::DEFENSE);
    // As the level is shared, the first defence tower speaks for all. Without any tower the level
    // does not count as the highest, and front() is not called on an empty list.
    bool isHighest = !towers.empty() && GuardTowers::Skills(towers.front(), TowerLevel()).IsHighest();
    SetUI_Text(towerLevelText, GetMsg(LEVEL_OF_TOWERS, {isHighest ? "Max" : std::to_string(TowerLevel())}));
    SetUI_ButtonInteractable(buttonDeckUpgrade, isSelectHeroDeck && !isHighest);
    SetUI_ButtonInteractable(buttonDeckOK, m_team->Count() > 0);
    SetUI_ActiveSelf(buttonDeckOK, isSelectHeroDeck);
    SetUI_ActiveSelf(m_onlyShown, !isSelectHeroDeck);
}

void ZiVuriScreen_GuildPVP_Defense::OnClick_ButtonDeckOK() {
    // Repeats the conditions of the button, so that an empty or foreign defence is not sent
    // however the handler is reached.
    if (!isSelectHeroDeck || m_team->Count() == 0) return;
    // A copy, so the stored deck is not altered by this screen, and whatever else the deck holds
    // is sent along unchanged.
    GuildPVPDeckData deck =
        *choiceGuildPVPUserData->mGuildPVPDeckData->GetData(_tagDEFAULT::GUILD_PVP_DEFENSE_DECK_INDEX);
    auto write = [this](PlacedTeam::Kind kind, std::span<int> units, std::span<int> places) {
        auto& members = m_team->Members(kind);
        // The loop runs over the deck's slots and not the members, so that emptied slots are
        // overwritten with 0 too. Members 11 and 12 in slots 0 and 2 of four give 11, 0, 12, 0.
        // For towers the HSN is written as the tower's ID, so a tower shown as a hero must carry
        // its ID there.
        for (size_t slot = 0; slot < units.size(); ++slot) {
            bool isPlaced = slot < members.size() && members[slot].hero;
            units[slot] = isPlaced ? members[slot].hero->HSN : 0;
            places[slot] = isPlaced ? members[slot].place : 0;
        }
    };
    write(PlacedTeam::HEROES, deck.aSlotHeroHSN, deck.aSlotHeroPos);
    write(PlacedTeam::TOWERS, deck.aSlotTowerID, deck.aSlotTowerPos);
    NetworkManager::SendPacket_GuildPVPDeck(deck);
}

/// One who has never been to a war stays here.
void ZiVuriScreen_GuildPVP_Defense::OnSaved() {
    const GuildPVPGuildData& war = WarRules::GuildOf(WarRules::OWN);
    if (WarRules::Phase().status == _tagGUILDPVPSTATUS::READY)  // the player's fort has changed, or is new
        NetworkManager::SendPacket_GuildPVP_SyncData(war.nGuildSN, war.nGuildWarKey);
    // When the record has heroes, the work is done and the screen closes. Otherwise it stays open
    // and the team is loaded again from the saved deck.
    if (choiceGuildPVPUserData->sHeroData->Datas.Count() > 0) return Close();
    InitDrawHeroUI();
}

void ZiVuriScreen_GuildPVP_Defense::OnClickUpgradeTower() {
    constexpr int JOIN_A_GUILD = 21952;
    // Without a guild the upgrade popup is not opened; the player is only told to join one.
    if (UserData::sGuildData->GuildSN < 1) return UIToastMsg::ShowToolTip(GetMsg(JOIN_A_GUILD));
    SSSceneManager::PopUp("ZiVuriPopup_GuildPVP_Tower", List{_tagGUILDTOWERTYPE::DEFENSE, true});
}

void ZiVuriScreen_GuildPVP_Defense::OnButtonGameDesc() {
    constexpr int ABOUT_THE_DEFENCE = 40621;
    Explain(ABOUT_THE_DEFENCE, ABOUT_THE_DEFENCE + 1);
}
