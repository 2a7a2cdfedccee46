#include "data/RowOf.h"
#include "data/main/heroes/DataMain_DrawStructure.h"
#include "engine/base/Clock.h"
#include "engine/objects/ComponentClass.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/items/NewHeroCard.h"
#include "menus/shared/items/RevealScreen.h"
#include "menus/shared/items/UIFX_Gacha_AnimControl.h"
#include "state/hero/HeroData.h"

/// Reveals summoned heroes one by one, then makes way for their list. Added with the `HeroDatas`; then, if
/// there are any: the id of the summon, and the `InventoryData` that its mileage has earned.
class ZiVuriScreen_GetHero : public RevealScreen {
public:
    void OnSet(const Value& data) override;

protected:
    void NextStep();
    std::function<void()> Finish() override;

    Ref<UIFX_Gacha_AnimControl> m_Usual, m_Pickup;  // the latter for the summons of events

private:
    Routine Reveal(Ptr<HeroDatas> heroes);

    Value m_summon;  // what it was opened with, for the list
    Ref<UIFX_Gacha_AnimControl> m_sGachaAni;
    bool m_isTouched = false;
};

COMPONENT(ZiVuriScreen_GetHero, MenuScene)
FIELDS(m_Usual, m_Pickup) HANDLERS(NextStep, FinishScene) NEEDS(m_Usual, m_Pickup);

void ZiVuriScreen_GetHero::OnSet(const Value& data) {
    RevealScreen::OnSet(data);
    m_summon = data;
    auto summon = FindRowOf<DataMain_DrawStructure>(Param(data, 1, -1));
    m_sGachaAni = summon && summon->excelData.always_on >= 2 ? m_Pickup : m_Usual;
    for (auto& stage : {m_Usual, m_Pickup}) UtilFunction::SetUI_ActiveSelf(stage, stage == m_sGachaAni);
    StartRoutine(Reveal(Param(data, 0, New<HeroDatas>())));
}

Routine ZiVuriScreen_GetHero::Reveal(Ptr<HeroDatas> heroes) {
    using enum _tagGACHA_ANI_STATUS;
    for (auto& entry : heroes->Datas) {
        Ptr<HeroData> hero = entry.second;
        m_sGachaAni->SetRarity(hero->StarGrade);
        m_sGachaAni->m_Card->Show(hero);
        while (m_sGachaAni->GetGachaAniStatus() != GACHA_RARE) co_await NextFrame();

        // A rare hero comes only when the player calls.
        double end = Clock::GameTime() + m_sGachaAni->GetAnimationLength();
        for (m_isTouched = false; !m_isTouched && (hero->StarGrade > 3 || Clock::GameTime() < end);)
            co_await NextFrame();
        m_sGachaAni->SkipAnimation();
        while (m_sGachaAni->GetGachaAniStatus() != GACHA_RESULT) co_await NextFrame();

        m_sGachaAni->m_Card->Greet(1.25f);
        for (m_isTouched = false; !m_isTouched;) co_await NextFrame();
        m_sGachaAni->m_Card->Hush();
    }
    while (!IsOpenShow) co_await NextFrame();
    FinishScene();
}

void ZiVuriScreen_GetHero::NextStep() {
    m_isTouched = true;
}

std::function<void()> ZiVuriScreen_GetHero::Finish() {
    return [summon = m_summon] { SSSceneManager::AddScreen("ZiVuriScreen_GetHeroList", summon); };
}
