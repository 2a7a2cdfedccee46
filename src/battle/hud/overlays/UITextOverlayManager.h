#pragma once
#include "battle/hud/overlays/TextStyles.h"

class CanvasGroup;
class Image;
class Label;

/// One number or word that floats over the board. It hides when its time is over, and is used again.
class TextOverlay : public Component {
public:
    void OnLateUpdate() override;

    /// Whether the two will lie on each other before either has faded.
    bool WillCover(const TextOverlay& other) const;

    glm::vec3 pos{0};   // on the board
    float OffsetY = 0;  // on the screen, from there
    TextType m_eTextType = TextType::NONE;
    float m_age = 0, m_firstScale = 1;

    Ref<Label> m_text;
    Ref<Image> m_icon;
    Ref<CanvasGroup> m_group;

private:
    struct Sight {
        glm::vec2 middle{0}, size{0};
        bool isReadable = false;
    };
    Sight SeenIn(float seconds) const;
};

/// Draws what the rules have to say over the units: damage, healing, the names of effects and skills.
class UITextOverlayManager : public Component {
public:
    void OnEnable() override;

    void drawIngameText(float nDelay, glm::vec3 p, std::string m, TextType eTextType, std::string skiilImage);
    void HideTextOverlay();  // those that float now

protected:
    std::vector<Ref<TextOverlay>> textOverlayList;  // the scene gives the first

    TextSizes m_sizes;
    float m_numberSize = 30;  // numbers have one size of letters, and begin with their kind's size as a scale
    Color font_damage, font_BuffDamage, font_DeBuffDamage;  // at the foot of their digits
    float StartPosDamageOffsetY = 0, StartPosHealTextOffsetY = 0, startPosDotDamageOffsetY = 0,
          startPosDotDamageTextOffsetY = 0, StartPosBuffOffsetY = 0, startPosHitTypeOffsetY = 0,
          startPosUseSkillNameOffsetY = 0;

private:
    void NewTextOverlay(glm::vec3 place, const std::string& text, TextType type, const std::string& icon);
    TextOverlay& GetUnusedTextOverlay();
    void MakeRoom(TextOverlay& text);
    float OffsetOf(TextType type) const;
    std::optional<Color> NumberColorOf(TextType type) const;  // none for words
};
