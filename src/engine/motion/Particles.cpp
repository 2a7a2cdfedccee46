/*
 * Emits particles over the rounds of an effect and turns them into quads. OnUpdate passes the
 * frame's time to Simulate, which ages what flies, emits what came due, drops what has outlived
 * its lifetime and raises `ended` once until the next Rewind. Emit fixes the random choices of a
 * particle at its birth; All computes the rest from its age, and Draw makes four corners of each
 * result.
 */
#include "engine/motion/Particles.h"

#include "engine/base/Random.h"
#include "engine/draw/Quality.h"
#include "engine/objects/ComponentClass.h"

COMPONENT(Particles, Graphic) FIELDS(m_Effect, m_StartColor, m_RealTime, ended);

// A slip in an effect must not stop the client.
static constexpr size_t MOST = 2000;  // at a time
static constexpr float SHORTEST_LOOP = 0.01f;

static float Pick(glm::vec2 range) {
    return Random::Range(range.x, range.y);
}

static glm::vec2 Direction(float degrees) {
    return {std::cos(glm::radians(degrees)), std::sin(glm::radians(degrees))};
}

static Ptr<Sprite> SoftDot() {
    static Ptr<Sprite> s_dot;
    if (s_dot) return s_dot;
    constexpr int SIZE = 32;
    Picture picture(SIZE, SIZE);
    for (int i = 0; i < SIZE * SIZE; ++i) {
        // Pixel centres on a scale from -1 to 1: the first is at 0.5 * 2 / 32 - 1 = -0.96875.
        // Alpha reaches 0 at a distance of 1, so the corners are empty.
        glm::vec2 from = (glm::vec2(i % SIZE, i / SIZE) + 0.5f) * 2.f / static_cast<float>(SIZE) - 1.f;
        float alpha = 1 - glm::smoothstep(0.f, 1.f, glm::length(from));
        uint32_t bytes = Color{alpha, alpha, alpha, alpha}.Bytes();
        std::memcpy(&picture.pixels[static_cast<size_t>(i) * 4], &bytes, 4);
    }
    return s_dot = Sprite::From(Texture::From(std::move(picture), true), "dot");
}

static Ptr<Material> Glow() {
    static Ptr<Material> s_glow = New<Material>();
    s_glow->SetBlend(Material::Blend::ADD);
    return s_glow;
}

void Particles::OnEnable() {
    m_passing.Begin();
    Rewind();
}

void Particles::OnUpdate() {
    if (!m_hasEnded) Simulate(m_passing.Passed(m_RealTime));
}

void Particles::SetEffect(Ptr<ParticleEffect> effect) {
    m_Effect = std::move(effect);
    Rewind();
}

void Particles::Rewind() {
    m_flying.clear();
    m_time = m_due = 0;
    if (m_Effect && m_Effect->values.glows && !GetMaterial()) SetMaterial(Glow());
    m_isStopped = m_hasBegun = m_hasEnded = false;
    Redraw();
}

bool Particles::IsAlive() const {
    bool emits = m_Effect && !m_isStopped && (m_Effect->values.loop || m_time < m_Effect->values.duration);
    return emits || !m_flying.empty();
}

const ColorRamp& Particles::StartColor() const {
    static const ColorRamp white;
    if (!m_StartColor.keys.empty()) return m_StartColor;
    return m_Effect ? m_Effect->values.startColor : white;
}

void Particles::SetStartColor(ColorRamp colors) {
    m_StartColor = std::move(colors);
}

void Particles::Simulate(float seconds) {
    if (!m_Effect) return;
    const ParticleValues& values = m_Effect->values;
    float duration = values.loop ? std::max(values.duration, SHORTEST_LOOP) : values.duration;
    // Done before emitting, because Emit gives new particles their age within this frame.
    for (Flying& flying : m_flying) flying.age += seconds;

    // Quality thins streams and crowds alike: at a share of 0.5 a burst of 5 becomes 3, while one
    // of 2 stays 2.
    float rate = values.rate * Quality::ParticleShare();
    // A burst of one or two is a shape, not a crowd.
    int burst =
        values.burst <= 2
            ? values.burst
            : static_cast<int>(std::ceil(static_cast<float>(values.burst) * Quality::ParticleShare()));
    float left = seconds;
    while (!m_isStopped) {
        if (m_time >= duration && values.loop) m_time = 0, m_hasBegun = false;
        // Stands before the test of part, so a burst appears even in a frame of 0 seconds.
        if (!std::exchange(m_hasBegun, true))
            for (int i = 0; i < std::min<int>(burst, MOST); ++i) Emit(m_time, left);
        float part = std::min(left, duration - m_time);
        if (part <= 0) break;
        // Those that came within the frame have already flown a while, so that streams have no gaps.
        m_due += part * rate;
        // m_due carries fractions on. With rate 10, part 0.25 and nothing left over it is 2.5: two
        // particles, 0.15 and 0.05 seconds old at the end of this part, and 0.5 remains. It is
        // below 1 before each part, so reaching 1 needs a rate above 0 and ago can be divided by
        // it.
        for (; m_due >= 1 && m_flying.size() < MOST; --m_due) {
            float ago = (m_due - 1) / rate;
            Emit(m_time + part - ago, left - part + ago);
        }
        // At the limit the backlog is dropped, or it would rush out once there is room.
        if (m_due >= 1) m_due = 0;
        m_time += part;
        left -= part;
    }
    std::erase_if(m_flying, [](const Flying& flying) { return flying.age >= flying.lifetime; });
    Redraw();
    // m_hasEnded is set before the call, so a listener may Rewind and its reset lasts.
    if (!IsAlive() && !std::exchange(m_hasEnded, true)) ended.Raise();
}

void Particles::Emit(float time, float age) {
    if (m_flying.size() >= MOST) return;
    const ParticleValues& values = m_Effect->values;
    Flying flying;
    // Half the spread goes to each side: 60 around 90 gives 60 to 120.
    float direction = values.direction + Random::Range(-values.spread, values.spread) / 2;
    if (values.shape == ParticleShape::CIRCLE) {
        direction = Random::Range(0.f, 360.f);
        // The root spreads particles evenly over the area; without it they would crowd at the
        // centre. The velocity uses the same direction, so they fly outwards.
        flying.from = Direction(direction) * std::sqrt(Random::Range(0.f, 1.f)) * values.area / 2.f;
    } else if (values.shape == ParticleShape::BOX) {
        flying.from = {Random::Range(-0.5f, 0.5f) * values.area.x,
                       Random::Range(-0.5f, 0.5f) * values.area.y};
    }
    flying.velocity = Direction(direction) * Pick(values.speed);
    flying.age = age;
    flying.lifetime = Pick(values.lifetime);
    flying.size = Pick(values.size);
    flying.angle = Pick(values.angle);
    flying.spin = Pick(values.spin);
    flying.color = StartColor().Evaluate(values.duration > 0 ? time / values.duration : 0);
    m_flying.push_back(flying);
}

std::vector<Particles::Particle> Particles::All() const {
    std::vector<Particle> all;
    if (!m_Effect) return all;
    const ParticleValues& values = m_Effect->values;
    all.reserve(m_flying.size());
    for (const Flying& f : m_flying) {
        // Simulate has removed those whose age reached their lifetime, so this stays below 1.
        float life = f.age / f.lifetime;
        // Computed from birth, not step by step, so frame length does not bend the path: speed 100
        // up, gravity -200 and age 0.5 give (100 - 50) * 0.5 = 25.
        all.push_back({f.from + (f.velocity + values.gravity * f.age / 2.f) * f.age,
                       f.size * values.grow.Evaluate(life), f.angle + f.spin * f.age,
                       f.color * values.color.Evaluate(life)});
    }
    return all;
}

Ptr<Sprite> Particles::ShownSprite() const {
    return m_Effect && m_Effect->values.sprite ? m_Effect->values.sprite : SoftDot();
}

void Particles::Draw(Look& look) {
    Ptr<Sprite> sprite = ShownSprite();
    look.texture = sprite->texture;
    // The longer side gets 0.5: 64 by 32 pixels give 0.5 and 0.25.
    glm::vec2 half = sprite->pixels / std::max(sprite->pixels.x, sprite->pixels.y) / 2.f;
    glm::vec2 uvMin = sprite->UvMin(), uvMax = sprite->UvMax();
    for (const Particle& particle : All()) {
        // y is x turned by 90 degrees and must be made before x is scaled.
        glm::vec2 x = Direction(particle.angle) * particle.size, y(-x.y, x.x);
        x *= half.x;
        y *= half.y;
        uint32_t color = particle.color.Bytes();
        look.quads.push_back({particle.position - x - y, uvMin, color});
        look.quads.push_back({particle.position + x - y, {uvMax.x, uvMin.y}, color});
        look.quads.push_back({particle.position + x + y, uvMax, color});
        look.quads.push_back({particle.position - x + y, {uvMin.x, uvMax.y}, color});
    }
}
