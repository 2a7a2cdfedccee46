/*
 * Turns a row of the tutorial table into conditions to test, a frame to show and a screen to open
 * afterwards. The caller runs CheckBeforeMethod for the row's conditions first, and hands the cell
 * number it got from "HeroItemList" to BuildFrame, where ResolveTarget puts it into the target
 * path. AimFrame and AddExceptions then complete the frame. The functions keep no state of their
 * own, but read the player's stores and CurrentHero, which OpenShortcut also changes. A missing
 * target means no frame, while a missing exception or icon only leaves a warning.
 */
#include "menus/tutorial/TutorialSteps.h"

#include "data/ResManager.h"
#include "engine/base/Format.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/ScrollView.h"
#include "engine/screen/controls/Toggle.h"
#include "engine/screen/layout/LayoutGroup.h"
#include "framework/Logging.h"
#include "framework/overlays/UILoadScene.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/heroes/info/HeroInfoTab.h"
#include "menus/shared/Cells.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "net/requests/quest/QuestCounters.h"
#include "state/account/IndicatorData.h"
#include "state/account/LobbyStore.h"
#include "state/account/ScreenChoices.h"
#include "state/hero/CurrentHero.h"
#include "state/hero/HeroStore.h"
#include "state/quest/QuestData.h"
#include "state/quest/QuestStore.h"
#include "util/hero/HeroChecks.h"
#include "util/stage/StageQueries.h"

using namespace UtilFunction;
using StepRow = DataQuest_Tutorial::Row;

namespace {

constexpr std::string_view MENU_OF_STEPS = "ZiVuriLobbyMenu";

// Empty pieces are dropped, so "a//b" gives a and b, and a comma followed by a line break does not
// yield an empty name.
std::vector<std::string> NamesIn(std::string_view text, std::string_view separators) {
    std::vector<std::string> names;
    for (size_t from = 0, to; from < text.size(); from = to + 1) {
        // After the last separator the search gives npos, which the minimum turns into the end of
        // the text; the loop then stops.
        to = std::min(text.find_first_of(separators, from), text.size());
        if (to > from) names.emplace_back(text.substr(from, to - from));
    }
    return names;
}

Color ColorOfColumn(std::string_view hex, Color otherwise) {
    // Both "#FF8800" and "0xFF8800" come down to the bare digits. A column that is empty or cannot
    // be parsed leaves the colour given as `otherwise`.
    for (std::string_view prefix : {"#", "0x"})
        if (hex.starts_with(prefix)) hex.remove_prefix(prefix.size());
    return Color::Parse("#" + std::string(hex)).value_or(otherwise);
}

bool CanBePressed(const Ref<Object>& object) {
    Ref<Selectable> part = object ? object->Get<Selectable>() : nullptr;
    // An object without a Selectable counts as one that can be pressed; a null object does not.
    return object && (!part || part->CanBeUsed());
}

/// One that is shown goes first: a list keeps a hidden template with the names of its cells.
Ref<Object> FindShownFirst(Object& start, std::string_view name) {
    Ref<Object> shown = start.Find(name, Object::ACTIVE);
    return shown ? shown : start.Find(name);
}

Ref<Object> BaseOfPath(const std::string& name, Object& scene) {
    constexpr char RUNE_SLOT[] = "Button_SlotRuneCard_";
    // The top bar lies outside the scene, so its path starts from the menu's own canvas.
    if (Ref<Object> menu = SSSceneManager::GetMenu(); menu && name == MENU_OF_STEPS)
        return menu->Find("Canvas_GameMenu");
    // The number in the row is not binding: any name with this prefix means the first active slot.
    // For "Button_SlotRuneCard_3" with slot 1 hidden and slot 2 shown, slot 2 is taken. If none is
    // active, the name is searched as written.
    for (int slot = 1; name.starts_with(RUNE_SLOT) && slot <= RuneData::SLOTS; ++slot)
        if (Ref<Object> found = scene.Find(RUNE_SLOT + std::to_string(slot), Object::ACTIVE)) return found;
    return FindShownFirst(scene, name);
}

// Follows the path name by name, each searched below the object found before it. The order it
// returns pairs the target with itself for the top bar, and with the base of the path for a scene.
std::optional<TutorialItemOrder> ResolveTarget(const StepRow& row, Object& scene, int heroCell) {
    enum { LAST_MAY_BE_HIDDEN = 1, ALL_MAY_BE_HIDDEN };
    // The path must hold at least one name, or at(0) throws. BuildFrame comes here only when the
    // column is not empty.
    std::vector<std::string> path = NamesIn(row.target, "/");
    Ref<Object> base = BaseOfPath(path.at(0), scene), target = base;
    if (!base) {
        LogError(
            Format("*** Error updateTutorial() #1, sceneName={0}, ld_index={1}, ld_frame=0, targetName = {2}",
                   row.sceneName, row.tm_index, path[0]));
        return {};
    }

    // A path of several names starts out strict whatever target_Active says, and the loop relaxes
    // it. A lone name never enters the loop, so it is relaxed here by any value from 1 up.
    bool isCheckActive = path.size() > 1 || row.target_Active < 1, isFound = true;
    for (size_t i = 1; i < path.size() && isFound; ++i) {
        std::string name =
            path[i] == "HeroItem_000" && heroCell >= 1 ? Cells::Name("HeroItem", heroCell) : path[i];
        bool isOfQuest = row.sceneName == "ZiVuriScreen_MainQuest" &&
                         (name == "ShortcutButton" || name == "RecieveButton");
        // Once relaxed, the search stays so for the rest of the path. With target_Active 1 and the
        // path A/B/C, B must be active and only C, at i = 2, may be hidden; with 2, this holds
        // from B on.
        if (isOfQuest || row.target_Active == ALL_MAY_BE_HIDDEN ||
            (row.target_Active == LAST_MAY_BE_HIDDEN && i + 1 == path.size()))
            isCheckActive = false;
        Ref<Object> next = isCheckActive ? target->Find(name, Object::ACTIVE) : FindShownFirst(*target, name);
        isFound = static_cast<bool>(next);
        // On a failure the target stays at the last object found, so the log names the place where
        // the path broke off.
        if (next) target = next;
    }
    // A relaxed search forgives hidden parents, not a target that is itself switched off: that one
    // is still refused.
    bool isActive = isCheckActive ? target->ActiveInScene() : target->ActiveSelf();
    if (isFound && isActive) return TutorialItemOrder(target, TutorialSteps::IsOfMenu(row) ? target : base);
    LogError(
        Format("*** Error updateTutorial() #2 Disable Target, ldIndex={0}, sceneName={1}, ld_index={0}, "
               "findTrans={2}, isCheckActive={3}, checkActive={4}, isTargetActive={5}",
               row.tm_index, row.sceneName, target->Name(), isCheckActive, isActive, isFound));
    return {};
}

// Needs a frame whose targetItem is already set, since it dereferences the target at once.
void AimFrame(frameClass& frame, const StepRow& row) {
    constexpr float OUTLINE_WIDTH = 3;
    Object& target = *frame.Target();
    frame.DetectClicks();
    if (!target.FindIn<Selectable>())
        LogWarning("*** Warning, name=UITutorial, updateTutorial(), targetObject=" + target.Name());
    if (auto list = target.FindAbove<ScrollView>(); list && list->IsEnabled()) {
        frame.detectUIScrollRect = list;
        if (auto layout = list->Content()->Get<LayoutGroup>(); layout && layout->IsEnabled())
            frame.detectUIScrollLayout = layout;
    }
    // The direction Center stands for no arrow, and turns both arrow flags off.
    frame.useArrow = frame.arrow_UIFX = frame.arrow_pointDirection != arrow_pointing_direction::Center;
    frame.target_outline = !row.outlineColor.empty();
    frame.outlineColor = ColorOfColumn(row.outlineColor, frame.outlineColor);
    frame.outlineThickness = OUTLINE_WIDTH;
    if (row.iconSprite.empty()) return;
    frame.iconSprite = ResManager::GetResSprite(row.iconSprite);
    // A sprite that cannot be loaded turns the icon off, and the step still shows.
    frame.useIcon = static_cast<bool>(frame.iconSprite);
    if (!frame.useIcon)
        LogWarning("*** Warning, name=UITutorial, updateTutorial(), iconSprite=" + row.iconSprite);
}

void AddExceptions(frameClass& frame, const StepRow& row, Object& scene) {
    // The place goes up for names that were not found too, so the warning gives the position in
    // the list as split.
    for (int place = 0; const std::string& name : NamesIn(row.exceptionsList, ",\r\n")) {
        if (Ref<Object> found = scene.Find(name, Object::ACTIVE))
            frame.exceptionsList.emplace_back(found, found);
        else
            LogWarning(Format(
                "*** Error UITutorial::updateTutorial ld_index={0}, exceptionsList={1}, n2={2}, arrList2={3}",
                row.tm_index, row.exceptionsList, place, name));
        ++place;
    }
}

// The highest HSN counts as the newest: of two heroes of the kind with HSN 12 and 40, the second
// is taken. Null when the player has none.
Ptr<HeroData> NewestHeroOfKind(int heroID) {
    Ptr<HeroData> newest;
    for (auto& [hsn, hero] : UserData::dHeroDatas->Datas)
        if (hero->HeroID == heroID && (!newest || hsn > newest->HSN)) newest = hero;
    return newest;
}

}  // namespace

// Most conditions answer 0 or -1. "WaitTime" and "CheckName" hand back nValue, which the caller
// waits out in seconds, and "HeroItemList" a cell number. An unknown method fails with a warning,
// so its step does not start.
int TutorialSteps::CheckBeforeMethod(const Method& methodData, Object& scene) {
    constexpr int FAILS = -1;
    const auto& [method, nValue, sValue] = methodData;
    auto when = [](bool holds) { return holds ? 0 : FAILS; };
    const Ptr<HeroShowData>& hero = CurrentHero::selectHero();
    if (method == "HeroCount") return when(static_cast<int>(UserData::dHeroDatas->Datas.Count()) >= nValue);
    // Here nValue names the kind of deed and is no number to reach: a single one is enough.
    if (method == "QuestCount") {  // of deeds of that kind, ever
        auto deeds =
            UserData::dOnceQuestValueDatas->GetData(NetworkManager::GetQuestValueKey(nValue, 0, 0, 0, 0));
        return when(deeds && deeds->Count > 0);
    }
    if (method == "MailCount") return when(UserData::sIndicatorData->MailCount >= nValue);
    if (method == "StageClear") return when(IsStageCleared(nValue));
    if (method == "RuneEquip") {
        Ptr<RuneData> rune = hero ? hero->dRuneDatas->GetData(nValue) : nullptr;
        return when(rune && rune->ISN > 0);
    }
    if (method == "HeroItemList") {
        Ref<HeroItemList> list = scene.FindIn<HeroItemList>();
        return list && nValue > 0 ? list->FindTutorialHeroSeqNo(nValue) : FAILS;
    }
    // A value of 0 holds without a wait, and a negative one reads as a failed condition.
    if (method == "WaitTime") return nValue;
    if (method == "CheckName")
        return !sValue.empty() && CanBePressed(scene.Find(sValue, Object::ACTIVE)) ? nValue : FAILS;
    if (method == "FindHeroLatent") return when(FindHeroLatent() != nullptr);
    if (method == "CheckHeroLatent") return when(hero && CheckHeroLatent(*hero));
    LogWarning("***Warning CheckBeforeMethod method=" + method);
    return FAILS;
}

bool TutorialSteps::IsOfMenu(const StepRow& row) {
    // Without a slash find gives npos, and substr then takes the whole target.
    return row.target.substr(0, row.target.find('/')) == MENU_OF_STEPS;
}

// A row with a target makes a frame that highlights it; one without carries a story, a reward or a
// popup instead. Text, colours and exceptions apply to both kinds.
Ptr<frameClass> TutorialSteps::BuildFrame(const StepRow& row, Object& scene, int heroCell) {
    auto frame = New<frameClass>();
    frame->frameName = Format("Frame_{0}_0", row.tm_index);
    frame->arrow_pointDirection = PointingDirectionOf(row.arrowDirection);
    frame->doHighlight = !row.target.empty();
    if (frame->doHighlight) {
        frame->targetItem = ResolveTarget(row, scene, heroCell);
        // Must come before AimFrame, which cannot work without a target.
        if (!frame->targetItem) return {};
        AimFrame(*frame, row);
    } else {
        frame->story_Index = row.story_Index;
        frame->reward_Item = row.reward_Item;
        frame->popup_Story = row.popup_Story;
    }
    AddExceptions(*frame, row, scene);
    frame->useText = !row.text_Description.empty();
    frame->text_Description = row.text_Description;
    frame->text_Image = row.text_Image;
    frame->text_NameID = row.text_NameID;
    frame->text_IsArrow = row.text_Arrow != 0;
    // An empty text_Direction lets the text follow the direction of the arrow.
    frame->text_pointDirection =
        PointingDirectionOf(row.text_Direction.empty() ? row.arrowDirection : row.text_Direction);
    frame->backColor = ColorOfColumn(row.backColor, frame->backColor);
    return frame;
}

// Knows just two screens. For another one, or when no fitting hero is found, it answers false, and
// the caller then checks the present scene for its next step.
bool TutorialSteps::OpenShortcut(const Method& shortcutData) {
    const std::string& screen = shortcutData.method;
    bool isInfo = screen == "ZiVuriScreen_HeroInfo", isLatent = screen == "ZiVuriScreen_HeroLatent";
    Ptr<HeroData> hero = isInfo     ? NewestHeroOfKind(shortcutData.nValue)
                         : isLatent ? FindHeroLatent()
                                    : nullptr;
    if (!hero) return false;
    // The choice has to come before AddScreen, because the latent screen is given
    // CurrentHero::selectHero() as its parameter.
    CurrentHero::Choose(hero);
    UILoadScene::ShowWaiter(screen);
    // The tab is set before the info screen is added, which gets no parameter of its own.
    if (isInfo) ScreenChoices::selectHeroInfoTab = HeroInfoTab::ABILITY;
    SSSceneManager::AddScreen(screen, isInfo ? Value() : Value(List{CurrentHero::selectHero()}));
    return true;
}
