#pragma once
#include <string>

#include "engine/objects/Component.h"

class HeroPortrait;
class Label;
class Typewriter;

/// The left or the right of a conversation: who stands there, with name plate and bubble.
class StorySide : public Component {
public:
    struct Line {
        int text = 0;
        std::string face;
        bool isEmphasised = false, hasTail = true;
    };

    void Clear();
    /// Below 1: nobody. True when another hero has come.
    bool Seat(int heroID, bool slides);
    void Speak(const Line& line, float delay);
    void FallSilent(float delay);
    void HideWords();
    void Leave(bool slides);

    bool FinishTyping();  // false when nothing was still to come

protected:
    Ref<Object> m_Hero;  // slides and steps
    Ref<HeroPortrait> m_Portrait;
    Ref<Object> m_HeroNameBG, m_StoryPanel, m_Emphasis, m_StoryTail;
    Ref<Label> m_HeroName;
    Ref<Typewriter> m_Story;
    float m_outwards = -1;  // the way to its edge of the screen

private:
    Routine Say(Line line, float delay);
    void Step(float delay, bool isForward);
    void Move(float delay, float seconds, glm::vec2 from, glm::vec2 to);

    int m_heroID = 0;
    bool m_wasSpeaking = false;
    Ptr<RunningRoutine> m_moving, m_saying;
};
