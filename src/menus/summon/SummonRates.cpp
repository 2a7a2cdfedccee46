#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/hero/DataHero_HeroBase.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"
#include "state/shop/ShopStore.h"
#include "util/hero/SummonRules.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// A line of the rates: a grade, or one hero of it.
class SlotGachaRateInfoCard : public Component {
public:
    struct Line {
        std::string name, rate, note;
        int element = 0;  // 0: a grade
    };

    static Line Of(const SummonRules::GradeLine& grade) {
        auto featured = FindRowOf<DataHero_HeroBase>(grade.rate.pick_up_hero);
        Line line{GetMsg(grade.rate.description_3, {featured ? featured->excelData.name : std::string()}),
                  Format("{0}%", grade.percent),
                  {},
                  0};
        int count = static_cast<int>(grade.heroes.size());
        if (!featured && grade.rate.description_2 > 0 && count > 0)
            line.note =
                GetMsg(grade.rate.description_2, {grade.rate.summon_grade, count, Format("1/{0}", count)});
        return line;
    }

    void SetCardData(const Line& line) {
        SetUI_Text(NameText, line.name);
        SetUI_Text(RateText, line.rate);
        SetUI_Text(NoteText, line.note);
        SetUI_ActiveSelf(m_Header, line.element == 0);
        SetUI_ActiveSelf(Element, line.element > 0);
        if (line.element > 0)
            SetUI_ImageEnabled(Element, ResManager::GetResSprite(Format("i_pro_{0}", line.element)));
    }

protected:
    Ref<Label> NameText, RateText, NoteText;
    Ref<Image> Element;
    Ref<Object> m_Header;
};

COMPONENT(SlotGachaRateInfoCard, Component) FIELDS(NameText, RateText, NoteText, Element, m_Header);

/// The rates of a summon, grade by grade or, with `listsHeroes`, hero by hero. Opened with its id.
class SummonRatesPopup : public MenuScene {
public:
    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        m_nGachaID = Param(data, 0, 0);
    }

protected:
    void Draw() override {
        auto summon = RowOf<DataMain_DrawStructure>(m_nGachaID);
        if (!summon) return;
        SetUI_Text(m_TitleText, summon->excelData.name);
        std::vector<SlotGachaRateInfoCard::Line> lines;
        for (auto& grade :
             SummonRules::LinesOf(summon->excelData, *UserData::sHeroDrawChoiceSpiritGachaData)) {
            lines.push_back(SlotGachaRateInfoCard::Of(grade));
            if (!m_listsHeroes) continue;
            for (int id : grade.heroes) {
                auto& hero = RowOf<DataHero_HeroBase>(id)->excelData;
                lines.push_back({hero.name,
                                 Format("{0:0.0000}%", grade.percent / grade.heroes.size()),
                                 {},
                                 hero.elenemt});
            }
        }
        m_List->Show<SlotGachaRateInfoCard>(lines, &SlotGachaRateInfoCard::SetCardData);
    }
    void OnButtonDetails() {
        if (!CheckSceneWaitKey()) SSSceneManager::PopUp("ZiVuriPopup_GachaRateInfo", List{m_nGachaID});
    }

    Ref<CardList> m_List;
    Ref<Label> m_TitleText;
    bool m_listsHeroes = false;

private:
    int m_nGachaID = 0;
};

class ZiVuriPopup_GachaInfo : public SummonRatesPopup {};
class ZiVuriPopup_GachaRateInfo : public SummonRatesPopup {};

COMPONENT(SummonRatesPopup, MenuScene)
FIELDS(m_List, m_TitleText, m_listsHeroes) HANDLERS(OnButtonDetails) NEEDS(m_List);
COMPONENT(ZiVuriPopup_GachaInfo, SummonRatesPopup);
COMPONENT(ZiVuriPopup_GachaRateInfo, SummonRatesPopup);
