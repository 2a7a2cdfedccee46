#pragma once
#include <string>
#include <vector>

#include "engine/base/Ptr.h"

class Bundle;

/// The bundles that the client plays with: at first those beside the program, then what the start-up has
/// downloaded in their place.
namespace Content {

/// Where they lie beside the program: build/content.
std::string Folder();

/// Makes all of them known: pictures, scenes, tables, sounds. False, with a line in the log, when there are
/// none.
bool OpenBundles(const std::string& folder = Folder());
/// And makes the tables, for those who do without the start-up.
bool Open(const std::string& folder = Folder());

/// In place of the one of that name. What is on the screen keeps the old pictures.
void Use(const std::string& name, const Ptr<Bundle>& bundle);
void Close(const std::string& name);
std::vector<std::string> Names();  // of those that are open

}  // namespace Content
