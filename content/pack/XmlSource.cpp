/*
 * Loads XML and turns offsets in its text, of nodes or of syntax errors, into lines by counting
 * the newlines before them.
 */
#include "content/pack/XmlSource.h"

#include "content/pack/Files.h"

namespace Packing {

static Place PlaceAt(const XmlSource& source, std::ptrdiff_t offset) {
    auto end = source.text.begin() + std::clamp<std::ptrdiff_t>(offset, 0, std::ssize(source.text));
    return {source.file, 1 + static_cast<int>(std::count(source.text.begin(), end, '\n'))};
}

Place XmlSource::PlaceOf(const pugi::xml_node& node) const {
    return PlaceAt(*this, node.offset_debug());
}

std::unique_ptr<XmlSource> ReadXml(const std::string& file, Faults& faults) {
    auto source = std::make_unique<XmlSource>();
    source->file = file;
    source->text = ReadFile(file);
    auto result = source->document.load_buffer(source->text.data(), source->text.size());
    if (result) return source;
    faults.Add(PlaceAt(*source, result.offset), result.description());
    return nullptr;
}

}  // namespace Packing
