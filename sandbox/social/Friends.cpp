/*
 * Keeps how the player stands with the other players of the sandbox. A relation is WAIT when the
 * player has asked, INVITED when the other has, and ACCEPTED between friends; requests move it
 * from one to the next or remove it. Only the serial, the status and two times are stored, and the
 * rest is looked up among the other players when an answer is built. Catching up lets the others
 * accept, and a new day brings their greetings back and allows a new one to ask.
 */
#include "sandbox/social/Friends.h"

#include "data/item/ItemID.h"
#include "data/quest/QuestCategory.h"
#include "engine/base/Describe.h"
#include "engine/base/Utf.h"
#include "net/Tuning.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/account/Mailbox.h"
#include "sandbox/account/Words.h"
#include "sandbox/item/Grant.h"
#include "sandbox/player/Account.h"
#include "sandbox/player/Chance.h"
#include "sandbox/player/Moments.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/server/Answer.h"
#include "sandbox/server/Refuse.h"
#include "sandbox/world/Now.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/Datas.h"
#include "state/account/IndicatorData.h"
#include "state/account/MailData.h"
#include "state/item/InventoryData.h"
#include "state/social/FriendData.h"
#include "state/social/OtherUserData.h"

using enum _tagFRIENDSTATUS;

namespace {

constexpr int NOBODY_OF_THAT_NAME = 20086, FRIEND_LIST_FULL = 20213, TOO_MANY_ASKED = 20217;
constexpr int POINTS_OF_A_GREETING = 10;

/// All else about the other follows from the serial.
struct Relation : Record {
    int csn = 0;
    _tagFRIENDSTATUS status = WAIT;
    // Set when the relation is made. Accepting changes the status but not this time, from which
    // `CATCH_UP` measures how long the player has waited.
    int since = 0;
    int greetedAt = 0;  // 0: not today
};
DESCRIBE(Relation, csn, status, since, greetedAt)

struct Relations : KeyedDatas<Relation, &Relation::csn> {
    // Set by the friend list and cleared on a new day.
    bool wasAskedToday = false;
};
DESCRIBE(Relations, Datas, wasAskedToday)

int CountOfRelations(const Account& player, _tagFRIENDSTATUS status) {
    int count = 0;
    for (auto& [csn, relation] : player.Part<Relations>().Datas) count += relation->status == status;
    return count;
}

// With a maximum of 50, a player with 49 friends has room and one with 50 has none. Open requests
// do not count.
bool HasRoomForAFriend(const Account& player) {
    return CountOfRelations(player, ACCEPTED) < Tuning("c_alliance_max");
}

// The status and the time of the greeting are the player's own, so they are laid over what the
// other player gives. A serial that nobody has is refused.
Ptr<FriendData> AsSeenByPlayer(const Relation& relation) {
    Ptr<FriendData> other = Need(FindOtherPlayer(relation.csn))->AsFriend();
    other->Status = relation.status;
    other->FriendPointTime = relation.greetedAt;
    return other;
}

// Gives the stored relation itself: callers change its status or greeting time through the
// reference. A relation in another status is refused like a missing one.
Relation& NeedRelation(Account& player, int csn, _tagFRIENDSTATUS status) {
    Relation& relation = *Need(player.Part<Relations>().GetData(csn));
    Need(relation.status == status);
    return relation;
}

/// Up to so many of those with whom the player has nothing to do, by chance.
std::vector<const OtherPlayer*> SomeStrangers(Account& player, size_t count) {
    std::vector<const OtherPlayer*> left, chosen;
    for (auto& other : OtherPlayers())
        if (!player.Part<Relations>().GetData(other.CSN)) left.push_back(&other);
    // `emplace_back` returns the pointer just chosen, and `erase` takes it out of those left, so
    // nobody is chosen twice. With too few strangers the result is shorter than asked.
    while (chosen.size() < count && !left.empty())
        std::erase(left, chosen.emplace_back(Dice(player).OneOf(left)));
    return chosen;
}

/// Who greets gets points, too.
Ptr<InventoryData> RewardGreetings(Account& player, int count) {
    // A count of 0 means that nobody was left to greet and is refused. Greeting 7 friends counts 7
    // for the quest and gives 70 points.
    Count(player, _tagQUESTCATEGORY::SEND_FRIENDPOINT, Need(count, Refusal::ALREADY_DONE));
    return Grant(player, _tagITEMID::FRIENDPOINT, count * POINTS_OF_A_GREETING).Item();
}

}  // namespace

Ptr<FriendDatas> FriendsOf(const Account& player) {
    auto friends = New<FriendDatas>();
    for (auto& [csn, relation] : player.Part<Relations>().Datas) friends->SetData(AsSeenByPlayer(*relation));
    return friends;
}

// Open requests in either direction do not make a friend.
bool IsFriend(const Account& player, int csn) {
    auto relation = player.Part<Relations>().GetData(csn);
    return relation && relation->status == ACCEPTED;
}

// Makes a new record even where there was one, so the time starts at now and no greeting is noted
// for today.
void SetRelation(Account& player, const OtherPlayer& other, _tagFRIENDSTATUS status) {
    auto relation = New<Relation>();
    relation->csn = other.CSN;
    relation->status = status;
    relation->since = Now();
    player.Part<Relations>().SetData(relation);
}

// One serial in five never accepts: 1000 does not, 1001 to 1004 do.
bool AcceptsFriends(const OtherPlayer& other) {
    return other.CSN % 5 != 0;
}

/// Once a day somebody new has asked.
ANSWER(CI_FriendList, PLAIN) {
    constexpr int MOST_ASKING = 5;
    // The mark is set first, so the day's chance is used up even if five are already asking and
    // nobody new is added.
    if (!std::exchange(player.Part<Relations>().wasAskedToday, true) &&
        CountOfRelations(player, INVITED) < MOST_ASKING)
        for (auto* other : SomeStrangers(player, 1)) SetRelation(player, *other, INVITED);
    reply << FriendsOf(player);
}

/// Who asks one that has asked already makes a friend at once.
ANSWER(CI_FriendInvite, RESULT) {
    const OtherPlayer& other = *Need(FindOtherPlayer(request.Decode4()), NOBODY_OF_THAT_NAME);
    auto before = player.Part<Relations>().GetData(other.CSN);
    // One who has asked the player passes; one already asked by the player, or a friend already,
    // does not.
    Need(!before || before->status == INVITED, Refusal::ALREADY_DONE);
    Need(HasRoomForAFriend(player), FRIEND_LIST_FULL);
    // Asked in both cases, so too many open requests also stop the player from answering an
    // invitation in this way.
    Need(CountOfRelations(player, WAIT) < Tuning("c_alliancereq_max"), TOO_MANY_ASKED);
    SetRelation(player, other, before ? ACCEPTED : WAIT);
    reply << AsSeenByPlayer(*player.Part<Relations>().GetData(other.CSN));
}

// The relation must be INVITED, so players cannot accept their own request for the other side.
ANSWER(CI_FriendAgree, RESULT) {
    Relation& relation = NeedRelation(player, request.Decode4(), INVITED);
    Need(HasRoomForAFriend(player), FRIEND_LIST_FULL);
    relation.status = ACCEPTED;
    Count(player, _tagQUESTCATEGORY::FRIEND_COUNT);
    reply << AsSeenByPlayer(relation);
}

// Takes any status, so the same request ends a friendship, withdraws a question or turns one down.
ANSWER(CI_FriendCancel, RESULT) {
    int csn = request.Decode4();
    Need(player.Part<Relations>().GetData(csn));
    player.Part<Relations>().Datas.Remove(csn);
    reply << csn;
}

ANSWER(CI_FriendAllCancel, RESULT) {
    auto status = static_cast<_tagFRIENDSTATUS>(request.Decode4());
    // Refuses ACCEPTED, so friends cannot be removed all at once.
    Need(status == WAIT || status == INVITED);
    auto& relations = player.Part<Relations>().Datas;
    for (auto& [csn, relation] : relations)
        if (relation->status == status) relations.Remove(csn);
    reply << static_cast<int>(status);
}

ANSWER(CI_FindFriend, RESULT) {
    std::string name = Upper(request.DecodeStr());
    // Both names are raised to upper case, so the case in which the player types does not matter.
    // The whole name must match.
    auto found = std::ranges::find_if(OtherPlayers(), [&](auto& other) { return Upper(other.name) == name; });
    Need(found != OtherPlayers().end(), NOBODY_OF_THAT_NAME);
    reply << found->AsCandidate();
}

ANSWER(CI_RecommendFriend, RESULT) {
    constexpr size_t PROPOSALS = 10;
    OtherUserDatas candidates;
    // Proposals are not stored as relations, so asking again may bring the same players.
    for (auto* other : SomeStrangers(player, PROPOSALS)) candidates.SetData(other->AsCandidate());
    reply << candidates;
}

ANSWER(CI_SendFriendPoint, RESULT) {
    Relation& relation = NeedRelation(player, request.Decode4(), ACCEPTED);
    // Stores the time and looks at the old one in one step; only 0, not greeted today, passes.
    Need(std::exchange(relation.greetedAt, Now()) == 0, Refusal::ALREADY_DONE);
    reply << AsSeenByPlayer(relation) << RewardGreetings(player, 1);
}

ANSWER(CI_SendFriendPointAll, RESULT) {
    FriendDatas greeted;
    for (auto& [csn, relation] : player.Part<Relations>().Datas) {
        // Friends greeted singly before are passed over, so they bring no second reward.
        if (relation->status != ACCEPTED || relation->greetedAt != 0) continue;
        relation->greetedAt = Now();
        greeted.SetData(AsSeenByPlayer(*relation));
    }
    int count = static_cast<int>(greeted.Datas.Count());
    // If nobody was left to greet, `RewardGreetings` refuses the request.
    reply << greeted << RewardGreetings(player, count) << count;
}

ON(CLOCK_SET_BACK, Friends) {
    // A time ahead of the clock would lengthen the wait for an answer by as much as the clock went
    // back.
    for (auto& [csn, relation] : player.Part<Relations>().Datas) NoLater(relation->since);
}

ON(CATCH_UP, Friends) {
    // The walk only reads; the part is asked for writing just where somebody accepts. Room is
    // counted anew for each, so with one place free the first takes it and the next keeps waiting.
    for (auto& [csn, relation] : std::as_const(player).Part<Relations>().Datas)
        if (relation->status == WAIT && Now() >= relation->since + SECONDS_TO_ACCEPT &&
            AcceptsFriends(*FindOtherPlayer(csn)) && HasRoomForAFriend(player))
            player.Part<Relations>().GetData(csn)->status = ACCEPTED;
}

/// Those who were greeted yesterday greet back.
ON(NEW_DAY, Friends) {
    player.Part<Relations>().wasAskedToday = false;
    // The greeting time is cleared in the same step that reads it, so the friend can be greeted
    // again today and sends one mail for yesterday.
    for (auto& [csn, relation] : player.Part<Relations>().Datas)
        if (std::exchange(relation->greetedAt, 0) != 0)
            SendMail(player, *FindOtherPlayer(csn), Words(player, "Greetings back!", "답인사 드려요!"),
                     _tagITEMID::FRIENDPOINT, POINTS_OF_A_GREETING)
                .MailType = _tagMAILTYPE::FRIENDPOINT;
}

ON(ADVANCED_SAMPLE, Friends) {
    // The three lists share no place, since a later relation to the same player would replace the
    // earlier.
    for (size_t place : {1, 4, 8, 9, 12, 17, 21, 24, 31, 38, 56})
        SetRelation(player, OtherPlayers()[place], ACCEPTED);
    for (size_t place : {14, 26, 57}) SetRelation(player, OtherPlayers()[place], INVITED);
    for (size_t place : {0, 35})
        SetRelation(player, OtherPlayers()[place], WAIT);  // of those who never answer
}

AT_LOGIN(Friends) {
    login.dFriendDatas = FriendsOf(player);
    // Despite its name this is a flag: set when somebody waits for the player's answer, whatever
    // the number of friends.
    login.sIndicatorData->FriendCount = CountOfRelations(player, INVITED) > 0;
}
