/*
 * Finds a shader by comparing the name with those in one fixed list; a shader left out stays
 * unknown.
 */
#include "engine/draw/shaders/Shader.h"

const Shader* FindShader(std::string_view name) {
    for (const Shader* shader : {&s_uiShader, &s_plainShader, &s_greyShader, &s_solidShader, &s_boardShader,
                                 &s_landShader, &s_figureShader, &s_outlineShader, &s_bloomShader})
        if (name == shader->name) return shader;
    return nullptr;
}
