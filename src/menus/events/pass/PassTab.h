#pragma once
#include "menus/shared/Card.h"
#include "menus/shared/Replies.h"
#include "net/wire/PacketProtocol.h"

/// Base of the tabs of the season pass: they draw when they come up, and when the pass has changed.
class PassTab : public Card {
public:
    void OnEnable() override {
        using enum PacketProtocol::EINTERCLIENT;
        OnReply(this, {IC_ItemBuy, IC_QuestReward, IC_EventTarrowPassReward, IC_UpdateValue}, &Card::MarkDue);
        MarkDue();
    }
};
