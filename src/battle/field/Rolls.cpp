/*
 * Turns a slot, a kind of roll and the battle's current seed into a number from a fixed table.
 * Nothing is written, so the order and number of calls do not affect the results; only a new
 * m_nCurrentRandomSeedIndex does.
 */
#include "battle/field/Rolls.h"

#include "battle/field/PlayerManager.h"
#include "data/main/DataMain_RT.h"
#include "framework/Logging.h"

namespace Rolls {

int GetRandomSeed(const PlayerBase& unit, _tagRT sType) {
    return GetRandomSeedValueByHeroSlot(unit.m_nInitSlot, sType);
}

int GetRandomSeedValueByHeroSlot(int nSlot, _tagRT sType) {
    using Row = DataMain_RT::Row;
    // The order must follow _tagRT, whose values are the indices here.
    static constexpr int Row::* COLUMNS[] = {&Row::Judge_Critical,
                                             &Row::Judge_Glancing,
                                             &Row::Judge_Smashing,
                                             &Row::Random_Damage,
                                             &Row::Judge_Skill_sub_act1,
                                             &Row::Judge_Skill_sub_act2,
                                             &Row::Judge_Skill_sub_act3,
                                             &Row::Judge_AI,
                                             &Row::Extra_1,
                                             &Row::Skill_resistance_1,
                                             &Row::Skill_resistance_2,
                                             &Row::Skill_resistance_3};
    constexpr int RESISTANCE = static_cast<int>(_tagRT::Skill_Resistance1);

    int seed = PlayerManager::GetInstance()->m_nCurrentRandomSeedIndex;
    // Rows are numbered from 1 to 200: slot 5 with seed 198 gives 203 % 200 + 1 = 4.
    auto row = DataMain_RT::Instance()->FindResource((nSlot + seed) % ROWS + 1);
    if (!row) {
        UtilFunction::LogError(
            Format("*** Error RandomSeed PlayerManager currentRandomSeed [{0}] slot={1}", seed, nSlot));
        // The lowest roll, which any chance of 1 or more meets.
        return 1;
    }
    int column = static_cast<int>(sType);
    if (column < 0 || sType > _tagRT::Skill_Resistance15) column = RESISTANCE;
    // Kind 13 becomes 9 + 4 % 3 = 10, the second column of resistance.
    if (column > RESISTANCE) column = RESISTANCE + (column - RESISTANCE) % 3;
    return row->excelData.*COLUMNS[column];
}

}  // namespace Rolls
