#pragma once
#include "ui/choices/DropDownList.h"

/// The choice of a chat room. A room that the player has left or not reached can be chosen again.
class DropDownList_Chat : public DropDownList {
public:
    int nRoomSrl = 0;  // the room that the player is in; whoever shows the chat keeps it up to date

    void AddEmptySlot() { m_emptyRows = 1; }
    void SetMainButtonText(std::string_view text, bool disableHighlight);

protected:
    bool IsChosen(int index) const override;
};
