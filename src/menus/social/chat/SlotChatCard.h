#pragma once
#include "menus/shared/Card.h"

class bl_ToolTipItem;
class Image;
class Label;
struct UserChatData;

/// A line of the chat. A tap on its sender opens the profile, one on the line what it tells of. All in a line
/// comes from other players: its numbers may name nothing.
class SlotChatCard : public Card {
public:
    void SetCardData(const Ptr<UserChatData>& line);

protected:
    void Draw() override;
    void OnClickSlotCard();
    void OnClickInfo();

    Ref<Label> cardName, cardMessage;
    Ref<Object> ImageCardMessagePanel;  // in place of the message, for a rift
    Ref<Label> ImagecardTitle, ImagecardMessage;
    Ref<Image> heroElenemt, heroClass;
    Ref<Image> cardIcon;  // of what it tells of
    Ref<bl_ToolTipItem> tooltipItem;

private:
    void DrawRift(const std::string& text);
    void DrawSubject();

    Ptr<UserChatData> slotShowData;
};
