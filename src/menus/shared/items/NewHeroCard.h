#pragma once
#include <string>

#include "engine/objects/Component.h"

class HeroPortrait;
class Image;
class Label;
class SlotSkillCard;
struct HeroData;

/// A hero who has just arrived: portrait, stars, a first word and the skills. The kit's `NewHeroCard`.
class NewHeroCard : public Component {
public:
    /// Without a row it stays as it is, but for the portrait. It may be hidden still.
    void Show(const Ptr<HeroData>& hero);
    /// The face that goes with what the hero says, and a moment later the voice. For a card that is shown.
    void Greet(float voiceDelay);
    void Hush();

protected:
    void OnButtonHeroMix();
    void OnButtonHeroTalk();

    Ref<HeroPortrait> m_Portrait;
    Ref<Object> m_HeroMix, m_ButtonTalk;
    Ref<Image> m_HeroStarGrade, m_HeroElement, m_HeroClass;
    Ref<Label> m_Title, m_HeroName, m_HeroElementText, m_HeroClassText, m_HeroSpeech;
    std::vector<Ref<SlotSkillCard>> m_lSlotSkillCards;

private:
    void ChooseSpeech();
    Routine Speak(float delay);

    Ptr<HeroData> m_hero;
    std::string heroStoryFace;
};
