/*
 * Loads scene, kit and template texts from a map and checks the objects, bindings and complaints
 * that come of them. Lamp and LampRoom are small components whose described fields and operations
 * the texts refer to by name. The scene called LampRoom gets a component of that class at its
 * root, which collects the lamps and notes the last choice. The tests follow the same texts
 * through loading, copying, making templates and replacing one scene by another.
 */
#include "engine/base/Describe.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Copier.h"
#include "engine/objects/FieldText.h"
#include "engine/objects/SceneText.h"
#include "engine/objects/Scenes.h"
#include "tests/engine/objects/ObjectsTest.h"

namespace {

enum class Mood { CALM, ANGRY };
ENUM_NAMES(Mood, CALM, ANGRY);

class Lamp : public Component {
public:
    Event<> click;
    Mood m_mood = Mood::CALM;
    Color m_color;
};
COMPONENT(Lamp, Component) FIELDS(click, m_mood, m_color);

struct LampRow : Record {
    std::string title;
    Ref<Lamp> lamp;
};
// Describing the row lets a scene text fill its title and its reference to a lamp by attributes of
// the same names.
DESCRIBE(LampRow, title, lamp)

class LampRoom : public Component {
public:
    int opened = 0, chosen = 0;
    int PickedCount() const { return static_cast<int>(m_Choices.size()); }
    Ref<Lamp> Main() const { return m_Main; }
    const std::vector<LampRow>& Rows() const { return m_Rows; }
    void OnCreate() override { ++opened; }

protected:
    std::vector<Ref<Lamp>> m_Choices;
    Ref<Lamp> m_Main;
    std::vector<LampRow> m_Rows;
    bool m_IsCache = true;
    void OnChoice(int number) { chosen = number; }
};
// What is listed here can be reached from a text, protected or not: m_Main as the attribute main,
// OnChoice as the value of a click. NEEDS turns a missing m_Main into a complaint in the log.
COMPONENT(LampRoom, Component) FIELDS(m_Choices, m_Main, m_Rows, m_IsCache) HANDLERS(OnChoice) NEEDS(m_Main);

class SceneFileTest : public ObjectsTest {
protected:
    // The source holds a reference to the map and not a copy, so a test may fill it after this
    // call, as long as it does so before loading.
    SceneFileTest() { TakeScenesFrom(files); }
    std::map<std::string, std::string> files;
};

// The attribute field adds each lamp to m_Choices of the room above it, while main and the lamp of
// a row find objects by name. OnChoice(2) stores its argument with the binding, so a click without
// values still delivers a number.
constexpr const char* ROOM = R"xml(<scene cache="false" main="Second">
  <use kit="Bulb" name="First" glow="#ff0000" field="m_Choices" click="OnChoice(1)"/>
  <use kit="Bulb" name="Second" mood="angry" field="m_Choices" click="OnChoice(2)" at="top-left" size="10,*" margin="5"/>
  <rows><row title="one" lamp="First"/><row title="two"/></rows>
</scene>)xml";
// The attribute glow is a parameter with a default, put in where $glow stands: First hands in red,
// Second keeps white. Attributes such as mood go on to the lamp itself.
constexpr const char* BULB = R"xml(<kit glow="#ffffff"><lamp color="$glow"/></kit>)xml";

TEST_F(SceneFileTest, AFileBecomesObjectsWithTheirPartsBound) {
    files = {{"scenes/LampRoom", ROOM}, {"kit/Bulb", BULB}};
    Ref<Object> root = Scenes::Load("LampRoom");
    ASSERT_TRUE(m_log.empty()) << m_log[0];
    Ref<LampRoom> room = root->Get<LampRoom>();
    EXPECT_EQ(room->opened, 1);
    EXPECT_EQ(room->PickedCount(), 2);
    EXPECT_EQ(room->Main()->GetObject().Name(), "Second");
    EXPECT_EQ(room->Main()->m_mood, Mood::ANGRY);
    EXPECT_EQ(root->Find("First")->Get<Lamp>()->m_color, (Color{1, 0, 0, 1}));
    EXPECT_EQ(room->Rows().at(0).lamp->GetObject().Name(), "First");
    EXPECT_EQ(room->Rows().at(1).title, "two");
    room->Main()->click.Raise();
    EXPECT_EQ(room->chosen, 2);

    // Makes the root 100 by 60 around its middle. A margin of 5 leaves Second 60 - 2 * 5 = 50
    // units high and puts its corner at -50 + 5 = -45 and 30 - 5 = 25.
    root->SetAnchors({{0, 0}, {0, 0}, {0.5f, 0.5f}, {0, 0}, {100, 60}});
    Object& second = room->Main()->GetObject();
    EXPECT_EQ(second.Size(), glm::vec2(10, 50));
    EXPECT_EQ(glm::vec2(second.Position()),
              glm::vec2(-45, 25));  // its top left corner, from the parent's middle
}

TEST_F(SceneFileTest, WhatAPieceIsGivenLiesInItsSlotUnlessItSaysOtherwise) {
    files = {{"scenes/LampRoom", R"xml(<scene main="Inside"><use kit="Box" name="Chest">
                 <lamp name="Inside"/> <lamp name="Outside" slot="false"/>
             </use></scene>)xml"},
             {"kit/Box", R"xml(<kit><object><object name="Lining" slot="true"/></object></kit>)xml"}};
    Ref<Object> root = Scenes::Load("LampRoom");
    ASSERT_TRUE(m_log.empty()) << m_log[0];
    // The use names the outer object of the piece Chest. Its children go into the object marked as
    // slot, unless slot='false' keeps them directly below Chest.
    EXPECT_TRUE(root->FindPath("Chest/Lining/Inside"));
    EXPECT_TRUE(root->FindPath("Chest/Outside"));
}

TEST_F(SceneFileTest, ACopyPointsIntoItself) {
    files = {{"scenes/LampRoom", ROOM}, {"kit/Bulb", BULB}};
    Ref<Object> root = Scenes::Load("LampRoom");
    Ref<Object> copy = Copy(*root);
    Ref<LampRoom> room = copy->Get<LampRoom>();
    // The counter is not among the described fields, so the copy counts its own OnCreate from 0; a
    // count taken over from the original would make 2.
    EXPECT_EQ(room->opened, 1);
    EXPECT_EQ(room->Main(), copy->Find("Second")->Get<Lamp>());
    EXPECT_EQ(room->Rows().at(0).lamp, copy->Find("First")->Get<Lamp>());
    // The binding of the click has to be moved to the copied room as well, or the original would
    // receive the choice.
    room->Main()->click.Raise();
    EXPECT_EQ(room->chosen, 2);
    EXPECT_EQ(root->Get<LampRoom>()->chosen, 0);
}

TEST_F(SceneFileTest, EachMistakeIsNamedWithFileAndLineAndTheRestStands) {
    struct Case {
        const char* text;
        const char* complaint;
    };
    const Case cases[] = {
        {"<scene main='L'>\n<lamp name='L'/>\n<lampe/></scene>",
         "LampRoom.xml:3: there is no component Lampe"},
        {"<scene main='L'>\n<lamp name='L' mood='sad'/></scene>",
         "LampRoom.xml:2: mood=\"sad\": no such choice"},
        {"<scene main='L'>\n<lamp name='L' color='red'/></scene>", "not a colour"},
        {"<scene main='L'>\n<lamp name='L' weight='3'/></scene>", "nothing here has a field weight"},
        {"<scene main='L'>\n<lamp name='L' click='OnNothing'/></scene>",
         "no component above has the operation OnNothing"},
        {"<scene main='L'>\n<lamp name='L' field='m_None'/></scene>",
         "no component above has the field m_None"},
        {"<scene main='L'>\n<lamp name='L'/><use kit='None'/></scene>", "no piece of the kit is called None"},
        {"<scene main='M'>\n<lamp name='L'/></scene>", "LampRoom.xml:1: main=\"M\": no such object"},
        {"<scene>\n<lamp name='L'/></scene>", "LampRoom needs m_Main"},
        {"<scene main='L'>\n<lamp name='L' size='wide'/></scene>", "size=\"wide\": "},
        {"<scene main='L'>\n<lamp name='L'></scene>", "LampRoom.xml:2"},
    };
    for (const Case& c : cases) {
        m_log.clear();
        files["scenes/LampRoom"] = c.text;
        // Each case puts another text under the same path, so what was read before has to be
        // dropped.
        SceneTexts::Forget();
        Ref<Object> root = Scenes::Load("LampRoom");
        EXPECT_TRUE(Logged(c.complaint)) << c.text << "\n" << (m_log.empty() ? "nothing logged" : m_log[0]);
        // A text that cannot be parsed, like the unclosed lamp, may give no root at all. Whatever
        // does load must still contain L.
        EXPECT_TRUE(!root || root->Find("L"));
    }
    EXPECT_FALSE(Scenes::Load("Nowhere"));
    EXPECT_TRUE(Logged("there is no scene file scenes/Nowhere"));
}

TEST_F(SceneFileTest, ATemplateIsCopiedAndWokenBeforeItsCallerGetsIt) {
    files["templates/Prefabs/LampRoom"] = "<template main='L'><lamp name='L'/></template>";
    Ref<Object> parent = Object::Make("parent");
    Ref<Object> first = Templates::Make("Prefabs/LampRoom", parent),
                second = Templates::Make("Prefabs/LampRoom", parent);
    // OnCreate has run by the time Make returns, and each call gives an object of its own. The
    // class and the name come from the last part of the path.
    EXPECT_EQ(first->Get<LampRoom>()->opened, 1);
    EXPECT_NE(first, second);
    EXPECT_EQ(parent->ChildCount(), 2);
    EXPECT_EQ(first->Name(), "LampRoom");
}

TEST_F(SceneFileTest, ASceneInPlaceOfAllOthersSparesWhatIsKept) {
    files = {{"scenes/LampRoom", ROOM}, {"kit/Bulb", BULB}};
    Ref<Object> kept = Object::Make("kept"), other = Object::Make("other");
    Scenes::Keep(*kept);
    bool arrived = false, mayStand = false;
    // The last function is asked whether the new scene may take its place. While it says no,
    // progress rests at 0.9 and the old objects stay; after that the other callback receives the
    // new root.
    auto loading = Scenes::LoadLater(
        "LampRoom", false, [&](Ref<Object> root) { arrived = root->Name() == "LampRoom"; },
        [&] { return mayStand; });
    Frame::Run();
    EXPECT_FLOAT_EQ(loading->Progress(), 0.9f);
    EXPECT_TRUE(other);
    mayStand = true;
    Frame::Run();
    EXPECT_TRUE(arrived && loading->IsDone());
    // Both objects stood at the top level; Keep is what makes the difference.
    EXPECT_FALSE(other);
    EXPECT_TRUE(kept);
}

}  // namespace
