#pragma once
#include <string>

#include "engine/objects/Component.h"

class Label;

/// Counts a text from one number to another, in game time.
class NumberAction : public Component {
public:
    /// `nUpdateSpeed`: how much of the way it goes in a second. `bSigh` writes the sign of the direction.
    void SetAnimationText(int pStartValue, int pEndValue, float nUpdateSpeed = 2, bool bSigh = true,
                          bool bComma = true, float nDelayTime = 0);
    void StopNumberAction() { m_isCounting = false; }  // where it is

    /// A text before or behind the number; or both, which are left out when one is empty.
    void SetAddString(const std::string& sAddString, bool isAddFront);
    void SetAddFrontEndString(const std::string& sFrontString, const std::string& sEndString);

    std::string ChangeString(int nValue) const;  // how it writes that number

    void OnUpdate() override;

protected:
    Ref<Label> vTargetText;  // by default that of its own object

private:
    void Write(int value);

    std::string m_front, m_end;
    int mStartValue = 0, mEndValue = 0;
    float mUpdateDelta = 2;
    float m_delay = 0, m_progress = 0;  // seconds still to wait; share of the way
    bool m_bComma = true, m_bSigh = true, m_isCounting = false;
};
