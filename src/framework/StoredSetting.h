#pragma once
#include <string>

/// One of the client's settings, read and written like a variable:
///
///     if (PlayerPrefManager::Setting_Sound < 1) return;
///     PlayerPrefManager::Setting_Sound = 0;
///
/// It is stored at once. `T` is int, float or std::string.
template <class T>
class StoredSetting {
public:
    /// `read` makes of the stored value what is answered; `changed` runs after a new value was stored.
    StoredSetting(const char* key, T otherwise = {}, T (*read)(const T&) = nullptr,
                  void (*changed)() = nullptr)
        : m_key(key), m_otherwise(std::move(otherwise)), m_read(read), m_changed(changed) {}
    StoredSetting(const StoredSetting&) = delete;

    T Get() const;
    void Set(const T& value);

    operator T() const { return Get(); }
    StoredSetting& operator=(const T& value) {
        Set(value);
        return *this;
    }
    bool operator==(const T& value) const { return Get() == value; }

private:
    const char* m_key;  // as UserPrefs takes it
    T m_otherwise;      // when nothing is stored
    T (*m_read)(const T&);
    void (*m_changed)();
};
