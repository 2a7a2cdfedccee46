#include "engine/draw/shaders/Shader.h"

// Ground and things that stand on it.
const Shader s_boardShader = {"board", R"(
uniform vec4 _TintColor;

vec4 Shade() {
    vec4 color = Sample(v_uv) * v_color;
    color.rgb *= u_ambient.rgb * _TintColor.rgb;
    return color * _TintColor.a;
}
)"};
