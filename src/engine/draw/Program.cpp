/*
 * Builds the GLSL programs that materials name, and feeds them their values. `Find` returns the
 * program for a shader and a kind, and builds it when it is first wanted. `Build` puts the
 * shader's own text between a shared start and end, and lists the uniforms that materials may set.
 * `Use` has to come before the setters, because OpenGL gives uniforms to the program in use.
 */
#include "engine/draw/Program.h"

#include "engine/base/Log.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Material.h"
#include "engine/draw/shaders/Shader.h"

namespace {

// Vertex colours come with straight alpha and are premultiplied here. A material that sets neither
// `_Scale` nor `_Offset` gets 1 and 0 from `SetMaterial`, which leaves the uv as it is.
const char* const s_vertexText = R"(
uniform mat4 u_matrix;
uniform vec4 _Scale;
uniform vec2 _Offset;
#ifdef MESH
layout(location = 0) in vec3 a_position;
#else
layout(location = 0) in vec2 a_position;
#endif
layout(location = 1) in vec2 a_uv;
layout(location = 2) in vec4 a_color;
out highp vec2 v_uv;
out vec4 v_color;
#ifdef CLIPPED
out vec2 v_place;
#endif

void main() {
#ifdef MESH
    gl_Position = u_matrix * vec4(a_position, 1);
#else
    gl_Position = u_matrix * vec4(a_position, 0, 1);
#endif
    v_uv = a_uv * _Scale.xy + _Offset;
    v_color = vec4(a_color.rgb * a_color.a, a_color.a);
#ifdef CLIPPED
    v_place = a_position;
#endif
}
)";

// For meshes, what lies outside `_Frame` is clear. Unset, `_Frame` is all ones, so its two corners
// are equal and the whole texture shows.
const char* const s_fragmentStart = R"(
uniform sampler2D _MainTex;
uniform vec4 u_ambient;
in highp vec2 v_uv;
in vec4 v_color;
out vec4 o_color;

#ifdef MESH
uniform highp vec4 _Frame;

vec4 Sample(highp vec2 uv) {
    bool isInside = _Frame.xy == _Frame.zw || (all(greaterThan(uv, _Frame.xy)) && all(lessThan(uv, _Frame.zw)));
    return isInside ? texture(_MainTex, uv) : vec4(0);
}
#else
vec4 Sample(highp vec2 uv) {
    return texture(_MainTex, uv);
}
#endif
)";

// The fade is the distance to the nearer edge divided by the softness: 5 units inside with a
// softness of 10 gives 0.5. Both axes multiply, and all four channels are scaled because the
// colours are premultiplied.
const char* const s_fragmentEnd = R"(
#ifdef CLIPPED
in highp vec2 v_place;
uniform highp vec4 u_clip;      // left, bottom, right, top
uniform highp vec2 u_softness;  // never 0
#endif

void main() {
    o_color = Shade();
#ifdef CLIPPED
    vec2 inside = min(v_place - u_clip.xy, u_clip.zw - v_place) / u_softness;
    inside = clamp(inside, 0.0, 1.0);
    o_color *= inside.x * inside.y;
#endif
#if defined(MESH) && !defined(CLEAR_PIXELS_HIDE)
    if (o_color.a < 0.004) discard;  // clear corners of a picture hide nothing behind them
#endif
}
)";

/// Short numbers are quicker on a phone; in software they are converted at every step.
const char* Precision() {
    // Null without a current context, which then counts as hardware.
    auto* renderer = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    bool isSoftware = renderer && std::string_view(renderer).starts_with("llvmpipe");
    return isSoftware ? "precision highp float;\nprecision highp sampler2D;\n" : "precision mediump float;\n";
}

GLuint Compile(GLenum stage, const std::string& text) {
    GLuint shader = glCreateShader(stage);
    const char* start = text.c_str();
    glShaderSource(shader, 1, &start, nullptr);
    glCompileShader(shader);
    GLint isFine = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &isFine);
    if (isFine) return shader;
    char log[1024] = "";
    glGetShaderInfoLog(shader, sizeof log, nullptr, log);
    throw std::runtime_error(std::string("shader does not compile: ") + log);
}

}  // namespace

Program& Program::Find(std::string_view shader, Kind kind) {
    static std::map<std::pair<std::string, Kind>, Program, std::less<>> s_programs;
    static int s_context = 0;
    // Programs are gone with their context, so the numbers kept here would mean nothing in the
    // next one. References from earlier calls end here too.
    if (s_context != Gl::Context()) s_programs.clear();
    s_context = Gl::Context();

    for (auto& [key, program] : s_programs)  // a dozen: cheaper than making a key
        if (key.second == kind && key.first == shader) return program;

    // An unknown name is stored under itself with the look of "ui", so the warning comes once for
    // each kind and context, not in every frame.
    const Shader* known = FindShader(shader);
    if (!known) Log::Warning("There is no shader " + std::string(shader));
    Program& program = s_programs[{std::string(shader), kind}];
    program.Build(known ? known->shade : s_uiShader.shade, kind);
    return program;
}

void Program::Build(const char* shade, Kind kind) {
    // GLSL wants the version before everything else, and the defines must precede the text that
    // asks for them.
    std::string start = "#version 300 es\n";
    if (kind == CLIPPED) start += "#define CLIPPED\n";
    if (kind == MESH) start += "#define MESH\n";
    GLuint vertex = Compile(GL_VERTEX_SHADER, start + s_vertexText);
    GLuint fragment =
        Compile(GL_FRAGMENT_SHADER, start + Precision() + s_fragmentStart + shade + s_fragmentEnd);
    m_program = glCreateProgram();
    glAttachShader(m_program, vertex);
    glAttachShader(m_program, fragment);
    glLinkProgram(m_program);
    // Attached shaders are only marked here; they go when the program does.
    glDeleteShader(vertex);
    glDeleteShader(fragment);
    GLint isFine = 0;
    glGetProgramiv(m_program, GL_LINK_STATUS, &isFine);
    if (!isFine) throw std::runtime_error("shader does not link");

    // A uniform that this program does not use gets -1, which OpenGL ignores when it is set.
    m_matrix = glGetUniformLocation(m_program, "u_matrix");
    m_clip = glGetUniformLocation(m_program, "u_clip");
    m_softness = glGetUniformLocation(m_program, "u_softness");
    m_ambient = glGetUniformLocation(m_program, "u_ambient");
    // Samplers start at unit 0, where `_MainTex` stays, so the second texture needs a unit of its
    // own. Setting it requires the program to be in use.
    if (GLint light = glGetUniformLocation(m_program, "_EnvTex"); light >= 0) {
        glUseProgram(m_program);
        glUniform1i(light, 1);
    }
    GLint count = 0;
    glGetProgramiv(m_program, GL_ACTIVE_UNIFORMS, &count);
    for (GLint i = 0; i < count; ++i) {
        char name[64] = "";
        GLint size = 0;
        GLenum type = 0;
        glGetActiveUniform(m_program, static_cast<GLuint>(i), sizeof name, nullptr, &size, &type, name);
        // The underscore marks what materials may set. Samplers are left out, as `SetMaterial`
        // passes only numbers.
        if (name[0] != '_' || type == GL_SAMPLER_2D) continue;
        // Uniforms are zero after linking, so a remembered 0 is already right.
        m_values.push_back({name, glGetUniformLocation(m_program, name), type, glm::vec4(0)});
    }
}

void Program::Use(const glm::mat4& matrix) {
    glUseProgram(m_program);
    glUniformMatrix4fv(m_matrix, 1, GL_FALSE, &matrix[0][0]);
}

void Program::SetMaterial(const Material* material) {
    for (auto& value : m_values) {
        const glm::vec4* set = material ? material->Find(value.name) : nullptr;
        // Unset vec4s become ones and everything else zero; without a material this holds for all
        // of them.
        glm::vec4 now = set ? *set : glm::vec4(value.type == GL_FLOAT_VEC4 ? 1 : 0);
        // A program keeps its uniforms between uses, so only differences are sent.
        if (now == value.last) continue;
        value.last = now;
        if (value.type == GL_FLOAT_VEC4) glUniform4fv(value.place, 1, &now[0]);
        if (value.type == GL_FLOAT_VEC2) glUniform2fv(value.place, 1, &now[0]);
        if (value.type == GL_FLOAT) glUniform1f(value.place, now.x);
    }
}

void Program::SetClip(const Clip& clip) {
    glUniform4f(m_clip, clip.min.x, clip.min.y, clip.max.x, clip.max.y);
    // The shader divides by the softness, so 0 becomes 0.001, which looks like a hard edge.
    glUniform2f(m_softness, std::max(clip.softness.x, 0.001f), std::max(clip.softness.y, 0.001f));
}

void Program::SetAmbient(const glm::vec4& color) {
    if (m_ambient >= 0) glUniform4fv(m_ambient, 1, &color[0]);
}
