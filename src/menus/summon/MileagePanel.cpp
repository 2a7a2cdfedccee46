#include "menus/summon/MileagePanel.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/DataItem_Item.h"
#include "data/item/ItemID.h"
#include "data/quest/QuestValueKey.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Slider.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/Cells.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/RewardTrack.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "state/hero/HeroShowData.h"
#include "state/quest/QuestData.h"
#include "state/quest/QuestStore.h"
#include "state/shop/ShopStore.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;
using SummonRules::CrystalMilestone;

static Ptr<QuestValueData> CrystalMileageCounter() {
    return UserData::dOnceQuestValueDatas->GetData(QuestValueKey(_tagQUESTCATEGORY::QUEST_CLEAR_GACHA));
}

/// Lists whom that summon may bring, under the name of the scroll.
static void ShowHeroesOfScroll(int scrollID, const Ptr<const DataMain_DrawStructure::groupData>& summon) {
    constexpr int WHO_MAY_COME = 21432;
    auto scroll = RowOf<DataItem_Item>(scrollID);
    if (!scroll) return;
    List heroes;
    if (summon)
        for (int heroID : SummonRules::HeroesOf(summon->excelData.Type))
            heroes.push_back(HeroShowData::OfKind(heroID));
    SSSceneManager::PopUp("ZiVuriPopup_SelectHero",
                          List{GetMsg(WHO_MAY_COME), scroll->excelData.name, heroes, Value()});
}

COMPONENT(MileagePanel, Component)
FIELDS(m_GachaMileageGauge, m_GachaMileageProgressText, m_GachaMileageRewardIcon, m_GachaMileageBG)
HANDLERS(OnButtonMileage) NEEDS(m_GachaMileageRewardIcon, m_GachaMileageBG);

void MileagePanel::Show(const SummonRules::Summon& summon) {
    m_mileage = SummonRules::MileageOf(summon.ID);
    bool countsCrystals = !m_mileage.commonID && summon.resource1 == _tagITEMID::GEM;
    GetObject().SetActive(countsCrystals || m_mileage.commonID);
    SetUI_ActiveSelf(m_GachaMileageBG.front(), countsCrystals);
    SetUI_ActiveSelf(m_GachaMileageBG.back(), !countsCrystals);
    if (countsCrystals) return ShowCrystalMileage();
    if (!m_mileage.commonID) return;
    auto counter = UserData::dHeroDrawDatas->GetData(m_mileage.commonID);
    int count = counter ? counter->nDrawCount : 0;
    ShowProgress(m_mileage.period > 0 ? count % m_mileage.period : count, m_mileage.period,
                 m_mileage.rewardItem, m_mileage.rewardAmount);
}

void MileagePanel::ShowCrystalMileage() {
    constexpr int MILESTONES_AHEAD = 4;
    auto counter = CrystalMileageCounter();
    int count = counter ? counter->Count : 0, flow = counter ? counter->Flow : 0;
    for (int ahead = 1; ahead <= MILESTONES_AHEAD; ++ahead) {
        auto next = CrystalMilestone(flow + ahead);
        if (!next || count >= next->excelData.require) continue;
        auto last = FindRowOf<DataQuest_Achievement>(next->excelData.pre_quest_condition1);
        int from = last ? last->excelData.require : 0;
        return ShowProgress(count - from, next->excelData.require - from, next->excelData.rewarditem,
                            next->excelData.count);
    }
}

void MileagePanel::ShowProgress(int done, int needed, int rewardItem, int rewardAmount) {
    constexpr int SO_MANY_MORE = 21429;
    m_GachaMileageRewardIcon->SetItem(rewardItem, rewardAmount);
    SetUI_SliderMaxMin(m_GachaMileageGauge, needed, 0, done);
    SetUI_Text(m_GachaMileageProgressText, GetMsg(SO_MANY_MORE, {needed - done}));
}

void MileagePanel::OnButtonMileage() {
    if (SSSceneManager::CheckSceneWaitKey()) return;
    if (!m_mileage.commonID) return SSSceneManager::PopUp("ZiVuriPopup_GachaMileage");
    ShowHeroesOfScroll(m_mileage.shownItem,
                       DataMain_DrawStructure::Instance()->GetResourceByResource1(m_mileage.shownItem));
}

/// A milestone of the summons for crystals, on their gauge or in their list.
class SlotGachaRewardCard : public Component {
public:
    void SetCardData(const RewardTrack::Step& step) {
        auto& milestone = RowOf<DataQuest_Achievement>(step.id)->excelData;
        SetUI_TextNumber(CountText, milestone.require);
        SetUI_ActiveSelf(CompletePanel, step.status == _tagQUESTSTATUS::FINISH);
        auto item = RowOf<DataItem_Item>(milestone.rewarditem);
        if (!item) return;
        ItemIcon->SetItem(milestone.rewarditem, milestone.count);
        SetUI_Text(ItemNameText, item->excelData.name);
        SetUI_Text(ItemDescText, item->excelData.desc);
    }

protected:
    Ref<SlotItemCard> ItemIcon;
    Ref<Label> CountText, ItemNameText, ItemDescText;
    Ref<Object> CompletePanel;
};

COMPONENT(SlotGachaRewardCard, Component)
FIELDS(ItemIcon, CountText, ItemNameText, ItemDescText, CompletePanel) NEEDS(ItemIcon);

/// The next four milestones of the summons for crystals; near their end, the last four.
class ZiVuriPopup_GachaMileage : public MenuScene {
protected:
    void Draw() override;
    void OnButtonHeroInfo() {
        constexpr int LIGHT_AND_DARK = 8;
        if (!CheckSceneWaitKey())
            ShowHeroesOfScroll(m_nLastRewardItemID, FindRowOf<DataMain_DrawStructure>(LIGHT_AND_DARK));
    }

    Ref<RewardTrack> m_MileageGauge;
    Ref<Label> m_MileageGaugeProgressText;
    Ref<Object> m_List;
    Ref<SlotGachaRewardCard> m_SlotMileageListCard;

private:
    int m_nLastRewardItemID = 0;
};

COMPONENT(ZiVuriPopup_GachaMileage, MenuScene)
FIELDS(m_MileageGauge, m_MileageGaugeProgressText, m_List, m_SlotMileageListCard)
HANDLERS(OnButtonHeroInfo) NEEDS(m_MileageGauge, m_List, m_SlotMileageListCard);

void ZiVuriPopup_GachaMileage::Draw() {
    constexpr int SHOWN = 4;
    auto counter = CrystalMileageCounter();
    int count = counter ? counter->Count : 0, flow = counter ? counter->Flow : 1, before = flow - SHOWN;
    for (int ahead = 1; ahead <= SHOWN; ++ahead) before += CrystalMilestone(flow + ahead) ? 1 : 0;

    std::vector<RewardTrack::Step> steps;
    for (int ahead = 1; ahead <= SHOWN; ++ahead) {
        auto milestone = CrystalMilestone(before + ahead);
        if (!milestone) continue;
        auto& row = milestone->excelData;
        steps.push_back({row.index, row.require,
                         count >= row.require ? _tagQUESTSTATUS::FINISH : _tagQUESTSTATUS::PROGRESS});
        m_nLastRewardItemID = row.rewarditem;
    }
    auto passed = CrystalMilestone(before);
    int from = passed ? passed->excelData.require : 0,
        range = steps.empty() ? 0 : steps.back().require - from;
    m_MileageGauge->Show<SlotGachaRewardCard>(steps, count, &SlotGachaRewardCard::SetCardData, from);
    SetUI_Text(m_MileageGaugeProgressText,
               Format("<color=#ffe682>{0}</color>/{1}", std::max(0, std::min(count - from, range)), range));
    ShowCells(m_List, m_SlotMileageListCard, steps, &SlotGachaRewardCard::SetCardData);
}
