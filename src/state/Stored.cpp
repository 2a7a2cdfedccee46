/*
 * Chains stored objects as they are constructed, newest first, so that all can be cleared or
 * translated without a central list.
 */
#include "state/Stored.h"

// Set at compile time, since globals in other source files may link themselves in before this
// file's dynamic initialization. Nothing is ever unlinked, so stored objects must last as long as
// the program.
static constinit StoredRecords* s_lastStored = nullptr;
static constinit OfTheUser* s_lastOfTheUser = nullptr;

OfTheUser::OfTheUser() : m_next(std::exchange(s_lastOfTheUser, this)) {}

void OfTheUser::ClearAll() {
    for (OfTheUser* stored = s_lastOfTheUser; stored; stored = stored->m_next) stored->Clear();
}

StoredRecords::StoredRecords() : m_next(std::exchange(s_lastStored, this)) {}

void StoredRecords::Translate() {
    for (StoredRecords* stored = s_lastStored; stored; stored = stored->m_next)
        if (Record* held = stored->Held()) VisitRecords(*held, &Record::FindBaseData);
}
