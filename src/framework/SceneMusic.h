#pragma once
#include <string>

#include "framework/SceneCompanion.h"

/// The music of the screens. The menu chooses it; this remembers what played last.
class SceneMusic : public SceneCompanion {
public:
    std::string Audio_PlayMusic(const std::string& screenName, bool isSaveBgmName);
    void Audio_BeforeMusic();
    const std::string& BeforeBgmName() const { return m_beforeBgmName; }

private:
    static std::string Play(const std::string& name);

    std::string m_beforeBgmName;
};
