#pragma once
#include <map>
#include <string>

/// What the content holds for tables, as a test gives it.
class TableFiles {
public:
    /// The packed file of a table from now on; without bytes it has none.
    void Set(const std::string& table, const std::string& bytes);

private:
    std::map<std::string, std::string> m_files;
};

/// The rows of `DataMain_Config` for these values, in JSON.
std::string TuningRows(const std::map<std::string, double>& values);
