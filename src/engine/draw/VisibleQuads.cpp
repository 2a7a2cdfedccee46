/*
 * Turns the canvases of a frame into one list of quads, leaving out or cutting those that later
 * opaque ones lie over. Fill goes over all sheets three times: it notes how each lies in the
 * window, collects the covers in whole pixels, then adds what remains visible, grouped in runs for
 * each pass. The covers of all sheets must be known before the first quad is added, since a sheet
 * is hidden by those after it. Place and then Within pick the quads for a part of the window, and
 * both build on what the last Fill left.
 */
#include "engine/draw/VisibleQuads.h"

#include <glm/common.hpp>

#include "engine/draw/FetchedTexture.h"

namespace {

// In a window of 1000 x 500 pixels a cover needs 10000 of them. Smaller opaque quads are drawn but
// hide nothing.
constexpr float LEAST_COVER = 0.02f;  // share of the window
constexpr float LEAST_CUT = 2000;     // pixels that are worth the further quads around a hole

/// An upright rectangle with an upright part of its texture, as sprites are.
bool IsUpright(const UiVertex* quad) {
    // The corners run from min over (max.x, min.y) to max and (min.x, max.y). They are compared
    // exactly, so the slightest turn counts as not upright.
    auto isBox = [quad](glm::vec2 UiVertex::* corner) {
        glm::vec2 min = quad[0].*corner, max = quad[2].*corner;
        return quad[1].*corner == glm::vec2(max.x, min.y) && quad[3].*corner == glm::vec2(min.x, max.y);
    };
    return isBox(&UiVertex::position) && isBox(&UiVertex::uv);
}

/// One that stays the same picture in pieces.
bool IsPlain(const UiVertex* quad) {
    return IsUpright(quad) &&
           std::all_of(quad + 1, quad + 4, [quad](const UiVertex& v) { return v.color == quad->color; });
}

// In doubt the answer is no, as for a texture that is no FetchedTexture: a wrong no costs time, a
// wrong yes would leave out quads that shine through.
bool IsOpaque(const UiVertex* quad, const DrawBatch& batch) {
    bool isFull = std::all_of(quad, quad + 4, [](const UiVertex& v) { return v.color >> 24 == 255; });
    if (!isFull || !IsUpright(quad)) return false;
    if (!batch.texture) return true;
    auto* texture = dynamic_cast<FetchedTexture*>(batch.texture.Get());
    return texture && texture->IsOpaque(quad[0].uv, quad[2].uv);
}

}  // namespace

void VisibleQuads::Fill(std::span<const Pass> passes, glm::vec2 windowSize) {
    m_window = {{0, 0}, windowSize};
    m_sheets.clear();
    m_covers.clear();
    m_hiddenPasses = 0;
    m_vertices.clear();
    m_runs.assign(passes.size(), {});
    for (size_t i = 0; i < passes.size(); ++i)
        for (const CanvasDraw& canvas : passes[i].canvases) AddSheet(passes[i], i, canvas);
    for (size_t i = 0; i < m_sheets.size(); ++i) FindCovers(i);
    for (size_t i = 0; i < m_sheets.size(); ++i) AddQuads(i);
}

void VisibleQuads::Place(std::span<const Pass> passes) {
    // One box for each quad, found by v / 4. The passes must be those of the last Fill, because
    // m_runs is read by their numbers.
    m_places.resize(m_vertices.size() / 4);
    for (size_t i = 0; i < passes.size(); ++i) {
        Box viewport = ViewportOf(passes[i], m_window.max);
        for (const Run& run : m_runs[i])
            for (int v = run.firstVertex; v < run.firstVertex + run.vertices; v += 4)
                m_places[v / 4] = PixelsOf(Box::Around(&m_vertices[v]), *run.matrix, viewport);
    }
}

VisibleQuads VisibleQuads::Within(const Box& pixels) const {
    VisibleQuads part;
    // What fills the whole window fills each part of it too, so the count holds unchanged.
    part.m_hiddenPasses = m_hiddenPasses;
    part.m_runs.resize(m_runs.size());
    for (size_t i = 0; i < m_runs.size(); ++i) {
        for (const Run& run : m_runs[i]) {
            // Vertices are numbered anew in the part, so a run begins where the part's own list
            // ends now.
            int first = static_cast<int>(part.m_vertices.size());
            for (int v = run.firstVertex; v < run.firstVertex + run.vertices; v += 4)
                if (m_places[v / 4].Meets(pixels))
                    part.m_vertices.insert(part.m_vertices.end(), &m_vertices[v], &m_vertices[v] + 4);
            int added = static_cast<int>(part.m_vertices.size()) - first;
            if (added > 0) part.m_runs[i].push_back({run.batch, run.matrix, run.isOpaque, first, added});
        }
    }
    return part;
}

void VisibleQuads::AddSheet(const Pass& pass, size_t passNumber, const CanvasDraw& canvas) {
    const glm::mat4& m = canvas.matrix;
    Sheet& sheet = m_sheets.emplace_back(&canvas.list->Prepare(), &m, passNumber);
    // Flat means scaled and moved but not turned, mirrored or seen in perspective, so that a box
    // stays a box in pixels and ToUnits can divide by the scale.
    sheet.isFlat = !pass.target && m[0].x > 0 && m[1].y > 0 && m[0].y == 0 && m[1].x == 0 && m[0].w == 0 &&
                   m[1].w == 0 && m[3].w == 1 && m[0].z == 0 && m[1].z == 0 && std::abs(m[3].z) <= 1;
    if (!sheet.isFlat) return;
    sheet.viewport = ViewportOf(pass, m_window.max);
    glm::vec2 half = (sheet.viewport.max - sheet.viewport.min) / 2.f;
    // The clip space is 2 wide, hence the half: with m[0].x = 0.002 and a viewport 1000 pixels
    // wide, a unit is 0.002 * 500 = 1 pixel.
    sheet.scale = glm::vec2(m[0].x, m[1].y) * half;
    sheet.origin = sheet.viewport.min + (glm::vec2(m[3]) + 1.f) * half;
}

void VisibleQuads::FindCovers(size_t sheetNumber) {
    constexpr float SLACK = 0.25f;  // a pixel is filled when its middle is
    const Sheet& sheet = m_sheets[sheetNumber];
    if (!sheet.isFlat) return;
    for (const DrawBatch& batch : sheet.contents->batches) {
        // IsOpaque judges by colours and texture alone, which says nothing about what a material
        // draws.
        if (batch.material) continue;
        for (int i = batch.firstVertex; i < batch.firstVertex + batch.vertices; i += 4) {
            const UiVertex* quad = &sheet.contents->vertices[i];
            Box box = Box::Around(quad);
            // Quads fade within the soft rim of a clip, so just the area inside it can hide
            // anything.
            if (auto& clip = batch.clip)
                box = box.Within({clip->min + clip->softness, clip->max - clip->softness});
            box = sheet.ToPixels(box).Within(sheet.viewport);
            if (box.Area() < LEAST_COVER * m_window.Area() || !IsOpaque(quad, batch)) continue;
            // With the slack, 10.2 becomes 10 but 10.3 becomes 11, and at the far side 99.8
            // becomes 100.
            box = {glm::ceil(box.min - SLACK), glm::floor(box.max + SLACK)};
            // Sheets come in drawing order, so the last one that fills the window sets the highest
            // count.
            if (box.Holds(m_window)) m_hiddenPasses = sheet.pass + 1;
            m_covers.push_back({box, sheetNumber, i});
        }
    }
}

void VisibleQuads::AddQuads(size_t sheetNumber) {
    const Sheet& sheet = m_sheets[sheetNumber];
    std::vector<Cover> covers;  // in the sheet's units
    for (const Cover& cover : m_covers)
        if (sheet.isFlat && cover.sheet >= sheetNumber)
            covers.push_back({sheet.ToUnits(cover.box), cover.sheet, cover.vertex});
    std::span<const Cover> later = covers;
    std::vector<Run>& runs = m_runs[sheet.pass];
    for (const DrawBatch& batch : sheet.contents->batches) {
        for (int i = batch.firstVertex; i < batch.firstVertex + batch.vertices; i += 4) {
            // A quad must not hide itself or what comes after it. Covers stand in the same order
            // as the quads, so each is dropped from the front when its own quad is reached. This
            // has to happen before the clip test can skip the quad, or the front would never match
            // again.
            bool isCover = !later.empty() && later[0].sheet == sheetNumber && later[0].vertex == i;
            if (isCover) later = later.subspan(1);
            const UiVertex* quad = &sheet.contents->vertices[i];
            Box box = Box::Around(quad);
            if (sheet.isFlat) box = box.Within(sheet.ToUnits(sheet.viewport));
            if (batch.clip && box.Within({batch.clip->min, batch.clip->max}).Area() == 0) continue;

            int first = static_cast<int>(m_vertices.size());
            // The least cut goes from pixels to square units: at a scale of 2 x 2 it is 2000 / 4 =
            // 500.
            AddUncovered(quad, box, later, LEAST_CUT / (sheet.scale.x * sheet.scale.y));
            int added = static_cast<int>(m_vertices.size()) - first;
            if (added == 0) continue;
            // A clipped cover is opaque inside its clip alone; its rim may still need blending.
            bool isOpaque = isCover && !batch.clip;
            if (runs.empty() || runs.back().batch != &batch || runs.back().matrix != sheet.matrix ||
                runs.back().isOpaque != isOpaque)
                runs.push_back({&batch, sheet.matrix, isOpaque, first, 0});
            runs.back().vertices += added;
        }
    }
}

/// Adds that part of the quad, in pieces around the covers.
void VisibleQuads::AddUncovered(const UiVertex* quad, const Box& part, std::span<const Cover> covers,
                                float leastCut) {
    if (part.Area() == 0 || std::ranges::any_of(covers, [&](auto& cover) { return cover.box.Holds(part); }))
        return;
    // Covers before this one take less than leastCut of the part, and so of any piece of it, which
    // is why the pieces are checked against the later ones only.
    auto cut =
        std::ranges::find_if(covers, [&](auto& cover) { return cover.box.Within(part).Area() >= leastCut; });
    if (cut != covers.end() && IsPlain(quad)) {
        Box hole = cut->box.Within(part);
        // For a part from (0, 0) to (100, 100) and a hole from (20, 30) to (60, 80), the strips
        // below and above are 100 wide, those left and right 50 high. Where the hole touches an
        // edge, the piece has no area and is dropped by the first test.
        for (const Box& piece :
             {Box{part.min, {part.max.x, hole.min.y}}, Box{{part.min.x, hole.max.y}, part.max},
              Box{{part.min.x, hole.min.y}, {hole.min.x, hole.max.y}},
              Box{{hole.max.x, hole.min.y}, {part.max.x, hole.max.y}}})
            AddUncovered(quad, piece, {cut + 1, covers.end()}, leastCut);
    } else if (part.Holds(Box::Around(quad)) || !IsPlain(quad)) {
        m_vertices.insert(m_vertices.end(), quad, quad + 4);
    } else {
        // If x from 0 to 100 shows u from 0 to 0.5, a corner at 40 gets 0.2. The division has no
        // zero below it, since a quad without area has returned already.
        glm::vec2 uvPerUnit = (quad[2].uv - quad[0].uv) / (quad[2].position - quad[0].position);
        for (glm::vec2 corner : {part.min, {part.max.x, part.min.y}, part.max, {part.min.x, part.max.y}})
            m_vertices.push_back({corner, quad->uv + (corner - quad->position) * uvPerUnit, quad->color});
    }
}
