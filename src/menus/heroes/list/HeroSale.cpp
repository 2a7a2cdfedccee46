/*
 * Adds up the silver for heroes to be sold, checks that enough would remain, and formats the hero
 * count.
 */
#include "menus/heroes/list/HeroSale.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/main/heroes/DataMain_Grade.h"
#include "engine/base/Format.h"
#include "net/requests/hero/HeroRoster.h"
#include "state/hero/HeroStore.h"
#include "ui/overlays/UIToastMsg.h"

int HeroSalePrice(const std::vector<Ptr<HeroShowData>>& heroes) {
    int silver = 0;
    // Only the star grade sets the price, and a grade without a row adds nothing: prices 100, 100
    // and 300 give 500.
    for (auto& hero : heroes)
        if (auto grade = FindRowOf<DataMain_Grade>(hero->StarGrade)) silver += grade->excelData.Price;
    return silver;
}

bool KeepsEnoughHeroes(int sold) {
    using NetworkManager::LEAST_HEROES_AFTER_SALE;
    constexpr int KEEP_MORE_THAN = 20591;
    if (UserData::dHeroDatas->Datas.Count() - sold >= LEAST_HEROES_AFTER_SALE) return true;
    // The message is worded as "more than", hence the 1 less: if at least 5 must stay, it names 4.
    UIToastMsg::ShowToolTip(ResManagerMessage::GetMsg(KEEP_MORE_THAN, {LEAST_HEROES_AFTER_SALE - 1}));
    return false;
}

// The colour tags are part of the text, so the label that shows it has to understand them.
std::string HeroCountText(int heroes, int room) {
    return Format("<color=#ffe47f>{0}</color>/{1}", heroes, room);
}
