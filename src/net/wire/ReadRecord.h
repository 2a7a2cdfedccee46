#pragma once
#include "engine/base/Ptr.h"

class InPacket;

/// The next record of the packet, as a new one.
template <class T>
Ptr<T> Read(InPacket& packet) {
    Ptr<T> record = New<T>();
    record->DecodeData(packet);
    return record;
}
