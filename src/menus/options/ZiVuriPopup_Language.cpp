/*
 * Runs the popup in which the player picks a language and, where several fonts are installed, a
 * font, and also a separate strip of toggles that stores the language of the device. The opener's
 * values come in through OnSet, Draw shows the tab and the fonts of sLanguage, and a press on
 * another tab changes sLanguage and asks for a redraw. The popup stores and reports nothing before
 * OnButtonOk, which writes the font, hands the language to the callback and closes. Tabs and
 * languages are tied together only by their place in LANGUAGE_TABS.
 */
#include <ranges>

#include "data/ResManagerMessage.h"
#include "engine/draw/text/Fonts.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Toggle.h"
#include "framework/Logging.h"
#include "framework/elements/UiElements.h"
#include "framework/settings/PlayerPrefManager.h"
#include "framework/settings/Region.h"
#include "framework/values/Callback.h"
#include "menus/options/OptionPage.h"
#include "net/Tuning.h"
#include "net/requests/account/AccountRequests.h"
#include "state/account/AccountStore.h"
#include "state/account/OptionData.h"
#include "ui/choices/DropDownList.h"

using namespace UtilFunction;

namespace {

using SystemLanguage::English, SystemLanguage::Japanese, SystemLanguage::Korean,
    SystemLanguage::ChineseTraditional, SystemLanguage::ChineseSimplified;
// The place of a language here is also the number of its toggle in listToggleMenu, so the toggles
// must be laid out in this order: tab 2 is Korean.
constexpr int LANGUAGE_TABS[] = {English, Japanese, Korean, ChineseTraditional, ChineseSimplified};

// A language that has no tab falls back to tab 0, English.
int TabOfLanguage(int language) {
    auto tab = std::ranges::find(LANGUAGE_TABS, language);
    return tab == std::end(LANGUAGE_TABS) ? 0 : static_cast<int>(tab - LANGUAGE_TABS);
}

// Korean is decided first, so being able to select a server does not open it outside "kr" and
// "gl". In "jp" without that ability, English and Japanese remain.
bool IsLanguageOffered(int language, const std::string& region) {
    if (language == Korean) return region == "kr" || region == "gl";
    return language == English || isRegion_SelectServer() || (language == Japanese && region == "jp");
}

/// Those that stand before the others.
std::vector<int> FirstLanguagesOf(const std::string& region) {
    if (region == "kr") return {Korean};
    if (region == "jp") return {Japanese, English, ChineseTraditional, ChineseSimplified};
    if (region == "tw") return {ChineseTraditional, ChineseSimplified};
    return {};
}

// Keeps the order of the list, which matters because the first installed name serves as the
// default font. Names are not trimmed, so a blank after a comma is looked up as part of the name.
std::vector<std::string> InstalledFonts(const std::string& list) {
    std::vector<std::string> names;
    for (auto piece : list | std::views::split(','))
        if (std::string name(piece.begin(), piece.end()); Fonts::Has(name)) names.push_back(name);
    return names;
}

}  // namespace

/// Lets the player choose a language, and for some a font. It is opened with `List{language,
/// CallbackValue<int>}`; what becomes of the language is the opener's affair.
class ZiVuriPopup_Language : public MenuScene {
public:
    void OnCreate() override;
    void OnSet(const Value& data) override;

protected:
    // Once Draw has narrowed isOffered, true means that setting is not null and that there are at
    // least two names; OnButtonOk relies on both.
    struct FontChoice {
        PlayerPrefManager::TextSetting* setting = nullptr;  // null: that language has none
        std::vector<std::string> names;
        bool isOffered = false;
    };
    FontChoice FontsOf(int language) const;

    void Draw() override;
    void OnTabValueChanged(int tab);
    void OnButtonOk();

    Ref<Choice> listToggleMenu;
    Ref<Object> m_TestFontPanel;
    Ref<DropDownList> dropDownList;
    std::string listFonts_Japanese, listFonts_Taiwanese, listFonts_English,
        listFonts_Korean;  // with commas between

private:
    // The language of the open tab, which becomes the player's choice only with OnButtonOk.
    int sLanguage = English;
    FontChoice m_fonts;
    Ptr<CallbackValue<int>> m_CallbackHandler;
};

COMPONENT(ZiVuriPopup_Language, MenuScene)
FIELDS(listToggleMenu, m_TestFontPanel, dropDownList, listFonts_Japanese, listFonts_Taiwanese,
       listFonts_English, listFonts_Korean)
HANDLERS(OnTabValueChanged, OnButtonOk)
NEEDS(listToggleMenu, dropDownList);

void ZiVuriPopup_Language::OnCreate() {
    MenuScene::OnCreate();
    std::string region = Region_Server();
    bool showsAll = IsDebugLog() || ServerType() == "DQ";
    auto tabOf = [this](int language) -> Object& {
        return listToggleMenu->Toggles().at(TabOfLanguage(language))->GetObject();
    };
    for (int language : LANGUAGE_TABS) {
        // Tabs on offer are left as they are. The others are hidden or, with showsAll, kept
        // visible with grey labels.
        if (IsLanguageOffered(language, region)) continue;
        tabOf(language).SetActive(showsAll);
        for (auto& text : tabOf(language).FindAllIn<Label>()) text->SetColor(*Color::Parse("#808080"));
    }
    int place = 0;
    // This moves the tabs on the screen, while tabOf goes on looking them up by LANGUAGE_TABS, so
    // the order of Toggles() must not follow. In "jp" Japanese gets place 0 and English 1.
    for (int language : FirstLanguagesOf(region)) tabOf(language).SetSiblingPlace(place++);
}

void ZiVuriPopup_Language::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    sLanguage = Param(data, 0, English);
    m_CallbackHandler = Param(data, 1, Ptr<CallbackValue<int>>());
}

// ChineseSimplified ends in the default case: no setting, no names and nothing offered.
ZiVuriPopup_Language::FontChoice ZiVuriPopup_Language::FontsOf(int language) const {
    using namespace PlayerPrefManager;
    switch (language) {
        case English:
            return {&Setting_EnglishFont, InstalledFonts(listFonts_English),
                    Tuning("c_font_englishfont") > 0};
        case Japanese:
            return {&Setting_JapaneseFont, InstalledFonts(listFonts_Japanese),
                    Tuning("c_font_japanesefont") > 0};
        case Korean:
            return {&Setting_KoreanFont, InstalledFonts(listFonts_Korean), Tuning("c_font_koreanfont") > 0};
        case ChineseTraditional:
            return {&Setting_TaiwaneseFont, InstalledFonts(listFonts_Taiwanese),
                    Tuning("c_font_taiwanesefont") > 0 && isRegion_SelectServer()};
        default:
            return {};
    }
}

void ZiVuriPopup_Language::Draw() {
    listToggleMenu->Show(TabOfLanguage(sLanguage));
    m_fonts = FontsOf(sLanguage);
    // A single installed font leaves nothing to choose, so the panel stays hidden for it as well.
    m_fonts.isOffered = m_fonts.isOffered && m_fonts.names.size() > 1;
    SetUI_ActiveSelf(m_TestFontPanel, m_fonts.isOffered);
    // Past this point setting is not null, which the lookup of the stored font needs.
    if (!m_fonts.isOffered) return;

    dropDownList->Items.clear();
    for (const std::string& name : m_fonts.names) dropDownList->Items.push_back(New<DropDownListItem>(name));
    dropDownList->RebuildPanel();
    auto stored = std::ranges::find(m_fonts.names, m_fonts.setting->Get());
    // A stored font that is empty or no longer installed selects the first entry.
    dropDownList->SetItemIndex(
        stored == m_fonts.names.end() ? 0 : static_cast<int>(stored - m_fonts.names.begin()));
}

void ZiVuriPopup_Language::OnTabValueChanged(int tab) {
    sLanguage = LANGUAGE_TABS[tab];
    Redraw();
}

void ZiVuriPopup_Language::OnButtonOk() {
    if (CheckSceneWaitKey()) return;
    // Without an offer the drop-down may still hold the fonts of another tab, so it must not be
    // read.
    if (m_fonts.isOffered) {
        // With nothing stored the first font is in use already.
        std::string before = m_fonts.setting->Get().empty() ? m_fonts.names.front() : m_fonts.setting->Get();
        std::string selectDropFont = dropDownList->SelectedItem()->Caption();
        *m_fonts.setting = selectDropFont;
        // A new font matters at once only for the language in use. For another language it is
        // stored without offering a restart.
        if (selectDropFont != before && sLanguage == UserData::sOptionData->Language)
            NetworkManager::OfferRestart();
    }
    if (m_CallbackHandler) m_CallbackHandler->call(sLanguage);
    Close();
}

/// A strip of toggles, each named after a language, which changes that of the device without the server.
class UISettingLanguage : public Choice {
public:
    void OnCreate() override {
        Choice::OnCreate();
        // What is stored is the name of the toggle's object, so renaming such an object breaks the
        // match with settings stored earlier.
        choose.Add(Safe([this](int index) {
            PlayerPrefManager::Setting_Language = m_toggles[index]->GetObject().Name();
        }));
    }
    void OnEnable() override {
        auto isStored = [](const Ref<Toggle>& toggle) {
            return PlayerPrefManager::Setting_Language == toggle->GetObject().Name();
        };
        Show(0);
        Show(static_cast<int>(std::ranges::find_if(m_toggles, isStored) - m_toggles.begin()));
    }
};
COMPONENT(UISettingLanguage, Choice);
