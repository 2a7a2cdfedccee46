#pragma once

enum class _tagITEMTYPE { NORMAL, AWAKEN_MATERIAL, RUNE, HERO_PIECE, HERO };
enum class _tagITEMLIMITTYPE { NONE, PERUSE, DAYS };
enum class _tagINVENLISTTYPE { NORMAL, RUNE, HERO_PIECE, HERO_AWAKEN_MATERIAL, PASS = 99 };

/// The tabs of the inventory.
enum class _tagInventoryTabType { RUNE = 1, RUNEWORK, MATERIAL, SUMMON, ETC = 9 };

/// By which the pages of the inventory choose their items.
enum class _tagInventoryItemType {
    RUNE = 10,
    RUNE_AMPLIFY = 20,
    RUNE_CONVERT = 21,
    AWAKEN_MATERIAL = 30,
    CRAFT_MATERIAL = 31,
    RARE_CRAFT_MATERIAL = 40,
    SUMMON_TICKET = 50,
    SUMMON_BOX = 51,
    PIECE_ITEM = 60,  // pieces that a popup makes a hero of
    PIECE_HERO = 61,  // pieces that become a hero at once
    PACKAGE = 80,
    ITEM_EVENT = 90,
    FIRST_USABLE = 95,
    LAST_USABLE = 99,
};

constexpr bool IsUsedFromInventory(_tagInventoryItemType kind) {
    using enum _tagInventoryItemType;
    return kind == SUMMON_BOX || kind == PACKAGE || (kind >= FIRST_USABLE && kind <= LAST_USABLE);
}
