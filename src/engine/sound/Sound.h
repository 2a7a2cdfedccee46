#pragma once
#include <memory>
#include <string>

#include "engine/objects/Ref.h"

class Bundle;
class Object;
class Voice;
enum class SoundCategory : unsigned char;

/// One sound from its start to its end. Whoever started it may keep it, to stop it or to ask how far it is.
class Sound : public Counted {
public:
    Sound();
    ~Sound() override;

    const std::string& Name() const { return m_name; }

    /// False for good once it has ended or was stopped; true while it is paused or fades out.
    bool IsPlaying() const { return !m_isOver; }
    bool IsPaused() const { return m_isPaused; }
    float Length() const { return m_length; }  // seconds of one round
    float Time() const;                        // seconds into the round; below 0 before it begins

    // Fades are in seconds.
    void Stop(float fadeOut = 0);
    void Pause(float fadeOut = 0);
    void Resume(float fadeIn = 0);
    /// A share of what its name, its group and the player's choice allow.
    void SetVolume(float volume) { m_volume = volume; }

private:
    friend class SoundPlayer;
    enum class Then { GO_ON, PAUSE, STOP };

    void Fade(float to, float seconds, Then then);
    float FadeNow() const;

    std::string m_name;
    Ptr<Bundle> m_bundle;  // the bytes lie there
    SoundCategory m_category{};
    float m_ownVolume = 1;  // of its name
    float m_volume = 1;
    float m_length = 0;
    bool m_isLooping = false, m_isPaused = false, m_isOver = false;
    double m_begin = 0;  // moment at which its first round begins or would have begun
    double m_pausedAt = 0;
    Ref<Object> m_at;
    bool m_isInSpace = false;

    float m_fadeFrom = 1, m_fadeTo = 1, m_fadeSeconds = 0;
    double m_fadeBegin = 0;
    Then m_then = Then::GO_ON;

    std::unique_ptr<Voice> m_voice;  // none without a sound device
};
