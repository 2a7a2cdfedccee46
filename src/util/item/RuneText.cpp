/*
 * Writes a rune as numbers joined by bars and reads such a line back. Both directions walk the
 * same two tables of fields, so they agree on the order by themselves. The rune's own 9 numbers
 * come first, then 4 for the prefix and 4 for each option.
 */
#include "util/item/RuneText.h"

#include <algorithm>
#include <ranges>

#include "engine/base/Numbers.h"
#include "state/item/RuneData.h"

// The order is the format of the text: moving, adding or removing a field changes how lines from
// other players are read.
static constexpr int RuneData::* RUNE_NUMBERS[] = {
    &RuneData::ISN,
    &RuneData::ItemID,
    &RuneData::RuneSlot,
    &RuneData::RuneLevel,
    &RuneData::RuneRarity,
    &RuneData::RuneMainEffectID,
    &RuneData::RuneMainOptionID,
    &RuneData::RuneMainOptionParam,
    &RuneData::RuneMainOptionParam2,
};
/// They follow: those of the prefix, then those of each option.
static constexpr int RuneOptionData::* OPTION_NUMBERS[] = {
    &RuneOptionData::OptionSlot, &RuneOptionData::OptionID, &RuneOptionData::Param, &RuneOptionData::Param2};

std::string UtilFunction::WriteParseRuneData(const RuneData& sRuneData) {
    std::string text;
    auto write = [&](auto& record, auto& fields) {
        for (auto field : fields) text += (text.empty() ? "" : "|") + std::to_string(record.*field);
    };
    write(sRuneData, RUNE_NUMBERS);
    write(*sRuneData.sRuneSubOptionData, OPTION_NUMBERS);
    for (auto& [slot, option] : sRuneData.dRuneOptionDatas->Datas) write(*option, OPTION_NUMBERS);
    return text;
}

bool UtilFunction::ReadParseRuneData(RuneData& sRuneData, std::string_view sList) {
    std::vector<int> numbers;
    for (auto piece : std::views::split(sList, '|')) {
        auto number = ParseInt(std::string_view(piece.begin(), piece.end()));
        if (!number) return false;
        numbers.push_back(*number);
    }
    // The shortest valid line has 9 + 4 = 13 numbers. Up to here nothing has been written to the
    // rune, which keeps it unchanged on failure.
    if (numbers.size() < std::size(RUNE_NUMBERS) + std::size(OPTION_NUMBERS)) return false;

    auto next = numbers.begin();
    auto readOption = [&](RuneOptionData& option) {
        for (auto field : OPTION_NUMBERS) option.*field = *next++;
        option.FindBaseData();
    };
    for (auto field : RUNE_NUMBERS) sRuneData.*field = *next++;
    readOption(*sRuneData.sRuneSubOptionData);
    // `RuneRarity` has just been read from the text and caps the options, while the second test
    // stops before a partial one. With rarity 3 and 21 numbers, 8 are left after the first 13, so
    // two options are read. Surplus numbers are ignored.
    for (int i = 0; i < sRuneData.RuneRarity && numbers.end() - next >= std::ssize(OPTION_NUMBERS); ++i) {
        auto option = New<RuneOptionData>();
        readOption(*option);
        sRuneData.dRuneOptionDatas->SetData(option);
    }
    sRuneData.FindBaseData();
    return true;
}
