/*
 * Plays a hero's awakening in two stages: first the hero as it was, under an effect, then the
 * awakened hero with its stats compared and its awakening skill. OnSet pauses the music and starts
 * Reveal, which waits between the stages, and OnDisable resumes the music. m_Result doubles as the
 * sign that the show is over, since the back key works only while it is visible.
 */
#include "data/ResManager.h"
#include "data/RowOf.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/sound/Music.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "menus/heroes/growth/GrowthShow.h"
#include "menus/heroes/growth/GrowthStats.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/heroes/detail/HeroSheet.h"
#include "state/hero/GetBeforeAwakenData.h"
#include "state/hero/HeroShowData.h"

using namespace UtilFunction;

/// A hero awakens before the player's eyes. Opened with the hero, and its `GetBeforeAwakenData`.
class ZiVuriPopup_HeroInfo_AwakenResult : public MenuScene {
public:
    void OnSet(const Value& data) override;
    void OnDisable() override;
    void OnKeyBack() override {
        if (GetUI_ActiveSelf(m_Result)) MenuScene::OnKeyBack();
    }

protected:
    Ref<HeroSheet> m_Hero;
    Ref<GrowthStats> m_Stats;
    Ref<Object> UIFX_AwakenUnit, m_Glory, m_Result, heroSkillPanel;
    Ref<Image> heroSkillIcon;
    Ref<Label> heroSkillName, heroSkillDesc;

private:
    Routine Reveal(Ptr<HeroShowData> hero, GrowthStats::Numbers before);
    void DrawSkill(const HeroShowData& hero);
};

COMPONENT(ZiVuriPopup_HeroInfo_AwakenResult, MenuScene)
FIELDS(m_Hero, m_Stats, UIFX_AwakenUnit, m_Glory, m_Result, heroSkillPanel, heroSkillIcon, heroSkillName,
       heroSkillDesc)
NEEDS(m_Hero, m_Stats);

void ZiVuriPopup_HeroInfo_AwakenResult::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    Music::Pause();
    AudioController::PlayEffect("AWAKEN_sfx");
    auto hero = Param<Ptr<HeroShowData>>(data, 0);
    // Without a hero there is nothing to reveal, so the result is shown at once; if it stayed
    // hidden, OnKeyBack would go on ignoring the back key.
    SetUI_ActiveSelf(m_Result, !hero);
    if (hero) StartRoutine(Reveal(hero, Param(data, 1, New<GetBeforeAwakenData>())));
}

void ZiVuriPopup_HeroInfo_AwakenResult::OnDisable() {
    Music::Resume();
    MenuScene::OnDisable();
}

Routine ZiVuriPopup_HeroInfo_AwakenResult::Reveal(Ptr<HeroShowData> hero, GrowthStats::Numbers before) {
    // Awaken is cleared on a copy, because the hero itself is shown after the wait and must still
    // be awakened then.
    auto asleep = New<HeroShowData>(hero);
    asleep->Awaken = 0;
    m_Hero->Show(asleep);
    SetUI_ActiveSelf(UIFX_AwakenUnit, true);
    co_await Seconds(1.1f);
    SetUI_ActiveSelf(UIFX_AwakenUnit, false);
    SetUI_ActiveSelf(m_Glory, true);
    SetUI_ActiveSelf(m_Result, true);
    m_Hero->Show(hero);
    m_Stats->Show(before, GrowthStats::Basic(*hero));
    DrawSkill(*hero);
    PlayGrowthVoice(hero->HeroID, hero->HeroCostume);
}

void ZiVuriPopup_HeroInfo_AwakenResult::DrawSkill(const HeroShowData& hero) {
    // Hidden first, so that a hero without an awakening skill shows no panel. The loop doesn't
    // stop at a match: if several skills qualify, the last one in SkillID is what remains.
    SetUI_ActiveSelf(heroSkillPanel, false);
    for (int id : hero.SkillID) {
        auto skill = RowOf<DataHero_SkillBase>(id);
        if (!skill || skill->excelData.awakenskill != 1) continue;
        SetUI_ActiveSelf(heroSkillPanel, true);
        SetUI_ImageEnabled(heroSkillIcon, ResManager::GetResSprite(skill->excelData.icon));
        SetUI_Text(heroSkillName, skill->excelData.skillname);
        SetUI_Text(heroSkillDesc, skill->excelData.skilldesc);
    }
}
