#pragma once
#include <optional>

#include "engine/objects/Component.h"
#include "menus/shared/cells/ItemShowData.h"

class Image;
class RuneSetMark;
class Sound;
struct HeroData;

/// A hero's six runes in a ring, and the sets that they complete: the kit's `RuneWheel`. Runes and sets that
/// were not there when it last showed this hero light up for a second.
class ZiVuriPopup_HeroRune_Info : public Component {
public:
    enum class News { NONE, RUNE, SET };

    /// Says what lights up. With `isInitRuneEffect` nothing does, nor with another hero.
    News SetShowData(const Ptr<HeroData>& hero, bool isInitRuneEffect = false);
    void ClearRuneEffect();
    /// The same record for good, which follows what is in that slot, from 1.
    const Ptr<ItemShowData>& Slot(int slot) const {
        return listButtonShowdata.at(static_cast<size_t>(slot - 1));
    }

    void OnDisable() override;

    std::function<void(int slot)> slotClickHandler;
    bool isSilent = false;

protected:
    void OnButton_EquipSlot(int slot);

    std::vector<Ref<SlotItemCard>> buttonEquipSlot;
    std::vector<Ref<Object>> objUifxRune;  // by slot, too
    std::vector<Ref<RuneSetMark>> listSetOptions;
    Ref<Object> noSetText;
    Ref<RuneSetMark> objUifxRuneSet1;  // large, in the middle
    bool bRuneSetVoiceEnable = false;

private:
    struct Seen {
        int hsn = 0;
        std::vector<int> sets, runes;
    };
    bool CheckRuneSetEffect(const HeroData& hero, std::vector<int> setsBefore);
    bool CheckRuneEquipEffect(const std::vector<int>& runesBefore);
    Routine WaitEffectRuneUpgrade(Ptr<HeroData> hero, News news);

    std::array<Ptr<ItemShowData>, RuneData::SLOTS> listButtonShowdata{
        New<ItemShowData>(), New<ItemShowData>(), New<ItemShowData>(),
        New<ItemShowData>(), New<ItemShowData>(), New<ItemShowData>()};
    std::optional<Seen> m_seen;
    std::vector<Ref<Object>> listEffectRune;  // what is lit
    Ptr<RunningRoutine> m_effect;
    Ptr<Sound> heroStoryAudio;
};
