#pragma once
// Only for the .cpp files of this folder.
#include <cstddef>
#include <memory>
#include <span>

/// Unpacks the file of a sound little by little, so that a long piece of music takes no memory: 16 bits a
/// sample.
class SoundStream {
public:
    /// Ogg Vorbis or WAV; none when it is damaged or something else. The bytes must outlive the stream.
    static std::unique_ptr<SoundStream> Open(std::span<const std::byte> file);
    virtual ~SoundStream() = default;

    int Channels() const { return m_channels; }
    int Rate() const { return m_rate; }         // samples a second
    double Length() const { return m_length; }  // seconds

    /// Goes on from here.
    virtual void Seek(double seconds) = 0;
    /// How many bytes it gave: whole samples of all channels. 0 at the end.
    virtual int Read(std::span<std::byte> to) = 0;

protected:
    int m_channels = 0, m_rate = 0;
    double m_length = 0;
};
