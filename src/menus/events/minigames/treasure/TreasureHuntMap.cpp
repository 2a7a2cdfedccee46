/*
 * Builds and moves the treasure hunt's board: it lays out tiles from the ladder, puts finds and
 * boxes on them, walks the heroes and scrolls the view. InitMap has to run first, as it fills
 * m_tiles, which the reward methods and MoveHero look up through GetTile. MoveHero reports finds
 * through a callback and counts itself in m_nMoveHero, and OnUpdate uses that count to keep the
 * view with the walking heroes.
 */
#include "menus/events/minigames/treasure/TreasureHuntMap.h"

#include <cmath>

#include "data/RowOf.h"
#include "data/item/DataItem_Item.h"
#include "data/item/DataItem_Itemdrop.h"
#include "data/main/DataMain_Config.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/motion/Figure.h"
#include "engine/objects/ComponentClass.h"
#include "framework/elements/TimedRoutines.h"
#include "menus/events/minigames/treasure/TreasureHuntTile.h"
#include "menus/shared/Cells.h"
#include "net/Tuning.h"
#include "state/event/EventStates.h"

COMPONENT(TreasureHuntMap, Component)
FIELDS(m_Tile, m_Waves, m_tfArrow, m_characters, m_pitch) NEEDS(m_Tile, m_Waves, m_tfArrow);

glm::vec3 TreasureHuntMap::PlaceOf(TreasureLadder::Coodinate at) const {
    // The middle column stands at x 0 and row 0 at y 0. With 5 columns and a pitch of 100 by 80,
    // column 0 in row 2 would be at -200, 160.
    return {glm::vec2(at.x - TreasureLadder::COLUMNS / 2, at.y) * m_pitch, 0};
}

Ref<TreasureHuntTile> TreasureHuntMap::GetTile(TreasureLadder::Coodinate at) const {
    auto place = static_cast<size_t>(at.y * TreasureLadder::COLUMNS + at.x);
    // The column is checked by itself, because one too far would land in the neighbouring row. A
    // negative row gives a negative place, which becomes huge as size_t and fails the size check.
    return at.x >= 0 && at.x < TreasureLadder::COLUMNS && place < m_tiles.size() ? m_tiles[place] : nullptr;
}

void TreasureHuntMap::InitMap(const TreasureLadder& ladder) {
    constexpr int COLUMNS = TreasureLadder::COLUMNS;
    // Each row of waves is shifted sideways at random by up to a quarter of the pitch.
    Cells::Show(m_Waves->Parent(), m_Waves, ladder.Rows() + 1, [this](Object& waves, int y) {
        waves.SetPosition(PlaceOf({COLUMNS / 2, y}) +
                          glm::vec3(Random::Range(-m_pitch.x, m_pitch.x) / 4, 0, 0));
    });
    Ref<Object> root = m_Tile->GetObject().Parent();
    Cells::Clear(root, m_Tile);
    // Places without a tile keep an empty reference, so that the index can always be worked out
    // from row and column.
    m_tiles.assign(ladder.Rows() * COLUMNS, {});
    for (int place = static_cast<int>(m_tiles.size()) - 1; place >= 0; --place) {  // the nearer ones in front
        TreasureLadder::Coodinate at{place % COLUMNS, place / COLUMNS};
        if (!ladder.HasTile(at)) continue;
        Cells::Add(root, m_Tile, place, [&](Object& tile, int) {
            tile.SetPosition(PlaceOf(at));
            m_tiles[place] = tile.Get<TreasureHuntTile>();
            m_tiles[place]->InitUI(ladder.IsStartingPoint(at.y), at.x % 2 == 1);
        });
    }
    HideHero();
    HideArrow();
}

void TreasureHuntMap::SetMidtermReward(const TreasureLadder& ladder, const std::array<Tiles, 2>& paths,
                                       const EventTreasureHuntData& hunt) {
    for (int hero : {0, 1}) {
        auto& finds = (hero == 0 ? hunt.dMidtermRewardDatas_1 : hunt.dMidtermRewardDatas_2)->Datas;
        // Only tiles that the other hero doesn't walk on, so no find lies where both pass.
        Tiles own = ladder.MakeDifferenceSet(paths[hero], paths[1 - hero]);
        // Finds and tiles are paired in order, and the shorter list decides: 5 finds on 3 tiles
        // place the first 3.
        for (size_t i = 0; i < std::min(finds.size(), own.size()); ++i)
            GetTile(own[i])->SetTile(finds[i]->nValueID, finds[i]->nValueNum);
    }
    PlaceDecoys(ladder.MakeComplementSet(paths[0], paths[1]), hunt.nAmplification);
}

void TreasureHuntMap::PlaceDecoys(const Tiles& free, int amplification) {
    auto item = RowOf<DataItem_Item>(Tuning("c_treasure_reward_normal_drop"));
    if (!item) return;
    auto drops = DataItem_Itemdrop::Instance()->GetResources(item->excelData.system_efx_param1);
    int sum = 0;
    for (auto& drop : drops) sum += drop->excelData.probability;
    // Stays 0 when the drops have no weight at all, since the draw below needs a positive sum.
    int count =
        sum > 0 ? std::min(Tuning("c_treasure_reward_dummy_amount"), static_cast<int>(free.size())) : 0;
    for (int decoy = 0; decoy < count; ++decoy) {
        auto drop = drops.begin();
        // Draws by weight: with 50, 30 and 20, a draw of 60 leaves 10 after the first and falls
        // below 0 at the second, which is chosen. The draw has to stay below the sum, or the walk
        // would leave the list.
        for (int left = Random::Range(0, sum); (left -= (*drop)->excelData.probability) >= 0;) ++drop;
        GetTile(free[decoy])
            ->SetTile((*drop)->excelData.reward_itemidx, (*drop)->excelData.itemcount * amplification);
    }
}

void TreasureHuntMap::SetFinalReward(const TreasureLadder& ladder, const EventTreasureHuntData& hunt) {
    // Boxes stand in the even columns of the final row: an nValueID of 1 means column 2. One that
    // has no tile there is skipped.
    for (auto& [key, box] : hunt.dFinalRewardInfo->Datas)
        if (auto tile = GetTile({2 * box->nValueID, ladder.FinalRow()}))
            tile->SetTile(TreasureHuntTile::BoxOf(box->nValueNum != 0), 1);
}

void TreasureHuntMap::ShowArrow(TreasureLadder::Coodinate at) {
    m_tfArrow->SetActive(true);
    m_tfArrow->SetPosition(PlaceOf(at));
}

void TreasureHuntMap::PlaceHero(int hero, TreasureLadder::Coodinate at) {
    m_characters.at(hero)->SetActive(true);
    m_characters[hero]->SetPosition(PlaceOf(at));
    m_characters[hero]->FindIn<Figure>()->Play("stand");
}

void TreasureHuntMap::HideHero() {
    for (auto& hero : m_characters) hero->SetActive(false);
}

void TreasureHuntMap::PlayHeroes(std::string_view clip) {
    for (auto& hero : m_characters) hero->FindIn<Figure>()->Play(clip);
}

// Path and callback are taken by value, as they must outlive the suspensions.
Routine TreasureHuntMap::MoveHero(int hero, Tiles path, Found found) {
    constexpr float STEP_SECONDS = 0.4f, HOP = 10, SLOWEST = 0.5f;
    // A speed of 2 makes a step last 0.2 seconds. Speeds below 0.5 count as 0.5, so a step takes
    // 0.8 seconds at most and a speed of 0 can't divide by zero.
    float seconds =
        STEP_SECONDS /
        std::max(SLOWEST, static_cast<float>(DataMain_Config::GetConfigValue("c_treasure_character_speed")));
    Ref<Object> body = m_characters.at(hero);
    Ref<Figure> figure = body->FindIn<Figure>();
    figure->Play("run");
    // A count and not a flag, as both heroes may walk at once and the view must follow until the
    // last one stops.
    ++m_nMoveHero;
    // The first entry is where the hero already stands, so its tile is neither walked to nor
    // collected.
    for (size_t step = 1; step < path.size(); ++step) {
        glm::vec3 from = PlaceOf(path[step - 1]), to = PlaceOf(path[step]);
        // A step straight up keeps the direction the hero was looking in.
        if (from.x != to.x) figure->SetLooksLeft(to.x < from.x);
        auto hop = [=](float share) {
            // The added height is 0 at both ends and peaks at HOP halfway: 4 * 10 * 0.5 * 0.5 is
            // 10.
            body->SetPosition(glm::mix(from, to, share) + glm::vec3(0, 4 * HOP * share * (1 - share), 0));
        };
        co_await UtilFunction::Animate(0, seconds, hop);
        // Each step has to lead to an existing tile, as the reference is used without a check.
        Ref<TreasureHuntTile> tile = GetTile(path[step]);
        if (tile->m_ItemID > 0) found(hero, tile->m_ItemID, tile->m_Amount);
        tile->GetReward();
    }
    --m_nMoveHero;
    figure->Play("stand");
}

void TreasureHuntMap::ScrollTo(int row, bool atOnce) {
    // Without atOnce this only sets the goal, and OnUpdate glides there.
    m_footRow = row;
    if (atOnce) SetScroll(static_cast<float>(row) * m_pitch.y);
}

void TreasureHuntMap::OnUpdate() {
    constexpr float EAGERNESS = 6;
    float wanted = static_cast<float>(m_footRow) * m_pitch.y;
    if (m_nMoveHero > 0) {
        float lower = std::min(m_characters.front()->Position().y, m_characters.back()->Position().y);
        // Keeps the lower hero one row above the foot and never scrolls back. With a pitch of 100,
        // a goal of 800 and the lower hero at 350, the view goes to 250, or stays at 300 if it is
        // already there.
        wanted = std::max(m_scrolled, std::min(wanted, lower - m_pitch.y));
    }
    // The exponent makes the glide independent of the frame rate: two short frames cover as much
    // as one of double length. At 60 frames a second, each closes about a tenth of the gap.
    if (std::abs(wanted - m_scrolled) > 0.1f)
        SetScroll(glm::mix(wanted, m_scrolled, std::exp(-EAGERNESS * Clock::Delta())));
}

void TreasureHuntMap::SetScroll(float height) {
    m_scrolled = height;
    // Scrolling up the board means moving it down from where it stood at creation.
    GetObject().SetPosition({GetObject().Position().x, m_mapInitPos - height, 0});
}
