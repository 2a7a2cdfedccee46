#pragma once
#include <memory>
#include <string>

#include "engine/objects/Ref.h"

class Bundle;
class Object;
class Voice;
struct KnownSound;

/// One sound from its start to its end. Whoever started it may keep it, to stop it or to ask how far it is.
class Sound : public Counted {
public:
    Sound();
    ~Sound() override;

    const std::string& Name() const { return m_name; }
    bool IsMusic() const;

    /// False for good once it has ended or was stopped; true while it is paused or fades out.
    bool IsPlaying() const { return !m_isOver; }
    bool IsPaused() const { return m_isPaused; }
    float Length() const { return m_length; }  // seconds of one round
    float Time() const;                        // seconds into the round

    // Fades are in seconds.
    void Stop(float fadeOut = 0);
    void Pause(float fadeOut = 0);
    void Resume(float fadeIn = 0);  // also takes back a stop that is still fading out
    /// Goes on under that name, if it stands for the same recording; false when it does not.
    bool GoOnAs(std::string_view name, bool isLooping);
    /// A share of what its name, its group and the player's choice allow.
    void SetVolume(float volume) { m_volume = volume; }
    /// What is left of it after all of that, and after fades and distance; 0 to 1.
    float Loudness() const;

private:
    friend class SoundPlayer;
    enum class Then { GO_ON, PAUSE, STOP };

    void Update();  // each frame
    void FadeTo(float volume, float seconds, Then then);
    float Faded() const;
    glm::vec2 Heard() const;  // on the left and on the right, 0 to 1
    void End();
    void DropVoice();

    std::string m_name;
    Ptr<KnownSound> m_source;
    float m_volume = 1;
    bool m_isEcho = false;  // of an equal one that has hardly begun: it is not heard
    float m_length = 0;
    bool m_isLooping = false, m_isPaused = false, m_isOver = false;

    // Moments of `Clock::RealTime`.
    double m_begin = 0;  // when the sound began, or would have if nothing of it had been skipped
    double m_start = 0;  // when it is heard first
    double m_pause = 0;  // since when it is paused

    Ref<Object> m_at;
    bool m_isInSpace = false;
    glm::vec3 m_place{0};

    float m_fadeFrom = 1, m_fadeTo = 1, m_fadeSeconds = 0;
    double m_fadeBegin = 0;
    Then m_then = Then::GO_ON;

    std::unique_ptr<Voice> m_voice;  // none while it can't be heard
};
