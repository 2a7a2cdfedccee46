/*
 * Collects the shares that features register under a name through AddShare, and runs them all over
 * a LoginState while it is constructed.
 */
#include "sandbox/account/LoginState.h"

#include "sandbox/player/Shares.h"

// A local static exists by its first use, which AT_LOGIN needs: it registers during static
// initialisation, whose order across source files is not fixed.
static Shares<const Account&, LoginState&>& LoginShares() {
    static Shares<const Account&, LoginState&> shares;
    return shares;
}

LoginState::LoginState(const Account& player) {
    LoginShares().Run(player, *this);
}

bool LoginState::AddShare(const char* name, void (*share)(const Account&, LoginState&)) {
    return LoginShares().Add(name, share);
}
