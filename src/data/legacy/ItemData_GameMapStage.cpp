/*
 * Registers the stage maps, gathers the numbered hero columns of each row into a list, and finds
 * the highest MapID.
 */
#include "data/legacy/ItemData_GameMapStage.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"
#include "engine/base/Format.h"

namespace StructResource {
DESCRIBE(stResData_GameMapStage, MapID, StageName, ResMapName, ChapterID, HeroIDX0, HeroLV0, HeroNum0,
         HeroAI0, HeroIDX1, HeroLV1, HeroNum1, HeroAI1, HeroIDX2, HeroLV2, HeroNum2, HeroAI2, HeroIDX3,
         HeroLV3, HeroNum3, HeroAI3, HeroIDX4, HeroLV4, HeroNum4, HeroAI4, SoundBGM, SoundExpansionBGM,
         MissionText, StartTipText, StartTipImage, BgObject, BgPosX, BgPosY, BgPosZ, HexObject, HexW, HexH)
}

TABLE(ItemData_GameMapStage).Key("MapID");

void ItemData_GameMapStage::groupData::Init_Editor_LoadRow() {
    for (int n = 0; n < 5; ++n) {
        // Builds the column name from the slot, so n = 2 reads HeroIDX2, HeroLV2, HeroNum2 and
        // HeroAI2.
        auto column = [&](const char* name) { return *FieldOf<int>(excelData, Format("{0}{1}", name, n)); };
        // Slots without a positive id are left out, so ids 7, 0, 9 give two entries, with 9 at
        // place 1.
        if (column("HeroIDX") > 0)
            listHeroStage.push_back(
                {column("HeroIDX"), column("HeroLV"), column("HeroNum"), column("HeroAI")});
    }
}

int ItemData_GameMapStage::GetLastLevel() {
    int last = 1;
    for (auto& map : GetResEnumerator()) last = std::max(last, map.excelData.MapID);
    return last;
}
