#pragma once
#include <optional>

#include "menus/shared/cells/SlotHeroCard.h"
#include "menus/shared/heroes/HeroListFilter.h"

class CardList;
class DropDownList;
class InputField;

/// The list of heroes of all menus: the kit's `HeroItemList`. Its type decides which heroes it holds; it
/// filters and sorts them, and keeps those that are chosen. It hears of no reply: its screen builds it anew.
///
///     <use kit="HeroItemList" type="HeroLevel" marks="TypeB" at="right" size="600,*" field="m_Heroes"/>
///
///     m_Heroes->SetSlotChoice(true);  // in OnCreate
///     m_Heroes->maxChoiceCount = 6;
///     m_Heroes->callbackClickHandler = [this](auto&) { ShowChosen(m_Heroes->listHeroChoice); };
///     m_Heroes->MakeHeroList();       // in Draw
class HeroItemList : public Component {
public:
    using eHeroList = ::eHeroList;
    using stFilter = HeroListFilter;
    using Hero = Ptr<HeroShowData>;
    using Heroes = std::vector<Hero>;

    void MakeHeroList();    // gathers, filters and sorts anew; who is chosen and still owned stays chosen
    void SortReload();      // only sorts
    void updateHeroList();  // only draws the cards anew
    void ReloadScroll();
    /// Of the templates inside it, the one that its cells are copies of from now on.
    void UseCell(std::string_view name);

    bool IsSkipFilterData(const Hero& item);        // whether it is left out
    static bool IsProtected(const HeroData& hero);  // locked, the defender, or away: it is never used up
    int GetTotalItem() const;                       // cells, with the empty ones
    Hero Find(int hsn) const;                       // among those shown, or empty

    /// Bring a hero into view. The second finds it by its kind, and returns its place or -1.
    void TutorialMoveScroll(int slotSeqNo);
    int FindTutorialHeroSeqNo(int heroID);
    /// For `checkDisableHandler`: whether a step of the tutorial points at the cell of another hero.
    static bool IsPassedOverByTutorial(const Hero& hero);

    const stFilter& SelectFilter();
    void SetSelectFilter(const stFilter& filter = {});
    void SaveJsonFilter();                              // it does so itself when it is hidden
    static bool CheckBitFilter(int index, int nValue);  // whether a mask's button is lit; 0 stands for "all"

    // Choosing (HeroListChoice.cpp).
    bool IsSlotChoice() const { return _isSlotChoice; }
    void SetSlotChoice(bool isChoice);  // false also forgets who was chosen
    void ClearHeroChoice();
    void RemoveHeroChoice(int hsn);
    bool IsChosen(int hsn) const;
    void EnableSlotClick(bool isEnabled) { bEnableSlotClick = isEnabled; }
    void ListSlotClickHandler(const Hero& showData);  // a tap on that hero
    bool ListSlotChoiceHandler(const Hero& showData) const;
    bool ListSlotIncludeDeckHandler(const Hero& showData) const;

    void OnEnable() override;
    void OnDisable() override;

    Heroes listHeroShow;    // in their order. A list for a team may begin with a blank one, for the presets
    Heroes listHeroChoice;  // in the order of choosing

    // What it lists. Set them before `MakeHeroList`; the mode also before the first question for its filter.
    eHeroList itemListType = eHeroList::None;
    AreaModeType eAreaModeType = AreaModeType::ALL;
    int nCustomListValue1 = 0;         // which kind of HeroLobby or HeroSkill
    Ptr<HeroDatas> listMakeHeroDatas;  // these, in place of those of its type
    int orderStarGrade = 0;            // HeroGrade: heroes with so many stars come first
    int SlotMaxCount = 50;             // HeroList, HeroListNoDot, HeroStorage: filled up with empty cells
    SlotHeroCard::CheckHeroHandler checkIsSkipFilterData;  // in place of the rules of its type; true: out
    HeroShowData::CustomHeroData customHeroData;
    std::function<int(const Hero&, const Hero&)> customHeroSortHandler;  // negative: the first comes first

    // How it chooses.
    int maxChoiceCount = 1;
    int remainChoiceCount = 0;                           // room in the storage, or in the training
    bool bCoolTime = false;                              // the training rests
    SlotHeroCard::CheckHeroHandler checkAddDeckHandler;  // teams: may it join? Brings the presets' cell, too
    std::function<bool()> isMaxLevelHandler;             // HeroLevel: yes refuses further heroes

    // What it tells.
    SlotHeroCard::HeroClickHandler callbackClickHandler;  // after it has chosen
    std::function<void()> callbackReload;

    // What it gives to its cards. The first two replace its own answers.
    SlotHeroCard::CheckHeroHandler slotChoiceHandler, slotIncludeDeckHandle;
    SlotHeroCard::CheckHeroHandler slotAlarmHandler, checkDisableHandler;
    SlotHeroCard::SlotHeroCardHandler updateCardCustomHandler, updateCardAfterHandler;
    SlotHeroCard::SlotHeroEventHandler slotHeroEventHandler;
    SlotHeroCard::SlotDispType heroDispType = SlotHeroCard::SlotDispType::None;
    bool isUseRequestMissionLock = false;

    Ref<CardList> tabScroll;
    // Optional parts, which may stand anywhere in its scene.
    Ref<Label> HeroListSlotCountText;
    Ref<InputField> inputFieldKeyword;  // HeroBook: a part of the name
    Ref<Button> searchButton, cancelButton;

protected:
    void OnClickOrderHandler();
    void OnClickFilterButton();
    void SortSelectionChangedDropList(int index);
    void OnClickCancelButton();
    void OnKeywordChanged(std::string keyword);
    void OnKeywordSubmitted(std::string) { MakeHeroList(); }

    Ref<DropDownList> dropDownList;
    Ref<Object> orderArrow, m_filterMark;  // shown while a filter is on
    std::string jsonFilterUserPrefs;       // names its stored filter; empty: its path does
    bool m_keepsFilter = true;             // between visits
    std::string m_cell;                    // its first template
    std::string m_emptyText;               // a key; empty: that of its type

private:
    // HeroListSources.cpp
    void Gather();
    void GatherFrom(const HeroDatas& heroes);
    void GatherLobby();
    void GatherTowers();
    Hero FromRow(int heroID, const std::function<void(HeroShowData&)>& adjust = {}) const;
    void Offer(const Hero& hero);
    bool IsLeftOutByType(const Hero& item) const;
    std::string EmptyText() const;

    void Sort();  // HeroListOrder.cpp
    void KeepChoices();
    bool Choose(const Hero& hero);
    bool IsForTeam() const;
    void FillCell(Object& cell, int index);
    std::string FilterKey() const;
    void ShowOrder();

    std::optional<stFilter> _selectFilter;
    std::string strKeyword;   // of the last build
    bool m_hidesAll = false;  // it would not be empty without its filter
    bool isMakeLists = false, _isSlotChoice = false, bEnableSlotClick = true;
};
