#pragma once
#include <vector>

#include "engine/base/Record.h"
#include "engine/objects/Object.h"

class LoopBaseItem;
class ScrollView;

/// A list as long as you like that costs no more than the rows in view: they are copies of one template, and
/// one that leaves the view comes back at the other end with another item. It stands on the object of the
/// scroll view.
///
///     m_list->Setup(heroes.size());          // whenever the items have changed
///     void HeroRow::Reload(LoopScrollView& list, int index) { LoopBaseItem::Reload(list, index); … }
class LoopScrollView : public Component {
public:
    enum class LoopType { TopToBottom, BottomToTop, LeftToRight, RightToLeft };

    /// What takes the place of a row without being an item: headers, banners.
    struct SkipItem : Record {
        int index = 0;  // of the item that it stands before
        Ref<Object> object;
    };

    /// Shows so many items, each drawn anew. A hidden list does it when it is shown.
    void Setup(int numberItem);
    /// Draws what has come into view; scrolling does it by itself.
    void InternalReload() { ShowRows(false); }

    /// Brings the item to the middle, as far as the list goes; one that is well in view stays where it is.
    /// `isWaitMove`: within `fMoveOffsetTime`.
    void SetMoveIndexRow(int index, bool isWaitMove = false);
    bool IsMoving() const { return m_move && m_move->IsRunning(); }

    bool isInit() const { return m_isInit; }  // has shown its items
    int itemGenerate() const;                 // as many rows as its view needs for any number of items
    ScrollView& scrollRect() const;

    // Set them before `Setup`.
    LoopType type = LoopType::TopToBottom;
    float itemSize = 100;  // of a row with the gap behind it
    float extraContentLengthStart = 10, extraContentLengthEnd = 10;
    float fMoveOffsetTime = 0.3f;    // seconds
    std::vector<SkipItem> listSkip;  // by index

    void OnCreate() override;
    void OnEnable() override;
    void OnResize() override;

protected:
    Ref<LoopBaseItem> m_rowTemplate;

private:
    void Draw();
    void MakeRows();
    void ShowRows(bool isAll);
    void ShowSkipItems();
    Routine MoveTo(float scrolled);

    int Axis() const { return type == LoopType::TopToBottom || type == LoopType::BottomToTop; }
    bool BeginsHigh() const { return type == LoopType::TopToBottom || type == LoopType::RightToLeft; }
    float ViewLength() const;
    float ContentLength() const;
    float Scrolled() const;  // how much of the content has gone out of view
    void SetScrolled(float scrolled);
    void Place(Object& object, float from) const;
    float PlaceOf(int slot) const { return extraContentLengthStart + itemSize * static_cast<float>(slot); }
    int SlotOf(int item) const;
    int ItemFrom(int slot) const;

    std::vector<Ref<LoopBaseItem>> m_rows;
    Ptr<RunningRoutine> m_move;
    int m_count = 0;
    bool m_isDue = false, m_isInit = false;
};
