/*
 * Declares the field items as they stand in the table, together with the row type that adds a
 * parsed kind. The loader fills excelData first, then Init_Editor_LoadRow derives objType from its
 * ItemType text.
 */
#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_ItemBase : stResDataClone {
    int ItemID = 0;
    // ItemType is the kind as a word; code that needs the enum reads objType of the row.
    std::string PrefabName, ItemType, ItemHudIcon;
    int8_t HudType = 0;
    int AddScore = 0, AddCoin = 0, HpDamage = 0, TailRemove = 0;
    float SpeedValue = 0, ActTime = 0;
    int AreaSize = 0, LimitCount = 0;
    bool IsMoveMagnet = false, IsDestroy = false;
    float MoveSpeed_Z = 0, MoveSpeed_X = 0;
    int Rotation = 0;
    float MoveDelayTime = 0;
    std::string EffPolyChange, SoundHitEffect, SoundGainEffect, ParticleDamageDestroy, ParticleDamageShield,
        CountIcon_Start, CountIcon_End;
};

}  // namespace StructResource

/// Things that lie on a field. Of an earlier game: no scene brings this table.
class ItemData_ItemBase
    : public ItemData__BaseRes<StructResource::stResData_ItemBase, ItemData_ItemBase, int> {
public:
    // The values follow from the order, so an entry put in the middle shifts all after it. None is
    // 0 and also marks a kind that was not recognised.
    enum eItemType {
        None,
        Follower,
        Coin,
        Bomb,
        Wall,
        FinishLine,
        StartLine,
        RoadPlane,
        PortalIn,
        PortalOut,
        RandomItem,
        RandomBox,
        ShieldSuper,
        MagnetSuper,
        TutorLine,
        ShieldNormal,
        MagnetNormal,
        SpeedDown,
        SpeedUp,
        ScaleDown,
        ScaleUp,
        Laser,
        Candy,
        HeadPlus,
        ItemProp,
        HeadAcc,
        ShieldAcc,
        MagnetAcc,
        SpeedAcc,
        ItemBlind,
        ItemBounce,
        ItemReverse,
        ItemFrozen,
        MoveVelocity,
        MovePath,
        Trigger_In,
        Trigger_Out,
        TestEditor,
        DotDamage,
        DoubleAcc
    };
    struct groupData : TableRowOf<Row> {
        // Holds None until Init_Editor_LoadRow has run.
        eItemType objType = None;

        void Init_Editor_LoadRow() override;
    };
};
