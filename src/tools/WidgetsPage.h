#pragma once
#include "framework/SSController.h"
#include "ui/SlotImageShowData.h"

class DropDownList;
class Label;
class LoopScrollView;
class SlotImageCard;
class SlotPowerCard;

/// Where a developer tries by hand what all screens use: screens that come and go, popups, toasts, tooltips,
/// texts, choices and long lists.
class WidgetsPage : public SSController {
public:
    void OnCreate() override;

protected:
    // Screens.
    void OnAddScreen(int number);
    void OnReplace();
    void OnLoadingScreen();
    void OnSpinner();

    // Popups and what players read.
    void OnMessage(int style);  // a PopupStyle
    void OnLocked();
    void OnPrice(int sprite);
    void OnHeadline(int style);
    void OnResult(int stars);
    void OnToast(const std::string& text);
    void OnDescription();
    void OnTexts();
    void OnInputText();
    void OnChangeText();
    void OnPowerSaving();

    // Lists.
    void OnListCount(int count);
    void OnListRow(int row);

    void Tell(const std::string& what);
    void ShowPowers();
    void ShowPictures();

    Ref<Label> m_Told;  // what the last widget has answered
    Ref<DropDownList> m_Few, m_Many;
    Ref<LoopScrollView> m_List;
    Ref<SlotPowerCard> m_Power;
    Ref<SlotImageCard> m_Picture;

private:
    std::vector<Ptr<SlotImageShowData>> m_pictures;
};
