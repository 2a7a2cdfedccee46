/*
 * Turns the JSON sources of the tables into finished lists of rows. Each file is parsed into rows
 * that remember the lines of their columns. One builder for each table, shared by all its files,
 * then spreads patterns, copies from model rows, runs loops and formulas, checks the values
 * against the declared columns and appends the result to the common lists. Texts in two languages
 * move to a table of their own and leave a key behind. Names of parts are filled in last, when all
 * rows are known.
 */
#include "content/pack/TableSource.h"

#include <filesystem>
#include <limits>
#include <set>

#include "content/pack/Files.h"
#include "content/pack/Formula.h"

namespace Packing {

namespace {

using Json = nlohmann::ordered_json;
using Numbers = std::map<std::string, double>;

constexpr const char* TEXTS = "MessageData_StringTable";

/// Walks a text and counts its lines, so that mistakes can say where they are.
struct LineIterator {
    using iterator_category = std::input_iterator_tag;
    using value_type = char;
    using difference_type = std::ptrdiff_t;
    using pointer = const char*;
    using reference = const char&;

    const char* at;
    // Shared by all copies, as the parser takes its iterators by value while the caller reads the
    // count during the parse.
    int* line;

    const char& operator*() const { return *at; }
    LineIterator& operator++() {
        *line += *at++ == '\n';
        return *this;
    }
    bool operator==(const LineIterator& other) const { return at == other.at; }
    bool operator!=(const LineIterator& other) const { return at != other.at; }
};

/// A row as its file has it, with the line of each column.
struct Row {
    Json values;
    Place place;
    // lines[i] belongs to the i-th column of `values`; this works because ordered_json keeps
    // columns in the order in which they were inserted.
    std::vector<int> lines;
};

std::vector<Row> ReadRows(const std::string& file, Faults& faults) {
    std::string text = ReadFile(file);
    int line = 1;
    std::vector<Row> rows;
    Row row;
    auto collect = [&](int depth, Json::parse_event_t event, Json& parsed) {
        // The outer array is at depth 0, so its rows begin and end at depth 1 and their column
        // names come at depth 2; anything nested deeper is passed over.
        if (depth == 1 && event == Json::parse_event_t::object_start) row = {{}, {file, line}, {}};
        if (depth == 2 && event == Json::parse_event_t::key) row.lines.push_back(line);
        if (depth == 1 && event == Json::parse_event_t::object_end) {
            row.values = parsed;
            // A repeated name overwrites its value but still adds a line: {"a": 1, "a": 2} has one
            // value and two lines. Such a row would pair columns with the wrong lines, so it is
            // left out.
            if (row.values.size() == row.lines.size())
                rows.push_back(row);
            else
                faults.Add(row.place, "a column stands twice in this row");
        }
        return true;
    };
    try {
        const char* end = text.data() + text.size();
        Json whole =
            Json::parse(LineIterator{text.data(), &line}, LineIterator{end, &line}, collect, true, true);
        if (!whole.is_array() ||
            !std::all_of(whole.begin(), whole.end(), [](auto& r) { return r.is_object(); }))
            faults.Add({file, 0}, "this should be an array of rows");
    } catch (const Json::parse_error& error) {
        std::string what = error.what();
        faults.Add({file, line}, what.substr(what.rfind(": ") + 2));
    }
    return rows;
}

/// Builds the rows of one table.
class TableBuilder {
public:
    TableBuilder(const std::string& table, const TableForm& form, TableRowLists& lists, Faults& faults)
        : m_table(table), m_form(form), m_lists(lists), m_faults(faults) {}

    // Patterns are spread before the model is consulted, so a column set by "config_*" wins over
    // the model's. A row without "for" is added once, with no names for formulas.
    void Add(const Row& source) {
        Row row = Completed(Spread(source));
        if (!row.values.contains("for")) return AddOne(row, {});
        std::string loop = row.values["for"].is_string() ? row.values["for"] : "";
        char name[32];
        int from = 0, to = 0;
        // "n = 1-100" gives the name n and the bounds 1 and 100, both included. At most 31
        // characters fit into `name` beside the ending zero. A "for" that is no text has become an
        // empty one and fails here.
        if (std::sscanf(loop.c_str(), " %31[a-zA-Z_] = %d - %d", name, &from, &to) != 3 ||
            to - from > 1'000'000)
            return m_faults.Add(row.place, "'for' should be such as \"n = 1-100\"");
        m_hasFailed = false;
        for (int n = from; n <= to && !m_hasFailed; ++n)
            AddOne(row, {{name, n}});  // reports a wrong rule once
    }

    /// Once all rows are there.
    void NameParts() {
        constexpr std::string_view OPEN = "{all of ";
        for (auto& [row, column, place] : m_namesOfParts) {
            std::string text = m_lists[m_table][row][column];
            // The search starts anew after each replacement, so one text may name several parts.
            // If the keys of Summon are 1001 and 1002, "{all of Summon}" becomes "1001,1002"; an
            // unknown part is reported and becomes nothing.
            for (size_t open; (open = text.find(OPEN)) != std::string::npos;) {
                size_t close = std::min(text.find('}', open), text.size());
                std::string part = text.substr(open + OPEN.size(), close - open - OPEN.size());
                if (m_parts[part].empty()) Fault(place, column + ": no row is \"of\" " + part);
                text.replace(open, close + 1 - open, m_parts[part]);
            }
            m_lists[m_table][row][column] = text;
        }
    }

private:
    /// "config_*" stands for all columns that begin so and that the row does not name.
    Row Spread(const Row& row) const {
        Row spread{Json::object(), row.place, {}};
        size_t place = 0;
        for (auto& [name, value] : row.values.items()) {
            std::vector<std::string> columns;
            if (name.ends_with('*'))
                for (auto& [column, kind] : m_form.columns)
                    if (column.starts_with(name.substr(0, name.size() - 1)) && !row.values.contains(column))
                        columns.push_back(column);
            // A pattern that finds no column keeps its star, and AddOne then reports it as an
            // unknown column.
            if (columns.empty()) columns.push_back(name);
            for (auto& column : columns) spread.values[column] = value;
            spread.lines.insert(spread.lines.end(), columns.size(), row.lines[place++]);
        }
        return spread;
    }

    /// Adds what the row that this one is "like" says, and this one does not.
    Row Completed(Row row) {
        if (!row.values.contains("like")) return row;
        const Json& like = row.values["like"];
        std::string key = like.is_string() ? like.get<std::string>() : like.dump();
        auto model = m_keys.find(key);
        if (model == m_keys.end()) {
            Fault(row.place, "no row before this one has the key " + key);
            return row;
        }
        // The model is taken in its finished form: its formulas are already computed, and its
        // translated texts are keys, so both rows share one text. Its "of" is not passed on, as
        // AddOne leaves that out of the values.
        for (auto& [column, value] : m_lists[m_table][model->second.row].items())
            if (!row.values.contains(column)) {
                row.values[column] = value;
                row.lines.push_back(row.place.line);
            }
        return row;
    }

    // Builds one row and appends it. `names` is a copy for this row alone: in a loop it starts
    // with the loop's variable and takes in each numeric column once checked, so "atk": "=hp + 1"
    // works only when hp stands before it.
    void AddOne(const Row& row, Numbers names) {
        Json values = Json::object();
        std::vector<std::pair<std::string, Json>> texts;  // written in the row
        // Has to be read before the loop below fills `names`. Outside a "for" it is false, and a
        // text such as "=n" stays as it is written.
        bool isRule = !names.empty();
        size_t place = 0;
        for (auto& [name, value] : row.values.items()) {
            // The line is taken before any `continue`, or the lines of later columns would shift.
            Place at{row.place.file, row.lines[place++]};
            if (name == "for" || name == "of" || name == "like") continue;
            auto column = m_form.columns.find(name);
            if (column == m_form.columns.end()) {
                Fault(at, m_table + " has no column " + name);
                continue;
            }
            if (column->second.kind == TableColumn::TEXT && value.is_array()) {
                if (value.size() != 2 || !value[0].is_string() || !value[1].is_string())
                    Fault(at, name + " should be a text, or [\"English\", \"한국어\"]");
                else
                    texts.emplace_back(name, value);
                continue;
            }
            try {
                values[name] = isRule ? Computed(value, column->second, names) : value;
                Check(values[name], column->second);
                if (values[name].is_string() && values[name].get<std::string>().starts_with("{all of "))
                    m_namesOfParts.push_back({m_lists[m_table].size(), name, at});
                if (values[name].is_number()) names[name] = values[name];
            } catch (const std::exception& error) {
                Fault(at, name + ": " + error.what());
            }
        }
        std::string key = KeyOf(values, row.place);
        if (row.values.contains("of")) {
            std::string& part = m_parts[row.values["of"].is_string() ? row.values["of"] : ""];
            part += (part.empty() ? "" : ",") + key;
        }
        for (auto& [name, languages] : texts) {
            std::string ownKey = m_table + "_" + key + "_" + name;
            auto language = [&, &languages = languages](size_t which) {
                return isRule ? Computed(languages[which], {TableColumn::TEXT}, names) : languages[which];
            };
            Json korean = language(1), english = language(0);
            // In a loop, equal pairs of texts are stored once: when 100 rows are all named
            // "Floor", each refers to the key made by the first, and only that one adds to the
            // table of texts. Outside loops each text keeps its own key.
            std::string text =
                isRule ? m_textsOfRules.emplace(korean.dump() + english.dump(), ownKey).first->second
                       : ownKey;
            values[name] = text;
            if (text == ownKey)
                m_lists[TEXTS].push_back({{"StringKey", text}, {"Korean", korean}, {"English", english}});
        }
        m_lists[m_table].push_back(std::move(values));
    }

    // Computes the formulas in a value. With n = 7, "floor_{=n}" has its braces at 6 and 9 and
    // becomes "floor_7"; "=n" in a text column is first wrapped to "{=n}". Only a NUMBER column
    // keeps fractions: elsewhere results are rounded down, -2.5 to -3.
    Json Computed(const Json& value, const TableColumn& column, const Numbers& names) {
        if (!value.is_string()) return value;
        auto find = [&](const std::string& name) -> std::optional<double> {
            auto found = names.find(name);
            return found == names.end() ? std::nullopt : std::optional(found->second);
        };
        auto compute = [&](std::string_view formula) {
            // The seed comes from the row's index and a counter, not from a clock, so the same
            // rows in the same order get the same seeds.
            return Formula::Compute(formula, find,
                                    static_cast<unsigned>(m_lists[m_table].size() * 131 + ++m_seed));
        };
        std::string text = value;
        if (text.starts_with('=') && column.kind == TableColumn::NUMBER) return compute(text.substr(1));
        if (text.starts_with('=') && column.kind != TableColumn::TEXT)
            return static_cast<int64_t>(std::floor(compute(text.substr(1))));
        if (text.starts_with('=')) text = "{" + text + "}";
        for (size_t open; (open = text.find("{=")) != std::string::npos;) {
            size_t close = std::min(text.find('}', open), text.size());
            auto number = static_cast<int64_t>(std::floor(compute(text.substr(open + 2, close - open - 2))));
            text.replace(open, close + 1 - open, std::to_string(number));
        }
        return text;
    }

    // Throws on a mismatch, and AddOne adds the column's name and place. A WHOLE of one byte takes
    // -128 to 127, one of any other size -2147483648 to 2147483647.
    static void Check(const Json& value, const TableColumn& column) {
        switch (column.kind) {
            case TableColumn::WHOLE: {
                if (!value.is_number_integer()) throw std::runtime_error("this should be a whole number");
                int64_t largest = column.bytes == 1 ? 127 : std::numeric_limits<int>::max();
                int64_t number = value;
                if (number > largest || number < -largest - 1) throw std::runtime_error("this is too large");
                break;
            }
            case TableColumn::NUMBER:
                if (!value.is_number()) throw std::runtime_error("this should be a number");
                break;
            case TableColumn::FLAG:
                if (!value.is_boolean()) throw std::runtime_error("this should be true or false");
                break;
            case TableColumn::TEXT:
                if (!value.is_string()) throw std::runtime_error("this should be a text");
        }
    }

    /// The row's key as a text; reports one that was there before.
    std::string KeyOf(const Json& values, const Place& place) {
        // Rows of a table without a key are known by their index, and as they never enter m_keys,
        // no row can be "like" them.
        if (m_form.key.empty()) return std::to_string(m_lists[m_table].size());
        std::string key;
        // A column that was left out counts as its default: with the whole-number key columns area
        // and stage, a row that gives only area 3 has the key "3_0".
        for (auto& name : m_form.key) {
            if (!key.empty()) key += "_";
            if (!values.contains(name))
                key += m_form.columns.at(name).kind == TableColumn::TEXT ? "" : "0";
            else
                key += values[name].is_string() ? values[name].get<std::string>() : values[name].dump();
        }
        // Forbidden words are keys: "" is in every text, and "**" in those that are masked already.
        auto isReadable = [](unsigned char c) { return std::isalnum(c) || c >= 0x80; };
        if (std::none_of(key.begin(), key.end(), isReadable))
            Fault(place, "the key should have a letter or a digit");
        auto [first, isNew] = m_keys.emplace(key, Known{place, m_lists[m_table].size()});
        if (!isNew)
            Fault(place, "a row with the key " + key + " stands at " + Line(first->second.place, place));
        return key;
    }

    static std::string Line(const Place& place, const Place& seenFrom) {
        return place.file == seenFrom.file ? "line " + std::to_string(place.line) : place.Text();
    }

    void Fault(const Place& place, const std::string& message) {
        m_faults.Add(place, message);
        m_hasFailed = true;
    }

    std::string m_table;
    const TableForm& m_form;
    TableRowLists& m_lists;
    Faults& m_faults;
    struct Known {
        Place place;
        size_t row;
    };
    std::map<std::string, Known> m_keys;
    std::map<std::string, std::string> m_textsOfRules;  // their keys: what many rows say is kept once
    std::map<std::string, std::string> m_parts;         // the keys of their rows
    struct NameOfPart {
        size_t row;
        std::string column;
        Place place;
    };
    // Rows are held by index, as the list may move its rows while it grows.
    std::vector<NameOfPart> m_namesOfParts;
    unsigned m_seed = 0;
    bool m_hasFailed = false;
};

}  // namespace

TableRowLists ReadTables(const std::string& folder, const std::map<std::string, TableForm>& forms,
                         Faults& faults) {
    TableRowLists lists;
    // Builders live until every file is read, since keys and parts reach across all files of a
    // table.
    std::map<std::string, TableBuilder> builders;
    for (auto& file : FilesIn(folder, ".json")) {
        std::string name = std::filesystem::path(file).filename();
        name = name.substr(0, name.find('.'));
        auto form = forms.find(name);
        if (form == forms.end()) {
            faults.Add({file, 0}, "there is no table " + name);
            continue;
        }
        auto& builder = builders.try_emplace(name, name, form->second, lists, faults).first->second;
        for (auto& row : ReadRows(file, faults)) builder.Add(row);
    }
    for (auto& [name, builder] : builders) builder.NameParts();
    return lists;
}

}  // namespace Packing
