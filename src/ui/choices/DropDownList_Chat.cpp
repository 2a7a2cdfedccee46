/*
 * Narrows what counts as chosen to the player's present room.
 */
#include "ui/choices/DropDownList_Chat.h"

#include "engine/objects/ComponentClass.h"
#include "framework/elements/UiElements.h"
#include "ui/choices/DropDownListButton.h"

COMPONENT(DropDownList_Chat, DropDownList);

// 0 stands for no room, so index 0 is never chosen; with `nRoomSrl` 3 it is index 3, while that is
// selected.
bool DropDownList_Chat::IsChosen(int index) const {
    return nRoomSrl != 0 && nRoomSrl == index && DropDownList::IsChosen(index);
}

void DropDownList_Chat::SetMainButtonText(std::string_view text, bool disableHighlight) {
    UtilFunction::SetUI_Text(MainButton->txt, text);
    if (!disableHighlight) return;
    for (auto& button : m_panelItems) button->SetHighlighted(false);
}
