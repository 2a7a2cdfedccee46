/*
 * Checks how the answer about a member is read and where a request for help leads. Wrong answers
 * are told apart by the error number in the log, so the tests look there as well as at the result.
 * What a good answer brings is kept in UserData.
 */
#include "util/account/MemberInfo.h"

#include "framework/Logging.h"
#include "framework/settings/PlayerPrefManager.h"
#include "framework/settings/Region.h"
#include "state/UserData.h"
#include "tests/state/PlayerTest.h"

namespace {

class MemberInfo : public PlayerTest {};

TEST_F(MemberInfo, OnlyAnAnswerWithAMemberIsTaken) {
    UtilFunction::SetUserDebugCode(UtilFunction::DebugCode_Log);
    // The rows go one step deeper each time: text that does not parse, a list instead of an
    // object, an object without "value", and a "value" that is not an object.
    for (auto [answer, error] : {std::pair("{", "error=#0 Exception="),
                                 {"[]", "error=#1"},
                                 {R"({"a": 1})", "error=#2"},
                                 {R"({"value": 5})", "error=#3"}}) {
        EXPECT_FALSE(NetworkManager::ParseVaskMemberInfo(answer));
        EXPECT_TRUE(Logged(error)) << answer;
    }
    // The number does not fit into 32 bits and has to arrive as text with no digit lost. The
    // second answer has no member_id and must leave the one from the first in place.
    EXPECT_TRUE(NetworkManager::ParseVaskMemberInfo(R"({"value": {"member": {"member_id": 12345678901}}})"));
    EXPECT_TRUE(NetworkManager::ParseVaskMemberInfo(R"({"value": {"member": {"reg_nation": "JP"}}})"));
    EXPECT_EQ((std::vector<std::string>{UserData::VaskID, UserData::Country}),
              (std::vector<std::string>{"12345678901", "JP"}));
}

TEST_F(MemberInfo, JapanWritesALetterAndOthersGetTheHelpDesk) {
    NetworkManager::OpenCustomerCenter();
    EXPECT_TRUE(Logged("opens the help desk in"));
    UtilFunction::Set_Region_Server("jp");
    NetworkManager::OpenCustomerCenter();
    EXPECT_TRUE(Logged("opens mailto:"));
    // The login type is written into the letter by name; 3 appears as GAMECENTER.
    PlayerPrefManager::Setting_LoginType = 3;
    EXPECT_NE(NetworkManager::SupportMailBody().find("[端末情報］\nアカウント連動状況 : GAMECENTER\n"),
              std::string::npos);
}

}  // namespace
