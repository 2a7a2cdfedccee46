#pragma once
#include <functional>
#include <string>

#include "engine/base/Record.h"
#include "engine/draw/Sprite.h"

/// One choice of a `DropDownList`, which shows changes of it at once.
struct DropDownListItem : Record {
    DropDownListItem() = default;
    DropDownListItem(std::string caption, std::string inId = {}, Ptr<Sprite> image = {},
                     bool disabled = false, std::function<void()> onSelect = {});

    std::string ID;
    std::function<void()> OnSelect;  // when a player takes it; make it with `Safe(…)`

    const std::string& Caption() const { return m_caption; }
    const Ptr<Sprite>& Image() const { return m_image; }
    bool IsDisabled() const { return m_isDisabled; }
    void SetCaption(const std::string& caption);
    void SetImage(Ptr<Sprite> image);
    void SetDisabled(bool isDisabled);

    std::function<void()> OnUpdate;  // set by the list that shows it

private:
    std::string m_caption;
    Ptr<Sprite> m_image;
    bool m_isDisabled = false;
};
