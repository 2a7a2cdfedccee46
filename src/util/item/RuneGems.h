#pragma once
#include "data/item/runes/GemTables.h"
#include "state/item/RuneData.h"

/// What a gem does to an option of a rune: it adds to it, or puts its own in that place.
enum class eRuneWorkType { None, Amplify, Convert };

/// The rules of gems, for the screens and the server. A `place` counts a rune's options from 1; 0 is none.
/// Those that say why something cannot be answer with the number of a text, or 0.
namespace RuneGems {

using Gem = StructResource::stDataItem_Item;

inline constexpr int LEAST_RUNE_LEVEL = 12;

eRuneWorkType WorkOf(const Gem& item);  // None: it is no gem, or one that has no option yet
Ptr<const GemTables::Option> OptionOf(const Gem& gem);
std::string RangeOf(const Gem& gem);             // "Attack +3–7"; empty without an option
int Cost(const RuneData& rune, const Gem& gem);  // silver; 0: it cannot be used on such a rune

Ptr<RuneOptionData> OptionAt(const RuneData& rune, int place);

int WhyPlaceIsShut(const RuneData& rune, int place, eRuneWorkType work);
int WhyItDoesNotFit(const RuneData& rune, int place, const Gem& gem);
int WhyItGainsNothing(const RuneOptionData& option, const Gem& gem);

}  // namespace RuneGems
