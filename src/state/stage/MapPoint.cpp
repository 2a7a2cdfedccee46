/*
 * Writes a map point as text, and its column and row to packets.
 */
#include "state/stage/MapPoint.h"

#include "engine/base/Describe.h"
#include "engine/base/Format.h"
#include "net/wire/InPacket.h"
#include "net/wire/OutPacket.h"

DESCRIBE(MapPoint, X, Y, Z)

std::string MapPoint::ToString() const {
    return Format("[{0} {1} {2}]", X, Y, Z);
}

void MapPoint::EncodeData2(OutPacket& oPacket) const {
    oPacket.Encode4(X);
    oPacket.Encode4(Y);
}

// Z keeps its earlier value, 0 in a new point, and isn't worked out from X and Y.
void MapPoint::DecodeData2(InPacket& iPacket) {
    X = iPacket.Decode4();
    Y = iPacket.Decode4();
}
