#pragma once
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

/// An element of a scene file, with the pieces of the kit put in.
struct SceneElement {
    struct Attribute {
        std::string name, value;
    };
    std::string tag;
    std::vector<Attribute> attributes;
    std::vector<SceneElement> children;
    std::shared_ptr<const std::string> file;
    int line = 0;

    const std::string* Find(std::string_view attribute) const;
    std::string Take(std::string_view attribute);  // its value, and takes it off; empty when there is none
    void Set(std::string_view attribute, std::string_view value);
    /// One line in the log, with file and line.
    void Complain(const std::string& what) const;
};

/// Reads scene files, templates and pieces of the kit as texts, and keeps what it has read.
class SceneTexts {
public:
    struct Source {
        std::string file;  // as log lines name it
        std::string text;
    };
    /// Answers "scenes/ZiVuriPopup_Language", "templates/Prefabs/UIToastMsg", "kit/GoldButton".
    using Finder = std::function<std::optional<Source>(std::string_view path)>;
    static void SetSource(Finder find);
    static void Add(std::string_view path, const Source& source);  // a file that tests write, until `Forget`
    static void Forget();                                          // reads every file anew

    static bool Has(std::string_view path);

    /// The root element of that file; none, with a line in the log, when it is missing or not well-formed.
    static std::shared_ptr<const SceneElement> Read(std::string_view path);
};
