/*
 * Shows one balance of the top bar. The object's name picks a row of the table below, which says
 * where to read the amount, which flag of a screen shows it and whether it is a ticket. OnEnable
 * puts the present amount up at once; after that OnUpdate looks at the balance itself, so nobody
 * has to report a change. Currencies then count towards the new amount in steps, while tickets are
 * written anew on each update.
 */
#include "menus/lobby/TopMenu.h"

#include "data/gameui/DataGameUI_SceneMenu.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/TimeSpans.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"
#include "menus/lobby/TicketKinds.h"
#include "menus/shared/Countdown.h"
#include "state/account/AccountStore.h"
#include "state/account/UserInfo.h"

COMPONENT(TopMenu, Component) FIELDS(Icon, Amount, m_remainPanel, m_remainText) NEEDS(Icon, Amount);

struct TopMenu::Kind {
    std::string_view name;
    int (*balance)();
    bool StructResource::stDataGameUI_SceneMenu::* column;
    // Without a value the balance is drawn as a currency. That holds for GuildRaidTicket too,
    // despite its name.
    std::optional<TicketKind> ticket;
};

// The lambda captures nothing and so fits the plain function pointer; it reads the account's data
// at each call. Without a fourth argument the list ends in a comma, which is allowed, and ticket
// stays empty.
#define KIND(name, balance, column, ...)                                 \
    TopMenu::Kind {                                                      \
        name, [] { return UserData::myUserInfo->balance.Get(); },        \
            &StructResource::stDataGameUI_SceneMenu::column, __VA_ARGS__ \
    }
static const TopMenu::Kind TOP_MENU_KINDS[] = {
    KIND("Energy", MyPoint_AP, menu_topap, TicketKind::AP),
    KIND("ArenaTicket", MyPoint_ArenaTicket, menu_toparenaticket, TicketKind::ARENA),
    KIND("LabyrinthTicket", MyPoint_LabyrinthTicket, menu_topLabyrinthTicket, TicketKind::LABYRINTH),
    KIND("BossRaidTicket", MyPoint_BossRaidTicket, menu_topBossRaidAP, TicketKind::BOSS_RAID),
    KIND("Crystal", MyPoint_Cash, menu_topruby),
    KIND("Silver", MyPoint_Silver, menu_topgold),
    KIND("FriendPoint", MyPoint_Friend, menu_topfriendPoint),
    KIND("HonorPoint", MyPoint_Honor, menu_tophonorPoint),
    KIND("LabyrinthPoint", MyPoint_Labyrinth, menu_topLabyrinthPoint),
    KIND("LabyrinthInGamePoint", MyPoint_Talisman, menu_topLabyrinthInGamePoint),
    KIND("GuildPoint", MyPoint_Guild, menu_topguildPoint),
    KIND("ConquestPoint", MyPoint_Conquest, menu_topConquestPoint),
    KIND("AncientCoin", MyPoint_AncientCoin, menu_topAncientCoin),
    KIND("SpiritStone", MyPoint_SpiritStone, menu_topSpiritStone),
    KIND("CostumeCoin", MyPoint_CostumeCoin, menu_topCostumeCoin),
    KIND("BossRaidPoint", MyPoint_BossRaid, menu_topBossRaidPoint),
    KIND("RealTimeArenaPoint", MyPoint_RealTimePVP, menu_topRealTimeArenaPoint),
    KIND("GuildRaidTicket", MyPoint_GuildRaidTicket, menu_topGuildRaidTicket),
    KIND("GuildRaidPoint", MyPoint_GuildRaidPoint, menu_topGuildRaidPoint),
};
#undef KIND

// Looks the name up once and keeps the pointer, which stays valid because the table is static.
// ShowFor can therefore run before OnEnable, but a later change of the object's name goes
// unnoticed.
const TopMenu::Kind& TopMenu::GetKind() {
    if (m_kind) return *m_kind;
    auto found = std::ranges::find(TOP_MENU_KINDS, GetObject().Name(), &Kind::name);
    if (found == std::end(TOP_MENU_KINDS))
        throw std::logic_error("there is no balance " + GetObject().Name());
    return *(m_kind = found);
}

void TopMenu::ShowFor(const StructResource::stDataGameUI_SceneMenu& row) {
    GetObject().SetActive(row.*GetKind().column);
}

void TopMenu::OnEnable() {
    nValue = m_target = GetKind().balance();
    m_stepsLeft = 0;
    // A pulse that was cut short when the object was hidden would otherwise leave the icon
    // enlarged.
    Icon->SetScale({1, 1, 1});
    UtilFunction::SetUI_TextNumber(Amount, nValue);
}

void TopMenu::OnUpdate() {
    GetKind().ticket ? DrawTickets() : DrawMoney();
}

void TopMenu::CountTo(int value) {
    constexpr int STEPS = 20;
    constexpr float PULSE_SECONDS = 0.5f, PULSE_SCALE = 1.25f;
    m_target = value;
    m_stepsLeft = STEPS;
    // Whole-number division drops the rest: from 100 to 155 each step adds 2, and 19 steps reach
    // 138. A difference below 20 gives steps of 0, so the number moves only with the last one.
    nAdd = (value - nValue) / STEPS;
    // A new change may come in mid-pulse, and two pulses would pull at the same icon.
    StopAllRoutines();
    StartRoutine(UtilFunction::ScaleRoutine(0, PULSE_SECONDS, PULSE_SCALE, Icon));
    StartRoutine(UtilFunction::ScaleRoutine(PULSE_SECONDS, PULSE_SECONDS, 1, Icon));
}

void TopMenu::DrawMoney() {
    constexpr double STEP_SECONDS = 0.05;
    // Compares with the target and not with the number shown, which lags behind while it counts;
    // otherwise each update would start the count again.
    if (int balance = GetKind().balance(); balance != m_target) CountTo(balance);
    if (m_stepsLeft == 0 || Clock::RealTime() < m_nextStep) return;
    m_nextStep = Clock::RealTime() + STEP_SECONDS;
    // The last step takes the target itself and so makes up for what the division dropped.
    nValue = --m_stepsLeft > 0 ? nValue + nAdd : m_target;
    UtilFunction::SetUI_TextNumber(Amount, nValue);
}

void TopMenu::DrawTickets() {
    TicketKind kind = *GetKind().ticket;
    int count = std::max(0, GetKind().balance()), cap = TicketCap(kind), seconds = SecondsToNextTicket(kind);
    // A count above the cap, such as 12 of 10, is coloured. Only the count gets the colour, not
    // the cap.
    Amount->SetText(Format(count > cap ? "<color=#ffe47f>{0}</color>/{1}" : "{0}/{1}", count, cap));
    // Boss raid tickets never show a time, since SecondsToNextTicket gives 0 for them.
    UtilFunction::SetUI_ActiveSelf(m_remainPanel, seconds > 0);
    if (seconds > 0)
        UtilFunction::SetUI_Text(m_remainText,
                                 Countdown::Text(seconds, seconds < AN_HOUR ? Countdown::Style::MINUTES
                                                                            : Countdown::Style::CLOCK));
}
