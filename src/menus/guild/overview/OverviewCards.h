#pragma once
#include "menus/shared/Card.h"
#include "state/guild/GuildData.h"

class Image;
class Label;

// The cells of `ZiVuriScreen_Guild`.

/// A member with the score of the dungeon's season.
class SlotGuildScoreCard : public Card {
public:
    void SetCardData(int rank, const Ptr<FriendData>& data);

protected:
    void Draw() override;

    Ref<Image> HeroIcon;
    Ref<Label> Rank, Name, Score;

private:
    int m_Rank = 0;
    Ptr<FriendData> m_FriendData;
};

/// A member, whom a tap offers to look at or to write to.
class SlotGuildMemberCard : public Card {
public:
    void SetCardData(const Ptr<GuildData>& guildData, const Ptr<FriendData>& friendData);

protected:
    void Draw() override;
    void OnButtonOpenButtonPanel();

    Ref<Image> HeroIcon;
    Ref<Label> Name, Position, LastLogin;

private:
    Ptr<GuildData> m_GuildData;
    Ptr<FriendData> m_FriendData;
};

/// A guild to join; one whose `Status` is set was asked already.
class SlotFindGuildCard : public Card {
public:
    void SetCardData(const Ptr<GuildData>& data);

protected:
    void Draw() override;
    void OnJoinButton();
    void OnCancelButton();

    Ref<Image> Emblem;
    Ref<Label> GuildName, MemberCount, SeasonScore, Message;
    Ref<Object> DirectJoinButton, RequestJoinButton, JoinCancelButton;

private:
    Ptr<GuildData> m_GuildData;
};

std::string OverviewMemberCount(const GuildData& guild);
