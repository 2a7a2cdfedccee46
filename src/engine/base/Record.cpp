/*
 * Walks, copies and searches records through the field descriptions of their class. `VisitParts`
 * takes lists, arrays and maps apart until it reaches single records; `DeepCopy` and `Visit` build
 * on it and call themselves for what they find. Both remember the records they have met, so a ring
 * ends.
 */
#include "engine/base/Record.h"

#include <unordered_map>
#include <unordered_set>

#include "engine/base/Describe.h"

namespace {

bool HoldsRecords(const FieldType& type) {
    return type.kind == FieldType::POINTER || type.kind == FieldType::RECORD ||
           (type.element && HoldsRecords(*type.element));
}

/// Calls `visit(type, place)` for the record that the field is or points to, or for each in its list or map.
template <class F>
void VisitParts(const FieldType& type, void* field, const F& visit) {
    if (!HoldsRecords(type)) return;
    // Only the values of a map are walked; records in its keys are passed over.
    if (type.kind == FieldType::MAP)
        return type.walk(field, [&](const void*, void* value) { VisitParts(*type.element, value, visit); });
    if (type.kind != FieldType::LIST && type.kind != FieldType::ARRAY) return visit(type, field);
    for (size_t i = 0; i < type.count(field); ++i) VisitParts(*type.element, type.at(field, i), visit);
}

/// Copies records field by field; remembers what it has copied, so that shared ones and rings stay so.
class DeepCopy {
public:
    Ptr<Record> Copy(const Record& from) {
        auto [found, isNew] = m_copies.try_emplace(&from);
        if (!isNew) return found->second;
        const RecordClass& fields = from.Class();
        Ptr<Record> to = fields.Make();
        if (!to) return nullptr;
        // Entered before the fields are copied: when A points to B and B back to A, the copy of B
        // finds the unfinished copy of A instead of starting another.
        m_copies[&from] = to;
        CopyFields(*to, from, fields);
        return to;
    }

private:
    void CopyFields(Record& to, const Record& from, const RecordClass& fields) {
        for (auto& field : fields.Fields()) CopyField(*field.type, field.In(to), field.In(from));
    }

    void CopyField(const FieldType& type, void* to, const void* from) {
        // The plain copy still points to the records of the source; `Separate` then replaces those
        // pointers.
        type.copy(to, from);
        Separate(type, to);
    }

    /// `field` holds a shallow copy: gives it copies of the records that it points to.
    void Separate(const FieldType& type, void* field) {
        VisitParts(type, field, [this](const FieldType& part, void* place) {
            Record* record = part.record(place);
            if (!record) return;
            if (part.kind == FieldType::POINTER) return part.point(place, Copy(*record).Get());
            // A record held by value was copied along with its owner, so it stays in place and
            // only its own fields are separated.
            for (auto& inner : record->Class().Fields()) Separate(*inner.type, inner.In(*record));
        });
    }

    std::unordered_map<const Record*, Ptr<Record>> m_copies;
};

using Visited = std::unordered_set<const Record*>;

void Visit(Record& record, const std::function<void(Record&)>& visit, Visited& visited) {
    // Marked before going deeper, while `visit` runs last: inner records come before the one that
    // holds them, except where a ring leads back.
    if (!visited.insert(&record).second) return;
    for (auto& field : record.Class().Fields())
        VisitParts(*field.type, field.In(record), [&](const FieldType& part, void* place) {
            if (Record* inner = part.record(place)) Visit(*inner, visit, visited);
        });
    visit(record);
}

}  // namespace

const RecordClass& Record::Class() const {
    // `typeid` looks at the object itself, so a reference to the base still finds the fields of
    // the derived class.
    return RecordClass::Of(typeid(*this));
}

Ptr<Record> CopyDeep(const Record& record) {
    // Each call starts with an empty memory: two calls for the same record give two separate
    // copies.
    return DeepCopy().Copy(record);
}

void VisitRecords(Record& record, const std::function<void(Record&)>& visit) {
    Visited visited;
    Visit(record, visit, visited);
}

void* FindField(Record& record, std::string_view name, std::type_index type) {
    const RecordClass::Field* field = record.Class().Find(name);
    // The type must match exactly, without conversion. The result points into `record` and is
    // valid only as long as that lives.
    return field && field->type->type == type ? field->In(record) : nullptr;
}
