/*
 * Fills a guild member's home screen from the shared guild store and leads its buttons to popups,
 * reports and requests. Draw reads the store anew each time, so a reply about the shop needs only
 * a redraw. The donation mark stands apart: it is decided once on creation and cleared by the
 * donate button. What officers may do hangs on HasGuildRank, which Draw uses to hide buttons and
 * the option and notice handlers test again. The three report buttons share one path through
 * OpenReport.
 */
#include "data/ResManagerMessage.h"
#include "data/item/ShopType.h"
#include "data/quest/QuestType.h"
#include "engine/base/Format.h"
#include "engine/base/TimeSpans.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Slider.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/UserPrefs.h"
#include "framework/time/ServerTime.h"
#include "menus/guild/GuildRules.h"
#include "menus/guild/GuildScene.h"
#include "menus/guild/lobby/GuildCamp.h"
#include "menus/guild/lobby/GuildDoors.h"
#include "menus/guild/members/GuildReportTab.h"
#include "menus/guild/settings/ZiVuriPopup_Guild_Create.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/Replies.h"
#include "menus/shared/social/GuildEmblem.h"
#include "net/NetworkManager.h"
#include "net/Tuning.h"
#include "net/WhenFree.h"
#include "net/requests/event/Shortcuts.h"
#include "net/requests/guild/GuildLifeRequests.h"
#include "net/requests/guild/GuildMemberRequests.h"
#include "net/requests/guild/GuildReplies.h"
#include "net/requests/guild/MyGuildRequests.h"
#include "net/requests/shop/ShopRequests.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/IndicatorData.h"
#include "state/account/IndicatorType.h"
#include "state/account/LobbyStore.h"
#include "state/account/ScreenChoices.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildDonationData.h"
#include "state/guild/GuildStore.h"
#include "state/shop/ShopData.h"
#include "state/shop/ShopStore.h"
#include "ui/popups/Ask.h"

using namespace UtilFunction;
using enum PacketProtocol::EINTERCLIENT;
using ResManagerMessage::GetMsg;

/// One of the three who have given most.
class GuildRankMenu : public Component {
public:
    Ref<Image> HeroImg;
    Ref<Label> NameText, ScoreText;
};

/// A member's home: how the guild stands, its camp, and the ways to all that it does.
class ZiVuriScreen_Guild_Lobby : public GuildScene {
public:
    void OnCreate() override;
    void OnEnableFS() override;

protected:
    void Draw() override;

    void OnButton_Member() { OpenReport(GuildReportTab::MEMBERS); }
    void OnButton_Ranking() { OpenReport(GuildReportTab::RANKING); }
    void OnButton_GuildFind() { OpenReport(GuildReportTab::INVITE); }
    void OnButton_Mission();
    void OnButton_Shop() { NetworkManager::Open_ShopList(_tagSHOPTYPE::GUILDSHOP); }
    void OnButton_Stall() { SSSceneManager::PopUp("ZiVuriPopup_Guild_Shop"); }
    void OnButton_Reward() { SSSceneManager::PopUp("ZiVuriPopup_Guild_LoginReward"); }
    void OnButton_Option();
    void OnButton_Notice();
    void OnButton_Break();
    void OnButton_Donate();
    void OnButtonGameDesc();

    Ref<GuildCamp> m_Camp;
    Ref<GuildDoors> m_Doors;
    Ref<Image> GuildMarkImage;
    Ref<Label> GuildName, MemberCount, PresentCount, GuildConquestPointText, GuildLevelText, GuildExpText;
    Ref<Label> GuildNoticeText, MyScoreText;
    Ref<Slider> uiExpSlider;
    Ref<Object> Button_Option, Button_Notice, Button_GuildFind, sJointRequestIndicate, btDonateIndicate;
    // Ordered by place: index 0 takes the top contributor. The number of panels set here is the
    // number of places shown.
    std::vector<Ref<GuildRankMenu>> listGuildRank;

private:
    void ShowGuildLevel(const GuildData& guild);
    void ShowRank(const GuildData& guild);
    void ShowQuestDot() { UtilEventManager::hitCheckIndicator(eIndicatorType::GuildQuestCount); }
    void OpenReport(int tab);
};

COMPONENT(GuildRankMenu, Component) FIELDS(HeroImg, NameText, ScoreText);

COMPONENT(ZiVuriScreen_Guild_Lobby, GuildScene)
FIELDS(m_Camp, m_Doors, GuildMarkImage, GuildName, MemberCount, PresentCount, GuildConquestPointText,
       GuildLevelText, GuildExpText, GuildNoticeText, MyScoreText, uiExpSlider)
FIELDS(Button_Option, Button_Notice, Button_GuildFind, sJointRequestIndicate, btDonateIndicate, listGuildRank)
HANDLERS(OnButton_Member, OnButton_Ranking, OnButton_GuildFind, OnButton_Mission, OnButton_Shop,
         OnButton_Stall, OnButton_Reward, OnButton_Option, OnButton_Notice, OnButton_Break, OnButton_Donate,
         OnButtonGameDesc)
NEEDS(m_Camp, m_Doors);

/// Only the first time that it is asked on a day.
static bool RemindsOfDonation() {
    constexpr const char* REMINDED_ON = "UserPrefs_GuildLobby_DonateIndicate";
    // The day is read from a clock shifted by the season's offset, so the reminder turns over with
    // that clock and not at plain GMT midnight.
    DateTime today = GetNowGmTimeAddHour(0, GetResionSeasonInitOffSetTime());
    // Whole days since the year began, counted from 1: noon on 1 February is 31.5 days in, which
    // is cut to 31 and gives 32.
    int dayOfYear = static_cast<int>((today.Seconds() - DateTime{today.year}.Seconds()) / A_DAY) + 1;
    if (UserPrefs::PreGetInt(REMINDED_ON) == dayOfYear) return false;
    // Stored before the donations are counted, so the day's one question is used up even when the
    // answer turns out to be false.
    UserPrefs::PreSetInt(REMINDED_ON, dayOfYear);
    int given = 0;
    // Donations of all grades count together against one limit: 2 of one and 1 of another make 3,
    // which is under a limit of 5, so the player is reminded; at 5 the answer is false.
    for (auto& [grade, kind] : UserData::mMyGuildDonationShopDatas->Datas) given += kind->DonationBuyCount;
    return given < Tuning("c_guild_donation_total_limit");
}

void ZiVuriScreen_Guild_Lobby::OnCreate() {
    GuildScene::OnCreate();
    OnReply(this, {IC_ShopList, IC_ItemBuy}, &MenuScene::Redraw);
    // A claimed reward changes only the quest dot here, so the check runs without a full redraw.
    OnReply(this, IC_QuestReward, &ZiVuriScreen_Guild_Lobby::ShowQuestDot);
    // This belongs here and not in Draw: asking uses up the day's reminder, so a second call on a
    // redraw would return false and hide the mark.
    SetUI_ActiveSelf(btDonateIndicate, RemindsOfDonation());
}

/// Whoever leaves at once has not asked yet: so each time, until it is known.
void ZiVuriScreen_Guild_Lobby::OnEnableFS() {
    GuildScene::OnEnableFS();
    // An empty store stands for a list that has not come yet. Once it holds offers, coming back to
    // this screen sends nothing more.
    if (HasGuildRank() && UserData::lShopDatas->Datas.empty())  // to know whether a rift can be bought
        NetworkManager::SendWhenFree(*this,
                                     [] { NetworkManager::SendPacket_ShopList(_tagSHOPTYPE::NONE, false); });
}

void ZiVuriScreen_Guild_Lobby::Draw() {
    constexpr int MEMBERS = 22034, PRESENT = 22035;
    const GuildData& guild = *UserData::sGuildData;
    ShowGuildEmblem(GuildMarkImage, guild.EmblemType);
    // Name and notice are free text; escaping keeps characters in them from being taken as text
    // marks by the label.
    SetUI_Text(GuildName, EscapeMarks(guild.GuildName));
    SetUI_Text(GuildNoticeText, EscapeMarks(guild.sGuildNotice));
    SetUI_Text(MemberCount,
               GetMsg(MEMBERS, {guild.GetGuildMemberCount(_tagFRIENDSTATUS::ACCEPTED), GuildCapacity()}));
    SetUI_Text(PresentCount, GetMsg(PRESENT, {guild.GetGuildAttendanceCount()}));
    ShowGuildLevel(guild);
    ShowRank(guild);

    // Plain members do not see these. OnButton_GuildFind has no rank test of its own, so hiding
    // its button is what keeps it from them on this screen.
    for (auto& button : {Button_Option, Button_Notice, Button_GuildFind})
        SetUI_ActiveSelf(button, HasGuildRank());
    // Counted before the mark is set, because the mark reads the stored number.
    NetworkManager::CountGuildJoinRequests();
    SetUI_ActiveSelf(sJointRequestIndicate, UserData::sIndicatorData->nGuildRequestJoinCount > 0);
    m_Camp->ShowObjectDeck();
    m_Doors->Show();
}

void ZiVuriScreen_Guild_Lobby::ShowGuildLevel(const GuildData& guild) {
    constexpr int CONQUEST_POINTS = 22099;
    GuildProgress progress(guild);
    SetUI_TextNumber(GuildLevelText, GuildLevelOf(guild));
    SetUI_Slider(uiExpSlider, progress.Share());
    // When no further experience is needed, "Max" takes the place of the fraction; with 30 gained
    // of 200 the text is 30/200.
    SetUI_Text(GuildExpText,
               progress.needed > 0 ? Format("{0}/{1}", progress.gained, progress.needed) : "Max");
    SetUI_Text(GuildConquestPointText, GetMsg(CONQUEST_POINTS, {guild.GuildConquestPoint}));
}

void ZiVuriScreen_Guild_Lobby::ShowRank(const GuildData& guild) {
    constexpr int OWN_CONTRIBUTION = 22033;
    auto members = MembersByContribution(guild);
    for (size_t place = 0; place < listGuildRank.size(); ++place) {
        GuildRankMenu& panel = *listGuildRank[place];
        // With two members and three panels, places 0 and 1 are filled and place 2 is hidden. The
        // test that follows keeps the loop from reading a member that does not exist.
        SetUI_ActiveSelf(&panel, place < members.size());
        if (place >= members.size()) continue;
        ShowFaceOf(panel.HeroImg, *members[place]);
        SetUI_Text(panel.NameText, EscapeMarks(members[place]->Name));
        SetUI_TextNumber(panel.ScoreText, members[place]->ContributionScore);
    }
    // The player's own entry may be absent; the score text is then left as it was.
    if (auto own = NetworkManager::OwnGuildMember())
        SetUI_Text(MyScoreText, GetMsg(OWN_CONTRIBUTION, {own->ContributionScore}));
}

void ZiVuriScreen_Guild_Lobby::OpenReport(int tab) {
    // Nothing is sent while the scene waits. If the update call returns true, this method stops
    // without opening the report itself; on false the report opens at once, with the tab as its
    // parameter.
    if (CheckSceneWaitKey() || NetworkManager::SendPacket_UpdateGuildInfo(tab)) return;
    SSSceneManager::AddScreen("ZiVuriScreen_Guild_Report", List{tab});
}

void ZiVuriScreen_Guild_Lobby::OnButton_Mission() {
    // The quest screen gets no parameter, so the choice travels through this shared value and has
    // to be set before the popup opens.
    ScreenChoices::m_SelectQuestType = static_cast<int>(_tagQUESTTYPE::GUILD_QUEST);
    SSSceneManager::PopUp("ZiVuriScreen_Quest");
}

void ZiVuriScreen_Guild_Lobby::OnButton_Option() {
    if (HasGuildRank())
        SSSceneManager::PopUp("ZiVuriPopup_Guild_Create", List{ZiVuriPopup_Guild_Create::CHANGE});
}

void ZiVuriScreen_Guild_Lobby::OnButton_Notice() {
    Ptr<GuildData> guild = UserData::sGuildData;
    if (HasGuildRank()) SSSceneManager::PopUp("ZiVuriPopup_Guild_WriteNotice", List{guild});
}

void ZiVuriScreen_Guild_Lobby::OnButton_Break() {
    if (IsGuildMaster()) NetworkManager::SendPacket_GuildBreak(UserData::sGuildData->GuildSN);
}

void ZiVuriScreen_Guild_Lobby::OnButton_Donate() {
    if (CheckSceneWaitKey()) return;
    // The press itself counts as having seen the reminder, so the mark goes whatever follows. In
    // this class only OnCreate can show it again.
    SetUI_ActiveSelf(btDonateIndicate, false);
    // The report is opened from here only when the call returns false; on true this handler has
    // nothing more to do.
    if (!NetworkManager::SendPacket_GuildDonationShopList())
        SSSceneManager::PopUp("ZiVuriPopup_Guild_DonateReport");
}

void ZiVuriScreen_Guild_Lobby::OnButtonGameDesc() {
    constexpr int ABOUT_GUILDS = 40611, WHAT_GUILDS_DO = 40612;
    Explain(ABOUT_GUILDS, WHAT_GUILDS_DO);
}
