/*
 * Finds how far the player is in the item draw, where an nValue of 0 marks a step still to be
 * drawn.
 */
#include "state/event/ItemDrawData.h"

#include <algorithm>

#include "engine/base/Describe.h"
#include "framework/time/ServerTime.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"

DESCRIBE(ItemDrawData, nType, nValue)
DESCRIBE(ItemDrawDatas, Datas, LOCAL, nRemainCount)

static bool IsNotDrawn(const Ptr<ItemDrawData>& step) {
    return step->nValue == 0;
}

int ItemDrawDatas::GetRemainCount() {
    return nRemainCount = static_cast<int>(std::ranges::count_if(Datas, IsNotDrawn));
}

Ptr<ItemDrawData> ItemDrawDatas::GetCurrentData() const {
    if (Datas.empty()) return {};
    auto next = std::ranges::find_if(Datas, IsNotDrawn);
    if (next == Datas.end()) return Datas.back();
    bool mustWait = UtilFunction::GetNowGmTimeSecond() < UserData::sCharacterData->ItemDrawTime;
    // While the player waits, the step just drawn stays current; the first step has none before
    // it, so it is returned itself.
    return mustWait && next != Datas.begin() ? next[-1] : *next;
}
