/*
 * Links statics into a chain as they are constructed; `ResetAll` walks it.
 */
#include "engine/base/Static.h"

// Null before any constructor runs, in whichever file.
static StaticBase* s_first = nullptr;

StaticBase::StaticBase() : m_next(s_first) {
    s_first = this;
}

void StaticBase::ResetAll() {
    for (StaticBase* s = s_first; s; s = s->m_next) s->Reset();
}
