#include "engine/draw/shaders/Shader.h"

// A unit cut from its frame. _RimPower lights it up from its edge inwards; with a _RimRange of 1 all of it.
const Shader s_figureShader = {"figure", R"(
uniform vec4 _TintColor;
uniform vec4 _Bright;
uniform vec4 _RimColor;
uniform float _RimPower;
uniform float _RimRange;

vec4 Shade() {
    vec4 color = texture(_MainTex, v_uv) * v_color;
    color.rgb *= u_ambient.rgb * _Bright.rgb * _TintColor.rgb;
    if (_RimPower > 0.0) {
        vec2 step = 2.5 / vec2(textureSize(_MainTex, 0));
        float inside = texture(_MainTex, v_uv + vec2(step.x, 0)).a * texture(_MainTex, v_uv - vec2(step.x, 0)).a *
                       texture(_MainTex, v_uv + vec2(0, step.y)).a * texture(_MainTex, v_uv - vec2(0, step.y)).a;
        float rim = _RimPower * mix(1.0 - inside, 1.0, clamp(_RimRange * 2.0 - 1.0, 0.0, 1.0) * 0.7);
        color.rgb = mix(color.rgb, _RimColor.rgb * color.a, clamp(rim, 0.0, 1.0));
    }
    return color * _TintColor.a;
}
)"};
