/*
 * Holds one level and one shader detail, each set without touching the other, and derives the
 * engine's choices from them: particles and shadows from the level, bloom from the detail.
 */
#include "engine/draw/Quality.h"

#include "engine/base/Static.h"

namespace {

struct ChosenQuality {
    Quality::Level level = Quality::MEDIUM;
    int shaderDetail = 100;
};
Static<ChosenQuality> s_quality;

}  // namespace

Quality::Level Quality::Now() {
    return s_quality->level;
}

void Quality::Set(Level level) {
    s_quality->level = level;
}

float Quality::ParticleShare() {
    // Indexed by Level: LOW gives 0.5, MEDIUM 1, HIGH 1.5.
    constexpr float SHARES[LEVELS] = {0.5f, 1, 1.5f};
    return SHARES[Now()];
}

bool Quality::HasShadows() {
    return Now() > LOW;
}

int Quality::ShaderDetail() {
    return s_quality->shaderDetail;
}

void Quality::SetShaderDetail(int detail) {
    s_quality->shaderDetail = detail;
}

bool Quality::HasBloom() {
    return ShaderDetail() >= 300;
}
