#pragma once
#include <string_view>

#include "data/gameui/DataGameUI_UIPatch.h"

class Object;
class SSController;

/// Corrects screens after release: rows of a table say what to change in which one.
namespace UIPatch {

/// Applies the rows of that screen, now and for as long as they say.
void Start(SSController& screen);

/// One change, by its kind. False for a kind that there is not.
bool Apply(StructResource::ePatchType nPatchType, Object& target, std::string_view param);

}  // namespace UIPatch
