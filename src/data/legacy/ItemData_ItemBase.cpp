/*
 * Registers the field items by ItemID and turns the kind, which the table holds as text, into an
 * enum value once per row while loading. Later code can then compare objType instead of strings.
 */
#include "data/legacy/ItemData_ItemBase.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"
#include "engine/base/Format.h"
#include "engine/objects/FieldText.h"
#include "framework/Logging.h"

namespace StructResource {
DESCRIBE(stResData_ItemBase, ItemID, PrefabName, ItemType, ItemHudIcon, HudType, AddScore, AddCoin, HpDamage,
         TailRemove, SpeedValue, ActTime, AreaSize, LimitCount, IsMoveMagnet, IsDestroy, MoveSpeed_Z,
         MoveSpeed_X, Rotation, MoveDelayTime, EffPolyChange, SoundHitEffect, SoundGainEffect,
         ParticleDamageDestroy, ParticleDamageShield, CountIcon_Start, CountIcon_End)
}

TABLE(ItemData_ItemBase).Key("ItemID");

using eItemType = ItemData_ItemBase::eItemType;
// Mirrors the enum in the header entry for entry, from None to DoubleAcc; a kind added there
// belongs here too.
ENUM_NAMES(eItemType, None, Follower, Coin, Bomb, Wall, FinishLine, StartLine, RoadPlane, PortalIn, PortalOut,
           RandomItem, RandomBox, ShieldSuper, MagnetSuper, TutorLine, ShieldNormal, MagnetNormal, SpeedDown,
           SpeedUp, ScaleDown, ScaleUp, Laser, Candy, HeadPlus, ItemProp, HeadAcc, ShieldAcc, MagnetAcc,
           SpeedAcc, ItemBlind, ItemBounce, ItemReverse, ItemFrozen, MoveVelocity, MovePath, Trigger_In,
           Trigger_Out, TestEditor, DotDamage, DoubleAcc);

void ItemData_ItemBase::groupData::Init_Editor_LoadRow() {
    SetFieldFromText(*FieldTypeOf<eItemType>(), &objType, excelData.ItemType);
    // Only the resulting value is tested, so a row that plainly says None is reported like one
    // with an unknown word. The row itself is not dropped here.
    if (objType == None)
        UtilFunction::LogError(Format("*** Error Init_Editor_LoadRow ItemData_ItemBase ID={0} ItemType={1}",
                                      excelData.ItemID, excelData.ItemType));
}
