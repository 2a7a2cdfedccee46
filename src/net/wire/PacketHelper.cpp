/*
 * Entries end with "~", and a key is parted from its value by "|"; parsing skips malformed entries
 * instead of failing, so the result may be shorter than the text.
 */
#include "net/wire/PacketHelper.h"

#include "engine/base/Numbers.h"
#include "engine/base/Split.h"

std::string PacketHelper::ConvertToString(const OrderedMap<int, int>& dictionary) {
    std::string text;
    for (auto& [key, value] : dictionary) text += std::to_string(key) + "|" + std::to_string(value) + "~";
    return text;
}

std::vector<int> PacketHelper::ConvertToList(std::string_view str) {
    std::vector<int> list;
    for (std::string_view part : Split(str, '~'))
        if (auto number = ParseInt(part)) list.push_back(*number);
    return list;
}

OrderedMap<int, int> PacketHelper::ConvertToDictionary(std::string_view str) {
    OrderedMap<int, int> dictionary;
    for (std::string_view part : Split(str, '~')) {
        auto pair = Split(part, '|');
        // "5" and "1|2|3" are dropped here, "7|x" below, where its value does not parse.
        if (pair.size() != 2) continue;
        auto key = ParseInt(pair[0]), value = ParseInt(pair[1]);
        if (key && value) dictionary.Add(*key, *value);
    }
    return dictionary;
}
