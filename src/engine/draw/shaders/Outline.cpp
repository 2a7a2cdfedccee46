#include "engine/draw/shaders/Shader.h"

// Only a line around a figure, though not around the shadow that the art has at its feet. _OutlineWidth
// counts in hundreds of the texture's pixels; the mesh must reach beyond the figure's frame by the width of
// the line.
const Shader s_outlineShader = {"outline", R"(
uniform vec4 _OutlineColor;
uniform float _OutlineWidth;

float Solid(highp vec2 uv) {
    return smoothstep(0.75, 0.95, Sample(uv).a);
}

vec4 Shade() {
    highp vec2 step = _OutlineWidth * 100.0 / vec2(textureSize(_MainTex, 0));
    float around = 0.0;
    for (int i = 0; i < 8; ++i) {
        float angle = float(i) * 0.785398;
        around = max(around, Solid(v_uv + step * vec2(cos(angle), sin(angle))));
    }
    float line = around * (1.0 - Solid(v_uv)) * _OutlineColor.a;
    return vec4(_OutlineColor.rgb * line, line);
}
)"};
