#pragma once
#include <string>

#include "framework/settings/UserPrefs.h"

/// One of the client's settings, read and written like a variable:
///
///     if (PlayerPrefManager::Setting_Sound < 1) return;
///     PlayerPrefManager::Setting_Sound = 0;
///
/// It is stored at once. `T` is int, float or std::string.
template <class T>
class StoredSetting {
public:
    /// `read` may correct what was stored before anybody gets it. `changed` runs after a change.
    explicit StoredSetting(const char* key, T otherwise = {}, T (*read)(const T&) = nullptr,
                           void (*changed)() = nullptr)
        : m_key(key), m_otherwise(std::move(otherwise)), m_read(read), m_changed(changed) {}
    StoredSetting(const StoredSetting&) = delete;

    T Get() const { return m_read ? m_read(Stored()) : Stored(); }
    void Set(const T& value) {
        if (Stored() == value) return;
        Store(value);
        if (m_changed) m_changed();
    }

    operator T() const { return Get(); }
    StoredSetting& operator=(const T& value) {
        Set(value);
        return *this;
    }
    bool operator==(const T& value) const { return Get() == value; }

private:
    T Stored() const {
        if constexpr (std::is_same_v<T, int>) return UserPrefs::PreGetInt(m_key, m_otherwise);
        if constexpr (std::is_same_v<T, float>) return UserPrefs::PreGetFloat(m_key, m_otherwise);
        if constexpr (std::is_same_v<T, std::string>) return UserPrefs::PreGetString(m_key, m_otherwise);
    }
    void Store(const T& value) {
        if constexpr (std::is_same_v<T, int>) UserPrefs::PreSetInt(m_key, value);
        if constexpr (std::is_same_v<T, float>) UserPrefs::PreSetFloat(m_key, value);
        if constexpr (std::is_same_v<T, std::string>) UserPrefs::PreSetString(m_key, value);
    }

    const char* m_key;  // as UserPrefs takes it
    T m_otherwise;      // when nothing is stored
    T (*m_read)(const T&);
    void (*m_changed)();
};
