/*
 * Decides which runes pass a filter, and stores filters as JSON text. Option ids are first reduced
 * to ability kinds, and the wishes of the filter are compared with those. Saving and loading go
 * through a record derived from the filter, whose described fields are the ones stored.
 */
#include "menus/shared/runes/RuneListFilter.h"

#include "data/ResManagerMessage.h"
#include "engine/base/Describe.h"
#include "engine/base/Log.h"
#include "engine/base/RecordJson.h"
#include "framework/settings/StoredValues.h"
#include "state/item/InventoryData.h"

struct StoredRuneFilter : Record, RuneListFilter {};
// A field added to `RuneListFilter` must be named here too, or its value is lost on saving.
DESCRIBE(StoredRuneFilter, nAttr, nStar, nClass, nRarity, orderIndex, nMinUp, nMaxUp, orderSort, sortIndex,
         nMainOption, nSub1Option, nSub2Option)

int RuneAbility::OfCode(int code) {
    constexpr int CODES[COUNT] = {510, 520, 530, 540, 550, 560, 570, 590, 600, 610, 620};
    // An unknown code finds the end, so `place` equals COUNT and the result is 0. Option id 5305
    // has the code 530, at index 2, and becomes kind 3.
    auto place = std::ranges::find(CODES, code) - CODES;
    return place < COUNT ? static_cast<int>(place) + 1 : 0;
}

std::string RuneAbility::Caption(int kind) {
    constexpr int NO_OPTION = 21298;
    return ResManagerMessage::GetMsg(NO_OPTION + std::clamp(kind, 0, COUNT));
}

std::string RuneAbility::Mark(int kind) {
    constexpr const char* STATS[] = {"Health", "Attack", "Defence"};  // each as a number and as a share
    constexpr const char* OTHERS[] = {"Speed", "Critical", "CritDamage", "Accuracy", "Resistance"};
    constexpr int BOTH = 2 * std::size(STATS);
    if (kind < 1 || kind > COUNT) return "Sign_Grid";
    // Kinds 1 to 6 share a picture in pairs: 3 and 4 both give "Stat_Attack". Kind 7 is the first
    // of the others, "Stat_Speed".
    return std::string("Stat_") + (kind <= BOTH ? STATS[(kind - 1) / 2] : OTHERS[kind - BOTH - 1]);
}

bool RuneListFilter::AsksForOptions() const {
    return nMinUp != 0 || nMaxUp != RuneData::MAX_LEVEL || nMainOption || nSub1Option || nSub2Option;
}

int RuneListFilter::AbilityOfOrder(int order) const {
    return order == RuneOrder::MAIN_OPTION    ? nMainOption
           : order == RuneOrder::SUB_OPTION_1 ? nSub1Option
           : order == RuneOrder::SUB_OPTION_2 ? nSub2Option
                                              : 0;
}

static int CountOptionsOfKind(const RuneData& rune, int kind) {
    // Ids with an unknown code also map to kind 0, so without this line they would count as
    // matches for a wish that was not made.
    if (kind < 1) return 0;
    int count = RuneAbility::OfOption(rune.sRuneSubOptionData->OptionID) == kind;
    for (auto& [place, option] : rune.dRuneOptionDatas->Datas)
        count += RuneAbility::OfOption(option->OptionID) == kind;
    return count;
}

bool RuneListFilter::Admits(const InventoryData& item) const {
    if (!item.sRuneData) return true;
    auto passes = [](int mask, int value) {
        // Value k needs bit k - 1: mask 5 admits 1 and 3. The range test keeps the shift within
        // the width of an int.
        return mask < 1 || (value >= 1 && value < 32 && (mask >> (value - 1) & 1));
    };
    auto& row = item.itemBaseData->excelData;
    const RuneData& rune = *item.sRuneData;
    if (!passes(nStar, row.star) || !passes(nAttr, row.equipSlot) || !passes(nClass, row.setIndex) ||
        !passes(nRarity, rune.RuneRarity + 1))
        return false;
    if (rune.RuneLevel < nMinUp || rune.RuneLevel > nMaxUp) return false;
    // A rune without a main option id is not rejected for its main option.
    if (nMainOption > 0 && rune.RuneMainOptionID > 0 &&
        RuneAbility::OfOption(rune.RuneMainOptionID) != nMainOption)
        return false;

    int wanted = (nSub1Option > 0) + (nSub2Option > 0);
    if (wanted > 1 && rune.dRuneOptionDatas->Datas.Count() == 0) return false;
    // With kinds 1 and 7 wanted, a rune with one option of each reaches 1 + 1, which meets 2. With
    // nothing wanted, 0 >= 0 passes.
    return CountOptionsOfKind(rune, nSub1Option) + CountOptionsOfKind(rune, nSub2Option) >= wanted;
}

RuneListFilter RuneListFilter::Load(const std::string& key, const RuneListFilter& otherwise) {
    std::string text = UtilFunction::LoadLocalValue(key);
    if (text.empty()) return otherwise;
    // The record is sliced down to the plain filter on return.
    if (StoredRuneFilter stored; FromJson(stored, text)) return stored;
    Log::Warning("*** Error LoadJsonFilter(), strload=" + text);
    return otherwise;
}

void RuneListFilter::Save(const std::string& key) const {
    StoredRuneFilter stored;
    static_cast<RuneListFilter&>(stored) = *this;
    UtilFunction::SaveLocalValue(key, ToJson(stored));
}
