/*
 * Looks up the two colours and the starting size of a floating text in one table keyed by its
 * kind. All three getters go through StyleOf, so a kind absent from the table gets white from top
 * to foot and size 1.
 */
#include "battle/hud/overlays/TextStyles.h"

namespace UtilFunction {
namespace {

struct FloatingTextStyle {
    TextType type;
    // Points to a member of TextSizes, not to a value, so the table can be constant while the
    // sizes come with each call.
    float TextSizes::* size = nullptr;
    // A row that names one colour uses it for both ends.
    uint32_t top = 0xffffff, foot = top;
};

const FloatingTextStyle& StyleOf(TextType type) {
    using enum TextType;
    static constexpr FloatingTextStyle PLAIN{NONE};
    static constexpr FloatingTextStyle STYLES[] = {
        {PLAYSKILL, &TextSizes::startFontSizePlayerSkillName},
        {DAMAGE, &TextSizes::startFontSizeDamage},
        {HEAL, &TextSizes::startFontSizeHeal},
        {HIT_TYPE_TEXT, &TextSizes::startFontSizeHitType, 0xffc65c, 0xff9728},
        {BUFF, &TextSizes::startFontSizeBuff, 0x93d27f},
        {DEBUFF, &TextSizes::startFontSizeDebuff, 0xff8787},
        {DEBUFF_DAMAGE, &TextSizes::startFontSizeDebuff_Damage},
        {BUFF_HEAL, &TextSizes::startFontSizeBuffHeal},
        {IMMUNE, &TextSizes::startFontSizeImmune, 0xffff00},
        {DEBUFF_DAMAGE_TEXT, &TextSizes::startFontSizeDebuff_Damage_Text, 0xd71e1e, 0xdf1016},
        {BOSS_DUMMY_DEBUFF_DAMAGE_TEXT, &TextSizes::startFontSizeDebuff_Damage_Text, 0xd71e1e, 0xdf1016},
        {BUFF_HEAL_TEXT, &TextSizes::startFontSizeDebuff_Damage_Text, 0x93fb7f, 0x58ff37},
        {BOSS_DUMMY_BUFF_HEAL_TEXT, &TextSizes::startFontSizeDebuff_Damage_Text, 0x93fb7f, 0x58ff37},
    };
    auto found = std::ranges::find(STYLES, type, &FloatingTextStyle::type);
    // Both are static, so the returned reference outlives the call.
    return found == std::end(STYLES) ? PLAIN : *found;
}

Color Opaque(uint32_t rgb) {
    // 0xffc65c gives 255, 198 and 92, each divided by 255.
    auto channel = [=](int shift) { return static_cast<float>(rgb >> shift & 0xff) / 255; };
    return {channel(16), channel(8), channel(0), 1};
}

}  // namespace

Color GetInGameTextColor(TextType eTextType) {
    return Opaque(StyleOf(eTextType).top);
}

Color GetInGameTextColor2(TextType eTextType) {
    return Opaque(StyleOf(eTextType).foot);
}

float GetInGameTextSize(TextType eTextType, const TextSizes& sizes) {
    auto size = StyleOf(eTextType).size;
    return size ? sizes.*size : 1;
}

}  // namespace UtilFunction
