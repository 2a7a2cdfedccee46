/*
 * Draws a hero's runes and completed sets, and lights up what has been added since the last
 * drawing. SetShowData records the serials and set indices that it shows in m_seen and compares
 * them with the record before. The two Check methods gather the lights into listEffectRune, and a
 * routine switches them on for a second. ClearRuneEffect is the one way back to the dark state,
 * whether the time is up, the content changes or the component is disabled.
 */
#include "menus/runes/equip/ZiVuriPopup_HeroRune_Info.h"

#include "data/voice/DataVoice_HeroVoice.h"
#include "engine/objects/ComponentClass.h"
#include "engine/sound/Sound.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "menus/shared/runes/RuneSetMark.h"
#include "state/hero/HeroData.h"
#include "util/hero/HeroVoice.h"

using namespace UtilFunction;

COMPONENT(ZiVuriPopup_HeroRune_Info, Component)
FIELDS(buttonEquipSlot, objUifxRune, listSetOptions, noSetText, objUifxRuneSet1, bRuneSetVoiceEnable)
HANDLERS(OnButton_EquipSlot) NEEDS(buttonEquipSlot, objUifxRune, objUifxRuneSet1);

ZiVuriPopup_HeroRune_Info::News ZiVuriPopup_HeroRune_Info::SetShowData(const Ptr<HeroData>& hero,
                                                                       bool isInitRuneEffect) {
    Seen now{hero->HSN, {}, {}};
    for (int slot = 1; slot <= RuneData::SLOTS; ++slot) {
        const Ptr<ItemShowData>& entry = Slot(slot);
        entry->SetShowData(hero->dRuneDatas->GetData(slot));
        // An empty slot passes null to its card, while its record stays in place for those who
        // hold it through Slot().
        buttonEquipSlot.at(slot - 1)->SetCardData(entry->ISN > 0 ? entry : nullptr, true);
        now.runes.push_back(entry->ISN);
    }
    for (auto& set : hero->listRuneSet) now.sets.push_back(set->excelData.set_index);
    RuneSetMark::ShowAll(listSetOptions, hero->listRuneSet);
    SetUI_ActiveSelf(noSetText, now.sets.empty());

    // The new state is stored before the returns below, so a drawing without lights still becomes
    // the basis of the next comparison.
    std::optional<Seen> before = std::exchange(m_seen, now);
    // With the same hero and serials the running lights are left alone; otherwise a mere redraw
    // would cut their second short.
    if (before && before->hsn == now.hsn && before->runes == now.runes) return News::NONE;
    ClearRuneEffect();
    if (isInitRuneEffect || !before || before->hsn != now.hsn || !GetObject().ActiveInScene())
        return News::NONE;
    // Sets go first, and the single runes are looked at only if no set is news. CheckRuneSetEffect
    // adds no light when it returns false, so the two kinds never mix in the list.
    News news = CheckRuneSetEffect(*hero, before->sets) ? News::SET
                : CheckRuneEquipEffect(before->runes)   ? News::RUNE
                                                        : News::NONE;
    if (news != News::NONE) m_effect = StartRoutine(WaitEffectRuneUpgrade(hero, news));
    return news;
}

// News needs more sets than before: replacing set 3 by set 5 returns false and leaves the new
// runes to the other check. `setsBefore` is a copy from which matches are struck out, so
// duplicates count singly: from {3} to {3, 3}, the first 3 uses up the old one and the second is
// new. With several new sets, the large mark keeps the last.
bool ZiVuriPopup_HeroRune_Info::CheckRuneSetEffect(const HeroData& hero, std::vector<int> setsBefore) {
    if (hero.listRuneSet.size() <= setsBefore.size()) return false;
    for (size_t place = 0; place < hero.listRuneSet.size(); ++place) {
        int set = hero.listRuneSet[place]->excelData.set_index;
        if (auto known = std::ranges::find(setsBefore, set); known != setsBefore.end()) {
            setsBefore.erase(known);
            continue;
        }
        objUifxRuneSet1->Show(hero.listRuneSet[place]);
        // A set beyond the marks that the layout has still lights its runes, without a mark of its
        // own.
        if (place < listSetOptions.size()) listEffectRune.push_back(listSetOptions[place]->objUifxRuneSet2);
        for (int slot = 1; slot <= RuneData::SLOTS; ++slot)
            if (auto& row = Slot(slot)->itemBaseData; row && row->excelData.setIndex == set)
                listEffectRune.push_back(objUifxRune.at(slot - 1));
    }
    listEffectRune.push_back(&objUifxRuneSet1->GetObject());
    return true;
}

// Lights slots whose rune is another one than before. From {11, 12, 0…} to {11, 15, 0…} that is
// slot 2; taking 12 out without a successor lights nothing.
bool ZiVuriPopup_HeroRune_Info::CheckRuneEquipEffect(const std::vector<int>& runesBefore) {
    for (int slot = 1; slot <= RuneData::SLOTS; ++slot)
        if (Slot(slot)->ISN > 0 && Slot(slot)->ISN != runesBefore[slot - 1])
            listEffectRune.push_back(objUifxRune.at(slot - 1));
    return !listEffectRune.empty();
}

Routine ZiVuriPopup_HeroRune_Info::WaitEffectRuneUpgrade(Ptr<HeroData> hero, News news) {
    // Registered under the object's name, the same name by which ClearRuneEffect takes the entry
    // away again. Every path that ends the lights must therefore go through that method.
    SSSceneManager::AddWaitSceneCoroutine(GetObject().Name());
    for (auto& light : listEffectRune) SetUI_ActiveSelf(light, true);
    if (!isSilent) AudioController::PlayEffect(news == News::SET ? "RUNE_setrune_set" : "RUNE_set");
    if (!isSilent && news == News::SET && bRuneSetVoiceEnable)
        heroStoryAudio =
            PlayHeroVoice(GetHeroVoiceAudioID(hero->HeroID, hero->HeroCostume, DataVoice_HeroVoice::growth));
    co_await Seconds(1);
    ClearRuneEffect();
}

void ZiVuriPopup_HeroRune_Info::ClearRuneEffect() {
    if (listEffectRune.empty()) return;
    // The list is emptied in the same step, so a second call returns at the top and does not
    // remove the wait entry twice.
    for (auto& light : std::exchange(listEffectRune, {})) SetUI_ActiveSelf(light, false);
    SSSceneManager::RemoveWaitSceneCoroutine(GetObject().Name());
    SetUI_StopCoroutine(m_effect);
}

void ZiVuriPopup_HeroRune_Info::OnDisable() {
    ClearRuneEffect();
    // Without a record the next drawing counts as a first one, and reopening lights nothing up.
    // The voice is stopped here and not in ClearRuneEffect, so it may outlast the lights.
    m_seen.reset();
    if (auto voice = std::exchange(heroStoryAudio, {})) voice->Stop();
}

void ZiVuriPopup_HeroRune_Info::OnButton_EquipSlot(int slot) {
    if (slotClickHandler) slotClickHandler(slot);
}
