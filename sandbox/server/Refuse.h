#pragma once
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/base/Record.h"

/// Ends an answer and undoes all that it has done.
struct Refusal : std::runtime_error {
    // Texts for what the client's own checks should have held back.
    static constexpr int INVALID = 99001;  // names what does not exist, or is not the player's
    static constexpr int TOO_LITTLE = 99002;
    static constexpr int ALREADY_DONE = 99003;
    static constexpr int NOT_NOW = 99004;  // closed, not reached yet, over
    static constexpr int NO_ROOM = 99005;
    static constexpr int LIMIT_REACHED = 99006;

    Refusal(int code, std::vector<int> more)
        : runtime_error("refused with " + std::to_string(code)), code(code), more(std::move(more)) {}
    int code;
    std::vector<int> more;
    Ptr<Record> record;  // or this
};

/// `code` is the number of the text that the player is shown; `more` follows it, in replies that have more.
[[noreturn]] inline void Refuse(int code = Refusal::INVALID, std::vector<int> more = {}) {
    throw Refusal(code, std::move(more));
}

/// The same with a record, as it is now, behind the code.
[[noreturn]] inline void Refuse(int code, const Record& more) {
    Refusal refusal(code, {});
    refusal.record = CopyDeep(more);
    throw refusal;
}

/// Refuses unless that is true, or a record that is there; hands it on.
template <class T>
T Need(T wanted, int code = Refusal::INVALID) {
    if (!wanted) Refuse(code);
    return wanted;
}

/// The columns of the row that a request names: `NeedRow<DataItem_shop>(request.Decode4()).price`.
template <class Table, class... Key>
const typename Table::Row& NeedRow(Key... key) {
    return Need(Table::Instance()->FindResource(key...))->excelData;
}
