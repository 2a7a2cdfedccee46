#pragma once
#include "menus/guild/search/GuildItemRow.h"
#include "menus/shared/Card.h"

class Image;
class Label;

/// A guild in a list, with the buttons to join it or with its rank. A tap shows the guild.
class SlotGuildCard : public Card {
public:
    using SlotShowData = GuildItemRow;

    void SetCardData(const SlotShowData& data);

protected:
    void Draw() override;
    void OnClickInfo();
    void OnClickDungeunRank();
    void OnClickJoin();
    void OnClickInviteOk();
    void OnClickCancel();  // takes back the request, or refuses the invitation

    Ref<Object> slotPanel, slotNotice, slotRank, m_Own;
    Ref<Label> noticeText1, noticeText2;
    Ref<Image> guildMarkImage, rankingImage;
    Ref<Label> guildName, guildLevel, rankingText, guildScoreName, guildScoreText, guildMemberCountText;
    Ref<Object> buttonJoin0, buttonJoin1, buttonJoinWait, WaitPanel, InvitePanel, GuildInfoPanel,
        buttonDungeunRank;

private:
    void DrawButtons(const GuildData& guild);
    void DrawRank(const GuildData& guild);

    SlotShowData slotShowData;
};
