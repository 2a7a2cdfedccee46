#include "net/pvp/RealTimeBattle.h"

#include "engine/base/Static.h"

static Static<Ref<RealTimeBattle>> s_current;

Ref<RealTimeBattle> RealTimeBattle::Current() {
    return *s_current;
}
void RealTimeBattle::OnCreate() {
    *s_current = this;
}
