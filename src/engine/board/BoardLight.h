#pragma once
#include <vector>

#include "engine/base/Color.h"
#include "engine/draw/Material.h"
#include "engine/objects/Component.h"

/// A light beside the ambient one. That falls on everything; this only on what is drawn with its materials,
/// so that the land can go dark while the units on it stay bright.
class BoardLight : public Component {
public:
    Color color;

    /// The material for all that shows this texture in this light.
    Ptr<Material> Lit(const Ptr<Texture>& texture);

    void OnLateUpdate() override;

private:
    std::vector<Ptr<Material>> m_lit;
};
