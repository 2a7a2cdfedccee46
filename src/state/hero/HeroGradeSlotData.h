#pragma once
#include "state/hero/HeroShowData.h"

/// A hero that is to get a further star, and those that it costs. `SlotHeroGradeCard` draws it.
struct HeroGradeSlotData : Record {
    using SlotClickHandler = std::function<bool(const Ptr<HeroGradeSlotData>&)>;

    Ptr<HeroShowData> beforeData;
    std::vector<Ptr<HeroShowData>> listChoiceHero;  // in the order of choosing
    int maxChoiceCount = 5;
    int slotSeqNo = -1;  // its place on the screen
    bool _isSelect = false;
    bool isUpdateSlot = true;  // asks its card to draw anew

    SlotClickHandler slotClickHandler, slotClickAutoElement;
    std::function<void()> slotClickAddHero;

    /// Another hero begins without materials.
    void SetInitData(const Ptr<HeroShowData>& hero) {
        isUpdateSlot = true;
        if (hero == beforeData) return;
        beforeData = hero;
        listChoiceHero.clear();
        maxChoiceCount = hero ? hero->StarGrade : 1;
    }
};
