#pragma once
#include <string>

#include "menus/shared/Card.h"

class Image;
class Label;
struct RankingData;

/// The kit's `RankRow`: place, face, name and score of a player. A tap opens the player's profile. Rows that
/// show more put it inside, and fill it after `Show`.
class RankRow : public Card {
public:
    struct Entry {
        int rank = 0;  // below 1: none yet
        int csn = 0;   // 0: no player, such as a guild
        std::string picture, name;
        std::string detail;  // below the name
        std::string score;
        bool isOwn = false;  // is also found by `csn`
    };

    void Show(const Entry& entry);
    const Entry& Shown() const { return m_entry; }
    void SetRank(const Ptr<RankingData>& player);  // with level and guild

protected:
    void Draw() override;
    void OnButtonUserInfo();

    Ref<Object> m_own;
    Ref<Image> m_medal, m_face;
    Ref<Label> m_rank, m_name, m_detail, m_score;

private:
    Entry m_entry;
};
