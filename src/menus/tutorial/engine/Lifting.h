#pragma once
#include "menus/tutorial/engine/LessonFrames.h"

/// Takes something out of its screen, so that it is seen and touched above the dark. A placeholder stays
/// behind: layouts count it, and what moves it moves the item.
namespace Lifting {

void ItemOrder_Start(TutorialItemOrder& exObj, Object& dark, const Ref<Object>& prefab_posRect);
/// Back, as it stood. When its screen has done away with the placeholder meanwhile, the item goes, too.
void ItemOrder_Stop(TutorialItemOrder& exObj);
/// Makes it follow its placeholder; false when that is no longer shown.
bool SubItemPosition(TutorialItemOrder& exObj);

}  // namespace Lifting
