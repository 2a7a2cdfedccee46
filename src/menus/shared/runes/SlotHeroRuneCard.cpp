/*
 * Draws a hero's runes and skill levels on top of what the base card draws. UpdateHeroData settles
 * whether the hero wears runes, fills the icons by slot and hands the same hero to DrawSkills. An
 * unknown hero or a material is replaced by a blank HeroData, so neither loop needs a case of its
 * own. A tap on the runes goes out through the handler inherited from the base card.
 */
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "util/hero/HeroChecks.h"

using namespace UtilFunction;

/// A hero of a list with its runes and the levels of its skills at a glance: the kit's `SlotHeroRuneCard`. A
/// tap on the runes tells `slotHeroEventHandler` of "RuneSlot".
class SlotHeroRuneCard : public SlotHeroCard {
public:
    void UpdateHeroData() override;

protected:
    void OnClickRuneSlot();

    Ref<Object> runeslot_hero, runeslot_empty;  // the latter for heroes who wear none
    std::vector<Ref<Image>> listHeroRune;       // by slot
    std::vector<Ref<Image>> listHeroSkill;      // each with its level below it

private:
    void DrawSkills(const HeroData& hero);
};

COMPONENT(SlotHeroRuneCard, SlotHeroCard)
FIELDS(runeslot_hero, runeslot_empty, listHeroRune, listHeroSkill) HANDLERS(OnClickRuneSlot);

void SlotHeroRuneCard::UpdateHeroData() {
    SlotHeroCard::UpdateHeroData();
    bool isKnown = heroShowData && heroShowData->heroBaseData;
    bool isMaterial = isKnown && IsExceptionHero(heroShowData->heroBaseData);
    // An unknown hero does not count as a material, so it gets the rune area and not the sign for
    // those who wear none.
    SetUI_ActiveSelf(runeslot_hero, !isMaterial);
    SetUI_ActiveSelf(runeslot_empty, isMaterial);
    Ptr<HeroData> hero = isKnown && !isMaterial ? Ptr<HeroData>(heroShowData) : New<HeroData>();
    // Slots count from 1, so the first icon of the list takes slot 1.
    for (int slot = 1; auto& icon : listHeroRune) {
        ItemShowData rune(hero->dRuneDatas->GetData(slot++));
        SetUI_ImageEnabled(icon, rune.itemBaseData ? SlotItemCard::IconOf(rune) : nullptr);
    }
    DrawSkills(*hero);
}

void SlotHeroRuneCard::DrawSkills(const HeroData& hero) {
    constexpr int LEVEL = 21882, HIGHEST_LEVEL = 21883;
    size_t used = 0;
    // A skill that cannot rise above level 1 takes no icon, and used moves only for those drawn,
    // so no gaps appear: with maxima of 5, 1 and 3, the first and third skills take icons 0 and 1.
    for (int id : hero.SkillID) {
        auto skill = RowOf<DataHero_SkillBase>(id);
        if (!skill || skill->excelData.skill_maxlv <= 1 || used == listHeroSkill.size()) continue;
        auto& row = skill->excelData;
        Ref<Image> icon = listHeroSkill[used++];
        SetUI_ImageEnabled(icon, ResManager::GetResSprite(row.icon));
        SetUI_Text(icon->GetObject().FindIn<Label>(),
                   ResManagerMessage::GetMsg(row.skill_lv < row.skill_maxlv ? LEVEL : HIGHEST_LEVEL,
                                             {row.skill_lv, row.skill_maxlv}));
    }
    // The card may have shown a hero with more skills before, so icons beyond used are switched
    // off.
    for (size_t i = 0; i < listHeroSkill.size(); ++i) SetUI_ActiveSelf(listHeroSkill[i], i < used);
}

void SlotHeroRuneCard::OnClickRuneSlot() {
    if (auto handler = slotHeroEventHandler; handler && heroShowData) handler("RuneSlot", *this);
}
