#pragma once
#include <string_view>

/// One way to colour pixels. `shade` defines `vec4 Shade()`, which answers a colour multiplied with alpha.
/// It has `Sample(place)` for the texture, `v_uv` for the pixel's place on it, `v_color` for the vertices'
/// colour, multiplied with alpha, and `u_ambient` for the light on the board.
/// Its own uniforms are the names that a `Material` of this shader knows; unset ones are 0, a vec4 is white.
///
/// Every shader knows `_Scale` and `_Offset`, which move the texture. In space there is also `_Frame`, the
/// lower left and upper right corner of a part of the texture: around it everything is clear, though the mesh
/// may be larger and the neighbours near.
struct Shader {
    const char* name;
    const char* shade;
};

/// Null for an unknown name.
const Shader* FindShader(std::string_view name);

extern const Shader s_uiShader;
extern const Shader s_plainShader;
extern const Shader s_greyShader;
extern const Shader s_solidShader;
extern const Shader s_boardShader;
extern const Shader s_landShader;
extern const Shader s_figureShader;
extern const Shader s_outlineShader;
extern const Shader s_bloomShader;
