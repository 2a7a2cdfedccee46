#pragma once

/// What using an item has done, as the reply says it. Each is named as in the `system_efx` of such an item.
enum class _tagSYSTEMEFFECT {
    Cash_resource = 911,
    Cash_free_awaken = 924,
    Cash_package = 930,
    Cash_select = 931,
    Cash_hero = 933,
    Cash_select_hero = 934,
    Cash_exist_select_hero = 935,
    Cash_exist_random_hero = 936,
    Cash_select_package = 937,
    Cash_random_get = 940,
    Cash_craft = 941,
    Cash_rift_open = 944,
    Cash_name_change = 945,
    Cash_straight_promotion = 947,
    Cash_rune_set_select_all_slot = 949,
    Cash_rune_set_select = 951,
    Cash_Amplify_set_select = 952,
    Cash_Convert_set_select = 953,
    Cash_rune_amplify_convert_select = 954,
    Cash_exclusion_random_get = 970,
};
