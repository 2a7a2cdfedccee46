/*
 * Turns the passes of a frame into GL calls. PreparePasses sorts them and gathers their meshes;
 * DrawFrame then draws into a picture of the window's size, kept between frames, and copies that
 * to the window. Draw renews all of it. DrawIfNew compares a fingerprint of the passes with the
 * last one and collects the boxes that canvases report as changed, so that it can renew a few
 * parts or nothing. Passes and meshes share their index, so the order must stay as it is after the
 * sorting.
 */
#include "engine/draw/Renderer.h"

#include <glm/gtc/matrix_transform.hpp>
#include <set>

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

// Set to zero by PreparePasses, so a call of DrawIfNew that draws nothing leaves only the time of
// preparing here.
Renderer::Counters s_counters;
size_t s_shown = 0;  // fingerprint of the last picture; 0: unknown

// The factors expect colours already multiplied by their alpha: hence GL_ONE for the source in
// NORMAL, not its alpha. Without a material, NORMAL holds.
void SetBlend(const Material* material) {
    switch (material ? material->BlendMode() : Material::Blend::NORMAL) {
        case Material::Blend::NORMAL:
            glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
            break;
        case Material::Blend::ADD:
            // Adds colour but keeps the target's alpha.
            glBlendFuncSeparate(GL_ONE, GL_ONE, GL_ZERO, GL_ONE);
            break;
        case Material::Blend::MULTIPLY:
            // Where the source is transparent the target stays. Colour 0.5 at alpha 0.5 arrives as
            // 0.25; over 0.8 that gives 0.25 * 0.8 + 0.8 * 0.5 = 0.6.
            glBlendFunc(GL_DST_COLOR, GL_ONE_MINUS_SRC_ALPHA);
            break;
        case Material::Blend::LIGHT:
            // Source times target, counted twice: a source of 0.5 leaves the target as it is, 1
            // doubles it, 0 makes it black. Alpha is kept.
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
    // Buffer names belong to one context. In a new one the buffer is made anew and counts as
    // empty.
    if (s_context != Gl::Context()) {
        glGenBuffers(1, &s_buffer);
        s_context = Gl::Context();
        s_quads = 0;
    }
    // Must come before the early return: the layout bound now remembers this binding, and
    // glDrawElements reads its indices from there.
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, s_buffer);
    if (quads <= s_quads) return;
    // Half as many again, so that a slowly growing frame does not fill the buffer each time: 2000
    // quads make room for 3000.
    s_quads = std::max(1024, quads * 3 / 2);
    std::vector<uint32_t> indices;
    indices.reserve(s_quads * 6);
    // The second quad starts at vertex 4 and gives 4, 5, 6 and 6, 7, 4.
    for (uint32_t first = 0; first < s_quads * 4u; first += 4)
        for (uint32_t corner : {0, 1, 2, 2, 3, 0}) indices.push_back(first + corner);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, indices.size() * sizeof(uint32_t), indices.data(), GL_STATIC_DRAW);
}

template <class Vertex>
void SetLayout(int dimensions) {
    // With a buffer bound, GL takes this pointer as an offset in bytes into it. So the vertex
    // buffer has to be bound before SetLayout is called.
    auto at = [](size_t offset) { return reinterpret_cast<const void*>(offset); };
    glEnableVertexAttribArray(0);
    glEnableVertexAttribArray(1);
    glEnableVertexAttribArray(2);
    glVertexAttribPointer(0, dimensions, GL_FLOAT, GL_FALSE, sizeof(Vertex), at(offsetof(Vertex, position)));
    glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, sizeof(Vertex), at(offsetof(Vertex, uv)));
    // GL_TRUE maps the bytes 0 to 255 to 0 to 1.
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
    // The layout is bound first, since both the attributes and the index buffer are recorded in
    // it.
    glBindVertexArray(s_layout);
    glBindBuffer(GL_ARRAY_BUFFER, s_buffer);
    glBufferData(GL_ARRAY_BUFFER, vertices.size() * sizeof(UiVertex), vertices.data(), GL_STREAM_DRAW);
    SetLayout<UiVertex>(2);
    // Four vertices make a quad.
    BindQuadIndices(static_cast<int>(vertices.size() / 4));
    return s_layout;
}

void DrawRun(const VisibleQuads::Run& run, const glm::mat4& turn) {
    const DrawBatch& batch = *run.batch;
    const Material* material = batch.material.Get();
    BindTexture(batch.texture.Get());
    // A clip needs "ui" even without a texture. A material's own shader goes before both.
    std::string_view shader = batch.texture || batch.clip ? "ui" : "plain";
    if (material) shader = material->Shader();
    auto& program = Program::Find(shader, batch.clip ? Program::CLIPPED : Program::CANVAS);
    // The run's matrix acts first, then the turn for the target.
    program.Use(turn * *run.matrix);
    program.SetMaterial(material);
    if (batch.clip) program.SetClip(*batch.clip);
    SetBlend(material);
    // An opaque run replaces what lies below, so it can do without blending. It is switched on
    // again after the call, as the next runs and meshes expect it.
    if (run.isOpaque) glDisable(GL_BLEND);
    // Four vertices become six indices, and the offset is in bytes: a run of 12 vertices from
    // vertex 8 draws 18 indices from index 12, which is byte 48.
    glDrawElements(GL_TRIANGLES, run.vertices / 4 * 6, GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>(run.firstVertex / 4 * 6 * sizeof(uint32_t)));
    if (run.isOpaque) glEnable(GL_BLEND);
    ++s_counters.drawCalls;
    s_counters.vertices += run.vertices;
}

void DrawMeshes(const MeshBatches& meshes, const Pass& pass, const glm::mat4& turn) {
    static GLuint s_layout = 0, s_vertices = 0, s_indices = 0;
    static int s_context = 0;
    if (meshes.batches.empty()) return;
    if (s_context != Gl::Context()) {
        s_context = Gl::Context();
        glGenVertexArrays(1, &s_layout);
        glGenBuffers(1, &s_vertices);
        glGenBuffers(1, &s_indices);
        // Attributes and index buffer are recorded in the layout once for each context; later
        // frames only refill the buffers.
        glBindVertexArray(s_layout);
        glBindBuffer(GL_ARRAY_BUFFER, s_vertices);
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, s_indices);
        SetLayout<MeshVertex>(3);
    }
    // This brings the index buffer back too. GL_ARRAY_BUFFER is not part of a layout, so it is
    // bound by hand.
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
        glActiveTexture(GL_TEXTURE1);  // never empty: software drawing would compile a shader anew for that
        BindTexture(material ? material->GetTexture("_EnvTex").Get() : nullptr);
        // Unit 0 has to be the active one again when this loop ends, for DrawRun binds its texture
        // without choosing a unit.
        glActiveTexture(GL_TEXTURE0);
        BindTexture(material ? material->GetTexture("_MainTex").Get() : nullptr);
        auto& program = Program::Find(material ? material->Shader() : "board", Program::MESH);
        program.Use(turn * pass.matrix);
        program.SetMaterial(material);
        program.SetAmbient({pass.ambient.r, pass.ambient.g, pass.ambient.b, pass.ambient.a});
        SetBlend(material);
        // Transparent meshes are still hidden by nearer opaque ones, but leave no depth that could
        // hide what comes after them.
        glDepthMask(batch.isTransparent ? GL_FALSE : GL_TRUE);
        glDrawElements(GL_TRIANGLES, batch.indices, GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(batch.firstIndex * sizeof(uint32_t)));
        ++s_counters.drawCalls;
    }
    // Counted once, though several batches may use the same vertices.
    s_counters.vertices += static_cast<int>(meshes.vertices.size());
    // glClear obeys this mask as well: left off, the next pass could not clear its depth.
    glDepthMask(GL_TRUE);
    glDisable(GL_DEPTH_TEST);
}

/// What the window shows. Its rows stand as a window's do, from the top down, so that software drawing can
/// copy it as it is.
struct Ground {
    Ptr<RenderTexture> picture;

    // Turns a box between rows counted from the bottom and from the top; applied twice it gives
    // the box back. At height 100, rows 10 to 30 become 70 to 90.
    Box InRows(const Box& box) const {
        float height = static_cast<float>(picture->Height());
        return {{box.min.x, height - box.max.y}, {box.max.x, height - box.min.y}};
    }
};

/// Keeps the drawing to these pixels.
void Confine(const Box& box) {
    // Rounded outwards, so that pixels covered in part are drawn: 1.2 to 3.5 gives start 1 and
    // size 3. An empty box would give a negative size, which glScissor refuses, hence the 0.
    glm::ivec2 min(glm::floor(box.min)), size(glm::max(glm::ceil(box.max) - glm::floor(box.min), 0.f));
    glEnable(GL_SCISSOR_TEST);
    glScissor(min.x, min.y, size.x, size.y);
}

// Here `part` already counts its rows as the picture does, from the top down.
void StartPass(const Pass& pass, const Ground& ground, const Box* part) {
    RenderTexture& target = pass.target ? *pass.target : *ground.picture;
    Box whole{{0, 0}, {target.Width(), target.Height()}};
    glBindFramebuffer(GL_FRAMEBUFFER, target.Frame());
    Box viewport = ViewportOf(pass, whole.max);
    if (!pass.target) viewport = ground.InRows(viewport);
    glm::ivec2 min(viewport.min), size(viewport.max - viewport.min);
    glViewport(min.x, min.y, size.x, size.y);
    if (pass.clear != Pass::Clear::NOTHING) {
        Box cleared = part ? viewport.Within(*part) : viewport;
        // glClear heeds the scissor but not the viewport, so without this a camera with a small
        // viewport would wipe the whole target.
        if (!cleared.Holds(whole)) Confine(cleared);
        GLbitfield what = GL_DEPTH_BUFFER_BIT;
        if (pass.clear == Pass::Clear::COLOR) what |= GL_COLOR_BUFFER_BIT;
        const Color& color = pass.background;
        // Multiplied by alpha, as the blending expects.
        glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
        glClear(what);
        glDisable(GL_SCISSOR_TEST);
    }
    // After the clearing, which has switched the scissor off. It stays on for all that this pass
    // draws.
    if (part) Confine(*part);
}

double MsSince(std::chrono::steady_clock::time_point start) {
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

/// Sorts them and does all that needs no drawing context.
std::vector<MeshBatches> PreparePasses(std::vector<Pass>& passes, bool mayWait) {
    auto start = std::chrono::steady_clock::now();
    s_counters = {};
    ++DrawList::Contents::drawing;
    DrawList::Contents::mayWait = mayWait;
    // The sorting is stable, so passes of equal depth stay in the order of the list. It must come
    // before the meshes are filled, as these are found by index.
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
    // Due after 600 whole drawings or 12 MB of uploads since the last release, but at least 60
    // frames must lie between two releases.
    bool isDue = ++s_pictures >= MOST_PICTURES || FetchedTexture::UploadedBytes() >= s_bytes + MOST_BYTES;
    if (!isDue || std::abs(Clock::FrameNumber() - s_frame) < LEAST_FRAMES) return;
    s_frame = Clock::FrameNumber();
    s_pictures = 0;
    s_bytes = FetchedTexture::UploadedBytes();
    Sprites::ReleaseIdle();
    Heap::TrimIfMuchIsHeld();
}

/// All of the window, or only a part of it.
void DrawPasses(const std::vector<Pass>& passes, const std::vector<MeshBatches>& meshes,
                const VisibleQuads& quads, const Ground& ground, const Box* part = nullptr) {
    // The kept picture has its top row first, so what goes there is mirrored; InRows does the same
    // for viewports and parts.
    static const glm::mat4 UPRIGHT(1), ON_ITS_HEAD = glm::scale(UPRIGHT, {1, -1, 1});
    Box rows;
    if (part) rows = ground.InRows(*part);
    GLuint quadLayout = UploadQuads(quads.Vertices());
    glEnable(GL_BLEND);
    for (size_t i = 0; i < passes.size(); ++i) {
        if (passes[i].target && part) continue;  // it has not changed
        const glm::mat4& turn = passes[i].target ? UPRIGHT : ON_ITS_HEAD;
        StartPass(passes[i], ground, part ? &rows : nullptr);
        if (passes[i].target || !quads.AreMeshesHidden(i)) DrawMeshes(meshes[i], passes[i], turn);
        // DrawMeshes may have bound its own layout, so this is needed for each pass.
        glBindVertexArray(quadLayout);
        for (const VisibleQuads::Run& run : quads.RunsOf(i)) DrawRun(run, turn);
    }
    glDisable(GL_SCISSOR_TEST);
    glBindVertexArray(0);
}

/// Menus mostly rest, but for a face that breathes and a glow. So the picture is kept beside the window, what
/// has changed is drawn into it, and all of it goes to the window.
void DrawFrame(const Window& window, const std::vector<Pass>& passes, const std::vector<MeshBatches>& meshes,
               const ChangedBoxes& changed) {
    constexpr float MOST = 0.6f;  // of the window
    constexpr size_t MOST_PARTS = 200;
    static VisibleQuads s_quads;  // kept, so that a frame asks for little memory
    static Ground s_ground;
    if (!Gl::Context()) return;
    auto start = std::chrono::steady_clock::now();
    glm::ivec2 size(window.Width(), window.Height());
    // A new picture is empty and must be drawn whole. Draw asks for that anyway, and DrawIfNew has
    // the window's size in its fingerprint.
    if (!s_ground.picture || glm::ivec2(s_ground.picture->Width(), s_ground.picture->Height()) != size)
        s_ground.picture = RenderTexture::MakeLikeWindow(size.x, size.y);
    std::vector<Box> parts = TilesOf(changed.boxes, size);
    float area = 0;
    // As a share: in a window of 1000 by 500, a part of 100 by 50 adds 0.01.
    for (const Box& part : parts) area += part.Area() / static_cast<float>(size.x * size.y);
    bool isAll = changed.isAll || area > MOST || parts.size() > MOST_PARTS;
    s_counters.area = isAll ? 1 : area;
    if (isAll) {  // also what has waited, at no further cost
        ++DrawList::Contents::drawing;
        // The changes are dropped because everything is drawn now; otherwise the next TakeChanges
        // would report them again.
        for (const Pass& pass : passes)
            for (auto& canvas : pass.canvases) canvas.list->Prepare().changed = {};
    }
    s_quads.Fill(passes, size);
    if (isAll) {
        DrawPasses(passes, meshes, s_quads, s_ground);
        ReleaseIdlePictures();  // now, for parts show only some
    } else {
        s_quads.Place(passes);
        for (const Box& part : parts) DrawPasses(passes, meshes, s_quads.Within(part), s_ground, &part);
    }
    glBindFramebuffer(GL_READ_FRAMEBUFFER, s_ground.picture->Frame());
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    glm::ivec2 surface = window.Surface();
    // Row 0 of the picture is the top, but in the window it is the bottom, so the target's rows
    // run from surface.y down to 0. Smoothing is used only if the sizes differ.
    glBlitFramebuffer(0, 0, size.x, size.y, 0, surface.y, surface.x, 0, GL_COLOR_BUFFER_BIT,
                      surface == size ? GL_NEAREST : GL_LINEAR);
    s_counters.drawMs = MsSince(start);
}

/// All that decides how a pass looks, but for the quads of its canvases: those note their changes themselves.
void AddPass(Fingerprint& print, const Pass& pass, const MeshBatches& meshes) {
    print.Add(pass.clear, pass.background, pass.target.Get(), pass.viewportMin, pass.viewportMax, pass.matrix,
              pass.ambient);
    print.AddAll(meshes.vertices);
    print.AddAll(meshes.indices);
    for (auto& batch : meshes.batches) {
        print.Add(batch.isTransparent, batch.indices);
        if (batch.material) batch.material->AddTo(print);
    }
    // A set, so that a material shared by many batches is added once.
    std::set<Material*> materials;
    for (auto& canvas : pass.canvases) {
        print.Add(canvas.list, canvas.matrix);
        for (auto& batch : canvas.list->Prepare().batches)
            if (batch.material) materials.insert(batch.material.Get());
    }
    for (Material* material : materials) material->AddTo(print);
}

/// In the window's pixels, since the last call.
ChangedBoxes TakeChanges(const Window& window, const std::vector<Pass>& passes) {
    ChangedBoxes all;
    for (const Pass& pass : passes) {
        Box viewport = ViewportOf(pass, {window.Width(), window.Height()});
        for (auto& canvas : pass.canvases) {
            // Taken out, so each change is reported once. The caller has to keep it until it is
            // drawn.
            ChangedBoxes changed = std::exchange(canvas.list->Prepare().changed, {});
            bool isInTexture = pass.target && !changed.boxes.empty();
            // Where a texture appears in the window is not known here, so a change inside one
            // renews everything. DrawPasses relies on this when it skips such passes for a part.
            if (changed.isAll || isInTexture) all.AddAll();
            for (const Box& units : changed.boxes) {
                Box pixels = PixelsOf(units, canvas.matrix, viewport);
                // Rounded outwards with one more pixel on each side: 10.4 to 20.2 becomes 9 to 22.
                all.Add(Box{glm::floor(pixels.min) - 1.f, glm::ceil(pixels.max) + 1.f}.Within(viewport));
            }
        }
    }
    return all;
}

}  // namespace

void Renderer::Draw(const Window& window, std::vector<Pass> passes) {
    // Makes the next DrawIfNew take its picture for another one and draw all of it.
    s_shown = 0;
    std::vector<MeshBatches> meshes = PreparePasses(passes, false);
    ChangedBoxes all;
    all.AddAll();
    DrawFrame(window, passes, meshes, all);
}

bool Renderer::DrawIfNew(const Window& window, std::vector<Pass> passes, bool mayRest) {
    constexpr double REST = 1 / 33.0;  // seconds; less than two frames
    constexpr double CALM = 0.5;       // seconds since something large has moved
    static ChangedBoxes s_waiting;     // since the last drawing
    static double s_lastDrawn = 0, s_lastLarge = -CALM;
    std::vector<MeshBatches> meshes = PreparePasses(passes, true);
    Fingerprint print;
    // These can alter what the window shows while the passes stay the same.
    print.Add(window.Width(), window.Height(), window.Surface(), window.Exposures(), Gl::Context(),
              Texture::Changes());
    for (size_t i = 0; i < passes.size(); ++i) AddPass(print, passes[i], meshes[i]);
    ChangedBoxes changed = TakeChanges(window, passes);
    // Stored even if this call then rests. The difference is not lost, for s_waiting keeps it.
    bool isOther = std::exchange(s_shown, print.Sum()) != print.Sum();
    if (changed.isAll || isOther) s_waiting.AddAll();
    for (const Box& box : changed.boxes) s_waiting.Add(box);
    if (!s_waiting.isAll && s_waiting.boxes.empty()) return false;

    const float whole = static_cast<float>(window.Width() * window.Height());
    double now = Clock::RealTime();
    float area = 0;  // what moved counts at its old and new places
    for (const Box& box : s_waiting.boxes) {
        area += box.Area();
        if (box.Area() > whole / 2) s_lastLarge = now;
    }
    // A whole redraw, large changes in sum, or a box of more than half the window within the last
    // 0.5 seconds forbid resting.
    bool isCalm = !s_waiting.isAll && area < whole && std::abs(now - s_lastLarge) >= CALM;
    // At 60 frames a second, 16.7 ms after a drawing is too soon and 33.3 ms is enough, so every
    // second frame is drawn. The boxes stay in s_waiting for a later call.
    if (mayRest && isCalm && std::abs(now - s_lastDrawn) < REST) return false;
    s_lastDrawn = now;
    DrawFrame(window, passes, meshes, std::exchange(s_waiting, {}));
    return true;
}

const Renderer::Counters& Renderer::LastFrame() {
    return s_counters;
}

glm::mat4 Renderer::CanvasMatrix(float width, float height) {
    // At a width of 64, x = 0 becomes -1, 32 becomes 0 and 64 becomes 1.
    return glm::ortho(0.f, width, 0.f, height);
}
