#pragma once
#include "data/quest/DataQuest_Achievement.h"
#include "menus/shared/Card.h"
#include "state/quest/QuestData.h"

class Button;
class Image;
class Label;
class Slider;
class SlotItemCard;
class UIBlind;

/// A quest with its progress, its rewards, and the buttons that claim it or lead to it. Its type says how it
/// is drawn: as a row (the kits `SlotQuestCard` and `SlotChallengeCard`), a day of the login calendar
/// (`SlotQuestLoginCard`) or a reward for a level, of which no page has any yet. Every part is optional.
///
///     m_List->Show<SlotQuestCard>(QuestLists::Listed(type), &SlotQuestCard::SetQuest);
class SlotQuestCard : public Card {
public:
    /// `QuestLists::RowFor` makes the data. `isShow`: a day of the calendar is stamped before the player's
    /// eyes.
    void SetCardData(const Ptr<QuestData>& data, bool isShow);
    void SetQuest(const Ptr<QuestData>& data) { SetCardData(data, false); }
    void SetShowRedDot(bool isShow) { isShowRedDot = isShow; }
    int QuestIndex() const { return m_QuestData ? m_QuestData->QuestIndex : 0; }

    void ShowBlind();  // it comes up out of the dark

protected:
    void Draw() override;
    void OnButtonReceive();
    void OnButtonShortcut();
    void OnButtonRefresh();
    void OnButtonRecommendHero();

    Ref<Object> m_Panel, CompletePanel, RedDot, ShortcutButton, ClaimGlow;
    Ref<SlotItemCard> slotItemCard, slotItemCardSub;
    Ref<Image> QuestIcon, GaugeFill;
    Ref<Label> Title, TextDesc, StateText, ValueText, AmountText;
    Ref<Slider> Gauge;
    Ref<Button> RecieveButton;
    bool isShowFlow = false;  // its title says which of a chain it is
    bool isShowRedDot = true;

    // Of a challenge mission.
    Ref<Image> BG;
    Ref<Object> Refresh, Refresh_Free, Recommend, NewIcon;
    Ref<UIBlind> Blind;

private:
    using Quest = DataQuest_Achievement::Quest;

    void UpdateCardData(const Quest& quest);
    void DrawState(const Quest& quest);
    void DrawMission(const Quest& quest);
    void UpdateCardData_Level(const Quest& quest);
    void UpdateCardData_Login(const Quest& quest);
    Routine DrawComplete();
    void ClearNewChallengeMissionCount(bool bAll);

    Ptr<QuestData> m_QuestData;
    bool m_isShow = false;
};
