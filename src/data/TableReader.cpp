/*
 * Turns the packed file of a table into finished rows. The constructor resolves the declared
 * column names to fields once and logs those that don't fit; Read then inflates the bytes, lets
 * Parser fill one record per JSON object, drops rows the region or the client has no use for, and
 * completes the rest with texts, lists and effects. Dropped rows stay as null entries so that an
 * index remains the place in the file. A reader holds references into its TableClass, which must
 * outlive it unchanged.
 */
#include "data/TableReader.h"

#include <simdjson.h>

#include "data/ResManagerMessage.h"
#include "engine/base/Checksum.h"
#include "engine/base/Format.h"
#include "engine/base/Split.h"
#include "framework/Logging.h"

namespace {

/// How large a table may be when it is unpacked. JSON shrinks to a tenth or so; what shrinks to less than a
/// hundredth is no table.
size_t Limit(size_t packed) {
    // The extra 1 MiB gives small files room: 2,000 packed bytes may become 200,000 + 1,048,576 =
    // 1,248,576. From about 2.7 MB packed, the cap of 256 MiB decides.
    return std::min<size_t>(packed * 100 + (1 << 20), 256 << 20);
}

// The offsets were measured from the start of a groupData but are applied to its TableRow, so
// TableRow has to lie at the very start of that object.
template <class T>
T& At(void* start, ptrdiff_t offset) {
    return *reinterpret_cast<T*>(static_cast<char*>(start) + offset);
}

}  // namespace

/// Walks the JSON once and puts each value where it belongs.
class TableReader::Parser {
public:
    explicit Parser(const TableReader& reader) : m_reader(reader), m_columns(reader.m_row.Fields()) {}

    std::vector<Ptr<TableRow>> Parse(std::string text) {
        // simdjson may read SIMDJSON_PADDING bytes past the end, and the `false` passed to parse
        // tells it not to make a padded copy itself, so the room must be reserved first.
        text.reserve(text.size() + simdjson::SIMDJSON_PADDING);
        simdjson::dom::parser parser;
        simdjson::dom::element document = parser.parse(text.data(), text.size(), false);
        std::string().swap(text);  // the parser has copied what it needs
        // The file holds either the bare array or an object with it under "array". Anything else
        // makes the conversion throw, which Read catches.
        simdjson::dom::array array = document.is_object() ? document["array"] : document;

        std::vector<Ptr<TableRow>> rows;
        for (simdjson::dom::element value : array) {
            ++m_place;
            simdjson::dom::object object;
            // A non-zero error code means the value is no object; an empty row still goes in so
            // that later rows keep their places.
            if (value.get(object)) {
                Misfit("is no row");
                rows.emplace_back();
                continue;
            }
            rows.push_back(m_reader.m_table.make());
            ParseRow(object, rows.back()->Columns());
        }
        return rows;
    }

    int Misfits() const { return m_misfits; }
    const std::string& FirstMisfit() const { return m_firstMisfit; }

private:
    void ParseRow(simdjson::dom::object object, Record& row) {
        for (simdjson::dom::key_value_pair field : object) {
            const Column* column = ColumnOf(field.key);
            // Nulls and unknown columns are passed over without counting as misfits.
            if (column && !field.value.is_null() && !Set(*column, column->In(row), field.value))
                Misfit(column->name + " has a value of another kind");
        }
    }

    /// Rows mostly have the same columns in the same order, so the next one is tried first.
    const Column* ColumnOf(std::string_view name) {
        if (m_next < m_columns.size() && m_columns[m_next].name == name) return &m_columns[m_next++];
        const Column* column = m_reader.m_row.Find(name);
        // m_next isn't reset between rows: with columns id, name, cost it stands at 3 after a full
        // row, the next id is found by Find, and m_next goes on from 1. An unknown name leaves it
        // alone. The subtraction needs Find to point into m_columns.
        if (column) m_next = static_cast<size_t>(column - m_columns.data()) + 1;
        return column;
    }

    static bool Set(const Column& column, void* to, simdjson::dom::element value) {
        switch (column.type->kind) {
            case FieldType::INT: {
                int64_t number;
                if (value.get(number)) return false;
                if (column.type->size == 4) {
                    // A number that changes in the cast doesn't fit: 3,000,000,000 would come back
                    // as -1,294,967,296.
                    if (number != static_cast<int>(number)) return false;
                    *static_cast<int*>(to) = static_cast<int>(number);
                } else if (column.type->size == 1) {
                    if (number != static_cast<int8_t>(number)) return false;
                    *static_cast<int8_t*>(to) = static_cast<int8_t>(number);
                }
                return true;
            }
            case FieldType::FLOAT: {
                double number;
                if (value.get(number)) return false;
                if (column.type->size == 4)
                    *static_cast<float*>(to) = static_cast<float>(number);
                else
                    *static_cast<double*>(to) = number;
                return true;
            }
            case FieldType::BOOL:
                return !value.get(*static_cast<bool*>(to));
            case FieldType::TEXT: {
                std::string_view text;
                if (value.get(text)) return false;
                static_cast<std::string*>(to)->assign(text);
                return true;
            }
            default:
                return false;
        }
    }

    void Misfit(const std::string& what) {
        if (m_misfits++ == 0) m_firstMisfit = Format("row {0} {1}", m_place, what);
    }

    const TableReader& m_reader;
    const std::vector<Column>& m_columns;
    size_t m_next = 0;
    int m_place = -1;  // of the row in the file
    int m_misfits = 0;
    std::string m_firstMisfit;
};

TableReader::TableReader(const TableClass& table) : m_table(table), m_row(RecordClass::Of(table.row)) {
    m_region = m_row.Find("readRegion");
    for (auto& name : table.texts)
        if (auto* column = Need(name, FieldType::TEXT)) m_texts.push_back(column);
    for (auto& list : table.lists) {
        auto& added = m_lists.emplace_back(List{&list, {}});
        for (auto& name : list.columns)
            if (auto* column = Need(name, list.type->element->kind)) added.columns.push_back(column);
    }
    for (auto& list : table.effects) {
        auto& added = m_effects.emplace_back(EffectList{list.offset, {}});
        for (auto& prefix : list.columns) {
            added.groups.emplace_back(m_row, prefix);
            if (!added.groups.back().IsWhole())
                UtilFunction::LogError("*** Error " + table.name + " lacks columns of " + prefix);
        }
    }
}

const TableReader::Column* TableReader::Need(const std::string& name, FieldType::Kind kind) const {
    const Column* column = m_row.Find(name);
    if (column && column->type->kind == kind) return column;
    UtilFunction::LogError("*** Error " + m_table.name + " has no such column: " + name);
    return nullptr;
}

std::vector<KeyColumn> TableReader::Key() const {
    std::vector<KeyColumn> key;
    for (auto& name : m_table.key) {
        const Column* column = m_row.Find(name);
        bool isText = column && column->type->kind == FieldType::TEXT;
        // Text columns are settled first because Need logs whatever is not INT; a name that fits
        // neither is logged and left out.
        if (isText || Need(name, FieldType::INT)) key.push_back({column->offset, isText});
    }
    return key;
}

std::vector<TableRows::Row> TableReader::Read(std::string_view packed, std::string_view region) {
    auto fail = [this](std::string_view step, std::string_view what) {
        UtilFunction::LogError(
            Format("*** Exception LoadResourcesData {0}, name={1}, Exception={2}", step, m_table.name, what));
        return std::vector<TableRows::Row>();
    };
    auto text = Inflate(packed, Limit(packed.size()));
    if (!text) return fail("#3", "damaged, or too large when unpacked");

    Parser parser(*this);
    std::vector<Ptr<TableRow>> parsed;
    try {
        parsed = parser.Parse(std::move(*text));
    } catch (const std::exception& error) {
        return fail("#6", error.what());
    }
    if (parser.Misfits())
        UtilFunction::LogError(Format("*** Error LoadResourcesData name={0}, {1}, misfits={2}", m_table.name,
                                      parser.FirstMisfit(), parser.Misfits()));
    if (parsed.empty())
        UtilFunction::LogError(
            Format("*** Warning LoadResourcesData #7, name={0},userarrayLength=0", m_table.name));
    for (auto& row : parsed) {
        if (!row) continue;
        // IsKept runs before Complete, so it sees the raw text keys and lists that are not
        // gathered yet.
        if (IsSeen(*row, region) && row->IsKept())
            Complete(*row);
        else
            row = nullptr;
    }
    return {parsed.begin(), parsed.end()};
}

bool TableReader::IsSeen(const TableRow& row, std::string_view region) const {
    if (!m_region) return true;
    std::string_view regions = *static_cast<const std::string*>(m_region->In(row.Columns()));
    if (regions.empty()) return true;
    // Whole entries are compared, so region "a" is not found in "aa,b".
    return std::ranges::count(Split(regions, ','), region) > 0;
}

void TableReader::Complete(TableRow& row) const {
    Record& columns = row.Columns();
    // Texts come first because the lists and effects below read these columns and would otherwise
    // pick up the keys.
    for (const Column* text : m_texts) {
        auto& key = *static_cast<std::string*>(text->In(columns));
        if (!key.empty()) key = ResManagerMessage::GetMsg(key);
    }
    for (const List& list : m_lists) {
        const FieldType& type = *list.gathered->type;
        void* gathered = &At<char>(&row, list.gathered->offset);
        // There is one element per resolved column, zeros included, so for "skill{1-4}" skill3 is
        // at index 2.
        type.resize(gathered, list.columns.size());
        for (size_t i = 0; i < list.columns.size(); ++i)
            type.element->copy(type.at(gathered, i), list.columns[i]->In(columns));
    }
    for (const EffectList& list : m_effects) {
        auto& gathered = At<std::vector<Ptr<stCheckSystemEffect>>>(&row, list.offset);
        // A group that yields nothing is skipped, so positions can shift: with only sub_act1 and
        // sub_act3 filled, sub_act3 is at index 1.
        for (auto& group : list.groups)
            if (auto effect = group.Of(columns)) gathered.push_back(std::move(effect));
    }
    row.Init_Editor_LoadRow();
}
