#pragma once
#include <string>

#include "engine/board/PictureOnBoard.h"

/// The frames of an effect, from the first whenever its object is shown. Before and after them nothing is
/// seen. They are fetched when they are drawn, so it costs nothing where nobody looks.
class FramesOnBoard : public PictureOnBoard {
public:
    void OnEnable() override;
    Ptr<MeshData> Mesh() override;
    Ptr<Sprite> FirstFrame() const;  // empty without a figure

protected:
    std::string m_Figure;
    float m_Delay = 0;  // seconds of game time
    float m_Speed = 1;
    bool m_Loop = false;

private:
    double m_shownAt = 0;
};
