using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;
using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game;

/// <summary>The item's picture.</summary>
public sealed partial class ItemInfo
{
    public string GetSprite()
    {
        if (IsJewel())
            return GetJewelSprite(transparent: false);
        if (IsRune())
            return itemQuality switch
            {
                S => "Ruin Stone_03",
                A => "Ruin Stone_00",
                _ => "Ruin Stone_02",
            };
        string sprite = ItemWords.Find(this)?.Sprite ?? "";
        if (!IsHeroEquipmentItem())
            return sprite;
        return sprite.Replace("#", ((int)itemQuality + 1).ToString()) + (itemQuality, reinforceLevel) switch
        {
            (S, > 60) => "_s50",
            (S, > 30) => "_s30",
            _ => "",
        };
    }

    /// <summary>A jewel looks like its first stat; a 2 in front marks the higher grade.</summary>
    /// <param name="transparent">As it shows in a socket.</param>
    public string GetJewelSprite(bool transparent)
    {
        string jewel = statAddList[0].statType switch
        {
            Attack or CriticalDamage => "jewel5",
            Stamina or Tough => "jewel1",
            Defence or DamageReduce => "jewel2",
            MagicDefence or MagicDamageReduce => "jewel3",
            Resist or Cooltime => "jewel4",
            Evade or Haste => "jewel8",
            _ => "jewel7",
        };
        return $"{(itemQuality == S ? "2" : "")}{jewel}{(transparent ? "_a" : "")}";
    }

    public string GetTransparentSprite() => itemID switch
    {
        DustOfSoul => "soul_powder_t",
        OblivionBead => "oblivion_bead",
        _ => IsJewel() ? GetJewelSprite(transparent: true) : GetSprite(),
    };

    /// <summary>Ask <see cref="HasSocketItem"/> first.</summary>
    public string GetSocketItemSprite() => socketItem!.GetTransparentSprite();

    public Atlas GetAtlas() => Util.GetAtlas(
        itemID is MagicFish or DragonsEye or GhostBead or LivingFire or AncientIce or DemonCrystal or DarkStone
            ? eAtlasType.SpellIcon2
            : eAtlasType.ItemIcon)!;
}
