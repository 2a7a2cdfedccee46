#pragma once

/// One way to colour pixels. `shade` defines `vec4 Shade()`, which answers a colour multiplied with alpha.
/// It may use:
///   _MainTex         the texture
///   v_uv             where on it
///   v_color          colour of the vertex, multiplied with alpha
///   u_ambient        light on the board
/// and uniforms of its own: these are the names that a `Material` of this shader has. Unset ones are 0,
/// a vec4 is white. All shaders know `_Scale` and `_Offset`, which move the texture.
struct Shader {
    const char* name;
    const char* shade;
};

extern const Shader s_uiShader;
extern const Shader s_greyShader;
extern const Shader s_solidShader;
extern const Shader s_boardShader;
extern const Shader s_figureShader;
extern const Shader s_outlineShader;
