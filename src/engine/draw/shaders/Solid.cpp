#include "engine/draw/shaders/Shader.h"

// One colour in the shape of the texture: silhouettes.
const Shader s_solidShader = {"solid", R"(
vec4 Shade() {
    return v_color * Sample(v_uv).a;
}
)"};
