// Who the player is: name, password, language; coupons; and the end of the account.
#include <glib.h>

#include <memory>

#include "data/item/ItemID.h"
#include "engine/base/Describe.h"
#include "engine/base/Utf.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/Mailbox.h"
#include "sandbox/account/Words.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/server/Answer.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/account/OptionData.h"
#include "util/account/PlayerName.h"

namespace {

constexpr int NAME_IS_TAKEN = 99010, WRONG_PASSWORD = 99011, UNKNOWN_COUPON = 99012, USED_COUPON = 99013;

// Codes are stored in upper case, since CI_Coupon folds what was typed before it looks here.
struct Coupons : Record {
    std::vector<std::string> used;
};
DESCRIBE(Coupons, used)

std::string HashOfPassword(int usn, const std::string& password) {
    // The account's number salts the hash, so equal passwords of two accounts give different
    // hashes. Any change to this text would make each stored HashPassword useless.
    std::string salted = std::to_string(usn) + ":" + password;
    // GLib allocates the text, so g_free must release it; the return copies it into a std::string
    // first.
    std::unique_ptr<char, void (*)(void*)> hash(
        g_compute_checksum_for_string(G_CHECKSUM_SHA256, salted.data(), std::ssize(salted)), g_free);
    return hash.get();
}

}  // namespace

ANSWER(CI_ChangeName, RESULT) {
    CharacterData& character = Character(player);
    Need(request.DecodeStr() == character.Name);
    std::string name = request.DecodeStr();
    // The old count is compared and then raised: 0 passes and leaves 1, so the next request is
    // refused.
    Need(player.Part<OptionData>().ChangeName++ == 0, Refusal::ALREADY_DONE);
    Need(Utf16Length(name) <= LONGEST_PLAYER_NAME && FaultOfPlayerName(name).empty());
    // Both names are folded to upper case, so two that differ only in case count as the same.
    for (const auto& other : OtherPlayers()) Need(Upper(other.name) != Upper(name), NAME_IS_TAKEN);
    reply << (character.Name = name);
    Count(player, _tagQUESTCATEGORY::CHANGE_NAME);
}

ANSWER(CI_ChangePassword, RESULT) {
    constexpr int SHORTEST = 8;
    CharacterData& character = Character(player);
    // The old password arrives as its hash and is compared as it stands, while the new one arrives
    // in plain text and is hashed below. The reply carries the new hash, which the next change has
    // to present.
    Need(request.DecodeStr() == character.HashPassword, WRONG_PASSWORD);
    std::string password = request.DecodeStr();
    Need(Utf16Length(password) >= SHORTEST);
    reply << (character.HashPassword = HashOfPassword(character.USN, password));
    Count(player, _tagQUESTCATEGORY::CHANGE_PASSWORD);
}

ANSWER(CI_ChangeDevice, RESULT) {
    int usn = request.Decode4();
    std::string password = request.DecodeStr();
    request.Decode4();    // platform
    request.DecodeStr();  // device
    const CharacterData& character = Character(player);
    // Unlike CI_ChangePassword, this takes the password in plain text and hashes it. The number
    // must match too, as it is the salt.
    Need(usn == character.USN && HashOfPassword(usn, password) == character.HashPassword, WRONG_PASSWORD);
}

ANSWER(CI_ChangeVaskID, RESULT) {
    request.Decode4();    // platform
    request.DecodeStr();  // member
}

ANSWER(CI_ChangeLanguage, RESULT) {
    int language = request.Decode4();
    // A number without a language name is refused before it can reach the options.
    Need(!LanguageName(language).empty());
    reply << (player.Part<OptionData>().Language = language);
}

ANSWER(CI_Coupon, RESULT) {
    // Codes in this table must be in upper case, or the folded input can never match them.
    const struct {
        const char* code;
        int item, amount;
    } coupons[] = {{"WELCOME", _tagITEMID::GEM, 100}, {"FAIRWIND", _tagITEMID::SILVER, 50'000}};
    std::string code = Upper(request.DecodeStr());
    auto coupon = std::ranges::find_if(coupons, [&](const auto& known) { return code == known.code; });
    Need(coupon != std::end(coupons), UNKNOWN_COUPON);
    auto& used = player.Part<Coupons>().used;
    // Each code works once for an account. It is noted before the gift goes out as a mail.
    Need(!std::ranges::count(used, code), USED_COUPON);
    used.push_back(code);
    SendMail(player, Words(player, "Coupon ", "쿠폰 ") + code, coupon->item, coupon->amount);
}

ANSWER(CI_Resign, RESULT) {
    player.Clear();
}
