// The popups in which talismans and curses are only looked at.
#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/layout/Grid.h"
#include "framework/elements/UiElements.h"
#include "menus/labyrinth/talismans/SlotTalismanCard.h"
#include "menus/labyrinth/talismans/TalismanInfoCard.h"
#include "menus/labyrinth/talismans/Talismans.h"
#include "menus/shared/Cells.h"
#include "menus/shared/MenuScene.h"
#include "state/labyrinth/LabyrinthStore.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

static std::string TalismanLevelsText(Talismans::Kind kind) {
    constexpr int LEVELS_IN_ALL = 40343;
    return GetMsg(LEVELS_IN_ALL, {UserData::dLabyrinthTalismanDatas->GetCount(kind)});
}

/// The column of one grade in the list of talismans.
class ZiVuriPopup_Labyrinth_TalismanList_Crad : public Component {
public:
    /// Answers with the height that its cards need below their first row.
    float SetCard(int grade) {
        constexpr int TITLES_WITH_LEVELS[] = {40355, 40356, 40357, 40358};
        int levels = UserData::dLabyrinthTalismanDatas->GetCount(Talismans::Kind::BUFF, grade);
        bool isCounted = levels > 0 && grade <= std::ssize(TITLES_WITH_LEVELS);
        SetUI_Text(m_title,
                   isCounted ? GetMsg(TITLES_WITH_LEVELS[grade - 1], {levels}) : Talismans::GradeName(grade));
        auto rows = Talismans::All(Talismans::Kind::BUFF);
        std::erase_if(rows, [=](auto& row) { return row->excelData.grade != grade; });
        ShowCells(m_layoutGroup, m_slotCard, rows, &SlotTalismanCard::SetListed);
        int furtherRows = (static_cast<int>(rows.size()) - 1) / std::max(1, m_layoutGroup->Columns());
        return (m_layoutGroup->Cell().y + m_layoutGroup->Gap().y) * static_cast<float>(furtherRows);
    }

protected:
    Ref<Label> m_title;
    Ref<Grid> m_layoutGroup;
    Ref<SlotTalismanCard> m_slotCard;
};

COMPONENT(ZiVuriPopup_Labyrinth_TalismanList_Crad, Component)
FIELDS(m_title, m_layoutGroup, m_slotCard)
NEEDS(m_layoutGroup, m_slotCard);

/// All talismans by their grade; those that the player does not hold are grey.
class ZiVuriPopup_Labyrinth_TalismanList : public MenuScene {
protected:
    void Draw() override {
        float tallest = 0;
        for (int grade = 0; auto& section : m_cardList)
            tallest = std::max(tallest, section->SetCard(++grade));
        m_sections->SetSize({m_sections->Size().x, tallest + m_addHeight});
        SetUI_Text(m_talismanCount, TalismanLevelsText(Talismans::Kind::BUFF));
        Talismans::MarkSeen(Talismans::Kind::BUFF);
    }

    std::vector<Ref<ZiVuriPopup_Labyrinth_TalismanList_Crad>> m_cardList;
    Ref<Object> m_sections;  // they are all as high as this
    Ref<Label> m_talismanCount;
    float m_addHeight = 230;  // of a title and one row
};

COMPONENT(ZiVuriPopup_Labyrinth_TalismanList, MenuScene)
FIELDS(m_cardList, m_sections, m_talismanCount, m_addHeight)
NEEDS(m_sections);

/// All curses, the worst first.
class ZiVuriPopup_Labyrinth_DebuffTalismanList : public MenuScene {
protected:
    void Draw() override {
        auto curses = Talismans::All(Talismans::Kind::DEBUFF);
        std::ranges::sort(curses, {},
                          [](auto& row) { return std::pair(-row->excelData.grade, row->excelData.index); });
        ShowCells(m_cards, m_cardItem, curses, &SlotTalismanCard::SetListed);
        SetUI_Text(m_debuffTalismanCount, TalismanLevelsText(Talismans::Kind::DEBUFF));
        Talismans::MarkSeen(Talismans::Kind::DEBUFF);
    }

    Ref<Object> m_cards;
    Ref<SlotTalismanCard> m_cardItem;
    Ref<Label> m_debuffTalismanCount;
};

COMPONENT(ZiVuriPopup_Labyrinth_DebuffTalismanList, MenuScene)
FIELDS(m_cards, m_cardItem, m_debuffTalismanCount)
NEEDS(m_cards, m_cardItem);

/// Deals out the talismans with which a run begins anew.
class ZiVuriPopup_Labyrinth_Talisman_RewardList : public MenuScene {
protected:
    void Draw() override {
        SetUI_StopCoroutine(m_dealing);
        m_dealing = StartRoutine(Deal(Talismans::Held(Talismans::Kind::BUFF)));
    }

    Ref<Object> m_cards;
    Ref<SlotTalismanCard> m_cardItem;
    float fDelayTime = 0.1f;

private:
    Routine Deal(std::vector<TalismanRow> rows) {
        Cells::Clear(m_cards);
        Cells::Fill fill = Cells::FromItems<SlotTalismanCard>(rows, &SlotTalismanCard::SetListed);
        for (int index = 0; index < std::ssize(rows); ++index) {
            co_await Seconds(fDelayTime);
            Cells::Add(m_cards, m_cardItem, index, fill);
        }
    }

    Ptr<RunningRoutine> m_dealing;
};

COMPONENT(ZiVuriPopup_Labyrinth_Talisman_RewardList, MenuScene)
FIELDS(m_cards, m_cardItem, fDelayTime)
NEEDS(m_cards, m_cardItem);

/// One talisman. Opened with `List{its row}`; a first level is shown at the level that is held.
class ZiVuriPopup_Labyrinth_TalismanInfo : public MenuScene {
public:
    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        m_infoCard->SetCard(Talismans::AsHeld(Param(data, 0, 0)), false);
    }

protected:
    Ref<TalismanInfoCard> m_infoCard;
};

COMPONENT(ZiVuriPopup_Labyrinth_TalismanInfo, MenuScene) FIELDS(m_infoCard) NEEDS(m_infoCard);
