#pragma once
#include "data/quest/QuestType.h"
#include "menus/shared/Card.h"

class Countdown;
class Label;
class RewardTrack;

/// Over a list of daily, one-time or guild quests: how many were claimed, the next rewards for that, the time
/// until they begin anew, and the button that claims all. The kit's `QuestClearRatePanel`; it follows the
/// claims by itself.
class QuestClearRatePanel : public Card {
public:
    void SetData(_tagQUESTTYPE eType);

    void OnCreate() override;

protected:
    void Draw() override;
    void OnButtonRecieveRewardAll();

    Ref<RewardTrack> m_SlotCardPanel;
    Ref<Object> m_RemainTimePanel, m_MoreArrow, m_RecieveButton, m_ProgressButton;
    Ref<Countdown> m_RemainTimeText;
    Ref<Label> m_ProgressCount, m_ProgressText;

private:
    _tagQUESTTYPE m_QuestType = _tagQUESTTYPE::NONE;
};
