#include "sandbox/account/Character.h"

#include "data/item/ItemID.h"
#include "data/main/DataMain_PlayerLv.h"
#include "data/stage/AreaModeType.h"
#include "engine/base/Describe.h"
#include "net/Tuning.h"
#include "sandbox/account/Days.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/account/Mailbox.h"
#include "sandbox/account/Tickets.h"
#include "sandbox/account/Words.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Grant.h"
#include "sandbox/player/Chance.h"
#include "sandbox/player/Moments.h"
#include "sandbox/world/Now.h"

namespace {

constexpr int FIRST_HEROES[] = {1101, 1104, 1105, 1203, 1303};

struct Serials : Record {
    int last = 1000;
};
DESCRIBE(Serials, last)

/// The client files its settings under the character's number, so no character may get that of an earlier
/// one, whichever account that had: it is the tenth of a second of its birth, and comes again after three
/// years.
int NewCSN() {
    constexpr int FIRST = 1'000'000, TENTHS = 1'000'000'000;
    return FIRST + static_cast<int>(Clock::DeviceTime() / 100 % TENTHS);
}

}  // namespace

void BeginCharacter(Account& player) {
    CharacterData& character = Character(player);
    character.CSN = NewCSN();
    character.USN = character.CSN + 1'000'000'000;
    character.Name = Words(player, "Wayfarer", "나그네");
    character.RegDate = Now();
    character.HeroInventorySlotLimitCount = Tuning("c_unit_slot_start");
    character.RuneInventorySlotLimitCount = Tuning("c_rune_slot_max");
    character.SaveDeckDataSlotLimitCount = Tuning("c_team_seting_default_slot");
    Dice(player).state = character.CSN;

    FillTickets(player);
    // By mail: items come with the pre-login, which a new character has behind it.
    SendMail(player,
             Words(player, "Welcome to Tarrowind! The coupon WELCOME, in the options, brings more.",
                   "타로윈드에 오신 것을 환영합니다! 설정에서 쿠폰 WELCOME을 입력하면 선물이 더 있습니다."),
             _tagITEMID::SILVER, 20'000);
    SendMail(player, Words(player, "Spend them wisely.", "꼭 필요한 곳에 쓰세요."), _tagITEMID::GEM, 300);
    SendMail(player, Words(player, "Nobody should travel alone.", "혼자 떠나는 여행은 위험합니다."),
             _tagITEMID::SUMMON_SCROLL, 5);
    for (int heroID : FIRST_HEROES) GrantHero(player, heroID);
    HeroData& leader = *Heroes(player).begin()->second;
    character.DefenderHero = leader.HSN;
    leader.Lock = 1;
    SetDeck(player, DeckOf(Heroes(player), static_cast<int>(AreaModeType::Explore)));

    Moment::Run(Moment::NEW_CHARACTER, player);
    CatchUp(player);
}

int NewSerial(Account& player) {
    return ++player.Part<Serials>().last;
}

int ExpOfPlayerLevel(int level) {
    return DataMain_PlayerLv::Instance()->GetResource(level)->excelData.Exp;
}

AT_LOGIN(Character) {
    login.sCharacterData = Character(player);
}
