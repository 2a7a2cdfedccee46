#pragma once
#include <functional>
#include <string_view>
#include <typeindex>

#include "engine/base/ForEach.h"
#include "engine/base/Ptr.h"

class InPacket;
class OutPacket;
class RecordClass;

/// Base of what the client knows: heroes, items, table rows, what a list cell shows. Held by `Ptr<T>`;
/// screens, lists and the store may hold the same one, and some compare by identity. Each kind lists its
/// fields once, with `DESCRIBE` in its .cpp, and is read, written and copied by that list.
class Record : public Counted {
public:
    /// The list of fields of this record's own kind.
    const RecordClass& Class() const;

    /// The wire, by the list of fields; a record with a form of its own overrides both.
    virtual void DecodeData(InPacket& packet);
    virtual void EncodeData(OutPacket& packet) const;

    /// Looks up the rows and texts that the fields stand for. Also when the language has changed.
    virtual void FindBaseData() {}

    /// Runs after the fields were read, from the wire or from a table: computes all that follows from them.
    virtual void OnDecoded() { FindBaseData(); }
};

/// A copy that shares nothing: records inside are copied too. One that stands in two places is copied once.
Ptr<Record> CopyDeep(const Record& record);
template <class T>
Ptr<T> CopyDeep(const Ptr<T>& record) {
    return record ? CopyDeep(static_cast<const Record&>(*record)).template As<T>() : nullptr;
}

/// Calls `visit` for each record in this one, however deep, and at last for itself; once for one that is
/// shared.
void VisitRecords(Record& record, const std::function<void(Record&)>& visit);

/// The field of that name, also one of a base, or null when there is none or it holds another type:
/// `FieldOf<int>(row, Format("sub_act{0:D2}", n))`.
template <class T>
T* FieldOf(Record& record, std::string_view name);
template <class T>
const T* FieldOf(const Record& record, std::string_view name) {
    return FieldOf<T>(const_cast<Record&>(record), name);
}

void* FindField(Record& record, std::string_view name, std::type_index type);
template <class T>
T* FieldOf(Record& record, std::string_view name) {
    return static_cast<T*>(FindField(record, name, typeid(T)));
}
