/*
 * Finds sounds by name in the bundles, starts them and drives them on each frame. Play looks the
 * name up, fills in the times of a new Sound, puts it into m_playing and updates it at once, so
 * that it need not wait for the next frame. Update then lets faded voices go, deals with a lost
 * device, updates the sounds and forgets those that are over and have no voice left. Bundles,
 * sounds, fading voices and group volumes all live in the one player that Get returns.
 */
#include "engine/sound/SoundPlayer.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/base/Utf.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Object.h"
#include "engine/sound/SoundStream.h"
#include "engine/sound/Voice.h"

static Static<SoundPlayer> s_player;
[[maybe_unused]] static const bool s_runs = Frame::AlwaysRun(&SoundPlayer::Update);

float KnownSound::Length() {
    if (length >= 0) return length;
    auto stream = SoundStream::Open(File());
    // A file of 10 seconds with from at 3 has a length of 7. A damaged one is stored as 0, which
    // is no longer below 0, so it is not opened and logged again.
    length = stream ? std::max(0.f, static_cast<float>(stream->Length()) - info.from) : 0;
    if (!stream) Log::Error("bundle " + bundle->Path() + ": the sound " + info.entry + " is damaged");
    return length;
}

SoundPlayer& SoundPlayer::Get() {
    return *s_player;
}

void SoundPlayer::Add(const Ptr<Bundle>& bundle) {
    std::unordered_map<std::string, Ptr<KnownSound>> sounds;
    for (SoundInfo& info : ReadSounds(*bundle)) {
        auto known = New<KnownSound>();
        known->bundle = bundle;
        known->info = std::move(info);
        sounds[Lower(known->info.name)] = known;
    }
    if (!sounds.empty()) m_bundles.emplace_back(bundle, std::move(sounds));
}

void SoundPlayer::Remove(const Ptr<Bundle>& bundle) {
    // Sounds that still play are not cut off: each holds its KnownSound, and that holds the bundle
    // whose bytes the voice reads.
    std::erase_if(m_bundles, [&](auto& known) { return known.first == bundle; });
}

Ptr<KnownSound> SoundPlayer::Find(std::string_view name) const {
    std::string key = Lower(name);
    // Goes from the newest bundle to the oldest, so the one added last wins. The test comes before
    // the decrement, as an unsigned index can't fall below 0.
    for (size_t i = m_bundles.size(); i-- > 0;)
        if (auto found = m_bundles[i].second.find(key); found != m_bundles[i].second.end())
            return found->second;
    return {};
}

Ptr<KnownSound> SoundPlayer::FindOrComplain(std::string_view name) {
    Ptr<KnownSound> found = Find(name);
    bool isNew = std::find(m_missing.begin(), m_missing.end(), name) == m_missing.end();
    if (!found && isNew) {
        m_missing.emplace_back(name);
        Log::Warning("There is no sound '" + std::string(name) + "'");
    }
    return found;
}

Ptr<Sound> SoundPlayer::Play(std::string_view name, const Sounds::How& how) {
    Ptr<KnownSound> known = FindOrComplain(name);
    if (!known) return {};
    auto sound = New<Sound>();
    sound->m_name = known->info.name;
    sound->m_source = known;
    sound->m_length = known->Length();
    sound->m_volume = how.volume;
    // A length of 0 must not loop, since Sound::Time divides by the length to find the round.
    sound->m_isLooping = how.loop && sound->m_length > 0;
    sound->m_start = Clock::RealTime() + std::max(how.delay, 0.f);
    // At clock time 100, a delay of 2 and a from of 5 give a start of 102 and a begin of 97, so
    // Time is 5 when the sound is first heard.
    sound->m_begin = sound->m_start - std::max(how.from, 0.f);
    sound->m_at = how.at;
    sound->m_isInSpace = static_cast<bool>(how.at);
    if (how.fadeIn > 0) {
        // FadeTo begins at the present level, which is m_fadeTo as long as no fade is set. The
        // fade is then moved to m_start, or a delay would use it up in silence.
        sound->m_fadeTo = 0;
        sound->FadeTo(1, how.fadeIn, Sound::Then::GO_ON);
        sound->m_fadeBegin = sound->m_start;
    }
    // Must come before the sound is in m_playing, or it could be taken for an echo of itself.
    sound->m_isEcho = IsHeardAlready(*sound);
    m_playing.push_back(sound);
    sound->Update();
    return sound;
}

/// Equal sounds that start together, as when five heroes are struck, would only be one loud sound. Those that
/// follow each other in no time, as a spell reaches field after field, would stutter: each of them still
/// counts for the next. What is very short, as the ticks of a wheel, may come as quickly as it is over.
bool SoundPlayer::IsHeardAlready(const Sound& sound) const {
    constexpr float AT_ONCE = 0.15f;  // seconds: two fields further at 30 frames a second
    // A tick of 0.1 seconds gives 0.05; from 0.3 seconds on, AT_ONCE is the limit. A louder sound
    // is heard even within this time.
    const double together = std::min(AT_ONCE, sound.m_length / 2);
    auto volume = [](const Sound& s) { return s.m_volume * s.m_source->info.volume; };
    return std::ranges::any_of(m_playing, [&](auto& other) {
        return other->m_source->SoundsLike(*sound.m_source) && !other->m_isOver && !other->m_isLooping &&
               std::abs(other->m_begin - sound.m_begin) < together && volume(*other) >= volume(sound) &&
               !other->m_at && !sound.m_at;
    });
}

void SoundPlayer::FadeOut(const Ptr<KnownSound>& source, std::unique_ptr<Voice> voice) {
    // The voice spreads the change to 0 over the next samples it fills. It needs time for that, so
    // it is kept in m_fading until Update removes it.
    voice->SetVolume({0, 0});
    m_fading.push_back({source, std::move(voice), Clock::LogTime()});
}

void SoundPlayer::DropVoices() {
    for (auto& sound : m_playing) sound->m_voice.reset();
    m_fading.clear();
}

void SoundPlayer::Update() {
    constexpr float FADE = 0.1f;  // seconds, in which the device asks for more several times
    auto& fading = s_player->m_fading;
    while (!fading.empty() && Clock::LogTime() >= fading.front().since + FADE) fading.pop_front();
    auto& playing = s_player->m_playing;
    if (Voice::IsDeviceLost()) {
        // No voice may be left when the device is opened again. The sounds stay in m_playing, and
        // their Update starts new voices at the right time once there is a device.
        s_player->DropVoices();
        Voice::ReopenDevice();
    }
    for (size_t i = 0; i < playing.size(); ++i) playing[i]->Update();
    std::erase_if(playing, [](auto& sound) { return !sound->IsPlaying() && !sound->m_voice; });
}

float SoundPlayer::VolumeOf(SoundCategory category) const {
    static_assert(static_cast<int>(SoundCategory::VOICE) == static_cast<int>(SoundGroup::VOICE));
    // Category and group share their numbers, which makes the cast an index. An effect group at
    // 0.5 with ALL at 0.5 gives 0.25; muting either gives 0.
    return m_groups[static_cast<size_t>(category)].Now() *
           m_groups[static_cast<size_t>(SoundGroup::ALL)].Now();
}
