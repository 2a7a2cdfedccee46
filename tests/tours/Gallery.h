#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <vector>

#include "engine/draw/Picture.h"
#include "engine/objects/Object.h"

/// The pictures of one tour: FOLDER/<tour>/01-<name>.png …, and the same at half the size on
/// FOLDER/<tour>.png, in rows of three; after twelve a further sheet begins. `./run --gallery` asks for them
/// through the environment.
class Gallery {
public:
    static std::optional<Gallery> IfAsked(const std::string& tour);

    glm::vec2 WindowSize() const { return m_size; }
    void Add(const std::string& name, const Picture& picture);
    void WriteSheets() const;

private:
    std::filesystem::path m_folder;
    glm::vec2 m_size{1138, 640};
    std::vector<Picture> m_halves;
};
