/*
 * Lets the player pick one option for a rune to be made, and shows the finished rune as a preview.
 * OnSet loads the main options of the slot; their number decides whether the list offers these or
 * the further options. A tap stores the option's id and redraws, so list, preview and OK button
 * follow from m_nOptionID. OK hands the id to a callback and closes.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/runes/DataItem_Item_Choice_MainOp.h"
#include "data/item/runes/DataItem_Item_Upgrade_Op.h"
#include "data/item/runes/DataItem_Item_Upgrade_SubOp.h"
#include "data/item/runes/DataItem_Item_Upgrade_SubOp_Ban.h"
#include "data/main/production/DataMain_Production_List.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "framework/values/Callback.h"
#include "framework/values/TextHelpers.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "menus/shared/runes/RarityColor.h"
#include "state/account/AccountStore.h"
#include "state/account/OptionData.h"
#include "util/item/Recipes.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// For a rune that is to be made, the player chooses its main option, or a further one where its slot has
/// only one. Opened with List{title, text, CallbackValue<int> for the option, 0, set, slot, a copy of the
/// recipe's `DataMain_Production_List::Row`, CallbackValue<int, int, int> for set, slot and option}; the
/// second callback goes before the first.
class ZiVuriPopup_SelectRuneOption : public MenuScene {
public:
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnButtonOk();

    Ref<CardList> m_Panel;
    Ref<Button> m_OkButton;
    Ref<SlotItemCard> m_SlotItemCard;
    Ref<Label> m_TitleText, m_DescText, m_ItemNameText, m_ItemMainOptionText, m_ItemSubOptionText;
    Ref<Label> m_ItemMainOptionNoSelectMessageText, m_ItemSubOptionNoSelectMessageText;

private:
    using Item = DataItem_Item::Row;
    struct Choice {
        int id;
        std::string caption;
    };

    // Two or more main options make a choice. With one, it is fixed and the player chooses a
    // further option; a slot with none is treated the same way.
    bool ChoosesMainOption() const { return m_mainOptions.size() > 1; }
    std::vector<Choice> SubOptions() const;
    void MakeList();
    void DrawMainOption(const Item& item);
    void DrawSubOption(const Item& item);

    Ptr<CallbackValue<int>> m_CallbackHandler;
    Ptr<CallbackValue<int, int, int>> m_ProductionCallbackHandler;
    Ptr<DataMain_Production_List::Row> curProductionData;
    std::vector<Choice> m_mainOptions;
    // The option is a main or a further one, depending on ChoosesMainOption; 0 means that none is
    // chosen yet.
    int m_nSetIndex = 0, m_nSlotIndex = 0, m_nOptionID = 0;
};

COMPONENT(ZiVuriPopup_SelectRuneOption, MenuScene)
FIELDS(m_Panel, m_OkButton, m_SlotItemCard, m_TitleText, m_DescText, m_ItemNameText, m_ItemMainOptionText,
       m_ItemSubOptionText, m_ItemMainOptionNoSelectMessageText, m_ItemSubOptionNoSelectMessageText)
HANDLERS(OnButtonOk)
NEEDS(m_Panel, m_SlotItemCard, m_ItemNameText, m_ItemMainOptionText, m_ItemSubOptionText);

void ZiVuriPopup_SelectRuneOption::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    SetUI_Text(m_TitleText, Param<std::string>(data, 0));
    SetUI_Text(m_DescText, Param<std::string>(data, 1));
    m_CallbackHandler = Param<Ptr<CallbackValue<int>>>(data, 2);
    m_nSetIndex = Param(data, 4, 0);
    m_nSlotIndex = Param(data, 5, 0);
    curProductionData = Param<Ptr<DataMain_Production_List::Row>>(data, 6);
    m_ProductionCallbackHandler = Param<Ptr<CallbackValue<int, int, int>>>(data, 7);
    // Cleared along with the list, since an id left from another slot would count as a choice and
    // enable OK.
    m_nOptionID = 0;
    m_mainOptions.clear();
    for (auto& row : DataItem_Item_Choice_MainOp::Instance()->GetResources(m_nSlotIndex))
        m_mainOptions.push_back({row->excelData.upgrade_op_id, row->excelData.production_desc});
}

auto ZiVuriPopup_SelectRuneOption::SubOptions() const -> std::vector<Choice> {
    std::vector<Choice> choices;
    auto bans = FindRowOf<DataItem_Item_Upgrade_SubOp_Ban>(m_nSlotIndex);
    // A slot without a row of bans offers no further options at all, rather than all of them. The
    // list is then empty and OK stays disabled.
    if (!bans) return choices;
    // Left out are the options banned for the slot and those that are already its main option, so
    // the rune cannot get the same one twice.
    for (auto& row : DataItem_Item_Upgrade_SubOp::Instance()->GetResEnumerator())
        if (int id = row.excelData.index; !std::ranges::count(bans->listBanOption, id) &&
                                          !std::ranges::count(m_mainOptions, id, &Choice::id))
            choices.push_back({id, row.excelData.production_desc});
    return choices;
}

void ZiVuriPopup_SelectRuneOption::MakeList() {
    m_Panel->Show<Button>(ChoosesMainOption() ? m_mainOptions : SubOptions(),
                          [this](Button& button, auto& choice) {
                              SetUI_ButtonText(&button, choice.caption);
                              button.GetObject().FindPath("SelectImage")->SetActive(choice.id == m_nOptionID);
                              // Draw runs after each tap, so a button used again would otherwise
                              // keep its earlier handlers and run them too.
                              button.click.RemoveAll();
                              // The id is captured by value, because the list that the choice
                              // belongs to is a temporary and is gone once Show has returned.
                              button.click.Add(Safe([this, id = choice.id] {
                                  m_nOptionID = id;
                                  Redraw();
                              }));
                          });
}

void ZiVuriPopup_SelectRuneOption::Draw() {
    // Without a recipe, or without an item for its set and slot, there is nothing to preview, so
    // the popup closes itself.
    if (!curProductionData) return Close();
    auto& recipe = *curProductionData;
    auto made = RowOf<DataItem_Item>(Recipes::ProductOf(recipe, m_nSetIndex, m_nSlotIndex));
    if (!made) return Close();

    auto& item = made->excelData;
    MakeList();
    m_SlotItemCard->SetItem(item.index, recipe.reward_count);
    // The plain name is set before the options are drawn, because DrawSubOption may replace it
    // with one that has a prefix. In the other order the prefix would be lost.
    m_ItemNameText->SetText(item.name);
    m_ItemNameText->SetColor(RarityColor(item.rarity));
    DrawMainOption(item);
    DrawSubOption(item);
    SetUI_ButtonInteractable(m_OkButton, m_nOptionID > 0);
}

/// What the player cannot choose is grey.
static Color InkOfRuneOption(bool isChosenHere) {
    return HexToColor(isChosenHere ? "#FFFFFF" : "#939393");
}

void ZiVuriPopup_SelectRuneOption::DrawMainOption(const Item& item) {
    // Where there is no choice, the slot's single main option is shown from the start, and 0
    // stands for a slot without one.
    int id = ChoosesMainOption() ? m_nOptionID : m_mainOptions.empty() ? 0 : m_mainOptions.front().id;
    // The rows of an option follow its id by stars: id 100 on an item with five stars reads row
    // 105. The stored choice stays the id without the stars.
    auto option = id > 0 ? RowOf<DataItem_Item_Upgrade_Op>(id + item.star) : nullptr;
    // The request to choose appears only while the main option is the player's to pick; a fixed
    // one needs none.
    SetUI_ActiveSelf(m_ItemMainOptionNoSelectMessageText, ChoosesMainOption() && id == 0);
    m_ItemMainOptionText->SetText(
        option ? GetMsg(option->excelData.production_desc, {option->excelData.level_0}) : "");
    m_ItemMainOptionText->SetColor(InkOfRuneOption(ChoosesMainOption()));
}

void ZiVuriPopup_SelectRuneOption::DrawSubOption(const Item& item) {
    constexpr int LEFT_TO_CHANCE = 22766, HUNDREDTHS = 100;
    SetUI_ActiveSelf(m_ItemSubOptionNoSelectMessageText, !ChoosesMainOption() && m_nOptionID == 0);
    m_ItemSubOptionText->SetColor(InkOfRuneOption(!ChoosesMainOption()));
    // Written first as the fallback, because the method may return early below. When the main
    // option is chosen, the text says that the further one is left to chance; otherwise it stays
    // blank until there is an option to show.
    m_ItemSubOptionText->SetText(ChoosesMainOption() ? GetMsg(LEFT_TO_CHANCE) : "");
    auto option = ChoosesMainOption() ? nullptr : RowOf<DataItem_Item_Upgrade_SubOp>(m_nOptionID);
    // The lists of values start at one star, so five stars read index 4. With 0 stars the cast
    // wraps to a huge number, which the check below turns away like a star beyond the list. Only
    // the minimum's length is tested, so both lists must be equally long.
    auto stars = static_cast<size_t>(item.star - 1);
    if (!option || stars >= option->aStarMinValue.size()) return;

    // Japanese joins prefix and name without a space.
    const char* blank = UserData::sOptionData->Language == SystemLanguage::Japanese ? "" : " ";
    m_ItemNameText->SetText(GetMsg(option->excelData.prefix_name_index) + blank + item.name);
    // The values are stored in hundredths: 500 and 1200 are shown as 5 and 12.
    m_ItemSubOptionText->SetText(
        GetMsg(option->excelData.production_desc_sub,
               {option->aStarMinValue[stars] / HUNDREDTHS, option->aStarMaxValue[stars] / HUNDREDTHS}));
}

void ZiVuriPopup_SelectRuneOption::OnButtonOk() {
    // Returning here keeps the popup open, so the player can still choose or press again.
    if (m_nOptionID < 1 || CheckSceneWaitKey()) return;
    // One callback at most is called. The production one also gets set and slot, so its receiver
    // need not remember them; with neither given, OK just closes the popup.
    if (m_ProductionCallbackHandler)
        m_ProductionCallbackHandler->call(m_nSetIndex, m_nSlotIndex, m_nOptionID);
    else if (m_CallbackHandler)
        m_CallbackHandler->call(m_nOptionID);
    Close();
}
