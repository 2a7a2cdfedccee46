/*
 * Keeps one `RecordClass` per record type in a table and fills in its fields late. `Add` runs
 * while statics are initialised and stores just a name and two functions. The first `Of` for a
 * type runs its list function, which calls `Take` and may reach `Of` again for a base. `Find` then
 * searches a sorted index over the finished fields.
 */
#include "engine/base/Describe.h"

#include <algorithm>
#include <unordered_map>

#include "engine/base/Log.h"
#include "engine/base/RecordJson.h"
#include "engine/base/Split.h"

namespace {

// A static inside a function is made on the first call, so `Add` works whichever source file is
// initialised first. Entries of an unordered_map stay in place when it grows, which the reference
// held in `Of` relies on while bases are added.
std::unordered_map<std::type_index, RecordClass>& Classes() {
    static std::unordered_map<std::type_index, RecordClass> classes;
    return classes;
}

/// "Byte(eKind)" and " eKind" are both the field eKind.
std::string_view BareName(std::string_view entry) {
    size_t open = entry.find('(');
    if (open != std::string_view::npos) entry = entry.substr(open + 1, entry.rfind(')') - open - 1);
    return Trim(entry);
}

}  // namespace

bool RecordClass::Add(std::type_index type, const char* name, void (*list)(RecordClass&),
                      Ptr<Record> (*make)()) {
    RecordClass& added = Classes()[type];
    added.m_name = name;
    added.m_list = list;
    added.m_make = make;
    return true;
}

Ptr<Record> MakeRecord(std::string_view kind) {
    for (auto& [type, described] : Classes())
        if (described.Name() == kind) return described.Make();
    return {};
}

const RecordClass& RecordClass::Of(std::type_index type) {
    auto found = Classes().find(type);
    if (found == Classes().end()) {
        Log::Error(std::string("no DESCRIBE for the record ") + type.name());
        found = Classes().try_emplace(type).first;
        // Gives `Make` something to call. The entry now stays in the table, so the error is logged
        // once per type.
        found->second.m_make = [] { return Ptr<Record>(); };
    }
    RecordClass& c = found->second;
    if (auto list = std::exchange(c.m_list, nullptr)) {  // on first use, when every base is known
        list(c);
        // The names are views into `m_fields`, so the index has to wait until the list is
        // complete: a growing vector would move the strings.
        for (size_t i = 0; i < c.m_fields.size(); ++i) c.m_byName.emplace_back(c.m_fields[i].name, i);
        std::stable_sort(c.m_byName.begin(), c.m_byName.end(),
                         [](auto& a, auto& b) { return a.first < b.first; });
    }
    return c;
}

void RecordClass::Take(const Record* sample, std::string_view names,
                       std::initializer_list<FieldEntry> entries) {
    bool sent = true;
    for (const FieldEntry& entry : entries) {
        // Names and entries are walked in step, so LOCAL and BASE use up a name too.
        size_t comma = names.find(',');
        std::string_view name = BareName(names.substr(0, comma));
        names = comma == std::string_view::npos ? "" : names.substr(comma + 1);

        if (entry.mark == FieldEntry::LOCAL_MARK) {
            sent = false;
        } else if (entry.mark == FieldEntry::BASE_MARK) {
            for (Field field : Of(entry.base).Fields()) {
                // Behind LOCAL a whole base goes unsent; before it, the base's own local fields
                // stay local.
                field.sent = field.sent && sent;
                m_fields.push_back(field);
            }
        } else {
            auto offset = static_cast<const char*>(entry.place) - reinterpret_cast<const char*>(sample);
            int size = entry.wireSize ? entry.wireSize : static_cast<int>(entry.type->size);
            m_fields.push_back({std::string(name), static_cast<uint32_t>(offset), entry.type, size, sent});
        }
    }
}

const RecordClass::Field* RecordClass::Find(std::string_view name) const {
    auto found = std::lower_bound(m_byName.begin(), m_byName.end(), name,
                                  [](auto& entry, std::string_view n) { return entry.first < n; });
    return found != m_byName.end() && found->first == name ? &m_fields[found->second] : nullptr;
}
