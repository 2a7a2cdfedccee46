/*
 * Opens social screens with hand-made data, so that their looks can be checked without other
 * players.
 */
#include "data/item/ItemID.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/Sample.h"
#include "menus/social/chat/UIGMMsg.h"
#include "menus/social/profile/ProfileScene.h"
#include "net/chat/NetworkChatManager.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/social/UserChatData.h"

/// The profile that is open, in its older form.
SAMPLE(OlderProfile) {
    // The newer popup has to be open already, since the player it shows is handed on to the older
    // one.
    auto open = SSSceneManager::GetController("ZiVuriPopup_NewUserInfo").As<ProfileScene>();
    SSSceneManager::PopUp("ZiVuriPopup_UserInfo", open->Shown());
}

/// Every kind of line that leads somewhere, and one that tries to break out.
SAMPLE(ChatOfAllKinds) {
    constexpr int SPEAKER = 9003, RIFT = 30101;
    int hero = UserData::dHeroDatas->GetBeginData()->HeroID;
    auto say = [](_tagChatType type, std::string name, std::string text, int nParam1 = 0, int nParam2 = 0) {
        auto line = New<UserChatData>();
        line->nSenderCSN = SPEAKER;
        line->sSenderName = name;
        line->eChatType = type;
        line->sDesc = text;
        line->nParam1 = nParam1;
        line->nParam2 = nParam2;
        line->FindBaseData();
        // No event is raised here, so a chat that is already open shows these lines only after its
        // next MakeItemList.
        NetworkChatManager::GetInstance()->listChatMsg.push_back(line);
    };
    say(_tagChatType::UserMessage, "Torvald", "Look what the day has brought:");
    say(_tagChatType::HeroGrade, "Torvald", "", hero, 5);
    say(_tagChatType::RiftDungeon, "Torvald", "", RIFT, hero);
    // ItemGacha names its item in nParam1; ItemGet would need it in nParam2.
    say(_tagChatType::ItemGacha, "Torvald", "", _tagITEMID::GEM);
    // Neither run of letters has a space to wrap at, and the text mixes writing directions.
    say(_tagChatType::UserMessage, std::string(200, 'W'), "שלום " + std::string(1000, 'm'));
}

SAMPLE(OperatorsBanner) {
    // The break is written as a backslash and an n, which ShowToolTip turns into a real one. Of
    // the 8 seconds, 2 go to each fade.
    UIGMMsg::ShowToolTip("The servers rest tonight from two to three.\\nThank you for your patience!", 8);
}
