/*
 * Defines the account's stored records, which are cleared together at ClearUserKey and made again
 * on next use.
 */
#include "state/account/AccountStore.h"

#include "framework/settings/PlayerPrefManager.h"
#include "state/account/CharacterData.h"
#include "state/account/MailData.h"
#include "state/account/OptionData.h"
#include "state/account/TicketData.h"
#include "state/account/UserInfo.h"

namespace UserData {

UserRecord<CharacterData> sCharacterData;
UserRecord<TicketData> sTicketData;
UserRecord<UserInfo> myUserInfo;
// Needs its own maker because the language starts from the saved setting; after a clear, the next
// use reads that setting again.
UserRecord<OptionData> sOptionData([] {
    auto options = New<OptionData>();
    options->Language = LanguageCode(PlayerPrefManager::Setting_Language.Get());
    return options;
});
UserRecord<MailDatas> lMailDatas;

}  // namespace UserData
