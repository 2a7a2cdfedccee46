#pragma once
#include "engine/base/Record.h"
#include "util/hero/Collections.h"

class SlotHeroCard;

/// A collection of the hero book, and how far the player is with it.
struct stBookQuestData : Record {
    explicit stBookQuestData(Ptr<const DataMain_CollectionQuest::groupData> row)
        : dataBookQuest(std::move(row)) {}

    int CollectionID() const { return dataBookQuest->excelData.CollectionID; }
    int Progress(int quest) const;
    bool IsClaimed(int quest) const;
    bool CanClaim(int quest) const;
    int CompleteCount() const;  // of claimed quests
    bool HasClaims() const;

    const Ptr<const DataMain_CollectionQuest::groupData> dataBookQuest;
};

/// Has the card show the best that the hero book knows of that hero, dimmed when it knows nothing. A tap
/// opens its page of the book.
void ShowCollectedHero(SlotHeroCard& card, int heroID);
