#pragma once
#include <string>
#include <vector>

#include "engine/base/Record.h"

/// Bits as a text that can be stored: "0101" has the bits 0 and 2 set.
struct SerializationBitArray : Record {
    static SerializationBitArray Of(const std::vector<bool>& target) {
        SerializationBitArray stored;
        for (auto bit = target.rbegin(); bit != target.rend(); ++bit) stored.flags += *bit ? '1' : '0';
        return stored;
    }
    std::vector<bool> ToBitArray() const {
        std::vector<bool> target;
        for (auto digit = flags.rbegin(); digit != flags.rend(); ++digit) target.push_back(*digit == '1');
        return target;
    }

    std::string flags;
};
