/*
 * Prepares a labyrinth battle: the player's team is placed against the enemies of one stage, then
 * the deck is stored and the start is requested. OnCreate gives the PlacedTeam its rules about
 * wounds and barred heroes. OnSet picks the stage, restores the deck last stored for its area and
 * draws the enemies. From then on a change in the team triggers a redraw, which updates the start
 * button. StartBattle passes the guards and a confirmation before it stores and sends anything.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/stage/DataStage_StageBase.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/labyrinth/Labyrinth.h"
#include "menus/labyrinth/talismans/Talismans.h"
#include "menus/shared/Cells.h"
#include "menus/shared/HeroDetail.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/decks/PlacedTeam.h"
#include "menus/shared/decks/PlacementBoard.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "net/requests/labyrinth/LabyrinthRequests.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/hero/DeckData.h"
#include "state/labyrinth/LabyrinthStore.h"
#include "state/labyrinth/LabyrinthUseHeroData.h"
#include "util/stage/LabyrinthPlace.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// Before a battle of the labyrinth: who goes in, and where they stand. Opened with `List{stage}`.
class ZiVuriScreen_Labyrinth_HeroDeck : public MenuScene {
public:
    void OnCreate() override;
    void OnEnable() override;
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnClick_ButtonDeckOK() { StartBattle(false); }
    void OnClick_ButtonHelp() { Labyrinth::ShowHelp(); }
    void OnButton_Curse();

    Ref<Label> textLabyrinthArea, userLevelText, userNickName;
    Ref<Button> buttonDeckOK;
    Ref<Object> debuff_talisman_button, ChoicePanel;
    Ref<SlotHeroCard> prefabDeckHeroCard;

private:
    using Hero = Ptr<HeroShowData>;
    static constexpr auto MODE = AreaModeType::LabyrinthDungeon;
    static bool MayPick(const Hero& hero);
    void ShowEnemies();
    void StartBattle(bool mayHaveFreePlace);
    void OnRevived() { m_team->Draw(); }

    Ref<PlacedTeam> m_team;
    // The stage index is also the fallback in OnSet when the opening data carries none, so it must
    // hold a usable value from the start.
    int m_nStageIndex = 1400001, m_nDeckIndex = 0;
};

COMPONENT(ZiVuriScreen_Labyrinth_HeroDeck, MenuScene)
FIELDS(textLabyrinthArea, userLevelText, userNickName, buttonDeckOK, debuff_talisman_button, ChoicePanel,
       prefabDeckHeroCard)
HANDLERS(OnClick_ButtonDeckOK, OnClick_ButtonHelp, OnButton_Curse)
NEEDS(ChoicePanel, prefabDeckHeroCard);

void ZiVuriScreen_Labyrinth_HeroDeck::OnCreate() {
    MenuScene::OnCreate();
    m_team = GetObject().Get<PlacedTeam>();
    // These rules only answer questions about a hero. MayPick below also acts, because it can open
    // the revival popup.
    m_team->isBarred = [](const Hero& hero) { return Labyrinth::IsOtherCopy(*hero); };
    m_team->remainHP = [](const Hero& hero) { return Labyrinth::RemainHP(*hero); };
    m_team->mayPick = MayPick;
    m_team->selectHeroItemList->updateCardAfterHandler = Labyrinth::ShowOwnWounds;
    // The cards of chosen heroes are separate from those of the selection list, so both need the
    // handler to show the same wounds.
    for (auto& card : m_team->listChoiceHero) card->updateCardAfterHandler = Labyrinth::ShowOwnWounds;
    OnReply(this, PacketProtocol::EINTERCLIENT::IC_Labylinth_Revive,
            &ZiVuriScreen_Labyrinth_HeroDeck::OnRevived);
}

void ZiVuriScreen_Labyrinth_HeroDeck::OnEnable() {
    MenuScene::OnEnable();
    Listen(m_team->changed, &MenuScene::Redraw);
}

void ZiVuriScreen_Labyrinth_HeroDeck::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    m_nStageIndex = Param(data, 0, m_nStageIndex);
    auto stage = RowOf<DataStage_StageBase>(m_nStageIndex);
    // Decks are kept by area, not by stage: two stages of one area share a stored deck. A stage
    // without a row falls back to deck 0.
    m_nDeckIndex = stage ? stage->excelData.area : 0;
    // The team is opened for the stage and mode before the stored deck is put into it. ShowEnemies
    // comes last and uses the same team's board.
    m_team->Open({.stage = m_nStageIndex, .mode = MODE});
    m_team->Restore(*UserData::sCharacterData->mStageDeckData->GetData(m_nDeckIndex));
    ShowEnemies();
}

/// A tap on a fallen hero offers the revival.
bool ZiVuriScreen_Labyrinth_HeroDeck::MayPick(const Hero& hero) {
    // A hero with health left can be picked unless it counts as another copy. A fallen one is
    // refused in any case, even when the popup opens, since the revival is only confirmed by a
    // later reply, which redraws the team through OnRevived.
    if (Labyrinth::RemainHP(*hero) > 0) return !Labyrinth::IsOtherCopy(*hero);
    if (Labyrinth::PassesSeasonGuard()) NetworkManager::OpenPopup_LabyrinthHeroRevive(hero);
    return false;
}

void ZiVuriScreen_Labyrinth_HeroDeck::ShowEnemies() {
    auto tile = Labyrinth::CurrentTile();
    bool isBossWar = tile && tile->nLabyrinthTileType == Labyrinth::TileType::BOSS_WAR;
    std::vector<PlacementHex::Unit> enemies;
    for (int slot = 0; const Hero& enemy : Labyrinth::EnemiesOf(m_nStageIndex, tile)) {
        // The slot number rises before the check for an empty place, so the saved health stays
        // matched to its enemy. With enemies A, none, B, the health of B is read from entry 3, not
        // 2.
        auto earlier = UserData::dMonsterLabyrinthUseHeroData->GetData(++slot);
        if (!enemy) continue;
        // An enemy without a saved entry counts as UNHURT. The boss mark needs both a boss tile
        // and a unit with a leader value above zero, so leaders on other tiles stay unmarked.
        enemies.push_back({.hero = enemy,
                           .isBoss = isBossWar && enemy->sHeroUnitData->nLeader > 0,
                           .remainHP = earlier ? earlier->nRemainHP : Labyrinth::UNHURT});
        // An enemy whose position has no hex is left off the board but still gets a card in the
        // panel below.
        if (auto hex = m_team->board->OtherHex(enemy->sHeroUnitData->nUnitRespawnPos))
            hex->Show(enemies.back());
    }
    ShowCells(ChoicePanel, prefabDeckHeroCard, enemies,
              [](SlotHeroCard& card, const PlacementHex::Unit& enemy) {
                  card.slotClickHandler = [](const Hero& hero) { ShowHeroDetail(hero); };
                  // The health is captured by value because the handler stays on the card after
                  // this method has returned, when the local `enemies` is gone.
                  card.updateCardAfterHandler = [health = enemy.remainHP](SlotHeroCard& drawn) {
                      Labyrinth::ShowWounds(drawn, health);
                  };
                  card.SetCardData(enemy.hero);
                  SetUI_ActiveSelf(card.GetObject().Find("Choice_BossIcon"), enemy.isBoss);
              });
}

void ZiVuriScreen_Labyrinth_HeroDeck::Draw() {
    constexpr int LEVEL = 22203, YOU_ARE_HERE = 40360;
    SetUI_Text(textLabyrinthArea, GetMsg(YOU_ARE_HERE, {LabyrinthPlace()}));
    SetUI_Text(userLevelText, GetMsg(LEVEL, {UserData::sCharacterData->GetPlayerLevel()}));
    SetUI_Text(userNickName, EscapeMarks(UserData::sCharacterData->Name));
    SetUI_ActiveSelf(debuff_talisman_button, !Talismans::Held(Talismans::Kind::DEBUFF).empty());
    // This follows the team because `changed` leads to Redraw. StartBattle checks the count again
    // for itself.
    SetUI_ButtonInteractable(buttonDeckOK, m_team->Count() > 0);
}

void ZiVuriScreen_Labyrinth_HeroDeck::OnButton_Curse() {
    if (Labyrinth::PassesSeasonGuard()) SSSceneManager::PopUp("ZiVuriPopup_Labyrinth_DebuffTalismanList");
}

void ZiVuriScreen_Labyrinth_HeroDeck::StartBattle(bool mayHaveFreePlace) {
    if (m_team->Count() == 0 || !Labyrinth::PassesDayAndSeason()) return;
    // When this answers false the start ends here. The callback enters StartBattle again with the
    // flag set to true, so the team and the day and season are checked anew before anything is
    // sent.
    if (!ConfirmTeam(this, m_team->Heroes(), MODE, mayHaveFreePlace, [this] { StartBattle(true); })) return;
    PlayStartVoice(m_team->Heroes());
    Ptr<DeckData> deck = m_team->Deck(m_nDeckIndex);
    // The deck is stored under the index that OnSet restores from, so the next visit to this area
    // begins with this team.
    UserData::sCharacterData->mStageDeckData->SetData(deck);
    AudioController::PlayEffect("FE_start");
    NetworkManager::SendPacket_LabylinthStartStage(m_nStageIndex, *deck);
}
