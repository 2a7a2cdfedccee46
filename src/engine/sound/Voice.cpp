#include "engine/sound/Voice.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <dlfcn.h>

#include "engine/base/Log.h"
#include "engine/device/Worker.h"
#include "engine/sound/Limiter.h"

namespace {

constexpr int RATE = 44100;
constexpr int MOST_VOICES = 48;

std::atomic<bool> s_hasDevice{false};
std::atomic<bool> s_isLost{false};
std::unique_ptr<Worker> s_opener;  // once the device was lost
Limiter s_limiter;

/// The mixer plays only what it holds as a whole. So every channel plays a bit of silence again and again,
/// and an effect puts the sound in its place: long pieces are never unpacked as a whole, and several can fade
/// into each other.
Mix_Chunk* Silence() {
    static Uint8 s_nothing[16 * 1024];
    static Mix_Chunk s_chunk{0, s_nothing, sizeof s_nothing, MIX_MAX_VOLUME};
    return &s_chunk;
}

void Limit(void*, Uint8* samples, int size) {
    s_limiter.Run({reinterpret_cast<float*>(samples), static_cast<size_t>(size) / sizeof(float)});
}

void SayNothing(const char*, int, const char*, int, const char*, ...) {}

/// Without a sound card, ALSA writes a page to stderr before SDL says it in one line.
void QuietAlsa() {
    auto set =
        reinterpret_cast<int (*)(decltype(&SayNothing))>(dlsym(RTLD_DEFAULT, "snd_lib_error_set_handler"));
    if (set) set(&SayNothing);
}

/// Devices that are not in use go, too; those have the number 0.
int WatchForLoss(void*, SDL_Event* event) {
    if (event->type == SDL_AUDIODEVICEREMOVED && !event->adevice.iscapture && event->adevice.which != 0)
        s_isLost = true;
    return 0;
}

bool OpenMixer() {
    s_limiter = {};  // a device that is opened again begins with `Limit` at once
    if (Mix_OpenAudioDevice(RATE, AUDIO_F32SYS, 2, 1024, nullptr, 0) != 0) return false;
    Mix_AllocateChannels(MOST_VOICES);
    Mix_SetPostMix(&Limit, nullptr);
    return s_hasDevice = true;
}

/// SDL stays with the sound server that it has found. Begun anew while that is away, it would take hold of
/// the sound card itself, and the server could not have it back.
Worker::Rest OpenMixerAgain() {
    constexpr float PAUSE = 3;  // seconds
    Mix_CloseAudio();
    s_isLost = false;
    return {OpenMixer() ? -1 : PAUSE};
}

}  // namespace

bool Voice::OpenDevice() {
    if (s_hasDevice) return true;
    QuietAlsa();
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0 || !OpenMixer()) {
        Log::Warning(std::string("There is no sound device, so nothing is heard: ") + SDL_GetError());
        return false;
    }
    SDL_AddEventWatch(&WatchForLoss, nullptr);
    return true;
}

bool Voice::IsDeviceLost() {
    return s_hasDevice && s_isLost;
}

void Voice::ReopenDevice() {
    s_hasDevice = false;
    s_opener = std::make_unique<Worker>(&OpenMixerAgain);
}

void Voice::CloseDevice() {
    s_opener.reset();
    if (!s_hasDevice.exchange(false)) return;
    SDL_DelEventWatch(&WatchForLoss, nullptr);
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

std::unique_ptr<Voice> Voice::Start(std::span<const std::byte> file, double begin, double time,
                                    bool isLooping, glm::vec2 volume) {
    if (!s_hasDevice) return {};
    std::unique_ptr<Voice> voice(new Voice);
    voice->m_file = SoundStream::Open(file);
    if (!voice->m_file) return {};
    voice->m_file->Seek(begin + time);
    voice->m_begin = begin;
    voice->m_isLooping = isLooping;
    voice->SetVolume(volume);
    if (begin + time <= 0) voice->m_last = volume;  // else it comes in softly
    voice->m_converted = SDL_NewAudioStream(AUDIO_S16SYS, static_cast<Uint8>(voice->m_file->Channels()),
                                            voice->m_file->Rate(), AUDIO_F32SYS, 2, RATE);
    if (!voice->m_converted) return {};
    voice->m_channel = Mix_PlayChannel(-1, Silence(), -1);
    if (voice->m_channel < 0) return {};
    Mix_RegisterEffect(voice->m_channel, &Fill, nullptr, voice.get());
    return voice;
}

Voice::~Voice() {
    if (m_channel >= 0) Mix_HaltChannel(m_channel);  // from here on the device asks no more
    if (m_converted) SDL_FreeAudioStream(m_converted);
}

void Voice::SetVolume(glm::vec2 volume) {
    m_left = volume.x;
    m_right = volume.y;
}

void Voice::Fill(int, void* to, int size, void* self) {
    static_cast<Voice*>(self)->Fill({static_cast<float*>(to), static_cast<size_t>(size) / sizeof(float)});
}

void Voice::Fill(std::span<float> samples) {
    int size = static_cast<int>(samples.size_bytes());
    while (!m_isAtEnd && SDL_AudioStreamAvailable(m_converted) < size) Unpack();
    auto filled = static_cast<size_t>(std::max(0, SDL_AudioStreamGet(m_converted, samples.data(), size)));
    std::ranges::fill(samples.subspan(filled / sizeof(float)), 0.f);

    glm::vec2 step = (glm::vec2(m_left.load(), m_right.load()) - m_last) /
                     std::max(1.f, static_cast<float>(samples.size() / 2));
    for (size_t i = 0; i + 1 < samples.size(); i += 2) {
        m_last += step;
        samples[i] *= m_last.x;
        samples[i + 1] *= m_last.y;
    }
}

void Voice::Unpack() {
    std::array<std::byte, 8192> part;
    int count = m_file->Read(part);
    if (count == 0 && m_isLooping) {
        m_file->Seek(m_begin);
        count = m_file->Read(part);
    }
    if (count > 0) {
        SDL_AudioStreamPut(m_converted, part.data(), count);
    } else {
        SDL_AudioStreamFlush(m_converted);
        m_isAtEnd = true;
    }
}
