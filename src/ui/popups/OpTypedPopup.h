#pragma once
#include <functional>
#include <vector>

#include "framework/scenes/SSController.h"

class Image;
class OpTypedPopupControl;
class SSMotion;
class Sprite;
struct OpTypedPopupData;

/// The one popup for questions, prices and failures. What it shows and whom it tells of the answer is a data
/// object, which goes along when it is opened:
///
///     SSSceneManager::PopUp("OpTypedPopup", New<OpTypedPopupMsg>(OpTypedPopupMsg::OkCancel, GetMsg(20418)));
///
/// `List{data, 3.f}` keeps players from answering for so many seconds.
class OpTypedPopup : public SSController {
public:
    enum PopupType {
        TypedPopupPrice,
        TypedPopupMsg,
        PopupTypeC,
        PopupTypeResult,
        PopupTypeGuide,
        PopupTypeMoreGame,
    };
    enum EffectType { None, Roulette, Trophy };
    enum SpriteType { Money, Cash, Stamina, LabyrinthRevival, LabyrinthTalismanPoint };
    /// Gets the data object that was answered. The popup is still open then, and the callback closes it, so
    /// it must do that even when the screen that made it is gone: hold that by a `Ref`.
    using Callback = std::function<void(OpTypedPopupData& data)>;

    /// Whether it is open, and the player has not answered it yet.
    static bool IsAsking();

    void OnSet(const Value& data) override;
    void OnKeyBack() override;
    void OnUpdate() override;

    // For the data objects.
    OpTypedPopupControl& ShowLayout(PopupType type);
    void ShowEffect(EffectType type);
    Ptr<Sprite> GetSprite(int index) const;  // empty beyond the list

protected:
    bool IsLocked() const;

    std::vector<Ref<Object>> _PopupList;   // layouts by PopupType
    std::vector<Ptr<Sprite>> _SpriteList;  // by SpriteType
    std::vector<Ref<Image>> _EffectList;   // the first one turns behind a prize
    Ref<SSMotion> _ScaleAni;
    Ref<Object> _LockObj;  // lies over the buttons as long as nobody may answer

private:
    Ptr<OpTypedPopupData> _popupData;
    Ref<OpTypedPopupControl> m_layout;  // that is shown
    float _LockSec = 0;
    float _PopupOpenTime = 0;  // on the LogTime clock
};
