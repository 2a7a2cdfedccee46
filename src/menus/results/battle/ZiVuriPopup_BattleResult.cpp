/*
 * Leads the player from the end of a battle to the next choice. OnSet reads the data into a fresh
 * outcome and MakeObjects resets the popup and draws the first page; WaitResult then opens it to
 * touches. From there OnButtonRetryDrawUI is the hub: each call shows the next piece of news, and
 * closing that window calls it again. When nothing is left, drawRetry brings up the last page or
 * leaves for the screen that suits the mode.
 */
#include "menus/results/battle/ZiVuriPopup_BattleResult.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/main/DataMain_Config.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/device/Device.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/AudioController.h"
#include "framework/StageChecks.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/scenes/TutorialGate.h"
#include "framework/settings/UserPrefs.h"
#include "menus/results/ResultExits.h"
#include "menus/results/battle/RepeatLoop.h"
#include "menus/results/battle/RepeatRules.h"
#include "menus/results/battle/ResultArena.h"
#include "menus/results/battle/ResultLevelUp.h"
#include "menus/results/battle/ResultRetry.h"
#include "menus/results/battle/ResultScene.h"
#include "menus/results/battle/ResultTeam.h"
#include "menus/results/report/BattleReports.h"
#include "menus/shared/Replies.h"
#include "menus/shared/cells/SlotBuffIconCard.h"
#include "net/Tuning.h"
#include "net/requests/stage/TowerRequests.h"
#include "net/wire/PacketProtocol.h"
#include "state/Defaults.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/item/ItemStore.h"
#include "state/stage/RiftDungeonData.h"
#include "state/stage/StageStore.h"
#include "state/stage/TowerStageClearDeckUserData.h"
#include "state/stage/TowerStageData.h"
#include "util/item/GetItemPopups.h"

using PreLocalStatus::g_SelectStageInfo;
using UtilFunction::SetUI_ActiveSelf;

COMPONENT(ZiVuriPopup_BattleResult, MenuScene)
FIELDS(loop, retry, levelUp, m_scene, m_team, m_arena, ParentPanel, TouchText, m_hint, TopSpace_Panel,
       objTowerModeButtons, objHomeButtons, objChatButtons, m_BattleReportButton, ui_BuffEventBtn)
HANDLERS(OnTouch, OnButtonChat, OnButtonBattleReport, OnButtonClearTowerDeck, OnButtonHome, OnButtonWorld,
         OnButtonStageList)
NEEDS(loop, retry, levelUp, m_scene, m_team, m_arena, m_hint);

void ZiVuriPopup_BattleResult::OnCreate() {
    using enum PacketProtocol::EINTERCLIENT;
    MenuScene::OnCreate();
    // The buffs can be opened only once the last page has been reached, and not when a new day has
    // begun.
    ui_BuffEventBtn->mayOpen = [this] { return m_bDrawRetryUI && !ResultExits::IsNewDay(); };
    OnReply(this, {IC_ItemUse, IC_ItemBuy, IC_MailTakeGift}, &ZiVuriPopup_BattleResult::DrawBuffs);
    // The three parts call back into this popup, so they get their pointer here, before any result
    // is drawn.
    loop->screen = retry->screen = levelUp->screen = this;
    OnReply(this, IC_TowerMode_Normal_Clear_Deck, &ZiVuriPopup_BattleResult::ShowClearDecks);
}

void ZiVuriPopup_BattleResult::OnEnable() {
    // Whatever time scale was set before, the result runs at normal speed.
    Clock::SetTimeScale(1);
    MenuScene::OnEnable();
    // The panel is there until the stage named by the tuning value is cleared. A value below 1
    // turns it off.
    int lesson = Tuning("c_tutorial_home_btn_move");
    SetUI_ActiveSelf(TopSpace_Panel, lesson >= 1 && !UtilFunction::CheckGame_StageClear(lesson, 0));
}

/// Of the adventure, and of the dungeons that are always open.
static bool IsOfferedAgainAtHome(int stage) {
    // For example, 299999 and 400000 pass, while 300000 and 500000 do not.
    return stage < 300000 || (stage >= 400000 && stage < 500000);
}

void ZiVuriPopup_BattleResult::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    // This makes the new outcome, so it has to run before Outcome() is used below.
    Read(data);
    BattleOutcome& outcome = Outcome();
    if (RepeatRules::IsRunning())
        for (auto* heroes : {&outcome.m_lHeroRewardInventory, &outcome.m_lFirstClearHeroRewardInventory})
            for (auto& hero : *heroes) UserData::lRepeatWarRewardDatas->AddData(hero->Clone());
    // By now a repeat run has added clones of the won heroes to its own list, so that list does
    // not share objects with this outcome.
    SSSceneManager::Audio_Destroy();
    MakeObjects();
    if (outcome.stage && outcome.IsWin() && IsOfferedAgainAtHome(outcome.StageIndex()))
        UserPrefs::PreSetInt("UserPrefs_Lobby_StageAgain", outcome.StageIndex());
}

void ZiVuriPopup_BattleResult::Read(const Value& data) {
    m_outcome = New<BattleOutcome>();
    BattleOutcome& outcome = Outcome();
    // Reads the fields by position, with the present value of each handed to Param as well. The
    // fold runs from left to right, so the order of the arguments below is the order in the data:
    // the battle result is at 0, bLevelUp at 7 and the battle report at 11. A new field must go to
    // the same place on both sides.
    auto takeAll = [&, place = size_t(0)](auto&... fields) mutable {
        ((fields = Param(data, place++, fields)), ...);
    };
    // The data may also be a bare result type. Then only eResult is set, and the other fields stay
    // as the new outcome made them.
    if (data.Is<_tagGAME_RESULT_TYPE>())
        outcome.sBattleResultData->eResult = data.As<_tagGAME_RESULT_TYPE>();
    else
        takeAll(outcome.sBattleResultData, outcome.lListIngameDropRewardDatas,
                outcome.lListStageResultRewardDatas, outcome.dAddHeroDatas,
                outcome.lListFirstClearRewardDatas, outcome.dFirstClearRewardAddHeroDatas,
                outcome.sStageClearGrade, outcome.bLevelUp, outcome.bStageMissionClear,
                outcome.m_nRewardArenaStar, outcome.m_sArenaReportData, outcome.m_sBattleReportData);
    outcome.Prepare();
}

void ZiVuriPopup_BattleResult::MakeObjects() {
    BattleOutcome& outcome = Outcome();
    // A routine left from an earlier result could otherwise open the popup to touches while this
    // one is still coming in.
    StopAllRoutines();
    waiting = Waiting::NOTHING;
    // Cleared before SetTouchValid, which picks its hint by this flag.
    m_bDrawRetryUI = false;
    isOpenRiftBroadCast = true;
    SetTouchValid(false);
    for (Element part : {Element(objHomeButtons), Element(objChatButtons), Element(levelUp)})
        SetUI_ActiveSelf(part, false);
    retry->Begin();
    loop->Begin();
    bool isDefenceTest = m_arena->ArenaDefenseTestResultUI(m_outcome);
    SetUI_ActiveSelf(ParentPanel, !isDefenceTest);
    // A defence test has no scene, team or last page here. WaitResult is not started either, so
    // touches stay off.
    if (isDefenceTest) return;

    m_scene->Show(outcome);
    // Takes the outcome as non-const: the team page notes in it who has reached the highest level.
    m_team->Show(outcome);
    DrawBuffs();
    // Decks of other players are offered only after a defeat, in the element dungeon or in a tower
    // area of difficulty 0.
    bool hasClearDecks = outcome.Mode() == AreaModeType::ElementDungeon ||
                         (outcome.IsTower() && outcome.area->excelData.difficulty == 0);
    SetUI_ActiveSelf(objTowerModeButtons, hasClearDecks && !outcome.IsWin());
    SetUI_ActiveSelf(m_BattleReportButton, HasBattleReport(outcome.Mode()));
    StartLasting(WaitResult());
}

void ZiVuriPopup_BattleResult::DrawBuffs() {
    ui_BuffEventBtn->SetData(true);
}

Routine ZiVuriPopup_BattleResult::WaitResult() {
    constexpr float ENTRANCE = 1.2f, TIME_TO_READ = 1.5f;
    co_await Seconds(ENTRANCE);
    // A repeat run keeps the page for 2.7 s in all before going on; otherwise touches open after
    // 1.2 s.
    if (RepeatRules::IsRunning()) co_await Seconds(TIME_TO_READ);
    SetTouchValid(true);
    waiting = Waiting::TEAM;
}

void ZiVuriPopup_BattleResult::SetTouchValid(bool isValid) {
    isValidTryTouch = isValid;
    m_hint->SetText(ResManagerMessage::GetMsg(m_bDrawRetryUI ? "Result_TouchBack" : "Result_Touch"));
    SetUI_ActiveSelf(TouchText, isValid);
}

// drawRetry turns touches off. This turns them on again for the two modes named here and leaves
// the others as they are.
void ZiVuriPopup_BattleResult::SetTowerModeValidTouch() {
    if (Outcome().IsTower() || Outcome().Mode() == AreaModeType::ElementDungeon) SetTouchValid(true);
}

// What the battle has brought

void ZiVuriPopup_BattleResult::OnTouch() {
    if (!CheckSceneWaitKey()) OnButtonRetryDrawUI();
}

void ZiVuriPopup_BattleResult::OnButtonRetryDrawUI() {
    // Touches and closing windows both arrive here, so this check also holds back the chain while
    // the popup is not ready.
    if (!isValidTryTouch) return;
    waiting = Waiting::NOTHING;
    // The flag is cleared as it is read, so the next call passes on to the rewards. The team page
    // has already used it by then.
    if (std::exchange(Outcome().bLevelUp, false)) return levelUp->Show();
    // The first step that returns true ends the chain for this call, so one window opens at a time
    // and the order here is the order the player sees. The arena has only the mini game.
    bool isShown = Outcome().Mode() == AreaModeType::PVPDungeon
                       ? ShowMiniGame()
                       : ShowRewards() || ShowOpenedPlace() || ShowMiniGame() || ShowFoundRift();
    if (!isShown) drawRetry();
}

// Closing the window calls the hub again. A step that uses this must see its news gone by then, or
// the same window comes back.
void ZiVuriPopup_BattleResult::ShowFirst(const std::string& popup, const Value& data) {
    SSSceneManager::PopUp(popup, data, {}, Safe([this](SSController&) { OnButtonRetryDrawUI(); }));
}

// These are the causes for the steps after ShowRewards. A new step in the chain belongs here too,
// or the rewards may lose their window although the last page does not follow at once.
static bool HasNewsAfterRewards() {
    return g_SelectStageInfo->Open_Next_AreaID > 0 || g_SelectStageInfo->Open_Contents_Mode > 0 ||
           UserData::sCharacterData->sMinGameData->nMiniGameRewardID > 0 ||
           UserData::m_sFindRiftDungeonData->AreaIndex > 0;
}

/// The last page lists them. If that comes next, only a reward worth a closer look has a window before it.
bool ZiVuriPopup_BattleResult::ShowRewards() {
    const ListInventoryDatas& won = *Outcome().lListStageResultRewardDatas;
    if (won.Datas.empty()) return false;
    // Returning false leaves the rewards in the outcome and lets the chain go on.
    if (Outcome().HasLastPage() && Outcome().BestOf(won).IsNone() && !HasNewsAfterRewards()) return false;
    // An empty list takes their place, so the next call finds nothing to show. The local pointer
    // keeps the old list alive for the popup.
    auto rewards = std::exchange(Outcome().lListStageResultRewardDatas, New<ListInventoryDatas>());
    ShowFirst("ZiVuriPopup_GetItems", List{rewards, ResManagerMessage::GetMsg(YOU_HAVE_RECEIVED), Value(),
                                           Outcome().BestOf(*rewards), true});
    return true;
}

bool ZiVuriPopup_BattleResult::ShowOpenedPlace() {
    constexpr int FIRST_AREA_WITH_STORY = 2, LAST_AREA_WITH_STORY = 14;
    PreLocalStatus::SelectStageInfo& opened = *g_SelectStageInfo;
    std::string story;
    if (opened.Open_Next_AreaID >= FIRST_AREA_WITH_STORY && opened.Open_Next_AreaID <= LAST_AREA_WITH_STORY) {
        // Area 5 gives "TutorialStory_Open_Area5", and the id becomes 0. If a mode has been opened
        // as well, it stays noted and has its turn on the next call.
        story = Format("TutorialStory_Open_Area{0}", std::exchange(opened.Open_Next_AreaID, 0));
        auto rifts = FindRowOf<DataStage_AreaBase>(_tagDEFAULT::RIFT_DUNGEON_ROOT_INDEX);
        // The stage just played is the one that opens the rifts. The flag goes to the window of a
        // rift found in the same battle, which comes later in the chain.
        if (rifts && rifts->excelData.prev_stage == Outcome().StageIndex()) isOpenRiftBroadCast = false;
    } else if (opened.Open_Contents_Mode >= 1) {
        story = Format("UIFX_Open_Contents_{0}", std::exchange(opened.Open_Contents_Mode, 0));
    } else {
        return false;
    }
    AudioController::PlayEffect("POPUP_open_area");
    ShowFirst("ZiVuriPopup_TutorialStory", List{story, Value()});
    return true;
}

bool ZiVuriPopup_BattleResult::ShowMiniGame() {
    // The id is only read here; the chain moves past this step once it is below 1.
    if (UserData::sCharacterData->sMinGameData->nMiniGameRewardID < 1) return false;
    ShowFirst("ZiVuriPopup_MiniGame_ElementalMatching");
    return true;
}

bool ZiVuriPopup_BattleResult::ShowFoundRift() {
    static constexpr char RIFT[] = "ZiVuriPopup_OpenRiftDungeon";
    RiftDungeonData& rift = *UserData::m_sFindRiftDungeonData;
    if (rift.AreaIndex < 1) return false;
    // Both are taken out before any window opens, so the same rift is not announced twice.
    int area = std::exchange(rift.AreaIndex, 0), serial = std::exchange(rift.RID, 0);
    List shown{area, rift.FinderCSN,      rift.FinderName, serial, rift.RunoutTime,
               true, isOpenRiftBroadCast, false,           Value()};
    // Outside a repeat run the last page is drawn first and the rift opens over it. No callback is
    // needed, as the chain has already ended.
    if (!RepeatRules::IsRunning()) {
        drawRetry();
        SSSceneManager::PopUp(RIFT, shown);
        return true;
    }
    // During a repeat run the rift is noted in the outcome, and the window goes through ShowFirst
    // so that the chain continues when it closes.
    Outcome().m_nRepeatWarCheckOpenRiftDungeon = area;
    Outcome().m_nRepeatWarCheckOpenRiftRID = serial;
    if (g_SelectStageInfo->sRepeatWarSettingData->nRiftAlarm > 0) StartRoutine(RiftAlarm());
    ShowFirst(RIFT, shown);
    return true;
}

Routine ZiVuriPopup_BattleResult::RiftAlarm() {
    constexpr int MOST_ECHOES = 3;
    Device::Vibrate();
    // The first vibration always happens and the echoes come on top. A tuned count of 5 is cut to
    // 3, which makes 4 in all; 0 leaves just the one.
    int echoes = std::min(MOST_ECHOES, Tuning("c_add_vibration_count"));
    for (; echoes > 0; echoes--) {
        co_await Seconds(static_cast<float>(DataMain_Config::GetConfigValue("c_add_vibration_interval")));
        Device::Vibrate();
    }
}

// How to go on

void ZiVuriPopup_BattleResult::drawRetry() {
    using enum AreaModeType;
    constexpr int LESSON_OF_THE_CHAT = 50718;
    // This runs before m_bDrawRetryUI is set, so on the first visit the hint is still the one for
    // going on. The hint for going back appears when SetTouchValid runs again.
    SetTouchValid(false);
    waiting = Waiting::RETRY;
    m_bDrawRetryUI = true;
    loop->UpdateRepeatBtn();
    TutorialGate::CheckTutorial(SCENE, *this);
    if (Outcome().area) g_SelectStageInfo->nAreaIndex = Outcome().area->excelData.area_index;
    // The last page takes the place of the team. Without one, the team stays in view until the
    // mode below decides where to go.
    if (Outcome().HasLastPage()) {
        SetUI_ActiveSelf(m_team, false);
        retry->Show();
        SetUI_ActiveSelf(objChatButtons, TutorialGate::IsTutorialComplete(LESSON_OF_THE_CHAT));
    }
    switch (Outcome().Mode()) {
        case TowerDungeon:
            // A repeat run in the tower stays on this page, without the home buttons.
            if (!RepeatRules::IsRunning()) ResultExits::ToTowerStages();
            return;
        case ElementDungeon:
            return ResultExits::ToTowerStages();
        case GuildDungeon:
            return ResultExits::ToGuildDungeon();
        case Guild_Raid:
            return ResultExits::ToHome();
        case PVPDungeon:
            return m_arena->ShowPoints(m_outcome);
        default:
            break;
    }
    // Reached only by modes without an exit of their own. It also brings the back key to life,
    // since OnKeyBack looks at these buttons.
    SetUI_ActiveSelf(objHomeButtons, true);
}

void ZiVuriPopup_BattleResult::OnButtonChat() {
    static constexpr char CHAT[] = "ZiVuriPopup_Chatting";
    if (RepeatRules::TellIfRunning()) return;
    // The button works both ways: it closes the chat if that is open.
    SSSceneManager::IsSceneActive(CHAT) ? SSSceneManager::CheckSceneClose(CHAT) : SSSceneManager::PopUp(CHAT);
}

void ZiVuriPopup_BattleResult::OnButtonBattleReport() {
    if (!CheckSceneWaitKey()) ShowBattleReport(Outcome().Mode(), Outcome().m_sBattleReportData);
}

void ZiVuriPopup_BattleResult::OnButtonClearTowerDeck() {
    const BattleOutcome& outcome = Outcome();
    if (!outcome.area || CheckSceneWaitKey()) return;
    // The meaning of the key depends on the mode: the tower sends its current month plus 1, the
    // other mode the area of the stage. The answer arrives in ShowClearDecks through the reply set
    // up in OnCreate.
    int key =
        outcome.IsTower() ? UserData::sTowerStageData->nTowerCurrentMonth + 1 : outcome.stage->excelData.area;
    NetworkManager::SendPacket_TowerModeNormalClearDeck(key, outcome.StageIndex());
}

void ZiVuriPopup_BattleResult::ShowClearDecks() {
    constexpr int PAGE_OF_DECKS = 1;
    // Read from the store when the reply comes, not kept from the request.
    Ptr<TowerStageClearDeckUserDatas> decks = UserData::lTowerStageClearDeckUserData;
    SSSceneManager::PopUp("ZiVuriPopup_TowerStageInfo",
                          List{Value(), Outcome().StageIndex(), decks, PAGE_OF_DECKS});
}

void ZiVuriPopup_BattleResult::OnButtonHome() {
    if (!CheckSceneWaitKey()) ResultExits::ToHome();
}

void ZiVuriPopup_BattleResult::OnButtonWorld() {
    if (!CheckSceneWaitKey() && !ResultExits::IsNewDay()) ResultExits::ToWorldMap();
}

void ZiVuriPopup_BattleResult::OnButtonStageList() {
    // The list needs an area to open, so a result without one ignores the button.
    if (CheckSceneWaitKey() || !Outcome().area || ResultExits::IsNewDay()) return;
    ResultExits::ToStageList(*Outcome().area);
}

void ZiVuriPopup_BattleResult::OnKeyBack() {
    // The back key does the same as the world button, including its checks, but only while the
    // home buttons are shown and no repeat run is going.
    if (UtilFunction::GetUI_ActiveSelf(objHomeButtons) && !RepeatRules::IsRunning()) OnButtonWorld();
}
