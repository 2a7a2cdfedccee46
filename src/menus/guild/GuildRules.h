#pragma once
#include "engine/objects/Ref.h"
#include "state/guild/GuildData.h"

class Component;
class Image;
class InputField;
class Label;

// What the guild's screens ask and say alike.

bool IsGuildMaster();
bool HasGuildRank();  // the player is the master or a manager

int GuildCapacity();
int GuildLevelOf(const GuildData& guild);

/// Experience within the guild's level; both are 0 in the last one.
struct GuildProgress {
    int gained = 0, needed = 0;

    explicit GuildProgress(const GuildData& guild);
    float Share() const { return needed > 0 ? static_cast<float>(gained) / static_cast<float>(needed) : 1; }
};

std::vector<Ptr<FriendData>> MembersOf(const GuildData& guild,
                                       _tagFRIENDSTATUS status = _tagFRIENDSTATUS::ACCEPTED);
std::vector<Ptr<FriendData>> MembersByContribution(const GuildData& guild);  // the greatest first

std::string JoinTypeName(int joinType);
std::string MemberCountText(const GuildData& guild);  // "12/30"
void ShowFaceOf(const Ref<Image>& image, const FriendData& member);
void ShowLengthOf(const Ref<Label>& counter, const InputField& input);  // "5/14"

bool AcceptsGuildName(const std::string& name);  // tells the player what is wrong

/// A guild that takes the player at once is joined after a question; any other is asked.
void AskToJoin(Component* owner, const GuildData& guild);
/// After the reply to a founding: says so, and then leads into the lobby.
void WelcomeFounder();
