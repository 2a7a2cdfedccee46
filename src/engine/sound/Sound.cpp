/*
 * Times a sound by the clock and not by the device. Play, Pause, Stop and the fades only set
 * moments and a target; Update compares these with Clock::RealTime on each frame and ends the
 * sound, pauses it or lets it go on. Heard multiplies volume, fade, group and distance: above zero
 * Update starts a Voice or adjusts it, at zero it hands the voice to SoundPlayer to fade out. A
 * voice that starts later begins at Time, as if it had been there all along.
 */
#include "engine/sound/Sound.h"

#include "engine/base/Clock.h"
#include "engine/objects/Object.h"
#include "engine/sound/SoundListener.h"
#include "engine/sound/SoundPlayer.h"
#include "engine/sound/Voice.h"

namespace {

constexpr float NEAR = 20;  // units within which a sound is as loud as at the ear

constexpr float TAIL = 0.1f;  // seconds that the device may be behind the clock

/// How much of a sound from this place reaches the left and the right ear.
glm::vec2 Reaching(glm::vec3 place) {
    Ref<SoundListener> listener = SoundListener::Current();
    if (!listener) return {1, 1};
    Object& ear = listener->GetObject();
    glm::vec3 way = place - ear.WorldPosition();
    // A place 40 units along the ear's x axis gives side 1, so 0 on the left and 20 / 40 = 0.5 on
    // the right. Nearer than NEAR the divisor stays 20, so side shrinks towards 0 and nothing is
    // divided by zero.
    float distance = std::max(glm::length(way), NEAR);
    float side = glm::dot(way, glm::normalize(glm::vec3(ear.ToWorld()[0]))) / distance;
    return glm::min(glm::vec2(1 - side, 1 + side), 1.f) * (NEAR / distance);
}

}  // namespace

Sound::Sound() = default;
Sound::~Sound() = default;

bool Sound::IsMusic() const {
    return m_source->info.category == SoundCategory::MUSIC;
}

float Sound::Time() const {
    double now = m_isPaused ? m_pause : std::max(Clock::RealTime(), m_start);
    double time = now - m_begin;
    return static_cast<float>(m_isLooping ? std::fmod(time, m_length) : std::min<double>(time, m_length));
}

void Sound::Stop(float fadeOut) {
    // A paused sound ends at once, because Update leaves it before it looks at fades.
    if (fadeOut > 0 && !m_isPaused)
        FadeTo(0, fadeOut, Then::STOP);
    else
        End();
}

void Sound::Pause(float fadeOut) {
    if (m_isPaused || m_then == Then::STOP) return;
    FadeTo(0, fadeOut, Then::PAUSE);
    Update();
}

void Sound::Resume(float fadeIn) {
    if (m_isPaused) {
        double paused = Clock::RealTime() - m_pause;
        // Begun at 8, paused at 10 and resumed at 14, the sound now counts as begun at 12, so Time
        // is still 2.
        m_begin += paused;
        m_start += paused;
        m_isPaused = false;
    } else if (m_then == Then::GO_ON) {
        return;
    }
    FadeTo(1, fadeIn, Then::GO_ON);
    Update();
}

bool Sound::GoOnAs(std::string_view name, bool isLooping) {
    Ptr<KnownSound> other = SoundPlayer::Get().Find(name);
    if (m_isOver || !other || !other->SoundsLike(*m_source)) return false;
    m_name = other->info.name;
    m_source = other;
    double now = m_isPaused ? m_pause : std::max(Clock::RealTime(), m_start);
    // With a length of 60 and a begin 130 seconds ago, Time is 10. If the two full rounds still
    // counted, a sound that stops looping here would be at its end at once.
    m_begin = now - Time();  // of this round: it may be the last one
    m_isLooping = isLooping && m_length > 0;
    if (m_voice) m_voice->SetLooping(m_isLooping);
    return true;
}

float Sound::Loudness() const {
    glm::vec2 heard = Heard();
    return std::max(heard.x, heard.y);
}

glm::vec2 Sound::Heard() const {
    if (m_isOver || m_isPaused || m_isEcho || Clock::RealTime() < m_start) return {0, 0};
    float faded = Faded();
    faded *= 2 - faded;  // two pieces that fade into each other are together as loud as one
    float volume = m_source->info.volume * m_volume * faded;
    volume *= SoundPlayer::Get().VolumeOf(m_source->info.category);
    return glm::clamp((m_isInSpace ? Reaching(m_place) : glm::vec2(1)) * volume, 0.f, 1.f);
}

void Sound::FadeTo(float volume, float seconds, Then then) {
    m_fadeFrom = Faded();
    m_fadeTo = volume;
    m_fadeSeconds = seconds;
    m_fadeBegin = Clock::RealTime();
    m_then = then;
}

float Sound::Faded() const {
    if (m_fadeSeconds <= 0) return m_fadeTo;
    auto share = static_cast<float>((Clock::RealTime() - m_fadeBegin) / m_fadeSeconds);
    return glm::mix(m_fadeFrom, m_fadeTo, std::clamp(share, 0.f, 1.f));
}

void Sound::End() {
    m_isOver = true;
    DropVoice();
}

void Sound::DropVoice() {
    if (m_voice) SoundPlayer::Get().FadeOut(m_source, std::move(m_voice));
}

void Sound::Update() {
    if ((m_isOver && !m_voice) || m_isPaused) return;
    double now = Clock::RealTime();
    bool isFaded = now >= m_fadeBegin + m_fadeSeconds;
    bool isAtEnd = !m_isLooping && now - m_begin >= m_length;
    bool isAbandoned = m_isLooping && m_isInSpace && !m_at;
    if (isAbandoned || (isFaded && m_then == Then::STOP)) return End();
    // This must return before Heard is asked, which gives 0 from now on: the voice would go before
    // the device has played the last of it.
    if (isAtEnd) {
        m_isOver = true;
        if (now - m_begin >= m_length + TAIL) DropVoice();
        return;
    }
    if (isFaded && m_then == Then::PAUSE) {
        m_isPaused = true;
        m_pause = now;
        m_then = Then::GO_ON;
        DropVoice();
        return;
    }

    // When the object is gone, a sound that does not loop goes on from its last place.
    if (m_at) m_place = m_at->WorldPosition();
    glm::vec2 heard = Heard();
    if (heard == glm::vec2(0))
        DropVoice();  // it goes on by the clock alone
    else if (m_voice)
        m_voice->SetVolume(heard);
    else
        m_voice = Voice::Start(m_source->File(), m_source->info.from, Time(), m_isLooping, heard);
}
