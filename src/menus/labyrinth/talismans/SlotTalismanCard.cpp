/*
 * Draws one talisman or curse as layered images, a level badge and coloured particles, and opens
 * its details on a tap. SetCardData keeps the row in m_row, picks the sprites from its grade and
 * type, then dims or lights the card through SetEnable, which also sets the particles. SetParticle
 * and the tap handler read m_row, so a row has to be set before they run.
 */
#include "menus/labyrinth/talismans/SlotTalismanCard.h"

#include "data/ResManager.h"
#include "engine/base/Format.h"
#include "engine/motion/Particles.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/values/TextHelpers.h"
#include "state/labyrinth/LabyrinthStore.h"
#include "state/labyrinth/LabyrinthTalismanData.h"

using namespace UtilFunction;

COMPONENT(SlotTalismanCard, Component)
FIELDS(cardBg, cardIcon, cardHero, cardElement, cardClass, rtCardShadow, toolTipBtn, m_levelBadge, levelText,
       m_name, particle1, particle2, particle3)
HANDLERS(OnClick_SlotListener)
NEEDS(cardBg, cardIcon, cardHero, cardElement, cardClass, particle1, particle2, particle3);

namespace {
// The values run from 2 to 5. The first three are compared with a row's grade, while
// LOOK_OF_CURSES only chooses the background, talisman5_bg.
enum TalismanGrade { OF_AN_ELEMENT = 2, OF_A_CLASS, RAREST_GRADE, LOOK_OF_CURSES };
}

void SlotTalismanCard::SetCardData(const ItemShowData& data) {
    m_row = data.sInfoTalisman;
    // Without a row the card keeps the pictures and texts it had before.
    if (!m_row) return;
    auto& row = m_row->excelData;
    auto show = [](const Ref<Image>& image, const std::string& sprite) {
        SetUI_ImageEnabled(image, sprite.empty() ? nullptr : ResManager::GetResSprite(sprite));
    };
    // One field names either a picture of a thing or one of a hero. The word "talisman" in it
    // decides which of the two images is used, and the other is given no sprite.
    bool isThing = row.icon.find("talisman") != std::string::npos;
    show(cardBg, Format("talisman{0}_bg", IsCurse(m_row) ? int{LOOK_OF_CURSES} : row.grade));
    show(cardIcon, isThing ? row.icon : "");
    show(cardHero, isThing ? "" : row.icon);
    // An element talisman of type 3 shows i_pro_3 here. A class talisman shows i_a_0 here and its
    // own type in cardClass, and other grades leave both without a sprite.
    show(cardElement, row.grade == OF_AN_ELEMENT ? Format("i_pro_{0}", row.talisman_type)
                      : row.grade == OF_A_CLASS  ? "i_a_0"
                                                 : "");
    show(cardClass, row.grade == OF_A_CLASS ? Format("i_c_{0}", row.talisman_type) : "");
    SetUI_ActiveSelf(rtCardShadow, row.grade == RAREST_GRADE || IsCurse(m_row));
    SetUI_ActiveSelf(toolTipBtn, data.useTooltip);
    SetUI_Text(m_name, row.item_name);

    // The lookup uses the index of this very row, so holding the talisman at another level does
    // not count as holding this one.
    bool isHeld = UserData::dLabyrinthTalismanDatas->GetDataByUpgradeIndex(row.index) != nullptr;
    SetUI_TextNumber(levelText, row.item_lv);
    SetUI_ActiveSelf(m_levelBadge, isHeld && row.max_item_lv > 1);
    // A talisman that is not held is dimmed only if the caller asked for the check, so offers and
    // detail views stay bright.
    SetEnable(isHeld || !data.checkOwnTalisman);
}

void SlotTalismanCard::SetEnable(bool isEnable) {
    const float light = isEnable ? 1 : 75 / 255.f;
    for (auto& image : {cardBg, cardIcon, cardHero, cardElement, cardClass})
        image->SetColor({light, light, light, 1});
    if (m_name) m_name->SetAlpha(isEnable ? 1 : 0.5f);
    SetParticle(isEnable);
}

void SlotTalismanCard::SetParticle(bool isEnable) {
    static constexpr struct {
        const char *firstSparks, *lastSparks, *mist, *smoke;
    } COLORS[] = {{"#504F56", "#FFFFFF", "#1F2837", "#1F2837"},
                  {"#59BFFF", "#F985FF", "#1F2837", "#1F2837"},
                  {"#3F1C41", "#F985FF", "#3F1C41", "#3F1C41"},
                  {"#FF5961", "#FFE49A", "#4F1A19", "#462312"}};
    for (auto& particles : {particle1, particle2, particle3}) SetUI_ActiveSelf(particles, isEnable);
    // Curses borrow the colours of the rarest grade, the fourth entry, whatever their own grade
    // is.
    int grade = IsCurse(m_row) ? RAREST_GRADE : m_row->excelData.grade;
    // Keeps the index inside the four entries of COLORS. An unknown grade still has its particles
    // switched on or off above, but their colours stay as they were.
    if (grade < 1 || grade > RAREST_GRADE) return;
    auto& colors = COLORS[grade - 1];
    particle1->SetStartColor(
        ColorRamp{{{0, HexToColor(colors.firstSparks)}, {1, HexToColor(colors.lastSparks)}}});
    particle2->SetStartColor(HexToColor(colors.mist));
    particle3->SetStartColor(HexToColor(colors.smoke));
}

void SlotTalismanCard::OnClick_SlotListener() {
    SSSceneManager::CheckPopUp("ZiVuriPopup_Labyrinth_TalismanInfo",
                               List{m_row->excelData.index, m_row->excelData.item_lv});
}
