#pragma once

/// How much the engine spends on looks. Scenes are made for MEDIUM.
namespace Quality {

enum Level { LOW, MEDIUM, HIGH, LEVELS };

Level Now();
void Set(Level level);

/// How much shaders may do: 100, 200 or 300. The most lets cameras show their bloom.
int ShaderDetail();
void SetShaderDetail(int detail);
bool HasBloom();

float ParticleShare();  // of those that an effect asks for
bool HasShadows();

}  // namespace Quality
