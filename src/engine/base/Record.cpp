#include "engine/base/Record.h"

#include <unordered_map>

#include "engine/base/Describe.h"

namespace {

/// Copies records field by field; remembers what it has copied, so that shared ones and rings stay so.
class DeepCopy {
public:
    Ptr<Record> Copy(const Record& from) {
        auto [found, isNew] = m_copies.try_emplace(&from);
        if (!isNew) return found->second;
        const RecordClass& fields = from.Class();
        Ptr<Record> to = fields.Make();
        if (!to) return nullptr;
        m_copies[&from] = to;
        CopyFields(*to, from, fields);
        return to;
    }

private:
    void CopyFields(Record& to, const Record& from, const RecordClass& fields) {
        for (auto& field : fields.Fields()) CopyField(*field.type, field.In(to), field.In(from));
    }

    void CopyField(const FieldType& type, void* to, const void* from) {
        type.copy(to, from);
        Separate(type, to);
    }

    /// `field` holds a shallow copy: gives it copies of the records that it points to.
    void Separate(const FieldType& type, void* field) {
        switch (type.kind) {
            case FieldType::POINTER:
                if (Record* shared = type.record(field)) {
                    Ptr<Record> own = Copy(*shared);
                    type.point(field, own.Get());
                }
                break;
            case FieldType::RECORD: {
                Record& inner = *type.record(field);
                for (auto& f : inner.Class().Fields()) Separate(*f.type, f.In(inner));
                break;
            }
            case FieldType::LIST:
            case FieldType::ARRAY:
                if (!HoldsRecords(*type.element)) break;
                for (size_t i = 0; i < type.count(field); ++i) Separate(*type.element, type.at(field, i));
                break;
            case FieldType::MAP:
                if (!HoldsRecords(*type.element)) break;
                type.walk(field, [&](const void*, void* value) { Separate(*type.element, value); });
                break;
            default:
                break;
        }
    }

    static bool HoldsRecords(const FieldType& type) {
        return type.kind == FieldType::POINTER || type.kind == FieldType::RECORD ||
               (type.element && HoldsRecords(*type.element));
    }

    std::unordered_map<const Record*, Ptr<Record>> m_copies;
};

}  // namespace

const RecordClass& Record::Class() const {
    return RecordClass::Of(typeid(*this));
}

Ptr<Record> CopyDeep(const Record& record) {
    return DeepCopy().Copy(record);
}

void* FindField(Record& record, std::string_view name, std::type_index type) {
    const RecordClass::Field* field = record.Class().Find(name);
    return field && field->type->type == type ? field->In(record) : nullptr;
}
