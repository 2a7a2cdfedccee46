/*
 * Lays out the quests of one type by column and row, joins them with three-part lines and shows
 * the chosen one in detail. OnSet gathers the quests and calls MakeList, which builds cards,
 * lines, selection and scroll position; a quest reward reply calls it again. A tap on a card
 * changes the selection and redraws without moving the chart. Draw relies on m_quests and
 * m_questCards having the same order.
 */
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/ScrollView.h"
#include "engine/screen/controls/Slider.h"
#include "framework/elements/UiElements.h"
#include "framework/values/TextHelpers.h"
#include "menus/quests/guide/GuideScene.h"
#include "menus/quests/guide/SlotGuideCard.h"
#include "menus/quests/lists/QuestWays.h"
#include "menus/shared/Cells.h"
#include "menus/shared/QuestStatus.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "net/requests/quest/QuestRewards.h"
#include "net/wire/PacketProtocol.h"
#include "util/quest/QuestCounts.h"
#include "util/quest/QuestGates.h"

using namespace UtilFunction;

/// A guide: its quests as a chart, and the chosen one in detail. Opened with the type of its quests. Their
/// `flow` is their column, and lines lead to each from the quests before it.
class ZiVuriPopup_Guide : public GuideScene {
public:
    void OnCreate() override;
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnButtonReceive() { NetworkManager::SendPacket_QuestReward(m_selected->excelData.index); }
    void OnButtonShortcut() { QuestWays::FollowShortcut(m_selected); }
    void OnButtonRecommendHero() { QuestWays::RecommendHeroes(m_selected->excelData.index); }

    Ref<Label> m_PopupTitleText, m_QuestTitleText, m_QuestDescText, m_ProgressText;
    Ref<ScrollView> m_chart;
    Ref<Object> m_chartContent, m_lines, m_cards;
    Ref<Image> m_line;
    Ref<SlotGuideCard> m_card;
    Ref<SlotItemCard> m_QuestRewardItemCard;
    Ref<Slider> m_ProgressGauge;
    Ref<Object> m_QuestDetailPanel, m_RecieveButton, m_ShortcutButton, m_DisableButton, m_RecommendHeroButton,
        m_CompletedPanel;

private:
    using Quest = DataQuest_Achievement::Quest;
    static constexpr float COLUMN = 166, ROW = 112;

    void MakeList();
    glm::vec2 PlaceOf(const Quest& quest) const;
    void DrawLine(const Quest& from, const Quest& to);
    void MakeQuestDetail();

    std::vector<Quest> m_quests;
    std::vector<Ref<SlotGuideCard>> m_questCards;  // for each of them
    Quest m_selected;
};

COMPONENT(ZiVuriPopup_Guide, GuideScene)
FIELDS(m_PopupTitleText, m_QuestTitleText, m_QuestDescText, m_ProgressText, m_chart, m_chartContent, m_lines,
       m_cards, m_line, m_card, m_QuestRewardItemCard, m_ProgressGauge)
FIELDS(m_QuestDetailPanel, m_RecieveButton, m_ShortcutButton, m_DisableButton, m_RecommendHeroButton,
       m_CompletedPanel)
HANDLERS(OnButtonReceive, OnButtonShortcut, OnButtonRecommendHero)
NEEDS(m_chart, m_chartContent, m_line, m_card, m_QuestRewardItemCard);

static void PlaceOnChart(Object& object, glm::vec2 middle, glm::vec2 size) {
    Anchors anchors = object.GetAnchors();
    anchors.offset = middle;
    anchors.size = size;
    object.SetAnchors(anchors);
}

void ZiVuriPopup_Guide::OnCreate() {
    GuideScene::OnCreate();
    // A full rebuild rather than a redraw: the lines' colours and the choice of the next quest are
    // settled in MakeList.
    OnReply(this, PacketProtocol::EINTERCLIENT::IC_QuestReward, &ZiVuriPopup_Guide::MakeList);
}

void ZiVuriPopup_Guide::OnSet(const Value& data) {
    GuideScene::OnSet(data);
    // SetQuestType has to come before the filter below, which reads m_QuestType. A type that is
    // not a guide's leaves the chart empty.
    SetQuestType(static_cast<_tagQUESTTYPE>(Param(data, 0, -1)));
    m_quests.clear();
    for (auto& quest : DataQuest_Achievement::Instance()->GetResEnumerator())
        if (quest.Type() == m_QuestType && IsGuideQuest(m_QuestType)) m_quests.push_back(&quest);
    SetUI_Text(m_PopupTitleText, NetworkManager::GetQuestTitle(m_QuestType));
    MakeList();
}

/// The chart, with the first open quest chosen and in view.
void ZiVuriPopup_Guide::MakeList() {
    Cells::Clear(m_lines);
    Cells::Clear(m_cards);
    m_questCards.clear();
    m_selected = nullptr;
    float width = 0;
    for (const Quest& quest : m_quests) {
        auto& row = quest->excelData;
        // Up to three preconditions get a line; one that is not in this guide has no card to start
        // from and is skipped.
        for (const Quest& before : m_quests)
            if (int index = before->excelData.index; index == row.pre_quest_condition1 ||
                                                     index == row.pre_quest_condition2 ||
                                                     index == row.pre_quest_condition3)
                DrawLine(before, quest);
        Object& card =
            Cells::Add(m_cards, m_card, static_cast<int>(m_questCards.size()), [](Object&, int) {});
        PlaceOnChart(card, PlaceOf(quest), card.Size());
        m_questCards.push_back(card.Get<SlotGuideCard>());
        m_questCards.back()->clickHandler = Safe([this, quest] {
            m_selected = quest;
            Redraw();
        });
        // The choice moves on while it rests on a finished quest, so it ends at the first
        // unfinished one in table order, even a locked one, or at the last quest when all are
        // finished.
        if (!m_selected || StatusOf(*m_selected) == _tagQUESTSTATUS::FINISH) m_selected = quest;
        width = std::max(width, PlaceOf(quest).x + COLUMN / 2);
    }

    // The chart is moved so that the chosen quest stands 1.5 columns from the left, within the
    // limits of the scroll. With a view of 600 and six columns, width is 996 and room -396: a
    // quest in column 4 at x 581 gives an offset of 249 - 581 = -332, and one in column 6 at 913
    // gives -664, held at -396. A chart narrower than the view stays at 0 and is indented by half
    // the spare room.
    float room = m_chart->ViewSize().x - width;  // below 0 when it scrolls
    float ofSelected = m_selected ? COLUMN * 1.5f - PlaceOf(m_selected).x : 0;
    float indent = std::max(room / 2, 0.f);
    for (auto& layer : {m_lines, m_cards}) PlaceOnChart(*layer, {indent, 0}, {0, 0});
    PlaceOnChart(*m_chartContent, {std::clamp(ofSelected, std::min(room, 0.f), 0.f), 0},
                 {width + 2 * indent, 0});
    Redraw();
}

/// Those of a column stand around its middle.
glm::vec2 ZiVuriPopup_Guide::PlaceOf(const Quest& quest) const {
    // Each other quest of the column pushes by half a row. Three with rising indexes land at 112,
    // 0 and -112, two at 56 and -56, and a single one at 0, so neighbours are a full ROW apart.
    float fromMiddle = 0;
    for (const Quest& other : m_quests)
        if (other != quest && other->excelData.flow == quest->excelData.flow)
            fromMiddle += other->excelData.index > quest->excelData.index ? ROW / 2 : -ROW / 2;
    // flow counts from 1: column 1 has its middle at 83 and column 2 at 249.
    return {(static_cast<float>(quest->excelData.flow) - 0.5f) * COLUMN, fromMiddle};
}

void ZiVuriPopup_Guide::DrawLine(const Quest& from, const Quest& to) {
    constexpr float THICKNESS = 3;
    bool isWalked = StatusOf(*from) == _tagQUESTSTATUS::FINISH;
    glm::vec2 start = PlaceOf(from), end = PlaceOf(to);
    float bend = end.x - COLUMN / 2;
    // The line runs level to the left edge of the target's column, then up or down, then level to
    // the target: from (83, 0) to (249, 56) it turns at x 166. Adding THICKNESS to both dimensions
    // gives the flat one its 3 units and lets the pieces overlap at the corners.
    for (glm::vec2 corner : {glm::vec2(bend, start.y), glm::vec2(bend, end.y), end}) {
        Object& line = Cells::Add(m_lines, m_line, m_lines->ChildCount(), [](Object&, int) {});
        PlaceOnChart(line, (start + corner) / 2.f, glm::abs(corner - start) + THICKNESS);
        line.Get<Image>()->SetColor(HexToColor(isWalked ? "#e9bd57" : "#5f7ab8"));
        start = corner;
    }
}

void ZiVuriPopup_Guide::Draw() {
    for (size_t i = 0; i < m_quests.size(); ++i) {
        m_questCards[i]->SetCardData(m_quests[i], m_quests[i] == m_selected);
        Cells::DrawDue(m_questCards[i]->GetObject());
    }
    SetUI_ActiveSelf(m_QuestDetailPanel, m_selected != nullptr);
    if (m_selected) MakeQuestDetail();
}

void ZiVuriPopup_Guide::MakeQuestDetail() {
    using enum _tagQUESTSTATUS;
    auto& row = m_selected->excelData;
    _tagQUESTSTATUS status = StatusOf(*m_selected);
    // A finished quest shows its full count whatever its counter says now; otherwise progress of
    // 14 towards 10 is shown as 10.
    int count = status == FINISH ? row.require : std::min(ProgressOf(*m_selected), row.require);
    SetUI_Text(m_QuestTitleText, row.name);
    SetUI_Text(m_QuestDescText, row.text_desc);
    m_QuestRewardItemCard->SetItem(row.rewarditem, row.count);
    SetUI_SliderMaxMin(m_ProgressGauge, static_cast<float>(row.require), 0, static_cast<float>(count));
    SetUI_Text(m_ProgressText, Format("<color=#ffe682>{0:#,0}</color>/{1:#,0}", count, row.require));

    bool isOpen = NetworkManager::FinishPreCondition(row.index);
    bool canClaim = isOpen && status == CLEAR,
         canGo = isOpen && status == PROGRESS && !row.scene_shortcut.empty();
    SetUI_ActiveSelf(m_CompletedPanel, status == FINISH);
    SetUI_ActiveSelf(m_RecieveButton, canClaim);
    SetUI_ActiveSelf(m_ShortcutButton, canGo);
    // Exactly one of the completed panel and the three buttons shows: this one covers locked
    // quests and running ones without a shortcut.
    SetUI_ActiveSelf(m_DisableButton, status != FINISH && !canClaim && !canGo);
    SetUI_ActiveSelf(m_RecommendHeroButton, !row.hero_guide_system_efx.empty());
}
