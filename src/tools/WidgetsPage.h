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
    void OnListCount(int count);
    void OnListRow(int row);

    void OnReply(PacketProtocol::EINTERCLIENT packet, int nResult, const List& listParams);
    void ShowPopups();
    void ShowChoices();
    void ShowPowers();
    void ShowPictures();

    Ref<Object> m_Tabs;
    Ref<Label> m_Answer;  // what the last popup or choice answered
    Ref<Button> m_PopupButton;
    Ref<Object> m_OtherPopups;
    Ref<DropDownList> m_Few, m_Many;
    Ref<SlotPowerCard> m_Power;
    Ref<SlotImageCard> m_Picture;
    Ref<LoopScrollView> m_List;

private:
    std::vector<Ptr<SlotImageShowData>> m_pictures;
};
