#pragma once
#include <string>

#include "engine/objects/Component.h"

class HeroSpeech;
class ZP_Spine_Emotion_new;
struct HeroData;

/// A hero's living portrait, as high as its place, who speaks when tapped: the kit's `HeroPortrait`.
class HeroPortrait : public Component {
public:
    void Show(const Ptr<HeroData>& hero);    // in its costume; the same look goes on as it is
    void OnClickHeroSpine();                 // one of its lines, with voice and face
    Ref<ZP_Spine_Emotion_new> Face() const;  // empty for a plain picture

    void OnResize() override;

protected:
    Ref<Object> heroSpineBase;
    Ref<HeroSpeech> heroSpeech;

private:
    int m_heroID = 0, m_costume = 0;
    int m_lastLine = -1;
};
