#pragma once
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "data/TableRow.h"
#include "engine/base/FieldType.h"
#include "engine/objects/ComponentClass.h"

struct stCheckSystemEffect;
class TableBase;

/// Declares a table, in its .cpp:
///
///     TABLE(DataHero_HeroBase)
///         .Key("id")
///         .Texts("name, story")
///         .FollowsLanguage()
///         .List(&groupData::listSkill, "skill{1-4}")
///         .Refers("skill{1-4}", "DataHero_SkillBase")
///         .Pictures("heroIcon, Heroillust");
///
/// Columns are named as the row's DESCRIBE lists them; "skill{1-4}" stands for skill1 to skill4 and
/// "cost_{01-12}" for cost_01 to cost_12. One test goes through all tables and finds wrong names.
///
/// A table whose rows have a column `readRegion` leaves out those that name other regions only.
#define TABLE(Type)                      \
    namespace {                          \
    struct Type##_Table : Type {         \
        static TableClass& declared;     \
    };                                   \
    }                                    \
    TableClass& Type##_Table::declared = \
        TableClass::Add<Type>(#Type)  // evaluated in the scope of the table: `groupData` is its own

/// What a table says of itself; `TableBase` and `TableReader` do it.
class TableClass {
public:
    // The key, by one of these two.
    /// One column or several. `form` is how a key of several is written, such as "{0:D3}_{1:D3}".
    TableClass& Key(std::string_view columns, std::string_view form = {});
    /// Two columns; rows are also reached by the first alone, which leads to several.
    TableClass& TwoKeys(std::string_view columns);
    /// A key of 0 or less stands for "none": looking it up is no mistake.
    TableClass& KeysFromOne();

    /// These columns hold keys of texts; the rows get the texts themselves.
    TableClass& Texts(std::string_view columns);
    /// The table is read anew when the player changes the language; others keep the texts of their first use.
    TableClass& FollowsLanguage();
    /// A table of texts: its file lies in the bundle of texts.
    TableClass& HoldsTexts();

    /// Gathers columns into a list of the row's `groupData`, in this order, with zeros and empty texts.
    template <class Group, class T>
    TableClass& List(std::vector<T> Group::* list, std::string_view columns) {
        return AddList({OffsetOf(list), FieldTypeOf<std::vector<T>>(), ColumnNames(columns)});
    }
    /// Makes a record of each group of columns such as "sub_act{1-5}", and gathers them in a list of the
    /// row's `groupData`. A group without "_system_efx" is left out.
    template <class Group>
    TableClass& Effects(std::vector<Ptr<stCheckSystemEffect>> Group::* list, std::string_view groups) {
        return AddEffects({OffsetOf(list), nullptr, ColumnNames(groups)});
    }

    // What columns name, so that the check of the content finds what is missing. 0, numbers below and an
    // empty text name nothing. With `when`, such as "system_efx=Cash_hero", only rows with that value count.
    TableClass& Refers(std::string_view columns, std::string_view table, std::string_view when = {});
    TableClass& RefersToTexts(std::string_view columns);
    TableClass& Pictures(std::string_view columns);
    TableClass& Sounds(std::string_view columns);
    TableClass& Templates(std::string_view columns);

    // What it said.
    struct Gathered {
        ptrdiff_t offset;  // of the list in the groupData
        const FieldType* type;
        std::vector<std::string> columns;
    };
    struct Reference {
        enum Kind { ROW, TEXT, PICTURE, SOUND, TEMPLATE } kind;
        std::string column;
        std::string table;        // of a ROW
        std::string when, value;  // a column, and what it must hold; empty: it always counts
    };
    std::string name;
    std::type_index type = typeid(void);  // of the table
    std::type_index row = typeid(void);   // the record with its columns
    Ptr<TableRow> (*make)() = nullptr;    // an empty groupData
    std::vector<std::string> key;
    std::string keyForm;
    bool isGrouped = false, isFromOne = false, followsLanguage = false, holdsTexts = false;
    std::vector<std::string> texts;
    std::vector<Gathered> lists, effects;
    std::vector<Reference> references;

    static const TableClass& Of(const TableBase& table);
    static const TableClass* Find(std::string_view name);
    static std::vector<const TableClass*> All();  // by name

    template <class T>
    static TableClass& Add(const char* name) {
        ComponentClass::Add<T, TableBase>(name);
        return Add(typeid(T), name, typeid(typename T::Row),
                   [] { return Ptr<TableRow>(new typename T::groupData()); });
    }

private:
    static TableClass& Add(std::type_index type, const char* name, std::type_index row,
                           Ptr<TableRow> (*make)());
    static std::vector<std::string> ColumnNames(std::string_view columns);
    TableClass& AddList(Gathered list);
    TableClass& AddEffects(Gathered list);
    TableClass& AddReferences(Reference::Kind kind, std::string_view columns, std::string_view table = {},
                              std::string_view when = {});

    template <class Group, class M>
    static ptrdiff_t OffsetOf(M Group::* member) {
        static_assert(sizeof member == sizeof(ptrdiff_t));  // it is the member's offset
        ptrdiff_t offset;
        std::memcpy(&offset, &member, sizeof offset);
        return offset;
    }
};
