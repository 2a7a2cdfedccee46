/*
 * Shows what awakening does to a hero and sends the request for it. Draw picks one of two panels:
 * a preview with both looks, the stats and the materials, or the hero as it stands. The awaken
 * button stores the present stats in dataBeforeAwaken and sends the packet; the reply takes them
 * out again and opens the result popup with them. A reply that finds nothing stored opens no
 * popup, which is how this page tells its own request from other awakenings.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/ItemID.h"
#include "data/main/heroes/DataMain_Awaken.h"
#include "data/stage/DataStage_AreaBase.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/StageChecks.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/heroes/growth/GrowthShow.h"
#include "menus/heroes/growth/GrowthStats.h"
#include "menus/heroes/info/HeroInfoPage.h"
#include "menus/shared/Cells.h"
#include "menus/shared/Prices.h"
#include "menus/shared/Replies.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "menus/shared/cells/SlotSkillCard.h"
#include "menus/shared/heroes/detail/HeroSheet.h"
#include "net/requests/event/Shortcuts.h"
#include "net/requests/hero/HeroGrowth.h"
#include "net/wire/PacketProtocol.h"
#include "state/Defaults.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/hero/CurrentHero.h"
#include "state/hero/GetBeforeAwakenData.h"
#include "state/hero/HeroStore.h"

using namespace UtilFunction;
using enum PacketProtocol::EINTERCLIENT;
using ResManagerMessage::GetMsg;

/// The page of a hero's screen that shows what the awakening brings and costs.
class ZiVuriScreen_HeroInfo_Awaken : public HeroInfoPage {
public:
    void OnEnable() override;

protected:
    void Draw(const Ptr<HeroShowData>& hero) override;
    void OnButton_Awaken();
    void OnButton_AwakenDungeon();
    void OnAwakenResourceClick() { SSSceneManager::PopUp("ZiVuriPopup_AwakenResourceList"); }

    Ref<Object> UpPanel_before, UpPanel_after, awakenSkill, Awaken_ListItem, m_MaterialCell, uiIndicator;
    Ref<HeroSheet> m_Asleep, m_Awake, m_Current;
    Ref<GrowthStats> m_Stats;
    Ref<SlotSkillCard> slotSkillCard;
    Ref<Label> awakenSkillName, textAfter;
    Ref<PriceButton> Awaken_Button;

private:
    void DrawSkill(const HeroShowData& hero);
    void DrawMaterials(const HeroShowData& hero);
    void HandleAwakened(int nResult, const List& listParams);
    // Composing or decomposing items can change the amounts that DrawMaterials reads. This only
    // raises the flag and draws nothing itself.
    void HandleConversion() { isItemUpdate = true; }

    GrowthStats::Numbers dataBeforeAwaken;  // while its own request is under way
};

COMPONENT(ZiVuriScreen_HeroInfo_Awaken, HeroInfoPage)
FIELDS(UpPanel_before, UpPanel_after, awakenSkill, Awaken_ListItem, m_MaterialCell, uiIndicator, m_Asleep,
       m_Awake, m_Current, m_Stats, slotSkillCard, awakenSkillName, textAfter, Awaken_Button)
HANDLERS(OnButton_Awaken, OnButton_AwakenDungeon, OnAwakenResourceClick)
NEEDS(m_Asleep, m_Awake, m_Current, m_Stats, slotSkillCard, Awaken_Button);

void ZiVuriScreen_HeroInfo_Awaken::OnEnable() {
    HeroInfoPage::OnEnable();
    OnReply(this, IC_AwakenHero, &ZiVuriScreen_HeroInfo_Awaken::HandleAwakened);
    OnSuccess(this, {IC_ItemCompose, IC_ItemDeCompose}, &ZiVuriScreen_HeroInfo_Awaken::HandleConversion);
}

void ZiVuriScreen_HeroInfo_Awaken::Draw(const Ptr<HeroShowData>& hero) {
    constexpr int IS_AWAKE = 20383, NEVER_AWAKENS = 20384;
    int awakenings = hero->heroBaseData->excelData.awaken;
    // The base data gives how far the hero can awaken, 0 if it can't. For 0 the test 0 < 0 fails,
    // so such a hero gets the same panel as an awakened one, and textAfter tells the two apart.
    bool isAsleep = hero->Awaken < awakenings;
    SetUI_ActiveSelf(UpPanel_before, isAsleep);
    SetUI_ActiveSelf(UpPanel_after, !isAsleep);
    DrawSkill(*hero);
    if (!isAsleep) {
        SetUI_Text(textAfter, GetMsg(awakenings ? IS_AWAKE : NEVER_AWAKENS));
        // Leaves before the preview and the materials, which concern only a hero who can still
        // awaken.
        return m_Current->Show(hero);
    }
    // The awakened look and state are put on a copy, so that the hero passed in stays as it is and
    // can be shown and compared beside it.
    auto awake = New<HeroShowData>(hero);
    awake->Awaken = 1;
    awake->HeroCostume = HeroData::AWAKENED_LOOK;
    m_Asleep->Show(hero);
    m_Awake->Show(awake);
    m_Stats->Show(GrowthStats::Basic(*hero), GrowthStats::Basic(*awake));
    DrawMaterials(*hero);
}

void ZiVuriScreen_HeroInfo_Awaken::DrawSkill(const HeroShowData& hero) {
    constexpr int AWAKENING_SKILL = 21806, NO_SKILL = 20070;
    for (int id : hero.SkillID) {
        auto skill = RowOf<DataHero_SkillBase>(id);
        // The first awakening skill found is shown and ends the method. A hero whose base data has
        // awaken 0 matches nothing, even with such a skill in its list, and so ends at NO_SKILL.
        if (!skill || skill->excelData.awakenskill < 1 || hero.heroBaseData->excelData.awaken == 0) continue;
        SetUI_ActiveSelf(awakenSkill, true);
        slotSkillCard->SetSkill(id);
        return SetUI_Text(awakenSkillName, GetMsg(AWAKENING_SKILL, {skill->excelData.skillname}));
    }
    SetUI_ActiveSelf(awakenSkill, false);
    SetUI_Text(awakenSkillName, GetMsg(NO_SKILL));
}

void ZiVuriScreen_HeroInfo_Awaken::DrawMaterials(const HeroShowData& hero) {
    constexpr int ENOUGH = 20385, TOO_FEW = 20386;
    auto awakening = RowOf<DataMain_Awaken>(hero.heroBaseData->excelData.awaken_id);
    auto materials = awakening ? awakening->listMat : std::vector<DataMain_Awaken::stAwakenMat>();
    // The cells and the button share this test, so they can't disagree. With 3 owned and 5 needed,
    // the cell is inactive, its text is TOO_FEW with 3 and 5, and the button is off; with exactly
    // 5 owned the need is met.
    auto isHeld = [](auto& need) { return AmountOwned(need.material) >= need.material_count; };
    ShowCells(Awaken_ListItem, m_MaterialCell, materials,
              [isHeld](Object& cell, const DataMain_Awaken::stAwakenMat& need) {
                  auto item = New<ItemShowData>(need.material, 0);
                  item->isInactive = !isHeld(need);
                  cell.FindIn<SlotItemCard>()->SetCardData(item);
                  SetUI_Text(cell.Find("countText")->Get<Label>(),
                             GetMsg(isHeld(need) ? ENOUGH : TOO_FEW,
                                    {AmountOwned(need.material), need.material_count}));
              });
    Awaken_Button->Show({_tagITEMID::SILVER, awakening ? awakening->excelData.awaken_silver : 0});
    // The row has to be checked as well as the materials: without a row the list is empty, and
    // all_of is true for an empty list, which would enable the button at a price of 0.
    SetUI_ButtonInteractable(Awaken_Button, awakening && std::ranges::all_of(materials, isHeld));
    SetUI_ActiveSelf(uiIndicator, hero.GetPassibleAwaken());
}

void ZiVuriScreen_HeroInfo_Awaken::OnButton_Awaken() {
    // Looked up by HSN in the store at the moment of the tap; if the hero is no longer there,
    // nothing is sent.
    auto hero = UserData::dHeroDatas->GetData(CurrentHero::GetSelectHeroHSN());
    if (!hero) return;
    // Must be taken before the request goes out, while the store still holds the hero as it was.
    // The popup needs these numbers for its comparison.
    dataBeforeAwaken = GrowthStats::Basic(*hero);
    NetworkManager::SendPacket_HeroAwaken(hero->HSN, hero->HSN == UserData::sCharacterData->DefenderHero);
}

/// An awakening by an item is presented by whoever used the item.
void ZiVuriScreen_HeroInfo_Awaken::HandleAwakened(int nResult, const List& listParams) {
    // Emptied before the result is checked, so that a failed request leaves no stats behind for a
    // later awakening by an item to pick up.
    auto before = std::exchange(dataBeforeAwaken, nullptr);
    if (nResult != 0 || !before) return;
    // The reply's first value is the HSN of the awakened hero, which is read from the store for
    // its new state. The popup expects the hero first and the earlier stats second.
    if (auto hero = UserData::dHeroDatas->GetData(listParams.at(0).As<int>()))
        SSSceneManager::PopUp("ZiVuriPopup_HeroInfo_AwakenResult", List{New<HeroShowData>(hero), before});
}

void ZiVuriScreen_HeroInfo_Awaken::OnButton_AwakenDungeon() {
    auto area = RowOf<DataStage_AreaBase>(_tagDEFAULT::AWAKEN_DUNGEON_ROOT_INDEX);
    // A missing area row asks about stage 0. The check comes before the hero screen is closed, so
    // that a refusal leaves the player where he is.
    if (!CheckGame_StageClear(area ? area->excelData.prev_stage : 0, 1)) return;
    SSSceneManager::CheckSceneClose("ZiVuriScreen_HeroInfo");
    NetworkManager::MoveShortcut("ZiVuriScreen_DungeonList", _tagDEFAULT::AWAKEN_DUNGEON_ROOT_INDEX);
}
