#pragma once
#include "menus/shared/MenuScene.h"
#include "menus/shared/cells/ItemShowData.h"
#include "util/item/Price.h"

class Label;
class PriceTag;
class SlotItemCard;
class Toggle;
class ZiVuriPopup_MultiRune_TabPage1;

/// Raises several runes to one level, which the player chooses on its first page; the second makes the tries.
/// Opened with List{List of ItemShowData}; runes that are worn know their hero.
class ZiVuriPopup_MultiRune : public MenuScene {
public:
    void SelectChoiceCard(int index);  // -1: none
    void ShowRisen(int index, const Ptr<RuneData>& rune);
    bool isAutoAlarmEnd() const;

    void OnEnable() override;
    void OnSet(const Value& data) override;
    void OnKeyBack() override;

    std::vector<Ptr<ItemShowData>> listChoiceRuneData;
    int nAutoRuneLevel = RuneData::MAX_LEVEL;

protected:
    void Draw() override;

    void OnButton_AutoPrev() { SetTarget(nAutoRuneLevel - 1); }
    void OnButton_AutoNext() { SetTarget(nAutoRuneLevel + 1); }
    void OnButton_AutoMinPrev() { SetTarget((nAutoRuneLevel - 1) / STEP * STEP); }
    void OnButton_AutoMaxNext() { SetTarget(StepAbove(nAutoRuneLevel)); }
    void OnButton_AutoMaxLevel() { SetTarget(RuneData::MAX_LEVEL); }
    void OnButton_Start();

    Ref<Label> uiSilverAmount, m_AutoCountText;
    Ref<PriceTag> m_firstPrice;
    Ref<Toggle> m_AlarmEndToggle;
    std::vector<Ref<SlotItemCard>> listChoiceCard;
    Ref<SlotItemCard> slotItemCard;  // the first of them waits on the anvil
    Ref<Object> tabPage0, closeButton;
    Ref<ZiVuriPopup_MultiRune_TabPage1> tabPage1;

private:
    static constexpr int STEP = 3;  // levels from one grade to the next
    static int StepAbove(int level) { return (level + STEP) / STEP * STEP; }

    Price PriceOfFirstRound() const;
    void SetTarget(int level);
    void ShowRunPage(bool isShown);

    int nChoiceLevelMin = 1;
};
