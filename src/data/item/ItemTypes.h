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
    PIECE_ITEM = 60,  // pieces that a popup makes a hero of
    PIECE_HERO = 61,  // pieces that become a hero at once
    PACKAGE = 80,
    ITEM_EVENT = 90,
};
