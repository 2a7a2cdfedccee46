// The two pages below a hero's runes: how many runes, and how many gems, the bag holds of each set.
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/TutorialGate.h"
#include "menus/runes/equip/RunePopups.h"
#include "menus/runes/equip/ZiVuriScreen_HeroInfo_Rune.h"
#include "menus/shared/CardList.h"
#include "menus/shared/runes/RuneSetMark.h"
#include "net/Tuning.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"
#include "util/item/StorageLimits.h"

using namespace UtilFunction;

// What one row shows: a set, how many items of it the bag holds, and whether one of them is new.
struct RuneSetStock {
    RuneSet set;  // empty: all of them
    int runeCount = 0;
    bool hasNew = false;

    // Index 0 marks the row for all runes. OpenSet relies on it to tell that row from those of the
    // sets.
    int Index() const { return set ? set->excelData.set_index : 0; }
};

class InvenRuneSetRow : public RuneSetMark {
public:
    void SetData(const RuneSetStock& stock) {
        constexpr int ALL_RUNES = 20190;
        // This name is what OnLateUpdate looks for in the tutorial's target, so the two have to
        // change together.
        GetObject().SetName(Format("RuneSet_{0}", stock.Index()));
        if (stock.set) {
            Show(stock.set);
        } else {
            SetUI_ImageEnabled(imgSlotRuneSet, ResManager::GetResSprite("i_p_rune"));
            SetUI_Text(textSlotRuneSet, ResManagerMessage::GetMsg(ALL_RUNES));
        }
        SetUI_ActiveSelf(bgText, stock.runeCount > 0);
        SetUI_TextNumber(cardCount, stock.runeCount);
        SetUI_ActiveSelf(cardNew, stock.hasNew);
    }

    /// A tutorial leaves only the one that it points at.
    void OnLateUpdate() override {
        std::string target = TutorialGate::IsShowTutorial() ? TutorialGate::TargetOfStep() : "";
        // Without a target each row can be tapped. With the target "RuneSet_3" the row of set 3
        // stays usable and that of set 4 does not.
        cardButton->SetInteractable(target.empty() || target.find(GetObject().Name()) != target.npos);
    }

    // Has to be assigned before the button can be tapped, since calling an empty std::function
    // throws. SetPage_Event does so for each row that it fills.
    std::function<void()> tapped;

protected:
    void OnButton_RuneSetData() { tapped(); }

    Ref<Button> cardButton;
    Ref<Object> bgText, cardNew;
    Ref<Label> cardCount;
};

COMPONENT(InvenRuneSetRow, RuneSetMark)
FIELDS(cardButton, bgText, cardNew, cardCount) HANDLERS(OnButton_RuneSetData) NEEDS(cardButton);

// Counts the bag's items by set and lists the sets with their totals; as it stands it is the page
// of runes. Kind, Counts and Capacity are the points where a derived page differs, while the
// counting, the rows and the taps are shared. The screen found above it in OnCreate is handed on
// to the item list popup.
class ZiVuriScreen_HeroInfo_RuneSetPage : public TabPageBase {
public:
    void OnCreate() override { script_HeroInfo_Rune = GetObject().FindAbove<ZiVuriScreen_HeroInfo_Rune>(); }
    int SetPage_Event(const std::string& enentType, int) override;

protected:
    virtual _tagINVENLISTTYPE Kind() const { return _tagINVENLISTTYPE::RUNE; }
    virtual bool Counts(const InventoryData& item) const { return item.Is(_tagITEMTYPE::RUNE); }
    virtual int Capacity() const { return Tuning("c_rune_slot_max"); }

    Ref<ZiVuriScreen_HeroInfo_Rune> script_HeroInfo_Rune;
    Ref<CardList> listRuneSetData;
    Ref<Label> runeCount;

private:
    void OpenSet(int index);
};

COMPONENT(ZiVuriScreen_HeroInfo_RuneSetPage, TabPageBase)
FIELDS(listRuneSetData, runeCount) NEEDS(listRuneSetData);

// Turns the inherited page into the one for gems by other answers to the three questions. As its
// kind is not RUNE, it gets no row for all items.
class ZiVuriScreen_HeroInfo_RuneWorkPage : public ZiVuriScreen_HeroInfo_RuneSetPage {
protected:
    _tagINVENLISTTYPE Kind() const override { return _tagINVENLISTTYPE::PASS; }
    bool Counts(const InventoryData& item) const override { return !IsSkipRuneAmplifyFilterData(item); }
    int Capacity() const override { return Tuning("c_rune_gems_slot_max"); }
};

COMPONENT(ZiVuriScreen_HeroInfo_RuneWorkPage, ZiVuriScreen_HeroInfo_RuneSetPage);

int ZiVuriScreen_HeroInfo_RuneSetPage::SetPage_Event(const std::string& enentType, int) {
    // Other events are not for this page and report a total of 0.
    if (enentType != "ShowRuneSetList") return 0;
    std::vector<RuneSetStock> stocks;
    // The rows are made before the counting, so a set of which the bag holds nothing still
    // appears, with a count of 0.
    for (const RuneSet& set : AllRuneSets()) stocks.push_back({set});
    int total = 0;
    for (auto& [isn, item] : UserData::dInventoryDatas->Datas) {
        if (item->Amount < 1 || !Counts(*item)) continue;
        // An item whose set has no row is skipped, and is missing from the total as well.
        auto stock = std::ranges::find(stocks, item->itemBaseData->excelData.setIndex, &RuneSetStock::Index);
        if (stock == stocks.end()) continue;
        // Amounts are added rather than entries: a stack of 5 gems counts as 5.
        stock->runeCount += item->Amount;
        stock->hasNew |= item->isNewItem;
        total += item->Amount;
    }
    // The row for all runes goes in front only after the counting, so no item can be counted into
    // its index 0. Its own count stays 0, which hides its number.
    if (Kind() == _tagINVENLISTTYPE::RUNE) stocks.emplace(stocks.begin());
    listRuneSetData->Show<InvenRuneSetRow>(stocks, [this](InvenRuneSetRow& row, const RuneSetStock& stock) {
        row.SetData(stock);
        // The index is copied because `stocks` is gone by the time of a tap.
        row.tapped = [this, index = stock.Index()] { OpenSet(index); };
    });
    SetUI_Text(runeCount, Format("{0}/{1}", total, Capacity()));
    return total;
}

void ZiVuriScreen_HeroInfo_RuneSetPage::OpenSet(int index) {
    if (index == 0) return RunePopups::OpenManagement();
    RunePopups::Show(RunePopups::ITEM_LIST, List{index, script_HeroInfo_Rune, static_cast<int>(Kind())});
}
