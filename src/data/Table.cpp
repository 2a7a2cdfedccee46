/*
 * Loads a table on demand and finds its rows by key. Questions pass through DicResource, which
 * calls Init_Dictionary when there are no rows; that reads the packed file for the region, indexes
 * the rows and calls OnLoaded. Each reading puts a new set of rows in place of the old one, so a
 * holder of the old set keeps it unchanged.
 */
#include "data/Table.h"

#include "data/LoadedBundles.h"
#include "data/ResManagerDataText.h"
#include "data/TableReader.h"
#include "engine/base/Format.h"
#include "engine/objects/Scenes.h"
#include "framework/Logging.h"
#include "framework/UtilEventManager.h"

COMPONENT(TableBase, Component);

void TableBase::OnCreate() {
    // Comes first, since the warning below and each later reading take the name and settings from
    // it.
    m_class = &TableClass::Of(*this);
    if (auto live = Live(); live && live != this) {
        UtilFunction::LogWarning("***Warning , name=" + m_class->name + ",  Same Create.");
        GetObject().Destroy();
        return;
    }
    SetLive(this);
}

TableBase* TableBase::FindLive(std::type_index type) {
    for (auto& root : Scenes::Roots())
        for (auto& table : root->FindAllIn<TableBase>())
            if (typeid(*table) == type) return table.Get();
    return nullptr;
}

const Ptr<const TableRows>& TableBase::DicResource() {
    // Without the version, each question to a table whose file is missing would try to read it and
    // log again.
    if (m_rows->All().empty() && m_failedAt != LoadedBundles::Version()) Init_Dictionary();
    return m_rows;
}

int TableBase::GetCount() {
    return DicResource()->Count();
}

void TableBase::Init_Dictionary() {
    // The flag keeps a table that is read several times from adding its handler twice.
    if (m_class->followsLanguage && !m_isEventChangeLanguage) {
        m_isEventChangeLanguage = true;
        UtilEventManager::changeLoadMessage.Add(this, &TableBase::HandleEventManagerChangeLanguage);
    }
    TableReader reader(*m_class);
    auto rows = ReadRows(reader);
    auto key = reader.Key();
    // Must be set before OnLoaded, which may ask for the rows: if they are empty, DicResource
    // would otherwise start another reading from within this one.
    m_failedAt = LoadedBundles::Version();
    m_rows = New<TableRows>();
    // Without all of its key columns the rows cannot be indexed, and the table stays empty.
    if (!rows.empty() && !key.empty() && key.size() == m_class->key.size())
        m_rows = Index(std::move(rows), key);
    OnLoaded();
}

std::string_view TableBase::File() const {
    std::string file = m_class->name + "_za";
    return m_class->holdsTexts ? ResManagerDataText::GetDataResMessage(file)
                               : ResManagerDataText::GetDataResText(file);
}

std::vector<TableRows::Row> TableBase::ReadRows(TableReader& reader) const {
    auto packed = File();
    if (!packed.empty()) return reader.Read(packed, ResManagerDataText::GetReadRegion());
    UtilFunction::LogError("*** Warning LoadResourcesData #1, name=" + m_class->name +
                           ", textAsset is null #1 filename=" + m_class->name);
    return {};
}

Ptr<const TableRows> TableBase::Index(std::vector<TableRows::Row> rows,
                                      std::span<const KeyColumn> key) const {
    return Ptr<const TableRows>(
        new TableRows(std::move(rows), key, m_class->isGrouped, [&](int place, const TableRow& row) {
            std::vector<KeyPart> parts;
            for (KeyColumn column : key) parts.push_back(column.Of(row));
            UtilFunction::LogError(
                Format("*** Error {0} duplicate [{1}] IndexKey={2}", m_class->name, place,
                       KeyText(parts, m_class->isGrouped ? "{0} subIndex ={1}" : m_class->keyForm)));
        }));
}

/// Drops the rows before any screen hears of the new language: whoever asks next, in whatever order, finds
/// them in it.
void TableBase::HandleEventManagerChangeLanguage(const std::string&, const List&) {
    // A table without rows has nothing to drop, and one that failed keeps its mark, so a new
    // language alone does not make it try again.
    if (m_rows->All().empty()) return;
    m_rows = New<TableRows>();
    // Versions start at 0 and grow, so -1 matches none and the next question reads the file.
    m_failedAt = -1;
}

const TableRow* TableBase::FindRow(TableRows::Key key) {
    auto& rows = DicResource();  // also for a key that names nothing: so the start-up loads its tables
    const KeyPart& last = key.back();
    // Keys that stand for "none" end here without a log line: a single empty text, or a last
    // number below 1 where the table counts from one. An empty last text in a longer key is still
    // looked up.
    if (last.isText ? key.size() == 1 && last.text.empty() : m_class->isFromOne && last.number <= 0)
        return nullptr;
    if (const TableRow* row = rows->Find(key)) return row;
    if (m_class->isGrouped) key = key.first(1);  // as the count is that of first keys
    UtilFunction::LogWarning(Format("*** Error {0} GetResource [{1}] Count[{2}]", m_class->name,
                                    KeyText(key, m_class->keyForm), rows->Count()));
    return nullptr;
}

/// As log lines show it.
std::string TableBase::KeyText(TableRows::Key key, std::string_view form) {
    std::vector<FormatValue> values;
    for (const KeyPart& part : key) {
        if (part.isText)
            values.emplace_back(part.text);
        else
            values.emplace_back(part.number);
    }
    // Used when the table has no form of its own: 12 and 3 give 12_3. A key of more than three
    // parts needs its own form, as the list ends there.
    constexpr std::string_view PLAIN[] = {"{0}", "{0}_{1}", "{0}_{1}_{2}"};
    return Format(form.empty() ? PLAIN[key.size() - 1] : form, std::span<const FormatValue>(values));
}
