/*
 * Turns the bytes of a sound file into 16-bit samples, by one of two decoders that Open chooses by
 * the first four bytes. Ogg files are decoded piece by piece through callbacks that read from
 * memory, WAV files are converted as a whole in the constructor and then only copied. A
 * constructor that fails leaves channels, rate and length at 0, and Open returns no stream then.
 * Both keep a place in their bytes, which Seek and Read move on.
 */
#include "engine/sound/SoundStream.h"

#include <SDL.h>
#include <vorbis/vorbisfile.h>

namespace {

class OggStream : public SoundStream {
public:
    explicit OggStream(std::span<const std::byte> file) : m_file(file) {
        // There is no callback for closing, because the bytes belong to the caller. The library
        // keeps this pointer as its source, so the object must stay where it is.
        ov_callbacks callbacks{&ReadBytes, &SeekByte, nullptr, &TellByte};
        m_isOpen = ov_open_callbacks(this, &m_ogg, nullptr, 0, callbacks) == 0;
        if (!m_isOpen) return;
        const vorbis_info* info = ov_info(&m_ogg, -1);
        m_channels = info->channels;
        m_rate = static_cast<int>(info->rate);
        m_length = std::max(0.0, ov_time_total(&m_ogg, -1));
    }
    ~OggStream() override {
        // Only a file that was opened with success may be cleared here.
        if (m_isOpen) ov_clear(&m_ogg);
    }

    void Seek(double seconds) override { ov_time_seek(&m_ogg, seconds); }

    int Read(std::span<std::byte> to) override {
        for (;;) {
            int part = 0;  // a chained file may change its format on the way: what does not fit is left out
            long count = ov_read(&m_ogg, reinterpret_cast<char*>(to.data()), static_cast<int>(to.size()), 0,
                                 2, 1, &part);
            const vorbis_info* info = ov_info(&m_ogg, part);
            // A hole is a gap in the data, after which reading can go on. Other negative results
            // count as the end, like 0.
            if (count == OV_HOLE) continue;
            if (count <= 0) return 0;
            // A part in another format is dropped: the loop reads again and overwrites it.
            if (info && info->channels == m_channels && info->rate == m_rate) return static_cast<int>(count);
        }
    }

private:
    static size_t ReadBytes(void* to, size_t size, size_t count, void* self) {
        auto& stream = *static_cast<OggStream*>(self);
        // With 100 bytes left, a request for 8500 gives 100. The subtraction can't wrap, since
        // SeekByte lets m_place go no further than the size.
        size_t bytes = std::min(size * count, stream.m_file.size() - stream.m_place);
        std::memcpy(to, stream.m_file.data() + stream.m_place, bytes);
        stream.m_place += bytes;
        return size ? bytes / size : 0;
    }
    static int SeekByte(void* self, ogg_int64_t offset, int from) {
        auto& stream = *static_cast<OggStream*>(self);
        auto size = static_cast<ogg_int64_t>(stream.m_file.size());
        if (from == SEEK_CUR) offset += static_cast<ogg_int64_t>(stream.m_place);
        if (from == SEEK_END) offset += size;
        // The end itself is allowed, as the library goes there to learn the size. A refused seek
        // leaves the place as it was.
        if (offset < 0 || offset > size) return -1;
        stream.m_place = static_cast<size_t>(offset);
        return 0;
    }
    static long TellByte(void* self) { return static_cast<long>(static_cast<OggStream*>(self)->m_place); }

    std::span<const std::byte> m_file;
    size_t m_place = 0;
    OggVorbis_File m_ogg{};
    bool m_isOpen = false;
};

/// These are short, so they are unpacked as a whole.
class WavStream : public SoundStream {
public:
    explicit WavStream(std::span<const std::byte> file) {
        SDL_AudioSpec spec{};
        Uint8* bytes = nullptr;
        Uint32 size = 0;
        SDL_RWops* source = SDL_RWFromConstMem(file.data(), static_cast<int>(file.size()));
        // The 1 makes SDL close the source, also when loading fails.
        if (!SDL_LoadWAV_RW(source, 1, &spec, &bytes, &size)) return;
        SDL_AudioCVT change;
        // Only the sample format changes; channels and rate stay those of the file, and Voice
        // converts them later.
        if (SDL_BuildAudioCVT(&change, spec.format, spec.channels, spec.freq, AUDIO_S16SYS, spec.channels,
                              spec.freq) >= 0) {
            // SDL converts in place, so the buffer must hold the largest step on the way: 1000
            // bytes of 8-bit samples need 2000. Afterwards it is cut to what the result really
            // takes.
            m_samples.resize(size_t(size) * std::max(1, change.len_mult));
            std::memcpy(m_samples.data(), bytes, size);
            change.buf = reinterpret_cast<Uint8*>(m_samples.data());
            change.len = static_cast<int>(size);
            if (change.needed) SDL_ConvertAudio(&change);
            m_samples.resize(change.needed ? static_cast<size_t>(change.len_cvt) : size);
            m_channels = spec.channels;
            m_rate = spec.freq;
            // Needs m_channels and m_rate from the lines above: stereo at 44100 makes 176400 bytes
            // a second.
            m_length = static_cast<double>(m_samples.size()) / BytesPerSecond();
        }
        SDL_FreeWAV(bytes);
    }

    void Seek(double seconds) override {
        auto sample = static_cast<size_t>(std::clamp(seconds, 0.0, m_length) * m_rate);
        // Counts in whole samples of all channels, or left and right could be swapped. Half a
        // second of stereo at 22050 is sample 11025, so byte 44100.
        m_place = std::min(sample * 2 * static_cast<size_t>(m_channels), m_samples.size());
    }

    int Read(std::span<std::byte> to) override {
        size_t bytes = std::min(to.size(), m_samples.size() - m_place);
        std::memcpy(to.data(), m_samples.data() + m_place, bytes);
        m_place += bytes;
        return static_cast<int>(bytes);
    }

private:
    double BytesPerSecond() const { return 2.0 * m_channels * m_rate; }

    std::vector<std::byte> m_samples;
    size_t m_place = 0;
};

}  // namespace

std::unique_ptr<SoundStream> SoundStream::Open(std::span<const std::byte> file) {
    // The comparison below reads four bytes, and SDL takes the size as an int.
    if (file.size() < 4 || file.size() > INT32_MAX) return {};
    std::unique_ptr<SoundStream> stream;
    if (std::memcmp(file.data(), "OggS", 4) == 0)
        stream = std::make_unique<OggStream>(file);
    else
        stream = std::make_unique<WavStream>(file);
    bool isUsable = stream->m_channels > 0 && stream->m_rate > 0 && stream->m_length > 0;
    return isUsable ? std::move(stream) : nullptr;
}
