#include "state/Stored.h"

static constinit OfTheUser* s_lastOfTheUser = nullptr;

OfTheUser::OfTheUser() : m_next(std::exchange(s_lastOfTheUser, this)) {}

void OfTheUser::ClearAll() {
    for (OfTheUser* stored = s_lastOfTheUser; stored; stored = stored->m_next) stored->Clear();
}
