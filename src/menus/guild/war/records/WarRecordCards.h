#pragma once
#include <functional>

#include "engine/objects/Component.h"
#include "state/guild/GuildPVPUserData.h"
#include "state/guild/GuildPVPUserResultData.h"

class Image;
class Label;

/// What one member has done in the war.
class GuildBattleResultCard : public Component {
public:
    struct SlotShowData {
        Ptr<GuildPVPSimpleUserData> member;
        GuildPVPUserResultDatas::UserTotals totals;
    };
    void SetCardData(const SlotShowData& showData, bool isChosen);

    std::function<void()> slotClickHandler;

protected:
    void OnClickSlotCard() { slotClickHandler(); }

    Ref<Object> MyBGPanel, m_chosen, m_outcomes;
    Ref<Image> m_outcome;  // the template
    Ref<Label> reportScore, reportName, reportCount;
};

/// One battle. With both names, their colours tell the sides; in a member's report it has only one of them.
class GuildBattleRecordCard : public Component {
public:
    void SetCardData(const Ptr<GuildPVPUserResultData>& battle);

protected:
    Ref<Object> MyBGPanel;
    Ref<Image> m_outcome;
    Ref<Label> reportAttackerName, reportOtherUserName, reportDamagedPecent;
};
