#include "engine/draw/shaders/Shader.h"

// Only a line around a figure, _OutlineWidth pixels of its texture wide.
const Shader s_outlineShader = {"outline", R"(
uniform vec4 _OutlineColor;
uniform float _OutlineWidth;

vec4 Shade() {
    vec2 step = _OutlineWidth / vec2(textureSize(_MainTex, 0));
    float around = 0.0;
    for (float y = -1.0; y <= 1.0; ++y)
        for (float x = -1.0; x <= 1.0; ++x)
            around = max(around, texture(_MainTex, v_uv + step * vec2(x, y)).a);
    float line = around * (1.0 - texture(_MainTex, v_uv).a) * _OutlineColor.a;
    return vec4(_OutlineColor.rgb * line, line);
}
)"};
