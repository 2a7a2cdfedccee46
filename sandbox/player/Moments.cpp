/*
 * Keeps a list of acts for each kind of moment.
 */
#include "sandbox/player/Moments.h"

#include "sandbox/player/Shares.h"

static Shares<Account&>& SharesOf(Moment::Kind kind) {
    // Made at the first call, since constants of other files add to it in no fixed order.
    static Shares<Account&> shares[Moment::KINDS];
    return shares[kind];
}

bool Moment::Add(Kind kind, const char* name, void (*act)(Account&)) {
    return SharesOf(kind).Add(name, act);
}

void Moment::Run(Kind kind, Account& player) {
    SharesOf(kind).Run(player);
}
