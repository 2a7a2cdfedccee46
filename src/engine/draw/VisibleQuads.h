#pragma once
// Only for the .cpp files of this folder.
#include <span>
#include <vector>

#include "engine/draw/Boxes.h"
#include "engine/draw/DrawListContents.h"
#include "engine/draw/Renderer.h"

/// The quads of all canvases of a frame, without what large opaque ones hide. Menus lie over each other in
/// ten layers and more, and every pixel of each costs its time, above all in software.
class VisibleQuads {
public:
    /// Quads of one batch that one call draws.
    struct Run {
        const DrawBatch* batch;
        const glm::mat4* matrix;
        bool isOpaque;  // they need no blending
        int firstVertex;
        int vertices;
    };

    /// Passes in drawing order; the runs point into them.
    void Fill(std::span<const Pass> passes, glm::vec2 windowSize);
    /// For `Within`: finds out where they are in the window.
    void Place(std::span<const Pass> passes);
    /// Those that reach into this part of it.
    VisibleQuads Within(const Box& pixels) const;

    const std::vector<UiVertex>& Vertices() const { return m_vertices; }
    const std::vector<Run>& RunsOf(size_t pass) const { return m_runs[pass]; }
    /// Whether a canvas hides all of the window up to that pass's meshes.
    bool AreMeshesHidden(size_t pass) const { return pass < m_hiddenPasses; }

private:
    /// A canvas of a pass. One that is turned, or drawn into a texture, neither hides nor is hidden.
    struct Sheet {
        const DrawList::Contents* contents;
        const glm::mat4* matrix;
        size_t pass;
        bool isFlat = false;
        glm::vec2 scale{1}, origin{0};  // from its units to the window's pixels
        Box viewport{};                 // in pixels

        Box ToPixels(const Box& box) const { return {box.min * scale + origin, box.max * scale + origin}; }
        Box ToUnits(const Box& box) const { return {(box.min - origin) / scale, (box.max - origin) / scale}; }
    };

    /// Whole pixels that an opaque quad fills.
    struct Cover {
        Box box;
        size_t sheet;
        int vertex;  // the first of its quad
    };

    void AddSheet(const Pass& pass, size_t passNumber, const CanvasDraw& canvas);
    void FindCovers(size_t sheetNumber);
    void AddQuads(size_t sheetNumber);
    void AddUncovered(const UiVertex* quad, const Box& part, std::span<const Cover> covers, float leastCut);

    Box m_window;
    std::vector<Sheet> m_sheets;
    std::vector<Cover> m_covers;  // in drawing order
    size_t m_hiddenPasses = 0;
    std::vector<UiVertex> m_vertices;
    std::vector<Box> m_places;  // of each quad, in pixels
    std::vector<std::vector<Run>> m_runs;
};
