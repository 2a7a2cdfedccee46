/*
 * Turns a hero's location ids and parameters into TakeShowData entries and shows them as cards
 * beside the hero's portrait, name and marks. The popup keeps the hero passed to OnSet and builds
 * the entries anew at each draw. A card holds its own copy of its entry, which decides whether the
 * arrow or the lock shows and, once the player has agreed, where a tap leads.
 */
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/quests/collection/HeroPlace.h"
#include "menus/shared/CardList.h"
#include "menus/shared/HeroKindMarks.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/heroes/portrait/HeroPortrait.h"
#include "state/hero/HeroShowData.h"
#include "ui/popups/Ask.h"

using namespace UtilFunction;

/// A place where a hero can be won; a tap on an open one leads there.
class SlotTakeCard : public Component {
public:
    void SetCardData(const TakeShowData& place) {
        constexpr std::array MARKS{"Mode_Summon", "Mode_Adventure", "Mode_Pieces", "Mode_Arena",
                                   "Mode_Guild",  "Mode_Story",     "Mode_Shop"};
        takeShowData = place;
        // An id below SUMMON wraps round to a huge size_t, so the one comparison below rejects ids
        // on both sides of the table. SUMMON + 2 gives Mode_Pieces; an id outside gets no sprite.
        auto kind = static_cast<size_t>(place.location_id - TakeShowData::SUMMON);
        SetUI_ImageEnabled(m_mark, kind < MARKS.size() ? ResManager::GetResSprite(MARKS[kind]) : nullptr);
        SetUI_ImageEnabled(stageImage, place.area_bg_img);
        SetUI_Text(stageText, place.buttonText);
        SetUI_ActiveSelf(stageArrow, place.buttonEnable);
        SetUI_ActiveSelf(stageLock, !place.buttonEnable);
    }

protected:
    void OnClickSlotCard() {
        constexpr int GO_THERE = 20562;
        // A tap needs the place set by SetCardData. The answer handler takes its own copy, so
        // filling the card anew while the question is open does not change where it leads.
        if (takeShowData->buttonEnable)
            Ask(this, ResManagerMessage::GetMsg(GO_THERE, {takeShowData->buttonText}),
                [place = *takeShowData] { place.Go(); });
    }

    Ref<Label> stageText;
    Ref<Image> m_mark, stageImage;
    Ref<Object> stageArrow, stageLock;

private:
    std::optional<TakeShowData> takeShowData;
};

COMPONENT(SlotTakeCard, Component)
FIELDS(stageText, m_mark, stageImage, stageArrow, stageLock) HANDLERS(OnClickSlotCard);

/// Where a hero can be won. Opened with its `HeroShowData`.
class ZiVuriPopup_HeroTake : public MenuScene {
public:
    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        heroShowData = Param(data, 0, heroShowData);
    }

protected:
    void Draw() override {
        // Until a hero with base data is set, nothing of the popup is filled in.
        if (!heroShowData || !heroShowData->heroBaseData) return;
        auto& hero = *heroShowData->heroBaseData;
        m_portrait->Show(heroShowData);
        SetUI_Text(heroName, hero.excelData.name);
        ShowHeroKindMarks(heroElenemt, heroClass, hero.excelData.id);

        std::vector<TakeShowData> places;
        // The two lists run in parallel: the parameter at i belongs to the id at i, so
        // listLocation_param must be at least as long.
        for (size_t i = 0; i < hero.listLocation_id.size(); ++i)
            places.emplace_back(hero.listLocation_id[i], hero.listLocation_param[i]);
        UI_ScrollRect->Show<SlotTakeCard>(places, &SlotTakeCard::SetCardData);
    }

    Ref<HeroPortrait> m_portrait;
    Ref<Label> heroName;
    Ref<Image> heroElenemt, heroClass;
    Ref<CardList> UI_ScrollRect;

private:
    Ptr<HeroShowData> heroShowData;
};

COMPONENT(ZiVuriPopup_HeroTake, MenuScene)
FIELDS(m_portrait, heroName, heroElenemt, heroClass, UI_ScrollRect) NEEDS(m_portrait, UI_ScrollRect);
