#pragma once
#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "engine/objects/Value.h"

namespace PacketProtocol {
enum class EINTERCLIENT : int;
}

/// Tells a screen or a page, while that is shown, what has happened to the player's runes. What a try for a
/// level brings is kept back while the level popup stages it, which reports it at the end.
///
///     RuneNews::For(*this).change.Add(Safe([this] { Redraw(); }));  // in OnCreate
class RuneNews : public Component {
public:
    static RuneNews& For(Component& listener);

    Event<> change;          // of anything; after the other two
    Event<int> runeChanged;  // its serial
    Event<> bagChanged;      // runes have come or gone

    void OnEnable() override;

private:
    void HandleEventManagerCheckHeroReached(int hsn, const List&);
    void HandleEventManagerCheckInvenUpdate(int isn, const List&);
    void HandleEventManagerCheckRuneUpgrade(int nResult, const List& runes);
    void HandleEventManagerReportRuneUpgrade(int, const List& runes);
    void HandleEventManagerCheckPacketResponse(PacketProtocol::EINTERCLIENT packet, int,
                                               const List& listParams);
};
