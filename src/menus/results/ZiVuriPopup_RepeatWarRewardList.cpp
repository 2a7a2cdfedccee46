/*
 * Shows what a run of battles has gathered and why it stopped, sells the runes among it, and leads
 * on to the team or the rift. OnSet stores the parameters and Draw turns them into texts and
 * cards, again after each sale's reply. The stop type steers most of it: the reason, the quick
 * button and where that button goes. It also decides whether m_nParam is a stage or a rift's area,
 * so the type has to be known before that number is used.
 */
#include "menus/results/ZiVuriPopup_RepeatWarRewardList.h"

#include "battle/field/GameManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/stage/DataStage_Tower_Floor.h"
#include "data/stage/StageRows.h"
#include "engine/device/Device.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/overlays/UILoadScene.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/values/Callback.h"
#include "menus/results/ResultExits.h"
#include "menus/results/RewardCards.h"
#include "menus/shared/CardList.h"
#include "menus/shared/Replies.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "menus/shared/items/RuneSale.h"
#include "menus/shared/runes/InvenRuneList.h"
#include "net/requests/item/ItemRequests.h"
#include "net/requests/stage/StageRequests.h"
#include "net/wire/PacketProtocol.h"
#include "state/Defaults.h"
#include "state/item/ItemStore.h"
#include "state/stage/StageStore.h"
#include "state/stage/TowerStageData.h"
#include "ui/overlays/UIToastMsg.h"
#include "util/stage/StageEntry.h"

using PreLocalStatus::g_SelectStageInfo;
using ResManagerMessage::GetMsg;
using namespace UtilFunction;

COMPONENT(ZiVuriPopup_RepeatWarRewardList, MenuScene)
FIELDS(m_ListScroll, m_CurrentRepeatCountText, m_DescText, m_QuickText, m_QuickButton, m_invenRuneList)
HANDLERS(OnClickQuick, OnClickFilterButton, OnClickSellButton) NEEDS(m_ListScroll, m_invenRuneList);

/// The player may end a run in the middle of a battle, which is fought out all the same.
static bool IsBattleOn() {
    // A GameManager alone is not enough: once the result popup is active, the battle counts as
    // over.
    return GameManager::GetInstance() && !SSSceneManager::IsSceneActive("ZiVuriPopup_BattleResult");
}

/// Empty unless the run has climbed one.
static Ptr<const DataStage_AreaBase::groupData> TowerOfRun() {
    auto area = AreaOfStage(FindRowOf<DataStage_StageBase>(g_SelectStageInfo->nStageIndex));
    return area && area->eAreaModeType == AreaModeType::TowerDungeon ? area : nullptr;
}

void ZiVuriPopup_RepeatWarRewardList::OnCreate() {
    using enum PacketProtocol::EINTERCLIENT;
    MenuScene::OnCreate();
    OnReply(this, {IC_ItemSell, IC_ItemSellAll}, &MenuScene::Redraw);
}

void ZiVuriPopup_RepeatWarRewardList::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    lInventoryDatas = Param(data, 0, New<RepeatWarListInventoryDatas>());
    // Place 1 is not read. The count shown is the sum of places 2 and 3, so 7 won and 2 not won
    // make 9.
    nRepeatWinCount = Param<int>(data, 2);
    nRepeatLoseCount = Param<int>(data, 3);
    eRewardType = Param<_tagREPEATWAR_STOP_TYPE>(data, 4);
    m_nParam = Param<int>(data, 5);
    m_nParam2 = Param<int>(data, 6);
    // A list opened while the run goes on does not vibrate, whatever the setting says.
    if (HasEnded() && g_SelectStageInfo->sRepeatWarSettingData->nEndRepeatWarAlarm > 0) Device::Vibrate();
}

bool ZiVuriPopup_RepeatWarRewardList::HasEnded() const {
    // These two types mean that the list was opened without the run having stopped.
    return eRewardType != _tagREPEATWAR_STOP_TYPE::NONE &&
           eRewardType != _tagREPEATWAR_STOP_TYPE::CONFIRM_REWARD;
}

std::string ZiVuriPopup_RepeatWarRewardList::Reason() const {
    using enum _tagREPEATWAR_STOP_TYPE;
    constexpr int ALL_FOUGHT = 21287, FLOOR_REACHED = 22426, CLIMB_STOPPED = 22441, RIFT_OPENED = 21316;
    constexpr std::pair<_tagREPEATWAR_STOP_TYPE, int> PLAIN_REASONS[] = {
        {LOSE, 21284},          {MAX_HERO_ONE, 21285},   {ALL_MAX_HERO, 21286},    {SHOTAGE_AP, 21289},
        {USER_STOP, 21288},     {CONFIRM_REWARD, 21310}, {SHORTAGE_TICKET, 21665}, {GET_HERO_PIECE, 21663},
        {CLOSE_DUNGEON, 21664},
    };
    // The special cases come before the table, and their order matters. USER_STOP is also a plain
    // reason, so a battle still on, and then a tower, must be caught first. COUNT_ZERO in a tower
    // must likewise be caught before the line that counts battles.
    auto tower = TowerOfRun();
    if (eRewardType == USER_STOP && IsBattleOn())
        return GetMsg(tower ? "Repeat_ClimbEndsSoon" : "Repeat_EndsSoon");
    if (eRewardType == USER_STOP && tower) return GetMsg(CLIMB_STOPPED);
    if (eRewardType == COUNT_ZERO && tower) {
        auto floor = DataStage_Tower_Floor::Instance()->GetResourceByStage(
            *tower, UserData::sTowerStageData->nTowerCurrentMonth, g_SelectStageInfo->nStageIndex);
        // Without a row for the floor the text stays empty and does not fall back to the count of
        // battles.
        return floor ? GetMsg(FLOOR_REACHED, {floor->excelData.floor}) : "";
    }
    // With 8 won and 2 not won the text is given 8 and 10.
    if (eRewardType == COUNT_ZERO) return GetMsg(ALL_FOUGHT, {nRepeatWinCount, BattlesFought()});
    // The row is looked up for other types too, where m_nParam may be a stage whose number happens
    // to match an area. The check of the type keeps such a match out.
    if (auto rift = FindRowOf<DataStage_AreaBase>(m_nParam); rift && eRewardType == OPEN_RIFT)
        return GetMsg(RIFT_OPENED, {rift->excelData.areaname});
    if (eRewardType == RUNES_FULL) return GetMsg("Repeat_RunesFull");
    for (auto [reason, text] : PLAIN_REASONS)
        if (reason == eRewardType) return GetMsg(text);
    // A type that has no text, such as NONE, ends here with an empty reason.
    return {};
}

void ZiVuriPopup_RepeatWarRewardList::Draw() {
    using enum _tagREPEATWAR_STOP_TYPE;
    constexpr int BATTLES_FOUGHT = 21283, THE_CLIMB = 22425, CHANGE_TEAM = 21956, TO_THE_RIFT = 21957;
    SetUI_Text(m_CurrentRepeatCountText,
               TowerOfRun() ? GetMsg(THE_CLIMB) : GetMsg(BATTLES_FOUGHT, {BattlesFought()}));
    SetUI_Text(m_DescText, Reason());
    // Only these three types give the quick button somewhere to go: the first two to the team, the
    // last to the rift.
    SetUI_ActiveSelf(m_QuickButton,
                     eRewardType == MAX_HERO_ONE || eRewardType == ALL_MAX_HERO || eRewardType == OPEN_RIFT);
    SetUI_Text(m_QuickText, GetMsg(eRewardType == OPEN_RIFT ? TO_THE_RIFT : CHANGE_TEAM));
    // The answer is worked out once and copied in, so it is the same for each card of this
    // drawing.
    auto isOnlyToSee = [hasEnded = HasEnded()] { return !hasEnded; };
    m_ListScroll->Show<SlotItemCard>(RewardCards::Of(lInventoryDatas->Datas, isOnlyToSee), RewardCards::Fill);
}

void ZiVuriPopup_RepeatWarRewardList::OnClickFilterButton() {
    constexpr int RUNES_TO_SELL = 22663, SAVE = 22069;
    SSSceneManager::CheckPopUp("ZiVuriPopup_RuneFilter",
                               List{m_invenRuneList, GetMsg(RUNES_TO_SELL), GetMsg(SAVE), true});
}

void ZiVuriPopup_RepeatWarRewardList::OnClickSellButton() {
    constexpr int NONE_PASSES = 22664, SELL_SO_MANY = 22662;
    // Nothing can be sold before a filter is set. The first press opens the filter instead, and
    // the player has to press sell again afterwards.
    if (!m_invenRuneList->HasJsonFilter()) return OnClickFilterButton();
    std::vector<Ptr<InventoryData>> runes;
    List cards;
    // One pass gathers the same runes three times: runes for the refund and the count, cards for
    // the popup, and sold, keyed by ISN, for the request.
    auto sold = New<InventoryDatas>();
    for (auto& reward : lInventoryDatas->Datas) {
        // The reward is looked up again in the player's inventory, because it may have been sold
        // or locked since the run gave it. What is no longer held, is locked or is skipped by the
        // filter stays out of the sale.
        auto held = UserData::dInventoryDatas->GetData(reward->ISN);
        if (!held || held->sRuneData->RuneLock > 0 || m_invenRuneList->IsSkipFilterData(*held)) continue;
        runes.push_back(held);
        cards.push_back(New<ItemShowData>(held));
        sold->Datas.Set(held->ISN, held);
    }
    if (runes.empty()) return UIToastMsg::ShowToolTip(GetMsg(NONE_PASSES));
    // The lambda keeps its own pointer to sold, since the answer comes after this method has
    // returned. An answer of 0 or less sends nothing.
    auto answer = [sold](int nCheck) {
        if (nCheck > 0) NetworkManager::SendPacket_ItemSellAll(sold);
    };
    SSSceneManager::CheckPopUp("ZiVuriPopup_ItemSellCheck",
                               List{cards, CallbackOf<int>(answer), RefundOf(runes),
                                    GetMsg(SELL_SO_MANY, {static_cast<int>(runes.size())})});
}

void ZiVuriPopup_RepeatWarRewardList::OnClickQuick() {
    if (CheckSceneWaitKey()) return;
    eRewardType == _tagREPEATWAR_STOP_TYPE::OPEN_RIFT ? GoToRift() : GoToTeam();
}

void ZiVuriPopup_RepeatWarRewardList::GoToTeam() {
    auto area = AreaOfStage(FindRowOf<DataStage_StageBase>(m_nParam));
    if (!area) return;
    // A tower has its own screen of stages, so it leaves before the team is opened.
    if (area->eAreaModeType == AreaModeType::TowerDungeon) return ResultExits::ToTowerStages();
    // Only a rift passes on the selected serial; other areas pass 0.
    ResultExits::ToTeam(*area, m_nParam,
                        area->eAreaModeType == AreaModeType::RiftDungeon ? g_SelectStageInfo->nRID : 0);
}

void ZiVuriPopup_RepeatWarRewardList::GoToRift() {
    auto rift = FindRowOf<DataStage_AreaBase>(m_nParam);
    // Both checks come before g_SelectStageInfo is written, so a rift that is missing or shut
    // leaves the player's selection as it was.
    if (!rift || TellIfShut(DoorOf(*rift, m_nParam2))) return;
    g_SelectStageInfo->nAreaRootIndex = _tagDEFAULT::RIFT_DUNGEON_ROOT_INDEX;
    g_SelectStageInfo->nStageIndex = rift->excelData.start_stage;
    g_SelectStageInfo->nRID = m_nParam2;
    SSSceneManager::CloseAllPopUp();
    UILoadScene::ShowWaiter("ZiVuriScreen_DungeonList");
    SSSceneManager::Screen("ZiVuriScreen_Area", {}, [](SSController&) {
        // Only the area is cleared here. The root, stage and serial written above stay selected
        // while the list of rifts is asked for.
        g_SelectStageInfo->nAreaIndex = 0;
        NetworkManager::SendPacket_RiftList();
    });
}
