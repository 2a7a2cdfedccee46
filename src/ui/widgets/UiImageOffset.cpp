/*
 * Replaces the image's sprite by a copy cut down to a part, and keeps the whole one for the next
 * cut.
 */
#include "ui/widgets/UiImageOffset.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"

COMPONENT(UiImageOffset, Component) FIELDS(spriteImage, spriteScale, spriteOffset) HANDLERS(ChangeSprite);

void UiImageOffset::ChangeSprite() {
    Ptr<Sprite> shown = spriteImage ? spriteImage->GetSprite() : nullptr;
    if (!shown) return;
    // If the image still shows the last part, the kept whole is cut again; otherwise a quarter
    // would become a quarter of that quarter.
    if (shown != m_part) m_whole = shown;
    m_part = New<Sprite>(*m_whole);
    m_part->corner += m_whole->pixels * spriteOffset;
    m_part->pixels *= spriteScale;
    m_part->size *= spriteScale;
    spriteImage->SetSprite(m_part);
}
