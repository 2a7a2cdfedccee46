#include "engine/draw/shaders/Shader.h"

// As "board", for what covers most of the picture. It knows no `_Frame`, and unless it is drawn as
// transparent its clear pixels hide what lies behind, too: that saves a fifth of the time in software.
const Shader s_landShader = {"land", R"(
#define CLEAR_PIXELS_HIDE
uniform vec4 _TintColor;

vec4 Shade() {
    return texture(_MainTex, v_uv) * v_color * vec4(u_ambient.rgb * _TintColor.rgb, 1);
}
)"};
