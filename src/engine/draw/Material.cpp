/*
 * Keeps a material's values in a short list that is searched by name. Getters go through `Get` and
 * supply a default where nothing is found; setters go through `Make`, which adds the name at its
 * first use. Floats, colours and vectors share one vec4 for each name, with a texture beside it.
 */
#include "engine/draw/Material.h"

#include "engine/base/Color.h"
#include "engine/base/Static.h"
#include "engine/draw/Fingerprint.h"
#include "engine/draw/shaders/Shader.h"
#include "engine/objects/FieldText.h"

namespace {

Static<std::map<std::string, Ptr<Material>, std::less<>>> s_shared;

// Only the initialiser matters: it registers `Shared` as the finder while the program's statics
// are set up.
const bool s_isFoundForScenes = [] {
    SetAssetFinder(typeid(Ptr<Material>), &Material::Shared);
    return true;
}();

}  // namespace

Ptr<Material> Material::Shared(std::string_view shader) {
    // Checked before the map is touched, so an unknown name leaves no empty entry behind.
    if (!FindShader(shader)) return {};
    auto& material = (*s_shared)[std::string(shader)];
    if (!material) material = New<Material>(shader);
    return material;
}

const Material::Value* Material::Get(std::string_view name) const {
    for (auto& value : m_values)
        if (value.name == name) return &value;
    return nullptr;
}

Material::Value& Material::Make(std::string_view name) {
    if (auto* value = Get(name)) return const_cast<Value&>(*value);
    // A new entry may move the others, so the reference holds only until the next `Make`.
    return m_values.emplace_back(Value{std::string(name), glm::vec4(0), {}});
}

const glm::vec4* Material::Find(std::string_view name) const {
    auto* value = Get(name);
    return value ? &value->value : nullptr;
}

float Material::GetFloat(std::string_view name) const {
    auto* value = Find(name);
    return value ? value->x : 0;
}

void Material::SetFloat(std::string_view name, float value) {
    Make(name).value = glm::vec4(value, 0, 0, 0);
}

Color Material::GetColor(std::string_view name) const {
    auto* value = Find(name);
    return value ? Color{value->r, value->g, value->b, value->a} : Color{};
}

void Material::SetColor(std::string_view name, const Color& color) {
    Make(name).value = {color.r, color.g, color.b, color.a};
}

glm::vec4 Material::GetVector(std::string_view name) const {
    auto* value = Find(name);
    return value ? *value : glm::vec4(0);
}

void Material::SetVector(std::string_view name, const glm::vec4& value) {
    Make(name).value = value;
}

Ptr<Texture> Material::GetTexture(std::string_view name) const {
    auto* value = Get(name);
    return value ? value->texture : nullptr;
}

void Material::SetTexture(std::string_view name, Ptr<Texture> texture) {
    Make(name).texture = std::move(texture);
}

void Material::AddTo(Fingerprint& print) const {
    // The characters, not the string object, whose bytes would include an address. Textures below
    // count by address, not by their pixels.
    print.AddBytes(m_shader.data(), m_shader.size());
    print.Add(m_blend);
    for (auto& value : m_values) print.Add(value.value, value.texture.Get());
}
