#include "data/item/DataItem_Item.h"
#include "data/item/ItemID.h"
#include "net/Tuning.h"
#include "sandbox/item/Grant.h"
#include "sandbox/item/Pay.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/server/Answer.h"

// Materials of awakening come in three sizes, and are turned into each other for silver.

enum MaterialSize { SMALL_MATERIAL = 1, MIDDLE_MATERIAL, LARGE_MATERIAL };

static int SizeOfMaterial(int itemID) {
    auto& item = NeedRow<DataItem_Item>(itemID);
    Need(item.type == static_cast<int>(_tagITEMTYPE::AWAKEN_MATERIAL));
    return item.system_efx_param2;
}

ANSWER(CI_ItemCompose, RESULT) {
    using enum _tagQUESTCATEGORY;
    int source = request.Decode4(), used = request.Decode4(), size = SizeOfMaterial(source);
    bool isSmall = size == SMALL_MATERIAL;
    int ratio = Need(Tuning(isSmall ? "c_awake_material_ratio_shard" : "c_awake_material_ratio_fragment"));
    int price = Tuning(isSmall ? "c_awake_material_mixprice_shard" : "c_awake_material_mixprice_fragment");
    Need(size != LARGE_MATERIAL && used > 0 && used % ratio == 0);
    int made = used / ratio;
    reply << Pay(player, _tagITEMID::SILVER, int64_t{price} * made) << Pay(player, source, used);
    reply << Grant(player, source + _tagITEMID::NEXT_SIZE, made).Item();
    Count(player, QuestDeed{MATERIAL_UPGRADE, source}, made);
    Count(player, isSmall ? MATERIAL_UPGRADE_SHAD_TO_FRAG : MATERIAL_UPGRADE_FRAG_TO_ESSE, made);
}

ANSWER(CI_ItemDeCompose, RESULT) {
    int source = request.Decode4(), used = request.Decode4(), size = SizeOfMaterial(source);
    bool isLarge = size == LARGE_MATERIAL;
    int ratio = Tuning(isLarge ? "c_awake_material_divideratio_essense_to_shard"
                               : "c_awake_material_divideratio_shard_to_fragment");
    int price =
        Tuning(isLarge ? "c_awake_material_divideprice_essense" : "c_awake_material_divideprice_shard");
    int most = Tuning("c_awake_material_per_divide_max_count");
    Need(size != SMALL_MATERIAL && used > 0 && (most < 1 || used <= most));
    reply << Pay(player, _tagITEMID::SILVER, int64_t{price} * used) << Pay(player, source, used);
    reply << Grant(player, source - _tagITEMID::NEXT_SIZE, used * ratio).Item();
}
