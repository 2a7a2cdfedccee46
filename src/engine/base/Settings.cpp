#include "engine/base/Settings.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <charconv>
#include <cstring>
#include <filesystem>
#include <optional>
#include <variant>

#include "engine/base/Checksum.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/base/OrderedMap.h"

// The file is text, one entry a line: the check sum of the rest, a letter for the kind, the key, a tab, the
// value. A later line holds over an earlier one. The first line tells how many of the next ones were written
// in one go, so that a file which has lost some of them is known; then the file before it helps out.
//
// A line break stands in front of each line. Whatever a kill has cut off is thus closed by the next line.

namespace {

using Value = std::variant<int, float, std::string>;

constexpr char KINDS[] = "ift";  // in the order of `Value`
constexpr char REMOVE = '-', REMOVE_ALL = '*', COUNT = '#';
constexpr size_t MOST_WAITING = 256 * 1024;  // bytes; past that, writing all anew takes less

std::string Escaped(std::string_view text) {
    std::string result;
    for (char c : text) {
        if (c == '\\' || c == '\n' || c == '\t') result += '\\';
        result += c == '\n' ? 'n' : c == '\t' ? 't' : c;
    }
    return result;
}

std::string Unescaped(std::string_view text) {
    std::string result;
    for (size_t i = 0; i < text.size(); ++i) {
        char c = text[i];
        if (c == '\\' && ++i < text.size()) c = text[i] == 'n' ? '\n' : text[i] == 't' ? '\t' : text[i];
        result += c;
    }
    return result;
}

std::string Line(char kind, std::string_view key, std::string_view value = {}) {
    std::string line = kind + Escaped(key) + '\t' + Escaped(value);
    return Format("\n{0:x8} ", Crc32(line)) + line;
}

std::string Line(std::string_view key, const Value& value) {
    const std::string* text = std::get_if<std::string>(&value);
    if (text) return Line(KINDS[value.index()], key, *text);
    char digits[32];
    const int* number = std::get_if<int>(&value);
    auto end = number ? std::to_chars(digits, std::end(digits), *number).ptr
                      : std::to_chars(digits, std::end(digits), std::get<float>(value)).ptr;
    return Line(KINDS[value.index()], key, {digits, end});
}

template <class Number>
std::optional<Value> ParseValue(std::string_view text) {
    Number number{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size()) return {};
    return number;
}

class Store {
public:
    ~Store() { Close(); }

    void Open(const std::string& folder) {
        Close();
        m_values.Clear();
        m_waiting.clear();
        m_isFailing = false;
        m_folder.clear();
        if (folder.empty()) return;

        auto bytes = ReadFile(folder + "/settings"), olderBytes = ReadFile(folder + "/settings.old");
        if (!bytes || !olderBytes) {
            Log::Error(
                Format("Settings in {0} cannot be read; changes last until the end of this run", folder));
            return;
        }
        m_folder = folder;
        Reading reading = Read(*bytes);
        m_isWhole = reading.isWhole;
        if (!m_isWhole) {
            m_values.Clear();
            Read(*olderBytes);
            Read(*bytes);
        }
        if (reading.badLines > 0 || (!m_isWhole && m_values.Count() > 0))
            Log::Warning(Format("Settings in {0} were damaged; {1} could be read", folder, m_values.Count()));
        if (m_isWhole && reading.badLines == 0 && reading.lines < 2 * m_values.Count() + 1000)
            m_file = open(Path("").c_str(), O_WRONLY | O_APPEND | O_CLOEXEC);
        if (m_file < 0) WriteAll();
    }

    const Value* Find(std::string_view key) const { return m_values.Find(key); }

    void Set(std::string_view key, Value value) {
        const Value* old = m_values.Find(key);
        if (old && *old == value) return;
        m_waiting += Line(key, value);
        m_values.Set(key, std::move(value));
        Write();
    }

    void Remove(std::string_view key) {
        if (!m_values.Remove(key)) return;
        m_waiting += Line(REMOVE, key);
        Write();
    }

    void RemoveAll() {
        m_values.Clear();
        m_waiting += Line(REMOVE_ALL, "");
        Write();
    }

    bool HasRoom() const {
        constexpr std::uintmax_t ENOUGH = 4 << 20;  // bytes; the largest account takes one megabyte
        std::error_code unknown;                    // counts as endless room
        return std::filesystem::space(m_folder, unknown).available >= ENOUGH;
    }

    bool Save() {
        if (!Write()) return false;
        if (m_file < 0 || fdatasync(m_file) == 0) return true;
        Fail("write");
        Close();  // nobody knows which lines are missing now
        return false;
    }

private:
    struct Reading {
        bool isWhole = false;  // all that was written in one go is there
        int lines = 0;
        int badLines = 0;
    };

    std::string Path(const char* ending) const { return m_folder + "/settings" + ending; }

    /// Empty when there is no such file, none when it is there and cannot be read.
    static std::optional<std::string> ReadFile(const std::string& path) {
        int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
        if (file < 0) return errno == ENOENT ? std::optional(std::string()) : std::nullopt;
        std::string bytes;
        char part[16 * 1024];
        ssize_t count = 0;
        while ((count = read(file, part, sizeof part)) > 0) bytes.append(part, count);
        close(file);
        return count == 0 ? std::optional(std::move(bytes)) : std::nullopt;
    }

    Reading Read(std::string_view rest) {
        Reading reading;
        int expected = -1;  // lines written in one go, the first one included
        while (!rest.empty()) {
            rest.remove_prefix(1);
            std::string_view line = rest.substr(0, rest.find('\n'));
            rest.remove_prefix(line.size());
            bool isGood = Apply(line, reading.lines == 0 ? &expected : nullptr);
            reading.badLines += isGood ? 0 : 1;
            if (++reading.lines == expected) reading.isWhole = reading.badLines == 0;
        }
        return reading;
    }

    /// False when the line is damaged.
    bool Apply(std::string_view line, int* expected) {
        if (line.size() < 10 || Format("{0:x8} ", Crc32(line.substr(9))) != line.substr(0, 9)) return false;
        char kind = line[9];
        size_t tab = line.find('\t');
        if (tab == std::string_view::npos) return false;
        std::string key = Unescaped(line.substr(10, tab - 10)), text = Unescaped(line.substr(tab + 1));
        std::optional<Value> value;
        switch (kind) {
            case COUNT:
                if (expected) *expected = ParseInt(text).value_or(-1);
                return true;
            case REMOVE:
                m_values.Remove(key);
                return true;
            case REMOVE_ALL:
                m_values.Clear();
                return true;
            case 'i':
                value = ParseValue<int>(text);
                break;
            case 'f':
                value = ParseValue<float>(text);
                break;
            case 't':
                value = std::move(text);
                break;
        }
        if (value) m_values.Set(key, std::move(*value));
        return value.has_value();
    }

    /// Brings what waits to the end of the file.
    bool Write() {
        if (m_folder.empty()) m_waiting.clear();
        FollowOtherClient();
        if (m_waiting.size() > MOST_WAITING) Close();
        if (m_file < 0 && !m_folder.empty()) return WriteAll();
        if (!WriteTo(m_file, m_waiting)) return Fail("write");
        m_isFailing = false;
        return true;
    }

    /// One that started later may have put a new file in place of ours, whose lines nobody reads any more.
    void FollowOtherClient() {
        struct stat ours{}, named{};
        if (m_file < 0 || fstat(m_file, &ours) != 0 || stat(Path("").c_str(), &named) != 0) return;
        if (ours.st_ino == named.st_ino && ours.st_dev == named.st_dev) return;
        int file = open(Path("").c_str(), O_WRONLY | O_APPEND | O_CLOEXEC);
        if (file < 0) return;
        Close();
        m_file = file;
        m_waiting.erase(0, m_waiting.find('\n'));  // the rest of a line that began in the old file
    }

    /// Removes from `text` what was written, so that the next try goes on at that very byte.
    static bool WriteTo(int file, std::string& text) {
        while (!text.empty()) {
            ssize_t written = write(file, text.data(), text.size());
            if (written < 0 && errno == EINTR) continue;
            if (written <= 0) return false;
            text.erase(0, written);
        }
        return true;
    }

    /// Writes a new file beside the old one and puts it in its place when it is safely on the disk.
    bool WriteAll() {
        m_waiting.clear();
        std::string text = Line(COUNT, "", std::to_string(m_values.Count() + 1));
        for (auto& [key, value] : m_values) text += Line(key, value);

        std::error_code error;
        std::filesystem::create_directories(m_folder, error);
        int file = open(Path(".new").c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_APPEND | O_CLOEXEC, 0600);
        if (file < 0) return Fail("create");
        bool isWritten = WriteTo(file, text) && fsync(file) == 0;
        if (isWritten && m_isWhole) rename(Path("").c_str(), Path(".old").c_str());
        if (!isWritten || rename(Path(".new").c_str(), Path("").c_str()) != 0) {
            Fail("write");
            close(file);
            return false;
        }
        if (int folder = open(m_folder.c_str(), O_RDONLY | O_CLOEXEC); folder >= 0) {
            fsync(folder);  // the new name
            close(folder);
        }
        m_file = file;
        m_isWhole = true;
        m_isFailing = false;
        return true;
    }

    bool Fail(const char* what) {
        if (!m_isFailing)
            Log::Error(
                Format("Settings: cannot {0} the file in {1} ({2}); they stay in memory and are tried again",
                       what, m_folder, std::strerror(errno)));
        m_isFailing = true;
        return false;
    }

    void Close() {
        if (m_file >= 0) close(m_file);
        m_file = -1;
    }

    OrderedMap<std::string, Value> m_values;
    std::string m_folder;
    int m_file = -1;         // when closed, the next write writes everything
    bool m_isWhole = false;  // the file in place may follow the older one
    std::string m_waiting;   // lines that are not in the file yet
    bool m_isFailing = false;
};

Store& Stored() {
    static Store store;
    return store;
}

template <class T>
const T* Get(std::string_view key) {
    return std::get_if<T>(Stored().Find(key));
}

}  // namespace

namespace Settings {

void Open(const std::string& folder) {
    Stored().Open(folder);
}

bool Has(std::string_view key) {
    return Stored().Find(key) != nullptr;
}

int GetInt(std::string_view key, int otherwise) {
    const int* value = Get<int>(key);
    return value ? *value : otherwise;
}
float GetFloat(std::string_view key, float otherwise) {
    const float* value = Get<float>(key);
    return value ? *value : otherwise;
}
std::string GetText(std::string_view key, std::string_view otherwise) {
    const std::string* value = Get<std::string>(key);
    return value ? *value : std::string(otherwise);
}

void SetInt(std::string_view key, int value) {
    Stored().Set(key, value);
}
void SetFloat(std::string_view key, float value) {
    Stored().Set(key, value);
}
void SetText(std::string_view key, std::string_view value) {
    Stored().Set(key, std::string(value));
}

void Remove(std::string_view key) {
    Stored().Remove(key);
}
void RemoveAll() {
    Stored().RemoveAll();
}

bool Save() {
    return Stored().Save();
}

bool HasRoom() {
    return Stored().HasRoom();
}

}  // namespace Settings
