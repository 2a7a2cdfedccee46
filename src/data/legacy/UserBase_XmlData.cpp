/*
 * Turns records into XML and back by walking the field descriptions of their class, so a new type
 * needs no code of its own here. WriteRecord and WriteField call each other for nested records,
 * and ReadRecord and ReadField mirror them. A field that cannot be read throws, and
 * DeserializeInto turns that into a log line and false.
 */
#include "data/legacy/UserBase_XmlData.h"

#include <pugixml.hpp>
#include <sstream>

#include "engine/base/Describe.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/objects/FieldText.h"

namespace {

// The ampersand must stay first, because the other replacements contain one themselves.
constexpr std::pair<const char*, const char*> RESERVED[] = {
    {"&", "&amp;"}, {"\"", "&quot;"}, {"'", "&apos;"}, {"<", "&lt;"}, {">", "&gt;"}};

void Replace(std::string& text, std::string_view from, std::string_view to) {
    // The search goes on behind the inserted text; otherwise the "&" in "&amp;" would be found
    // again without end. So `from` must not be empty.
    for (size_t at = 0; (at = text.find(from, at)) != std::string::npos; at += to.size())
        text.replace(at, from.size(), to);
}

void WriteRecord(pugi::xml_node node, const Record& record);

void WriteField(pugi::xml_node node, const FieldType& type, void* field) {
    switch (type.kind) {
        case FieldType::BOOL:
            node.text().set(*static_cast<bool*>(field));
            break;
        case FieldType::INT: {
            // Copies only the bytes the field has, then shifts up and back down to spread its
            // sign. A one-byte -1 arrives as 255; shifting by 56 bits both ways makes it -1 again.
            int64_t number = 0;
            std::memcpy(&number, field, type.size);
            int unused = 64 - static_cast<int>(type.size) * 8;
            node.text().set(static_cast<long long>(number << unused >> unused));
            break;
        }
        case FieldType::FLOAT:
            if (type.size == 4)
                node.text().set(*static_cast<float*>(field));
            else
                node.text().set(*static_cast<double*>(field));
            break;
        case FieldType::TEXT:
            node.text().set(static_cast<std::string*>(field)->c_str());
            break;
        case FieldType::RECORD:
        case FieldType::POINTER:
            // An empty pointer leaves an element without children, which ReadField takes as
            // nothing to make.
            if (Record* record = type.record(field)) WriteRecord(node, *record);
            break;
        case FieldType::LIST:
            for (size_t i = 0; i < type.count(field); ++i)
                WriteField(node.append_child("item"), *type.element, type.at(field, i));
            break;
        default:
            break;
    }
}

void WriteRecord(pugi::xml_node node, const Record& record) {
    // The cast is needed because WriteField takes a plain pointer for every kind; it assigns
    // nothing through it.
    for (auto& field : record.Class().Fields())
        WriteField(node.append_child(field.name.c_str()), *field.type, const_cast<void*>(field.In(record)));
}

void ReadRecord(const pugi::xml_node& node, Record& record);

void ReadField(const pugi::xml_node& node, const FieldType& type, void* field) {
    if (type.kind == FieldType::RECORD || type.kind == FieldType::POINTER) {
        // The record is made only if the element has content; otherwise the field keeps what it
        // had.
        if (Record* record = node.first_child() && type.make ? type.make(field) : nullptr)
            ReadRecord(node, *record);
    } else if (type.kind == FieldType::LIST) {
        // Empties the list first, so that entries already in the record do not mix with those
        // read.
        type.resize(field, 0);
        for (auto& item : node.children("item")) {
            type.resize(field, type.count(field) + 1);
            // The address is asked for after each resize, since growing a list may move its
            // elements.
            ReadField(item, *type.element, type.at(field, type.count(field) - 1));
        }
    } else if (std::string fault = SetFieldFromText(type, field, node.text().get()); !fault.empty()) {
        // Names the element at fault and stops the whole read; DeserializeInto catches it.
        throw std::runtime_error(std::string(node.name()) + ": " + fault);
    }
}

// Goes by the fields of the class, not by the document: the order of elements does not matter,
// unknown ones are passed over, and a field without an element keeps its value.
void ReadRecord(const pugi::xml_node& node, Record& record) {
    for (auto& field : record.Class().Fields())
        if (auto child = node.child(field.name.c_str())) ReadField(child, *field.type, field.In(record));
}

}  // namespace

namespace UserBase_XmlData {

std::string SerializeObject(const Record& record) {
    pugi::xml_document document;
    WriteRecord(document.append_child(record.Class().Name().c_str()), record);
    std::ostringstream text;
    // Leaves out the declaration, because XmlSerializeObject puts its own in front.
    document.save(text, "  ", pugi::format_default | pugi::format_no_declaration);
    return text.str();
}

std::string XmlSerializeObject(const Record& record, bool isUtf8Bom) {
    std::string text = SerializeObject(record);
    // Affects the contents of fields too, so "hi" in double quotes is written as 'hi'. The
    // declaration is added afterwards and keeps its double quotes.
    Replace(text, "\"", "'");
    return (isUtf8Bom ? "\xEF\xBB\xBF" : "") + ("<?xml version=\"1.0\" encoding=\"UTF-8\"?>\n" + text);
}

// After a failure the record may be partly filled, which is why DeserializeObject returns a fresh
// one then. The name of the root element is not compared with the class.
bool DeserializeInto(Record& record, std::string_view text) {
    pugi::xml_document document;
    std::string fault;
    try {
        auto result = document.load_buffer(text.data(), text.size());
        if (result && document.document_element()) {
            ReadRecord(document.document_element(), record);
            return true;
        }
        fault = result.description();
    } catch (const std::exception& error) {
        fault = error.what();
    }
    Log::Warning(Format("*** Error DeserializeObject -> type={0}, Err->{1}", record.Class().Name(), fault));
    return false;
}

bool IsXml(std::string_view strRespose, std::string_view method) {
    // Looks at the first character alone, so leading blanks or a byte order mark count as no XML.
    if (strRespose.starts_with('<')) return true;
    Log::Warning(strRespose.empty() ? Format("*** Error XmlResponse #2 method={0}, strRespose=null", method)
                                    : Format("*** Error XmlResponse #3 strRespose={0}", strRespose));
    return false;
}

std::string XmlWrite_String_Replace(std::string text) {
    for (auto& [character, name] : RESERVED) Replace(text, character, name);
    return text;
}

std::string XmlRead_String_Replace(std::string text) {
    // Runs backwards so that the ampersand comes last: "&amp;lt;" becomes "&lt;" and not "<".
    for (size_t i = std::size(RESERVED); i-- > 0;) Replace(text, RESERVED[i].second, RESERVED[i].first);
    return text;
}

}  // namespace UserBase_XmlData
