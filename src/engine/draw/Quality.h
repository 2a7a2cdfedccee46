#pragma once

/// How much the engine spends on looks. Scenes are made for MEDIUM.
namespace Quality {

enum Level { LOW, MEDIUM, HIGH, LEVELS };

Level Now();
void Set(Level level);

float ParticleShare();  // of those that an effect asks for
bool HasShadows();

}  // namespace Quality
