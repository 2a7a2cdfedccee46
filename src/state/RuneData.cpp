/*
 * Describes runes from the inside out: an option, the options by slot, the rune containing both,
 * and a hero's runes.
 */
#include "state/RuneData.h"

#include "engine/base/Describe.h"

DESCRIBE(RuneOptionData, OptionSlot, OptionID, Param, Param2, AmplifyValue)
DESCRIBE(RuneOptionDatas, Datas)
DESCRIBE(RuneData, ISN, ItemID, RuneSlot, RuneLevel, RuneRarity, RuneMainEffectID, RuneMainOptionID,
         RuneMainOptionParam, RuneMainOptionParam2, RuneLock, RuneConvertSlot, sRuneSubOptionData,
         dRuneOptionDatas)
DESCRIBE(RuneDatas, Datas)
