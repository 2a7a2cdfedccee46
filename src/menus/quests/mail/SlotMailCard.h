#pragma once
#include <functional>

#include "menus/shared/Card.h"

class Countdown;
class Image;
class Label;
class SlotItemCard;
struct MailData;

/// One mail: a message to answer or a gift to take. Its template shows the parts that it needs.
class SlotMailCard : public Card {
public:
    void SetCardData(const Ptr<MailData>& data);

    std::function<void()> ranOut;  // its time is up, and it leaves the list

protected:
    void Draw() override;
    void OnClickTakeButton();
    void OnClickReplyButton();
    void OnClickDeleteButton();
    void OnClickUserInfoButton();

    Ref<Label> MailTitle, MailFrom, MailContext, MailSendDate;
    Ref<Countdown> MailExpireTime;
    Ref<SlotItemCard> sSlotItemCard;
    Ref<Image> HeroIcon, heroElenemt, heroClass;  // the sender's leader
    Ref<Object> m_ReplyButton;

private:
    std::string Title() const;
    void DrawSender();

    Ptr<MailData> m_MailData;
};
