#pragma once
#include "framework/UtilEventManager.h"
#include "net/ResultPopup.h"
#include "net/wire/InPacket.h"

/// Reads a result. A refusal is shown, and the hero's screens, which have locked themselves, hear of it when
/// the player has closed it.
inline int ReadResultForHeroScreen(InPacket& iPacket) {
    int nResult = iPacket.Decode4();
    if (nResult != 0)
        ShowResultPopup(nResult,
                        [nResult](SSController&) { UtilEventManager::hitCheckHeroSkillUp(nResult); });
    return nResult;
}
