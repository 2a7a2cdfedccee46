#pragma once
#include <string>

#include "engine/board/BoardPart.h"
#include "engine/draw/text/TextMesh.h"
#include "engine/draw/text/TextStyle.h"

/// A line of text in space, with its middle on its object's place. It faces the camera, and is never
/// mirrored.
class TextOnBoard : public BoardPart {
public:
    std::string text;
    Color color;
    float opacity = 1;
    float size = 0.5f;  // of its font, in units of the board
    float outline = 0;  // as a share of that
    Color outlineColor{0, 0, 0, 1};

    Ptr<MeshData> Mesh() override;
    void Draw(const BoardCamera& camera, std::vector<MeshDraw>& draws) override;

private:
    // Laid out anew when one of these has changed.
    std::string m_shown;
    TextPaint m_paint;
    TextMesh m_letters;
    glm::vec2 m_middle{0};
    Ptr<Material> m_shared;
};
