#pragma once
#include <memory>
#include <pugixml.hpp>
#include <string>

#include "content/pack/Faults.h"

namespace Packing {

/// An XML file of the content, with its text for the lines of its nodes.
struct XmlSource {
    std::string file;
    std::string text;
    pugi::xml_document document;

    Place PlaceOf(const pugi::xml_node& node) const;
};

/// Empty, with the line in `faults`, when the file is no whole XML.
std::unique_ptr<XmlSource> ReadXml(const std::string& file, Faults& faults);

}  // namespace Packing
