// What a tap on a hero does to those that a list has chosen.
#include "data/ResManagerMessage.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "state/hero/HeroStore.h"
#include "ui/overlays/UIToastMsg.h"

namespace {

// Lists of these types treat a chosen hero as spent: Choose refuses a protected one, and
// KeepChoices drops one that has become protected since it was chosen.
bool UsesHeroesUp(eHeroList type) {
    using enum eHeroList;
    return type == HeroLevel || type == HeroGrade || type == HeroSkill || type == HeroProduction ||
           type == HeroList;  // for a sale
}

void SayCannotBeChosen() {
    constexpr int CANNOT_BE_CHOSEN = 20388;
    UIToastMsg::ShowToolTip(ResManagerMessage::GetMsg(CANNOT_BE_CHOSEN), 1.5f);
}

}  // namespace

// In these lists a chosen hero also stands for its kind: ListSlotIncludeDeckHandler marks cells by
// HeroID, and IsSkipFilterData leaves out heroes whose nSkillFairy is not NONE.
bool HeroItemList::IsForTeam() const {
    using enum eHeroList;
    return itemListType == HeroDeck || itemListType == HeroTowerDefense || itemListType == HeroLabyrinthHeal;
}

void HeroItemList::SetSlotChoice(bool isChoice) {
    _isSlotChoice = isChoice;
    if (!isChoice) ClearHeroChoice();
}

void HeroItemList::ClearHeroChoice() {
    listHeroChoice.clear();
    updateHeroList();
}

void HeroItemList::RemoveHeroChoice(int hsn) {
    std::erase_if(listHeroChoice, [hsn](const Hero& chosen) { return chosen->HSN == hsn; });
    updateHeroList();
}

bool HeroItemList::IsChosen(int hsn) const {
    return std::ranges::any_of(listHeroChoice, [hsn](const Hero& chosen) { return chosen->HSN == hsn; });
}

/// Who is only hidden by the filter stays chosen; who is gone, or may no longer be used up, does not.
void HeroItemList::KeepChoices() {
    using enum eHeroList;
    // These lists are built from table rows, whose entries need not carry the HSN of an owned
    // hero, so the ownership test below would drop valid choices.
    if (itemListType == HeroBook || itemListType == HeroLobby || itemListType == HeroLatentList) return;
    HeroDatas& owned = itemListType == HeroStorage ? *UserData::dHeroStorageDatas : *UserData::dHeroDatas;
    for (Hero& chosen : listHeroChoice) {
        chosen->eAreaModeType = eAreaModeType;
        chosen->customHeroData = customHeroData;
        Ptr<HeroData> now = owned.GetData(chosen->HSN);
        // The order of the tests matters: a protected hero goes even if it is still listed. One
        // that is listed is replaced by its newly built object, so that choice and cell share it.
        // One that is owned but not listed keeps its old object, which is why its mode and custom
        // data were refreshed above.
        if (UsesHeroesUp(itemListType) && now && IsProtected(*now))
            chosen = nullptr;
        else if (Hero listed = Find(chosen->HSN))
            chosen = listed;
        else if (!now)
            chosen = nullptr;
    }
    // The loop only empties entries and they are erased here, since erasing inside it would
    // invalidate its iterators.
    std::erase_if(listHeroChoice, [](const Hero& chosen) { return !chosen; });
}

void HeroItemList::ListSlotClickHandler(const Hero& showData) {
    Hero hero = showData;  // the screen may build the list anew
    if (!bEnableSlotClick || !hero) return;
    if (!_isSlotChoice && itemListType == eHeroList::HeroSkill) return SayCannotBeChosen();
    // Cells with an HSN below 1, such as a blank one, skip Choose but still reach the screen's
    // callback. A refused tap ends here without it.
    if (_isSlotChoice && hero->HSN >= 1 && !Choose(hero)) return;
    hero->isUpdateSlot = true;
    if (callbackClickHandler) callbackClickHandler(hero);
    if (IsForTeam()) updateHeroList();  // others of its kind are now in the team, or no longer
}

/// False when the tap is refused; a choice that is only full is for the screen to explain.
bool HeroItemList::Choose(const Hero& hero) {
    using enum eHeroList;
    if (UsesHeroesUp(itemListType) && IsProtected(*hero)) return false;
    if (IsChosen(hero->HSN)) {
        // In other lists with a single choice, a second tap leaves the hero chosen and only calls
        // the screen again.
        if (maxChoiceCount > 1 || itemListType == HeroGrade || itemListType == HeroSkill)
            RemoveHeroChoice(hero->HSN);
        return true;
    }
    bool needsRoom =
        itemListType == HeroListNoDot || itemListType == HeroStorage || itemListType == HeroTrainning;
    // This comes after the branch for chosen heroes, so one can still be taken back when no room
    // is left. Choose does not count remainChoiceCount down.
    if ((needsRoom && remainChoiceCount < 1) ||
        (itemListType == HeroLevel && isMaxLevelHandler && isMaxLevelHandler())) {
        SayCannotBeChosen();
        return false;
    }
    if (itemListType == HeroTrainning && bCoolTime) return false;

    // A single choice is replaced: with A chosen, a tap on B leaves only B. With maxChoiceCount 6
    // and six chosen, a seventh tap changes nothing but still returns true, so the callback runs.
    if (maxChoiceCount < 2) {
        ClearHeroChoice();
    } else {
        if (std::ssize(listHeroChoice) >= maxChoiceCount) return true;
        bool isAsked = (itemListType == HeroDeck || itemListType == HeroLabyrinthHeal) && checkAddDeckHandler;
        if (isAsked && !checkAddDeckHandler(hero)) return true;
    }
    listHeroChoice.push_back(hero);
    return true;
}

bool HeroItemList::ListSlotChoiceHandler(const Hero& showData) const {
    return std::ranges::any_of(listHeroChoice, [&hero = *showData](const Hero& chosen) {
        // Entries without an HSN would all look alike by it, so they are told apart by place, kind
        // and custom value instead.
        if (hero.HSN >= 1) return chosen->HSN == hero.HSN && chosen->CSN == hero.CSN;
        return chosen->slotSeqNo == hero.slotSeqNo && chosen->HeroID == hero.HeroID &&
               chosen->nCardCustomValue == hero.nCardCustomValue;
    });
}

bool HeroItemList::ListSlotIncludeDeckHandler(const Hero& showData) const {
    // The test for HeroID keeps a blank cell from counting as a member of the team.
    return IsForTeam() && showData->HeroID >= 1 &&
           std::ranges::any_of(listHeroChoice,
                               [&](const Hero& chosen) { return chosen->HeroID == showData->HeroID; });
}
