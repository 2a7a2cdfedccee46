/*
 * Serves the guild between wars: it shows the rank and the last enemies, and gives one button that
 * searches, cancels or leads to the war. Draw fills in what belongs to the guild, and
 * UpdateGuildStatusUI what depends on the phase; OnUpdate repeats the latter once a second, so the
 * countdown runs without a full redraw. A press asks for the phase again instead of relying on
 * what was last drawn. The conditions that enable the button and those in OnClickMatching mirror
 * each other and have to be changed together.
 */
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "menus/guild/GuildRules.h"
#include "menus/guild/GuildScene.h"
#include "menus/guild/war/WarRules.h"
#include "menus/shared/Cells.h"
#include "menus/shared/social/GuildEmblem.h"
#include "net/Tuning.h"
#include "net/WhenFree.h"
#include "net/requests/guild/GuildWarRequests.h"
#include "ui/popups/Ask.h"

using ResManagerMessage::GetMsg;
using namespace UtilFunction;

/// One of the guild's last wars.
class GuildPVPRecordMenu : public Component {
public:
    void Show(const Ptr<GuildPVPGuildData>& war);  // none: it says so

protected:
    void OnClick_ButtonGuildInfo() { WarRules::ShowGuildInfo(m_war->nOtherGuildSN); }
    void OnClick_ButtonResult();

    Ref<Object> RecordPanel, EmptyMessagePanel;
    Ref<Image> GuildIconImg, ResultIcon;
    Ref<Label> GuildNameText;

private:
    Ptr<GuildPVPGuildData> m_war;
};

COMPONENT(GuildPVPRecordMenu, Component)
FIELDS(RecordPanel, EmptyMessagePanel, GuildIconImg, ResultIcon, GuildNameText)
HANDLERS(OnClick_ButtonGuildInfo, OnClick_ButtonResult);

void GuildPVPRecordMenu::Show(const Ptr<GuildPVPGuildData>& war) {
    // Kept because both click handlers read the enemy's and the war's numbers from it.
    m_war = war;
    SetUI_ActiveSelf(RecordPanel, static_cast<bool>(war));
    SetUI_ActiveSelf(EmptyMessagePanel, !war);
    // The labels keep their former content here, which does not show because RecordPanel is
    // already hidden.
    if (!war) return;
    SetUI_Text(GuildNameText, EscapeMarks(war->sOtherGuildName));
    ShowSmallGuildEmblem(GuildIconImg, war->nOtherUserGuildEmblemType);
    WarRules::ShowOutcome(ResultIcon, war->eGuildPVPResult);
}

void GuildPVPRecordMenu::OnClick_ButtonResult() {
    // A war without an enemy's number has no result to ask for, so nothing is sent.
    if (m_war->nOtherGuildSN > 0)
        NetworkManager::SendPacket_GuildPVPResultInfo(m_war->nGuildSN, m_war->nGuildWarKey);
}

/// Between two wars: the guild's rank, its last enemies, and the search for the next.
class ZiVuriPopup_GuildPVP_Find : public GuildScene {
public:
    void OnSet(const Value& data) override;
    void OnUpdate() override;

protected:
    void Draw() override;
    void OnClickMatching();
    void OnClick_ButtonDefense();
    void OnButtonGameDesc();

    std::vector<Ref<GuildPVPRecordMenu>> listGuildPVPRecordMenu;
    Ref<Object> RankPanel, RankEmptyMessagePanel, MatchPanel, m_mRemainPanel, m_whoSearches,
        GuildPVPRepeatTextBG;
    Ref<Image> m_emblem;
    Ref<Label> m_name, GuildRank, GuildScore, m_mRemainText, GuildPVPStatusText;
    Ref<Button> m_FindBtnPanel;

private:
    // Either the rank or the authority is enough to start a search. Cancelling one takes the rank
    // alone, so a member may be able to start what they cannot stop.
    static bool MaySearch() {
        return HasGuildRank() || UserData::sGuildData->dMemberDatas->CheckGuildAuthorityOut();
    }
    void UpdateGuildStatusUI();

    // The phase at the last update, held against the new one to notice the moment when WAIT
    // begins.
    _tagGUILDPVPSTATUS m_shownStatus{};
    // The server second that was last drawn; it limits the refresh to one per second, whatever the
    // frame rate.
    int m_shownSecond = 0;
};

COMPONENT(ZiVuriPopup_GuildPVP_Find, GuildScene)
FIELDS(listGuildPVPRecordMenu, RankPanel, RankEmptyMessagePanel, MatchPanel, m_mRemainPanel, m_whoSearches,
       GuildPVPRepeatTextBG)
FIELDS(m_emblem, m_name, GuildRank, GuildScore, m_mRemainText, GuildPVPStatusText, m_FindBtnPanel)
HANDLERS(OnClickMatching, OnClick_ButtonDefense, OnButtonGameDesc);

void ZiVuriPopup_GuildPVP_Find::OnSet(const Value& data) {
    GuildScene::OnSet(data);
    // Taking the current phase at opening keeps a popup that opens during WAIT from treating it as
    // a change and sending the packet at once.
    m_shownStatus = WarRules::Phase().status;
}

void ZiVuriPopup_GuildPVP_Find::OnUpdate() {
    GuildScene::OnUpdate();
    if (m_shownSecond != GetNowGmTimeSecond()) UpdateGuildStatusUI();
}

void ZiVuriPopup_GuildPVP_Find::Draw() {
    constexpr int RATING = 22166;
    auto& wars = UserData::lLastMatchGuildPVPGuildData->Datas;
    // The layout fixes the number of rows, not the data. With five rows and three wars, rows 0 to
    // 2 show wars and rows 3 and 4 get null, which brings up their empty message; wars beyond the
    // last row are left out.
    for (size_t row = 0; row < listGuildPVPRecordMenu.size(); ++row)
        listGuildPVPRecordMenu[row]->Show(row < wars.size() ? wars[row] : nullptr);

    const GuildData& guild = *UserData::sGuildData;
    ShowGuildEmblem(m_emblem, guild.EmblemType);
    SetUI_Text(m_name, EscapeMarks(guild.GuildName));
    // A ranking below 1 means that the guild has none yet, so exactly one of the two panels shows.
    SetUI_ActiveSelf(RankPanel, guild.GuildPVPRanking > 0);
    SetUI_ActiveSelf(RankEmptyMessagePanel, guild.GuildPVPRanking < 1);
    SetUI_Text(GuildRank, GetMsg("War_Rank", {guild.GuildPVPRanking}));
    SetUI_Text(GuildScore, GetMsg(RATING, {guild.GuildPVPScore}));
    UpdateGuildStatusUI();
}

void ZiVuriPopup_GuildPVP_Find::UpdateGuildStatusUI() {
    using enum _tagGUILDPVPSTATUS;
    constexpr int SEARCH = 22160, CANCEL = 22161, TO_THE_FIELD = 22217;
    constexpr int ARMIES_REST = 22162, MUST_WAIT = 22163, SEARCHING = 22218;
    m_shownSecond = GetNowGmTimeSecond();
    // Both values come from one call, so the countdown always belongs to the phase beside it.
    auto [status, secondsLeft] = WarRules::Phase();
    bool isOver = status == WAR_CALCULATE_WAIT;
    // 0 stands for a phase without a message; the panel is then hidden and its text left empty.
    int state = isOver ? ARMIES_REST : status == WAIT_CANCEL ? MUST_WAIT : status == FIND ? SEARCHING : 0;

    SetUI_ActiveSelf(MatchPanel, status == FIND);
    SetUI_ActiveSelf(m_mRemainPanel, state != 0);
    SetUI_ActiveSelf(m_whoSearches, status == WAIT && !MaySearch());
    SetUI_Text(m_mRemainText, GetRemainTimeNumberStr(secondsLeft));
    SetUI_Text(GuildPVPStatusText, state != 0 ? GetMsg(state) : "");
    SetUI_ActiveSelf(GuildPVPRepeatTextBG, status == WAIT && UserData::sGuildData->GuildPVPAuto == 0);
    // An enemy may be found while this is open; then the button leads to the war, as it does after one.
    SetUI_ButtonText(m_FindBtnPanel, GetMsg(status > FIND ? TO_THE_FIELD : status == FIND ? CANCEL : SEARCH));
    // The button is live only when a press would lead to something. During FIND a member without
    // rank reads the cancel text but cannot press it.
    SetUI_ButtonInteractable(m_FindBtnPanel, status > FIND || (status == FIND && HasGuildRank()) ||
                                                 (status == WAIT && MaySearch()));
    // The exchange stores the new phase and returns the old one, so this fires once per change.
    // Going from WAIT_CANCEL to WAIT sends the packet; a second later WAIT meets WAIT and nothing
    // is sent.
    if (std::exchange(m_shownStatus, status) != status && status == WAIT)  // the guild may search by itself
        NetworkManager::SendWhenFree(*this, NetworkManager::SendPacket_EnterGuildPVP);
}

void ZiVuriPopup_GuildPVP_Find::OnClickMatching() {
    using enum _tagGUILDPVPSTATUS;
    constexpr int TOO_FEW = 22207;
    _tagGUILDPVPSTATUS status = WarRules::Phase().status;
    // Tested ahead of the general case for phases after FIND, so that this phase opens the lobby
    // directly instead of sending the packet to enter.
    if (status == WAR_CALCULATE_WAIT) {
        SSSceneManager::CheckSceneClose(GetObject().Name());
        SSSceneManager::AddScreen("ZiVuriScreen_GuildPVP_Lobby");
    } else if (status > FIND) {
        NetworkManager::SendPacket_EnterGuildPVP();
    } else if (status == FIND && HasGuildRank()) {
        NetworkManager::SendPacket_GuildPVPCancelMatching();
    } else if (status == WAIT && MaySearch()) {
        // With a minimum of 10, a guild of 9 is told that it is too few and a guild of 10
        // searches. The signed size avoids mixing signed and unsigned numbers.
        if (std::ssize(MembersOf(*UserData::sGuildData)) < Tuning("c_guildwar_matchstartunit_countmin"))
            return Tell(GetMsg(TOO_FEW));
        NetworkManager::SendPacket_GuildPVPMatching();
    }
}

void ZiVuriPopup_GuildPVP_Find::OnClick_ButtonDefense() {
    SSSceneManager::CheckSceneClose(GetObject().Name());
    WarRules::OpenOwnDefence();
}

void ZiVuriPopup_GuildPVP_Find::OnButtonGameDesc() {
    constexpr int ABOUT_THE_SEARCH = 40617;
    Explain(ABOUT_THE_SEARCH, ABOUT_THE_SEARCH + 1);
}
