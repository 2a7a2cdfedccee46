/*
 * Shows one quest of a pack with its reward, and asks the server for that reward on a tap.
 * `SetQuest` just stores the index and marks the card as due; the quest's state is read in `Draw`.
 */
#include "menus/adventure/stages/SlotStageClearPackCard.h"

#include "data/RowOf.h"
#include "data/quest/DataQuest_Achievement.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "net/NetworkManager.h"
#include "net/requests/quest/QuestRewards.h"
#include "state/UserData.h"
#include "state/quest/QuestData.h"
#include "state/quest/QuestStore.h"
#include "util/event/Packs.h"
#include "util/quest/QuestRules.h"

using namespace UtilFunction;

COMPONENT(SlotStageClearPackCard, Card)
FIELDS(Title, slotItemCard, RecieveButton, CompleteBg) HANDLERS(OnButtonReceive) NEEDS(slotItemCard);

void SlotStageClearPackCard::SetQuest(int index) {
    QuestIndex = index;
    MarkDue();
}

void SlotStageClearPackCard::Draw() {
    auto quest = RowOf<DataQuest_Achievement>(QuestIndex);
    if (!quest) return GetObject().SetActive(false);
    SetUI_Text(Title, quest->excelData.name);
    slotItemCard->SetItem(quest->excelData.rewarditem, quest->excelData.count);
    // The background and the button are decided apart: one by an entry in `dOnceQuestDatas`, the
    // other by `CanClaim`.
    SetUI_ActiveSelf(CompleteBg, UserData::dOnceQuestDatas->GetData(QuestIndex) != nullptr);
    SetUI_ActiveSelf(RecieveButton, Packs::CanClaim(ThisPlayer(), *quest));
}

void SlotStageClearPackCard::OnButtonReceive() {
    // Nothing is redrawn here. The page around the card makes its list again when the reply
    // arrives.
    NetworkManager::SendPacket_QuestReward(QuestIndex);
}
