#pragma once
#include "engine/objects/Component.h"

class CanvasGroup;
class Label;

/// The banner with which a round begins. It goes by itself.
class UIFX_ingame_round : public Component {
public:
    void Say(std::string_view words);
    /// In the guild's dungeon, where a win may jump several rounds: counts from the last one up to this.
    void CountRounds(int nPrevRound, int nEndRound);

protected:
    Ref<Label> m_words, JumpText;
    Ref<CanvasGroup> m_group;
    float VFXDestroyTime = 2;
    float nActionDelay = 0.6f, nNumberDeltaDelay = 0.15f;  // before the first number, and between two

private:
    Routine Count(int from, int to);
    Routine Leave();
};
