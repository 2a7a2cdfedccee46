#pragma once
#include "menus/shared/Card.h"

class Image;
class Label;
class SlotItemCard;
struct MailData;

/// One mail: a message to answer or a gift to take. Its template shows the parts that it needs.
class SlotMailCard : public Card {
public:
    void SetCardData(const Ptr<MailData>& data);

protected:
    void Draw() override;
    void OnClickTakeButton();
    void OnClickReplyButton();
    void OnClickDeleteButton();
    void OnClickUserInfoButton();

    Ref<Label> MailTitle, MailFrom, MailContext, MailSendDate, MailExpireTime;
    Ref<SlotItemCard> sSlotItemCard;
    Ref<Image> HeroIcon, heroElenemt, heroClass;  // the sender's leader
    Ref<Object> m_ReplyButton;

private:
    std::string Title() const;
    void DrawSender();

    Ptr<MailData> m_MailData;
};
