/*
 * Turns awakening materials into other ones, up by composing or down by dividing. Both answers
 * read the source item and the amount used, and share `ConvertMaterial`, which differs only by the
 * conversion it is handed; composing alone counts for quests.
 */
#include "data/item/DataItem_Item.h"
#include "data/item/ItemID.h"
#include "data/item/ItemTypes.h"
#include "sandbox/item/Grant.h"
#include "sandbox/item/Pay.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/server/Answer.h"
#include "util/item/MaterialConversion.h"

/// Returns how many were made.
static int ConvertMaterial(Account& player, OutPacket& reply, int source, int used,
                           const MaterialConversion& conversion) {
    Need(NeedRow<DataItem_Item>(source).type == static_cast<int>(_tagITEMTYPE::AWAKEN_MATERIAL));
    int times = conversion.MostTimes(used);
    // Refuses leftovers: where a conversion uses 10, an amount of 30 runs three times and 35 is
    // refused.
    Need(times > 0 && times * conversion.uses == used);
    // The reply tells of the silver, then the source, then what was made.
    reply << Pay(player, _tagITEMID::SILVER, int64_t{conversion.price} * times) << Pay(player, source, used);
    reply << Grant(player, conversion.target, times * conversion.makes).Item();
    return times * conversion.makes;
}

ANSWER(CI_ItemCompose, RESULT) {
    using enum _tagQUESTCATEGORY;
    int source = request.Decode4(), used = request.Decode4();
    int made = ConvertMaterial(player, reply, source, used, MaterialConversion::Composing(source));
    bool isSmall = NeedRow<DataItem_Item>(source).system_efx_param2 == MaterialConversion::SMALL;
    // Quests count the pieces made, not those used up.
    Count(player, QuestDeed{MATERIAL_UPGRADE, source}, made);
    Count(player, isSmall ? MATERIAL_UPGRADE_SHAD_TO_FRAG : MATERIAL_UPGRADE_FRAG_TO_ESSE, made);
}

ANSWER(CI_ItemDeCompose, RESULT) {
    int source = request.Decode4(), used = request.Decode4();
    ConvertMaterial(player, reply, source, used, MaterialConversion::Dividing(source));
}
