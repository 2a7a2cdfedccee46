/*
 * Collects bytes in a file beside the target, which the first write opens, and renames it over the
 * target at the end. The first error stays and makes each later step fail.
 */
#include "engine/device/NewFile.h"

#include <fcntl.h>
#include <unistd.h>

#include <filesystem>

#include "engine/base/Checksum.h"

NewFile::~NewFile() {
    if (m_file < 0) return;
    close(m_file);
    unlink(Beside().c_str());
}

bool NewFile::Open() {
    std::error_code ignored;
    std::filesystem::create_directories(std::filesystem::path(m_path).parent_path(), ignored);
    m_file = open(Beside().c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
    return m_file >= 0 || Fail();
}

bool NewFile::Fail() {
    m_error = std::strerror(errno);
    return false;
}

bool NewFile::Write(std::string_view bytes) {
    if (!m_error.empty() || (m_file < 0 && !Open())) return false;
    m_crc = Crc32(bytes, m_crc);
    while (!bytes.empty()) {
        ssize_t written = write(m_file, bytes.data(), bytes.size());
        // A signal came before a byte was written.
        if (written < 0 && errno == EINTR) continue;
        if (written <= 0) return Fail();
        bytes.remove_prefix(static_cast<size_t>(written));
    }
    return true;
}

bool NewFile::Finish() {
    // The empty write opens the file when nothing was written before. `fsync` has to come before
    // `rename`, else the new name could outlast a crash without its contents.
    if (!Write("") || fsync(m_file) != 0 || rename(Beside().c_str(), m_path.c_str()) != 0)
        return m_error.empty() ? Fail() : false;
    // -1 tells the destructor that nothing is left to remove.
    close(std::exchange(m_file, -1));
    return true;
}
