/*
 * Shows the player's attackers against one side, lets the team be changed and sends the request
 * that starts the fight. nMatchUser picks the side, 0 being the own defence, against which the
 * fight is only a test. IsChoiceDeck switches between facing and choosing, and with it whether
 * Attackers reads the stored deck or the one being edited in script_HeroList. Changes of side,
 * mode or team end in Draw, which rebuilds the screen from this state. StartGame runs its checks
 * in order and stops at the first that fails.
 */
#include "data/ResManagerMessage.h"
#include "data/quest/DataQuest_Achievement.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/Slider.h"
#include "framework/AudioController.h"
#include "framework/Logging.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/arena/ArenaGates.h"
#include "menus/arena/ArenaMemory.h"
#include "menus/arena/decks/ArenaWeekBuff.h"
#include "menus/arena/decks/ZiVuriScreen_Arena_ExploreDeck_HeroList.h"
#include "menus/arena/parts/ArenaSide.h"
#include "menus/shared/Cells.h"
#include "menus/shared/HeroDetail.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/QuestStatus.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "net/requests/arena/ArenaRequests.h"
#include "state/Defaults.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/arena/ArenaStore.h"
#include "state/arena/ReplayData.h"
#include "state/quest/ChallengeMissionData.h"
#include "state/quest/QuestStore.h"
#include "state/stage/PreLocalStatus.h"
#include "ui/overlays/UIToastMsg.h"
#include "ui/popups/Ask.h"
#include "util/arena/stArenaMatchShowData.h"
#include "util/stage/StageQueries.h"

using namespace UtilFunction;
using _tagDEFAULT::ARENA_ATTACK_DECK_INDEX, _tagDEFAULT::ARENA_DEFENSE_DECK_INDEX;
using ResManagerMessage::GetMsg;

/// The player's attackers face one side after the other; the team is changed here, and the fight begins.
/// Opened with `List{sides, the one to face, the attack to avenge}`; the first side is the own defence.
class ZiVuriScreen_Arena_ExploreDeck : public MenuScene {
public:
    void OnCreate() override;
    void OnEnable() override;
    void OnSet(const Value& data) override;
    void OnKeyBack() override;

protected:
    void Draw() override;
    void OnButtin_StartGame();
    void OnButton_ChoiceDeck() { SetChoiceDeck(!IsChoiceDeck); }
    void OnButton_DeckOK();
    void OnButton_Arrow(int step);
    void OnButton_DefenseDeck() { SSSceneManager::AddScreen("ZiVuriScreen_Arena_DefenseDeck"); }

    Ref<ArenaSide> slotDeckInfo_My, slotDeckInfo_Enemy;
    Ref<ZiVuriScreen_Arena_ExploreDeck_HeroList> script_HeroList;
    Ref<ArenaWeekBuff> m_weekBuff;
    std::vector<Ref<Object>> m_whileFacing, m_whileChoosing;
    Ref<Object> m_arrows, button_DefenseDeck, arenaQuest_Panel, m_questCell;
    Ref<Button> button_StartGame;
    Ref<Label> startCostText, startGameText;
    std::vector<Ref<Image>> list_enemy_teamcolor;

private:
    void SetChoiceDeck(bool isChoosing);
    Team Attackers() const;
    void DrawFacing(const stArenaMatchShowData& side);
    void DrawArenaQuest();
    void OnClickHeroHandler(const Ptr<HeroShowData>& hero);
    bool Confirms(const Team& team, std::function<void()> again);
    void StartGame();

    std::vector<Ptr<stArenaMatchShowData>> listArenaMatchShowData;
    // m_nRID is above 0 only when an attack is avenged; the opponent is then fixed.
    int nMatchUser = 0, m_nRID = 0;
    bool IsChoiceDeck = false;
    bool m_mayHaveFreePlace = false;  // the player has said so of this team, for the next fight
    float m_tLastStartPacketTime = 0;
};

COMPONENT(ZiVuriScreen_Arena_ExploreDeck, MenuScene)
FIELDS(slotDeckInfo_My, slotDeckInfo_Enemy, script_HeroList, m_weekBuff, m_whileFacing, m_whileChoosing,
       m_arrows, button_DefenseDeck, arenaQuest_Panel, m_questCell)
FIELDS(button_StartGame, startCostText, startGameText, list_enemy_teamcolor)
HANDLERS(OnButtin_StartGame, OnButton_ChoiceDeck, OnButton_DeckOK, OnButton_Arrow, OnButton_DefenseDeck)
NEEDS(slotDeckInfo_My, slotDeckInfo_Enemy, script_HeroList, m_weekBuff, arenaQuest_Panel, m_questCell);

void ZiVuriScreen_Arena_ExploreDeck::OnCreate() {
    MenuScene::OnCreate();
    // The cards of both sides carry the week's mark, but only the player's own get a tap handler
    // here.
    for (auto& side : {slotDeckInfo_My, slotDeckInfo_Enemy})
        for (auto& card : side->listHeroDeck) card->updateCardCustomHandler = ArenaWeekBuff::MarkCard;
    for (auto& card : slotDeckInfo_My->listHeroDeck)
        card->slotClickHandler = Safe([this](const Ptr<HeroShowData>& hero) { OnClickHeroHandler(hero); });
}

void ZiVuriScreen_Arena_ExploreDeck::OnEnable() {
    MenuScene::OnEnable();
    Listen(script_HeroList->changed, &MenuScene::Redraw);
    AudioController::PlayEffect("ARENA_efx_vs");
}

void ZiVuriScreen_Arena_ExploreDeck::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    listArenaMatchShowData.clear();
    for (const Value& side : Param<List>(data, 0))
        listArenaMatchShowData.push_back(side.As<Ptr<stArenaMatchShowData>>());
    // A negative index becomes 0, the own defence; one that is too large is caught in Draw.
    nMatchUser = std::max(Param(data, 1, 0), 0);
    m_nRID = Param(data, 2, 0);
    m_mayHaveFreePlace = false;
    // Counts as a tap, so that the one which opened the screen cannot start the fight as well.
    m_tLastStartPacketTime = LogTime();
    // Comes last because it redraws, and Draw needs the sides, nMatchUser and m_nRID.
    SetChoiceDeck(false);
}

void ZiVuriScreen_Arena_ExploreDeck::OnKeyBack() {
    if (CheckSceneWaitKey()) return;
    // While choosing, the first step back only ends the choice; the next one leaves the screen.
    if (IsChoiceDeck) return SetChoiceDeck(false);
    // Left without a fight, a revenge leads back to the popup it was chosen in.
    if (m_nRID > 0) ArenaMemory::s_isOpenRevengePopup = true;
    MenuScene::OnKeyBack();
}

Team ZiVuriScreen_Arena_ExploreDeck::Attackers() const {
    return IsChoiceDeck ? script_HeroList->Heroes() : OwnArenaTeam(ARENA_ATTACK_DECK_INDEX);
}

void ZiVuriScreen_Arena_ExploreDeck::Draw() {
    // Has to stand before front(), which must not be called on an empty list: without sides, 0 >=
    // 0 closes the screen. A side without a deck list closes it too.
    if (nMatchUser >= std::ssize(listArenaMatchShowData) ||
        !listArenaMatchShowData[static_cast<size_t>(nMatchUser)]->sDeckList) {
        LogWarning(Format("*** Error {0}::ShowDeckData(), null is showData", GetObject().Name()));
        return Close();
    }
    listArenaMatchShowData.front() = stArenaMatchShowData::OfPlayer();  // the defence may have changed above
    slotDeckInfo_My->Show(*listArenaMatchShowData.front());
    // Follows Show, so that the attackers and not the defenders of this side are left on the
    // cards.
    slotDeckInfo_My->ShowTeam(Attackers());
    DrawFacing(*listArenaMatchShowData[static_cast<size_t>(nMatchUser)]);
    m_weekBuff->DrawArenaWeekBuff();
    DrawArenaQuest();
}

void ZiVuriScreen_Arena_ExploreDeck::DrawFacing(const stArenaMatchShowData& side) {
    constexpr int TEST_THE_DEFENCE = 22660, TO_BATTLE = 20159;
    const Color OWN{0.3f, 0.6f, 1, 0.55f}, FOE{1, 0.33f, 0.3f, 0.55f};
    // The own defence gets blue lights, the button to change it and a cost of 0. An opponent costs
    // 1, the ticket that MayAttack looks for.
    bool isOwn = nMatchUser == 0;
    slotDeckInfo_Enemy->Show(side);
    for (auto& light : list_enemy_teamcolor) light->SetColor(isOwn ? OWN : FOE);
    SetUI_ActiveSelf(m_arrows, m_nRID < 1);
    SetUI_ActiveSelf(button_DefenseDeck, isOwn);
    SetUI_Text(startGameText, GetMsg(isOwn ? TEST_THE_DEFENCE : TO_BATTLE));
    SetUI_TextNumber(startCostText, isOwn ? 0 : 1);
    SetUI_ButtonInteractable(button_StartGame, !side.isDisable);
}

void ZiVuriScreen_Arena_ExploreDeck::DrawArenaQuest() {
    constexpr size_t MOST = 3;
    auto missions = UserData::dChallengeMissionDatas->GetArenaQuestList();
    // Can only shorten the list: five missions become three, two stay two, and facing the own
    // defence leaves none.
    missions.resize(nMatchUser == 0 ? 0 : std::min(missions.size(), MOST));
    ShowCells(
        arenaQuest_Panel, m_questCell, missions, [](Object& cell, const Ptr<ChallengeMissionData>& mission) {
            auto quest = DataQuest_Achievement::Instance()->FindResource(mission->nQuestIndex);
            // A mission whose quest is unknown hides its cell instead of showing one without a
            // proper text.
            if (!quest) return cell.SetActive(false);
            // Progress beyond the goal is cut off, so 12 of 10 reads 10/10.
            int progress = std::min(ProgressOf(*quest), mission->nRequire);
            cell.Find("quest_TitleText")
                ->Get<Label>()
                ->SetText(quest->GetChallengeMissionName(mission->nRequire));
            Ref<Slider> gauge = cell.Find("quest_Gauge")->Get<Slider>();
            SetUI_SliderMaxMin(gauge, static_cast<float>(mission->nRequire), 0, static_cast<float>(progress));
            gauge->GetObject().FindIn<Label>()->SetText(
                Format("{0:#,0}/{1:#,0}", progress, mission->nRequire));
        });
}

void ZiVuriScreen_Arena_ExploreDeck::OnButton_Arrow(int step) {
    auto count = static_cast<int>(listArenaMatchShowData.size());
    do {
        // Adding count keeps the sum from going negative: from 0 with step -1 and four sides, (0 -
        // 1 + 4) % 4 is 3. Sides without a deck list are passed over. With steps of one the loop
        // ends at the latest on the side it began with, which has a list, or Draw would have
        // closed the screen.
        nMatchUser = (nMatchUser + step + count) % count;
    } while (!listArenaMatchShowData[static_cast<size_t>(nMatchUser)]->sDeckList);
    Redraw();
}

/// What was changed and not confirmed is dropped.
void ZiVuriScreen_Arena_ExploreDeck::SetChoiceDeck(bool isChoosing) {
    // Set before anything is redrawn, because Attackers chooses its source by it.
    IsChoiceDeck = isChoosing;
    for (auto& part : m_whileFacing) part->SetActive(!isChoosing);
    for (auto& part : m_whileChoosing) part->SetActive(isChoosing);
    if (isChoosing) {
        // The new choice may leave another place free, so the earlier consent no longer holds.
        m_mayHaveFreePlace = false;
        script_HeroList->Open(OwnArenaTeam(ARENA_ATTACK_DECK_INDEX));
    }
    Redraw();
}

void ZiVuriScreen_Arena_ExploreDeck::OnClickHeroHandler(const Ptr<HeroShowData>& hero) {
    // The same tap takes a hero out while choosing and shows the details otherwise.
    if (IsChoiceDeck) return script_HeroList->CallRemove_HeroChoice(hero);
    ShowHeroDetail(hero);
}

static constexpr int NO_ATTACKER_CHOSEN = 20204, NOBODY_DEFENDS = 20792;

/// Who has taken a team with a free place is not asked about it once more when the fight begins.
bool ZiVuriScreen_Arena_ExploreDeck::Confirms(const Team& team, std::function<void()> again) {
    return ConfirmTeam(this, team, AreaModeType::PVPDungeon, m_mayHaveFreePlace,
                       [this, again = std::move(again)] {
                           // Set before `again` runs; the other way round, the new pass would ask
                           // the same question once more.
                           m_mayHaveFreePlace = true;
                           again();
                       });
}

void ZiVuriScreen_Arena_ExploreDeck::OnButton_DeckOK() {
    Team team = Attackers();
    if (!FirstOf(team)) return UIToastMsg::ShowToolTip(GetMsg(NO_ATTACKER_CHOSEN));
    if (!Confirms(team, [this] { OnButton_DeckOK(); })) return;
    PlayStartVoice(team);
    // Stored before choosing ends, since Attackers reads the stored deck from then on. In the
    // reverse order the redraw would show the old team.
    UserData::sCharacterData->mStageDeckData->SetData(DeckOf(team, ARENA_ATTACK_DECK_INDEX));
    SetChoiceDeck(false);
}

void ZiVuriScreen_Arena_ExploreDeck::OnButtin_StartGame() {
    constexpr float DOUBLE_TAP = 0.2f;
    // After a tap at 5.0, one at 5.1 is ignored and one at 5.3 gets through. Ignored taps do not
    // lengthen the wait.
    if (LogTime() < m_tLastStartPacketTime + DOUBLE_TAP) return;
    m_tLastStartPacketTime = LogTime();
    PreLocalStatus::g_SelectStageInfo->UpdateRepeatWarStatus(_tagREPEATWAR_STATUS_TYPE::STOP);
    // Separate from the tap, because a confirmed question calls StartGame again and must not be
    // held up by the double tap check.
    StartGame();
}

void ZiVuriScreen_Arena_ExploreDeck::StartGame() {
    if (CheckDailyDataUpdateGotoLobby()) return;
    Ptr<ArenaMatchUserData> opponent =
        listArenaMatchShowData.at(static_cast<size_t>(nMatchUser))->sArenaMatchUserData;
    // Done ahead of the checks below, so the choice stands even if one of them stops the start; a
    // new pass makes it again.
    ChooseArenaOpponent(opponent, nMatchUser, m_nRID);
    Team team = Attackers();
    Ptr<DeckData> deck = DeckOf(team, ARENA_ATTACK_DECK_INDEX);
    // DeckOf is given just the team and the key, so the slot orders are taken over from the stored
    // deck. Without this, storing the new deck below would lose them.
    deck->SetSlotOrders(UserData::sCharacterData->mStageDeckData->GetData(deck->nKey)->slotOrders);

    // Decided by who the opponent is, not by nMatchUser.
    bool isTest = opponent->nDefenderCSN == UserData::sCharacterData->CSN;
    // A real fight needs an open arena and a ticket, a test needs a defender instead, and both
    // need an attacker. The question about a free place comes last, so that it is put only when
    // nothing else stands in the way, and a test skips it.
    if (!isTest && !ArenaGates::MayAttack()) return;
    if (isTest && !FirstOf(OwnArenaTeam(ARENA_DEFENSE_DECK_INDEX))) return Tell(GetMsg(NOBODY_DEFENDS));
    // After the message the player is taken straight to choosing.
    if (!FirstOf(team)) return Tell(this, GetMsg(NO_ATTACKER_CHOSEN), [this] { SetChoiceDeck(true); });
    if (!isTest && !Confirms(team, [this] { StartGame(); })) return;
    AudioController::PlayEffect("FE_start");
    if (isTest) {
        // A test sends the deck along but neither stores it nor makes a replay header.
        NetworkManager::SendPacket_ArenaStartDefenseTest(*deck);
    } else {
        UserData::sCharacterData->mStageDeckData->SetData(deck);  // the header tells of it
        ReplayData header;
        header.InitRecord(*opponent);
        NetworkManager::SendPacket_ArenaStart(m_nRID, *deck, header);
        // Set once the request is sent, so that the lobby shows the list of revenges again after
        // the fight.
        if (m_nRID > 0) ArenaMemory::s_isOpenRevengePopup = true;
    }
}
