/*
 * Runs the screen before a battle: what is fought, against whom, at what price and with how many
 * tries left. OnSet builds the plan from the stage and the rift, then has TeamSlots and
 * EnemyLineUp, which sit on the same object, set up the two sides. Draw and its helpers read
 * nearly everything from that plan, so it must be set first; without an area the screen closes.
 * The team is kept by TeamSlots, and this class tells it when to store the player's changes:
 * before another battle is set, when practice is switched and on closing.
 */
#include "menus/adventure/start/ZiVuriPopup_Start_Explore.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/stage/AreaModeType.h"
#include "data/stage/DataStage_StageBase.h"
#include "engine/base/Format.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/CanvasGroup.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/adventure/Modes.h"
#include "menus/adventure/Progress.h"
#include "menus/adventure/stages/ZiVuriPopup_Start_Explore_Info.h"
#include "menus/adventure/start/EnemyLineUp.h"
#include "menus/adventure/start/TeamSlots.h"
#include "menus/shared/Replies.h"
#include "net/NetworkManager.h"
#include "net/Tuning.h"
#include "net/requests/stage/StageRequests.h"
#include "net/wire/PacketProtocol.h"
#include "state/Defaults.h"
#include "state/UserData.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/RequestTimes.h"
#include "state/account/UserInfo.h"
#include "state/arena/ArenaMatchUserData.h"
#include "state/arena/ArenaStore.h"
#include "state/event/GMEventData.h"
#include "state/guild/GuildDungeonData.h"
#include "state/guild/GuildPVPUserData.h"
#include "state/guild/GuildStore.h"
#include "state/stage/PreLocalStatus.h"
#include "ui/overlays/UIToastMsg.h"
#include "util/guild/GuildRaidBoss.h"
#include "util/stage/FloorText.h"
#include "util/stage/StageQueries.h"

using namespace UtilFunction;
using enum PacketProtocol::EINTERCLIENT;
using PreLocalStatus::g_SelectStageInfo;
using ResManagerMessage::GetMsg;

COMPONENT(ZiVuriPopup_Start_Explore, MenuScene)
FIELDS(StageText, StartButtonText, MyteamName, OtherTeamName, RepeatWarBtnText, costText, eventCostText,
       enterCountText, FriendHelpEmptyMessage)
FIELDS(costIcon, m_landscape, startCostPanel, eventArrow, eventMarker, PracticeBtn, PracticeCheck, helpButton,
       m_infoButton, m_infoPanel)
FIELDS(m_helpers, friendHelpItemListEmpty, guildPvpTowerList, RepeatWarBtn, m_info)
HANDLERS(OnClickHelp, OnClickInfo, OnButton_Pratice)
NEEDS(RepeatWarBtn, m_info, m_infoPanel, costText, m_landscape);

using enum AreaModeType;

namespace {

// The initial values serve the modes for which LookOf sets nothing of its own.
struct LookOfMode {
    const char *topBar = "", *music = "bgm_ready", *price = "Money_Energy";
};

// Needs a plan with an area, which OnSet and Draw check before calling it.
LookOfMode LookOf(const StartPlan& plan) {
    LookOfMode look;
    if (plan.Is(PVPDungeon)) look = {"_PVP", "bgm_ready", "Ticket_Arena"};
    if (plan.Is(BossRaidDungeon)) look = {"_BossRaid", "bgm_conquistador_bridge", "Ticket_BossRaid"};
    if (plan.Is(Guild_Raid)) look = {"_GuildRaid", "bgm_labyrinth_hero_pick", "Ticket_GuildRaid"};
    // Comes last, so that music set for the area replaces that of the mode; without any, the
    // mode's music stays.
    look.music = Adventure::MusicOfFeast(plan.m_sAreaBase->excelData.area_index).value_or(look.music);
    return look;
}

}  // namespace

void ZiVuriPopup_Start_Explore::OnCreate() {
    MenuScene::OnCreate();
    OnReply(this, {IC_ItemUse, IC_ItemBuy, IC_MailTakeGift}, &MenuScene::Redraw);
}

void ZiVuriPopup_Start_Explore::OnEnable() {
    MenuScene::OnEnable();
    // Showing this screen ends a running series, so a new one has to be started after this point
    // or it would be stopped at once.
    g_SelectStageInfo->UpdateRepeatWarStatus(_tagREPEATWAR_STATUS_TYPE::STOP);
}

void ZiVuriPopup_Start_Explore::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    // Must stay ahead of the new plan: the team in the slots still belongs to the battle set
    // before.
    GetObject().Get<TeamSlots>()->LocalSaveDeck();  // a way off may have led here again, to another battle
    // Parameters that are not given fall back to the stage and rift selected globally.
    plan = StartPlan(Param<int>(data, 0, g_SelectStageInfo->nStageIndex),
                     Param(data, 1, g_SelectStageInfo->nRID));
    m_infoPanel->SetActive(false);
    // Stops before anything reads the area; Draw closes the screen in the same case.
    if (!plan.m_sAreaBase) return;

    ShowTopBar(LookOf(plan).topBar);
    SSSceneManager::Audio_PlayMusic(LookOf(plan).music);
    // A guild war starts with the tower in the first slot of the stored attack deck, which must be
    // loaded by now.
    if (plan.Is(Guild_PVP_Dungeon))
        m_nUseTowerIndex = UserData::sMyGuildPVPUserData->mGuildPVPDeckData
                               ->GetData(_tagDEFAULT::GUILD_PVP_ATTACK_DECK_INDEX)
                               ->aSlotTowerID[0];
    // Open gets no arguments, so the plan must be complete before this call.
    GetObject().Get<TeamSlots>()->Open();
    GetObject().Get<EnemyLineUp>()->Show(plan);
    // The list of helpers is requested only for a mode that takes them, and only while the refresh
    // value is above 0.
    if (plan.TakesHelpers() && UserData::m_RefreshFriendHero > 0) NetworkManager::SendPacket_FriendHeroList();
}

void ZiVuriPopup_Start_Explore::Draw() {
    if (!plan.m_sAreaBase) return Close();
    // The bar is set again with every draw, while the music is started in OnSet alone, so a redraw
    // leaves it playing.
    ShowTopBar(LookOf(plan).topBar);
    // SetSprite tells whether it found the picture; an area without a usable one gets the plain
    // landscape.
    if (!m_landscape->SetSprite(plan.m_sAreaBase->excelData.area_bg_img_prefab))
        m_landscape->SetSprite("Land_Plain");
    SetUI_Text(StageText, Title());
    DrawNames();
    DrawCost();
    DrawEntries();
    DrawSidePanel();
    GetObject().Get<TeamSlots>()->DrawLists();

    constexpr int REPEAT = 21272, CLIMB = 22416;
    // Two separate questions: a mode that can't be repeated hides the button, while one that could
    // be but is refused for now keeps it, dimmed.
    bool canBeRepeated = checkRepeatWarMode(plan.m_sAreaBase);
    SetUI_ActiveSelf(RepeatWarBtn, canBeRepeated);
    RepeatWarBtn->SetAlpha(canBeRepeated && plan.RepeatRefusal() ? 0.45f : 1);  // a tap still tells why
    SetUI_Text(RepeatWarBtnText, GetMsg(plan.Is(TowerDungeon) ? CLIMB : REPEAT));
    // A raid has the practice button in place of help. The info button is missing both in raids
    // and in battles against a player.
    SetUI_ActiveSelf(PracticeBtn, plan.IsRaid());
    SetUI_ActiveSelf(PracticeCheck, plan.m_bPracticeGame);
    SetUI_ActiveSelf(helpButton, !plan.IsRaid());
    SetUI_ActiveSelf(m_infoButton, !plan.IsRaid() && !plan.IsAgainstPlayer());
    SetUI_ButtonText(m_infoButton->Get<Button>(),
                     GetMsg(plan.Is(Explore) ? "Start_StarsAndDrops" : "Start_GoalAndDrops"));
}

// The order of the cases matters. The modes with a title of their own return first, and what is
// left gets the area's name followed by a place. That place is the stage's name, except in towers
// and element dungeons, where it is a floor. A tower without a known floor falls back to the rift
// number.
std::string ZiVuriPopup_Start_Explore::Title() const {
    constexpr int ARENA = 20009, GUILD_WAR = 20354, DEFENSE_TEST = 22660;
    auto& stage = plan.m_sStageBase->excelData;
    auto& area = plan.m_sAreaBase->excelData;
    if (plan.Is(Explore)) return Adventure::TitleOfStoryStage(stage);
    if (plan.Is(PVPDungeon)) return GetMsg(plan.IsDefenseTest() ? DEFENSE_TEST : ARENA);
    if (plan.Is(Guild_PVP_Dungeon)) return GetMsg(GUILD_WAR);
    if (plan.Is(GuildDungeon)) return area.areaname;
    if (plan.IsRaid()) return stage.stagename;
    std::string place = stage.stagename;
    if (plan.Is(TowerDungeon)) place = FloorText(plan.Floor().value_or(plan.m_nRID));
    if (plan.Is(ElementDungeon)) place = FloorText(plan.m_nRID);
    return PlaceText(area.areaname, place);
}

void ZiVuriPopup_Start_Explore::DrawNames() {
    constexpr int ENEMIES = 20160, MY_TEAM = 20161;
    bool isDuel = plan.IsAgainstPlayer();
    const std::string& rival = plan.Is(PVPDungeon) ? UserData::sCurrentBattleMatchUserData->sUserName
                                                   : UserData::sSelectGuildPVPUserData->sUserName;
    // Players choose these names, so marks in them are escaped; otherwise the label would read
    // them as formatting.
    SetUI_Text(MyteamName, isDuel ? EscapeMarks(UserData::sCharacterData->Name) : GetMsg(MY_TEAM));
    SetUI_Text(OtherTeamName, isDuel ? EscapeMarks(rival) : GetMsg(ENEMIES));
}

// The arena and raids cost one ticket, other battles action points. Being free is checked first,
// so a raid in practice shows 0 and not 1. A price event applies to action points alone: the usual
// cost is then dimmed and the plan's cost appears beside it.
void ZiVuriPopup_Start_Explore::DrawCost() {
    bool takesTicket = plan.Is(PVPDungeon) || plan.IsRaid();
    bool isFree = plan.m_bPracticeGame || plan.IsDefenseTest() || plan.IsFree();
    bool isOnSale = !takesTicket && !isFree && ApPriceEvent(plan.m_eAreaMode);
    SetUI_ActiveSelf(startCostPanel,
                     !plan.Is(GuildDungeon) && !plan.Is(Guild_PVP_Dungeon) && !plan.Is(Guild_Raid));
    costIcon->SetSprite(LookOf(plan).price);
    SetUI_TextNumber(costText, isFree ? 0 : takesTicket ? 1 : plan.m_sStageBase->excelData.cost);
    SetUI_TextNumber(eventCostText, plan.Cost());
    costText->SetAlpha(isOnSale ? 0.5f : 1);
    SetUI_ActiveSelf(eventCostText, isOnSale);
    SetUI_ActiveSelf(eventArrow, isOnSale);
    // Reads the state of the cost panel, so it has to follow the line that sets it.
    SetUI_ActiveSelf(eventMarker, isOnSale && GetUI_ActiveSelf(startCostPanel));
}

void ZiVuriPopup_Start_Explore::DrawEntries() {
    constexpr int START = 20159, TRIES_LEFT = 21089, TICKETS_LEFT = 26013;
    auto entries = plan.EntriesOfToday();
    // With a limit on entries the button shows them too, as in "(2/5)" for 2 left of 5; without
    // one it has the plain word.
    SetUI_Text(StartButtonText, entries
                                    ? Format("{0} ({1}/{2})", GetMsg(START), entries->left, entries->limit)
                                    : GetMsg(START));

    std::string left;
    if (plan.Is(GuildDungeon)) {
        auto today = MyGuildDungeonRecord(GuildDungeonWeekday());
        int tries = Tuning("c_guild_dungeon_try_count");
        // The record counts tries used, so they are subtracted: 1 used of 3 leaves 2. No record
        // for today means that none has been used.
        left = GetMsg(TRIES_LEFT, {tries - (today ? today->nEnterCount : 0), tries});
    } else if (plan.Is(Guild_PVP_Dungeon)) {
        // Unlike the guild dungeon's record, this number is shown as the tries left, without
        // subtracting.
        left = GetMsg(TRIES_LEFT, {UserData::sMyGuildPVPUserData->nGuildPVPAttackCount,
                                   Tuning("c_guildwar_attackcount")});
    } else if (plan.Is(Guild_Raid)) {
        int most = GuildRaidTicketsOfDay();
        left = GetMsg(TICKETS_LEFT, {UserData::myUserInfo->MyPoint_GuildRaidTicket, most});
    }
    // Written in every mode, so that the count of an earlier battle does not linger.
    SetUI_Text(enterCountText, left);
}

/// The helpers, or why there are none; in a guild war the towers.
void ZiVuriPopup_Start_Explore::DrawSidePanel() {
    constexpr int NO_HELPERS_IN = 20739, NO_HELPERS_IN_ARENA = 20794;
    SetUI_ActiveSelf(m_helpers, plan.TakesHelpers());
    SetUI_ActiveSelf(guildPvpTowerList, plan.Is(Guild_PVP_Dungeon));
    // The message appears just when neither the helpers nor the guild war's towers do.
    SetUI_ActiveSelf(friendHelpItemListEmpty, !plan.TakesHelpers() && !plan.Is(Guild_PVP_Dungeon));
    SetUI_Text(FriendHelpEmptyMessage, plan.Is(PVPDungeon)
                                           ? GetMsg(NO_HELPERS_IN_ARENA)
                                           : GetMsg(NO_HELPERS_IN, {plan.m_sAreaBase->excelData.areaname}));
}

// The key closes the innermost thing first: with the info panel open it hides that, and the next
// press leaves the screen.
void ZiVuriPopup_Start_Explore::OnKeyBack() {
    if (CheckSceneWaitKey()) return;
    if (m_infoPanel->ActiveSelf()) return OnClickInfo();
    MenuScene::OnKeyBack();
}

void ZiVuriPopup_Start_Explore::OnClosed() {
    GetObject().Get<TeamSlots>()->LocalSaveDeck();
}

void ZiVuriPopup_Start_Explore::OnClickHelp() {
    SSSceneManager::PopUp("ZiVuriPopup_IngameTip", List{plan.m_nStageIndex});
}

// One tap opens the panel and the next closes it; OnKeyBack relies on this to close it. The
// contents are drawn for the current stage each time, as the plan may have changed since.
void ZiVuriPopup_Start_Explore::OnClickInfo() {
    m_infoPanel->SetActive(!m_infoPanel->ActiveSelf());
    m_info->DrawUI(plan.m_nStageIndex);
}

void ZiVuriPopup_Start_Explore::OnButton_Pratice() {
    constexpr int PRACTICE_IS_ON = 93620, PRACTICE_IS_OFF = 93621;
    if (Adventure::MustGoHome() || !plan.IsRaid()) return;
    // Both copies must change together: the plan drives this screen, while g_SelectStageInfo
    // carries the choice beyond it.
    g_SelectStageInfo->bPracticeGame = plan.m_bPracticeGame = !plan.m_bPracticeGame;
    UIToastMsg::ShowToolTip(GetMsg(plan.m_bPracticeGame ? PRACTICE_IS_ON : PRACTICE_IS_OFF));
    auto team = GetObject().Get<TeamSlots>();
    // Storing comes first, because UpdateMyDeck fills the slots from the stored deck and would
    // otherwise discard the player's changes. Redraw follows, so that the lists and the price
    // match the new state.
    team->LocalSaveDeck();
    team->UpdateMyDeck();
    Redraw();
}
