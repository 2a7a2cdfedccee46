/*
 * Picks the English or the Korean text by the language stored in OptionData, which
 * CI_ChangeLanguage sets. Both forms of Words rely on ReadsKorean and return one of the given
 * pointers uncopied.
 */
#include "sandbox/account/Words.h"

#include "sandbox/player/Account.h"
#include "state/account/OptionData.h"
#include "state/account/SystemLanguage.h"

bool ReadsKorean(const Account& player) {
    return player.Part<OptionData>().Language == SystemLanguage::Korean;
}

const char* Words(const Account& player, const char* english, const char* korean) {
    return ReadsKorean(player) ? korean : english;
}

const char* Words(const Account& player, const Phrase& phrase) {
    return Words(player, phrase.english, phrase.korean);
}
