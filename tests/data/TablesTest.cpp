/*
 * Sets up and clears the small client that the table tests share, finds a table's file name by its
 * class, and counts log lines.
 */
#include "tests/data/TablesTest.h"

#include "data/TableClass.h"
#include "engine/base/Checksum.h"

TablesTest::TablesTest() {
    Clock::UseTestClock();
    UtilFunction::SetUserDebugCode(UtilFunction::DebugCode_Log);
    m_tables = Object::Make("Tables");
}

TablesTest::~TablesTest() {
    // Objects end before the static values are reset, since they may still use those while they
    // end. The log listener, a member, still lives here.
    Lifecycle::EndAll();
    StaticBase::ResetAll();
}

std::string TablesTest::TableName(std::type_index type) {
    for (auto* table : TableClass::All())
        if (table->type == type) return table->name;
    throw std::logic_error("no TABLE for this class");
}

std::string TablesTest::Pack(std::string_view json) {
    return Deflate(json);
}

void TablesTest::SetFile(const std::string& table, const std::string& bytes) {
    m_files.Set(table, bytes);
}

int TablesTest::Count(std::string_view part) const {
    // Counts lines, not places: a line that holds the part twice counts once.
    return static_cast<int>(std::count_if(m_log.begin(), m_log.end(),
                                          [&](auto& line) { return line.find(part) != std::string::npos; }));
}
