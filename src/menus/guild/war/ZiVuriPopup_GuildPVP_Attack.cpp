/*
 * Shows the combatant who was picked on the war's map and offers the one action that fits. The
 * combatant is read from the shared sSelectGuildPVPUserData, which must be set before this opens,
 * while the phase and the heroes come in as parameters. Draw works from the phase given at
 * opening, but an attack is judged by WhyNoAttack, which asks for the current one. Each action
 * closes this popup before it adds the next screen.
 */
#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Slider.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "menus/guild/war/WarDefenders.h"
#include "menus/guild/war/WarRules.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/heroes/portrait/HeroPortrait.h"
#include "state/Defaults.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/guild/GuildPVPUserResultData.h"
#include "state/hero/HeroShowData.h"
#include "ui/popups/Ask.h"
#include "util/guild/GuildWarRules.h"

using ResManagerMessage::GetMsg;
using namespace UtilFunction;

/// An attack on the one who is looked at.
class SlotGuildPVPRecordCard : public Component {
public:
    void SetCardData(const Ptr<GuildPVPUserResultData>& battle) {
        constexpr int ATTACKER = 22269, DAMAGE = 22182;
        SetUI_Text(UserNameText,
                   WarRules::LevelAndName(ATTACKER, battle->nAttackerMainExp, battle->sAttackerName));
        SetUI_Text(UserDamagedText, GetMsg(DAMAGE, {battle->nGetDamagedPecent}));
        SetUI_ActiveSelf(BreakerIcon, battle->nGetBreakScore > 0);
    }

protected:
    Ref<Label> UserNameText, UserDamagedText;
    Ref<Object> BreakerIcon;
};

COMPONENT(SlotGuildPVPRecordCard, Component) FIELDS(UserNameText, UserDamagedText, BreakerIcon);

/// The one who was tapped on the war's map: an enemy to attack, or an ally whose defence can be looked at.
/// Opened with the phase and that player's heroes.
class ZiVuriPopup_GuildPVP_Attack : public MenuScene {
public:
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnButtonAttack();
    void OnButtonDeck();
    void OnButtonMyDeck();

    Ref<WarDefenders> m_defenders;
    Ref<HeroPortrait> m_leader;
    Ref<CardList> m_ItemList;
    Ref<Slider> m_health;
    Ref<Label> m_NameText, m_GetScoreText, m_healthText;
    Ref<Object> m_RewardPanel, m_AttackBtn, m_DeckBtn, m_MyDeckBtn;

private:
    static int WhyNoAttack();  // a text; 0 when nothing stands in the way

    // The phase as it was at opening. It chooses the deck and the buttons, goes on to the defence
    // screen, and does not follow the clock.
    _tagGUILDPVPSTATUS eGuildPVPStats = _tagGUILDPVPSTATUS::WAIT;
    // Not shown here; it is kept only so that OnButtonDeck can pass it to the defence screen,
    // which looks up the deck's heroes in it.
    Ptr<HeroDatas> m_mHeroBestDatas;
};

COMPONENT(ZiVuriPopup_GuildPVP_Attack, MenuScene)
FIELDS(m_defenders, m_leader, m_ItemList, m_health, m_NameText, m_GetScoreText, m_healthText)
FIELDS(m_RewardPanel, m_AttackBtn, m_DeckBtn, m_MyDeckBtn)
HANDLERS(OnButtonAttack, OnButtonDeck, OnButtonMyDeck)
NEEDS(m_defenders, m_leader, m_ItemList);

void ZiVuriPopup_GuildPVP_Attack::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    eGuildPVPStats = Param(data, 0, _tagGUILDPVPSTATUS::WAIT);
    m_mHeroBestDatas = Param(data, 1, New<HeroDatas>());
}

void ZiVuriPopup_GuildPVP_Attack::Draw() {
    constexpr int THE_PLAYER = 22401, ANOTHER = 22268;
    GuildPVPUserData& shown = *UserData::sSelectGuildPVPUserData;
    bool isPlayer = WarRules::IsPlayer(shown.nCSN);
    SetUI_Text(m_NameText,
               WarRules::LevelAndName(isPlayer ? THE_PLAYER : ANOTHER, shown.nMainExp, shown.sUserName));
    // The phase decides which deck is drawn: the saved one before the war, the fixed one from then
    // on.
    m_defenders->Show(shown, WarRules::DefenceKeyIn(eGuildPVPStats));
    SetUI_ActiveSelf(m_leader, shown.nLeaderHeroIndex > 0);
    if (shown.nLeaderHeroIndex > 0) m_leader->Show(HeroShowData::OfKind(shown.nLeaderHeroIndex));
    m_ItemList->Show<SlotGuildPVPRecordCard>(UserData::lGuildPVPUserResultDatas->Datas,
                                             &SlotGuildPVPRecordCard::SetCardData);

    int health = shown.nAllTotalHPGauge;
    // A beaten target yields nothing, so the spoils stay empty, their sum is 0 and the reward
    // panel is hidden below.
    GuildWarSpoils spoils = health > 0 ? SpoilsOfAttack(shown.nTotalPower, health) : GuildWarSpoils{};
    SetUI_Slider(m_health, static_cast<float>(health));
    SetUI_Text(m_healthText, std::to_string(health) + "%");
    SetUI_TextNumber(m_GetScoreText, spoils.forDamage + spoils.forBreaking);
    SetUI_ActiveSelf(m_RewardPanel, spoils.forDamage + spoils.forBreaking > 0);

    bool isAlly = shown.nGuildSN == UserData::sCharacterData->GuildSN;
    // Exactly one of the three buttons shows. The player's own entry gets m_MyDeckBtn in the READY
    // phase and m_DeckBtn in the others; another ally gets m_DeckBtn; an enemy gets m_AttackBtn.
    bool mayChange = isPlayer && eGuildPVPStats == _tagGUILDPVPSTATUS::READY;
    SetUI_ActiveSelf(m_AttackBtn, !isAlly);
    SetUI_ActiveSelf(m_MyDeckBtn, isAlly && mayChange);
    SetUI_ActiveSelf(m_DeckBtn, isAlly && !mayChange);
}

int ZiVuriPopup_GuildPVP_Attack::WhyNoAttack() {
    constexpr int ONLY_AT_WAR = 22236, TAKES_NO_PART = 22219, IS_BEATEN = 22213, IS_HELD = 22222,
                  NO_ATTACK_LEFT = 22220;
    const GuildPVPUserData &own = *UserData::sMyGuildPVPUserData,
                           &target = *UserData::sSelectGuildPVPUserData;
    // The first reason that applies wins, so the order decides what the player is told: a beaten
    // target is reported as beaten even when the player has no attacks left either.
    if (WarRules::Phase().status != _tagGUILDPVPSTATUS::WAR) return ONLY_AT_WAR;
    // A different key means that the player's record does not belong to the guild's current war.
    if (own.nGuildWarKey != UserData::sMyGuildPVPGuildData->nGuildWarKey) return TAKES_NO_PART;
    if (target.nAllTotalHPGauge < 1) return IS_BEATEN;
    // The stored time is when the hold ends, not when it began: with 1000 stored, the target is
    // held at 999 and free at 1000.
    if (GetNowGmTimeSecond() < target.nLastOtherAttackerBattleTime) return IS_HELD;
    return own.nGuildPVPAttackCount < 1 ? NO_ATTACK_LEFT : 0;
}

void ZiVuriPopup_GuildPVP_Attack::OnButtonAttack() {
    // The number is both the sign to stop and the text to show, so a reason must never be numbered
    // 0.
    if (int why = WhyNoAttack()) return Tell(GetMsg(why));
    SSSceneManager::CheckSceneClose(GetObject().Name());
    // The stage goes into shared state, so it is set before the next screen opens.
    WarRules::ChooseStage();
    SSSceneManager::AddScreen("ZiVuriPopup_Start_Explore");
}

void ZiVuriPopup_GuildPVP_Attack::OnButtonDeck() {
    Ptr<GuildPVPUserData> shown = UserData::sSelectGuildPVPUserData;
    // The list is put together before the popup closes, while its members can still be read.
    // Passing a record at all is what makes the defence screen show without editing;
    // OnButtonMyDeck passes none and so gets the player's own.
    List data{shown, m_mHeroBestDatas, eGuildPVPStats};
    SSSceneManager::CheckSceneClose(GetObject().Name());
    SSSceneManager::AddScreen("ZiVuriScreen_GuildPVP_Defense", data);
}

void ZiVuriPopup_GuildPVP_Attack::OnButtonMyDeck() {
    SSSceneManager::CheckSceneClose(GetObject().Name());
    WarRules::OpenOwnDefence();
}
