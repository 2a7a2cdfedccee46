#include "state/hero/SaveDeckData.h"

#include "engine/base/Describe.h"

DESCRIBE(SaveDeckData, nKey, sDeckTitle, aSaveSlotHSN)
DESCRIBE(SaveDeckDatas, Datas)
