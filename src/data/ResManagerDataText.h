#pragma once
#include <string_view>

/// Finds the files of tables and stages in the bundles. Names ignore upper and lower case. What it returns is
/// valid until bundles change: read it at once.
namespace ResManagerDataText {

// Empty, with a line in the log, when there is no such file.
std::string_view GetDataResText(std::string_view name);
std::string_view GetDataResMessage(std::string_view name);  // tables of texts
std::string_view GetDataResStage(std::string_view name);    // maps of stages

/// Whose data the tables show: "kr", "jp", "tw" or "gl".
std::string_view GetReadRegion();

}  // namespace ResManagerDataText
