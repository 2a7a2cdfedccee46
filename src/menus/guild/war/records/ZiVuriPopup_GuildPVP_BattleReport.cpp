/*
 * Shows the records of the war in three tabs, one for the members of each side and one for all
 * battles. The tab, together with m_chosenCSN, decides what Draw builds, so taps and replies
 * change the state and then ask for a redraw. On a member's tab ShowMembers lists the totals and
 * shows either the guild's banner or, for a chosen member, the battles that ShowUserReport picks
 * out of the shared records.
 */
#include "data/ResManagerMessage.h"
#include "engine/base/TolerantSort.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/guild/war/WarBanner.h"
#include "menus/guild/war/WarRules.h"
#include "menus/guild/war/records/WarRecordCards.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"
#include "net/wire/PacketProtocol.h"
#include "ui/choices/UITabControl.h"

using ResManagerMessage::GetMsg;
using namespace UtilFunction;

/// The battles of the war: by the members of either guild, and all of them in their order. Opened with the
/// side that the map shows, it begins with those who attack that side.
class ZiVuriPopup_GuildPVP_BattleReport : public MenuScene {
public:
    void OnCreate() override;
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnTab();

    Ref<Object> m_membersPage, m_battlesPage, guildUserReport;
    Ref<WarBanner> m_guild;
    Ref<CardList> m_members, m_battles, m_ContentPanel_Attack, m_ContentPanel_Defense;
    Ref<Label> text_BattleAttack, text_BattleDefense;

private:
    static constexpr int TAB_OF_ALL_BATTLES = 2;  // the first two are the sides

    void ShowMembers(int side);
    void ShowUserReport(const GuildPVPSimpleUserData& member);

    // 0 stands for nobody; the guild's banner is shown then.
    int m_chosenCSN = 0;
};

COMPONENT(ZiVuriPopup_GuildPVP_BattleReport, MenuScene)
FIELDS(m_membersPage, m_battlesPage, guildUserReport, m_guild, m_members, m_battles)
FIELDS(m_ContentPanel_Attack, m_ContentPanel_Defense, text_BattleAttack, text_BattleDefense)
HANDLERS(OnTab)
NEEDS(m_guild, m_members, m_battles, m_ContentPanel_Attack, m_ContentPanel_Defense);

void ZiVuriPopup_GuildPVP_BattleReport::OnCreate() {
    MenuScene::OnCreate();
    // The popup can be open before the records are there, and is drawn again when they come.
    OnReply(this, PacketProtocol::EINTERCLIENT::IC_GuildPVP_BattleRecord, &MenuScene::Redraw);
}

void ZiVuriPopup_GuildPVP_BattleReport::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    // Attacks on the own side are made by the enemy's members, so OWN opens the enemy's tab and
    // ENEMY the own one. The numbers of the sides serve as those of the tabs.
    GetObject().Get<UITabControl>()->OnSelectTab(Param(data, 0, 0) == WarRules::OWN ? WarRules::ENEMY
                                                                                    : WarRules::OWN);
    m_chosenCSN = 0;
}

void ZiVuriPopup_GuildPVP_BattleReport::OnTab() {
    // The chosen member belongs to the tab that was left and wouldn't be found among the other
    // side's.
    m_chosenCSN = 0;
    m_members->ScrollToTop();
    Redraw();
}

void ZiVuriPopup_GuildPVP_BattleReport::Draw() {
    int tab = GetObject().Get<UITabControl>()->Selected();
    SetUI_ActiveSelf(m_membersPage, tab != TAB_OF_ALL_BATTLES);
    SetUI_ActiveSelf(m_battlesPage, tab == TAB_OF_ALL_BATTLES);
    if (tab != TAB_OF_ALL_BATTLES) return ShowMembers(tab);
    m_battles->Show<GuildBattleRecordCard>(UserData::lGuildPVPBattleRecordDatas->Datas,
                                           &GuildBattleRecordCard::SetCardData);
}

void ZiVuriPopup_GuildPVP_BattleReport::ShowMembers(int side) {
    using Row = GuildBattleResultCard::SlotShowData;
    std::vector<Row> rows;
    // Rows are made from the combatants and not from the battles, so members who haven't fought
    // are listed too.
    for (auto& member : WarRules::CombatantsOf(side).Datas)
        rows.push_back({member, UserData::lGuildPVPBattleRecordDatas->GetUserData(member->nCSN)});
    // The highest score comes first.
    TolerantSort(rows, [](auto& a, auto& b) { return a.totals.totalGetScore > b.totals.totalGetScore; });
    m_members->Show<GuildBattleResultCard>(rows, [this](GuildBattleResultCard& card, const Row& row) {
        card.SetCardData(row, row.member->nCSN == m_chosenCSN);
        // The number is copied, since row is only a reference and the tap comes long after this
        // call.
        card.slotClickHandler = Safe([this, csn = row.member->nCSN] {
            // A second tap on the same member takes the choice back and brings the banner again.
            m_chosenCSN = csn == m_chosenCSN ? 0 : csn;
            Redraw();
        });
    });

    // Looked up anew in each draw, so a member who is no longer in the list gives way to the
    // banner instead of leaving an empty report.
    auto chosen = WarRules::CombatantsOf(side).GetData(m_chosenCSN);
    m_guild->Show(WarRules::GuildOf(side));
    SetUI_ActiveSelf(m_guild, !chosen);
    SetUI_ActiveSelf(guildUserReport, static_cast<bool>(chosen));
    if (chosen) ShowUserReport(*chosen);
}

void ZiVuriPopup_GuildPVP_BattleReport::ShowUserReport(const GuildPVPSimpleUserData& member) {
    constexpr int ATTACKS_OF = 22276, ATTACKS_ON = 22277;
    // The role is the field that must hold the member's number. For member 7, a battle of 7
    // against 9 goes to the attacks, and one of 9 against 7 to the defences.
    auto show = [&](CardList& list, int GuildPVPUserResultData::* role) {
        // A copy, because the next line erases from it; the shared records must stay whole for the
        // other list and the other tabs.
        auto battles = UserData::lGuildPVPBattleRecordDatas->Datas;
        std::erase_if(battles, [&](auto& battle) { return (*battle).*role != member.nCSN; });
        list.Show<GuildBattleRecordCard>(battles, &GuildBattleRecordCard::SetCardData);
        // Without this, the battles of a newly chosen member would appear at the place to which
        // the last one's were scrolled.
        list.ScrollToTop();
    };
    SetUI_Text(text_BattleAttack, GetMsg(ATTACKS_OF, {EscapeMarks(member.sUserName)}));
    SetUI_Text(text_BattleDefense, GetMsg(ATTACKS_ON, {EscapeMarks(member.sUserName)}));
    show(*m_ContentPanel_Attack, &GuildPVPUserResultData::nAttackerCSN);
    show(*m_ContentPanel_Defense, &GuildPVPUserResultData::nOtherCSN);
}
