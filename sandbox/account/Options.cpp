// What the player chooses about the account, and about other players.
#include "engine/base/Describe.h"
#include "framework/device/SignIns.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/server/Answer.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/account/OptionData.h"
#include "state/social/UserChatData.h"
#include "state/stage/RiftDungeonData.h"

namespace {

constexpr int REPORTED_BEFORE = 21922;

// The CSNs of players already reported. Nothing here removes one, so each can be reported once.
struct ReportedPlayers : Record {
    std::vector<int> serials;
};
DESCRIBE(ReportedPlayers, serials)

}  // namespace

ANSWER(CI_Option, RESULT) {
    auto& options = player.Part<OptionData>();
    int nameChanges = options.ChangeName;  // counted here, whatever the client says
    // This would overwrite the name counter as well. A client that sent 0 could then change its
    // name again, as CI_ChangeName lets only a count of 0 pass.
    options.DecodeData(request);
    options.ChangeName = nameChanges;
    reply << options;
}

ANSWER(CI_BindSNS, RESULT) {
    request.Decode4();    // platform
    request.DecodeStr();  // device
    CharacterData& character = Character(player);
    LoginType bound = LoginType::NONE;
    // The order of the pairs is the order of the texts in the request. Each pointer leads into the
    // character, so writing through it binds the account there.
    for (auto [type, id] : {std::pair{LoginType::FACEBOOK, &character.FacebookID},
                            {LoginType::GOOGLE_PLAY, &character.GooglePlayID},
                            {LoginType::APPLE, &character.AppleID}}) {
        std::string given = request.DecodeStr();
        // An empty text or the ID already bound changes nothing, so the same request can be
        // repeated.
        if (given.empty() || given == *id) continue;
        // A different ID never replaces a bound one. The refusal names the type in question.
        if (!id->empty()) Refuse(Refusal::ALREADY_DONE, {static_cast<int>(type)});
        *id = given;
        // If several are new, the last of them is the one reported.
        bound = type;
    }
    reply << static_cast<int>(bound);
    reply << character.FacebookID << character.GameCenterID << character.GooglePlayID << character.AppleID;
}

ANSWER(CI_Rift_Push_Option, RESULT) {
    // The request holds just the alarms that changed, and the reply returns these rather than the
    // whole set.
    auto changed = Read<RiftDungeonAlarmDatas>(request);
    player.Part<RiftDungeonAlarmDatas>().SetDatas(*changed);
    reply << changed;
}

ANSWER(CI_ReportHackUser, RESULT) {
    int csn = request.Decode4();
    request.DecodeStr();  // why
    auto& reported = player.Part<ReportedPlayers>().serials;
    // The refusals carry the CSN, so the client can tell whom they concern.
    if (!FindOtherPlayer(csn)) Refuse(Refusal::INVALID, {csn});
    if (std::ranges::count(reported, csn)) Refuse(REPORTED_BEFORE, {csn});
    reported.push_back(csn);
    reply << csn;
}

ANSWER(CI_ChatUserBlock, PLAIN) {
    auto block = Read<ChatUserBlockData>(request);
    // These blocks also silence the mail indicator: the mailbox leaves blocked senders out when it
    // looks for unread mails.
    player.Part<ChatUserBlockDatas>().SetData(block);
    reply << block;
}

// Sends back at login the records that the requests above alter, so the client starts with the
// choices made earlier.
AT_LOGIN(Options) {
    login.sOptionData = player.Part<OptionData>();
    login.dRiftDungeonAlarmDatas = player.Part<RiftDungeonAlarmDatas>();
    login.dChatUserBlockDatas = player.Part<ChatUserBlockDatas>();
}
