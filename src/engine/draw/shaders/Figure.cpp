#include "engine/draw/shaders/Shader.h"

// A unit cut from its frame. _RimPower lights it up at its edge; the nearer _RimRange is to 1, the
// whiter the rest of it. _EmsPow makes all of it brighter. With _OwnLight at 1 it takes no light of the
// board. _EnvTex is the light that the land throws on it, from its feet to its head: the part of that texture
// in _EnvFrame, of which half white changes little.
const Shader s_figureShader = {"figure", R"(
uniform vec4 _TintColor;
uniform vec4 _Bright;
uniform vec4 _RimColor;
uniform float _RimPower;
uniform float _RimRange;
uniform float _EmsPow;
uniform float _OwnLight;
uniform sampler2D _EnvTex;
uniform highp vec4 _EnvFrame;
uniform float _EnvPower;

vec4 Shade() {
    vec4 color = Sample(v_uv) * v_color;
    color.rgb *= mix(u_ambient.rgb, vec3(1), _OwnLight) * _Bright.rgb * _TintColor.rgb * (1.0 + _EmsPow);
#ifdef MESH
    if (_EnvPower > 0.0) {
        highp vec2 place = clamp((v_uv - _Frame.xy) / (_Frame.zw - _Frame.xy), 0.0, 1.0);
        vec3 light = texture(_EnvTex, mix(_EnvFrame.xy, _EnvFrame.zw, place)).rgb;
        color.rgb = min(color.rgb * mix(vec3(1), light * 1.6, _EnvPower), vec3(color.a));
    }
#endif
    if (_RimPower > 0.0) {
        highp vec2 step = 2.5 / vec2(textureSize(_MainTex, 0));
        float inside = Sample(v_uv + vec2(step.x, 0)).a * Sample(v_uv - vec2(step.x, 0)).a *
                       Sample(v_uv + vec2(0, step.y)).a * Sample(v_uv - vec2(0, step.y)).a;
        float everywhere = clamp(_RimRange * 2.0 - 1.0, 0.0, 1.0) * 0.6;
        float power = _RimPower * smoothstep(0.75, 0.95, color.a);  // not the shadow that the art has at its feet
        color.rgb = mix(color.rgb, vec3(color.a), min(power * everywhere, 1.0));
        color.rgb = mix(color.rgb, _RimColor.rgb * color.a, min(power * (1.0 - inside), 1.0));
    }
    return color * _TintColor.a;
}
)"};
