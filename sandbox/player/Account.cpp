/*
 * Holds the parts of an account as JSON text, as living records, or as both, and changes them all
 * or nothing. A part's JSON becomes a record at its first use. Asking for a writable part first
 * puts a copy into m_before, then empties the JSON, which tells Save to write that part out again.
 * When a change throws, Undo puts the copies back.
 */
#include "sandbox/player/Account.h"

#include "engine/base/Describe.h"
#include "engine/base/RecordJson.h"
#include "sandbox/player/AccountFile.h"

/// In place: whoever holds the part goes on holding it.
static void Overwrite(Record& to, const Record& from) {
    for (auto& field : to.Class().Fields()) field.type->copy(field.In(to), field.In(from));
}

Account::Kept& Account::Find(std::type_index type) const {
    const RecordClass& fields = RecordClass::Of(type);
    if (fields.Fields().empty())
        throw std::logic_error(std::string("a part of the account has no DESCRIBE: ") + type.name());
    // Even a read can add the entry here or build its record, which is why m_parts is mutable.
    Kept& part = m_parts[fields.Name()];
    if (!part.record) {
        part.record = fields.Make();
        FromJson(*part.record, part.json);
    }
    // Parts are found by the name of their class alone. A second type of that name would get the
    // first one's record, and the cast in `Part` would be wrong.
    const Record& record = *part.record;
    if (type != typeid(record))
        throw std::logic_error("two parts of the account are called " + fields.Name());
    return part;
}

Record& Account::Writable(std::type_index type) {
    Kept& part = Find(type);
    Touch(part.record->Class().Name(), part);
    return *part.record;
}

void Account::Touch(const std::string& name, Kept& part) {
    // Only the first touch within a change is copied: a later copy would hold values that the
    // change has already altered.
    if (m_isChanging && !m_before.contains(name)) m_before[name] = {CopyDeep(part.record), part.json};
    part.json.clear();
    part.saved = nullptr;
}

void Account::Clear() {
    for (auto& [name, part] : m_parts) {
        Touch(name, part);
        if (part.record) Overwrite(*part.record, *part.record->Class().Make());
    }
}

void Account::Change(const std::function<void()>& change) {
    // An inner change joins the outer one, which alone saves or undoes.
    if (m_isChanging) return change();
    std::vector<OutPacket> pushesBefore = pushes;
    m_isChanging = true;
    try {
        change();
        Save();
    } catch (...) {
        pushes = std::move(pushesBefore);
        Undo();
        throw;
    }
    m_isChanging = false;
    m_before.clear();
    for (auto& [name, part] : m_parts)
        if (part.record && !part.saved) part.saved = CopyDeep(part.record);
}

void Account::Undo() {
    for (auto& [name, before] : m_before) {
        Kept& part = m_parts[name];
        part.json = before.json;
        // A part that had no record before the change goes back to its JSON alone.
        if (before.record)
            Overwrite(*part.record, *before.record);
        else
            part.record = nullptr;
    }
    m_isChanging = false;
    m_before.clear();
}

void Account::Save() {
    if (m_file.empty()) return;
    AccountFile::Parts parts;
    bool isChanged = false;
    for (auto& [name, part] : m_parts) {
        if (part.json.empty()) {
            part.json = part.record ? ToJson(*part.record) : "{}";
            // A part that was touched but gives the same text as before does not cause a write.
            auto before = m_before.find(name);
            isChanged |= before == m_before.end() || before->second.json != part.json;
        }
        parts[name] = part.json;
    }
    if (isChanged) AccountFile::Write(m_file, parts);
}

std::string Account::UnsavedPart() const {
    for (auto& [name, part] : m_parts)
        if (part.saved && ToJson(*part.saved) != ToJson(*part.record)) return name;
    return "";
}

bool Account::Open(const std::string& file) {
    m_file = file;
    m_parts.clear();
    auto parts = AccountFile::Read(file);
    if (!parts) return false;
    for (auto& [name, json] : *parts) m_parts[name].json = std::move(json);
    return true;
}
