#include <regex>
#include <set>

#include "data/item/ItemID.h"
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/StageRows.h"
#include "engine/base/Clock.h"
#include "engine/device/Device.h"
#include "engine/draw/Quality.h"
#include "engine/objects/Frame.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/InputField.h"
#include "engine/screen/controls/Slider.h"
#include "engine/screen/controls/Toggle.h"
#include "engine/sound/Music.h"
#include "framework/Logging.h"
#include "framework/device/SignIns.h"
#include "framework/settings/PlayerPrefManager.h"
#include "framework/settings/Region.h"
#include "framework/time/ServerTime.h"
#include "menus/options/PushRules.h"
#include "menus/options/SettingsPage.h"
#include "net/requests/account/AccountRequests.h"
#include "net/wire/PacketProtocol.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/Mailbox.h"
#include "sandbox/server/Answer.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/IndicatorData.h"
#include "state/account/LobbyStore.h"
#include "state/account/OptionData.h"
#include "state/account/ScreenChoices.h"
#include "state/account/SessionChoices.h"
#include "state/account/SystemLanguage.h"
#include "state/account/TicketData.h"
#include "state/arena/ArenaData.h"
#include "state/arena/ArenaStore.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildStore.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"
#include "state/quest/QuestStore.h"
#include "state/quest/RequestMissionData.h"
#include "state/stage/PreLocalStatus.h"
#include "tests/battle/flow/BattleTest.h"
#include "tests/menus/LobbyTest.h"
#include "ui/canvas/UISettingLogic.h"
#include "ui/overlays/UITouchEffect.h"
#include "util/account/LocalPush.h"
#include "util/account/PlayerName.h"

class OptionScreenTest : public LobbyTest {
protected:
    OptionScreenTest() { pace = 0.6f; }

    enum Tab { ACCOUNT, SETTINGS, PUSH };

    void Open(Tab tab) {
        GoHome();
        ScreenChoices::m_SelectOptionTabMenu = tab;
        Screen("ZiVuriScreen_Option");
    }
    bool CanPress(std::string_view path) { return Get<Button>(path)->IsInteractable(); }
};

TEST_F(OptionScreenTest, ANameIsCheckedAndChangedOnceForFree) {
    Open(ACCOUNT);
    for (auto name : {"a", "ab cd", "!!!", "theADMIN"}) EXPECT_NE(FaultOfPlayerName(name), "") << name;
    for (auto name : {"ab", "!a!", "바람"}) EXPECT_EQ(FaultOfPlayerName(name), "") << name;

    Push("ChangeNameButton");
    Ref<InputField> field = Get<InputField>("InputField");
    for (const std::string& refused : {std::string("ab cd"), OtherPlayers().front().name}) {
        field->SetText(refused);
        Tap("OkButton");
        AwaitReply();
        Seconds(1);
        Push("OpTypedPopup/OkButton");
        EXPECT_EQ(field->GetText(), refused);
    }
    field->SetText("Windrider");
    Tap("OkButton");
    EXPECT_TRUE(AwaitReply());
    EXPECT_FALSE(IsOpen("ZiVuriPopup_InputText"));
    Seconds(0.5f);
    EXPECT_EQ(Text("Profile/Name"), "Windrider");
    EXPECT_FALSE(IsShown("ChangeNameButton"));
    EXPECT_FALSE(IsShown("NameDot"));
    ExpectFreshLoginAgrees();
}

TEST_F(OptionScreenTest, APasswordIsLongEnoughTypedTwiceAndNotKeptInTheClear) {
    Open(ACCOUNT);
    Push("PasswordButton");
    TypeInto("PopupFrame/Password", "west wind!");
    TypeInto("Repeat", "westwin");
    EXPECT_FALSE(CanPress("OkButton"));
    Type("D");
    Frames(2);
    Push("OkButton");
    EXPECT_TRUE(IsOpen("OpTypedPopup")) << "one letter is in another case";
    Back();
    Seconds(0.6f);
    Tap("Repeat");
    LobbyTest::Press(Key::BACKSPACE);
    Type("d");
    Frames(2);
    Tap("OkButton");
    EXPECT_TRUE(AwaitReply());
    const std::string& hash = UserData::sCharacterData->HashPassword;
    EXPECT_FALSE(hash.empty());
    EXPECT_EQ(hash.find("westwind"), hash.npos);
    ExpectFreshLoginAgrees();
}

TEST_F(OptionScreenTest, ACouponPaysOnceByMail) {
    Open(ACCOUNT);
    size_t before = 0;
    OnServer([&](Account& player) {
        before = Mails(player).size();
        for (auto& mail : Mails(player)) mail->ReadMail = 1;
    });
    UserData::sIndicatorData->MailCount = 0;
    for (auto code :
         std::initializer_list<std::string>{" welcome ", "WELCOME", "nonsense", std::string(51, 'w')}) {
        if (!IsShown("InputField")) Push("CouponButton");  // it stays until a code is taken
        Get<InputField>("InputField")->SetText(code);
        Tap("OkButton");
        Until([] { return SSSceneManager::IsSceneActive("OpTypedPopup"); });
        Seconds(1.5f);
        Back();
        Seconds(1);
    }
    OnServer([&](Account& player) { EXPECT_EQ(Mails(player).size(), before + 1); });
    for (int popupAndScreen = 0; popupAndScreen < 2; ++popupAndScreen) {
        Back();
        Seconds(1.5f);
    }
    EXPECT_TRUE(IsShown("Places/MailButton/Dot"));
}

TEST_F(OptionScreenTest, OnlyTheTypedWordDeletesTheAccount) {
    GoHome();
    PopUp("ZiVuriPopup_Resign");
    TypeInto("InputField", "DELET");
    EXPECT_FALSE(CanPress("OkButton"));
    Type("E");
    Frames(2);
    Tap("OkButton");
    Until([] { return StoredLoginType() == LoginType::CHOOSE_AGAIN; });
    OnServer([](Account& player) { EXPECT_FALSE(HasCharacter(player)); });
}

TEST_F(OptionScreenTest, SettingsAreStoredAndApplyAtOnce) {
    PlayerPrefManager::Setting_SleepMode_Type = 1;
    Open(SETTINGS);
    Tap("Quality/Low");
    Tap("Rate30");
    EXPECT_EQ(Quality::Now(), Quality::LOW);
    EXPECT_EQ(Frame::Rate(), 30);
    Tap("SleepMode_Type/Never");
    Frames(2);
    EXPECT_FALSE(IsShown("SleepMode_Time"));

    for (auto slider : {"BGM/Slider", "EFX/Slider"}) Drag(slider, {-300, 0});
    EXPECT_EQ(PlayerPrefManager::Setting_Sound.Get(), 1);
    Drag("Voice/Slider", {-300, 0});
    EXPECT_EQ(PlayerPrefManager::Setting_Sound.Get(), 0);
}

TEST_F(OptionScreenTest, MusicThatWasOffAtTheStartIsHeardAsSoonAsItIsSwitchedOn) {
    using namespace PlayerPrefManager;
    for (FloatSetting* volume : {&Setting_SoundBGM, &Setting_SoundEFX, &Setting_SoundVoice}) *volume = 0;
    UISettingLogic::SetSoundVolume(0, 0, 0);
    GoHome();
    ScreenChoices::m_SelectOptionTabMenu = SETTINGS;
    SSSceneManager::AddScreen("ZiVuriScreen_Option");
    Seconds(1);
    EXPECT_FALSE(Music::Current());
    Drag("BGM/Slider", {300, 0});
    ASSERT_TRUE(Music::Current());
    EXPECT_EQ(Music::Current()->Name(), "bgm_fe");
    EXPECT_GT(Music::Current()->Loudness(), 0);
}

TEST_F(OptionScreenTest, TimeZonesAndLanguagesHaveTheirNames) {
    for (auto [offset, text] :
         {std::pair{32400, "GMT +9"}, {-18000, "GMT -5"}, {0, "GMT 0"}, {19800, "GMT +5"}, {-1800, "GMT 0"}})
        EXPECT_EQ(SettingsPage::TimeZoneText(offset), text);
    for (auto [code, text] : {std::pair{22, "日本語"}, {14, "Français"}, {36, "Thai"}, {77, "Unknown"}})
        EXPECT_EQ(SettingsPage::LanguageText(code), text);
}

TEST_F(OptionScreenTest, TheAccountTakesTheTimeZoneOfTheDevice) {
    GoHome();
    UserData::sOptionData->TimeZoneOffset = 32400;
    Screen("ZiVuriScreen_Option");
    Tap("SettingTab");
    EXPECT_EQ(Text("TimeZone/Value"), "GMT +9");
    Get<Button>("TimeZoneButton")->Click();
    Seconds(1);
    Tap("YesButton");
    EXPECT_TRUE(AwaitReply());
    Frames(2);
    EXPECT_EQ(Text("TimeZone/Value"), "GMT 0");
    ExpectFreshLoginAgrees();
}

TEST_F(OptionScreenTest, ALanguageGoesToTheServerAndOffersTheRestart) {
    Open(SETTINGS);
    UtilFunction::Set_ServerType("Live");
    UtilFunction::SetUserDebugCode(0);
    Get<Button>("LanguageButton")->Click();
    Seconds(1);
    EXPECT_FALSE(IsShown("Languages/Japanese"));
    Tap("Languages/Korean");
    Tap("OkButton");
    Until([] { return SSSceneManager::IsSceneActive("OpTypedPopup"); });
    EXPECT_EQ(PlayerPrefManager::Setting_Language.Get(), "Korean");
    ExpectFreshLoginAgrees();
}

TEST_F(OptionScreenTest, WithoutTheRestartAllIsInTheNewLanguage) {
    GoHome();
    auto screens = [this] {  // that are kept when they close
        std::vector<std::string> texts;
        for (auto [button, label] : {std::pair{"ProductionButton", "ZiVuriScreen_Production/Info"},
                                     {"RequestButton", "ZiVuriPopup_Request/Request_5/Name"},
                                     {"HallButton", "ZiVuriScreen_HeroList/Order/Text"}}) {
            Push(button, 1.5f);
            texts.push_back(Text(label));
            Back();
            Seconds(1.5f);
        }
        // Records hold rows of their own.
        texts.push_back(UserData::sArenaData->_findArenaRankReward->excelData.rank_origin_text);
        texts.push_back(UserData::dHeroDatas->GetBeginData()->heroBaseData->excelData.name);
        texts.push_back(
            UserData::dInventoryDatas->GetDataByItemID(_tagITEMID::SILVER)->itemBaseData->excelData.name);
        return texts;
    };
    const std::vector<std::string> before = screens();
    Push("OptionButton", 1.5f);
    Tap("SettingTab");
    NetworkManager::SendPacket_ChangeLanguage(SystemLanguage::Korean);
    Until([] { return SSSceneManager::IsSceneActive("OpTypedPopup"); });
    Seconds(1);
    Tap("NoButton");
    Seconds(1);
    auto english = [] {
        const std::regex word("(^|[^</=#a-z])[A-Za-z][a-z]{2}");  // outside of marks
        std::set<std::string> texts;
        for (auto scene : {"ZiVuriLobbyMenu", "ZiVuriScreen02", "ZiVuriScreen_Option"})
            for (auto& label :
                 SSSceneManager::GetController(scene)->GetObject().FindAllIn<Label>(Object::ACTIVE))
                if (std::regex_search(label->GetText(), word)) texts.insert(label->GetText());
        return texts;
    };
    using Texts = std::set<std::string>;
    EXPECT_EQ(english(), Texts());
    Back();
    Seconds(1.5f);
    EXPECT_EQ(english(), (Texts{UserData::sCharacterData->Name, UserData::sGuildData->GuildName}));
    const std::vector<std::string> after = screens();
    for (size_t i = 0; i < before.size(); ++i) EXPECT_NE(after[i], before[i]);
}

TEST_F(OptionScreenTest, TheMasterSwitchRulesTheOthers) {
    Open(PUSH);
    Device::Notify(LocalPush::OfRequestSlot(5), 600, "", "");
    Tap("All/Switch");
    EXPECT_TRUE(AwaitReply());
    const OptionData& options = *UserData::sOptionData;
    EXPECT_EQ(options.PushFriend + options.PushItemGacha + options.PushNight, 0);
    EXPECT_EQ(options.PushSpecialDungeon, 1);
    EXPECT_FALSE(Device::PlannedNotice(LocalPush::OfRequestSlot(5)));
    Frames(2);
    EXPECT_FALSE(Get<Selectable>("Friend/Switch")->IsInteractable());

    auto away = New<RequestMissionData>(*UserData::dRequestMissionDatas->Datas.begin()->second);
    away->nSlot = 5;
    away->nCompleteTime = UtilFunction::GetNowGmTimeSecond() + 600;
    UserData::dRequestMissionDatas->SetData(away);
    UserData::sTicketData->nLabyrinthTicket = 100;
    UtilFunction::SetMaxLabyrinthTicketPush();  // today's, which the switch has kept from coming
    Tap("All/Switch");
    EXPECT_TRUE(AwaitReply());
    EXPECT_TRUE(Device::PlannedNotice(LocalPush::LABYRINTH_TICKETS));
    EXPECT_TRUE(Device::PlannedNotice(LocalPush::OfRequestSlot(5))) << "the party is still under way";
}

TEST_F(OptionScreenTest, AChangeThatTheServerRefusesGoesBack) {
    Open(PUSH);
    Device::Notify(LocalPush::OfRequestSlot(5), 600, "", "");
    {
        Answer refusal(PacketProtocol::ECLIENTINTER::CI_Option, Answer::RESULT,
                       [](Account&, InPacket&, OutPacket&) { Refuse(); });
        for (auto button : {"Friend/Switch", "All/Switch"}) {
            Tap(button);
            EXPECT_FALSE(AwaitReply());
            SSSceneManager::CloseAllPopUp();
            Seconds(1);
            EXPECT_TRUE(Get<Toggle>(button)->IsOn());
        }
        EXPECT_TRUE(Device::PlannedNotice(LocalPush::OfRequestSlot(5)));
    }
    Tap("Rift/Switch");
    EXPECT_TRUE(AwaitReply());
    EXPECT_EQ(UserData::sOptionData->PushFriend, 1);
    EXPECT_EQ(UserData::sOptionData->PushRift, 0);
    ExpectFreshLoginAgrees();
}

TEST_F(OptionScreenTest, TheMasterGoesOffWithTheLastSwitchThatCounts) {
    using enum PushRow;
    for (std::string region : {"gl", "kr"}) {
        UtilFunction::Set_Region_Server(region);
        OptionData options;
        for (PushRow row : {FRIEND, RIFT, GUILD_WAR, HAPPY_GIFT})
            EXPECT_FALSE(SwitchPush(options, row, false, 11));
        EXPECT_EQ(SwitchPush(options, TRAINING, false, 11), region == "gl");
        EXPECT_EQ(options.PushAll, region == "kr") << "there the night counts, too";
    }
}

using BattleSettingsTest = BattleTest;

TEST_F(BattleSettingsTest, TheChoicesOfTheAutomaticPlayAreSavedWhenThePageGoes) {
    LogIn();
    auto& choice = *PreLocalStatus::g_SelectStageInfo;
    choice.nStageIndex = 100101;
    PopUp("ZiVuriPopup_IngameSetting");
    EXPECT_EQ(Text("Percent"), "75%");
    Tap("3Set/Boss");
    Clock::SetTimeScale(0);  // as over a battle that waits
    Hold("PlusButton", 4);
    EXPECT_EQ(Text("Percent"), "100%");
    Tap("MinusButton");
    Tap("SettingTab");
    EXPECT_EQ(choice.GetIngameSetting_Target(), 3);
    EXPECT_EQ(choice.GetIngameSetting_UseSkillHPPecent(), 99);

    Tap("BattleTab");
    Seconds(0.5f);
    Tap("ResetButton");
    Back();
    EXPECT_FALSE(IsOpen("ZiVuriPopup_IngameSetting"));
    EXPECT_EQ(choice.GetIngameSetting_Target(), 0);
    EXPECT_EQ(choice.GetIngameSetting_UseSkillHPPecent(), 75);
}

TEST_F(BattleSettingsTest, ThePowerSavingScreenKeepsTellingOfARun) {
    LogIn();
    Enter(100101);
    AutoWarSettingData& run = *PreLocalStatus::g_SelectStageInfo->sRepeatWarSettingData;
    run.nAutoWarStatus = _tagREPEATWAR_STATUS_TYPE::AUTO;
    run.nRemainRepeatWarCount = 7;
    UITouchEffect::SetBlackScreen(true, true);
    Frames(2);
    EXPECT_TRUE(Text("BlackPanel/Screen").starts_with("Fighting: ")) << Text("BlackPanel/Screen");
    EXPECT_EQ(Text("BlackPanel/Repeat"), "Battles to go: 7");
    run.nRemainRepeatWarCount = 6;
    Seconds(2.2f);
    EXPECT_EQ(Text("BlackPanel/Repeat"), "Battles to go: 6");
}

TEST_F(BattleSettingsTest, ThePowerSavingScreenNamesEveryKindOfBattle) {
    constexpr int GUILD_WAR = 700100, ELEMENT_TOWER = 531001, LABYRINTH = 1400000;
    LogIn();
    Enter(100101);
    for (auto [stage, text] : {std::pair{GUILD_WAR, "Fighting: Guild War"},
                               {ELEMENT_TOWER, "Fighting: Tower of Water (Floor 1)"},
                               {LABYRINTH, "Fighting: Labyrinth (Floor 15, entrance)"}}) {
        PreLocalStatus::g_SelectStageInfo->nStageIndex = stage;
        UITouchEffect::SetBlackScreen(true, true);
        EXPECT_EQ(Text("BlackPanel/Screen"), text);
        UITouchEffect::SetBlackScreen(false, true);
    }
}

TEST_F(BattleSettingsTest, PowerIsSavedOnlyInBattlesThatGoOnByThemselves) {
    constexpr int ALWAYS = 1, NOT_IN_BATTLE = 2;
    PlayerPrefManager::Setting_SleepMode_Time = 0;  // a minute
    LogIn();
    SSSceneManager::LoadMenu("ZiVuriLobbyMenu");
    for (auto [type, isAuto, isSaved] : {std::tuple{NOT_IN_BATTLE, true, false},
                                         std::tuple{ALWAYS, true, true}, std::tuple{ALWAYS, false, false}}) {
        PlayerPrefManager::Setting_SleepMode_Type = type;
        UITouchEffect::Set_SleepMode();
        Enter(100101);
        UserData::m_bSaveIngameAuto = isAuto;
        Game().m_bAuto = isAuto;
        Clock::SetTimeScale(0.1f);  // or it would be over first
        Seconds(70);
        EXPECT_EQ(UITouchEffect::IsShowingWaiter(), isSaved) << type << isAuto;
        UITouchEffect::SetBlackScreen(false, true);
        Leave();
    }
}
