/*
 * Shows the current hero before a chosen background and turns the screen into a picture that can
 * be shared or saved. The choices change heroShowData or nSelectedBgNo and then redraw.
 * TakePicture leads from the normal view, with the bottom buttons, to the picture view, with the
 * top ones, and OnButton_Back leads back again. Which of the two panels is active tells the view,
 * and OnKeyBack and OnDisable go by that.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/main/heroes/DataMain_showroombg.h"
#include "engine/base/Calendar.h"
#include "engine/base/Clock.h"
#include "engine/device/Device.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Texture.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/Screens.h"
#include "engine/screen/controls/Button.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "framework/overlays/UILoadScene.h"
#include "framework/settings/UserPrefs.h"
#include "framework/time/ServerTime.h"
#include "menus/heroes/costumes/SlotSimpleCostumeCard.h"
#include "menus/heroes/costumes/Wardrobe.h"
#include "menus/lobby/ZiVuriLobbyMenu.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/cells/SlotShowRoomBGCard.h"
#include "menus/shared/heroes/portrait/HeroPortrait.h"
#include "menus/shared/social/FaceMotionMenu.h"
#include "menus/social/chat/UIChatMsg.h"
#include "state/hero/CurrentHero.h"
#include "state/hero/HeroShowData.h"
#include "state/hero/HeroStore.h"
#include "ui/overlays/UIToastMsg.h"
#include "ui/overlays/UITouchEffect.h"
#include "ui/popups/Ask.h"
#include "util/hero/OpenWardrobe.h"

using ResManagerMessage::GetMsg;
using namespace UtilFunction;

/// The current hero, large, before a background and in a costume of the player's choice, to have a picture
/// taken. Nothing that is chosen here lasts.
class ZiVuriScreen_ShowRoom : public MenuScene {
public:
    void OnSet(const Value& data) override;
    void OnUpdate() override;
    void OnDisable() override;
    void OnKeyBack() override;

protected:
    void Draw() override;
    // Toggles the panel, so it serves both the button and ChooseBackground, which closes the panel
    // with it.
    void OnButton_ChangeBG() { SetUI_ActiveSelf(UI_BGListPanel, !GetUI_ActiveSelf(UI_BGListPanel)); }
    void OnButton_ChangeCostume() {
        SetUI_ActiveSelf(UI_CostumeListPanel, !GetUI_ActiveSelf(UI_CostumeListPanel));
    }
    void OnButton_Screenshot() { StartRoutine(TakePicture()); }
    void OnButton_Back();
    void OnButton_Share();
    void OnButton_Save();

    Ref<HeroPortrait> UI_HeroSpine_Panel;
    Ref<FaceMotionMenu> m_Faces;
    Ref<CardList> m_BGListScrollRect, m_Costumes;
    Ref<Object> UI_BottomButton_Panel, UI_TopButton_Panel, UI_BGListPanel, UI_CostumeListPanel;
    Ref<Button> buttonCostume;
    Ref<Label> m_SelectedBGNameText;
    Ref<Image> UI_Screenshot;

private:
    void ChooseBackground(int number);
    void ChooseCostume(int look);
    Routine TakePicture();

    Ptr<HeroShowData> heroShowData;  // wears what is being tried
    int nSelectedBgNo = 0;
    SP_AnimationSetupp curSelectedFaceMotion = SP_AnimationSetupp::Idle;
    // Empty until a capture arrives. TakePicture waits for that change, so OnButton_Back has to
    // clear it before the next picture.
    Picture takenScreenshot;
};

COMPONENT(ZiVuriScreen_ShowRoom, MenuScene)
FIELDS(UI_HeroSpine_Panel, m_Faces, m_BGListScrollRect, m_Costumes, UI_BottomButton_Panel, UI_TopButton_Panel,
       UI_BGListPanel, UI_CostumeListPanel, buttonCostume, m_SelectedBGNameText, UI_Screenshot)
HANDLERS(OnButton_ChangeBG, OnButton_ChangeCostume, OnButton_Screenshot, OnButton_Back, OnButton_Share,
         OnButton_Save)
NEEDS(UI_HeroSpine_Panel, m_Faces, m_BGListScrollRect, m_Costumes, UI_Screenshot);

void ZiVuriScreen_ShowRoom::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    auto own = UserData::dHeroDatas->GetData(CurrentHero::GetSelectHeroHSN());
    // If the current hero is not in the store, an empty one takes its place, and Draw shows a
    // portrait only for an HSN above 0.
    heroShowData = own ? New<HeroShowData>(own) : New<HeroShowData>();
    // Draw offers no card for the awakened look, so the hero starts in the basic one.
    if (heroShowData->HeroCostume == HeroData::AWAKENED_LOOK)
        heroShowData->HeroCostume = Wardrobe::BASIC_LOOK;
    nSelectedBgNo = 0;
    SetUI_ActiveSelf(UI_BGListPanel, false);
    SetUI_ActiveSelf(UI_CostumeListPanel, false);
    UserPrefs::PreSetInt("UserPrefs_Showroom_Count", 1);
}

void ZiVuriScreen_ShowRoom::Draw() {
    if (!heroShowData) return;
    // LetVoiceFinish stores a time here so that a hero's line may run on. It is set back to 0
    // first because the voice is to stop now.
    AudioController::m_nPassHeroInfoPageStopLastVoice() = 0;
    AudioController::StopLastVoice();
    UI_HeroSpine_Panel->Show(heroShowData->HSN > 0 ? heroShowData : nullptr);
    m_Faces->Offer(&UI_HeroSpine_Panel->GetObject());
    // Matches the portrait that was just shown again; OnUpdate corrects it if the face moves
    // otherwise.
    curSelectedFaceMotion = SP_AnimationSetupp::Idle;

    // There may be no row for the number. The label then gets a general text, and the bar's image
    // is not changed.
    auto background = FindRowOf<DataMain_showroombg>(nSelectedBgNo);
    SetUI_Text(m_SelectedBGNameText,
               background ? GetMsg(background->excelData.Name) : GetMsg("ShowRoom_Background"));
    if (auto bar = ZiVuriLobbyMenu::Instance()) {
        if (auto kind = RowOf<DataHero_HeroBase>(heroShowData->HeroID))
            bar->SetMenuName(kind->excelData.name);
        if (background) bar->SetBGImage(background->excelData.File);
        bar->SetDusk(false);
    }
    SlotShowRoomBGCard::ShowAll(*m_BGListScrollRect, nSelectedBgNo,
                                [this](int number) { ChooseBackground(number); });

    std::vector<int> looks = Wardrobe::CostumesOf(heroShowData->HeroID);
    // Asked before the basic look is added, because after that the list is never empty.
    SetUI_ButtonInteractable(buttonCostume, !looks.empty());
    looks.insert(looks.begin(), Wardrobe::BASIC_LOOK);
    m_Costumes->Show<SlotSimpleCostumeCard>(looks, [this](SlotSimpleCostumeCard& card, int look) {
        card.SetCardData(heroShowData, look, look == heroShowData->HeroCostume);
        card.slotClickHandler = [this](int chosen) { ChooseCostume(chosen); };
    });
}

void ZiVuriScreen_ShowRoom::OnUpdate() {
    MenuScene::OnUpdate();
    auto face = UI_HeroSpine_Panel->Face();  // it also changes by what the hero says
    // Stores the new motion while passing it on, so the menu is told once for each change and not
    // in each frame.
    if (face && face->sp_animation != curSelectedFaceMotion)
        m_Faces->SetCurFaceMotion(curSelectedFaceMotion = face->sp_animation);
}

void ZiVuriScreen_ShowRoom::ChooseBackground(int number) {
    nSelectedBgNo = number;
    OnButton_ChangeBG();
    Redraw();
}

// A look that the hero has is put on the showroom's own object, and nothing is sent. For one that
// it lacks, the player is taken to the wardrobe with the current hero, not with the object dressed
// here.
void ZiVuriScreen_ShowRoom::ChooseCostume(int look) {
    if (Wardrobe::HasLook(*heroShowData, look)) {
        heroShowData->HeroCostume = look;
        OnButton_ChangeCostume();
        return Redraw();
    }
    Close();
    UILoadScene::ShowWaiter("ZiVuriPopup_HeroCostume");
    UtilFunction::OpenWardrobe(CurrentHero::selectHero(), true);
}

// Runs as a routine because the picture comes through a callback, perhaps frames later. What
// should not be in the picture is hidden before the capture is asked for.
Routine ZiVuriScreen_ShowRoom::TakePicture() {
    constexpr int MOST_FRAMES = 30;  // where nothing is drawn, no picture comes
    if (auto face = UI_HeroSpine_Panel->Face()) face->Stop_FaceMotion();
    SetUI_ActiveSelf(UI_BottomButton_Panel, false);
    UITouchEffect::SetTouchEffect(false);
    UITouchEffect::HideTouch();
    UIChatMsg::HideChatIcon();
    if (auto bar = ZiVuriLobbyMenu::Instance()) bar->SetTopMenuPanel(false);
    Screens::Capture(Safe([this](Picture picture) { takenScreenshot = std::move(picture); }));
    // Waits for 30 frames at most. The top buttons appear even without a picture, so the player
    // can still go back.
    for (int frame = 0; frame < MOST_FRAMES && takenScreenshot.IsEmpty(); ++frame) co_await NextFrame();
    if (!takenScreenshot.IsEmpty()) UI_Screenshot->SetSprite(Sprite::From(Texture::From(takenScreenshot)));
    SetUI_ActiveSelf(UI_Screenshot, !takenScreenshot.IsEmpty());
    SetUI_ActiveSelf(UI_TopButton_Panel, true);
    UITouchEffect::SetTouchEffect(true);
}

// Brings back the normal view and drops the picture. It can be called at any point of TakePicture,
// since it does not depend on how far that has come.
void ZiVuriScreen_ShowRoom::OnButton_Back() {
    SetUI_ActiveSelf(UI_TopButton_Panel, false);
    SetUI_ActiveSelf(UI_BottomButton_Panel, true);
    UI_Screenshot->SetSprite(Ptr<Sprite>());
    takenScreenshot = {};
    // TakePicture turns the effect on only at its end, so a return before that needs it here.
    UITouchEffect::SetTouchEffect(true);
    if (auto bar = ZiVuriLobbyMenu::Instance()) bar->SetTopMenuPanel(true);
}

// With the bottom buttons active, the key leaves the screen; with the top ones, it only leaves the
// picture. With neither, a capture is under way and the key does nothing.
void ZiVuriScreen_ShowRoom::OnKeyBack() {
    if (GetUI_ActiveSelf(UI_BottomButton_Panel)) return MenuScene::OnKeyBack();
    if (GetUI_ActiveSelf(UI_TopButton_Panel)) OnButton_Back();
}

// The top bar and the touch effect are shared with other screens, so they must be restored if this
// one goes away in the middle of a picture.
void ZiVuriScreen_ShowRoom::OnDisable() {
    MenuScene::OnDisable();
    if (!GetUI_ActiveSelf(UI_BottomButton_Panel)) OnButton_Back();
}

void ZiVuriScreen_ShowRoom::OnButton_Share() {
    constexpr int SHARED = 25205, NOT_SHARED = 25206;
    // Empty if the capture brought nothing within the wait, although the button is then visible.
    if (takenScreenshot.IsEmpty()) return;
    Device::Share(takenScreenshot.EncodePng(), "Tarrowind_shared_img.png",
                  [](bool isDone) { UIToastMsg::ShowToolTip(GetMsg(isDone ? SHARED : NOT_SHARED)); });
}

void ZiVuriScreen_ShowRoom::OnButton_Save() {
    constexpr int SAVED = 25207, NOT_SAVED = 25208, ALLOW_IN_SETTINGS = 25198;
    if (takenScreenshot.IsEmpty()) return;
    // Without access to the gallery nothing is saved; the player is asked about opening the
    // device's settings instead.
    if (!Device::Now().allowsGallery) return Ask(this, GetMsg(ALLOW_IN_SETTINGS), Device::OpenSettings);
    // The conversion takes seconds, hence the division: 1500 becomes 1.5. The name holds the time
    // to the second, so a picture saved at 03:04:05 ends in 030405.
    DateTime now = GetUnixTimeStampToDateTime(Clock::DeviceTime() / 1000.0, true);
    std::string name = "Tarrowind_" + FormatTime("yyyyMMddHHmmss", now) + ".png";
    Device::SaveToGallery(takenScreenshot.EncodePng(), name,
                          [](bool isDone) { UIToastMsg::ShowToolTip(GetMsg(isDone ? SAVED : NOT_SAVED)); });
}
