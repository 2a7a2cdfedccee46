/*
 * Shows the odds of a summon in two popups. The first is opened with the id of a summon and fills
 * one card with its grades; that card keeps the id, and its button opens the second popup, which
 * lists the outcomes under each grade. Both take their grades from LinesOfSummon, so they show the
 * same percentages. The item summon gets its outcomes from ItemRatesOf, while other summons split
 * a grade evenly among its heroes.
 */
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/hero/DataHero_HeroBase.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Slider.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/Cells.h"
#include "menus/shared/MenuScene.h"
#include "menus/summon/rates/ItemRates.h"
#include "net/requests/shop/Summons.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/shop/ShopStore.h"

using namespace UtilFunction;
using NetworkManager::ITEM_GACHA_DRAW_ID;
using ResManagerMessage::GetMsg;
using SummonRules::GradeLine;

// The lines depend on the player's heroes and spirit summon choice as well as on the summon, so
// they are built for each showing and not kept.
static std::vector<GradeLine> LinesOfSummon(const SummonRules::Summon& summon) {
    return SummonRules::LinesFor(*UserData::dHeroDatas, summon,
                                 SummonRules::LinesOf(summon, *UserData::sHeroDrawChoiceSpiritGachaData));
}

/// A grade of a summon, with the rate of all its outcomes together.
class SlotGachaGradeInfoCard : public Component {
public:
    void SetCardData(const GradeLine& line) {
        // A line with a featured hero puts that hero's name into its text and goes without the
        // note below.
        auto featured = FindRowOf<DataHero_HeroBase>(line.rate.pick_up_hero);
        SetUI_Text(GradeText, featured ? GetMsg(line.rate.description_3, {featured->excelData.name})
                                       : GetMsg(line.rate.description_3));
        SetUI_Text(RateText, Format("{0:0.#####}%", line.percent));
        // The slider takes a fraction: 2.5 percent fills 0.025 of it.
        SetUI_Slider(m_Share, line.percent / 100);
        int count = static_cast<int>(line.heroes.size());
        // The count must be above 0, because the note gives the chance of one hero within the
        // grade: 25 heroes read as 1/25.
        bool hasNote = !featured && line.rate.description_2 > 0 && count > 0;
        SetUI_Text(DescGradeText, hasNote ? GetMsg(line.rate.description_2,
                                                   {line.rate.summon_grade, count, Format("1/{0}", count)})
                                          : "");
    }

protected:
    Ref<Label> GradeText, RateText, DescGradeText;
    Ref<Slider> m_Share;
};

COMPONENT(SlotGachaGradeInfoCard, Component) FIELDS(GradeText, RateText, DescGradeText, m_Share);

/// One hero or item of a grade.
class SlotGachaRateInfoCard : public Component {
public:
    void SetCardData(const ItemRate& outcome, int elenemt = 0) {
        constexpr int SO_MANY = 25148;
        SetUI_ImageEnabled(m_Picture, ResManager::GetResSprite(outcome.icon));
        // Items are passed no element, and the 0 clears the picture instead of asking for a sprite
        // named i_pro_0.
        SetUI_ImageEnabled(Element,
                           elenemt > 0 ? ResManager::GetResSprite(Format("i_pro_{0}", elenemt)) : nullptr);
        SetUI_Text(NameText, outcome.name);
        // Four fixed decimals keep small rates comparable down the list: 0.125 reads 0.1250%.
        SetUI_Text(RateText, Format("{0:0.0000}%", outcome.percent));
        SetUI_Text(CountText, outcome.amount > 1 ? GetMsg(SO_MANY, {outcome.amount}) : "");
    }

protected:
    Ref<Image> m_Picture, Element;
    Ref<Label> NameText, RateText, CountText;
};

COMPONENT(SlotGachaRateInfoCard, Component) FIELDS(m_Picture, Element, NameText, RateText, CountText);

/// The grades of a summon, and what else there is to know of it.
class SlotGachaInfoCard : public Component {
public:
    void SetCardData(int id) {
        // Kept for OnButton, which opens the full list of the same summon.
        m_ID = id;
        auto row = RowOf<DataMain_DrawStructure>(id);
        // Without a row the card is emptied rather than left with what it showed before.
        auto lines = row ? LinesOfSummon(row->excelData) : std::vector<GradeLine>();
        ShowCells(m_Grades, m_Grade, lines, &SlotGachaGradeInfoCard::SetCardData);
        // The note on elements comes from the last line alone, so the order of the lines decides
        // which one is used. The check for an empty list must stay, as back() is undefined there.
        int elements = lines.empty() ? 0 : lines.back().rate.description_1,
            tenth = row ? row->excelData.tenth_NoticeText : 0;
        SetUI_Text(TitleText, row ? row->excelData.name : "");
        SetUI_Text(DescElementText, elements > 0 ? GetMsg(elements) : "");
        SetUI_Text(TenthText, tenth > 0 ? GetMsg(tenth) : "");
    }

protected:
    void OnButton() {
        if (!SSSceneManager::CheckSceneWaitKey())
            SSSceneManager::PopUp("ZiVuriPopup_GachaRateInfo", List{m_ID});
    }

    Ref<Label> TitleText, DescElementText, TenthText;
    Ref<Object> m_Grades;
    Ref<SlotGachaGradeInfoCard> m_Grade;

private:
    int m_ID = 0;
};

COMPONENT(SlotGachaInfoCard, Component)
FIELDS(TitleText, DescElementText, TenthText, m_Grades, m_Grade) HANDLERS(OnButton) NEEDS(m_Grades, m_Grade);

/// Opened with the id of a summon.
class ZiVuriPopup_GachaInfo : public MenuScene {
public:
    void OnSet(const Value& data) override {
        constexpr int RATES = 20775, RATES_OF_ITEMS = 25156;
        MenuScene::OnSet(data);
        int id = Param(data, 0, 0);
        SetUI_Text(m_titleText, GetMsg(id == ITEM_GACHA_DRAW_ID ? RATES_OF_ITEMS : RATES));
        m_SlotGachaInfoCard->SetCardData(id);
    }

protected:
    Ref<Label> m_titleText;
    Ref<SlotGachaInfoCard> m_SlotGachaInfoCard;
};

COMPONENT(ZiVuriPopup_GachaInfo, MenuScene)
FIELDS(m_titleText, m_SlotGachaInfoCard) NEEDS(m_SlotGachaInfoCard);

/// Every outcome of a summon, grade by grade. Opened with its id.
class ZiVuriPopup_GachaRateInfo : public MenuScene {
public:
    void OnSet(const Value& data) override;

protected:
    Ref<Label> m_TitleText;
    // Cells of two kinds share m_Content: one heads a grade, the other shows an outcome.
    Ref<Object> m_Content, m_SlotGachaGradeInfoCard, m_SlotGachaRateInfoCard;
};

COMPONENT(ZiVuriPopup_GachaRateInfo, MenuScene)
FIELDS(m_TitleText, m_Content, m_SlotGachaGradeInfoCard, m_SlotGachaRateInfoCard)
NEEDS(m_Content, m_SlotGachaGradeInfoCard, m_SlotGachaRateInfoCard);

/// Where the player's choice decides who comes, a list of all who could be chosen would mislead.
static bool IsListedWithRate(const SummonRules::Summon& summon, int stars) {
    // Five-star heroes are left out of the monthly choice, and those above three stars out of the
    // spirit choice, where a hero of 3 is listed and one of 4 is not. The first test goes by the
    // ID of the summon, the second by its Type.
    return !(summon.ID == MONTHLY_CHOICE_DRAW_ID && stars == 5) &&
           !(summon.Type == SPIRIT_CHOICE_DRAW_ID && stars > 3);
}

void ZiVuriPopup_GachaRateInfo::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    auto row = RowOf<DataMain_DrawStructure>(Param(data, 0, 0));
    if (!row) return;
    auto& summon = row->excelData;
    SetUI_Text(m_TitleText, summon.name);
    // Cells are added one at a time below, so those of an earlier summon have to go first.
    Cells::Clear(m_Content);
    // Both indices run on through all grades. Starting from 0 in each grade would give the same
    // index to several cells of one kind.
    int grades = 0, outcomes = 0;
    auto add = [&](const ItemRate& outcome, int element) {
        Cells::Add(m_Content, m_SlotGachaRateInfoCard, outcomes++, [&](Object& cell, int) {
            cell.Get<SlotGachaRateInfoCard>()->SetCardData(outcome, element);
        });
    };
    for (auto& line : LinesOfSummon(summon)) {
        // The heading is added before its outcomes, and this order of calls is what keeps each
        // grade together in the list.
        Cells::Add(m_Content, m_SlotGachaGradeInfoCard, grades++,
                   [&](Object& cell, int) { cell.Get<SlotGachaGradeInfoCard>()->SetCardData(line); });
        if (summon.ID == ITEM_GACHA_DRAW_ID) {
            for (auto& outcome : ItemRatesOf(line)) add(outcome, 0);
            continue;
        }
        // The grade is divided by all its heroes, including those that are not listed, so leaving
        // some out does not raise the others: 3 percent over 12 heroes gives 0.25 each. The
        // division runs just inside this loop, so the size is at least 1.
        for (int heroID : line.heroes)
            if (auto& hero = RowOf<DataHero_HeroBase>(heroID)->excelData;
                IsListedWithRate(summon, hero.stargrade))
                add({hero.name, hero.heroIcon, 1, line.percent / line.heroes.size()}, hero.elenemt);
    }
}
