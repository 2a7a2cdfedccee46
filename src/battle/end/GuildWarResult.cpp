// The end of an attack in the guild war.

#include "battle/end/BattleEnd.h"
#include "battle/end/ResultRequest.h"
#include "battle/field/GameManager.h"
#include "framework/scenes/SSSceneManager.h"
#include "net/NetworkManager.h"
#include "net/requests/Reply.h"
#include "net/requests/item/Gains.h"
#include "net/wire/PacketProtocol.h"
#include "state/Defaults.h"
#include "state/guild/GuildPVPGuildData.h"
#include "state/guild/GuildPVPUserData.h"
#include "state/guild/GuildPVPUserResultData.h"
#include "state/guild/GuildStore.h"
#include "state/hero/HeroCostumeData.h"
#include "state/hero/HeroStore.h"
#include "state/item/InventoryData.h"
#include "state/stage/BattleReportData.h"
#include "state/stage/BattleResultData.h"

namespace GuildWarResult {
namespace {

using namespace NetworkManager;

// Puts the chosen opponent's nMainExp and nCSN into the shared battle result before it is packed,
// so an opponent must still be selected at this point. The attack deck follows the flags at the
// end of the packet.
void Report(bool isEscape) {
    BattleResultData& result = *GameManager::GetInstance()->m_sBattleResultData;
    result.nMonsterExp = UserData::sSelectGuildPVPUserData->nMainExp;
    result.nRID = UserData::sSelectGuildPVPUserData->nCSN;
    OutPacket packet(PacketProtocol::ECLIENTINTER::CI_GuildPVP_Result);
    ResultRequest::AddResult(packet);
    ResultRequest::AddFlags(packet, isEscape);
    UserData::sMyGuildPVPUserData->mGuildPVPDeckData->GetData(_tagDEFAULT::GUILD_PVP_ATTACK_DECK_INDEX)
        ->EncodeData(packet);
    ResultRequest::Send(packet);
}

void ReadDefender(InPacket& iPacket) {
    constexpr int FIRST_BOUGHT_COSTUME = 900001;
    // Overwrites the selected opponent in place, so whoever holds that object sees the new state
    // as well.
    UserData::sSelectGuildPVPUserData->DecodeData(iPacket);
    for (auto& [hsn, inWar] : UserData::sSelectGuildPVPUserData->sHeroData->Datas) {
        HeroData& hero = *inWar->sHeroData;
        // A costume from 900001 upwards is kept only if the opponent's costume list has it for
        // this hero. So 900005 without an entry becomes 0, while 900000 is left alone without a
        // lookup.
        if (hero.HeroCostume >= FIRST_BOUGHT_COSTUME &&
            !UserData::dOtherGuildPVPHeroCostumeListDatas->GetDatabyCostumeID(hero.HeroID, hero.HeroCostume))
            hero.HeroCostume = 0;
    }
}

void OnResponseGuildPVPResult(InPacket& iPacket) {
    constexpr int WITHOUT_A_GUILD[] = {21910, 22089};
    ResultRequest::ForgetLastBattle();
    // 0 means success. The two codes listed above lead home, the others to the guild's lobby.
    if (int code = iPacket.Decode4())
        return ShowResultAndLeave(code, std::ranges::count(WITHOUT_A_GUILD, code) > 0
                                            ? ResultRequest::HOME
                                            : "ZiVuriScreen_Guild_Lobby");
    _tagGAME_RESULT_TYPE outcome = ResultRequest::ReadResult(iPacket)->eResult;
    // The packet brings the score of the win before that of the damage, but the popup below takes
    // them the other way round. All three are plain integers, so the compiler would not notice a
    // mix-up.
    int damagePercent = iPacket.Decode4();
    int scoreOfWin = iPacket.Decode4();
    int scoreOfDamage = iPacket.Decode4();
    // The player's own side comes before the other one, first for the guilds and then for the
    // lists of their users.
    UserData::sMyGuildPVPGuildData->DecodeData(iPacket);
    UserData::sOtherGuildPVPGuildData->DecodeData(iPacket);
    UserData::lMyGuildPVPSimpleUserDatas->DecodeData(iPacket);
    UserData::lOtherGuildPVPSimpleUserDatas->DecodeData(iPacket);
    ReadDefender(iPacket);
    Ptr<ListInventoryDatas> boxes = TakeGains(iPacket);
    Ptr<ListInventoryDatas> rewards = TakeGains(iPacket);
    UserData::lGuildPVPUserResultDatas->DecodeData(iPacket);
    // If the battle has gone by now only the popup is dropped; the stores above are already up to
    // date.
    if (Ref<GameManager> game = GameManager::GetInstance())
        SSSceneManager::PopUp("ZiVuriPopup_GuildPVP_Result",
                              List{outcome, scoreOfDamage, scoreOfWin, boxes, rewards, damagePercent,
                                   game->m_sBattleReportData});
}

const ModeEnd s_end(AreaModeType::Guild_PVP_Dungeon, Report);
const PacketFamily s_reply([] {
    AddPacketHandler(PacketProtocol::EINTERCLIENT::IC_GuildPVP_Result, OnResponseGuildPVPResult);
});

}  // namespace
}  // namespace GuildWarResult
