#pragma once
#include "engine/objects/Component.h"
#include "menus/results/battle/RepeatRules.h"

class Label;
class ZiVuriPopup_BattleResult;

/// During a run of battles it takes the player's place on the result screen: it moves on, ends the run or
/// counts down to the next battle. Its button begins a run, and changes a running one.
class RepeatLoop : public Component {
public:
    void Begin();
    void UpdateRepeatBtn(bool isCountingDown = false);
    void Stop(const RepeatRules::Stop& stop);

    void OnUpdate() override;

    Ref<ZiVuriPopup_BattleResult> screen;

protected:
    void OnRepeatWarClick();

    Ref<Object> m_sRepeatBtn, m_sRepeatAlphaEffect, m_sRepeatDisibleIcon;
    Ref<Label> m_sRepeatText;

private:
    void DecideAndCountDown();
    std::string ProgressText(bool isCountingDown) const;
    int WhyNotRepeated() const;  // a text's number; 0 when it may be

    float m_nAutoWarRepeatRetryUIDelayTime = 0;
};
