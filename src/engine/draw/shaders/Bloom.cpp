#include "engine/draw/shaders/Shader.h"

// What is bright in a small picture, smeared by `_Spread` of it. It is added to the large one.
const Shader s_bloomShader = {"bloom", R"(
uniform float _Spread;
vec3 Bright(vec2 place) {
    return max(Sample(v_uv + place * _Spread).rgb - 0.6, 0.0);
}
vec4 Shade() {
    vec3 sum = Bright(vec2(0.4, 1.6)) + Bright(vec2(0.9, -0.7)) + Bright(vec2(-0.4, -1.6)) + Bright(vec2(-0.9, 0.7));
    return vec4(sum * 0.3, 1.0);
}
)"};
