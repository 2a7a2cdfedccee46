/*
 * Shows a hero's runes on a wheel, opens the popups of its slots and celebrates a newly equipped
 * rune. An inventory update leaves the slot in Last_EquipSlot, and the next Draw uses it up and
 * starts the rising lines of text. While these begin, WaitBuffText holds back input and scene
 * changes, and EndBuffText releases them. A separate routine lets the tutorial go on once the hero
 * has been updated and that hold is over.
 */
#include "menus/runes/equip/ZiVuriScreen_HeroInfo_Rune.h"

#include "data/RowOf.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/Hierarchy.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"
#include "framework/overlays/GameUI_Notice.h"
#include "framework/scenes/SSController.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/scenes/TutorialGate.h"
#include "menus/heroes/info/ZiVuriScreen_HeroInfo.h"
#include "menus/runes/equip/RunePopups.h"
#include "menus/runes/equip/ZiVuriPopup_HeroRune_Info.h"
#include "menus/runes/equip/ZiVuriPopup_Rune_ItemList.h"
#include "menus/shared/runes/RuneSetMark.h"
#include "state/hero/CurrentHero.h"

using namespace UtilFunction;

COMPONENT(ZiVuriScreen_HeroInfo_Rune, HeroInfoPage)
FIELDS(m_Wheel, TextEffectPanel, TextEffectAniPanel, m_BuffText)
HANDLERS(OnTabRuneValueChanged, OnButton_Help, OnButton_HeroRune) NEEDS(m_Wheel, TextEffectPanel, m_BuffText);

void ZiVuriScreen_HeroInfo_Rune::OnCreate() {
    // This page is a TabPageBase as well and may turn up in its own search; it is left out so that
    // Draw sends its event only to the other pages.
    for (auto& page : GetObject().FindAllIn<TabPageBase>())
        if (page != this) listTabRuneMenu.push_back(page);
    m_Wheel->slotClickHandler = [this](int slot) { OnButton_EquipSlot(slot); };
}

void ZiVuriScreen_HeroInfo_Rune::OnEnable() {
    HeroInfoPage::OnEnable();
    Listen(UtilEventManager::checkInvenUpdate,
           &ZiVuriScreen_HeroInfo_Rune::HandleEventManagerCheckInvenUpdate);
    Listen(UtilEventManager::checkHeroReached,
           &ZiVuriScreen_HeroInfo_Rune::HandleEventManagerCheckHeroReached);
    // Forgets a slot noted before the page was hidden and clears lines left in the panel, so that
    // coming back does not show an old effect.
    Last_EquipSlot = 0;
    DestroyChild(TextEffectPanel);
}

void ZiVuriScreen_HeroInfo_Rune::OnDisable() {
    // Releases the hold at once, without relying on WaitBuffText to reach its end.
    EndBuffText();
    SetUI_ActiveSelf(TextEffectAniPanel, false);
    RunePopups::CloseRunePopup();
}

void ZiVuriScreen_HeroInfo_Rune::Draw(const Ptr<HeroShowData>& hero) {
    bool isManaged =
        SSSceneManager::IsSceneInAnyStack("ZiVuriPopup_HeroRune");  // which has sounds and popups of its own
    // The exchange stores the new hero and yields the old one in a single step, also while the
    // management popup is open. A redraw of the same hero leaves the popups alone.
    if (std::exchange(beforeHeroHSN, hero->HSN) != hero->HSN && !isManaged) RunePopups::CloseRunePopup();
    m_Wheel->isSilent = isManaged;
    auto news = m_Wheel->SetShowData(hero);
    // Reading the slot resets it to 0, so one update plays its text once and later redraws stay
    // quiet.
    if (auto rune = hero->dRuneDatas->GetData(std::exchange(Last_EquipSlot, 0)))
        DrawEquipTextEffect(*rune, news == ZiVuriPopup_HeroRune_Info::News::SET);
    for (auto& page : listTabRuneMenu) page->SetPage_Event("ShowRuneSetList", 0);
}

void ZiVuriScreen_HeroInfo_Rune::HandleEventManagerCheckInvenUpdate(int, const List& listParams) {
    // Updates that carry no slot number as their first value leave the noted slot as it is.
    if (!listParams.empty() && listParams[0].Is<int>()) Last_EquipSlot = listParams[0].As<int>();
}

// What a new rune gives rises over the page, line by line.

static Routine BuffTextRoutine(Ref<Label> line, float delay) {
    co_await Seconds(delay);
    // The panel may have been cleared during the delay, and the label is then gone.
    if (!line) co_return;
    line->GetObject().SetActive(true);
    glm::vec3 start = line->GetObject().Position();
    auto show = [line, start](float time) {
        // Turns the time into the progress of one phase, held between 0 and 1. For part(0.1, 0.7)
        // a time of 0.45 gives 0.5, which is 60 of the 120 units of height.
        auto part = [=](float from, float length) { return std::clamp((time - from) / length, 0.f, 1.f); };
        line->GetObject().SetScale(glm::vec3(part(0, 0.1f)));
        line->GetObject().SetPosition(start +
                                      glm::vec3(0, 120 * part(0.1f, 0.7f) + 20 * part(0.8f, 0.2f), 0));
        // Fading overlaps the rise: at 0.8 the line stands 120 units up and is half transparent,
        // and at 1 it is 140 up and invisible.
        line->SetAlpha(1 - part(0.6f, 0.4f));
    };
    Routine rise = Animate(0, 1, line, show);
    co_await std::move(rise);
    DestroyObject(line);
}

void ZiVuriScreen_HeroInfo_Rune::DrawEquipTextEffect(const RuneData& rune, bool bSetEffect) {
    constexpr float PAUSE = 0.2f;  // seconds between two lines
    SetUI_ActiveSelf(TextEffectAniPanel, true);
    auto say = [&](const std::string& text, float size, float delay) {
        if (text.empty()) return;
        Ref<Label> line = AddChild(TextEffectPanel, m_BuffText, true);
        // Stays hidden until its routine wakes up, otherwise all the lines would stand there from
        // the start.
        line->GetObject().SetActive(false);
        line->SetText(text);
        line->SetBestFit(true, 12, size);
        StartRoutine(BuffTextRoutine(line, delay));
    };
    say(rune.runeMainEffectText, 32, 0.3f);
    say(rune.sRuneSubOptionData->EffectText, 32, 0.5f);
    float delay = 0.9f;
    for (auto& [place, option] : rune.dRuneOptionDatas->Datas) {
        say(option->EffectText, 30, delay);
        // Moves on even for an option without text, which leaves a gap in the rhythm.
        delay += PAUSE;
    }
    if (bSetEffect && rune.itemBaseData) {
        RuneSet set = RowOf<DataItem_Item_SetData>(rune.itemBaseData->excelData.setIndex);
        say("<color=#7FFFB2>" + RuneSetBonusText(set) + "</color>", 40, delay += 0.3f);
    }
    CallLater("HideFrame", delay + 1, [this] { SetUI_ActiveSelf(TextEffectAniPanel, false); });
    StartRoutine(WaitBuffText());
}

Routine ZiVuriScreen_HeroInfo_Rune::WaitBuffText() {
    if (auto screen = GetObject().FindAbove<ZiVuriScreen_HeroInfo>()) screen->OnButton_ListClose();
    // Set together with the hold, so that EndBuffText knows there is something to release.
    m_holdsInput = true;
    GameUI_Notice::EnableEmptyBG(true);
    SSSceneManager::AddWaitSceneCoroutine(Class().Name(), true);
    // The hold has a fixed length and does not wait for the last line, which can still be rising
    // afterwards.
    co_await Seconds(1.5f);
    EndBuffText();
}

void ZiVuriScreen_HeroInfo_Rune::EndBuffText() {
    // Both OnDisable and the routine end up here. The flag lets the first one through and turns
    // the second away, so each hold is released once.
    if (!std::exchange(m_holdsInput, false)) return;
    GameUI_Notice::EnableEmptyBG(false);
    SSSceneManager::RemoveWaitSceneCoroutine(Class().Name(), true);
}

// The tutorial goes on when the hero has its rune.

void ZiVuriScreen_HeroInfo_Rune::HandleEventManagerCheckHeroReached(int hsn, const List&) {
    if (hsn == CurrentHero::GetSelectHeroHSN()) StartRoutine(CheckTutorial());
}

Routine ZiVuriScreen_HeroInfo_Rune::CheckTutorial() {
    constexpr float PATIENCE = 2, A_MOMENT = 0.05f;  // seconds
    // Looks every 0.05 seconds whether the tutorial display has gone, and gives up after about 2
    // seconds without moving the tutorial on.
    for (float waited = 0; TutorialGate::IsShowTutorial(); waited += A_MOMENT) {
        if (waited > PATIENCE) co_return;
        co_await Seconds(A_MOMENT);
    }
    while (isItemUpdate || SSSceneManager::IsWaitSceneCoroutine()) co_await NextFrame();
    // Looked up only now, after the waiting, and checked because there may be no such screen
    // above.
    Ref<SSController> screen = GetObject().FindAbove<SSController>();
    if (screen && !TutorialGate::IsWaitTutorial())
        TutorialGate::CheckTutorial("ZiVuriScreen_HeroInfo/TabPage3", *screen);
}

// Touches

void ZiVuriScreen_HeroInfo_Rune::OnButton_EquipSlot(int slot) {
    // Slots count from 1 to RuneData::SLOTS, and the wheel is not asked about others. While the
    // list beside the page sells or locks, a touch here must not open a popup.
    if ((runeItemList && runeItemList->Mode() != RuneMode::EQUIP) || slot < 1 || slot > RuneData::SLOTS)
        return;
    // An ISN below 1 marks an empty slot; the details of a slot touched earlier then close.
    if (m_Wheel->Slot(slot)->ISN < 1) return RunePopups::Close(RunePopups::SLOT_INFO);
    RunePopups::Show(RunePopups::SLOT_INFO, List{slot, m_Wheel->Slot(slot)});
}

void ZiVuriScreen_HeroInfo_Rune::OnTabRuneValueChanged() {
    // CheckTutorial waits for as long as this is set.
    isItemUpdate = true;
    RunePopups::CloseRunePopup();
}

void ZiVuriScreen_HeroInfo_Rune::OnButton_Help() {
    SSSceneManager::CheckPopUp("ZiVuriPopup_RuneInfo_Ability");
}

void ZiVuriScreen_HeroInfo_Rune::OnButton_HeroRune() {
    RunePopups::OpenManagement();
}
