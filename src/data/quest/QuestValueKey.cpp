/*
 * Joins the category's number and four values with bars; zeros are written too, so each key has
 * five parts.
 */
#include "data/quest/QuestValueKey.h"

std::string QuestValueKey(_tagQUESTCATEGORY category, int specialKey, int value0, int value1, int value2) {
    std::string key = std::to_string(static_cast<int>(category));
    for (int value : {specialKey, value0, value1, value2}) key.append("|").append(std::to_string(value));
    return key;
}
