/*
 * Fills the camp in the guild's lobby with the heroes of its members. `ShowObjectDeck` puts the
 * members in order and hands one to each place, and the place shows that member's hero or its
 * empty state. The tower is added once, on creation, and does not depend on the members.
 */
#include "menus/guild/lobby/GuildCamp.h"

#include "boot/Play.h"
#include "data/ResManager.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/motion/Figure.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/Hierarchy.h"
#include "framework/elements/UiElements.h"
#include "menus/guild/GuildRules.h"
#include "net/NetworkManager.h"
#include "net/requests/social/FriendRequests.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildStore.h"

using namespace UtilFunction;

COMPONENT(DefenseCardRow, Component)
FIELDS(model_DefenseDeck, heroDeckUserButton, heroDeckEmptyButton, NameText)
HANDLERS(OnButton_UserInfo) NEEDS(model_DefenseDeck);

COMPONENT(GuildCamp, Component)
FIELDS(model_DefenseTower, listHeroDeck) NEEDS(model_DefenseTower, listHeroDeck);

void DefenseCardRow::SetHeroDeck(const Ptr<FriendData>& member) {
    // The place counts as empty if there is no member, no hero data, no prefab, or no `Figure` in
    // the prefab. All four end in an empty `figure`, which the lines below test.
    Ref<Object> model = member && member->heroBaseData ? member->GetHeroPrefab() : Ref<Object>();
    Ref<Figure> figure = model ? model->FindIn<Figure>() : nullptr;
    // Without a guild rank, an empty place shows neither of the two buttons.
    SetUI_ActiveSelf(heroDeckEmptyButton, !figure && HasGuildRank());
    SetUI_ActiveSelf(heroDeckUserButton, static_cast<bool>(figure));
    if (!figure) return;
    // Stored only along with a figure. `OnButton_UserInfo` reads it without a check, so a place
    // must have been filled before its handler runs.
    m_member = member;
    SetUI_Text(NameText, EscapeMarks(member->Name));
    // Showing the same hero again leaves the figure's name alone.
    if (model_DefenseDeck->Name() != figure->Name()) model_DefenseDeck->SetName(figure->Name());
}

void DefenseCardRow::OnButton_UserInfo() {
    model_DefenseDeck->Play("attack");
    NetworkManager::SendPacket_OtherUserDetailInfo(m_member->FriendCSN, m_member->Name);
}

void GuildCamp::OnCreate() {
    if (Ref<Object> tower = ResManager::GetResPrefab("guilddonate")) AddChild(model_DefenseTower, tower);
}

void GuildCamp::ShowObjectDeck() {
    const GuildData& guild = *UserData::sGuildData;
    Ptr<FriendData> master = guild.GetGuildMemberData(guild.GuildMasterCSN);
    auto members = MembersByContribution(guild);
    // Taking the master out before putting them in front avoids a double: A, M, B with master M
    // becomes M, A, B.
    std::erase(members, master);
    members.insert(members.begin(), master);
    // Fits the list to the places. With five places and three members, the last two get empty
    // pointers, which `SetHeroDeck` draws as empty; surplus members are cut from the end.
    members.resize(listHeroDeck.size());
    for (size_t place = 0; place < members.size(); ++place) listHeroDeck[place]->SetHeroDeck(members[place]);
}
