#pragma once
#include "framework/SSController.h"
#include "framework/UtilEventManager.h"
#include "tools/GalleryPages.h"
#include "ui/SlotImageShowData.h"

class Button;
class DropDownList;
class Label;
class LoopScrollView;
class SlotImageCard;
class SlotPowerCard;
class UIBlind;
class UIScreenSlider;

/// Where a developer tries by hand what all screens use: popups, toasts, tooltips, texts, choices, cards and
/// long lists, and a request to the server. From here he also comes to the other pages of this kind.
class WidgetsPage : public SSController, public GalleryPages {
public:
    void OnCreate() override;
    void OnEnable() override;
    void OnKeyBack() override;

    int PageCount() const override;
    std::string ShowPage(int page) override;

protected:
    void OnPage(const std::string& scene);
    void OnServer();
    void OnToast(const std::string& text);
    void OnPowerSaving();
    void OnSlide(bool in);
    void OnListCount(int count);
    void OnListRow(int row);

    void OnReply(PacketProtocol::EINTERCLIENT packet, int nResult, const List& listParams);
    void ShowPopups();
    void ShowChoices();
    void ShowPowers();
    void ShowPictures();
    void ShowLists();

    Ref<Object> m_Tabs;
    Ref<Label> m_Answer;  // what the last popup or choice answered
    Ref<Button> m_PopupButton;
    Ref<Object> m_OtherPopups;
    Ref<DropDownList> m_Few, m_Many;
    Ref<SlotPowerCard> m_Power;
    Ref<SlotImageCard> m_Picture;
    Ref<UIScreenSlider> m_Slider;
    Ref<LoopScrollView> m_List, m_Cards;
    Ref<Object> m_Banner;  // takes the place of a row
    Ref<UIBlind> m_Blind;  // over the list while its rows change

private:
    std::vector<Ptr<SlotImageShowData>> m_pictures;
};
