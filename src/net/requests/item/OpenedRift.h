#pragma once
#include "engine/base/Ptr.h"

struct RiftDungeonData;

/// A rift that the player has opened with an item: it joins the open ones, and its popup says so.
void ShowOpenedRift(const Ptr<RiftDungeonData>& rift);
