#pragma once
#include <functional>
#include <vector>

#include "engine/objects/Ref.h"

class Object;

/// The rows of buttons in the filters of runes and gems. Button 0 stands for all, button k for bit k - 1 of
/// a mask.
namespace RuneChips {

using Row = std::vector<Ref<Object>>;

void SetBitFilter(int index, int& mask);  // as a tap on that button does
void Light(const Row& chips, int mask);
/// A copy of `chip` in `group` for each set; it stands in `chips` at the set's number.
void AddSets(const Ref<Object>& group, const Ref<Object>& chip, Row& chips,
             std::function<void(int set)> tapped);

}  // namespace RuneChips
