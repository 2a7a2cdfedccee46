#include "framework/scenes/InputShields.h"

#include "engine/base/Format.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/Canvas.h"
#include "engine/screen/Image.h"
#include "engine/screen/controls/Button.h"
#include "framework/scenes/BackKey.h"
#include "framework/scenes/SceneLayers.h"
#include "framework/scenes/SceneStacks.h"
#include "framework/scenes/SceneStore.h"

namespace {

constexpr Color INVISIBLE{0, 0, 0, 0};

/// These popups darken the screen themselves, or not at all.
constexpr std::string_view WITHOUT_SHADE[] = {
    "ZiVuriPopup_BattleResult",      "ZiVuriPopup_ClearStageMission", "ZiVuriPopup_Rune_ItemList",
    "ZiVuriPopup_Rune_SlotInfo",     "ZiVuriPopup_Rune_ItemInfo",     "ZiVuriPopup_Skill_RangeMap",
    "ZiVuriPopup_DungeonShortCut",   "ZiVuriPopup_HeroExpansionMenu", "ZiVuriPopup_IngameTutorial",
    "ZiVuriPopup_IngameTutorial_New"};

bool IsOn(const Ref<Object>& shield) {
    return shield && shield->ActiveSelf();
}
void SetOn(const Ref<Object>& shield, bool isOn) {
    if (shield) shield->SetActive(isOn);
}
void SetLevel(const Ref<Object>& shield, int level) {
    if (!shield) return;
    shield->SetName(Format("Shield_{0:D2}", level));
    shield->GetOrAdd<Canvas>()->SetOrder(SceneLayers::DEPTH_DISTANCE * (level + 1));
}

}  // namespace

Ref<Object> InputShields::CreateShield(int level) {
    if (!m_Shields) m_Shields = Object::Make("Shields", &GetObject());
    Ref<Object> shield = Templates::Make("uGUIShield", m_Shields);
    if (!shield) return {};
    SetLevel(shield, level);
    SetShieldColor(shield, INVISIBLE);
    Ref<Button> button = shield->FindIn<Button>();
    if (button && level < MOTION) button->click.Add(Manager().backKey.Get(), &BackKey::OnButtonShield);
    return shield;
}

int InputShields::ShieldOn(int popups, const std::string& sceneName) {
    int level = FindFree(popups);
    if (level < 0 && m_ListShield.size() >= MOTION) {
        BringDown();
        level = FindFree(popups);
    }
    if (level < 0) {
        level = static_cast<int>(m_ListShield.size());
        m_ListShield.push_back(CreateShield(level));
    }
    TakeOver(level);
    Ref<Object> shield = m_ListShield[static_cast<size_t>(level)];
    if (!IsOn(shield)) SetShieldColor(shield, INVISIBLE);
    SetOn(shield, true);
    m_DictShieldPopup.Set(sceneName, {level});
    return level;
}

/// Above that level there are only shields of popups that have closed, and some may still be seen. They must
/// not lie over the popup that opens; one of them darkens what is below it.
void InputShields::TakeOver(int level) {
    for (int above = level + 1; above < static_cast<int>(m_ListShield.size()); ++above) {
        if (!IsOn(m_ListShield[static_cast<size_t>(above)])) continue;
        if (!IsOn(m_ListShield[static_cast<size_t>(level)])) Exchange(level, above);
        SetOn(m_ListShield[static_cast<size_t>(above)], false);
    }
}

void InputShields::Shade(const std::string& sceneName) {
    Place* place = m_DictShieldPopup.Find(sceneName);
    if (!place || !place->isOn || place->hasColor) return;
    bool isShade =
        std::find(std::begin(WITHOUT_SHADE), std::end(WITHOUT_SHADE), sceneName) == std::end(WITHOUT_SHADE);
    ShieldColor(sceneName, isShade ? Manager().m_PopupShieldColor : INVISIBLE);
}

/// The lowest level above all shields that are in use; -1 when a new one must be made.
int InputShields::FindFree(int popups) {
    int found = -1;
    if (popups >= static_cast<int>(m_ListShield.size())) return found;
    for (int level = static_cast<int>(m_ListShield.size()) - 1; level >= 0; --level) {
        if (IsShieldActive(level) || IsReserved(level)) break;
        found = level;
    }
    return found;
}

/// Every popup opens above all others, so popups that replace each other climb. This brings those that are
/// open down to the lowest levels.
void InputShields::BringDown() {
    int lowest = 0;
    for (const std::string& popup : Manager().stacks->PopUps()) {
        const Place* place = m_DictShieldPopup.Find(popup);
        Ref<Object> root = Manager().store->GetRoot(popup);
        if (!place || !root) continue;
        Exchange(place->level, lowest++);
        SceneLayers::SetLayer(*root, static_cast<float>(lowest));
    }
}

void InputShields::Exchange(int a, int b) {
    std::swap(m_ListShield[static_cast<size_t>(a)], m_ListShield[static_cast<size_t>(b)]);
    for (int level : {a, b}) SetLevel(m_ListShield[static_cast<size_t>(level)], level);
    for (auto& [popup, place] : m_DictShieldPopup)
        if (place.level == a || place.level == b) place.level = place.level == a ? b : a;
}

/// Whether it belongs to an open popup, which may have switched it off for a while.
bool InputShields::IsReserved(int level) const {
    const SceneStacks::Stack& open = Manager().stacks->PopUps();
    return std::any_of(m_DictShieldPopup.begin(), m_DictShieldPopup.end(), [&](auto& entry) {
        return entry.second.level == level && SceneStacks::Has(open, entry.first);
    });
}

void InputShields::ShieldOn(const std::string& sceneName) {
    Place* place = m_DictShieldPopup.Find(sceneName);
    // Nobody would take away the shield of a popup that has closed meanwhile.
    if (!place || !SceneStacks::Has(Manager().stacks->PopUps(), sceneName)) return;
    place->isOn = true;
    SetOn(m_ListShield[static_cast<size_t>(place->level)], true);
}

void InputShields::ShieldOff(const std::string& sceneName) {
    Place* place = m_DictShieldPopup.Find(sceneName);
    if (!place) return;
    place->isOn = false;
    StartRoutine(TakeOff(m_ListShield[static_cast<size_t>(place->level)]));
}

/// It is seen for two frames more: otherwise the screen would flash when another popup follows. Its level may
/// be another one by then.
Routine InputShields::TakeOff(Ref<Object> shield) {
    for (int frame = 0; frame < 2; ++frame) co_await EndOfFrame();
    while (StaysDark()) co_await EndOfFrame();
    auto level = std::find(m_ListShield.begin(), m_ListShield.end(), shield) - m_ListShield.begin();
    if (!IsShieldActive(static_cast<int>(level))) SetOn(shield, false);
}

void InputShields::StayDarkWhile(std::function<bool()> isSo) {
    m_staysDark = std::move(isSo);
}

void InputShields::ShieldColor(const std::string& sceneName, const Color& color) {
    Place* place = m_DictShieldPopup.Find(sceneName);
    if (!place || !place->isOn) return;
    place->hasColor = true;
    SetShieldColor(m_ListShield[static_cast<size_t>(place->level)], color);
}

bool InputShields::IsShieldActive(int level) const {
    return std::any_of(m_DictShieldPopup.begin(), m_DictShieldPopup.end(),
                       [&](auto& entry) { return entry.second.isOn && entry.second.level == level; });
}

void InputShields::AllShieldsOff() {
    for (auto& shield : m_ListShield) SetOn(shield, false);
    m_DictShieldPopup.Clear();
}

void InputShields::ShowEmptyShield() {
    if (!m_ShieldEmpty) m_ShieldEmpty = CreateShield(MOTION);
    SetOn(m_ShieldEmpty, true);
    ++m_ShieldEmptyCount;
}

void InputShields::HideEmptyShield() {
    if (m_ShieldEmptyCount > 0 && --m_ShieldEmptyCount == 0) SetOn(m_ShieldEmpty, false);
}

void InputShields::SetShieldColor(Ref<Object> shield, const Color& color) {
    Ref<Image> image = shield ? shield->FindIn<Image>() : Ref<Image>();
    if (image) image->SetColor(color);
}
