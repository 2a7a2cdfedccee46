/*
 * Declares the card for one GuildReportRow, which may hold a player or a notice. The short click
 * handlers only name their button and leave the rest to Report, while OnClickAuthority and
 * OnClickGuildBreak put a question of their own. Draw chooses between notice and player and shares
 * the player's part among three helpers.
 */
#pragma once
#include "menus/guild/members/GuildReportRow.h"
#include "menus/shared/Card.h"

class Button;
class Image;
class Label;

/// A player in one of the guild's lists, with the buttons that the list and the player's rank allow.
class SlotGuildReportCard : public Card {
public:
    using SlotShowData = GuildReportRow;
    using SlotClickHandler = GuildReportRow::ClickHandler;
    using _tagBtnClickType = GuildReportRow::Click;

    // The row is shared with the caller, not copied. Null is allowed and leaves both panels
    // hidden.
    void SetCardData(const Ptr<SlotShowData>& data);

protected:
    void Draw() override;

    void OnClickSlotCard() { Report(_tagBtnClickType::SlotCard); }
    void OnClickInfo() { Report(_tagBtnClickType::info); }
    void OnClickAccept() { Report(_tagBtnClickType::Accept); }
    void OnClickDelete() { Report(_tagBtnClickType::Delete); }
    void OnClickInviteGuild() { Report(_tagBtnClickType::InviteGuild); }
    void OnClickNoticeRefresh() { Report(_tagBtnClickType::NoticeRefresh); }
    void OnClickAuthority(int nAuthority);
    void OnClickGuildBreak();

    Ref<Object> slotPanel, slotNotice, m_Own;
    Ref<Label> noticeText1, noticeText2;
    Ref<Image> heroIcon, m_removeMark, guildAuthority, guildCheckImage;
    Ref<Label> heroName, heroLv, guildDesc, lastTime, arenaPoint, arenaRank, JoinArenaPoint;
    Ref<Object> arenaPanel, JoinarenaPanel, guildCheckPanel;
    Ref<Button> buttonInfo;
    Ref<Object> noticeRefresh, buttonAccept, buttonDelete, buttonInviteGuild, buttonGuildBreak;
    Ref<Object> buttonGuildAuthority0, buttonGuildAuthority1, buttonGuildAuthority2;

private:
    void DrawNotice();
    void DrawPlayer(const FriendData& player);
    void DrawArena(const FriendData& player);
    void DrawButtons(const FriendData& player);
    // Reads slotShowData without a test, so callers make sure of a row first, as Report does.
    bool IsOnlyToLookAt() const;
    void Report(_tagBtnClickType button);

    Ptr<SlotShowData> slotShowData;
};
