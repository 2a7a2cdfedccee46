/*
 * Builds the list of sample popups and toasts, each with its scene, a name and the data to open it
 * with. Nothing opens here: the caller passes scene and data on to the scene manager. Where a
 * sample reports an answer, it does so through the one `answered` function, of which the callbacks
 * keep copies. Small helpers make the data that is more than a single record.
 */
#include "tools/PopupSamples.h"

#include "engine/base/Format.h"
#include "framework/scenes/SSSceneManager.h"
#include "ui/overlays/OpTypedToastData.h"
#include "ui/popups/OpTypedPopupControl.h"
#include "ui/popups/OpTypedPopupDataC.h"
#include "ui/popups/OpTypedPopupMsg.h"
#include "ui/popups/OpTypedPopupPrice.h"
#include "ui/popups/OpTypedPopupResult.h"
#include "ui/popups/ZiVuriPopup_ChangeText.h"
#include "ui/popups/ZiVuriPopup_InputText.h"

namespace {

using Answered = std::function<void(const std::string& what)>;
using Msg = OpTypedPopupMsg;
using Price = OpTypedPopupPrice;
using Headline = OpTypedPopupDataC;

constexpr const char* TEXT = "Maerin becomes a six-star hero.\nFive heroes are used up and do not return.";

/// For the layouts that have no kind yet: a title, a text and OK.
struct Page : OpTypedPopupData {
    Page(OpTypedPopup::PopupType layout, std::string title, std::string text)
        : OpTypedPopupData(layout), m_title(std::move(title)), m_text(std::move(text)) {}

    // Text 0 is the title and text 1 the body. OK gets the record's own ClosePopup, so it closes
    // without a word to `answered`.
    void Fill(OpTypedPopup&, OpTypedPopupControl& control) override {
        control.SetText(0, m_title);
        control.SetText(1, m_text);
        control.SetButtons({{OpTypedPopupControl::OK, ClosePopup}});
    }

    std::string m_title, m_text;
};

std::string LongText() {
    // Twelve numbered lines, by whose numbers one sees at once where a text is cut off or how far
    // it scrolls.
    std::string text;
    for (int i = 1; i <= 12; ++i)
        text += Format("{0}. The gate of Ravenhold holds until dawn, and no longer.\n", i);
    return text;
}

Value Description() {
    std::string text;
    for (int i = 1; i <= 12; ++i)
        text += Format(
            "{0}. The gate holds until dawn. Choose your company well: who stands in front takes the "
            "blows, and who stands behind them heals.\n\n",
            i);
    // The order counts: the heading is first, the text second.
    return List{"How battles work", text};
}

Value Quests() {
    List rows;
    // The wolves grow with the number: quest 3 asks for 15.
    for (int i = 1; i <= 20; ++i) rows.push_back(Format("Quest {0}: defeat {1} wolves", i, i * 5));
    // Again the heading is first, but the second place holds a list of rows and not one text.
    return List{"Open quests", rows};
}

Value Coupon(const Answered& answered) {
    auto param = New<ZiVuriPopup_InputText::stParamData>();
    param->strTitle = "Coupon";
    param->strDesc = "Type the code as it stands on the card.";
    param->nTextMaxLength = 20;
    param->isPasteButton = true;
    // `answered` is a reference here, but [=] copies the function behind it, so the callback can
    // still call it after Coupon has returned.
    param->callbackHandler = [=](const std::string& text) {
        answered(text);
        // The callback itself ends the popup, after the text has been passed on.
        ZiVuriPopup_InputText::Done();
    };
    return param;
}

Value TeamName(const Answered& answered) {
    auto param = New<ZiVuriPopup_ChangeText::stParamData>();
    param->strTitleName = "Name of the team";
    param->strDefalutName = "Up to 14 letters, and not \"stupid\"";
    param->strButtonText = "Change";
    param->callbackChangeTextHandler = [=](const std::string& text, auto&) {
        answered(text);
        // As with the coupon, closing is up to the callback; here it goes by the name of the
        // scene, which must be the one that the sample opens.
        SSSceneManager::CheckSceneClose("ZiVuriPopup_ChangeText", false);
    };
    return param;
}

}  // namespace

std::vector<PopupSample> PopupSamples(Answered answered) {
    // Makes a handler for one answer: the outer call fixes the word, the inner one reports it and
    // then closes the popup. Only the pointer to the word is kept, not its letters, so it must be
    // given a literal or something else that lives as long as the handler.
    auto say = [=](const char* what) {
        return [=](OpTypedPopupData& data) {
            answered(what);
            data.ClosePopup();
        };
    };
    // The same two handlers serve many samples, which works because they get the popup's data as
    // an argument and keep none of it.
    auto yes = say("Yes"), no = say("No");
    // Built ahead of the list because its effect is set after construction, for which there is no
    // room inside the braces.
    auto prize = New<Headline>(Headline::ImageOkCancel, "The first prize", "", 3, "You won it in the arena");
    prize->_effectType = OpTypedPopup::Trophy;
    // An entry's data may be a record alone or a list of several values: "Locked for 3 seconds"
    // puts its message and 3.f into one list. Samples that are given neither `yes` nor `no` nor
    // `answered`, such as the prize, report nothing. A name also becomes the text of a button and
    // the name of its object, so a new one must differ from the rest.
    return {
        {"OpTypedPopup", "Message", New<Msg>(Msg::OkCancel, TEXT, yes)},
        {"OpTypedPopup", "Question", New<Msg>(Msg::YesNoCancel, TEXT, yes, no)},
        {"OpTypedPopup", "Long question", New<Msg>(Msg::YesNoCancel, LongText(), yes, no)},
        {"OpTypedPopup", "Locked for 3 seconds", List{New<Msg>(Msg::OkCancel, TEXT, yes), 3.f}},
        {"OpTypedPopup", "Price in coins",
         New<Price>(Price::YesNo, TEXT, OpTypedPopup::Money, "60,000", yes, "Raise the grade")},
        {"OpTypedPopup", "Price in crystals",
         New<Price>(Price::OkCancel, TEXT, OpTypedPopup::Cash, "120", yes)},
        {"OpTypedPopup", "Headline and OK",
         New<Headline>(Headline::OkCancel, "A gift from Ravenhold", TEXT, 0, "Open for seven days")},
        {"OpTypedPopup", "Headline and question",
         New<Headline>(Headline::YesNoCancel, "A gift from Ravenhold", TEXT, 0, "Open for seven days", yes,
                       no)},
        {"OpTypedPopup", "Headline and picture",
         New<Headline>(Headline::ImageOkCancel, "A gift from Ravenhold", "", 1, "It lies in your mailbox")},
        {"OpTypedPopup", "Prize", prize},
        {"OpTypedPopup", "Victory", New<OpTypedPopupResult>(3, yes)},
        {"OpTypedPopup", "Defeat", New<OpTypedPopupResult>(0, yes)},
        {"OpTypedPopup", "Guide",
         New<Page>(
             OpTypedPopup::PopupTypeGuide, "Runes",
             "Heroes carry six runes. Two or four of one kind bring a gift of their own, so look at the "
             "kind before you look at the numbers.")},
        {"OpTypedPopup", "More games",
         New<Page>(OpTypedPopup::PopupTypeMoreGame, "More games", "Three more worlds wait for you.")},
        {"OpTypedToast", "Notice", New<OpTypedToastMsg>("The gate of Ravenhold is open.")},
        {"OpTypedToast", "Notice to tap",
         New<OpTypedToastImageMsg>("A chest waits in your mailbox.", [=](auto&) { answered("Tapped"); })},
        {"ZiVuriPopup_Desc", "Description", Description()},
        {"ZiVuriPopup_DescEx", "Texts", Quests()},
        {"ZiVuriPopup_InputText", "Input", Coupon(answered)},
        {"ZiVuriPopup_ChangeText", "Forbidden words", TeamName(answered)},
    };
}
