/*
 * Shows a kind of hero as it would be at a chosen grade, and the reach of the selected skill.
 * OnSet takes a copy, the grade and awakening buttons change that copy and call Redraw, and
 * DrawHero derives level and costume from it before the base class draws. ShowRangeMap comes after
 * that drawing, and is a handler of its own as well.
 */
#include "data/RowOf.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/Toggle.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/heroes/HeroActions.h"
#include "menus/shared/heroes/detail/HeroPopup.h"
#include "menus/shared/heroes/detail/HeroSheet.h"
#include "menus/shared/heroes/detail/HeroSkillRow.h"
#include "menus/shared/heroes/detail/SkillRangeMap.h"

using namespace UtilFunction;

/// A kind of hero at the highest level of any grade, awakened or not. It changes only a copy of its own.
class ZiVuriPopup_HeroBook_Detail : public HeroPopup {
public:
    void OnSet(const Value& data) override;

protected:
    void DrawHero() override;
    void ShowRangeMap();
    void OnButtonGrade();
    void OnButtonAwaken();
    void OnButtonSkillRange();

    Ref<Button> ButtonGrade, ButtonAwaken, SkillRangeBtn;
    Ref<SkillRangeMap> m_Map;
    Ref<Object> SkiilRangeMapPanel;
    Ref<Toggle> m_MaxLevelRange;  // offered when the skill's last level reaches otherwise
};

COMPONENT(ZiVuriPopup_HeroBook_Detail, HeroPopup)
FIELDS(ButtonGrade, ButtonAwaken, SkillRangeBtn, m_Map, SkiilRangeMapPanel, m_MaxLevelRange)
HANDLERS(OnButtonGrade, OnButtonAwaken, OnButtonSkillRange, ShowRangeMap)
NEEDS(m_Map, SkiilRangeMapPanel, m_MaxLevelRange);

void ZiVuriPopup_HeroBook_Detail::OnSet(const Value& data) {
    HeroPopup::OnSet(data);
    if (heroShowData) heroShowData = New<HeroShowData>(heroShowData);
    SkiilRangeMapPanel->SetActive(false);
    m_MaxLevelRange->SetOn(false);
}

void ZiVuriPopup_HeroBook_Detail::DrawHero() {
    HeroShowData& hero = *heroShowData;
    hero.StarGrade = std::max(hero.StarGrade, hero.heroBaseData->excelData.stargrade);
    // Grade and level are settled before HeroPopup::DrawHero, which would otherwise draw the old
    // ones. At grade 0 the level stays as it came.
    if (hero.StarGrade > 0) hero.Level = hero.GetMaxLevel();
    hero.HeroCostume = hero.Awaken > 0 ? HeroData::AWAKENED_LOOK : 0;
    HeroPopup::DrawHero();
    for (auto& button : {ButtonGrade, ButtonAwaken, SkillRangeBtn})
        SetUI_ButtonInteractable(button, IsFighter(hero));
    ShowRangeMap();
}

void ZiVuriPopup_HeroBook_Detail::ShowRangeMap() {
    Ptr<SkillShowData> chosen = Sheet().m_Skills->Selected();
    if (!chosen) return;
    auto& now = chosen->skillData->excelData;
    // Relies on the levels of a skill having ids in a row: id 1003 at level 3 of 5 leads to 1005.
    // Without such a row the toggle is hidden and the present level is shown.
    auto last = FindRowOf<DataHero_SkillBase>(now.id + now.skill_maxlv - now.skill_lv);
    auto reach = [](auto& row) {
        return std::tie(row.distance, row.range_type, row.range_code, row.distance_type);
    };
    // A toggle that is hidden while still on changes nothing on the map, for then both rows agree
    // in all that Show reads.
    SetUI_ActiveSelf(m_MaxLevelRange, last && reach(last->excelData) != reach(now));
    m_Map->Show(last && m_MaxLevelRange->IsOn() ? *last : *chosen->skillData);
}

void ZiVuriPopup_HeroBook_Detail::OnButtonGrade() {
    int& stars = heroShowData->StarGrade;
    // Goes round from the highest grade to the kind's own: with 3 of its own and a maximum of 6 it
    // runs 3, 4, 5, 6, 3.
    stars = stars >= HeroData::MAX_STARS ? heroShowData->heroBaseData->excelData.stargrade : stars + 1;
    Redraw();
}

void ZiVuriPopup_HeroBook_Detail::OnButtonAwaken() {
    heroShowData->Awaken = heroShowData->Awaken < 1;
    Redraw();
}

void ZiVuriPopup_HeroBook_Detail::OnButtonSkillRange() {
    SkiilRangeMapPanel->SetActive(!SkiilRangeMapPanel->ActiveSelf());
}
