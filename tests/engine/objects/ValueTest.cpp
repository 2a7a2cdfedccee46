/*
 * Checks that a Value gives back exactly the type it was given, with no conversion between
 * numbers, enums and lists. Two kinds look further: a record also answers for its described base,
 * and a component for whether it still exists. ObjectsTest serves as the fixture because the last
 * test makes an object.
 */
#include "engine/objects/Value.h"

#include "engine/base/Describe.h"
#include "tests/engine/objects/ObjectsTest.h"

namespace {

enum class Colour { RED, GREEN };
enum class Size { SMALL, LARGE };
struct Animal : Record {
    int legs = 0;
};
struct Dog : Animal {};
DESCRIBE(Animal, legs)
DESCRIBE(Dog, BASE(Animal))

using ValueTest = ObjectsTest;

TEST_F(ValueTest, ATypeIsExact) {
    EXPECT_EQ(Value(5).As<int>(), 5);
    EXPECT_THROW(Value(5).As<float>(), std::runtime_error);
    EXPECT_THROW(Value().As<int>(), std::runtime_error);
    EXPECT_EQ(Value("text").As<std::string>(), "text");
    EXPECT_TRUE(Value(Colour::GREEN).Is<Colour>());
    // GREEN and LARGE are both 1 underneath, so the type must be kept along with the number.
    EXPECT_FALSE(Value(Colour::GREEN).Is<Size>());
    EXPECT_FALSE(Value(Colour::GREEN).Is<int>());
}

TEST_F(ValueTest, OneValueAndAListWithOneValueDiffer) {
    Value list = List{Colour::GREEN};
    EXPECT_FALSE(list.Is<Colour>());
    EXPECT_EQ(list.As<List>().at(0).As<Colour>(), Colour::GREEN);
    EXPECT_FALSE(Value(Colour::GREEN).Is<List>());
}

TEST_F(ValueTest, ARecordAnswersForItsBaseAndStaysTheSame) {
    auto dog = New<Dog>();
    Value value(dog);
    // Reading it as the base gives the same record and not a copy cut down to Animal.
    EXPECT_EQ(value.As<Ptr<Animal>>(), dog);
    EXPECT_EQ(value.As<Ptr<Dog>>(), dog);
    EXPECT_FALSE(Value(New<Animal>()).Is<Ptr<Dog>>());
}

TEST_F(ValueTest, AComponentThatIsGoneReadsAsEmpty) {
    class Part : public Component {};
    Ref<Part> part = Object::Make("part")->Add<Part>();
    Value value(part);
    EXPECT_EQ(value.As<Ref<Part>>(), part);
    part->GetObject().DestroyNow();
    EXPECT_FALSE(value.Is<Ref<Part>>());
    // Copying a value whose component is gone yields an empty one, so the dead reference is not
    // passed along.
    EXPECT_TRUE(Value(value).IsNone()) << "to whom it is handed on";
}

}  // namespace
