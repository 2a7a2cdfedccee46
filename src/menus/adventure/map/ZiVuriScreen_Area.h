#pragma once
#include "data/stage/AreaModeType.h"
#include "framework/values/Callback.h"
#include "menus/shared/MenuScene.h"

class Image;
class Label;
class SelectAreaCard;
class SlotBuffIconCard;

/// The world map: the areas of the story, and the ways into the other modes. With any parameter it celebrates
/// at once what the last battle has opened. `WorldArrow` and `WorldMapOpening` stand beside it.
class ZiVuriScreen_Area : public MenuScene {
public:
    using ChangeClickHandler = Ptr<CallbackValue<>>;  // its popups call it when the difficulty has changed

    void DrawUI();
    Ref<SelectAreaCard> StoryCard(int place) const;  // from 1; empty when there is none

    void OnCreate() override;
    void OnEnable() override;
    void OnSet(const Value& data) override;
    void OnAnimEnded(const std::string& curSn, const std::string& openType) override;
    void OnKeyBack() override;

    std::vector<Ref<SelectAreaCard>> SelectAreaList;  // those of the story first

protected:
    void Draw() override;
    void OnClickChange();
    void OnButton_MainQuest();
    void OnButton_DungeonShortCut();
    void OnClick_ButtonSpecialMode();

    Ref<Image> sModeBtn;
    Ref<Label> sModeBtnText;
    Ref<SlotBuffIconCard> ui_BuffEventBtn;
    Ref<Object> dungeonListIndicate;

private:
    void CallbackClickItem(int nAreaIndex);

    ChangeClickHandler sChangeClickHandler;
    bool isCheckOpenMode = false;
};
