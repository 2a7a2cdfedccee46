/*
 * Shows short floating texts over places on the board, using a pool of overlays. A cue calls
 * drawIngameText, which after the delay has NewTextOverlay fill an idle overlay, lift it clear of
 * the others and activate it. From then on the overlay moves itself each frame by TextMotion and
 * turns itself off at the end. Being inactive is the only sign that an overlay is free, so the
 * pool needs no other bookkeeping.
 */
#include "battle/hud/overlays/UITextOverlayManager.h"

#include "battle/flow/ScreenCues.h"
#include "battle/hud/HudHelpers.h"
#include "battle/hud/overlays/TextMotion.h"
#include "data/ResManager.h"
#include "engine/base/Clock.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/CanvasGroup.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/effects/GradientEffect.h"
#include "framework/elements/Hierarchy.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"

COMPONENT(TextOverlay, Component) FIELDS(m_text, m_icon, m_group) NEEDS(m_text, m_icon, m_group);

#define TEXT_SIZE(name) .Part(#name, &Self::m_sizes, &TextSizes::name)

COMPONENT(UITextOverlayManager, Component)
FIELDS(textOverlayList, m_numberSize, font_damage, font_BuffDamage, font_DeBuffDamage, StartPosDamageOffsetY,
       StartPosHealTextOffsetY, startPosDotDamageOffsetY, startPosDotDamageTextOffsetY, StartPosBuffOffsetY,
       startPosHitTypeOffsetY, startPosUseSkillNameOffsetY)
// clang-format off
TEXT_SIZE(startFontSizePlayerSkillName)
TEXT_SIZE(startFontSizeDamage)
TEXT_SIZE(startFontSizeHeal)
TEXT_SIZE(startFontSizeHitType)
TEXT_SIZE(startFontSizeBuff)
TEXT_SIZE(startFontSizeDebuff)
TEXT_SIZE(startFontSizeImmune)
TEXT_SIZE(startFontSizeDebuff_Damage)
TEXT_SIZE(startFontSizeBuffHeal)
TEXT_SIZE(startFontSizeDebuff_Damage_Text)
NEEDS(textOverlayList);
// clang-format on

void TextOverlay::OnLateUpdate() {
    TextMotion motion = TextMotion::At(m_eTextType, m_age, m_firstScale);
    if (motion.isOver) return GetObject().SetActive(false);
    m_age += Clock::Delta();
    // Projected anew each frame, so that the text stays over its place when the camera moves.
    GetObject().SetPosition({SeenAt(GetObject().Parent(), pos) + glm::vec2(0, OffsetY + motion.rise), 0});
    GetObject().SetScale(glm::vec3(motion.scale));
    m_group->SetAlpha(motion.alpha);
}

// Repeats the placing of OnLateUpdate for a later moment; the two formulas must stay alike, or
// MakeRoom would judge by wrong places.
TextOverlay::Sight TextOverlay::SeenIn(float seconds) const {
    constexpr float READABLE = 0.4f;
    TextMotion motion = TextMotion::At(m_eTextType, m_age + seconds, m_firstScale);
    return {SeenAt(GetObject().Parent(), pos) + glm::vec2(0, OffsetY + motion.rise),
            glm::vec2(m_text->PreferredWidth(), m_text->Style().size) * motion.scale,
            !motion.isOver && motion.alpha > READABLE};
}

bool TextOverlay::WillCover(const TextOverlay& other) const {
    // No kind in TextMotion lives longer than 0.8 s, so the samples, 0.1 s apart, cover a whole
    // life.
    constexpr float STEP = 0.1f, LONGEST = 0.8f;
    for (float seconds = 0; seconds < LONGEST; seconds += STEP) {
        Sight own = SeenIn(seconds), its = other.SeenIn(seconds);
        if (!own.isReadable || !its.isReadable) continue;
        // Both boxes are measured from their middles: widths of 60 and 40 overlap when the middles
        // are less than 50 apart, and the heights must overlap likewise.
        glm::vec2 apart = glm::abs(own.middle - its.middle), room = (own.size + its.size) / 2.f;
        if (apart.x < room.x && apart.y < room.y) return true;
    }
    return false;
}

void UITextOverlayManager::OnEnable() {
    Listen(g_Hud->drawIngameText, &UITextOverlayManager::drawIngameText);
    Listen(g_Screen->HideTextOverlay, &UITextOverlayManager::HideTextOverlay);
}

void UITextOverlayManager::drawIngameText(float nDelay, glm::vec3 p, std::string m, TextType eTextType,
                                          std::string skiilImage) {
    // The lambda copies the place and the texts, since it may run after this call has returned.
    StartRoutine(
        UtilFunction::Animate(nDelay, 0, [=, this](float) { NewTextOverlay(p, m, eTextType, skiilImage); }));
}

void UITextOverlayManager::HideTextOverlay() {
    // A text still waiting for its delay isn't stopped and appears later.
    for (auto& text : textOverlayList) text->GetObject().SetActive(false);
}

TextOverlay& UITextOverlayManager::GetUnusedTextOverlay() {
    for (const Ref<TextOverlay>& text : textOverlayList)
        if (!text->GetObject().ActiveSelf()) return *text;
    // The first overlay serves as the pattern, so the list must never be empty.
    TextOverlay& added = *textOverlayList.emplace_back(UtilFunction::AddChild(this, textOverlayList.front()));
    added.GetObject().SetActive(false);  // like any unused one
    return added;
}

void UITextOverlayManager::NewTextOverlay(glm::vec3 place, const std::string& text, TextType type,
                                          const std::string& icon) {
    using namespace UtilFunction;
    TextOverlay& overlay = GetUnusedTextOverlay();
    std::optional<Color> numberColor = NumberColorOf(type);
    float size = GetInGameTextSize(type, m_sizes);
    overlay.pos = place;
    overlay.OffsetY = OffsetOf(type);
    overlay.m_eTextType = type;
    overlay.m_age = 0;
    // A damage number with size 2 and m_numberSize 30 starts 60 high and shrinks to 27, as its
    // scale runs from 2 to 0.9.
    overlay.m_firstScale = numberColor ? size : 1;
    overlay.m_text->SetText(text);
    overlay.m_text->SetFontSize(numberColor ? m_numberSize : size);
    overlay.m_text->GetObject().Get<GradientEffect>()->SetColors(
        GetInGameTextColor(type), numberColor.value_or(GetInGameTextColor2(type)));
    SetUI_ImageEnabled(overlay.m_icon, ResManager::GetResSprite(icon));
    // PreferredWidth depends on the text and its font size, so both are set before: at width 80
    // the icon stands at -58.
    if (!icon.empty())
        overlay.m_icon->GetObject().SetPosition({-overlay.m_text->PreferredWidth() / 2 - 18, 0, 0});
    // Must come before the overlay is activated: while inactive it is skipped by MakeRoom, which
    // would otherwise find it covering itself.
    MakeRoom(overlay);
    overlay.GetObject().SetLast();
    overlay.GetObject().SetActive(true);
}

/// Blows fall on neighbours at the same moment, and an effect has its say while the damage is still read.
void UITextOverlayManager::MakeRoom(TextOverlay& text) {
    constexpr float HIGHEST = 100;
    const float line = text.m_text->Style().size, start = text.OffsetY;
    auto isInTheWay = [&](const Ref<TextOverlay>& other) {
        return other->GetObject().ActiveSelf() && text.WillCover(*other);
    };
    // From 0 with letters of 30 it may go to 30, 60, 90 and 120; there the limit of 100 ends the
    // search even if something is still in the way. It needs a font size above 0 to advance.
    while (text.OffsetY < start + HIGHEST && std::ranges::any_of(textOverlayList, isInTheWay))
        text.OffsetY += line;
}

// Having a colour here is also what makes NewTextOverlay treat a kind as a number rather than a
// word.
std::optional<Color> UITextOverlayManager::NumberColorOf(TextType type) const {
    if (type == TextType::DAMAGE) return font_damage;
    if (type == TextType::DEBUFF_DAMAGE) return font_DeBuffDamage;
    if (type == TextType::HEAL || type == TextType::BUFF_HEAL) return font_BuffDamage;
    return {};
}

float UITextOverlayManager::OffsetOf(TextType type) const {
    using enum TextType;
    switch (type) {
        case PLAYSKILL:
            return startPosUseSkillNameOffsetY;
        case HIT_TYPE_TEXT:
            return startPosHitTypeOffsetY;
        case BUFF:
        case DEBUFF:
        case IMMUNE:
            return StartPosBuffOffsetY;
        case DEBUFF_DAMAGE_TEXT:
            return startPosDotDamageTextOffsetY;
        case DEBUFF_DAMAGE:
        case BOSS_DUMMY_DEBUFF_DAMAGE_TEXT:
            return startPosDotDamageOffsetY;
        case BUFF_HEAL_TEXT:
            return StartPosHealTextOffsetY;
        default:
            return StartPosDamageOffsetY;
    }
}
