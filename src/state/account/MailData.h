#pragma once
#include <string>

#include "state/Datas.h"

struct ChatUserBlockDatas;

namespace _tagMAILTYPE {
inline constexpr int NONE = 0, NORMAL = 1, GIFT = 2, FRIENDPOINT = 3, INVENTORY = 4;  // NORMAL: a message
}
namespace _tagMAILSTATUS {
inline constexpr int NONE = 0, DELETED = 1;
}

struct MailData : Record {
    static constexpr int LONGEST_TEXT = 120;  // that a player writes

    int MailSN = 0;
    int MailType = _tagMAILTYPE::NORMAL;
    int Status = _tagMAILSTATUS::NONE;
    int SenderCSN = 0;
    int SenderHeroID = 0;  // the sender's portrait
    int ItemID = 0, ItemAmount = 0;
    int SendGM = 0;  // not 0: from the operators
    int ReadMail = 0;
    int SendDate = 0, ExpireTime = 0;  // GMT seconds
    std::string SenderName;
    std::string Context;

    std::string TranslateContext;
    int nSortValue = 0;

    /// Whether "take all" takes it: heroes, and what the operators send, are taken one by one.
    bool ComesWithAllGifts() const;
    /// A message that the player does not get to see.
    bool IsFromBlocked(const ChatUserBlockDatas& blocks) const;
};

/// The mailbox. Decoding, removing and reading keep its red dot right.
struct MailDatas : Record {
    std::vector<Ptr<MailData>> Datas;

    void OnDecoded() override { UpdateIndicator(); }

    Ptr<MailData> GetData(int key) const { return FirstWith(Datas, &MailData::MailSN, key); }
    void SetData(const Ptr<MailData>& sData);
    void SetDatas(const MailDatas& dDatas);
    void Remove(int nMailSN);
    void SetReadMail(int nType);

    /// Those of that type as the mailbox lists them: what runs out first in front, nothing that has run out
    /// or is from blocked players.
    std::vector<Ptr<MailData>> Shown(int nType) const;
    int GetUnReadMailCount() const;         // 1 when any is unread, but for messages of blocked players
    int GetReadMailCount(int nType) const;  // 1 when any of that type is unread

private:
    void UpdateIndicator() const;
};
