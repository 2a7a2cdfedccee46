/*
 * Loads the quests, writes out their texts and finds them by category. When a row loads, its name
 * and description change from text keys into finished texts, so ResManagerMessage must be able to
 * answer by then. Once all rows are there, OnLoaded builds a second index over them by category
 * and index. The searches by type, flow, value or count walk one category through that index and
 * return the first match.
 */
#include "data/quest/DataQuest_Achievement.h"

#include "data/ResManagerMessage.h"
#include "data/TableClass.h"
#include "engine/base/Describe.h"
#include "engine/base/Format.h"
#include "framework/Logging.h"

namespace StructResource {
DESCRIBE(stDataQuest_Achievement, readRegion, index, event_check, mission_category_check, mission_tap,
         view_max_flow, lv_limit, stage_limit, type, quest_check_type, category, category_special_key, flow,
         pre_quest_condition1, pre_quest_condition2, pre_quest_condition3, name, text_desc, stringtype,
         value0, value1, value2, value_high, synthstring1, synthstring2, require, sub_reward1,
         sub_reward1_count, sub_reward2, sub_reward2_count, rewarditem, reward_group, count, scene_shortcut,
         scene_shortcut_detail, hero_guide_system_efx, hero_guide_system_efx_param1, googleID, reveal,
         challenge_mission_level, challenge_mission_type, challenge_mission_group,
         challenge_mission_probability, challenge_mission_reward, challenge_mission_ui_image,
         challenge_mission_require_min, challenge_mission_require_max)
}

TABLE(DataQuest_Achievement)
    .Key("index")
    .KeysFromOne()
    .FollowsLanguage()
    .Refers("pre_quest_condition{1-3}", "DataQuest_Achievement")
    .Refers("sub_reward1, sub_reward2, rewarditem", "DataItem_Item")
    .Refers("reward_group", "DataItem_Itemdrop")
    .RefersToTexts("name, text_desc, synthstring1, synthstring2")
    .Pictures("challenge_mission_ui_image");

using Quest = DataQuest_Achievement::Quest;

void DataQuest_Achievement::groupData::Init_Editor_LoadRow() {
    sValueKey = QuestValueKey(Category(), excelData.category_special_key, excelData.value0, excelData.value1,
                              excelData.value2);
    // The key must be saved before the next line overwrites name with the finished text;
    // GetChallengeMissionName starts from it again.
    m_originalName = excelData.name;
    excelData.name = GetQuestStr(excelData.name, excelData, -1);
    excelData.text_desc = GetQuestStr(excelData.text_desc, excelData, -1);
}

// Chooses the values for a text by stringtype; their order decides which place they fill. With
// type 30, value0 5, require 10 and text1 "Boss", {0} is 5, {1} is 10 and {2} is "Boss".
static std::vector<FormatValue> TextValues(const StructResource::stDataQuest_Achievement& quest, int require,
                                           const std::string& text1, const std::string& text2) {
    switch (quest.stringtype) {
        case 1:
            return {require};
        case 2:
            return {text1};
        case 3:
            return {quest.value0, text1};
        case 4:
            return {text1, require};
        case 5:
            return {quest.value0};
        case 10:
            return {quest.value0, require};
        case 11:
            return {quest.value0, quest.value1};
        case 12:
            return {quest.value_high, require};
        case 22:
            return {text1, text2};
        case 30:
            return {quest.value0, require, text1};
        case 32:
            return {text1, text2, require};
        case 33:
            return {quest.value0, quest.value1, text1};
    }
    // Any other type takes no values, and GetQuestStr then returns the text as it stands.
    return {};
}

std::string DataQuest_Achievement::groupData::GetQuestStr(const std::string& name, const Row& excelData,
                                                          int nRequire) {
    std::string text = ResManagerMessage::GetMsg(name);
    // Numbers below 1 mean that there is no text to put in, so the place is filled with nothing.
    auto part = [](int key) { return key > 0 ? ResManagerMessage::GetMsg(key) : ""; };
    std::string text1 = part(excelData.synthstring1), text2 = part(excelData.synthstring2);
    // Only -1 falls back to the quest's own count; a count of 0 is shown as 0.
    auto values = TextValues(excelData, nRequire == -1 ? excelData.require : nRequire, text1, text2);
    if (values.empty()) return text;
    std::string filled = Format(text, std::span<const FormatValue>(values));
    if (filled == text && text.find('{') != std::string::npos)  // it asks for more than there is
        UtilFunction::LogError(Format("*** Error DataQuest_Achievement.GetQuestStr: {0}", excelData.index));
    return filled;
}

// excelData.name already has the quest's own count written into it, so the text is made anew from
// its key.
std::string DataQuest_Achievement::groupData::GetChallengeMissionName(int nRequire) const {
    return GetQuestStr(m_originalName, excelData, nRequire);
}

void DataQuest_Achievement::OnLoaded() {
    // An empty index comes first, so that lookups have something to search even when the table has
    // no rows.
    m_categories = New<TableRows>();
    auto all = DicResource()->All();
    if (all.empty()) return;
    auto& columns = static_cast<const groupData&>(*all[0]).excelData;
    auto column = [&](const int& value) {
        // The index wants to know where a column lies within a record, so the distance in bytes
        // from the Record base is measured on the first row. It holds for every row, as all have
        // the same type.
        auto distance = reinterpret_cast<const char*>(&value) -
                        reinterpret_cast<const char*>(static_cast<const Record*>(&columns));
        return KeyColumn{static_cast<uint32_t>(distance), false};
    };
    std::array key{column(columns.category), column(columns.index)};
    m_categories = Ptr<const TableRows>(new TableRows({all.begin(), all.end()}, key, true, {}));
}

Quest DataQuest_Achievement::GetResource(int nCategory, int nIndex) {
    // Called for its effect: the table has to be loaded before m_categories, which OnLoaded sets,
    // can be read.
    DicResource();
    return Quest(
        static_cast<const groupData*>(m_categories->Find(std::array<KeyPart, 2>{nCategory, nIndex})));
}

TableRange<DataQuest_Achievement::groupData> DataQuest_Achievement::GetResEnumerator(int nCategory) {
    DicResource();
    auto quests = m_categories->Group(nCategory);
    // A category without quests yields the whole table, not an empty range.
    return quests.empty() ? GetResEnumerator() : TableRange<groupData>(m_categories, quests);
}

// Takes the first quest of the category that passes the test, in the order of the index. The
// category is compared again because GetResEnumerator may hand over all quests; without that, a
// quest of another category could match.
template <class F>
Quest DataQuest_Achievement::FindIn(int category, const F& test) {
    for (auto& quest : GetResEnumerator(category))
        if (quest.excelData.category == category && test(quest.excelData)) return &quest;
    return nullptr;
}

Quest DataQuest_Achievement::GetResourceByCategory(int nQuestType, int nCategory, int nFlow) {
    return FindIn(nCategory, [=](auto& quest) { return quest.type == nQuestType && quest.flow == nFlow; });
}

// Here the third number is value0 and the flow comes last; with three numbers the third is the
// flow.
Quest DataQuest_Achievement::GetResourceByCategory(int nQuestType, int nCategory, int nValue0, int nFlow) {
    return FindIn(nCategory, [=](auto& quest) {
        return quest.type == nQuestType && quest.value0 == nValue0 && quest.flow == nFlow;
    });
}

Quest DataQuest_Achievement::GetResourceByRequire(int nCategory, int nRequire) {
    return FindIn(nCategory, [=](auto& quest) { return quest.require == nRequire; });
}
