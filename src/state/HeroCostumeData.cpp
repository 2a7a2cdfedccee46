#include "state/HeroCostumeData.h"

#include "engine/base/Describe.h"

DESCRIBE(HeroCostumeData, HeroCostume, HeroID, CostumeLevel, ExpireTime)
DESCRIBE(HeroCostumeDatas, Datas)
DESCRIBE(HeroCostumeListDatas, CSN, Datas)
