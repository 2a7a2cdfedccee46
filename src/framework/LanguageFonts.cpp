/*
 * Fits texts and titles to the display language, and measures text for layouts. The font is the
 * player's own choice if there is one, else the one that the language's messages name; it replaces
 * only fonts that templates come with. Titles exist as one object for each language, of which a
 * single one is shown. `AddChild` calls the font change for each copy it makes, so that has to be
 * harmless when repeated.
 */
#include "framework/LanguageFonts.h"

#include "data/ResManagerMessage.h"
#include "data/main/DataMain_Config.h"
#include "engine/base/Format.h"
#include "engine/base/Utf.h"
#include "engine/screen/Label.h"
#include "engine/screen/ScrollView.h"
#include "framework/Hierarchy.h"
#include "framework/Logging.h"
#include "framework/PlayerPrefManager.h"
#include "framework/Region.h"
#include "framework/UiElements.h"

namespace {

/// What the player chose for the display language; empty when nothing.
std::string ChosenFont() {
    std::string language = PlayerPrefManager::Setting_Language;
    // With the config value below 1 no later line matches Japanese either, so the choice counts as
    // empty and the message decides.
    if (language == "Japanese" && DataMain_Config::GetConfigValue("c_font_japanesefont") >= 1)
        return PlayerPrefManager::Setting_JapaneseFont;
    if (language == "ChineseTraditional") return PlayerPrefManager::Setting_TaiwaneseFont;
    if (language == "English") return PlayerPrefManager::Setting_EnglishFont;
    if (language == "Korean") return PlayerPrefManager::Setting_KoreanFont;
    return {};
}

std::string LanguageFont() {
    std::string chosen = ChosenFont();
    if (!chosen.empty()) return chosen;
    std::string font = ResManagerMessage::GetMsg("UI_LanguageFont");
    return font.starts_with("UI_LanguageFont") ? "" : font;  // a missing text shows its key
}

/// Fonts that templates are made with. A text with any other one keeps it.
bool IsDefaultFont(const std::string& font) {
    return font.empty() || font == TextStyle().font || font.starts_with("NanumGothic") ||
           font == "Droid Sans Fallback";
}

/// The first object of the names that a title in that language may have.
Ref<Object> FindTitle(const Ref<Object>& parents, std::string_view objName, std::string_view language) {
    std::vector<std::string> stems{std::string(objName)};
    std::string upper = Upper(language);
    // Three spellings, for "gl": "gl", "Gl" and "GL". The language must have at least two letters.
    std::string endings[] = {std::string(language), upper.substr(0, 1) + language[1], upper};
    if (objName.empty()) stems = {"Title", "TitleText", "Titletext"};
    // Tries all spellings of one stem before the next: "Title_gl", "Title_Gl", "Title_GL", then
    // "TitleText_gl".
    for (auto& stem : stems)
        for (auto& ending : endings)
            if (Ref<Object> found = UtilFunction::FindChildByName(parents, stem + "_" + ending)) return found;
    return {};
}

}  // namespace

namespace UtilFunction {

void ChangeTextFont(const Ref<Object>& currentObj) {
    if (!currentObj) return;
    const std::string& name = currentObj->Name();
    bool isChat = name == "ZiVuriPopup_Chatting" || name == "SlotChatCard" || name == "UIChatMsg";
    // Chat objects keep their font, except on the "jp" server.
    if (isChat && Region_Server() != "jp") return;

    std::string font = LanguageFont();
    double spacing = font.empty() ? 1 : DataMain_Config::GetConfigValue(Format("c_fontline_{0}", font));
    for (auto& text : font.empty() ? std::vector<Ref<Label>>() : currentObj->FindAllIn<Label>()) {
        TextStyle style = text->Style();
        // Skipping texts that already have the font keeps their spacing from being multiplied
        // again when an object passes through here twice.
        if (style.font == font || !IsDefaultFont(style.font)) continue;
        style.font = font;
        // A factor of 1.2 turns a spacing of 1 into 1.2; 0 or less leaves it as it is.
        if (spacing > 0) style.lineSpacing *= static_cast<float>(spacing);
        text->SetStyle(style);
    }
}

void SetTitleLanguage(const Ref<Object>& parents, int nLanguage, std::string_view objName) {
    constexpr int JAPANESE = 22, KOREAN = 23, CHINESE_SIMPLIFIED = 40, CHINESE_TRADITIONAL = 41;
    Ref<Object> gl = FindTitle(parents, objName, "gl");
    // English stands in for the global title only with the default names; a caller's own name is
    // not searched with "en".
    if (!gl && objName.empty()) gl = FindTitle(parents, objName, "en");
    Ref<Object> kr = FindTitle(parents, objName, "kr"), jp = FindTitle(parents, objName, "jp");
    Ref<Object> tw = FindTitle(parents, objName, "tw"), cn = FindTitle(parents, objName, "cn");
    // All go off first, so at most one is visible afterwards, whichever the template had left on.
    for (auto& title : {gl, kr, jp, tw, cn}) SetUI_ActiveSelf(title, false);

    Ref<Object> shown;
    if (nLanguage == JAPANESE) shown = jp;
    if (nLanguage == KOREAN) shown = kr;
    if (nLanguage == CHINESE_SIMPLIFIED) shown = cn;
    if (nLanguage == CHINESE_TRADITIONAL) shown = tw;
    // The language's own title comes first, then the global one, then that of the server's region.
    // Language 22 without a "jp" title shows "gl"; if that is missing too, a "kr" server shows
    // "kr".
    if (!shown) shown = gl;
    std::string region = Region_Server();
    if (!shown) shown = region == "kr" ? kr : region == "jp" ? jp : region == "tw" ? tw : Ref<Object>();
    SetUI_ActiveSelf(shown, true);
}

// At least 1, even without a text, so callers can count on a positive number.
int TextMaxLineCount(const Ref<Label>& text) {
    return text ? std::max(text->LinesThatFit(), 1) : 1;
}

int StringLineCount_FixedWidth(const Ref<Label>& text, std::string_view message) {
    if (!text || message.empty()) return 1;
    float width = text->GetObject().Size().x;
    int lines = 0;
    // Runs up to and including the end, so a line break at the end counts as one more, empty line:
    // "a\n" gives 2.
    for (size_t from = 0; from <= message.size();) {
        size_t to = std::min(message.find('\n', from), message.size());
        float needed = StringWidth(text, message.substr(from, to - from));
        // An estimate by width that does not look at word breaks: 250 needed in a width of 100
        // gives 1 + 2 = 3 lines. Without a width each line counts once.
        lines += 1 + (width > 0 ? static_cast<int>(needed / width) : 0);
        from = to + 1;
    }
    return lines;
}

float StringWidth(const Ref<Label>& text, std::string_view lString) {
    return text ? text->Measure(lString).x : 0;
}

// Takes its parameters by value, because they must outlive the call while the routine waits.
Routine SetPreferredTextWidth(Ref<Label> text, std::string sDesc) {
    if (!GetUI_ActiveInHierarchy(text)) co_return;
    text->SetText(sDesc);
    co_await EndOfFrame();
    co_await EndOfFrame();
    // The text may have gone during the two frames, so it is checked again before it is measured.
    if (!text) co_return;
    float width = text->PreferredWidth();
    // Leaves 5 units of room beside the text, but an empty one shrinks to 0. The height stays.
    text->GetObject().SetSize({width > 0 ? width + 5 : 0, text->GetObject().Size().y});
}

}  // namespace UtilFunction
