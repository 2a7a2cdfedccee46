/*
 * Builds the list of thresholds from the quest tables, the month's points and the purchase of the
 * pack, and lets the player claim what is ready. MakeList is the centre: it lists the thresholds,
 * collects the claimable quests in possibleQuestList, scrolls to the place that matters and fills
 * the totals. OnButtonReceiveAll works from the list that MakeList left behind. OnUpdate compares
 * the clock with the month's end noted there and shows the page anew once it has passed.
 */
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "menus/events/EventPage.h"
#include "menus/events/tower/SlotTowerPackPoint.h"
#include "menus/lobby/LobbyGates.h"
#include "menus/shared/CardList.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "net/Tuning.h"
#include "net/requests/quest/QuestRewards.h"
#include "net/requests/stage/TowerRequests.h"
#include "state/Defaults.h"
#include "state/account/IndicatorType.h"
#include "state/quest/QuestStore.h"
#include "state/shop/ShopData.h"
#include "state/shop/ShopStore.h"
#include "ui/popups/Ask.h"
#include "util/event/Packs.h"
#include "util/stage/StageQueries.h"

/// The month's points from the tower, and at each threshold a reward for all and two for the pack's buyers.
class ZiVuriPopup_Event_TowerPack : public EventPage {
public:
    void OnUpdate() override;

protected:
    void MakeList() override;
    int EndTime() const override;
    void OnButtonReceiveAll();
    void OnButtonShortCut();
    void OnButtonHelp();

    Ref<CardList> m_TowerPackPointList;
    Ref<Label> TotalPointText;
    std::vector<Ref<SlotItemCard>> m_payRewardTotal;  // the main reward, and two kinds of the second
    std::vector<Ref<Object>> m_payRewardTotalComplete;
    Ref<Button> m_ReceiveAllButton, m_ShortCutButton;

private:
    using Thresholds = std::vector<SlotTowerPackPoint::SlotShowData>;

    // Points are read through this method, because it starts a new month where one is due before
    // it returns the record.
    static Ptr<QuestValueData> Points();
    static Thresholds ListThresholds();  // the highest first
    void ShowTotals(const Thresholds& thresholds);

    std::vector<int> possibleQuestList;  // in the order of the list
    // The ResetDate seen by the last MakeList; 0 until then, which keeps OnUpdate idle.
    int m_monthEnd = 0;
};

COMPONENT(ZiVuriPopup_Event_TowerPack, EventPage)
FIELDS(m_TowerPackPointList, TotalPointText, m_payRewardTotal, m_payRewardTotalComplete, m_ReceiveAllButton,
       m_ShortCutButton)
HANDLERS(OnButtonReceiveAll, OnButtonShortCut, OnButtonHelp) NEEDS(m_TowerPackPointList);

Ptr<QuestValueData> ZiVuriPopup_Event_TowerPack::Points() {
    auto points =
        UserData::dOnceQuestValueDatas->GetOrAddData(QuestValueKey(_tagQUESTCATEGORY::TOWER_CLEAR_POINT));
    // Without this step, Count and ResetDate could still be those of a month gone by.
    points->BeginNewMonth(UtilFunction::GetNowGmTimeSecond());
    return points;
}

int ZiVuriPopup_Event_TowerPack::EndTime() const {
    auto bought = UserData::dShopBuyDatas->GetData(Packs::TOWER_PRODUCT);
    // A buyer sees the end of the purchase, anyone else the end of the month's points.
    return bought && bought->nBuyAmount > 0 ? bought->nResetTime : Points()->ResetDate;
}

void ZiVuriPopup_Event_TowerPack::OnUpdate() {
    // The last second still belongs to the month. Once MakeList has noted a later end, the
    // condition is false again and the refresh doesn't repeat with each update.
    if (m_monthEnd == 0 || UtilFunction::GetNowGmTimeSecond() <= m_monthEnd) return;
    Show();
    UtilEventManager::hitCheckIndicator(eIndicatorType::None);
}

auto ZiVuriPopup_Event_TowerPack::ListThresholds() -> Thresholds {
    constexpr auto POINTS = _tagQUESTCATEGORY::TOWER_CLEAR_POINT;
    auto& quests = DataQuest_Achievement::Instance();
    auto bought = UserData::dShopBuyDatas->GetData(Packs::TOWER_PRODUCT);
    Thresholds thresholds;
    for (auto& free : quests->GetResEnumerator(static_cast<int>(POINTS))) {
        // Only monthly quests of this category become thresholds; the rest of what the enumerator
        // yields is passed over.
        if (free.Category() != POINTS || free.Type() != _tagQUESTTYPE::MONTHLY_QUEST) continue;
        int point = free.excelData.require;
        // The paid quest is matched by the same number of points. Where there is none the pointer
        // is null, and the card hides its paid panel.
        thresholds.push_back(
            {.nPoint = point,
             .nTotalPoint = Points()->Count,
             .freeRewardQuestData = &free,
             .payRewardQuestData = quests->GetResourceByRequire(Packs::TOWER_PAID_TRACK, point),
             .isOwned = bought && bought->nBuyAmount > 0});
    }
    std::ranges::sort(thresholds, std::greater(), &SlotTowerPackPoint::SlotShowData::nPoint);
    // The list is in descending order, so the entry before is the next higher one: 30, 20, 10 get
    // 0, 30, 20. The first keeps its 0, which marks the top.
    for (size_t i = 1; i < thresholds.size(); ++i) thresholds[i].nNextPoint = thresholds[i - 1].nPoint;
    if (!thresholds.empty()) thresholds.back().isLowest = true;
    return thresholds;
}

void ZiVuriPopup_Event_TowerPack::MakeList() {
    using enum _tagQUESTSTATUS;
    Thresholds thresholds = ListThresholds();
    m_monthEnd = Points()->ResetDate;
    // The list is rebuilt from nothing, or quests already claimed would be sent again.
    possibleQuestList.clear();
    int focus = 0;  // the lowest with something left to do
    for (int place = 0; auto& threshold : thresholds) {
        if (threshold.Status(true) == CLEAR)
            possibleQuestList.push_back(threshold.freeRewardQuestData->excelData.index);
        if (threshold.Status(false) == CLEAR)
            possibleQuestList.push_back(threshold.payRewardQuestData->excelData.index);
        // The last match wins, and as the list descends that is the lowest threshold. With 30, 20,
        // 10 and only the free reward of 10 taken, focus is 1. Paid rewards count only when they
        // can be claimed, so a player without the pack isn't held at the bottom. With nothing
        // left, focus stays at the top.
        if (threshold.Status(true) != FINISH || threshold.Status(false) == CLEAR) focus = place;
        ++place;
    }
    m_TowerPackPointList->Show<SlotTowerPackPoint>(thresholds, &SlotTowerPackPoint::SetCardData);
    m_TowerPackPointList->ScrollTo(focus);
    ShowTotals(thresholds);
    UtilFunction::SetUI_TextNumber(TotalPointText, Points()->Count);
    UtilFunction::SetUI_ButtonInteractable(m_ReceiveAllButton, !possibleQuestList.empty());
    UtilFunction::SetUI_ButtonInteractable(m_ShortCutButton,
                                           !SSSceneManager::IsSceneActive("ZiVuriScreen_TowerStageList"));
}

/// What the paid track has still to give.
void ZiVuriPopup_Event_TowerPack::ShowTotals(const Thresholds& thresholds) {
    OrderedMap<int, int> totals;
    size_t claimed = 0;
    for (auto threshold = thresholds.rbegin(); threshold != thresholds.rend(); ++threshold) {
        if (!threshold->payRewardQuestData) continue;
        auto& paid = threshold->payRewardQuestData->excelData;
        bool isClaimed = threshold->Status(false) == _tagQUESTSTATUS::FINISH;
        claimed += isClaimed;
        // A claimed reward adds 0 instead of being skipped, so its item keeps a cell even when
        // nothing of it is left. Two rewards of 5 show 10, then 5, then 0.
        totals[paid.rewarditem] += isClaimed ? 0 : paid.count;
        if (paid.sub_reward1 > 0) totals[paid.sub_reward1] += isClaimed ? 0 : paid.sub_reward1_count;
    }
    for (size_t place = 0; auto& [item, total] : totals)
        if (place < m_payRewardTotal.size()) m_payRewardTotal[place++]->SetItem(item, total);
    for (auto& stamp : m_payRewardTotalComplete)
        stamp->SetActive(claimed > 0 && claimed == thresholds.size());
}

void ZiVuriPopup_Event_TowerPack::OnButtonReceiveAll() {
    // A copy is reordered and cut, so possibleQuestList keeps the order of the list.
    std::vector<int> quests = possibleQuestList;
    // At least one quest may be sent, whatever the tuning value. Only a longer list is turned
    // round and cut: with a limit of 2 and quests for 30, 20, 10, those for 10 and 20 are sent.
    // The others remain for another press.
    if (int limit = std::max(Tuning("c_tower_pack_reward_receive_all_limit"), 1);
        std::ssize(quests) > limit) {
        std::ranges::reverse(quests);  // the lowest first
        quests.resize(limit);
    }
    if (!quests.empty()) NetworkManager::SendPacket_QuestReward(quests, true);
}

void ZiVuriPopup_Event_TowerPack::OnButtonShortCut() {
    if (!LobbyGates::PassesArea(_tagDEFAULT::TOWER_ROOT_INDEX)) return;
    // The daily check is made only away from ZiVuriScreen02. If it returns true the method ends
    // here, with the popups still open.
    if (!SSSceneManager::IsSceneActive("ZiVuriScreen02") && UtilFunction::CheckDailyDataUpdateGotoLobby())
        return;
    SSSceneManager::CloseAllPopUp();
    // The choice of tower is opened directly only when the request returns false.
    if (!NetworkManager::SendPacket_TowerStageInfo()) NetworkManager::OpenTowerChoice();
}

void ZiVuriPopup_Event_TowerPack::OnButtonHelp() {
    constexpr int HELP = 21534, RULES = 22697;
    Explain(HELP, RULES);
}
