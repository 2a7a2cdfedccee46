/*
 * Checks a list that reuses a handful of rows for any number of items, in four directions.
 * SetItems fills the shared s_items before it calls Setup, since rows read their item from there
 * in Reload. Check then works out from the scroll offset where each visible item belongs and
 * compares that with the rows it finds. One test applies random operations; the others pin down
 * exact sizes and offsets.
 */
#include "ui/lists/LoopScrollView.h"

#include "engine/base/Random.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/ScrollView.h"
#include "tests/engine/screen/ScreenTest.h"
#include "ui/lists/LoopBaseItem.h"

namespace {

std::vector<int> s_items;  // what the list shows

class TestRow : public LoopBaseItem {
public:
    int shown = 0;
    void Reload(LoopScrollView& list, int index) override {
        LoopBaseItem::Reload(list, index);
        shown = s_items.at(static_cast<size_t>(index));
    }
};
COMPONENT(TestRow, LoopBaseItem);

class LoopScrollViewTest : public ScreenTest {
protected:
    LoopScrollView& Make(const std::string& type, int count) {
        bool isUpright = type.ends_with("Bottom") || type.ends_with("Top");
        Show("<scrollView name='List' at='center' size='550,550' content='Content' horizontal='" +
             std::string(isUpright ? "false" : "true") + "' vertical='" + (isUpright ? "true" : "false") +
             "'><LoopScrollView type='" + type +
             "' rowTemplate='Row'/><TouchArea/><object name='View' at='fill'><Mask/><object name='Content' "
             "at='fill'/></object><object name='Row' size='100,100'><TestRow/></object></scrollView>");
        LoopScrollView& list = Part<LoopScrollView>("List");
        SetItems(list, count);
        return list;
    }
    static void SetItems(LoopScrollView& list, int count) {
        // Counts on across calls, so no item gets a number used before, and a row left over from
        // an earlier fill cannot look right by chance.
        static int s_next = 0;
        s_items.resize(static_cast<size_t>(count));
        for (int& item : s_items) item = ++s_next;
        list.Setup(count);
    }

    /// Every item that the view shows has a row of its own, in its place, with what the item is now.
    static std::string Check(LoopScrollView& list) {
        Object& content = *list.scrollRect().Content();
        Object& view = *content.Parent();
        std::map<int, Rect> rows;  // what they cover of the view
        for (Object* row : content.Children()) {
            auto cell = row->Get<TestRow>();
            if (!cell || !row->ActiveSelf()) continue;
            if (cell->shown != s_items.at(static_cast<size_t>(cell->Index())))
                return row->Name() + " is stale";
            // Goes through world space, because places are compared in the frame of the view and
            // not of the content that moves in it.
            glm::vec2 center(glm::inverse(view.ToWorld()) * row->ToWorld() *
                             glm::vec4(row->LocalRect().Center(), 0, 1));
            if (!rows.emplace(cell->Index(), Rect{center - 50.f, center + 50.f}).second)
                return row->Name() + " is there twice";
        }
        int axis = !list.scrollRect().IsHorizontal();
        Rect whole = view.LocalRect();
        for (int item = 0; item < static_cast<int>(s_items.size()); ++item) {
            // These two begin at the high end of their axis and count down. With a start margin of
            // 10 and no scrolling, item 0 covers max - 110 to max - 10.
            bool isHigh = list.type == LoopScrollView::LoopType::TopToBottom ||
                          list.type == LoopScrollView::LoopType::RightToLeft;
            float from = list.extraContentLengthStart + 100 * static_cast<float>(item);
            float offset = content.GetAnchors().offset[axis];
            float begin = isHigh ? whole.max[axis] + offset - from - 100 : whole.min[axis] + offset + from;
            // An item that only touches the edge counts as out of view and needs no row.
            if (begin + 100 <= whole.min[axis] || begin >= whole.max[axis]) continue;
            auto row = rows.find(item);
            if (row == rows.end()) return "item " + std::to_string(item) + " has no row";
            if (std::abs(row->second.min[axis] - begin) > 0.1f)
                return "item " + std::to_string(item) + " stands in the wrong place";
        }
        return "";
    }
};

TEST_F(LoopScrollViewTest, AFewRowsServeAnyNumberOfItems) {
    LoopScrollView& list = Make("TopToBottom", 100);
    EXPECT_EQ(list.itemGenerate(), 8);  // five and a half are seen
    EXPECT_EQ(list.scrollRect().Content()->ChildCount(), 8);
    EXPECT_EQ(list.scrollRect().Content()->Size().y, 10'020);
    SetItems(list, 100'000);
    EXPECT_EQ(list.scrollRect().Content()->ChildCount(), 8);
    // Fewer items than rows: a surplus row left active with an index of 3 or more would make the
    // lookup in Check throw.
    SetItems(list, 3);
    EXPECT_EQ(Check(list), "");
    list.Setup(-1);
    EXPECT_FALSE(list.scrollRect().Content()->FindIn<TestRow>(Object::ACTIVE));
}

TEST_F(LoopScrollViewTest, WhateverHappensNoRowIsStaleOrMissing) {
    // A fixed seed repeats the same steps in each run, so a failing step can be reached again.
    Random::Seed(7);
    for (const char* type : {"TopToBottom", "BottomToTop", "LeftToRight", "RightToLeft"}) {
        LoopScrollView& list = Make(type, 200);
        int axis = !list.scrollRect().IsHorizontal();
        for (int step = 0; step < 300; ++step) {
            switch (Random::Range(0, 6)) {
                case 0:
                    SetItems(list, Random::Range(0, 300));
                    break;
                case 1:
                    list.scrollRect().SetPosition(axis, Random::Range(0.f, 1.f));
                    break;
                case 2:
                    // The indices go below 0 and beyond the last item, so the list has to cope
                    // with both.
                    list.SetMoveIndexRow(Random::Range(-5, 320), Random::Range(0, 2) == 0);
                    break;
                case 3: {
                    float size = Random::Range(100.f, 900.f);
                    list.GetObject().SetSize({size, size});
                    break;
                }
                case 4: {  // a finger throws it
                    float way = Random::Range(-250.f, 250.f);
                    Down(569, 320), Move(569 + (axis ? 0 : way / 2), 320 + (axis ? way / 2 : 0));
                    Move(569 + (axis ? 0 : way), 320 + (axis ? way : 0));
                    Up(569 + (axis ? 0 : way), 320 + (axis ? way : 0));
                    break;
                }
                default:
                    list.GetObject().SetActive(!list.GetObject().ActiveSelf());
            }
            Frame::Run();
            // A hidden list goes on being changed but is checked only once it is shown again, when
            // it must have caught up.
            if (!list.GetObject().ActiveSelf()) continue;
            ASSERT_EQ(Check(list), "") << type << ", step " << step;
        }
        list.GetObject().Root().DestroyNow();
    }
}

TEST_F(LoopScrollViewTest, AnItemIsBroughtToTheMiddleUnlessItIsWellInView) {
    LoopScrollView& list = Make("TopToBottom", 100);
    auto scrolled = [&] { return list.scrollRect().Content()->GetAnchors().offset.y; };
    // Item 3 covers 310 to 410 of the content and the view 0 to 550, so nothing moves.
    list.SetMoveIndexRow(3);
    EXPECT_EQ(scrolled(), 0);
    list.scrollRect().Content()->SetPosition(list.scrollRect().Content()->Position() + glm::vec3(0, 150, 0));
    list.SetMoveIndexRow(2);
    EXPECT_EQ(scrolled(), 150);
    // Centring item 0 would give 10 + 50 - 275 = -215, so the offset is held at the start, 0.
    list.SetMoveIndexRow(0);
    EXPECT_EQ(scrolled(), 0) << "it was out of view";
    list.SetMoveIndexRow(50);
    // The middle of item 50 is at 10 + 5000 + 50, and half the view, 275, lies before it.
    EXPECT_EQ(scrolled(), 10 + 5050 - 275);
    // An index past the end leads to the end of the content, where the offset stops at 10,020 -
    // 550 = 9470. With true the list takes some frames to get there.
    list.SetMoveIndexRow(1000, true);
    EXPECT_TRUE(list.IsMoving());
    EXPECT_LT(scrolled(), 10'020 - 550);
    for (int i = 0; i < 5; ++i) Frame::Run();
    EXPECT_FALSE(list.IsMoving());
    EXPECT_EQ(scrolled(), 10'020 - 550);
}

TEST_F(LoopScrollViewTest, HeadersTakeThePlaceOfRows) {
    LoopScrollView& list = Make("TopToBottom", 20);
    for (int index : {0, 5}) {
        LoopScrollView::SkipItem skip;
        skip.index = index;
        skip.object = Object::Make("Header", &list.GetObject());
        skip.object->SetAnchors({});
        list.listSkip.push_back(skip);
    }
    // Make has set the list up without headers, so it is set up again to give them their places.
    // Each takes 100 and pushes on what follows: item 5 has five items and two headers before it,
    // 10 + 700 = 710.
    SetItems(list, 20);
    auto top = [&](const char* name) { return Scenes::Find(name)->GetAnchors().offset.y; };
    EXPECT_EQ(top("Header"), -10);
    EXPECT_EQ(top("item_0"), -110);
    EXPECT_EQ(top("item_4"), -510);
    EXPECT_EQ(list.listSkip[1].object->GetAnchors().offset.y, -610);
    EXPECT_EQ(top("item_5"), -710);
    EXPECT_EQ(list.scrollRect().Content()->Size().y, 2220);
    list.SetMoveIndexRow(19);
    Frame::Run();
    EXPECT_EQ(top("item_19"), -2110);
}

}  // namespace
