/*
 * Turns text into the value of a field, by the kind of the field, and returns an error text that
 * is empty on success. Two tables, kept by type, serve it: the names of enum values and the
 * finders of assets. Both must be filled before a text needs them. Lists come back to
 * SetFieldFromText for each element.
 */
#include "engine/objects/FieldText.h"

#include <map>

#include "engine/base/Color.h"
#include "engine/base/Numbers.h"
#include "engine/base/Split.h"
#include "engine/base/Utf.h"

namespace {

// Made at first use, because ENUM_NAMES adds to it from static initialisers.
std::map<std::type_index, std::vector<std::string>>& EnumNames() {
    static std::map<std::type_index, std::vector<std::string>> names;
    return names;
}
std::map<std::type_index, AssetFinder>& Finders() {
    static std::map<std::type_index, AssetFinder> finders;
    return finders;
}

// A number is taken as it stands, for enums too. Otherwise the place of the name in the list is
// the value: with SIMPLE, SLICED, TILED, the text `tiled` gives 2.
std::string SetNumber(const FieldType& type, void* field, std::string_view text) {
    int64_t value = 0;
    auto names = EnumNames().find(type.type);
    if (auto number = ParseInt(text)) {
        value = *number;
    } else if (names != EnumNames().end()) {
        auto isMeant = [wanted = Lower(text)](const std::string& name) { return Lower(name) == wanted; };
        auto found = std::find_if(names->second.begin(), names->second.end(), isMeant);
        if (found == names->second.end()) return "no such choice";
        value = found - names->second.begin();
    } else {
        return "not a whole number";
    }
    // Copies the lowest bytes of the value, as many as the field has. This needs a little-endian
    // machine, where they come first, and a field of at most eight bytes.
    std::memcpy(field, &value, type.size);
    return "";
}

// One number fills all components: `2` on three floats gives 2, 2, 2, while `1,2` is refused.
// Numbers are written as they are read, so after an error those before the bad one have already
// changed.
std::string SetVector(const FieldType& type, void* field, std::string_view text) {
    auto parts = Split(text, ',');
    size_t count = type.size / sizeof(float);
    if (parts.size() != count && parts.size() != 1) return std::to_string(count) + " numbers expected";
    for (size_t i = 0; i < count; ++i) {
        auto number = ParseFloat(parts[parts.size() == 1 ? 0 : i]);
        if (!number) return "not a number";
        static_cast<float*>(field)[i] = *number;
    }
    return "";
}

}  // namespace

// The result is only there so that a static initialiser can make the call. Names added later for
// the same type go on counting where the earlier ones ended.
bool AddEnumNames(std::type_index type, std::string_view names) {
    for (auto name : Split(names, ',')) EnumNames()[type].emplace_back(Trim(name));
    return true;
}
// Compares with case, unlike SetNumber. A type without names gets an empty list here and so
// answers none.
std::optional<int> EnumByName(std::type_index type, std::string_view name) {
    auto& names = EnumNames()[type];
    auto found = std::find(names.begin(), names.end(), name);
    if (found == names.end()) return {};
    return static_cast<int>(found - names.begin());
}

// A later finder for the same type replaces the earlier one.
void SetAssetFinder(std::type_index type, AssetFinder find) {
    Finders()[type] = std::move(find);
}

std::string SetFieldFromText(const FieldType& type, void* field, std::string_view text) {
    switch (type.kind) {
        case FieldType::BOOL:
            if (text != "true" && text != "false") return "neither true nor false";
            *static_cast<bool*>(field) = text == "true";
            return "";
        case FieldType::INT:
            return SetNumber(type, field, text);
        case FieldType::FLOAT: {
            auto number = ParseFloat(text);
            if (!number) return "not a number";
            // FLOAT stands for both widths; the size tells them apart.
            if (type.size == sizeof(double))
                *static_cast<double*>(field) = *number;
            else
                *static_cast<float*>(field) = *number;
            return "";
        }
        case FieldType::TEXT:
            *static_cast<std::string*>(field) = text;
            return "";
        case FieldType::VECTOR:
            return SetVector(type, field, text);
        case FieldType::COLOR: {
            auto color = Color::Parse(text);
            // A text that is no colour leaves the field as it was.
            if (color) *static_cast<Color*>(field) = *color;
            return color ? "" : "not a colour like #RRGGBB or #RRGGBBAA";
        }
        case FieldType::LIST: {
            auto parts = Split(text, ',');
            // The list gets its new length before any element is read. The first bad element ends
            // the work, with those before it already set.
            type.resize(field, parts.size());
            for (size_t i = 0; i < parts.size(); ++i)
                if (auto error = SetFieldFromText(*type.element, type.at(field, i), Trim(parts[i]));
                    !error.empty())
                    return error;
            return "";
        }
        case FieldType::ASSET: {
            // An empty text clears the field, and does so before the finder is looked up, so it
            // works for kinds without one too.
            if (text.empty()) return type.take(field, nullptr), "";
            auto finder = Finders().find(type.type);
            if (finder == Finders().end()) return "assets of this kind have no names";
            // The Ptr that the finder returns lives until the end of this expression, so it still
            // holds the asset while `take` gets the bare pointer.
            return type.take(field, finder->second(text).Get()) ? "" : "no such asset";
        }
        default:
            // Kinds without a case of their own can be written as text only if their type brings a
            // parser.
            if (type.parse) return type.parse(field, text) ? "" : "no such value";
            return "cannot be written as a text";
    }
}
