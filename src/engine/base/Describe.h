#pragma once
#include <initializer_list>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "engine/base/FieldType.h"
#include "engine/base/Record.h"

/// Describes a record once, in its .cpp:
///
///     DESCRIBE(ShopData, ShopID, Byte(eKind), ExpireTime, LOCAL, sShopBase)
///
/// in the order of the wire. `Byte(…)`, `Short(…)` and `Int(…)` set another width on the wire than the field
/// has in memory. What follows LOCAL is copied and never sent. `BASE(HeroBase)` stands for the fields of the
/// base.
#define DESCRIBE(Type, ...)                                                                             \
    namespace {                                                                                         \
    struct Type##_Fields : Type {                                                                       \
        static void List(RecordClass& fields) {                                                         \
            Type##_Fields r;                                                                            \
            r.ListOf(fields);                                                                           \
        }                                                                                               \
        void ListOf(RecordClass& fields) {                                                              \
            fields.Take(this, #__VA_ARGS__, {__VA_ARGS__});                                             \
        }                                                                                               \
    };                                                                                                  \
    [[maybe_unused]] const bool Type##_described = RecordClass::Add<Type>(#Type, &Type##_Fields::List); \
    }

/// One entry of a DESCRIBE list.
struct FieldEntry {
    enum Mark { FIELD, LOCAL_MARK, BASE_MARK } mark = FIELD;
    const void* place = nullptr;
    const FieldType* type = nullptr;
    int wireSize = 0;  // 0: as in memory
    std::type_index base = typeid(void);

    template <class T>
    FieldEntry(const T& field) : place(&field), type(FieldTypeOf<T>()) {}
    template <class T>
    FieldEntry(const T& field, int size) : place(&field), type(FieldTypeOf<T>()), wireSize(size) {}
    FieldEntry(Mark m) : mark(m) {}
    FieldEntry(std::type_index b) : mark(BASE_MARK), base(b) {}
};

template <class T>
FieldEntry Byte(const T& field) {
    return {field, 1};
}
template <class T>
FieldEntry Short(const T& field) {
    return {field, 2};
}
template <class T>
FieldEntry Int(const T& field) {
    return {field, 4};
}
inline constexpr FieldEntry::Mark LOCAL = FieldEntry::LOCAL_MARK;
#define BASE(Type) FieldEntry(std::type_index(typeid(Type)))

/// The fields of one kind of record, as DESCRIBE lists them. The reader of tables, the wire, copies and JSON
/// walk it.
class RecordClass {
public:
    struct Field {
        std::string name;
        uint32_t offset = 0;  // from the start of the record
        const FieldType* type = nullptr;
        int wireSize = 0;  // bytes on the wire for a whole number
        bool sent = true;

        void* In(Record& record) const { return reinterpret_cast<char*>(&record) + offset; }
        const void* In(const Record& record) const { return reinterpret_cast<const char*>(&record) + offset; }
    };

    const std::string& Name() const { return m_name; }
    const std::vector<Field>& Fields() const { return m_fields; }  // those of bases in their place
    const Field* Find(std::string_view name) const;
    Ptr<Record> Make() const { return m_make(); }

    /// The description of a kind; one without DESCRIBE has no fields, and says so once in the log.
    static const RecordClass& Of(std::type_index type);

    template <class T>
    static bool Add(const char* name, void (*list)(RecordClass&)) {
        return Add(typeid(T), name, list, [] { return Ptr<Record>(new T()); });
    }
    void Take(const Record* sample, std::string_view names, std::initializer_list<FieldEntry> entries);

private:
    static bool Add(std::type_index type, const char* name, void (*list)(RecordClass&),
                    Ptr<Record> (*make)());

    std::string m_name;
    std::vector<Field> m_fields;
    std::vector<std::pair<std::string_view, int>> m_byName;  // sorted, for Find
    void (*m_list)(RecordClass&) = nullptr;
    Ptr<Record> (*m_make)() = nullptr;
};
