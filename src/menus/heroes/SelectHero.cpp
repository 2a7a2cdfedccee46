#include "framework/UtilEventManager.h"

// There is no hero list yet that could have a choice.
void UtilEventManager::RefreshSelectHero(int /*hsn*/) {}
