/*
 * Holds the data of one choice; each setter stores the new value before it calls `OnUpdate`, so
 * the listener reads the new state.
 */
#include "ui/choices/DropDownListItem.h"

DropDownListItem::DropDownListItem(std::string caption, std::string inId, Ptr<Sprite> image, bool disabled,
                                   std::function<void()> onSelect)
    : ID(std::move(inId)),
      OnSelect(std::move(onSelect)),
      m_caption(std::move(caption)),
      m_image(std::move(image)),
      m_isDisabled(disabled) {}

// The call comes even if the caption is the same as before.
void DropDownListItem::SetCaption(const std::string& caption) {
    m_caption = caption;
    if (OnUpdate) OnUpdate();
}
void DropDownListItem::SetImage(Ptr<Sprite> image) {
    m_image = std::move(image);
    if (OnUpdate) OnUpdate();
}
void DropDownListItem::SetDisabled(bool isDisabled) {
    m_isDisabled = isDisabled;
    if (OnUpdate) OnUpdate();
}
