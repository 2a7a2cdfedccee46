#pragma once
#include <string>

#include "engine/objects/Component.h"

class Typewriter;

/// Who keeps the board of requests, and has a word to say about it.
class RequestGuide : public Component {
public:
    /// The types of `DataQuest_Request_Script`; with ANY she looks at the board.
    enum Topic { ANY, SMALL_TALK, COULD_SEND, PARTY_IS_BACK, URGENT };

    void SetBalloonScript(int topic);

protected:
    void OnButtonHero() { SetBalloonScript(ANY); }

    Ref<Typewriter> m_BalloonText;

private:
    void Say(const std::string& key);

    std::string prevScript;
};
