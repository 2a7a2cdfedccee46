#pragma once
#include <gtest/gtest.h>

#include "data/Table.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/Object.h"
#include "framework/Logging.h"
#include "tests/LogListener.h"
#include "tests/data/TableFiles.h"

/// A client with only the tables that a test gives it, and the lines that it wrote to the log.
///
///     auto& heroes = Table<DataHero_HeroBase>(R"([{"id": 5, "type": 1}])");
class TablesTest : public testing::Test {
protected:
    TablesTest();
    ~TablesTest() override;

    /// The table with these rows.
    template <class T>
    T& Table(std::string_view json) {
        SetFile(TableName(typeid(T)), Pack(json));
        return Table<T>();
    }
    template <class T>
    T& Table() {
        if (!T::Instance()) m_tables->Add<T>();
        return *T::Instance();
    }

    static std::string Pack(std::string_view json);
    /// What the content holds for a table from now on; without bytes it has no such file.
    void SetFile(const std::string& table, const std::string& bytes);

    int Count(std::string_view part) const;  // log lines that hold it

    std::vector<std::string> m_log;

private:
    static std::string TableName(std::type_index type);

    Ref<Object> m_tables;
    TableFiles m_files;
    LogListener m_logListener{m_log, Log::Level::WARNING};
};
