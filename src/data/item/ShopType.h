#pragma once

/// The tabs of the shops.
enum class _tagSHOPTYPE {
    NONE = -1,
    SHOP,
    PACKAGE,
    HONORPOINT,
    SILVER,
    GEM,
    GUILDSHOP,
    GUILDMASTERSHOP,
    LIMITEDSALE,
    SECRETSHOP,
    COSTUME,
    FRIEND,
    ANCIENTGOLD,
    BOSSRAID,
    BOSSRAID_LIMITEDSALE,
    LABYRINTH,
    TIMELIMITSHOP,
    LABYRINTH_LIMITEDSALE,
    REALTIMEARENASHOP,
    GUILDRAID,
    CNT
};

/// What a product's card is marked with.
enum class _tagSHOPMARKER { NONE, HOT, NEW };

/// When the player may buy again: at the daily, weekly or monthly reset, or some days after the last one.
enum class _tagSHOP_PERIODLIMIT_TYPE { PERIOD_NORMAL, PERIOD_OFFSET };
