#include "engine/draw/shaders/Shader.h"

// The texture, tinted.
const Shader s_uiShader = {"ui", R"(
vec4 Shade() {
    return Sample(v_uv) * v_color;
}
)"};
