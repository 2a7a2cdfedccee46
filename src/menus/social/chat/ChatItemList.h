#pragma once
#include "menus/shared/Card.h"

class CardList;
struct UserChatData;

/// The lines of the world's room or of the guild's, the newest at the foot. While it is shown it follows the
/// chat by itself.
class ChatItemList : public Card {
public:
    enum class eChatTypeList { ChatdList, ChatGuild };

    void MakeItemList();  // from what the chat's client holds

    void OnEnable() override;

    eChatTypeList itemListType = eChatTypeList::ChatdList;

protected:
    void Draw() override;

    Ref<CardList> tabScroll;

private:
    bool IsSkipFilterData(const UserChatData& line) const;
    void AddItemList(int, const List& listParams);

    std::vector<Ptr<UserChatData>> listShowData;
    bool m_showsNewest = true;  // else the reader has scrolled up, and keeps the place
};
