#pragma once
// Only for the .cpp files of this folder.
#include <array>
#include <deque>
#include <span>
#include <vector>

#include "engine/device/Bundle.h"
#include "engine/device/SoundInfo.h"
#include "engine/sound/Sounds.h"
#include "engine/sound/Voice.h"

/// A sound of an open bundle.
struct KnownSound : Counted {
    Ptr<Bundle> bundle;
    SoundInfo info;
    float length = -1;  // seconds; below 0: nobody has asked yet

    std::span<const std::byte> File() const { return bundle->Read(info.entry); }
    float Length();  // of what is heard; 0 when the file is damaged, and the log then says so once
    /// Several names may stand for one recording.
    bool SoundsLike(const KnownSound& other) const {
        return this == &other || (bundle == other.bundle && info.entry == other.info.entry &&
                                  info.from == other.info.from && info.entry != SilenceEntry);
    }
};

/// Behind `Sounds` and `Music`: which sounds there are, which of them play, and how loud groups are.
class SoundPlayer {
public:
    static SoundPlayer& Get();

    void Add(const Ptr<Bundle>& bundle);
    void Remove(const Ptr<Bundle>& bundle);
    Ptr<KnownSound> Find(std::string_view name) const;
    Ptr<KnownSound> FindOrComplain(std::string_view name);

    Ptr<Sound> Play(std::string_view name, const Sounds::How& how);
    const std::vector<Ptr<Sound>>& Playing() const { return m_playing; }
    static void Update();  // each frame

    /// Takes a voice that its sound needs no more: cut off, it would crack. Until it has faded out, it keeps
    /// `source`, whose file it reads.
    void FadeOut(const Ptr<KnownSound>& source, std::unique_ptr<Voice> voice);
    /// All of them at once, before the device is closed or opened again. Sounds go on by the clock.
    void DropVoices();

    struct Group {
        float volume = 1;
        bool isMuted = false;

        float Now() const { return isMuted ? 0 : volume; }
    };
    Group& GroupOf(SoundGroup group) { return m_groups[static_cast<size_t>(group)]; }
    /// Of what the category allows, with ALL in it.
    float VolumeOf(SoundCategory category) const;

private:
    bool IsHeardAlready(const Sound& sound) const;

    std::vector<std::pair<Ptr<Bundle>, std::unordered_map<std::string, Ptr<KnownSound>>>> m_bundles;
    std::vector<Ptr<Sound>> m_playing;
    /// The device reads the file until the voice is gone, so the voice goes first. An assignment would begin
    /// with the file; `const` forbids it.
    struct Fading {
        const Ptr<KnownSound> source;
        std::unique_ptr<Voice> voice;
        float since;  // `Clock::LogTime`, for the frame may have begun long before
    };
    std::deque<Fading> m_fading;  // oldest first
    std::array<Group, 4> m_groups;
    std::vector<std::string> m_missing;  // what the log has named
};
