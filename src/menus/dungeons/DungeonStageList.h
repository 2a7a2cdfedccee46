#pragma once
#include <functional>

#include "engine/objects/Component.h"

class CardList;
struct RiftDungeonData;

/// A rift whose time has run out, or a special dungeon without its event.
bool IsDungeonClosed(int area, const Ptr<RiftDungeonData>& rift);

/// The stages of the dungeon that `g_SelectStageInfo` names: the kit's `DungeonStageList`. Where none of them
/// is chosen there, it chooses the deepest one that is open.
class DungeonStageList : public Component {
public:
    void MakeStageList(const Ptr<RiftDungeonData>& rift);

    std::function<void(int nStageIndex)> callbackClickHandler;

protected:
    Ref<CardList> tabScroll;
};
