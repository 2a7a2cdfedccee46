#include "engine/draw/shaders/Shader.h"

// The texture, tinted.
const Shader s_uiShader = {"ui", R"(
vec4 Shade() {
    return texture(_MainTex, v_uv) * v_color;
}
)"};
