/*
 * Turns two typed numbers and a chosen way of joining into one search request for guilds. OnSet
 * fills the controls with their starting values, UpdateContentField pulls typed numbers back into
 * range, and OnButtonOk reads the controls and sends the packet. Sending doesn't close the popup:
 * the next guild event does, whatever its id.
 */
#include <charconv>

#include "data/ResManagerMessage.h"
#include "data/guild/DataGuild_Guild_Level.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/InputField.h"
#include "menus/guild/GuildRules.h"
#include "menus/guild/GuildScene.h"
#include "net/NetworkManager.h"
#include "net/Tuning.h"
#include "net/requests/guild/GuildSearchRequests.h"
#include "net/wire/PacketProtocol.h"
#include "state/guild/GuildLimits.h"
#include "ui/choices/DropDownList.h"
#include "ui/choices/DropDownListItem.h"

/// Asks for the guilds of some size, level and way of joining. It closes when they have come.
class ZiVuriPopup_Guild_Search_Filter : public GuildScene {
public:
    void OnSet(const Value& data) override;

protected:
    void HandleManagerCheckEventGuild(PacketProtocol::EINTERCLIENT, const List&) override { Close(); }
    void UpdateContentField();
    void OnButtonOk();

    Ref<InputField> m_nGuildLevelInputField, m_nGuildMemberCountInputField;
    Ref<DropDownList> dropDownList;
};

COMPONENT(ZiVuriPopup_Guild_Search_Filter, GuildScene)
FIELDS(m_nGuildLevelInputField, m_nGuildMemberCountInputField, dropDownList)
HANDLERS(UpdateContentField, OnButtonOk)
NEEDS(m_nGuildLevelInputField, m_nGuildMemberCountInputField, dropDownList);

namespace {

constexpr int ANY_JOIN_TYPE = 2;
// The order matters twice: OnSet adds one item for each entry, and OnButtonOk uses the selected
// place as an index here. Place 0 therefore sends ANY_JOIN_TYPE and place 1 sends OPEN. Closed
// guilds are not offered.
constexpr int FILTERED_JOIN_TYPES[] = {ANY_JOIN_TYPE, GuildJoinType::OPEN, GuildJoinType::BY_REQUEST};

// Text that doesn't start with a number, or one too large for an int, leaves the result at 0.
// Parsing stops at the first other character, so "12a" gives 12.
int NumberIn(const InputField& input) {
    int number = 0;
    const std::string& text = input.GetText();
    std::from_chars(text.data(), text.data() + text.size(), number);
    return number;
}

// An empty field stays empty, so it can be cleared before a new number is typed. With a most of
// 30, "0" becomes 1 and "45" becomes 30. The lower bound is applied last, so the result is at
// least 1 even when most is 0.
void KeepWithin(InputField& input, int most) {
    if (!input.GetText().empty()) input.SetText(std::to_string(std::max(1, std::min(NumberIn(input), most))));
}

}  // namespace

void ZiVuriPopup_Guild_Search_Filter::OnSet(const Value& data) {
    constexpr int ANY = 22078;
    GuildScene::OnSet(data);
    m_nGuildLevelInputField->SetText("1");
    m_nGuildMemberCountInputField->SetText("1");
    dropDownList->Items.clear();
    for (int type : FILTERED_JOIN_TYPES)
        dropDownList->Items.push_back(New<DropDownListItem>(
            type == ANY_JOIN_TYPE ? ResManagerMessage::GetMsg(ANY) : JoinTypeName(type)));
    dropDownList->RebuildPanel();
    dropDownList->SetItemIndex(0);
}

void ZiVuriPopup_Guild_Search_Filter::UpdateContentField() {
    KeepWithin(*m_nGuildLevelInputField, DataGuild_Guild_Level::Instance()->GetGuildMaxLevel());
    KeepWithin(*m_nGuildMemberCountInputField, Tuning("c_alliance_max"));
}

void ZiVuriPopup_Guild_Search_Filter::OnButtonOk() {
    // An empty field stops the request, since NumberIn would read it as 0, which is below the 1
    // that KeepWithin enforces.
    if (CheckSceneWaitKey() || m_nGuildLevelInputField->GetText().empty() ||
        m_nGuildMemberCountInputField->GetText().empty())
        return;
    // The member count goes before the level, the reverse of the order in which the fields are
    // filled and checked.
    NetworkManager::SendPacket_FilterRecommondGuild(NumberIn(*m_nGuildMemberCountInputField),
                                                    NumberIn(*m_nGuildLevelInputField),
                                                    FILTERED_JOIN_TYPES[dropDownList->SelectedIndex()]);
}
