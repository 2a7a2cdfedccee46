#include "engine/draw/Renderer.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/base/Clock.h"
#include "engine/base/Heap.h"
#include "engine/draw/DrawListContents.h"
#include "engine/draw/FetchedTexture.h"
#include "engine/draw/Fingerprint.h"
#include "engine/draw/Gl.h"
#include "engine/draw/MeshBatches.h"
#include "engine/draw/Program.h"
#include "engine/draw/Sprites.h"
#include "engine/draw/VisibleQuads.h"
#include "engine/draw/Window.h"

namespace {

Renderer::Counters s_counters;
size_t s_shown = 0;  // fingerprint of the last picture; 0: unknown

void SetBlend(const Material* material) {
    switch (material ? material->BlendMode() : Material::Blend::NORMAL) {
        case Material::Blend::NORMAL:
            glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
            break;
        case Material::Blend::ADD:
            glBlendFuncSeparate(GL_ONE, GL_ONE, GL_ZERO, GL_ONE);
            break;
        case Material::Blend::MULTIPLY:
            glBlendFunc(GL_DST_COLOR, GL_ONE_MINUS_SRC_ALPHA);
            break;
        case Material::Blend::LIGHT:
            glBlendFuncSeparate(GL_DST_COLOR, GL_SRC_COLOR, GL_ZERO, GL_ONE);
            break;
    }
}

void BindTexture(Texture* texture) {
    static Ptr<Texture> s_white;  // for plain colour
    if (!texture) {
        if (!s_white) {
            Picture white(3, 3);  // no power of two, like the pages: software drawing needs no further shader
            std::ranges::fill(white.pixels, 255);
            s_white = Texture::From(white, true);
        }
        texture = s_white.Get();
    }
    unsigned handle = texture->Handle();
    glBindTexture(GL_TEXTURE_2D, handle);
}

/// Two triangles for each quad, for at least so many quads; stays bound to the current layout.
void BindQuadIndices(int quads) {
    static GLuint s_buffer = 0;
    static int s_context = 0, s_quads = 0;
    if (s_context != Gl::Context()) {
        glGenBuffers(1, &s_buffer);
        s_context = Gl::Context();
        s_quads = 0;
    }
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, s_buffer);
    if (quads <= s_quads) return;
    s_quads = std::max(1024, quads * 3 / 2);
    std::vector<uint32_t> indices;
    indices.reserve(s_quads * 6);
    for (uint32_t first = 0; first < s_quads * 4u; first += 4)
        for (uint32_t corner : {0, 1, 2, 2, 3, 0}) indices.push_back(first + corner);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, indices.size() * sizeof(uint32_t), indices.data(), GL_STATIC_DRAW);
}

template <class Vertex>
void SetLayout(int dimensions) {
    auto at = [](size_t offset) { return reinterpret_cast<const void*>(offset); };
    glEnableVertexAttribArray(0);
    glEnableVertexAttribArray(1);
    glEnableVertexAttribArray(2);
    glVertexAttribPointer(0, dimensions, GL_FLOAT, GL_FALSE, sizeof(Vertex), at(offsetof(Vertex, position)));
    glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, sizeof(Vertex), at(offsetof(Vertex, uv)));
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Vertex), at(offsetof(Vertex, color)));
}

/// Answers the layout by which they are drawn.
GLuint UploadQuads(const std::vector<UiVertex>& vertices) {
    static GLuint s_layout = 0, s_buffer = 0;
    static int s_context = 0;
    if (s_context != Gl::Context()) {
        s_context = Gl::Context();
        glGenVertexArrays(1, &s_layout);
        glGenBuffers(1, &s_buffer);
    }
    glBindVertexArray(s_layout);
    glBindBuffer(GL_ARRAY_BUFFER, s_buffer);
    glBufferData(GL_ARRAY_BUFFER, vertices.size() * sizeof(UiVertex), vertices.data(), GL_STREAM_DRAW);
    SetLayout<UiVertex>(2);
    BindQuadIndices(static_cast<int>(vertices.size() / 4));
    return s_layout;
}

void DrawRun(const VisibleQuads::Run& run) {
    const DrawBatch& batch = *run.batch;
    const Material* material = batch.material.Get();
    BindTexture(batch.texture.Get());
    std::string_view shader = batch.texture || batch.clip ? "ui" : "plain";
    if (material) shader = material->Shader();
    auto& program = Program::Find(shader, batch.clip ? Program::CLIPPED : Program::CANVAS);
    program.Use(*run.matrix);
    program.SetMaterial(material);
    if (batch.clip) program.SetClip(*batch.clip);
    SetBlend(material);
    if (run.isOpaque) glDisable(GL_BLEND);
    glDrawElements(GL_TRIANGLES, run.vertices / 4 * 6, GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>(run.firstVertex / 4 * 6 * sizeof(uint32_t)));
    if (run.isOpaque) glEnable(GL_BLEND);
    ++s_counters.drawCalls;
    s_counters.vertices += run.vertices;
}

void DrawMeshes(const MeshBatches& meshes, const Pass& pass) {
    static GLuint s_layout = 0, s_vertices = 0, s_indices = 0;
    static int s_context = 0;
    if (meshes.batches.empty()) return;
    if (s_context != Gl::Context()) {
        s_context = Gl::Context();
        glGenVertexArrays(1, &s_layout);
        glGenBuffers(1, &s_vertices);
        glGenBuffers(1, &s_indices);
        glBindVertexArray(s_layout);
        glBindBuffer(GL_ARRAY_BUFFER, s_vertices);
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, s_indices);
        SetLayout<MeshVertex>(3);
    }
    glBindVertexArray(s_layout);
    glBindBuffer(GL_ARRAY_BUFFER, s_vertices);
    glBufferData(GL_ARRAY_BUFFER, meshes.vertices.size() * sizeof(MeshVertex), meshes.vertices.data(),
                 GL_STREAM_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, meshes.indices.size() * sizeof(uint32_t), meshes.indices.data(),
                 GL_STREAM_DRAW);
    glEnable(GL_DEPTH_TEST);
    glDepthFunc(GL_LEQUAL);  // a mesh is drawn over itself with each of its materials
    for (auto& batch : meshes.batches) {
        const Material* material = batch.material.Get();
        if (Ptr<Texture> light = material ? material->GetTexture("_EnvTex") : nullptr) {
            glActiveTexture(GL_TEXTURE1);
            BindTexture(light.Get());
            glActiveTexture(GL_TEXTURE0);
        }
        BindTexture(material ? material->GetTexture("_MainTex").Get() : nullptr);
        auto& program = Program::Find(material ? material->Shader() : "board", Program::MESH);
        program.Use(pass.matrix);
        program.SetMaterial(material);
        program.SetAmbient({pass.ambient.r, pass.ambient.g, pass.ambient.b, pass.ambient.a});
        SetBlend(material);
        glDepthMask(batch.isTransparent ? GL_FALSE : GL_TRUE);
        glDrawElements(GL_TRIANGLES, batch.indices, GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(batch.firstIndex * sizeof(uint32_t)));
        ++s_counters.drawCalls;
    }
    s_counters.vertices += static_cast<int>(meshes.vertices.size());
    glDepthMask(GL_TRUE);
    glDisable(GL_DEPTH_TEST);
}

void StartPass(const Window& window, const Pass& pass) {
    glm::vec2 size(window.Width(), window.Height());
    if (pass.target) size = {pass.target->Width(), pass.target->Height()};
    glBindFramebuffer(GL_FRAMEBUFFER, pass.target ? pass.target->Frame() : 0);
    glm::ivec2 min(glm::round(pass.viewportMin * size)), max(glm::round(pass.viewportMax * size));
    glViewport(min.x, min.y, max.x - min.x, max.y - min.y);
    if (pass.clear == Pass::Clear::NOTHING) return;
    bool isPart = min != glm::ivec2(0) || max != glm::ivec2(size);
    if (isPart) {
        glEnable(GL_SCISSOR_TEST);
        glScissor(min.x, min.y, max.x - min.x, max.y - min.y);
    }
    GLbitfield what = GL_DEPTH_BUFFER_BIT;
    if (pass.clear == Pass::Clear::COLOR) what |= GL_COLOR_BUFFER_BIT;
    const Color& color = pass.background;
    glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
    glClear(what);
    glDisable(GL_SCISSOR_TEST);
}

double MsSince(std::chrono::steady_clock::time_point start) {
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

/// Sorts them and does all that needs no drawing context.
std::vector<MeshBatches> PreparePasses(std::vector<Pass>& passes) {
    auto start = std::chrono::steady_clock::now();
    s_counters = {};
    std::stable_sort(passes.begin(), passes.end(),
                     [](const Pass& a, const Pass& b) { return a.depth < b.depth; });
    std::vector<MeshBatches> meshes(passes.size());
    for (size_t i = 0; i < passes.size(); ++i) {
        meshes[i].Fill(passes[i]);
        for (auto& canvas : passes[i].canvases) canvas.list->Prepare();
    }
    s_counters.prepareMs = MsSince(start);
    return meshes;
}

/// A picture leaves the card when it was not drawn for some time, or while many others came.
void ReleaseIdlePictures() {
    constexpr int LEAST_FRAMES = 60, MOST_PICTURES = 600;
    constexpr size_t MOST_BYTES = 12 << 20;
    static int s_frame = 0, s_pictures = 0;
    static size_t s_bytes = 0;
    bool isDue = ++s_pictures >= MOST_PICTURES || FetchedTexture::UploadedBytes() >= s_bytes + MOST_BYTES;
    if (!isDue || std::abs(Clock::FrameNumber() - s_frame) < LEAST_FRAMES) return;
    s_frame = Clock::FrameNumber();
    s_pictures = 0;
    s_bytes = FetchedTexture::UploadedBytes();
    Sprites::ReleaseIdle();
    Heap::TrimIfMuchIsHeld();
}

void DrawPasses(const Window& window, const std::vector<Pass>& passes,
                const std::vector<MeshBatches>& meshes) {
    if (!Gl::Context()) return;
    auto start = std::chrono::steady_clock::now();
    static VisibleQuads s_quads;  // kept, so that a frame asks for little memory
    s_quads.Fill(passes, {window.Width(), window.Height()});
    GLuint quadLayout = UploadQuads(s_quads.Vertices());
    glEnable(GL_BLEND);
    for (size_t i = 0; i < passes.size(); ++i) {
        StartPass(window, passes[i]);
        if (passes[i].target || !s_quads.AreMeshesHidden(i)) DrawMeshes(meshes[i], passes[i]);
        glBindVertexArray(quadLayout);
        for (const VisibleQuads::Run& run : s_quads.RunsOf(i)) DrawRun(run);
    }
    glBindVertexArray(0);
    ReleaseIdlePictures();
    s_counters.drawMs = MsSince(start);
}

void AddPass(Fingerprint& print, const Pass& pass, const MeshBatches& meshes) {
    print.Add(pass.clear, pass.background, pass.target.Get(), pass.viewportMin, pass.viewportMax, pass.matrix,
              pass.ambient);
    print.AddAll(meshes.vertices);
    print.AddAll(meshes.indices);
    for (auto& batch : meshes.batches) {
        print.Add(batch.isTransparent, batch.indices);
        if (batch.material) batch.material->AddTo(print);
    }
    for (auto& canvas : pass.canvases) {
        auto& contents = canvas.list->Prepare();
        print.Add(canvas.matrix);
        print.AddAll(contents.vertices);
        for (auto& batch : contents.batches) {
            print.Add(batch.texture.Get(), batch.vertices, batch.clip.value_or(Clip()));
            if (batch.material) batch.material->AddTo(print);
        }
    }
}

}  // namespace

void Renderer::Draw(const Window& window, std::vector<Pass> passes) {
    s_shown = 0;
    DrawPasses(window, passes, PreparePasses(passes));
}

bool Renderer::DrawIfNew(const Window& window, std::vector<Pass> passes) {
    std::vector<MeshBatches> meshes = PreparePasses(passes);
    Fingerprint print;
    print.Add(window.Width(), window.Height(), window.Exposures(), Gl::Context(), Texture::Changes());
    for (size_t i = 0; i < passes.size(); ++i) AddPass(print, passes[i], meshes[i]);
    if (std::exchange(s_shown, print.Sum()) == print.Sum()) return false;
    DrawPasses(window, passes, meshes);
    return true;
}

const Renderer::Counters& Renderer::LastFrame() {
    return s_counters;
}

glm::mat4 Renderer::CanvasMatrix(float width, float height) {
    return glm::ortho(0.f, width, 0.f, height);
}
