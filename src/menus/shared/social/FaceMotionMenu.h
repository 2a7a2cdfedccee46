#pragma once
#include "menus/shared/heroes/portrait/ZP_Spine_Emotion_new.h"

class Image;
class Label;

/// A face with its name: an entry of the menu below, and what its button shows.
class SlotFaceMotion : public Component {
public:
    void SetMotion(SP_AnimationSetupp motion);

    SP_AnimationSetupp sp_animation = SP_AnimationSetupp::Idle;
    Ref<Object> m_sSelectImage;

protected:
    void OnButton();

    Ref<Label> m_MotionName;
    Ref<Image> m_MotionImage;
};

/// A button that unfolds the faces which a portrait can make: the kit's `FaceMotionMenu`.
class FaceMotionMenu : public Component {
public:
    /// For the portrait in that place. Without one that has faces, the button is hidden.
    void Offer(Object* place);
    /// Has the portrait make it.
    void OnButtonFaceMotion(SP_AnimationSetupp motion);
    /// Only shows it on the button.
    void SetCurFaceMotion(SP_AnimationSetupp motion);

protected:
    void OnButton_FaceMotion();

    Ref<SlotFaceMotion> buttonFaceMotion, SlotFaceMotionCard;
    Ref<Object> UI_FaceMotionPanel, FaceContentPanel;

private:
    Ref<ZP_Spine_Emotion_new> m_face;
};
