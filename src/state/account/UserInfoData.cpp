/*
 * Names the fields of the player's own profile for the record's description.
 */
#include "state/account/UserInfoData.h"

#include "engine/base/Describe.h"

DESCRIBE(UserInfoData, nUserBGID, sUserMessage, aUserBestHeroList)
