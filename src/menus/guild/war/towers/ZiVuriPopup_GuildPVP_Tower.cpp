/*
 * Lists the player's towers of one kind, to choose one for use or to raise the level that they
 * share. `OnSet` takes the mode and makes sure that the choice is in the list; `Draw` then works
 * out the whole popup from these fields and the player's war data. A tap that chooses and a
 * successful raise both end in another drawing. Texts and price follow the same chain of skills,
 * so where the chain ends there is neither a next text nor a price.
 */
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/guild/DataGuild_Guild_Tower.h"
#include "data/guild/DataGuild_Guild_Tower_EnchantCost.h"
#include "data/item/ItemID.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "menus/guild/war/WarRules.h"
#include "menus/guild/war/towers/GuardTowers.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/Prices.h"
#include "net/requests/guild/GuildWarRequests.h"
#include "net/wire/PacketProtocol.h"
#include "ui/popups/Ask.h"
#include "util/hero/SkillDesc.h"

using ResManagerMessage::GetMsg;
using namespace UtilFunction;

/// A tower, with what it does now and at its next level.
class SlotGuildTowerCard : public Component {
public:
    void SetCardData(int tower, int level, bool isChosen);

    std::function<void()> slotClickHandler;

protected:
    // The handler has to be set before a tap can come, since calling an empty `std::function`
    // throws.
    void OnClickSlotCard() { slotClickHandler(); }

    Ref<Object> selectPanel;
    Ref<Image> heroIcon;
    Ref<Label> heroName, skillDesc_0, skillDesc_1, curLevelText;
};

COMPONENT(SlotGuildTowerCard, Component)
FIELDS(selectPanel, heroIcon, heroName, skillDesc_0, skillDesc_1, curLevelText)
HANDLERS(OnClickSlotCard);

void SlotGuildTowerCard::SetCardData(int tower, int level, bool isChosen) {
    constexpr int LEVEL = 22203, AT_ITS_BEST = 22262;
    // The card is used without a check, so `tower` must be an index that `OfKind` has listed.
    Ptr<HeroShowData> hero = GuardTowers::AsHero(tower, level);
    // The tower's own picture comes first; the icon of its hero stands in when that sprite is not
    // found.
    auto picture = ResManager::GetResSprite(RowOf<DataGuild_Guild_Tower>(tower)->excelData.guildtower_illust);
    SetUI_ImageEnabled(heroIcon, picture ? picture : ResManager::GetResSprite(hero->GetHeroIcon()));
    SetUI_Text(heroName, hero->heroBaseData->excelData.name);
    GuardTowers::Skills skills(tower, level);
    SetUI_Text(skillDesc_0, skills.now ? ShowInfo_SkillDesc(skills.now, true, false, false) : "");
    // Without a next skill the second text says that the tower is at its best, and the level below
    // reads "MAX" instead of a number.
    SetUI_Text(skillDesc_1,
               skills.next ? ShowInfo_SkillDesc(skills.next, true, false, false) : GetMsg(AT_ITS_BEST));
    SetUI_Text(curLevelText, skills.next ? GetMsg(LEVEL, {level}) : "MAX");
    SetUI_ActiveSelf(selectPanel, isChosen);
}

/// The player's towers of one kind. Opened with the kind, whether they are to be raised, and the one in use;
/// when they are not, one is chosen, and its index is the answer.
class ZiVuriPopup_GuildPVP_Tower : public MenuScene {
public:
    void OnCreate() override;
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnButtonLevelUp();
    void OnButtonDeckOK() { Answer(m_chosen); }

    Ref<CardList> m_ListScroll;
    Ref<Image> icon;
    Ref<Label> towerLevelText_0, towerLevelText_1, GuildPointText, noticeText;
    Ref<PriceButton> buttonLevelup;
    Ref<Button> buttonDeckOK;
    // Parts that are of use only while there is a next level with a price; `Draw` hides them
    // otherwise.
    std::vector<Ref<Object>> maxLevelDisable;

private:
    void OnRaised();
    std::optional<int> CostOfNextLevel() const;
    bool Defends() const { return m_kind == _tagGUILDTOWERTYPE::DEFENSE; }

    _tagGUILDTOWERTYPE m_kind = _tagGUILDTOWERTYPE::DEFENSE;
    bool isUpgradeMode = false;
    // 0 means that there is no tower to choose, and the OK button is off then.
    int m_chosen = 0;
};

COMPONENT(ZiVuriPopup_GuildPVP_Tower, MenuScene)
FIELDS(m_ListScroll, icon, towerLevelText_0, towerLevelText_1, GuildPointText, noticeText)
FIELDS(buttonLevelup, buttonDeckOK, maxLevelDisable)
HANDLERS(OnButtonLevelUp, OnButtonDeckOK)
NEEDS(m_ListScroll, icon, buttonLevelup);

void ZiVuriPopup_GuildPVP_Tower::OnCreate() {
    MenuScene::OnCreate();
    OnSuccess(this, PacketProtocol::EINTERCLIENT::IC_GuildPVP_Tower_LevelUp,
              &ZiVuriPopup_GuildPVP_Tower::OnRaised);
}

void ZiVuriPopup_GuildPVP_Tower::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    m_kind = Param(data, 0, _tagGUILDTOWERTYPE::DEFENSE);
    isUpgradeMode = Param(data, 1, false);
    m_chosen = Param(data, 2, 0);
    auto towers = GuardTowers::OfKind(m_kind);
    // An index that is not in the list gives way to the first tower. That is also the case when
    // the popup is opened to raise, where none is passed, and `CostOfNextLevel` needs a tower
    // whose skills it can follow.
    if (!std::ranges::count(towers, m_chosen)) m_chosen = towers.empty() ? 0 : towers.front();
}

/// The next level costs much more, so a tap that was meant for this one does not pay for it.
void ZiVuriPopup_GuildPVP_Tower::OnRaised() {
    buttonLevelup->Renew();
    Redraw();
}

// The price stands in the row of the present skill's level, not of the next: a skill with
// `skill_lv` 3 looks up row 3 for the step beyond it. There is no price when the chain ends or the
// row is missing.
std::optional<int> ZiVuriPopup_GuildPVP_Tower::CostOfNextLevel() const {
    GuardTowers::Skills skills(m_chosen, GuardTowers::OwnLevel(m_kind));
    auto row =
        skills.next ? FindRowOf<DataGuild_Guild_Tower_EnchantCost>(skills.now->excelData.skill_lv) : nullptr;
    return row ? std::optional(row->excelData.guildtower_enchant_cost) : std::nullopt;
}

void ZiVuriPopup_GuildPVP_Tower::Draw() {
    constexpr int PRESENT_LEVEL = 22266, LEVEL = 22203;
    int level = GuardTowers::OwnLevel(m_kind);
    SetUI_Text(towerLevelText_0, GetMsg(PRESENT_LEVEL, {level}));
    SetUI_Text(towerLevelText_1, GetMsg(LEVEL, {level + 1}));
    SetUI_Text(noticeText, GetMsg(!isUpgradeMode ? "War_ChooseTowerHint"
                                  : Defends()    ? "War_DefenceTowersHint"
                                                 : "War_AttackTowersHint"));
    icon->SetSprite(Defends() ? "guildwar_title_i_ally2" : "guildwar_title_i_ally");
    m_ListScroll->Show<SlotGuildTowerCard>(
        GuardTowers::OfKind(m_kind), [this, level](SlotGuildTowerCard& card, int tower) {
            // The mark is for choosing only. When raising, `m_chosen` merely serves to find the
            // price, so no card is marked.
            card.SetCardData(tower, level, !isUpgradeMode && tower == m_chosen);
            // While raising, a tap shows the tower's details; while choosing, it moves the mark,
            // which takes a redraw of all the cards. The level is captured by value, so a handler
            // keeps the one it was drawn with until the next drawing replaces it.
            card.slotClickHandler = Safe([this, tower, level] {
                if (isUpgradeMode) return GuardTowers::ShowDetailOfUnit(GuardTowers::AsHero(tower, level));
                m_chosen = tower;
                Redraw();
            });
        });

    std::optional<int> cost = CostOfNextLevel();
    // Without a price the button is given 0, and is made inactive below so that this 0 is never an
    // offer.
    buttonLevelup->Show({_tagITEMID::GUILDPOINT, cost.value_or(0)});
    SetUI_TextNumber(GuildPointText, AmountOwned(_tagITEMID::GUILDPOINT));
    for (auto& part : maxLevelDisable) SetUI_ActiveSelf(part, cost.has_value());
    SetUI_ActiveSelf(buttonLevelup, isUpgradeMode);
    SetUI_ActiveSelf(buttonDeckOK, !isUpgradeMode);
    SetUI_ButtonInteractable(buttonLevelup, cost.has_value());
    // Keeps 0 from being answered as if it were a tower.
    SetUI_ButtonInteractable(buttonDeckOK, m_chosen > 0);
}

void ZiVuriPopup_GuildPVP_Tower::OnButtonLevelUp() {
    constexpr int ONLY_AT_WAR = 22236, ONLY_WHILE_PREPARING = 22237, SLOT = 1;
    // Defence towers are raised while the war is being prepared, attack towers while it is on. At
    // other times the player is told so and nothing is sent.
    if (WarRules::Phase().status != (Defends() ? _tagGUILDPVPSTATUS::READY : _tagGUILDPVPSTATUS::WAR))
        return Tell(GetMsg(Defends() ? ONLY_WHILE_PREPARING : ONLY_AT_WAR));
    const GuildPVPUserData& own = *UserData::sMyGuildPVPUserData;
    // The request names the kind and not `m_chosen`, because the level belongs to all towers of
    // the kind.
    NetworkManager::SendPacket_GuildPVPTowerLevelUp(own.nGuildSN, own.nGuildWarKey, m_kind, SLOT);
}
