/*
 * Lets the player pick a face for a portrait from a fixed table. Offer comes first: it finds the
 * portrait, makes a cell for each face that the portrait has and puts the button on Idle. A tap on
 * a cell climbs to the menu, which sets the face on the portrait, folds the panel and shows the
 * choice on the button. The button is a SlotFaceMotion too, and its sp_animation is the menu's
 * only record of the present face.
 */
#include "menus/shared/social/FaceMotionMenu.h"

#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/Cells.h"
#include "ui/choices/FoldedOut.h"

namespace {

struct OfferedFace {
    SP_AnimationSetupp motion;
    int name;
    const char* mark;
};
// The cells appear in this order, as Offer walks the table from the front.
constexpr OfferedFace OFFERED_FACES[] = {{SP_AnimationSetupp::Idle, 25200, "showroom_emoticon1"},
                                         {SP_AnimationSetupp::Glad, 25201, "showroom_emoticon2"},
                                         {SP_AnimationSetupp::Sad, 25202, "showroom_emoticon3"},
                                         {SP_AnimationSetupp::Angry, 25203, "showroom_emoticon4"},
                                         {SP_AnimationSetupp::Confused, 25204, "showroom_emoticon5"}};

}  // namespace

COMPONENT(SlotFaceMotion, Component) FIELDS(m_MotionName, m_MotionImage, m_sSelectImage) HANDLERS(OnButton);

void SlotFaceMotion::SetMotion(SP_AnimationSetupp motion) {
    // The assignment stores the motion and also yields the value to look for. The result is used
    // without a test, so motion must be in the table.
    const OfferedFace& face = *std::ranges::find(OFFERED_FACES, sp_animation = motion, &OfferedFace::motion);
    UtilFunction::SetUI_Text(m_MotionName, ResManagerMessage::GetMsg(face.name));
    UtilFunction::SetUI_SetImage(m_MotionImage, face.mark);
}

void SlotFaceMotion::OnButton() {
    // A cell works only below a FaceMotionMenu in the object tree.
    GetObject().FindAbove<FaceMotionMenu>()->OnButtonFaceMotion(sp_animation);
}

COMPONENT(FaceMotionMenu, Component)
FIELDS(buttonFaceMotion, SlotFaceMotionCard, UI_FaceMotionPanel, FaceContentPanel)
HANDLERS(OnButton_FaceMotion)
NEEDS(buttonFaceMotion, SlotFaceMotionCard, UI_FaceMotionPanel, FaceContentPanel);

void FaceMotionMenu::Offer(Object* place) {
    m_face = place ? place->FindIn<ZP_Spine_Emotion_new>() : nullptr;
    std::vector<SP_AnimationSetupp> motions;
    for (const OfferedFace& face : OFFERED_FACES)
        if (m_face && m_face->Has(face.motion)) motions.push_back(face.motion);
    // A single face leaves nothing to choose, so the button needs two.
    UtilFunction::SetUI_ActiveSelf(buttonFaceMotion, motions.size() > 1);
    ShowCells(FaceContentPanel, SlotFaceMotionCard, motions, &SlotFaceMotion::SetMotion);
    UI_FaceMotionPanel->SetActive(false);
    // Resets the button alone; the portrait is not told.
    SetCurFaceMotion(SP_AnimationSetupp::Idle);
}

void FaceMotionMenu::OnButton_FaceMotion() {
    bool isOpening = !UI_FaceMotionPanel->ActiveSelf();
    UI_FaceMotionPanel->SetActive(isOpening);
    if (isOpening)
        FoldedOut::Open(UI_FaceMotionPanel, Safe([this] { UI_FaceMotionPanel->SetActive(false); }));
    // The cells outlive a choice, so their marks are compared anew with the button's face on each
    // tap.
    for (auto& cell : FaceContentPanel->FindAllIn<SlotFaceMotion>())
        UtilFunction::SetUI_ActiveSelf(cell->m_sSelectImage,
                                       cell->sp_animation == buttonFaceMotion->sp_animation);
}

void FaceMotionMenu::OnButtonFaceMotion(SP_AnimationSetupp motion) {
    if (m_face) m_face->SetFaceMotion(motion);
    UI_FaceMotionPanel->SetActive(false);
    SetCurFaceMotion(motion);
}

void FaceMotionMenu::SetCurFaceMotion(SP_AnimationSetupp motion) {
    buttonFaceMotion->SetMotion(motion);
}
