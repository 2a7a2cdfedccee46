#pragma once
#include <string>
#include <vector>

#include "content/pack/Image.h"

namespace Packing {

class SourceLine;
struct Workbench;

/// The files of the art package, and what stands in their place where nobody has installed it.
namespace Art {

/// The file that `line` names, in the first of the package's `folders` that has it. Reports a missing one and
/// gives an empty path. Ask only when there is a package.
/// Its releases differ: a picture may be a WebP in some, and `{one,another}` in a name stands for two places
/// where it may lie.
std::string Find(const Workbench& bench, const SourceLine& line, const std::vector<std::string>& folders,
                 const std::string& file);

/// A coloured field with the initials of `name`; the same name always looks the same.
Image Emblem(const std::string& name, int width, int height);

/// A WAV file with nothing to hear.
std::string Silence();

}  // namespace Art

}  // namespace Packing
