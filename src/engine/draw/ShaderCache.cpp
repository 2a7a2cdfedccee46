#include "engine/draw/ShaderCache.h"

#include <sys/wait.h>
#include <unistd.h>

#include "engine/draw/DrawList.h"
#include "engine/draw/Quality.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Window.h"

namespace {

using Blend = Material::Blend;

Ptr<Texture> White(int width, int height) {
    auto pixels = std::make_shared<std::vector<uint8_t>>(width * height * 4, 255);
    return Texture::From(width, height,
                         [pixels] { return std::shared_ptr<const uint8_t>(pixels, pixels->data()); });
}

Ptr<Material> Blending(Blend blend) {
    auto material = New<Material>("ui");
    material->SetBlend(blend);
    return material;
}

class Drawer {
public:
    explicit Drawer(bool opensAnew) : m_opensAnew(opensAnew) {}

    void DrawAll();

private:
    static constexpr int SIDE = 64;  // of the window
    static constexpr float SMALL = 8, LARGE = 32;

    void Draw(const Pass& pass);
    void OnCanvas(float size, const Ptr<Texture>& texture, const Ptr<Material>& material = {},
                  bool isClipped = false);
    void InSpace(const Ptr<Texture>& texture, const Ptr<Material>& material, bool isTransparent = true);
    void Enlarged();

    Window m_window;
    bool m_opensAnew;
    Ptr<RenderTexture> m_target;  // empty: into the window
};

void Drawer::Draw(const Pass& pass) {
    bool isOpen = m_window.Width() > 0 && !m_opensAnew;
    if (isOpen ||
        m_window.Open({.width = SIDE, .height = SIDE, .isOffscreen = true, .waitsForScreen = false}))
        Renderer::Draw(m_window, {pass});
}

void Drawer::OnCanvas(float size, const Ptr<Texture>& texture, const Ptr<Material>& material,
                      bool isClipped) {
    DrawList list;
    DrawList::Slot slot = list.Add();
    UiVertex quad[] = {{{0, 0}, {0, 0}}, {{size, 0}, {1, 0}}, {{size, size}, {1, 1}}, {{0, size}, {0, 1}}};
    list.SetQuads(slot, quad);
    list.SetLook(slot, texture, material);
    if (isClipped) list.SetClip(slot, Clip{{0, 0}, {size / 2, size}});
    list.SetOrder({&slot, 1});
    Draw({.canvases = {{&list, Renderer::CanvasMatrix(SIDE, SIDE)}}});
}

void Drawer::InSpace(const Ptr<Texture>& texture, const Ptr<Material>& material, bool isTransparent) {
    auto triangle = New<MeshData>();
    triangle->vertices = {{{0, 0, 0}, {0, 0}}, {{0.1f, 0, 0}, {1, 0}}, {{0, 0.1f, 0}, {0, 1}}};
    triangle->indices = {0, 1, 2};
    material->SetTexture("_MainTex", texture);
    Draw({.target = m_target,
          .meshes = {{.mesh = triangle, .material = material, .isTransparent = isTransparent}}});
}

/// As a window does with its picture at low quality.
void Drawer::Enlarged() {
    const Quality::Level usual = Quality::Now();
    Quality::Set(Quality::LOW);
    m_window.Resize(1280, 720);
    Renderer::Draw(m_window, {Pass{.clear = Pass::Clear::COLOR}});
    Quality::Set(usual);
}

void Drawer::DrawAll() {
    // To software drawing a side that is a power of two makes another kind of texture.
    const Ptr<Texture> page = White(3, 3), lowPage = White(3, 4), square = White(4, 4), ground = White(3, 3),
                       letters = Texture::Coverage(4, 4);
    ground->SetWrap(Texture::Wrap::REPEAT);

    for (auto& texture : {page, Ptr<Texture>()}) OnCanvas(LARGE, texture);  // which needs no blending
    OnCanvas(SMALL, {});
    for (bool isClipped : {false, true}) {
        for (auto& texture : {page, lowPage, square, letters}) OnCanvas(SMALL, texture, {}, isClipped);
        for (auto& texture : {page, square}) OnCanvas(SMALL, texture, Blending(Blend::ADD), isClipped);
        for (auto* shader : {"grey", "solid"}) OnCanvas(SMALL, page, New<Material>(shader), isClipped);
    }
    for (auto& texture : {page, ground}) InSpace(texture, New<Material>("land"), false);
    for (auto& texture : {lowPage, ground}) InSpace(texture, New<Material>("land"));
    InSpace(lowPage, New<Material>("board"));
    InSpace(page, New<Material>("grey"));
    for (auto& texture : {page, square, letters}) InSpace(texture, New<Material>("ui"));
    for (auto& texture : {page, lowPage, square}) InSpace(texture, Blending(Blend::ADD));
    InSpace(page, Blending(Blend::LIGHT));

    // Views of the board inside a screen, and what glows in battles, go into a texture.
    Ptr<RenderTexture> view = RenderTexture::Make(3, 3);
    for (auto& target : {view, Ptr<RenderTexture>()}) {
        m_target = target;
        for (auto* shader : {"land", "figure", "outline"}) InSpace(page, New<Material>(shader));
        for (bool isTransparent : {false, true})
            for (auto& texture : {page, Ptr<Texture>()})
                InSpace(texture, New<Material>("board"), isTransparent);
    }
    auto bloom = New<Material>("bloom");
    bloom->SetBlend(Blend::ADD);
    InSpace(view, bloom);
    Enlarged();
}

}  // namespace

void ShaderCache::Fill() {
    // Once the driver has compiled a program's first shader, it files the others under other names. This
    // client may have come before us, and the next one finds all of them compiled: so both names are needed,
    // these first.
    for (bool opensAnew : {false, true}) Drawer(opensAnew).DrawAll();
}

void ShaderCache::FillAside() {
    pid_t child = fork();
    if (child == 0) {
        if (fork() != 0) _exit(0);  // so that the client need not wait for the one that works
        sleep(1);                   // the client's first picture goes before
        if (nice(10) >= 0) Fill();
        std::exit(0);
    }
    if (child > 0) waitpid(child, nullptr, 0);
}
