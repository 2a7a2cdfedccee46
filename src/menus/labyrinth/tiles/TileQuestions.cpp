// What the springs, the shrine and the secret passage ask before they are used.
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/labyrinth/DataLabyrinth_Labyrinth.h"
#include "data/labyrinth/DataLabyrinth_Labyrinth_heal.h"
#include "data/labyrinth/DataLabyrinth_Labyrinth_restart_reward.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/labyrinth/Labyrinth.h"
#include "menus/labyrinth/talismans/Talismans.h"
#include "menus/shared/MenuScene.h"
#include "state/Defaults.h"
#include "state/labyrinth/LabyrinthData.h"
#include "state/labyrinth/LabyrinthStore.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// Base of these popups, which are opened with `List{tile}`. One button uses the tile and one passes it; who
/// closes the popup has decided nothing, and may tap the tile again.
class LabyrinthTileQuestion : public MenuScene {
public:
    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        tileData = Param<Ptr<LabyrinthTileData>>(data, 0);
        // A tile of another type is treated as no tile: the popup still opens, but Send then does
        // nothing.
        if (tileData && tileData->nLabyrinthTileType != Type()) tileData = nullptr;
        if (Type() != Labyrinth::TileType::REMOVE_DEBUFF)
            AudioController::PlayEffect("RUNE_product_ui_progress_popup_confirm");
    }

protected:
    virtual Labyrinth::TileType Type() const = 0;
    virtual void OnButtonOK() { Send(1); }
    virtual void OnButtonNext() {
        if (Labyrinth::PassesSeasonGuard(this)) Send(_tagDEFAULT::LABYRINTH_REWARD_PASS_SLOT);
    }

    /// Who has need of the tile must use it; the others are told so, and can only pass.
    void ShowNeed(bool hasNeed, bool isReady) {
        // A need without readiness switches both buttons off: a wounded team that has not picked a
        // way can neither confirm nor pass, just pick or close.
        SetUI_ButtonInteractable(m_OKButton, hasNeed && isReady);
        SetUI_ButtonInteractable(m_NextButton, !hasNeed);
        SetUI_ActiveSelf(m_noticeText, !hasNeed);
    }

    void Send(int slot) {
        if (!tileData) return;
        // Emptying tileData in the same step as sending means that a second tap finds nothing to
        // send. The exchanged pointer is a temporary of this statement, so it still holds the tile
        // until Complete returns.
        Labyrinth::Complete(*std::exchange(tileData, nullptr), slot);
        SSSceneManager::CheckSceneClose(GetObject().Name());
    }

    /// The ways to heal that the tile offers; empty where one has no row.
    std::vector<Ptr<const DataLabyrinth_Labyrinth_heal::groupData>> Offers() const {
        std::vector<Ptr<const DataLabyrinth_Labyrinth_heal::groupData>> rows;
        if (!tileData) return rows;
        // Slot keys are dropped, so a way is known by its position from here on; a missing row
        // must stay in the list as an empty entry, or later ways would move up to a wrong slot.
        for (auto& [slot, offer] : tileData->dLabyrinthTileSelectRewardDatas->Datas)
            rows.push_back(RowOf<DataLabyrinth_Labyrinth_heal>(offer->nRewardIndex));
        return rows;
    }

    Ptr<LabyrinthTileData> tileData;  // empty: there is nothing to send
    Ref<Button> m_OKButton, m_NextButton;
    Ref<Label> m_DescText;
    Ref<Object> m_noticeText;
};

COMPONENT(LabyrinthTileQuestion, MenuScene)
FIELDS(m_OKButton, m_NextButton, m_DescText, m_noticeText)
HANDLERS(OnButtonOK, OnButtonNext);

/// One of the ways to recover.
class SlotRecoveryInfo : public Component {
public:
    void SetCard(const Ptr<const DataLabyrinth_Labyrinth_heal::groupData>& way, bool isButton,
                 bool isChosen) {
        SetUI_ActiveSelf(this, way != nullptr);
        if (way) SetUI_Text(m_DescText, way->excelData.recovery_desc);
        SetUI_ButtonInteractable(GetObject().Get<Button>(), isButton);
        SetUI_ActiveSelf(m_SelectImage, isChosen);
    }

protected:
    Ref<Object> m_SelectImage;
    Ref<Label> m_DescText;
};

COMPONENT(SlotRecoveryInfo, Component) FIELDS(m_SelectImage, m_DescText);

// Lets the player pick one of several ways to heal. A tap only marks a card and redraws; the OK
// button sends the mark, position 0 as slot 1.
class ZiVuriPopup_Labyrinth_Check_Recovery : public LabyrinthTileQuestion {
protected:
    Labyrinth::TileType Type() const override { return Labyrinth::TileType::RECORVERY; }

    void Draw() override {
        if (!tileData) return;
        auto ways = Offers();
        // Fits the list to the cards: surplus ways are cut off and lacking ones filled with empty
        // entries, so one index serves both lists.
        ways.resize(listRecoveryInfo.size());
        // Counting starts at 1, so a hero at 0 gives no need here; the revival question counts
        // from 0.
        bool hasWounded = Labyrinth::CountHeroesBetween(1, Labyrinth::UNHURT - 1) > 0;
        for (size_t slot = 0; slot < ways.size(); ++slot)
            listRecoveryInfo[slot]->SetCard(ways[slot], hasWounded, static_cast<int>(slot) == nSelctedSlot);
        // With three cards and two ways, one entry is empty and 1 < 3 leaves a need; with no ways
        // at all 3 < 3 fails, and the player may pass although heroes are wounded.
        ShowNeed(hasWounded && std::ranges::count(ways, nullptr) < std::ssize(ways), nSelctedSlot >= 0);
    }

    void OnClickItem(int nSlotNo) {
        nSelctedSlot = nSlotNo;
        Redraw();
    }
    void OnButtonOK() override { Send(nSelctedSlot + 1); }
    void OnButtonNext() override { Send(_tagDEFAULT::LABYRINTH_REWARD_PASS_SLOT); }

    std::vector<Ref<SlotRecoveryInfo>> listRecoveryInfo;

private:
    int nSelctedSlot = -1;
};

COMPONENT(ZiVuriPopup_Labyrinth_Check_Recovery, LabyrinthTileQuestion)
FIELDS(listRecoveryInfo)
HANDLERS(OnClickItem);

class ZiVuriPopup_Labyrinth_Check_Revival : public LabyrinthTileQuestion {
protected:
    Labyrinth::TileType Type() const override { return Labyrinth::TileType::REVIVAL; }

    void Draw() override {
        auto ways = Offers();
        // There is no choice to make here, so the last offer supplies the text and ShowNeed is
        // told that all is ready.
        auto way = ways.empty() ? nullptr : ways.back();
        if (way) SetUI_Text(m_DescText, way->excelData.recovery_desc);
        ShowNeed(way && Labyrinth::CountHeroesBetween(0, Labyrinth::UNHURT - 1) > 0, true);
    }
};

COMPONENT(ZiVuriPopup_Labyrinth_Check_Revival, LabyrinthTileQuestion);

class ZiVuriPopup_Labyrinth_Check_Remove_Debuff : public LabyrinthTileQuestion {
protected:
    Labyrinth::TileType Type() const override { return Labyrinth::TileType::REMOVE_DEBUFF; }
    void Draw() override { ShowNeed(!Talismans::Held(Talismans::Kind::DEBUFF).empty(), true); }

    void OnButtonOK() override {
        // Sent as slot 0, below the slots that the other questions confirm with, so no particular
        // curse is named.
        constexpr int ANY_CURSE = 0;
        if (Labyrinth::PassesSeasonGuard(this)) Send(ANY_CURSE);
    }
};

COMPONENT(ZiVuriPopup_Labyrinth_Check_Remove_Debuff, LabyrinthTileQuestion);

// Does not use ShowNeed: the passage may be taken or left freely, so only the OK button depends on
// whether it leads anywhere.
class ZiVuriPopup_Labyrinth_Check_Secret_Passage : public LabyrinthTileQuestion {
protected:
    Labyrinth::TileType Type() const override { return Labyrinth::TileType::SECRET_PASSAGE; }

    void Draw() override {
        constexpr int LEADS_TO = 40397, POINTS_FOR_IT = 40398, FLOOR = 40399;
        if (!tileData) return;
        // From floor 12 a parameter of 3 leads to 15.
        int floor = UserData::sLabyrinthData->nLabyrinthFloor + tileData->nLabyrinthParam;
        // A parameter of 0 or less, or a floor that the table does not have, closes the passage
        // and swaps the panels.
        bool leadsOn = tileData->nLabyrinthParam > 0 && FindRowOf<DataLabyrinth_Labyrinth>(floor);
        SetUI_ActiveSelf(m_PassagePanel, leadsOn);
        SetUI_ActiveSelf(m_DisablePanel, !leadsOn);
        SetUI_ButtonInteractable(m_OKButton, leadsOn);
        SetUI_Text(m_AreaText, GetMsg(FLOOR, {floor}));
        SetUI_Text(m_DescText, GetMsg(LEADS_TO, {floor}));
        auto start = FindRowOf<DataLabyrinth_Labyrinth_restart_reward>(floor);
        // Where the floor has no such row, the text is emptied rather than left at an older value.
        SetUI_Text(m_RewardDescText,
                   start ? GetMsg(POINTS_FOR_IT, {start->excelData.labyrinthreward_cnt1}) : "");
    }

    Ref<Label> m_AreaText, m_RewardDescText;
    Ref<Object> m_PassagePanel, m_DisablePanel;
};

COMPONENT(ZiVuriPopup_Labyrinth_Check_Secret_Passage, LabyrinthTileQuestion)
FIELDS(m_AreaText, m_RewardDescText, m_PassagePanel, m_DisablePanel);
