#pragma once
#include <cstdint>
#include <string>
#include <string_view>

/// Writes a file beside its place and puts it there when it is whole, so that a full disk or a kill leaves
/// the older one as it was.
class NewFile {
public:
    explicit NewFile(std::string path) : m_path(std::move(path)) {}  // its folder is made when it is missing
    ~NewFile();                                                      // what was not finished goes
    NewFile(const NewFile&) = delete;
    NewFile& operator=(const NewFile&) = delete;

    // False when it can't be written; `Error` says why.
    bool Write(std::string_view bytes);
    bool Finish();

    uint32_t Crc() const { return m_crc; }  // of what was written so far
    const std::string& Error() const { return m_error; }

private:
    bool Open();
    bool Fail();
    std::string Beside() const { return m_path + ".new"; }

    std::string m_path, m_error;
    int m_file = -1;
    uint32_t m_crc = 0;
};
