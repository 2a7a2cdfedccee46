// The three great moments of a war: an enemy is found, all of them are beaten, and it is over.
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/DataItem_Item.h"
#include "data/item/ItemID.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "menus/guild/war/WarBanner.h"
#include "menus/guild/war/WarRules.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "net/Tuning.h"
#include "state/account/RequestTimes.h"

using ResManagerMessage::GetMsg;
using namespace UtilFunction;

/// Both guilds, and what can be won.
class ZiVuriPopup_GuildPVP_Match : public MenuScene {
public:
    void OnSet(const Value& data) override;

protected:
    Ref<WarBanner> m_own, m_enemy;
    Ref<Label> PersonRewardGuildPointText, GuildRewardConquestPointText, GuildRewardGuildPointText;
};

COMPONENT(ZiVuriPopup_GuildPVP_Match, MenuScene)
FIELDS(m_own, m_enemy, PersonRewardGuildPointText, GuildRewardConquestPointText, GuildRewardGuildPointText)
NEEDS(m_own, m_enemy);

// Both banners are read from WarRules, so the new war must already be stored there when the popup
// opens.
void ZiVuriPopup_GuildPVP_Match::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    // The time kept from an earlier war doesn't carry over into this one; it starts again at 0.
    UserData::m_SendGuildPVPBattleRecordUpdateTime = 0;
    AudioController::PlayEffect("GUILD_match");
    m_own->Show(WarRules::GuildOf(WarRules::OWN));
    m_enemy->Show(WarRules::GuildOf(WarRules::ENEMY));
    SetUI_TextNumber(PersonRewardGuildPointText,
                     Tuning("c_guildwar_reward_person_max") + Tuning("c_guildwar_reward_person_elimination"));
    SetUI_TextNumber(GuildRewardConquestPointText, Tuning("c_guildwar_reward_guild_win1"));
    SetUI_TextNumber(GuildRewardGuildPointText, Tuning("c_guildwar_reward_guild_win2"));
}

/// How a war has ended. Opened with the own side and the enemy's.
class ZiVuriPopup_GuildPVP_End : public MenuScene {
public:
    void OnSet(const Value& data) override;

protected:
    Ref<WarBanner> m_own, m_enemy;
    Ref<Object> m_won, m_drawn, m_lost;
    Ref<Label> MyGuildPVPScore;
    Ref<SlotItemCard> PersonRewardGuild, GuildRewardConquest;
};

COMPONENT(ZiVuriPopup_GuildPVP_End, MenuScene)
FIELDS(m_own, m_enemy, m_won, m_drawn, m_lost, MyGuildPVPScore, PersonRewardGuild, GuildRewardConquest)
NEEDS(m_own, m_enemy, PersonRewardGuild, GuildRewardConquest);

// Unlike the other two popups, this one shows the records it is handed and doesn't read WarRules.
// The outcome, the rating and the rewards come from the own side; the enemy's record fills only
// its banner. A missing record is replaced with a new one, so the banners can still be drawn.
void ZiVuriPopup_GuildPVP_End::OnSet(const Value& data) {
    using enum _tagGAME_RESULT_TYPE;
    constexpr int RATING_FELL = 22224, RATING_ROSE = 22226;
    MenuScene::OnSet(data);
    auto own = Param(data, 0, New<GuildPVPGuildData>());
    m_own->Show(*own);
    m_enemy->Show(*Param(data, 1, New<GuildPVPGuildData>()));

    bool hasWon = own->eGuildPVPResult == WIN;
    // A result other than these three leaves all the signs hidden, plays no sound and sets the
    // reward amounts to 0.
    bool isDecided = hasWon || own->eGuildPVPResult == DRAW || own->eGuildPVPResult == LOSE;
    SetUI_ActiveSelf(m_won, hasWon);
    SetUI_ActiveSelf(m_drawn, own->eGuildPVPResult == DRAW);
    SetUI_ActiveSelf(m_lost, own->eGuildPVPResult == LOSE);
    // A draw shares the sound of a defeat; only a win has its own.
    if (isDecided) AudioController::PlayEffect(hasWon ? "GUILD_result_win" : "ARENA_result_report");
    int change = own->nGetGuildPVPScore;
    // The change is added to the score to get the new rating, and its sign is told by the choice
    // of text. A score of 1200 with a change of -15 gives the text for a fall with 1185 and 15. A
    // change of 0 uses the text for a rise.
    SetUI_Text(MyGuildPVPScore, GetMsg(change < 0 ? RATING_FELL : RATING_ROSE,
                                       {own->nGuildPVPScore + change, std::abs(change)}));

    // An item without a row in the table hides its card and is not set on it. A draw gets the
    // amount for others, the same as a defeat.
    auto showReward = [&](const Ref<SlotItemCard>& card, int item, const char* ofWin, const char* ofOthers) {
        bool exists = static_cast<bool>(FindRowOf<DataItem_Item>(item));
        SetUI_ActiveSelf(card, exists);
        if (exists) card->SetItem(item, isDecided ? Tuning(hasWon ? ofWin : ofOthers) : 0);
    };
    showReward(GuildRewardConquest, _tagITEMID::GUILD_CONQUEST_POINT, "c_guildwar_reward_guild_win1",
               "c_guildwar_reward_guild_lose1");
    // Despite the card's name, the amount comes from the guild's tunings, not from the personal
    // ones that the match popup adds up.
    showReward(PersonRewardGuild, _tagITEMID::GUILDPOINT, "c_guildwar_reward_guild_win2",
               "c_guildwar_reward_guild_lose2");
    UserData::m_SendMyGuildUpdateFlag = true;  // the guild's rating and points have changed
}

/// The guild has beaten every enemy. Opened with the text about its bonus.
class ZiVuriPopup_GuildPVP_Crush : public MenuScene {
public:
    void OnSet(const Value& data) override;

protected:
    Ref<WarBanner> m_own;
    Ref<Label> InfoText;
};

COMPONENT(ZiVuriPopup_GuildPVP_Crush, MenuScene) FIELDS(m_own, InfoText) NEEDS(m_own);

// The opener passes only the text about the bonus. The banner takes the own guild from WarRules,
// so its score there should be up to date before this opens.
void ZiVuriPopup_GuildPVP_Crush::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    m_own->Show(WarRules::GuildOf(WarRules::OWN));
    SetUI_Text(InfoText, Param<std::string>(data, 0));
    AudioController::PlayEffect("RESULT_guild_pvp_defeat");
}
