#pragma once
#include <string>

/// The bundles that the client starts with.
namespace Content {

/// Where they lie beside the program: build/content.
std::string Folder();

/// Makes all of them known: pictures, scenes, tables, sounds. False, with a line in the log, when there are
/// none.
bool Open(const std::string& folder = Folder());

}  // namespace Content
