/*
 * Reads scene files into trees of elements and keeps the trees by path. A read takes a tree from
 * the shared store or else asks the finder for the text, parses the XML and, outside the kit,
 * replaces each `use` element by a copy of its piece. Pieces are stored as written, since their
 * parameters are known only where they are used, and expanding one reads others through the same
 * store. Of the scenes read, the last 16 are kept; whoever still holds a dropped tree keeps it
 * alive through its shared pointer.
 */
#include "engine/objects/SceneText.h"

#include <deque>
#include <pugixml.hpp>

#include "engine/base/Log.h"
#include "engine/base/Static.h"

namespace {

constexpr int DEEPEST_KIT = 20;  // a piece that uses itself ends here

struct Read {
    SceneTexts::Finder find;
    // An entry may be null: the file was found but could not be parsed, and further reads return
    // null without trying again. `std::less<>` allows a search by string_view.
    std::map<std::string, std::shared_ptr<const SceneElement>, std::less<>> elements;
    std::deque<std::string> scenes;  // among them, the oldest first
};
Static<Read> s_read;

/// With the kit put in, all scenes together would take 40 MB.
void KeepLastScenes(std::string_view path) {
    constexpr size_t KEPT = 16;
    // Called only when the path is not in the store, so age counts from the reading, not from the
    // last use.
    s_read->scenes.emplace_back(path);
    if (s_read->scenes.size() <= KEPT) return;
    s_read->elements.erase(s_read->scenes.front());
    s_read->scenes.pop_front();
}

/// Turns XML into elements and puts pieces of the kit in where they are used.
class SceneReader {
public:
    SceneReader(const SceneTexts::Source& source)
        : m_text(source.text), m_file(std::make_shared<std::string>(source.file)) {}

    std::shared_ptr<const SceneElement> Read() {
        pugi::xml_document document;
        auto result = document.load_buffer(m_text.data(), m_text.size());
        if (!result || !document.document_element()) {
            Log::Error(*m_file + ":" + std::to_string(LineAt(result.offset)) + ": " +
                       (result ? "the file is empty" : result.description()));
            return nullptr;
        }
        return std::make_shared<SceneElement>(Convert(document.document_element()));
    }

private:
    SceneElement Convert(const pugi::xml_node& node) {
        SceneElement element;
        element.tag = node.name();
        element.file = m_file;
        element.line = LineAt(node.offset_debug());
        for (auto& attribute : node.attributes())
            element.attributes.push_back({attribute.name(), attribute.value()});
        for (auto& child : node.children())
            if (child.type() == pugi::node_element) element.children.push_back(Convert(child));
        return element;
    }

    int LineAt(ptrdiff_t offset) {  // asked in rising order
        auto end = std::min(static_cast<size_t>(std::max<ptrdiff_t>(offset, 0)), m_text.size());
        if (end < m_counted) m_counted = 0, m_line = 1;
        for (; m_counted < end; ++m_counted) m_line += m_text[m_counted] == '\n';
        return m_line;
    }

    const std::string& m_text;
    std::shared_ptr<const std::string> m_file;
    size_t m_counted = 0;
    int m_line = 1;
};

/// Writes the values of a kit's parameters where "$name" stands.
std::string FillIn(const std::string& text, const SceneElement& parameters) {
    if (text.find('$') == std::string::npos) return text;
    std::string filled;
    // "Buy $item!" with item="Gold" becomes "Buy Gold!": the name runs up to the first character
    // that is no letter, digit or underscore. An unknown name stays as written with its "$", and
    // inserted values are not searched again.
    for (size_t i = 0; i < text.size();) {
        size_t end = i + 1;
        while (end < text.size() && (std::isalnum(static_cast<unsigned char>(text[end])) || text[end] == '_'))
            ++end;
        const std::string* value =
            text[i] == '$' ? parameters.Find(text.substr(i + 1, end - i - 1)) : nullptr;
        if (value)
            filled += *value;
        else
            filled += text[i], end = i + 1;
        i = end;
    }
    return filled;
}

void FillIn(SceneElement& element, const SceneElement& parameters) {
    for (auto& attribute : element.attributes) attribute.value = FillIn(attribute.value, parameters);
    for (auto& child : element.children) FillIn(child, parameters);
}

SceneElement* FindSlot(SceneElement& element) {
    // The first marked element in file order is the slot; its mark is taken off, so that
    // SceneBuilder does not look for a field called slot.
    if (!element.Take("slot").empty()) return &element;
    for (auto& child : element.children)
        if (SceneElement* slot = FindSlot(child)) return slot;
    return nullptr;
}

SceneElement* FindPart(SceneElement& element, std::string_view name) {
    for (auto& child : element.children) {
        if (auto* own = child.Find("name"); own && *own == name) return &child;
        if (SceneElement* part = FindPart(child, name)) return part;
    }
    return nullptr;
}

/// `Amount.field="m_Price"` sets `field` on the first element below the piece that is called Amount.
void SetOnPart(SceneElement& piece, const SceneElement::Attribute& attribute) {
    size_t dot = attribute.name.find('.');
    std::string name = attribute.name.substr(0, dot);
    if (SceneElement* part = FindPart(piece, name))
        part->Set(attribute.name.substr(dot + 1), attribute.value);
    else
        piece.Complain("the piece has no part called " + name);
}

void PutKitIn(SceneElement& element, int depth);

/// What `<use kit="GoldButton" text="Yes" click="OnYes"/>` stands for: the piece with its parameters filled
/// in. What is no parameter is set on the piece's root, and children go into its slot; those that say
/// `slot="false"`, such as a tween that moves all of it, into its root.
void UsePiece(SceneElement& use, int depth) {
    std::string name = use.Take("kit");
    auto kit = SceneTexts::Read("kit/" + name);
    // Depth is 0 for a `use` in the scene itself and one more inside each piece, so a piece within
    // itself is put in up to depth 20 and stops at 21.
    if (!kit || kit->children.size() != 1 || depth > DEEPEST_KIT) {
        use.Complain(!kit ? "no piece of the kit is called " + name
                          : "the piece " + name + " is not one element");
        use.tag = "object";
        return;
    }
    // The root of the kit file lists the parameters with their defaults, and its one child is the
    // piece. Both are copied, as the stored tree serves other uses, too.
    SceneElement parameters = *kit;
    SceneElement piece = kit->children[0];
    std::vector<SceneElement::Attribute> own, ofParts;
    for (auto& attribute : use.attributes) {
        if (kit->Find(attribute.name))
            parameters.Set(attribute.name, attribute.value);
        else if (attribute.name.find('.') != std::string::npos)
            ofParts.push_back(attribute);
        else
            own.push_back(attribute);
    }
    // Done before the attributes of the `use` are set, so a "$" in those stays as it is.
    FillIn(piece, parameters);
    for (auto& attribute : own) piece.Set(attribute.name, attribute.value);
    // Without a name SceneBuilder would call the object after the piece's tag.
    if (!piece.Find("name")) piece.Set("name", name);

    SceneElement* slot = FindSlot(piece);
    // Collected here and added after the loop: adding to the root's children may move them, and
    // `slot` may point at one of them or below.
    std::vector<SceneElement> ofRoot;
    for (auto& child : use.children) {
        auto* place = child.Find("slot");
        bool isOfRoot = !slot || (place && *place == "false");
        if (isOfRoot) child.Take("slot");
        (isOfRoot ? ofRoot : slot->children).push_back(child);
    }
    piece.children.insert(piece.children.end(), ofRoot.begin(), ofRoot.end());
    use = std::move(piece);
    // Comes after FillIn, so that a `use` inside the piece already has the values handed down to
    // it; children given by the outer `use` are expanded here as well.
    PutKitIn(use, depth + 1);
    // Comes last, so that parts of nested pieces can be named, too.
    for (auto& attribute : ofParts) SetOnPart(use, attribute);
}

void PutKitIn(SceneElement& element, int depth) {
    if (element.tag == "use") return UsePiece(element, depth);
    for (auto& child : element.children) PutKitIn(child, depth);
}

}  // namespace

const std::string* SceneElement::Find(std::string_view attribute) const {
    for (auto& a : attributes)
        if (a.name == attribute) return &a.value;
    return nullptr;
}

// An absent attribute and an empty one both give an empty string.
std::string SceneElement::Take(std::string_view attribute) {
    for (auto it = attributes.begin(); it != attributes.end(); ++it) {
        if (it->name != attribute) continue;
        std::string value = std::move(it->value);
        attributes.erase(it);
        return value;
    }
    return "";
}

void SceneElement::Set(std::string_view attribute, std::string_view value) {
    for (auto& a : attributes) {
        if (a.name != attribute) continue;
        a.value = value;
        return;
    }
    attributes.push_back({std::string(attribute), std::string(value)});
}

void SceneElement::Complain(const std::string& what) const {
    Log::Error((file ? *file : "") + ":" + std::to_string(line) + ": " + what);
}

void SceneTexts::SetSource(Finder find) {
    s_read->find = std::move(find);
    Forget();
}

void SceneTexts::Forget() {
    s_read->elements.clear();
    s_read->scenes.clear();
}

bool SceneTexts::Has(std::string_view path) {
    // True also for a stored file that could not be parsed, so Read may still return null.
    return s_read->elements.contains(path) || (s_read->find && s_read->find(path));
}

std::shared_ptr<const SceneElement> SceneTexts::Read(std::string_view path) {
    auto& elements = s_read->elements;
    if (auto found = elements.find(path); found != elements.end()) return found->second;
    auto source = s_read->find ? s_read->find(path) : std::nullopt;
    if (!source) {
        Log::Error("there is no scene file " + std::string(path));
        return nullptr;
    }
    if (path.starts_with("scenes/")) KeepLastScenes(path);
    Add(path, *source);
    // Add makes an entry even when parsing fails, so this search finds one.
    return elements.find(path)->second;
}

void SceneTexts::Add(std::string_view path, const Source& source) {
    std::shared_ptr<const SceneElement> root = SceneReader(source).Read();
    if (root && !path.starts_with("kit/")) {
        auto whole = std::make_shared<SceneElement>(*root);
        PutKitIn(*whole, 0);
        root = whole;
    }
    s_read->elements[std::string(path)] = root;
}
