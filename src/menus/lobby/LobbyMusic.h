#pragma once
#include <map>
#include <string>

/// Chooses the music of each screen, for the top bar. A screen without music of its own gets back what was
/// playing when it was first shown.
class LobbyMusic {
public:
    /// The name of what plays now; empty when the music goes on as it was, or is switched off. Without a
    /// screen's name it is the last one again.
    std::string Play(const std::string& screenName);
    void Stop();

private:
    std::string Choose(const std::string& screenName, const std::string& playing) const;

    std::map<std::string, std::string> dicScreenBgm;  // by screen
};
