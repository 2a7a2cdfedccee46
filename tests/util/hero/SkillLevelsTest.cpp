/*
 * Walks the loaded skill table and wants a text for each step to a next level, passing over skills
 * that have none or lead to themselves.
 */
#include "data/RowOf.h"
#include "tests/GameTest.h"
#include "util/hero/SkillDesc.h"

TEST_F(GameTest, EveryLevelOfEverySkillSaysWhatItImproves) {
    LogIn();
    for (auto& skill : DataHero_SkillBase::Instance()->GetResEnumerator()) {
        auto next = FindRowOf<DataHero_SkillBase>(skill.excelData.nextskill);
        if (!next || next->excelData.id == skill.excelData.id) continue;
        EXPECT_NE(UtilFunction::SkillLevelChange(skill, *next), "") << "skill " << next->excelData.id;
    }
}
