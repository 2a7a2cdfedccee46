/*
 * Joins the static talisman table with what the player holds, so that callers get table rows at
 * the right level. The held data is looked up by first-level index, and its nTalismanUpgradeIndex
 * names the row of the level reached; Held walks that data, while All walks the table and sends
 * each first level through AsHeld. Results are worked out anew on each call.
 */
#include "menus/labyrinth/talismans/Talismans.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/labyrinth/LabyrinthStore.h"
#include "util/labyrinth/SeenTalismans.h"

namespace Talismans {

using Table = DataLabyrinth_Labyrinth_Talisman;

static bool IsOfKind(const TalismanRow& row, Kind kind) {
    return row && row->excelData.buff_type == static_cast<int>(kind);
}

static bool IsNew(const TalismanRow& row) {
    return UtilFunction::CheckNewTalisman(row->excelData.index);
}

std::vector<TalismanRow> Held(Kind kind) {
    std::vector<TalismanRow> rows;
    for (auto& [base, held] : UserData::dLabyrinthTalismanDatas->Datas)
        if (auto row = FindRowOf<Table>(held->nTalismanUpgradeIndex); IsOfKind(row, kind))
            rows.push_back(row);
    std::ranges::sort(rows, {}, [](auto& row) { return row->excelData.index; });
    return rows;
}

std::vector<TalismanRow> All(Kind kind) {
    std::vector<TalismanRow> rows;
    for (auto& first : Table::Instance()->GetTalismanDataByItemLv(1))
        if (IsOfKind(first, kind)) rows.push_back(AsHeld(first->excelData.index));
    return rows;
}

TalismanRow AsHeld(int index) {
    // Falls back to the row of index itself in two cases: when nothing is held, and when the held
    // level has no row.
    auto held = UserData::dLabyrinthTalismanDatas->GetData(index);
    TalismanRow level = held ? FindRowOf<Table>(held->nTalismanUpgradeIndex) : nullptr;
    return level ? level : FindRowOf<Table>(index);
}

TalismanOffer OfferOf(int baseIndex) {
    return {baseIndex, *UserData::dLabyrinthTalismanDatas, UserData::dHeroDatas->Datas};
}

int WhyNot(const TalismanOffer& offer) {
    constexpr int AT_LAST_LEVEL = 40335, LACKS_ITS_HERO = 40348;
    // A missing hero outranks the last level when both hold.
    return !offer.isExistHero ? LACKS_ITS_HERO : offer.isMaxLevel ? AT_LAST_LEVEL : 0;
}

bool HasNew(Kind kind) {
    return std::ranges::any_of(Held(kind), IsNew);
}

void MarkSeen(Kind kind) {
    for (auto& row : Held(kind))
        if (IsNew(row)) UtilFunction::SetCheckedTalisman(row->excelData.index);
}

std::string GradeName(int grade) {
    constexpr int NAMES[] = {29002, 29003, 29004, 29005};
    // Grade 1 gives 29002 and grade 4 gives 29005; 0 or 5 fails the check that guards the array.
    return grade >= 1 && grade <= std::ssize(NAMES) ? ResManagerMessage::GetMsg(NAMES[grade - 1]) : "";
}

}  // namespace Talismans
