#include "framework/elements/LanguageFonts.h"

#include <set>

#include "data/ResManagerMessage.h"
#include "data/main/DataMain_Config.h"
#include "data/message/MessageTable.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/base/Static.h"
#include "engine/base/Utf.h"
#include "engine/draw/text/Fonts.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/ScrollView.h"
#include "framework/Logging.h"
#include "framework/elements/Hierarchy.h"
#include "framework/elements/UiElements.h"
#include "framework/settings/PlayerPrefManager.h"
#include "framework/settings/Region.h"

namespace {

/// The font that the player has chosen for the display language; empty when none.
std::string ChosenFont() {
    std::string language = PlayerPrefManager::Setting_Language;
    if (language == "Japanese" && DataMain_Config::GetConfigValue("c_font_japanesefont") >= 1)
        return PlayerPrefManager::Setting_JapaneseFont;
    if (language == "ChineseTraditional") return PlayerPrefManager::Setting_TaiwaneseFont;
    if (language == "English") return PlayerPrefManager::Setting_EnglishFont;
    if (language == "Korean") return PlayerPrefManager::Setting_KoreanFont;
    return {};
}

/// The font of the display language. Empty, with a line in the log, when it is not installed.
std::string LanguageFont() {
    std::string font = ResManagerMessage::GetMsg("UI_LanguageFont");
    if (!font.starts_with("UI_LanguageFont"))  // a missing text shows its key
        for (const std::string& name : {ChosenFont(), font})
            if (Fonts::Has(name)) return name;
    UtilFunction::LogWarning("*** Error ChangeTextFont fontName=" + font);
    return {};
}

Static<std::set<std::string>> s_given;  // fonts that texts have got here, in this language or an earlier one

/// Whether a text has that font only because nobody chose one for it. A font that was chosen stays.
bool IsDefaultFont(const std::string& font) {
    return font.empty() || font == TextStyle().font || font.starts_with("NanumGothic") ||
           font == "Droid Sans Fallback" || s_given->contains(font);
}

/// What the tables make of the space between its lines. Scenes are made for the default font.
float SpacingOf(const std::string& font) {
    if (font == TextStyle().font) return 1;
    float factor = static_cast<float>(DataMain_Config::GetConfigValue(Format("c_fontline_{0}", font)));
    return factor > 0 ? factor : 1;
}

void SetFont(Object& object, const std::string& font) {
    s_given->insert(font);
    for (auto& text : object.FindAllIn<Label>()) {
        TextStyle style = text->Style();
        if (style.font == font || !IsDefaultFont(style.font)) continue;
        style.lineSpacing *= SpacingOf(font) / SpacingOf(style.font);
        style.font = font;
        text->SetStyle(style);
    }
}

/// The first object of the names that a title in that language may have.
Ref<Object> FindTitle(const Element& parents, std::string_view objName, std::string_view language) {
    std::vector<std::string> stems{std::string(objName)};
    std::string upper = Upper(language);
    std::string endings[] = {std::string(language), upper.substr(0, 1) + language[1], upper};
    if (objName.empty()) stems = {"Title", "TitleText", "Titletext"};
    for (auto& stem : stems)
        for (auto& ending : endings)
            if (Ref<Object> found = UtilFunction::FindChildByName(parents, stem + "_" + ending)) return found;
    return {};
}

/// Lays out the message like that text, at the text's full size.
TextLayout LayOut(const Label& text, std::string_view message) {
    TextStyle style = text.Style();
    style.bestFit = false;
    float width = text.GetObject().Size().x;
    return TextLayout(message, style, {width > 0 ? width : -1, -1}, 1);
}

}  // namespace

namespace UtilFunction {

void ChangeTextFont(const Element& currentObj) {
    if (!currentObj || !MessageData_StringTable::Instance()) return;
    const std::string& name = currentObj->Name();
    bool isChat = name == "ZiVuriPopup_Chatting" || name == "SlotChatCard" || name == "UIChatMsg";
    if (isChat && Region_Server() != "jp") return;

    std::string font = LanguageFont();
    if (!font.empty()) SetFont(*currentObj, font);
    int step = ToInt(DataMain_Config::GetConfigValue("c_scroll_sensitivity"));
    if (step < 1) return;
    for (auto& view : currentObj->FindAllIn<ScrollView>()) view->SetWheelStep(static_cast<float>(step));
}

void SetTitleLanguage(const Element& parents, int nLanguage, std::string_view objName) {
    constexpr int JAPANESE = 22, KOREAN = 23, CHINESE_SIMPLIFIED = 40, CHINESE_TRADITIONAL = 41;
    Ref<Object> gl = FindTitle(parents, objName, "gl");
    if (!gl && objName.empty()) gl = FindTitle(parents, objName, "en");
    Ref<Object> kr = FindTitle(parents, objName, "kr"), jp = FindTitle(parents, objName, "jp");
    Ref<Object> tw = FindTitle(parents, objName, "tw"), cn = FindTitle(parents, objName, "cn");
    for (auto& title : {gl, kr, jp, tw, cn}) SetUI_ActiveSelf(title, false);

    Ref<Object> shown;
    if (nLanguage == JAPANESE) shown = jp;
    if (nLanguage == KOREAN) shown = kr;
    if (nLanguage == CHINESE_SIMPLIFIED) shown = cn;
    if (nLanguage == CHINESE_TRADITIONAL) shown = tw;
    if (!shown) shown = gl;
    std::string region = Region_Server();
    if (!shown) shown = region == "kr" ? kr : region == "jp" ? jp : region == "tw" ? tw : Ref<Object>();
    SetUI_ActiveSelf(shown, true);
}

int TextMaxLineCount(const Ref<Label>& text) {
    if (!text) return 1;
    float lines = text->GetObject().Size().y / LayOut(*text, "A").Size().y;
    return std::max(1, static_cast<int>(lines + 0.01f));
}
int StringLineCount_FixedWidth(const Ref<Label>& text, std::string_view message) {
    return text ? LayOut(*text, message).LineCount() : 1;
}
float StringWidth(const Ref<Label>& text, std::string_view lString) {
    return text ? text->Measure(lString).x : 0;
}

Routine SetPreferredTextWidth(Ref<Label> text, std::string sDesc) {
    if (!GetUI_ActiveInHierarchy(text)) co_return;
    text->SetText(sDesc);
    co_await EndOfFrame();
    co_await EndOfFrame();
    if (!text) co_return;
    constexpr float ROOM = 5;
    float width = text->PreferredWidth();
    text->GetObject().SetSize({width > 0 ? width + ROOM : 0, text->GetObject().Size().y});
}

}  // namespace UtilFunction
