#pragma once
#include <glm/vec4.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/Texture.h"

class Fingerprint;
struct Color;

/// How something is drawn: a shader by name, and values for the names that the shader knows.
/// Everybody who uses it shares it; who wants a change for himself alone makes a `Copy` first.
///
/// For screens: "ui", "grey" and "solid" (plain colour in the shape of the texture); for the board view:
/// "board", "figure" and "outline". `shaders/` says which names each of them knows.
class Material : public Counted {
public:
    enum class Blend {
        NORMAL,
        ADD,
        MULTIPLY,
        LIGHT,  // middle grey changes nothing, darker is shade and lighter sun
    };

    explicit Material(std::string_view shader = "ui") : m_shader(shader) {}

    /// The one that everybody gets who names just a shader, as scene files do; empty for an unknown name.
    static Ptr<Material> Shared(std::string_view shader);

    const std::string& Shader() const { return m_shader; }
    void SetShader(std::string_view shader) { m_shader = shader; }
    Blend BlendMode() const { return m_blend; }
    void SetBlend(Blend blend) { m_blend = blend; }

    // What was never set reads as 0, as white, or as no texture.
    float GetFloat(std::string_view name) const;
    void SetFloat(std::string_view name, float value);
    Color GetColor(std::string_view name) const;
    void SetColor(std::string_view name, const Color& color);
    glm::vec4 GetVector(std::string_view name) const;
    void SetVector(std::string_view name, const glm::vec4& value);
    Ptr<Texture> GetTexture(std::string_view name) const;
    void SetTexture(std::string_view name, Ptr<Texture> texture);

    Ptr<Material> Copy() const { return New<Material>(*this); }

    /// For the renderer: the value under this name, or null.
    const glm::vec4* Find(std::string_view name) const;
    void AddTo(Fingerprint& print) const;  // all that decides how it looks

private:
    struct Value {
        std::string name;
        glm::vec4 value;
        Ptr<Texture> texture;
    };
    const Value* Get(std::string_view name) const;
    Value& Make(std::string_view name);

    std::string m_shader;
    Blend m_blend = Blend::NORMAL;
    std::vector<Value> m_values;  // a handful
};
