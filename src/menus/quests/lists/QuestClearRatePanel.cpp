/*
 * Shows the claimed count of one quest type against its total, the next reward steps and a button
 * that claims what is ready in one request. SetData chooses the type; reward and value replies and
 * the end of the countdown mark the panel due. Draw and the button both ask QuestLists for the
 * claims, so the button shows when there is something to send.
 */
#include "menus/quests/lists/QuestClearRatePanel.h"

#include "data/ResManagerMessage.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/time/ServerTime.h"
#include "menus/quests/lists/QuestLists.h"
#include "menus/shared/Countdown.h"
#include "menus/shared/QuestStatus.h"
#include "menus/shared/Replies.h"
#include "menus/shared/RewardTrack.h"
#include "menus/shared/cells/SlotQuestGaugeCard.h"
#include "net/requests/quest/QuestRewards.h"
#include "net/wire/PacketProtocol.h"
#include "util/quest/QuestCounts.h"

using namespace UtilFunction;
using enum PacketProtocol::EINTERCLIENT;

COMPONENT(QuestClearRatePanel, Card)
FIELDS(m_SlotCardPanel, m_RemainTimePanel, m_MoreArrow, m_RecieveButton, m_ProgressButton, m_RemainTimeText,
       m_ProgressCount, m_ProgressText)
HANDLERS(OnButtonRecieveRewardAll) NEEDS(m_SlotCardPanel, m_RemainTimeText);

void QuestClearRatePanel::OnCreate() {
    OnReply(this, {IC_QuestReward, IC_UpdateValue}, &Card::MarkDue);
}

void QuestClearRatePanel::SetData(_tagQUESTTYPE eType) {
    m_QuestType = eType;
    MarkDue();
}

void QuestClearRatePanel::Draw() {
    constexpr int IN_PROGRESS = 20309, COMPLETED = 20396;
    QuestLists::ClearRate rate = QuestLists::ClearRateOf(m_QuestType);
    int total = NetworkManager::GetQuestTotalCount(m_QuestType);
    SetUI_Text(m_ProgressCount, Format("<color=#ffe682>{0}</color>/{1}", rate.count, total));
    std::vector<RewardTrack::Step> steps;
    // A step's status is judged by the same claimed count that the track shows.
    for (auto& step : rate.steps)
        steps.push_back({step->excelData.index, step->excelData.require, StatusOf(*step, rate.count)});
    auto fill = [](SlotQuestGaugeCard& card, const RewardTrack::Step& step) {
        card.SetCardData(step.id, step.status);
    };
    m_SlotCardPanel->Show<SlotQuestGaugeCard>(steps, rate.count, fill, rate.from);
    SetUI_ActiveSelf(m_MoreArrow, rate.hasMore);

    bool canClaim = !QuestLists::GetClearQuestList(m_QuestType).empty();
    SetUI_ActiveSelf(m_RecieveButton, canClaim);
    SetUI_ActiveSelf(m_ProgressButton, !canClaim);
    SetUI_Text(m_ProgressText, ResManagerMessage::GetMsg(rate.count < total ? IN_PROGRESS : COMPLETED));

    bool isDaily = m_QuestType == _tagQUESTTYPE::DAILY_QUEST;
    SetUI_ActiveSelf(m_RemainTimePanel, isDaily || m_QuestType == _tagQUESTTYPE::GUILD_QUEST);
    // Types other than daily take the weekly time, though the panel is visible only for daily and
    // guild quests. When the time runs out, the redraw also asks for the reset time anew.
    m_RemainTimeText->Until(isDaily ? GetDailyInitTime() : GetWeeklyInitTime(), Safe([this] { MarkDue(); }));
}

void QuestClearRatePanel::OnButtonRecieveRewardAll() {
    // The list is gathered again at the tap, since the claims may have changed since the last
    // draw; an empty one sends nothing.
    auto claims = QuestLists::GetClearQuestList(m_QuestType);
    if (!claims.empty()) NetworkManager::SendPacket_QuestReward(claims, true);
}
