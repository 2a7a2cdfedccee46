/*
 * Declares the account records with their types only named, so code that reaches into one must
 * include that type's header.
 */
#pragma once
#include "state/Stored.h"

struct CharacterData;
struct MailDatas;
struct OptionData;
struct TicketData;

namespace UserData {

class UserInfo;

extern UserRecord<CharacterData> sCharacterData;
extern UserRecord<TicketData> sTicketData;
extern UserRecord<UserInfo> myUserInfo;  // the balances
extern UserRecord<OptionData> sOptionData;
extern UserRecord<MailDatas> lMailDatas;

}  // namespace UserData
