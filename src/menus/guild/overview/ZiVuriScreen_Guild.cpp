/*
 * Runs one screen with four panels, of which `m_SelectTab` picks the visible one. `OnSet` goes
 * through `ChangeTabType`, which shows one group of tabs and chooses its first content; later
 * choices arrive by `OnTab`. Both end in `ChangeContent`, which stores the choice, asks for
 * recommended guilds where needed and redraws. `Draw` then fills the chosen panel from `UserData`.
 * The founding form keeps its language and join type in this object until `OnButtonCreateGuild`
 * sends them.
 */
#include "menus/guild/overview/ZiVuriScreen_Guild.h"

#include "data/ResManagerMessage.h"
#include "engine/base/Format.h"
#include "engine/base/Split.h"
#include "engine/base/TolerantSort.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/InputField.h"
#include "engine/screen/controls/Slider.h"
#include "engine/screen/controls/Toggle.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/values/Callback.h"
#include "framework/values/TextHelpers.h"
#include "menus/guild/GuildRules.h"
#include "menus/guild/overview/OverviewCards.h"
#include "menus/shared/CardList.h"
#include "menus/shared/Replies.h"
#include "menus/shared/social/GuildEmblem.h"
#include "net/NetworkManager.h"
#include "net/requests/guild/GuildMemberRequests.h"
#include "net/requests/guild/GuildSearchRequests.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/OptionData.h"
#include "state/account/SystemLanguage.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildLimits.h"
#include "state/guild/GuildStore.h"
#include "state/social/FriendData.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(ZiVuriScreen_Guild, GuildScene)
FIELDS(m_MainTab, m_CreateTab, m_JoinTab, m_GuildInfoPanel, m_GuildMemberPanel, m_CreateGuildPanel,
       m_GuildListPanel, m_GuildListContent, m_GuildScoreListContent, m_GuildMemberContent)
FIELDS(m_GuildMark, m_GuildExpGauge, m_GuildNameText, m_GuildMessageText, m_GuildExpText,
       m_GuildMasterNameText, m_GuildMemberCountText, m_GuildLanguageText, m_GuildJoinTypeText,
       m_TotalGuildScoreText, m_CreateGuildNameInput, m_CreateGuildMessageInput, m_CreateGuildLanguageText,
       m_CreateGuildJoinTypeText)
HANDLERS(OnTab, OnButtonLanguage, OnButtonGuildJoinType, OnButtonCreateGuild)
NEEDS(m_MainTab, m_CreateTab, m_JoinTab, m_GuildListContent, m_GuildScoreListContent, m_GuildMemberContent,
      m_CreateGuildNameInput, m_CreateGuildMessageInput);

// Every type other than `OPEN` reads as by request, `CLOSED` included.
static std::string OpenOrByRequest(int joinType) {
    constexpr int OPEN = 20346, BY_REQUEST = 20347;
    return GetMsg(joinType == GuildJoinType::OPEN ? OPEN : BY_REQUEST);
}

void ZiVuriScreen_Guild::OnCreate() {
    GuildScene::OnCreate();
    OnSuccess(this, PacketProtocol::EINTERCLIENT::IC_CreateGuild, &ZiVuriScreen_Guild::OnFounded);
    // The form starts with the language of the player's options; it can be changed later without
    // touching the options.
    m_language = UserData::sOptionData->Language;
    // The limits are set on the inputs before anything can be typed.
    m_CreateGuildNameInput->SetLimit(LONGEST_GUILD_NAME);
    m_CreateGuildMessageInput->SetLimit(LONGEST_GUILD_MESSAGE);
}

void ZiVuriScreen_Guild::OnSet(const Value& data) {
    GuildScene::OnSet(data);
    ChangeTabType(Param(data, 0, eGuildTabType::MAIN_TAB));
}

void ZiVuriScreen_Guild::ChangeTabType(eGuildTabType eType) {
    using enum eGuildContentType;
    // The order must follow `eGuildTabType`, since the loop matches a group by its position:
    // `CREATE_TAB` is 1 and so picks the second entry.
    const std::pair<Ref<Object>, eGuildContentType> groups[] = {
        {m_MainTab, GUILD_INFO}, {m_CreateTab, CREATE_GUILD}, {m_JoinTab, RECOMMEND_GUILD}};
    // Cleared first so that `ChangeContent` sees a change. Otherwise opening the screen again on
    // the same tab would return early, with neither a new request nor a redraw.
    m_SelectTab = NONE;
    for (int type = 0; auto& [tabs, firstContent] : groups) {
        bool isChosen = type++ == static_cast<int>(eType);
        tabs->SetActive(isChosen);
        if (!isChosen) continue;
        // Should the toggle report this through `OnTab` with the same content, only the first of
        // the two calls to `ChangeContent` has an effect.
        tabs->FindIn<Toggle>()->SetOn(true);
        ChangeContent(firstContent);
    }
}

void ZiVuriScreen_Guild::ChangeContent(eGuildContentType eType) {
    // `std::exchange` stores the new choice and yields the old one, so a tap on the content
    // already chosen stops here and does not send the request again.
    if (std::exchange(m_SelectTab, eType) == eType) return;
    // The drawing does not wait for the reply; the list shows what the stores hold at that moment.
    if (eType == eGuildContentType::RECOMMEND_GUILD) NetworkManager::SendPacket_GuildRecommend();
    Redraw();
}

void ZiVuriScreen_Guild::Draw() {
    using enum eGuildContentType;
    SetUI_ActiveSelf(m_GuildInfoPanel, m_SelectTab == GUILD_INFO);
    SetUI_ActiveSelf(m_GuildMemberPanel, m_SelectTab == GUILD_MEMBER);
    SetUI_ActiveSelf(m_CreateGuildPanel, m_SelectTab == CREATE_GUILD);
    SetUI_ActiveSelf(m_GuildListPanel, m_SelectTab == RECOMMEND_GUILD);
    // Lists are built for the visible panel alone. The form's two texts below are cheap and are
    // set whichever panel shows.
    if (m_SelectTab == GUILD_INFO) MakeGuildInfo();
    if (m_SelectTab == GUILD_MEMBER) MakeGuildMember();
    if (m_SelectTab == RECOMMEND_GUILD) MakeRecommendGuildList();
    SetUI_Text(m_CreateGuildLanguageText, SystemLanguageName(m_language));
    SetUI_Text(m_CreateGuildJoinTypeText, OpenOrByRequest(m_joinType));
}

void ZiVuriScreen_Guild::MakeGuildInfo() {
    constexpr int TOTAL_SCORE = 20352;
    const GuildData& guild = *UserData::sGuildData;
    // The gauge and the text both take their numbers from this one object, so they agree.
    GuildProgress progress(guild);
    ShowGuildEmblem(m_GuildMark, guild.EmblemType);
    SetUI_Text(m_GuildNameText, EscapeMarks(guild.GuildName));
    SetUI_Text(m_GuildMessageText, EscapeMarks(guild.Message));
    SetUI_Slider(m_GuildExpGauge, progress.Share());
    SetUI_Text(m_GuildExpText, Format("<color=#9B9BFFFF>{0}</color>/{1}", progress.gained, progress.needed));
    SetUI_Text(m_GuildMasterNameText, EscapeMarks(guild.GuildMasterName));
    SetUI_Text(m_GuildMemberCountText, OverviewMemberCount(guild));
    SetUI_Text(m_GuildLanguageText, SystemLanguageName(guild.Language));
    SetUI_Text(m_GuildJoinTypeText, OpenOrByRequest(guild.JoinType));
    SetUI_Text(m_TotalGuildScoreText, Format("{0} <color=#ffe47f>{1}</color>", GetMsg(TOTAL_SCORE),
                                             GetNumberComma(guild.RaidSeasonScore)));
    auto members = MembersOf(guild);
    // Highest score first. The rank is the place in this order plus one, so equal scores still get
    // different ranks: 50, 50 and 20 become 1, 2 and 3.
    TolerantSort(members, [](auto& a, auto& b) { return a->RaidSeasonScore > b->RaidSeasonScore; });
    m_GuildScoreListContent->ScrollToTop();
    m_GuildScoreListContent->Show<SlotGuildScoreCard>(
        members,
        [](SlotGuildScoreCard& card, auto& member, int place) { card.SetCardData(place + 1, member); });
}

void ZiVuriScreen_Guild::MakeGuildMember() {
    std::vector<Ptr<FriendData>> members;
    // Members stay in the order of the store here, unlike the list by score in `MakeGuildInfo`.
    for (auto& [csn, member] : UserData::sGuildData->dMemberDatas->Datas) members.push_back(member);
    m_GuildMemberContent->Show<SlotGuildMemberCard>(members, [](SlotGuildMemberCard& card, auto& member) {
        card.SetCardData(UserData::sGuildData, member);
    });
}

void ZiVuriScreen_Guild::MakeRecommendGuildList() {
    // Guilds already asked are listed along with the recommended ones. Entries are keyed by
    // `GuildSN`, so a guild in both stores gets one card.
    GuildDatas listed;
    listed.SetDatas(*UserData::mJoinStatusGuildData);
    listed.SetDatas(*UserData::mRecommendGuildData);
    std::vector<Ptr<GuildData>> guilds;
    // `Status` is set anew for every guild, 1 if it was asked and 0 if not, because the card
    // chooses its buttons by it. A value left from before would keep the cancel button after a
    // request is gone.
    for (auto& [guildSN, guild] : listed.Datas)
        guilds.emplace_back(guild)->Status = UserData::mJoinStatusGuildData->Datas.Has(guildSN);
    m_GuildListContent->Show<SlotFindGuildCard>(guilds, &SlotFindGuildCard::SetCardData);
}

void ZiVuriScreen_Guild::OnButtonLanguage() {
    // The popup answers later, through a callback that holds `this`, hence the wrapping in `Safe`.
    // Until then `m_language` keeps its value.
    auto chosen = Safe([this](int nLanguage) {
        m_language = nLanguage;
        Redraw();
    });
    SSSceneManager::PopUp("ZiVuriPopup_Language", List{m_language, CallbackOf<int>(chosen)});
}

void ZiVuriScreen_Guild::OnButtonGuildJoinType() {
    // The form switches between these two types only; `CLOSED` cannot be chosen here.
    m_joinType = m_joinType == GuildJoinType::OPEN ? GuildJoinType::BY_REQUEST : GuildJoinType::OPEN;
    Redraw();
}

void ZiVuriScreen_Guild::OnButtonCreateGuild() {
    // Blanks around the name are dropped before `AcceptsGuildName` judges it, and the trimmed name
    // is the one sent. The message goes out as typed.
    std::string name(Trim(m_CreateGuildNameInput->GetText()));
    if (CheckSceneWaitKey() || !AcceptsGuildName(name)) return;
    NetworkManager::SendPacket_CreateGuildWithoutNotice(name, m_CreateGuildMessageInput->GetText(),
                                                        m_language, m_joinType, FIRST_GUILD_EMBLEM);
}

void ZiVuriScreen_Guild::OnFounded() {
    WelcomeFounder();
}
