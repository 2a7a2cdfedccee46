#pragma once
#include "state/social/FriendData.h"

/// The text that says what has ended: the player's own question, another's, or a friendship. Guilds use the
/// first two.
inline int FarewellText(_tagFRIENDSTATUS status) {
    constexpr int QUESTION_TAKEN_BACK = 20224, QUESTION_REFUSED = 20223, FRIENDSHIP_ENDED = 20222;
    if (status == _tagFRIENDSTATUS::WAIT) return QUESTION_TAKEN_BACK;
    return status == _tagFRIENDSTATUS::INVITED ? QUESTION_REFUSED : FRIENDSHIP_ENDED;
}
