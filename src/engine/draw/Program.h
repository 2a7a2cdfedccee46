#pragma once
// Only for the .cpp files of this folder.
#include <glm/mat4x4.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/Gl.h"

class Material;
struct Clip;

/// A compiled shader: for canvases, with or without a clip, or for meshes.
class Program {
public:
    enum Kind { CANVAS, CLIPPED, MESH };

    /// An unknown name gives "ui", and one line in the log.
    static Program& Find(std::string_view shader, Kind kind);

    void Use(const glm::mat4& matrix);
    void SetMaterial(const Material* material);  // null: nothing set
    void SetClip(const Clip& clip);
    void SetAmbient(const glm::vec4& color);

private:
    struct Value {
        std::string name;
        GLint place;
        GLenum type;
        glm::vec4 last;  // what the program has now
    };
    void Build(const char* shade, Kind kind);

    GLuint m_program = 0;
    GLint m_matrix = -1;
    GLint m_clip = -1;
    GLint m_softness = -1;
    GLint m_ambient = -1;
    std::vector<Value> m_values;
};
