#pragma once
#include <string>

#include "data/item/DataItem_Item.h"
#include "data/item/runes/DataItem_Item_Upgrade_SubOp.h"
#include "state/Datas.h"

/// What a rune does besides its main option.
struct RuneOptionData : Record {
    int OptionSlot = 0;
    int OptionID = 0;
    int Param = 0, Param2 = 0;
    int AmplifyValue = 0;  // what a gem has added

    // By FindBaseData.
    Ptr<const DataItem_Item_Upgrade_SubOp::groupData> itemSubOpData;
    std::string EffectStrID;  // key of the text
    std::string EffectText;

    void FindBaseData() override;
    Ptr<RuneOptionData> DeepCopy() const { return CopyDeep(*this).As<RuneOptionData>(); }
};
struct RuneOptionDatas : KeyedDatas<RuneOptionData, &RuneOptionData::OptionSlot> {
    Ptr<RuneOptionDatas> DeepCopy() const { return CopyDeep(*this).As<RuneOptionDatas>(); }
};

/// A rune: in one of a hero's slots, in the inventory or in a shop.
struct RuneData : Record {
    static constexpr int SLOTS = 6, MAX_LEVEL = 15;

    int ISN = 0;  // serial of the item
    int ItemID = 0;
    int RuneSlot = 0;  // from 1
    int RuneLevel = 0;
    int RuneRarity = 0;
    int RuneMainEffectID = 0;  // index in DataMain_SystemEffect
    int RuneMainOptionID = 0;
    int RuneMainOptionParam = 0, RuneMainOptionParam2 = 0;
    int RuneLock = 0;
    int RuneConvertSlot = 0;                                         // the option that a gem has replaced
    Ptr<RuneOptionData> sRuneSubOptionData = New<RuneOptionData>();  // the prefix
    Ptr<RuneOptionDatas> dRuneOptionDatas = New<RuneOptionDatas>();

    // By FindBaseData.
    Ptr<const DataItem_Item::groupData> itemBaseData;
    int runeGrade = 0;  // 0 to 4: by its level, or by its rarity where that is higher
    std::string runeSystemEffect, runeMainEffectText;
    std::string runePrefixEffectText;         // "+5 Fierce "
    std::string runeGradeText, runeNameText;  // in the colour of the grade

    void FindBaseData() override;  // again after every change
    Ptr<RuneData> DeepCopy() const { return CopyDeep(*this).As<RuneData>(); }
};
struct RuneDatas : KeyedDatas<RuneData, &RuneData::RuneSlot> {};
