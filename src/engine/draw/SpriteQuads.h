#pragma once
#include <glm/vec2.hpp>
#include <vector>

#include "engine/draw/UiVertex.h"

class Sprite;

/// Adds the quads that show a sprite on the element from `min` to `max`, in units of the canvas: sliced when
/// it has a border, else stretched; its overdraw reaches beyond the element. `color` is `Color::Bytes()`.
void AddSpriteQuads(std::vector<UiVertex>& quads, const Sprite& sprite, glm::vec2 min, glm::vec2 max,
                    uint32_t color);
