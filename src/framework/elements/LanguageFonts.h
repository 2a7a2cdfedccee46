#pragma once
#include <string_view>

#include "framework/elements/Element.h"

class Label;

/// Fonts, titles, the room of texts. Screens do without: `AddChild` sets the font, layouts measure labels.
namespace UtilFunction {

/// Gives all texts in it the font of the language, unless they have one of their own, and all scroll views
/// the step of the wheel that the tables ask for.
void ChangeTextFont(const Element& currentObj);
/// Shows the child whose title is drawn in that language ("Title_kr" …), and hides the others.
void SetTitleLanguage(const Element& parents, int nLanguage, std::string_view objName = {});

int TextMaxLineCount(const Ref<Label>& text);  // that fit into its rectangle
int StringLineCount_FixedWidth(const Ref<Label>& text, std::string_view message);
float StringWidth(const Ref<Label>& text, std::string_view lString);
/// Sets the text and makes its rectangle as wide as that.
Routine SetPreferredTextWidth(Ref<Label> text, std::string sDesc);

}  // namespace UtilFunction
