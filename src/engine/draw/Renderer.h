#pragma once
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <vector>

#include "engine/base/Color.h"
#include "engine/draw/Material.h"
#include "engine/draw/MeshData.h"
#include "engine/draw/RenderTexture.h"

class DrawList;
class Window;

/// A mesh at its place in the world, for one frame. Its texture is the material's "_MainTex".
struct MeshDraw {
    Ptr<MeshData> mesh;
    glm::mat4 model{1};
    Ptr<Material> material;
    bool isTransparent = false;  // drawn after the others, from back to front, and hides nothing
    int order = 0;               // lower ones are drawn first; counts before the distance
};

/// A canvas, for one frame.
struct CanvasDraw {
    DrawList* list;
    glm::mat4 matrix;  // from its units to -1 … 1
};

/// What one camera shows in this frame: meshes, then canvases in this order.
struct Pass {
    enum class Clear { NOTHING, DEPTH, COLOR };

    float depth = 0;  // the lowest is drawn first; equal ones in the order of the list
    Clear clear = Clear::DEPTH;
    Color background{0, 0, 0, 1};
    Ptr<RenderTexture> target;    // empty: the window
    glm::vec2 viewportMin{0, 0};  // as shares of the target
    glm::vec2 viewportMax{1, 1};
    glm::mat4 matrix{1};  // of the meshes: from the world to -1 … 1
    Color ambient;        // light on materials of the board
    std::vector<MeshDraw> meshes;
    std::vector<CanvasDraw> canvases;
};

/// Draws frames into the open window and into the textures that passes name.
namespace Renderer {

struct Counters {
    int drawCalls = 0;
    int vertices = 0;
    float area = 0;        // share of the window that was drawn anew
    double prepareMs = 0;  // until the first call to the drawing context
    double drawMs = 0;  // from then on; software drawing goes on behind it until the window shows the frame
};

void Draw(const Window& window, std::vector<Pass> passes);
/// Draws nothing, and says so, when the window shows just this picture already. With `mayRest`, while the
/// player only looks on, small changes are shown 30 times a second.
bool DrawIfNew(const Window& window, std::vector<Pass> passes, bool mayRest = false);

/// Of the last frame.
const Counters& LastFrame();

/// From a canvas with (0, 0) at its bottom left to a whole target.
glm::mat4 CanvasMatrix(float width, float height);

}  // namespace Renderer
