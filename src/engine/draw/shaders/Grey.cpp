#include "engine/draw/shaders/Shader.h"

// The texture without its colours: what is locked or used up.
const Shader s_greyShader = {"grey", R"(
vec4 Shade() {
    vec4 color = Sample(v_uv);
    return vec4(vec3(dot(color.rgb, vec3(0.299, 0.587, 0.114))), color.a) * v_color;
}
)"};
