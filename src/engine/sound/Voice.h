#pragma once
// Only for the .cpp files of this folder.
#include <atomic>
#include <glm/vec2.hpp>
#include <memory>

#include "engine/sound/SoundStream.h"

struct _SDL_AudioStream;

/// One sound on its way through the sound device, which asks for more of it from a thread of its own.
class Voice {
public:
    static bool OpenDevice();
    static void CloseDevice();  // no voice may be left
    /// The sound server has ended, or the device was pulled out.
    static bool IsDeviceLost();
    /// Tries until it is back, on a thread of its own: a server that is just starting lets callers wait. No
    /// voice may be left.
    static void ReopenDevice();

    /// `begin`: the second of the file with which each round begins; `time`: how far into the round it
    /// starts. `volume`: on the left and on the right, from 0 to 1. None without a device, when too many play
    /// already, or when the file is damaged.
    static std::unique_ptr<Voice> Start(std::span<const std::byte> file, double begin, double time,
                                        bool isLooping, glm::vec2 volume);
    ~Voice();

    void SetVolume(glm::vec2 volume);
    void SetLooping(bool isLooping) { m_isLooping = isLooping; }

private:
    Voice() = default;
    static void Fill(int channel, void* to, int size, void* self);
    void Fill(std::span<float> samples);
    void Unpack();  // some more

    int m_channel = -1;
    double m_begin = 0;
    std::atomic<bool> m_isLooping{false};
    bool m_isAtEnd = false;
    std::unique_ptr<SoundStream> m_file;
    _SDL_AudioStream* m_converted = nullptr;
    std::atomic<float> m_left{0}, m_right{0};
    glm::vec2 m_last{0};  // of the sample before: changes are spread, or they would be heard as clicks
};
