#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_GameMapStage : stResDataClone {
    int MapID = 0;
    std::string StageName, ResMapName;
    int ChapterID = 0, HeroIDX0 = 0, HeroLV0 = 0, HeroNum0 = 0, HeroAI0 = 0, HeroIDX1 = 0, HeroLV1 = 0,
        HeroNum1 = 0, HeroAI1 = 0, HeroIDX2 = 0, HeroLV2 = 0, HeroNum2 = 0, HeroAI2 = 0, HeroIDX3 = 0,
        HeroLV3 = 0, HeroNum3 = 0, HeroAI3 = 0, HeroIDX4 = 0, HeroLV4 = 0, HeroNum4 = 0, HeroAI4 = 0;
    std::string SoundBGM, SoundExpansionBGM, MissionText, StartTipText, StartTipImage, BgObject;
    float BgPosX = 0, BgPosY = 0, BgPosZ = 0;
    std::string HexObject;
    float HexW = 0, HexH = 0;
};

}  // namespace StructResource

/// The maps of stages, and who stands on them. Of an earlier game: no scene brings this table.
class ItemData_GameMapStage
    : public ItemData__BaseRes<StructResource::stResData_GameMapStage, ItemData_GameMapStage, int> {
public:
    struct stHeroStage {
        int heroIDX = 0;
        int heroLV = 1, heroNum = 1, heroAI = 1;
    };
    struct groupData : TableRowOf<Row> {
        std::vector<stHeroStage> listHeroStage;

        void Init_Editor_LoadRow() override;
    };

    int GetLastLevel();  // the highest map, at least 1
};
