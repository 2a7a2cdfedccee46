#pragma once
#include "menus/shared/MenuScene.h"

class Button;
class CardList;
class Label;
struct MailData;

/// The mailbox, a popup: gifts, friendship points and messages. The reply to `SendMailList` opens it.
class ZiVuriScreen_Mail : public MenuScene {
public:
    void OnCreate() override;

protected:
    void Draw() override;
    void OnTab();
    void OnButtonTakeGiftAll();
    void OnButtonWriteMail();
    void OnButtonInventory();

    Ref<CardList> m_List;
    std::vector<Ref<Label>> m_TabCounts;   // for each tab
    std::vector<Ref<Object>> m_Indicator;  // the same: something there is unread
    Ref<Button> m_TakeGiftAllButton, m_WriteMailButton;
    Ref<Label> m_OneByOne;  // why not all can be taken together

private:
    int ShownType() const;  // a _tagMAILTYPE
    void DrawTabs();
    void DrawTakeAll(const std::vector<Ptr<MailData>>& mails, int type);
};
