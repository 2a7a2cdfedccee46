#pragma once
#include <optional>
#include <string>

#include "menus/shared/Card.h"
#include "state/quest/QuestData.h"

class Button;
class Image;
class Label;
class Slider;
class SlotItemCard;

/// A quest of an event with its reward, and the button that claims it: the kit's `EventQuestRow` and
/// `EventQuestTile`. Every part is optional.
class SlotQuestEventCard : public Card {
public:
    /// In place of what it says by itself: the quest's name, "3/10", and nothing.
    struct Texts {
        std::optional<std::string> title, value, sub;
    };

    /// Reads `QuestIndex`, `Count` and `eStatus`.
    void SetCardData(Ptr<QuestData> data, Texts texts = {});
    /// Whether the button shows while there is nothing to claim.
    void SetRecieveButtonActive(bool isActive) { m_isRecieveButtonActive = isActive; }
    /// For a step of a chain: the count at which its gauge begins.
    void SetGaugeStart(int count) { m_gaugeStart = count; }

    Ref<Image> IconImage;  // left to its page, as the next is
    Ref<Object> Marker;

protected:
    void Draw() override;
    void OnButtonReceive();

    Ref<Object> m_Panel, CompletePanel, ReadyPanel;
    Ref<SlotItemCard> slotItemCard;
    Ref<Label> Title, ValueText, SubText;
    Ref<Slider> Gauge;
    Ref<Button> RecieveButton;
    bool m_isRecieveButtonActive = true;

private:
    Ptr<QuestData> m_QuestData;
    Texts m_texts;
    int m_gaugeStart = 0;
};
