#include "engine/draw/shaders/Shader.h"

// The vertices' colour alone: in software a third of the time that a white texture takes.
const Shader s_plainShader = {"plain", R"(
vec4 Shade() {
    return v_color;
}
)"};
