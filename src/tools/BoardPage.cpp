/*
 * Lays out a meadow of hexagonal fields and plays a short fight on it, which can be started again
 * at will. The routine Fight only goes as far as the attacker's strike; what follows is driven by
 * the handlers OnStruck and OnSparksEnded. Each step is written down through Tell, with the time
 * since the last start.
 */
#include "tools/BoardPage.h"

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/board/FigureOnBoard.h"
#include "engine/board/MeshObject.h"
#include "engine/draw/Sprites.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Scenes.h"
#include "engine/sound/Music.h"

COMPONENT(BoardPage, Component)
FIELDS(m_Fields, m_Attacker, m_Defender, m_Sparks, m_Touched, m_Rig, m_Story)
HANDLERS(OnAgain, OnStruck, OnSparksEnded)
NEEDS(m_Fields, m_Attacker, m_Defender, m_Sparks, m_Touched, m_Rig, m_Story);

void BoardPage::OnCreate() {
    MakeFields();
    auto outline = New<Material>("outline");  // of the unit whose turn it is
    outline->SetColor("_OutlineColor", {1, 0.88f, 0.45f, 1});
    outline->SetFloat("_OutlineWidth", 0.015f);
    m_Attacker->GetObject().Get<FigureOnBoard>()->SetMaterial(outline, 1);
}

/// The part of the meadow's light that falls on a field there.
static glm::vec4 LightOn(glm::vec3 place) {
    // ALL is the extent of the whole board: 8 columns of 1.7, half a field for the shifted rows
    // and one field's width make 16.15; 5 rows of 1.47 and one field's height of 1.96 make 9.31.
    // The result holds the scale first and then the offset, both as shares of the board.
    constexpr glm::vec2 FIELD{1.7f, 1.96f}, ALL{16.15f, 9.31f};  // units
    return {FIELD / ALL, glm::vec2(place.x, place.z) / ALL};
}

void BoardPage::MakeFields() {
    constexpr int COLUMNS = 9, ROWS = 6;
    const char* pictures[] = {"Hex_Grass1", "Hex_Grass2", "Hex_Grass3", "Hex_Meadow1", "Hex_Meadow2"};
    for (int row = 0; row < ROWS; ++row) {
        for (int column = 0; column < COLUMNS; ++column) {
            Ref<Object> field = Templates::Make("BoardField", m_Fields);
            field->SetName(Format("Field_{0:D2}_{1:D2}", column, row));
            field->SetPosition(BoardPageUnit::PlaceOf(column, row));
            // A fixed formula instead of chance, so the meadow looks the same each time: column 2,
            // row 1 gives 31 % 5 = 1, Hex_Grass2.
            int pick = (column * 7 + row * 11 + column * row * 3) % 5;
            field->Get<MeshObject>()->SetSprite(Sprites::Find(pictures[pick]));
            field->Get<MeshObject>()->SetLight(0, LightOn(field->Position()));
        }
    }
}

void BoardPage::OnEnable() {
    CallLater("fight", 0, [this] { OnAgain(); });  // when the units are enabled, too
}

void BoardPage::OnClick(const Pointer& pointer) {
    // Fields are recognised by their parent, so whatever else is put under m_Fields would light up
    // as well.
    if (!pointer.pressed || pointer.pressed->Parent() != m_Fields) return;  // something of the screen
    m_Touched->SetActive(true);
    m_Touched->SetPosition(pointer.pressed->Position());
}

void BoardPage::OnAgain() {
    // This stops Fight, but the walks run on the units themselves and are stopped by their Reset.
    // Both must end before a new fight starts, or old walks would go on pulling the units.
    StopAllRoutines();
    m_happened.clear();
    m_since = Clock::GameTime();
    m_Attacker->Reset();
    m_Defender->Reset();
    m_Sparks->GetObject().SetActive(false);
    Music::Play("bgm_round_01_02");
    StartRoutine(Fight());
}

Routine BoardPage::Fight() {
    Tell("They walk up to each other");
    // Started on the unit and not on the page, so that the unit's own Reset can end it. The two
    // targets are neighbours in one row, 1.7 units apart.
    auto first = m_Attacker->StartRoutine(m_Attacker->WalkTo(BoardPageUnit::PlaceOf(3, 2)));
    auto second = m_Defender->StartRoutine(m_Defender->WalkTo(BoardPageUnit::PlaceOf(4, 2)));
    while (first->IsRunning() || second->IsRunning()) co_await NextFrame();
    Tell("The knight strikes");
    m_Attacker->Strike();
}

void BoardPage::OnStruck() {
    Tell("The blow lands");
    // A share of 1 empties a full gauge, so this single blow always fells the defender after a
    // Reset.
    m_Defender->Suffer(1);
    Tell("The orc falls");
    // The sparks are moved while they are still inactive, so they don't show at their old place
    // first.
    m_Sparks->GetObject().SetWorldPosition(m_Defender->GetObject().Find("Node_Body")->WorldPosition());
    m_Sparks->GetObject().SetActive(true);
    m_Sparks->Rewind();
    m_Rig->Shake({.magnitude = 1, .roughness = 25, .fadeOut = 0.3f, .move = {0.12f, 0.12f, 0}});
}

void BoardPage::OnSparksEnded() {
    Tell("The sparks have gone out");
    Music::Play("bgm_fe", 2);
    Tell("The music fades into another");
}

void BoardPage::Tell(std::string_view what) {
    // The lines add up until OnAgain clears them; with m_since at 12, a step at 13.5 is written as
    // 1.5 s.
    m_happened += Format("{0:0.0} s  {1}\n", Clock::GameTime() - m_since, what);
    m_Story->SetText(m_happened);
}
