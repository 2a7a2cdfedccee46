#pragma once
#include "engine/objects/Component.h"

class CanvasGroup;
class Image;
class Label;

/// A card of `UIQuestAlarm`. It slides in, goes by itself once it has been seen for a few seconds, or once
/// the reward of which it tells is taken.
class SlotQuestAlarmCard : public Component {
public:
    /// With a hero and no quest: it can learn its latent abilities now.
    void SetCardData(int nQuestIndex, int nLatentAbilityHeroID);

protected:
    Ref<CanvasGroup> m_Panel;
    Ref<Image> m_PanelBG, m_CheckMark;
    Ref<Label> m_TitleText, m_DescText;

private:
    void SetArt(std::string_view ground, std::string_view mark);
    Routine DestroyCard(float delay);
    bool IsClaimed() const;

    int m_quest = 0;  // whose reward waits
};
