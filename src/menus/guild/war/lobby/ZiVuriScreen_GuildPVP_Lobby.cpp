/*
 * Runs the lobby of the guild war: it follows the phase, draws the forts of one side and leads
 * from a fort to its details. OnSet reads the phase, chooses the side, hands the news to the
 * scoreboard and may offer to go on with a battle that was cut off. After that OnUpdate looks at
 * the clock, and ShowTimer notices when the phase changes, switches the map and asks for fresh
 * data. Replies come in through OnWarChanged, and everything on screen is rebuilt in Draw from the
 * shared war data, eGuildPVPStatus and currentWarSlotType.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/guild/DataGuild_Guild_War_MapTheme.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/ScrollView.h"
#include "framework/AudioController.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "menus/guild/GuildRules.h"
#include "menus/guild/war/WarBanner.h"
#include "menus/guild/war/WarRules.h"
#include "menus/guild/war/lobby/SelectGuildPVPCard.h"
#include "menus/guild/war/lobby/WarScoreboard.h"
#include "menus/shared/Cells.h"
#include "menus/shared/MenuScene.h"
#include "net/Tuning.h"
#include "net/WhenFree.h"
#include "net/requests/guild/GuildWarRequests.h"
#include "net/wire/PacketProtocol.h"
#include "state/Defaults.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/guild/GuildPVPUserData.h"
#include "state/guild/GuildStore.h"
#include "state/hero/DeckData.h"
#include "state/stage/PreLocalStatus.h"
#include "ui/overlays/UIToastMsg.h"
#include "ui/popups/Ask.h"

using ResManagerMessage::GetMsg;
using namespace UtilFunction;
using enum _tagGUILDPVPSTATUS;

/// The war: its phase, both scores, and a map with the forts of one side.
class ZiVuriScreen_GuildPVP_Lobby : public MenuScene {
public:
    void OnCreate() override;
    void OnSet(const Value& data) override;
    void OnUpdate() override;

protected:
    void Draw() override;
    void OnClick_ButtonStart();
    void OnClick_ButtonDefense() { WarRules::OpenOwnDefence(); }
    void OnClick_ButtonReport();
    void OnClick_ButtonSlotType();
    void OnClick_ButtonGuildInfo(int warSlotType) {
        WarRules::ShowGuildInfo(WarRules::GuildOf(warSlotType).nGuildSN);
    }

    Ref<WarBanner> m_own, m_enemy;
    Ref<ScrollView> ui_Scroll_Rect;
    Ref<SelectGuildPVPCard> m_fort;  // the template
    Ref<Object> ui_WaitTimePanel, ui_MyTeamBG, ui_EnemyTeamBG, ui_ChangeTeam_Ani, m_attacks, m_attackMark;
    Ref<Object> ui_ButtonStart, ui_ButtonDefense, ui_ButtonReport, GuildPVPRepeatBtn;
    Ref<Button> ui_ButtonSlotType;
    Ref<Image> ui_ButtonSlotTypeImage;
    Ref<Label> ui_WaitTimeText, ui_GuildStatusText;

private:
    void ShowTimer();
    void ShowStatus();
    void MakeGuildData();
    void ScrollToFort(int index);
    void ShowUsualSide();
    void OnWarChanged();
    void CallbackClickItem(const SelectGuildWorldShowData& showData);
    void CheckCrashGuildPVP();
    // Counts on the order of the statuses: the phases after WAR have both sides too.
    bool HasBothSides() const { return eGuildPVPStatus >= WAR; }
    // The player's data count only if they bear the key of the guild's present war. Otherwise
    // ShowStatus takes the attacks left as 0, whatever number the data hold.
    bool TakesPart() const {
        return UserData::sMyGuildPVPUserData->nGuildWarKey == UserData::sMyGuildPVPGuildData->nGuildWarKey;
    }

    _tagGUILDPVPSTATUS eGuildPVPStatus = WAIT;
    int currentWarSlotType = WarRules::OWN;
    SelectGuildWorldShowData m_focus;  // the enemy whom the player had best attack, if there is one
    // The second at which the timer was last drawn, so that OnUpdate does its work once a second
    // and not in each frame.
    int m_shownSecond = 0;
    // While false, the next MakeGuildData scrolls to a fort. It is true after that, so later
    // redraws leave the map where the player has moved it.
    bool m_keepsScroll = false;
};

COMPONENT(ZiVuriScreen_GuildPVP_Lobby, MenuScene)
FIELDS(m_own, m_enemy, ui_Scroll_Rect, m_fort, ui_WaitTimePanel, ui_MyTeamBG, ui_EnemyTeamBG,
       ui_ChangeTeam_Ani)
FIELDS(m_attacks, m_attackMark, ui_ButtonStart, ui_ButtonDefense, ui_ButtonReport, GuildPVPRepeatBtn)
FIELDS(ui_ButtonSlotType, ui_ButtonSlotTypeImage, ui_WaitTimeText, ui_GuildStatusText)
HANDLERS(OnClick_ButtonStart, OnClick_ButtonDefense, OnClick_ButtonReport, OnClick_ButtonSlotType,
         OnClick_ButtonGuildInfo)
NEEDS(m_own, m_enemy, ui_Scroll_Rect, m_fort, m_attacks, m_attackMark, ui_ButtonSlotTypeImage);

namespace {

constexpr float MARGIN_OF_MAP = 92;

/// In two rows, turn about.
glm::vec2 PlaceOfFort(int index) {
    // Index 0 lies at x 92 in the row at -88, index 1 at 208 in the row at 88, index 2 at 324 in
    // the first row again.
    constexpr float STEP = 116, ROW = 88;
    return {MARGIN_OF_MAP + STEP * static_cast<float>(index), index % 2 == 0 ? -ROW : ROW};
}

// The theme is looked up by the number of the slot, which counts from 1. A slot without a row in
// the table gets theme 0.
void ChooseMapOfFort(int warSlotNumber) {
    auto theme = FindRowOf<DataGuild_Guild_War_MapTheme>(warSlotNumber);
    PreLocalStatus::g_SelectStageInfo->nGuildWarMapThemeIndex =
        theme ? theme->excelData.guildwar_maptheme_index : 0;
}

}  // namespace

void ZiVuriScreen_GuildPVP_Lobby::OnCreate() {
    using enum PacketProtocol::EINTERCLIENT;
    MenuScene::OnCreate();
    OnReply(this, {IC_EnterGuildPVP, IC_GuildPVP_SyncData}, &ZiVuriScreen_GuildPVP_Lobby::OnWarChanged);
}

void ZiVuriScreen_GuildPVP_Lobby::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    // Set before anything else, because ShowUsualSide and CheckCrashGuildPVP both decide by it. It
    // also keeps ShowTimer from taking the opening for a change of phase.
    eGuildPVPStatus = WarRules::Phase().status;
    ShowUsualSide();
    GetObject().Get<WarScoreboard>()->TakeNews();
    CheckCrashGuildPVP();
}

void ZiVuriScreen_GuildPVP_Lobby::OnUpdate() {
    MenuScene::OnUpdate();
    // Compared for being different rather than later, so the timer is also redrawn if the clock is
    // set back.
    if (m_shownSecond != GetNowGmTimeSecond()) ShowTimer();
}

void ZiVuriScreen_GuildPVP_Lobby::OnWarChanged() {
    // Goes first, since it brings eGuildPVPStatus up to date, by which ShowUsualSide chooses the
    // side.
    ShowTimer();
    ShowUsualSide();
    GetObject().Get<WarScoreboard>()->TakeNews();
}

void ZiVuriScreen_GuildPVP_Lobby::ShowUsualSide() {
    // From WAR on the enemy's forts are the ones to look at; before that the map shows the own
    // side.
    currentWarSlotType = HasBothSides() ? WarRules::ENEMY : WarRules::OWN;
    m_keepsScroll = false;
    Redraw();
}

void ZiVuriScreen_GuildPVP_Lobby::ShowTimer() {
    constexpr int WAR_HAS_BEGUN = 22245;
    m_shownSecond = GetNowGmTimeSecond();
    auto [status, secondsLeft] = WarRules::Phase();
    SetUI_Text(ui_WaitTimeText, GetRemainTimeNumberStr(secondsLeft));
    // Leaves the old status in place, so the change is found again at a later second and acted on
    // once the popups are closed. The time above goes on counting meanwhile.
    if (status == WAIT && SSSceneManager::GetPopUpCount() > 0) return;  // the search would lie over the chat
    // Stores the new status and stops if it is the old one. The rest therefore runs once for each
    // change, and the reply to the request below, which leads back here through OnWarChanged,
    // doesn't cause another request while the phase stays the same.
    if (std::exchange(eGuildPVPStatus, status) == status) return;
    if (status == FIND) return Close();  // the last war is gone
    ShowUsualSide();
    if (status == WAR) UIToastMsg::ShowToolTip(GetMsg(WAR_HAS_BEGUN));
    if (status >= WAR || status == WAIT)  // the scores have moved on, or the next search begins
        NetworkManager::SendWhenFree(*this, NetworkManager::SendPacket_EnterGuildPVP);
}

void ZiVuriScreen_GuildPVP_Lobby::Draw() {
    m_own->Show(WarRules::GuildOf(WarRules::OWN));
    m_enemy->Show(WarRules::GuildOf(WarRules::ENEMY));
    // Must come before ShowStatus, which shows the start button only if m_focus has been filled
    // here.
    MakeGuildData();
    ShowStatus();
    auto scoreboard = GetObject().Get<WarScoreboard>();
    scoreboard->ShowAllKillReward(currentWarSlotType);
    scoreboard->Refresh();
}

void ZiVuriScreen_GuildPVP_Lobby::ShowStatus() {
    constexpr int PREPARING = 22175, FIXING = 22239, TIME_LEFT = 22195, COUNTING = 22240, OVER = 22176;
    // Indexed by the number of the status, so its entries must keep the order of
    // _tagGUILDPVPSTATUS and reach its last value. A 0 means no text and hides the panel.
    constexpr int TEXT_OF_STATUS[] = {0, 0, 0, PREPARING, FIXING, TIME_LEFT, COUNTING, OVER};
    constexpr int TO_ALLIES = 22173, TO_ENEMIES = 22174;
    int text = TEXT_OF_STATUS[static_cast<int>(eGuildPVPStatus)];
    SetUI_ActiveSelf(ui_WaitTimePanel, text != 0);
    if (text != 0) SetUI_Text(ui_GuildStatusText, GetMsg(text));

    int left = TakesPart() ? UserData::sMyGuildPVPUserData->nGuildPVPAttackCount : 0;
    // With two attacks left, the marks 0 and 1 are lit and the others are not.
    Cells::Show(m_attacks, m_attackMark, Tuning("c_guildwar_attackcount"),
                [left](Object& mark, int index) { mark.Find("Lit")->SetActive(index < left); });
    m_attacks->SetActive(eGuildPVPStatus == WAR);

    bool showsEnemy = currentWarSlotType == WarRules::ENEMY;
    SetUI_ActiveSelf(ui_MyTeamBG, !showsEnemy);
    SetUI_ActiveSelf(ui_EnemyTeamBG, showsEnemy);
    // There is another side to switch to only once both have been matched and the war has begun.
    SetUI_ActiveSelf(ui_ButtonSlotType, HasBothSides());
    SetUI_ButtonText(ui_ButtonSlotType, GetMsg(showsEnemy ? TO_ALLIES : TO_ENEMIES));
    ui_ButtonSlotTypeImage->SetSprite(showsEnemy ? "bt_guildwar_ally" : "bt_guildwar_enemy");
    SetUI_ActiveSelf(ui_ButtonReport, HasBothSides());
    SetUI_ActiveSelf(ui_ButtonDefense, eGuildPVPStatus <= READY);
    // Without a fort to attack, as on the own side's map or outside the war phase, or without
    // attacks left, there is nothing to start.
    SetUI_ActiveSelf(ui_ButtonStart, m_focus.combatant && left > 0);
    SetUI_ActiveSelf(GuildPVPRepeatBtn, HasGuildRank());
}

void ZiVuriScreen_GuildPVP_Lobby::MakeGuildData() {
    const GuildPVPSimpleUserDatas& combatants = WarRules::CombatantsOf(currentWarSlotType);
    auto own = WarRules::CombatantsOf(WarRules::OWN).GetData(UserData::sCharacterData->CSN);
    WarRules::Recommendation best;
    // Advice needs the player's own power to compare with, so one who isn't among the own
    // combatants gets none.
    if (own && eGuildPVPStatus == WAR && currentWarSlotType == WarRules::ENEMY)
        best = WarRules::Recommend(combatants, own->nTotalPower,
                                   Tuning("c_guildwar_recommendtarget_rangepoint"));

    // Emptied first, or the start button would go on pointing to a fort from an earlier draw.
    m_focus = {};
    Ref<Object> map = ui_Scroll_Rect->Content();
    // The place of the last fort and one more margin: three forts need 324 + 92 = 416. An empty
    // list gives the index -1 and a width of 68, still above zero.
    float width = PlaceOfFort(static_cast<int>(combatants.Datas.size()) - 1).x + MARGIN_OF_MAP;
    map->SetSize({width, map->Size().y});
    // With a width of 416 the first fort lies at -208 + 92 = -116 and the third at -208 + 324 =
    // 116, evenly about the middle.
    glm::vec2 left(-width / 2, 0);  // places count from the middle
    ShowCells(map, m_fort, combatants.Datas, [&](SelectGuildPVPCard& card, const auto& combatant, int index) {
        SelectGuildWorldShowData shown{combatant, currentWarSlotType, index + 1,
                                       best.isMarked && index == best.index};
        // Doesn't ask for isMarked, so the start button has its target even when no fort is marked
        // on the map.
        if (index == best.index) m_focus = shown;
        card.SetCardData(shown);
        card.slotClickHandler =
            Safe([this](const SelectGuildWorldShowData& tapped) { CallbackClickItem(tapped); });
        card.GetObject().SetPosition({left + PlaceOfFort(index), 0});
    });
    // Scrolls to the recommended fort, or to the first one if the index is below 0, and only when
    // the side was chosen anew.
    if (!std::exchange(m_keepsScroll, true)) ScrollToFort(std::max(best.index, 0));
}

// Puts the fort in the middle of the view, as a share of the part that doesn't fit. With a view of
// 300 and a map of 1000, the fort at 556 gives (556 - 150) / 700 = 0.58, while the first one at 92
// would give less than 0 and is held at 0. A map that fits is not scrolled, which also avoids
// dividing by zero.
void ZiVuriScreen_GuildPVP_Lobby::ScrollToFort(int index) {
    float view = ui_Scroll_Rect->ViewSize().x, hidden = ui_Scroll_Rect->Content()->Size().x - view;
    ui_Scroll_Rect->SetPosition(
        0, hidden > 0 ? std::clamp((PlaceOfFort(index).x - view / 2) / hidden, 0.f, 1.f) : 0);
}

void ZiVuriScreen_GuildPVP_Lobby::CallbackClickItem(const SelectGuildWorldShowData& showData) {
    constexpr int NO_WAR = 22241;
    const GuildPVPSimpleUserData& tapped = *showData.combatant;
    // A place without a player's number has no details to ask for, so the tap ends without a
    // message.
    if (tapped.nCSN == 0) return;
    if (eGuildPVPStatus <= FIND) return Tell(GetMsg(NO_WAR));
    bool isAlly = showData.warSlotType == WarRules::OWN;
    // Only an enemy's fort sets the theme; a look at an ally leaves the stored one as it was.
    if (!isAlly) ChooseMapOfFort(showData.warSlotNumber);
    const GuildPVPGuildData& own = WarRules::GuildOf(WarRules::OWN);
    // For an ally, guild and war key come from the own guild's data; an enemy's record brings its
    // own.
    NetworkManager::SendPacket_GuildPVPDetailUserInfo(isAlly ? own.nGuildSN : tapped.nGuildSN,
                                                      isAlly ? own.nGuildWarKey : tapped.nGuildKey,
                                                      tapped.nCSN, eGuildPVPStatus, isAlly);
}

void ZiVuriScreen_GuildPVP_Lobby::OnClick_ButtonStart() {
    AudioController::PlayEffect("CLICK_dungeon");
    // Takes the same way as a tap on the recommended fort, so it opens that enemy's details and
    // doesn't start the battle itself.
    if (m_focus.combatant) CallbackClickItem(m_focus);
}

void ZiVuriScreen_GuildPVP_Lobby::OnClick_ButtonSlotType() {
    if (!HasBothSides()) return;
    currentWarSlotType = currentWarSlotType == WarRules::OWN ? WarRules::ENEMY : WarRules::OWN;
    // Lets the other side's map scroll to its own starting fort instead of keeping the position of
    // this one.
    m_keepsScroll = false;
    SetUI_ActiveSelf(ui_ChangeTeam_Ani, true);
    SetUITween_ResetPlay(ui_ChangeTeam_Ani);
    Redraw();
}

void ZiVuriScreen_GuildPVP_Lobby::OnClick_ButtonReport() {
    const GuildPVPGuildData& own = WarRules::GuildOf(WarRules::OWN);
    // If the call returns false, the report is opened here. It gets the side on the map, from
    // which it chooses its first tab.
    if (!NetworkManager::SendPacket_GuildPVPBattleRecord(currentWarSlotType, own.nGuildSN, own.nGuildWarKey,
                                                         false))
        SSSceneManager::PopUp("ZiVuriPopup_GuildPVP_BattleReport", List{currentWarSlotType});
}

/// An attack that was cut off can be taken up again while its target is still held for the player.
void ZiVuriScreen_GuildPVP_Lobby::CheckCrashGuildPVP() {
    constexpr int GO_ON_WITH_BATTLE = 20332;
    auto& enemies = WarRules::CombatantsOf(WarRules::ENEMY).Datas;
    auto held = std::ranges::find_if(enemies, [now = GetNowGmTimeSecond()](auto& enemy) {
        // Once it is free again, the name of its last attacker may still stand there.
        return WarRules::IsPlayer(enemy->nLastOtherAttakerCSN) && now < enemy->nLastOtherAttackerBattleTime;
    });
    // The end of the list must be ruled out before held is read. The limit itself is still
    // allowed: with a limit of 1, a count of 1 asks the player and a count of 2 doesn't.
    if (eGuildPVPStatus != WAR || held == enemies.end() ||
        (*held)->nLastOtherAttackerReTryCount > Tuning("c_guildwar_retry_count"))
        return;

    // Target and slot are copied now, since the answer comes later and the list, with held
    // pointing into it, may have changed by then. The fifth enemy has the index 4 and thus slot 5.
    auto resume = [target = *held, slot = static_cast<int>(held - enemies.begin()) + 1] {
        using namespace _tagDEFAULT;
        auto& decks = *UserData::sMyGuildPVPUserData->mGuildPVPDeckData;
        auto team = UserData::sCharacterData->mStageDeckData->LookAt(GUILD_PVP_STAGE_INDEX);
        // The team is sent under this key, so it has to be set before the request.
        team->nKey = GUILD_PVP_SENT_DECK_INDEX;
        // The theme is stored here as well, because a resumed battle doesn't pass through
        // CallbackClickItem.
        ChooseMapOfFort(slot);
        NetworkManager::SendPacket_GuildPVPStart(
            target->nCSN, *team, decks.GetData(GUILD_PVP_ATTACK_DECK_INDEX)->aSlotTowerID[0], true);
    };
    // Declining isn't just closing the question: it sends a cancellation for the same target.
    auto giveUp = [target = *held] {
        NetworkManager::SendPacket_GuildPVPCancelCrash(target->nCSN, target->nGuildSN, target->nGuildKey);
    };
    AskToDecide(this, GetMsg(GO_ON_WITH_BATTLE), resume, giveUp);
}
