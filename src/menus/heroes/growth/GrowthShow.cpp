/*
 * Gives the growth screens their hero, fills their hero cards and plays the hero's voice. The
 * heroes it hands out or shows are new objects made from those passed in or stored.
 */
#include "menus/heroes/growth/GrowthShow.h"

#include "data/item/ItemID.h"
#include "data/voice/DataVoice_HeroVoice.h"
#include "engine/sound/Sound.h"
#include "framework/AudioController.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/Prices.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "state/hero/CurrentHero.h"
#include "state/hero/HeroStore.h"
#include "util/hero/HeroVoice.h"

Ptr<HeroShowData> FreshCurrentHero() {
    auto owned = UserData::dHeroDatas->GetData(CurrentHero::GetSelectHeroHSN());
    if (!owned || !owned->heroBaseData) return {};
    // The current hero may be older than the store, so it is replaced by the stored one.
    CurrentHero::Choose(owned);
    return New<HeroShowData>(owned);
}

void ShowInSlots(const std::vector<Ref<SlotHeroCard>>& slots, const std::vector<Ptr<HeroShowData>>& heroes) {
    // Two heroes in five slots clear the last three, while heroes beyond the last slot are not
    // shown.
    for (size_t place = 0; place < slots.size(); ++place) {
        Ptr<HeroShowData> hero = place < heroes.size() ? New<HeroShowData>(heroes[place]) : nullptr;
        if (hero) hero->isYellowDot = hero->isHighGradeHero(false, false);
        slots[place]->SetCardData(hero);
    }
}

Ptr<Sound> PlayGrowthVoice(int heroID, int costume) {
    std::string voice = UtilFunction::GetHeroVoiceAudioID(heroID, costume, DataVoice_HeroVoice::growth);
    return voice.empty() ? nullptr : UtilFunction::PlayHeroVoice(voice);
}

void LetVoiceFinish() {
    AudioController::m_nPassHeroInfoPageStopLastVoice() = UtilFunction::GetNowGmTimeSecond();
}
