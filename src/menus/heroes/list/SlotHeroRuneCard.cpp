/*
 * Fills the icons around a hero's card with its runes and the levels of its skills. Show hides the
 * whole block for an empty hero or one that is no fighter, and otherwise rewrites each icon, so a
 * card can be used again for another hero. Taps on a rune are passed to whatever handler the owner
 * has set.
 */
#include "menus/heroes/list/SlotHeroRuneCard.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/heroes/HeroActions.h"
#include "state/hero/HeroShowData.h"

COMPONENT(SlotHeroRuneCard, Component)
FIELDS(runeslot_hero, listHeroRune, listHeroSkill) HANDLERS(OnClickRuneSlot) NEEDS(runeslot_hero);

// An empty sprite name is not looked up but passed on as null. Each icon needs a Label within its
// object for the caption.
static void ShowCaptionedIcon(Image& icon, const std::string& sprite, const std::string& caption) {
    UtilFunction::SetUI_ImageEnabled(&icon, sprite.empty() ? nullptr : ResManager::GetResSprite(sprite));
    icon.GetObject().FindIn<Label>()->SetText(caption);
}

void SlotHeroRuneCard::Show(const Ptr<HeroShowData>& hero) {
    constexpr int SKILL_LEVEL = 21882, LAST_SKILL_LEVEL = 21883;
    runeslot_hero->SetActive(hero && IsFighter(*hero));
    if (!runeslot_hero->ActiveSelf()) return;
    // Rune slots count from 1, so the first icon shows slot 1.
    for (int slot = 1; auto& icon : listHeroRune) {
        auto rune = hero->dRuneDatas->GetData(slot++);
        bool isWorn = rune && rune->ISN > 0 && rune->itemBaseData;
        // A rune at level 3 gets the caption "+3", one at level 0 none.
        ShowCaptionedIcon(*icon, isWorn ? rune->itemBaseData->excelData.icon : "",
                          isWorn && rune->RuneLevel > 0 ? Format("+{0}", rune->RuneLevel) : "");
    }
    // Declared outside the loop because the icons that are left over afterwards must be emptied of
    // the last hero's skills.
    auto icon = listHeroSkill.begin();
    for (int id : hero->SkillID) {
        auto skill = FindRowOf<DataHero_SkillBase>(id);
        // A skill with a single level is passed over without using up an icon: top levels of 5, 1
        // and 3 fill the first two icons. Skills beyond the last icon are not shown.
        if (!skill || skill->excelData.skill_maxlv <= 1 || icon == listHeroSkill.end()) continue;
        auto& row = skill->excelData;
        // Level 3 of 5 takes the first message, 5 of 5 the second.
        int text = row.skill_lv < row.skill_maxlv ? SKILL_LEVEL : LAST_SKILL_LEVEL;
        ShowCaptionedIcon(**icon++, row.icon, ResManagerMessage::GetMsg(text, {row.skill_lv, row.skill_maxlv}));
    }
    while (icon != listHeroSkill.end()) ShowCaptionedIcon(**icon++, "", "");
}

void SlotHeroRuneCard::OnClickRuneSlot() {
    // Calls a copy, so the handler may replace or clear runeClickHandler while it runs.
    if (auto tell = runeClickHandler) tell();
}
