/*
 * Shows the hero that the chosen recipe ends in, with his story and a voice line, and switches his
 * info panel on and off. FindHeroInfo is a handler that may be called after every drawing of the
 * tree, so it acts only when the hero differs from the last one.
 */
#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "menus/heroes/growth/mix/MixRecipes.h"
#include "menus/shared/heroes/detail/HeroSheet.h"
#include "state/account/ScreenChoices.h"
#include "state/hero/HeroShowData.h"
#include "util/hero/HeroVoice.h"

using namespace UtilFunction;

/// The page of the mixes, the kit's `HeroMixPage`: the tree of a recipe beside the hero that it ends in.
class ZiVuriScreen_Gacha_HeroMix : public Component {
public:
    void OnDisable() override { AudioController::StopLastVoice(); }

protected:
    void FindHeroInfo();
    void OnButtonHeroInfo();

    Ref<HeroSheet> m_Hero;
    Ref<Object> m_HeroInfo;
    Ref<Label> m_HeroMessage;
    Ref<Button> m_InfoButton;

private:
    // The kind last shown, 0 before the first.
    int m_nMakeHeroIndex = 0;
};

COMPONENT(ZiVuriScreen_Gacha_HeroMix, Component)
FIELDS(m_Hero, m_HeroInfo, m_HeroMessage, m_InfoButton)
HANDLERS(FindHeroInfo, OnButtonHeroInfo) NEEDS(m_Hero, m_HeroInfo);

void ZiVuriScreen_Gacha_HeroMix::FindHeroInfo() {
    auto top = HeroMix::NodeOf(ScreenChoices::m_SelectHeroMixGroup, 1);
    // Stores the new kind and compares the old one in a single step. Going from kind 5 to 5
    // returns here, so the voice is not started again; without a top row the stored kind is left
    // alone.
    if (!top || std::exchange(m_nMakeHeroIndex, top->excelData.mix_material) == top->excelData.mix_material)
        return;
    auto hero = HeroShowData::OfKind(m_nMakeHeroIndex);
    if (!hero->heroBaseData) return;
    m_Hero->Show(hero);
    SetUI_Text(m_HeroMessage, hero->heroBaseData->excelData.story);
    if (std::string voice = GetHeroVoiceAudioID_RandomLobby(m_nMakeHeroIndex, 0); !voice.empty())
        PlayHeroVoice(voice);
}

void ZiVuriScreen_Gacha_HeroMix::OnButtonHeroInfo() {
    constexpr int SHOW_INFO = 21378, HIDE_INFO = 21379;
    m_HeroInfo->SetActive(!m_HeroInfo->ActiveSelf());
    // Read after the switch, so the caption names what the next tap will do.
    SetUI_ButtonText(m_InfoButton,
                     ResManagerMessage::GetMsg(m_HeroInfo->ActiveSelf() ? HIDE_INFO : SHOW_INFO));
}
