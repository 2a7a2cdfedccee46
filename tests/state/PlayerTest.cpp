/*
 * Sets up the clock, the region and a holder for each table, and lets a test fill in the player's
 * state piece by piece. Rows are given as JSON and go the way of real table files: packed, stored,
 * then read by the table. State is written straight into UserData, with no server involved.
 */
#include "tests/state/PlayerTest.h"

#include "data/TableClass.h"
#include "engine/base/Checksum.h"
#include "engine/base/Clock.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Scenes.h"
#include "framework/settings/Region.h"
#include "state/event/EventStore.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"
#include "state/quest/QuestData.h"
#include "state/quest/QuestStore.h"
#include "state/stage/StageClearGrade.h"
#include "state/stage/StageStore.h"

PlayerTest::PlayerTest() {
    SetNow(MONDAY);
    UtilFunction::Set_Region_Server("gl");
    Ref<Object> tables = Object::Make("Tables");
    Scenes::Keep(*tables);
    for (auto* table : TableClass::All()) {
        // These tables get no holder, so Table cannot fill them.
        if (table->name.starts_with("ItemData_")) continue;
        Ref<Object> holder = Object::Make(table->name, tables);
        holder->Add(*ComponentClass::Find(table->name));
        m_tables[table->name] = holder->FindIn<TableBase>();
    }
}

void PlayerTest::Table(const std::string& name, std::string_view json) {
    // The file must be in place before the table reads it; an unknown name throws at the lookup.
    m_files.Set(name, Deflate(json));
    m_tables.at(name)->Init_Dictionary();
}

void PlayerTest::Tune(const std::map<std::string, double>& values) {
    // Earlier values are kept, and the whole table is written again from all of them.
    for (auto& [key, value] : values) m_tuning[key] = value;
    Table("DataMain_Config", TuningRows(m_tuning));
}

void PlayerTest::SetNow(int time) {
    Clock::SetTestDate(time);
}

Ptr<GMEventData> PlayerTest::Schedule(int type, std::array<int, 4> values) {
    auto event = Decoded<GMEventData>(
        Fields(type, 1, MONDAY - DAY, MONDAY + 365 * DAY, 0, values[0], values[1], values[2], values[3], 0));
    UserData::lGMEventDatas->Datas.push_back(event);
    return event;
}

void PlayerTest::Clear(int stage, int stars) {
    auto grade = New<StageClearGrade>();
    grade->nStageIndex = stage;
    grade->nTotalStar = stars;
    UserData::dStageClearGrades->SetData(grade);
}

void PlayerTest::Finish(int quest) {
    UserData::dOnceQuestDatas->SetIndex(quest);
}

void PlayerTest::Give(int item, int amount) {
    auto stack = New<InventoryData>();
    // The item's id serves as serial, so giving an item again replaces its stack instead of adding
    // to it.
    stack->ISN = stack->ItemID = item;
    stack->Amount = amount;
    stack->FindBaseData();
    UserData::dInventoryDatas->Datas.Set(stack->ISN, stack);
}

int PlayerTest::CountOf(std::string_view key) {
    return UserData::dOnceQuestValueDatas->GetCount(key);
}
