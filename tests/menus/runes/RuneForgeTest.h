#pragma once
#include "data/item/ItemID.h"
#include "menus/runes/eEnchantType.h"
#include "menus/shared/Prices.h"
#include "state/item/InventoryData.h"
#include "tests/menus/LobbyTest.h"

/// The bag holds one rune: of Fury, for slot 1, with six stars, and with the options of `OPTIONS`. There are
/// no gems.
class RuneForgeTest : public LobbyTest {
protected:
    static constexpr int FURY = 1, HEALTH = 5100, ATTACK = 5300, ATTACK_SHARE = 5400, DEFENCE = 5500,
                         SPEED = 5700, CRITICAL = 5900, ACCURACY = 6100;
    static constexpr std::array OPTIONS{HEALTH, ATTACK_SHARE, SPEED, CRITICAL};  // each with the value 10
    static constexpr int AMPLIFYING = 3100000, CONVERTING = 3200000;

    void Begin(int level, int silver, const OnAccount& prepare = {});
    void OpenForge() { PopUp("ZiVuriPopup_Rune_Level", List{eEnchantType::ItemInven, serial}); }
    void Do(std::initializer_list<std::string_view> paths);
    bool Says(int message);  // a popup or a toast

    Ptr<RuneData> Rune() const;
    static int Gem(int kind, int grade, int option, int set = FURY);

    int serial = 0, veteran = 0;  // of the rune; of a hero whose runes are at +12
};
