/*
 * Lets the player pick heroes for promotion and returns them as the popup's answer. OnSet starts
 * from the targets that the grade screen already has, or from none, and each tap adds or removes
 * one hero in m_sSelectHeroData. The hero list asks the handlers bound in OnCreate which heroes to
 * skip, disable or show as chosen. The sort direction lives in the user preferences, where the
 * order button writes it and Draw reads it.
 */
#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/settings/UserPrefs.h"
#include "menus/heroes/growth/grade/ZiVuriScreen_Hero_Grade.h"
#include "menus/shared/CardList.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "net/requests/hero/HeroPromotion.h"
#include "ui/popups/Ask.h"
#include "util/hero/HeroChecks.h"

using NetworkManager::MOST_PROMOTED_AT_ONCE;
using ResManagerMessage::GetMsg;

/// Chooses the heroes who are to get a star, and answers with the list of them. When the screen for that is
/// open, it passes itself.
class ZiVuriPopup_Hero_GradeSelect : public MenuScene {
public:
    void OnCreate() override;
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnButton_Order();
    void OnOkButton();

    Ref<HeroItemList> heroItemList;
    Ref<Label> SelectText;
    Ref<Object> OrderBtnImage;

private:
    using Hero = Ptr<HeroShowData>;
    static constexpr char ORDER[] = "UserPrefs_HeroGradeSelect_OrderSort";

    void CallbackClickItem(const Hero& hero);
    void DrawCount();

    Ref<ZiVuriScreen_Hero_Grade> gameScreen_HeroGrade;
    std::vector<Hero> m_sSelectHeroData;
};

COMPONENT(ZiVuriPopup_Hero_GradeSelect, MenuScene)
FIELDS(heroItemList, SelectText, OrderBtnImage)
HANDLERS(OnButton_Order, OnOkButton) NEEDS(heroItemList, OrderBtnImage);

void ZiVuriPopup_Hero_GradeSelect::OnCreate() {
    MenuScene::OnCreate();
    heroItemList->callbackClickHandler = [this](auto& hero) { CallbackClickItem(hero); };
    // A hero is kept in the list only below the highest star grade, at its maximum level, and if
    // IsExceptionHero doesn't rule it out.
    heroItemList->checkIsSkipFilterData = [](const Hero& hero) {
        return hero->StarGrade >= HeroData::MAX_STARS || !hero->isMaxLevel() ||
               UtilFunction::IsExceptionHero(hero->heroBaseData, false, true, true);
    };
    // A hero who already serves as material in one of the grade screen's slots can't become a
    // target too. Opened without that screen, the popup disables nobody.
    heroItemList->checkDisableHandler = [this](const Hero& hero) {
        return gameScreen_HeroGrade && gameScreen_HeroGrade->SlotThatUses(hero->HSN);
    };
    heroItemList->slotChoiceHandler = [this](const Hero& hero) {
        // Compared by HSN, as the chosen entries are objects of their own, made when the hero was
        // tapped, and their pointers would not match those in the list.
        return std::ranges::any_of(m_sSelectHeroData, [&](auto& chosen) { return chosen->HSN == hero->HSN; });
    };
}

void ZiVuriPopup_Hero_GradeSelect::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    gameScreen_HeroGrade = Param<Ref<ZiVuriScreen_Hero_Grade>>(data, 0);
    m_sSelectHeroData = gameScreen_HeroGrade ? gameScreen_HeroGrade->Targets() : std::vector<Hero>();
}

void ZiVuriPopup_Hero_GradeSelect::Draw() {
    // Whatever is stored, only 1 and -1 come out, and a missing preference gives -1. The image is
    // scaled by the negated value: upright for -1, flipped for 1.
    int order = UserPrefs::PreGetInt(ORDER, -1) == 1 ? 1 : -1;
    OrderBtnImage->SetScale({1, -order, 1});
    heroItemList->SetSelectFilter({.orderSort = order});
    heroItemList->MakeHeroList();
    DrawCount();
}

void ZiVuriPopup_Hero_GradeSelect::DrawCount() {
    constexpr int CHOSEN_OF = 21191;
    UtilFunction::SetUI_Text(
        SelectText, GetMsg(CHOSEN_OF, {static_cast<int>(m_sSelectHeroData.size()), MOST_PROMOTED_AT_ONCE}));
}

void ZiVuriPopup_Hero_GradeSelect::CallbackClickItem(const Hero& hero) {
    constexpr int CANNOT_BE_CHOSEN = 20388;
    // A tap on a chosen hero removes it, and erase_if then returns more than 0. The limit is
    // checked only when nothing was removed, so heroes can still be taken out of a full selection.
    if (std::erase_if(m_sSelectHeroData, [&](auto& chosen) { return chosen->HSN == hero->HSN; }) == 0) {
        if (std::ssize(m_sSelectHeroData) >= MOST_PROMOTED_AT_ONCE) return Tell(GetMsg(CANNOT_BE_CHOSEN));
        m_sSelectHeroData.push_back(New<HeroShowData>(hero));
    }
    DrawCount();
}

void ZiVuriPopup_Hero_GradeSelect::OnButton_Order() {
    // Negation turns 1 into -1 and back. It has to be saved before the redraw, since Draw takes
    // the direction from the preference and not from the filter.
    UserPrefs::PreSetInt(ORDER, -heroItemList->SelectFilter().orderSort);
    Redraw();
}

void ZiVuriPopup_Hero_GradeSelect::OnOkButton() {
    constexpr int NOBODY_CHOSEN = 21192;
    // An empty selection is refused here, so the list that is answered holds at least one hero.
    if (m_sSelectHeroData.empty()) return Tell(GetMsg(NOBODY_CHOSEN));
    List chosen;
    chosen.assign(m_sSelectHeroData.begin(), m_sSelectHeroData.end());
    Answer(chosen);
}
