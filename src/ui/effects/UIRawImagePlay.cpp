/*
 * Gathers time until a frame's interval is over, then moves on by one frame, however long the
 * update took. setSprite also sets the time back to 0.
 */
#include "ui/effects/UIRawImagePlay.h"

#include "engine/base/Clock.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/RawImage.h"

COMPONENT(UIRawImagePlay, Component)
FIELDS(_spriteCountX, _spriteCountY, _aniInterval, bStopLastImage, bIsDeltaTime);

void UIRawImagePlay::OnEnable() {
    setSprite(0);
}

void UIRawImagePlay::OnUpdate() {
    _elapsed += bIsDeltaTime ? Clock::Delta() : Clock::RealDelta();
    int count = _spriteCountX * _spriteCountY;
    if (_elapsed < _aniInterval || (bStopLastImage && _index == count - 1)) return;
    setSprite((_index + 1) % std::max(count, 1));
}

void UIRawImagePlay::setSprite(int index) {
    _index = index;
    _elapsed = 0;
    Ref<RawImage> image = GetObject().Get<RawImage>();
    if (!image || _spriteCountX < 1 || _spriteCountY < 1) return;
    glm::vec2 size = 1.f / glm::vec2(_spriteCountX, _spriteCountY);
    // Parts are counted from the bottom, frames from the top: in a sheet of 4 by 2, index 5 is
    // column 1 of the lower row, with its corner at (0.25, 0).
    glm::vec2 corner = size * glm::vec2(index % _spriteCountX, _spriteCountY - 1 - index / _spriteCountX);
    image->SetPart({corner, corner + size});
}
