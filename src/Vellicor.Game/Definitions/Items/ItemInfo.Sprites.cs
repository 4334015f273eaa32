using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;
using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game;

/// <summary>This part of the class chooses the pictures that show the item.</summary>
public sealed partial class ItemInfo
{
    public string GetSprite()
    {
        if (IsJewel())
            return GetJewelSprite(transparent: false);
        if (IsRune())
            return GetRuneSprite();
        string sprite = ItemAppearance.Find(this)?.Sprite ?? "";
        if (!IsHeroEquipmentItem())
            return sprite;

        const string suffixOfSecondPicture = "_s30";
        const string suffixOfThirdPicture = "_s50";
        string qualityNumber = ((int)itemQuality + 1).ToString();
        bool changesWithLevel = itemQuality == S;
        string levelSuffix = reinforceLevel switch
        {
            > 60 when changesWithLevel => suffixOfThirdPicture,
            > 30 when changesWithLevel => suffixOfSecondPicture,
            _ => "",
        };
        const string qualityPlaceholder = "#";
        string spriteOfQuality = sprite.Replace(qualityPlaceholder, qualityNumber);
        return spriteOfQuality + levelSuffix;
    }

    string GetRuneSprite() => itemQuality switch
    {
        S => "Ruin Stone_03",
        A => "Ruin Stone_00",
        _ => "Ruin Stone_02",
    };

    /// <summary>The picture of a jewel. Its shape depends on the jewel's first stat, and jewels of quality S have pictures of their own.</summary>
    /// <param name="transparent">Whether the picture has no background, as it is shown in a socket.</param>
    public string GetJewelSprite(bool transparent)
    {
        string jewel = statLines[0].statType switch
        {
            Attack or CriticalDamage => "jewel5",
            Stamina or Tough => "jewel1",
            Defence or DamageReduce => "jewel2",
            MagicDefence or MagicDamageReduce => "jewel3",
            Resist or Cooltime => "jewel4",
            Evade or Haste => "jewel8",
            _ => "jewel7",
        };
        string qualityPrefix = itemQuality == S ? "2" : "";
        string transparentSuffix = transparent ? "_a" : "";
        return $"{qualityPrefix}{jewel}{transparentSuffix}";
    }

    /// <summary>The picture of the item without a background.</summary>
    public string GetTransparentSprite() => itemID switch
    {
        DustOfSoul => "soul_powder_t",
        OblivionBead => "oblivion_bead",
        _ => IsJewel() ? GetJewelSprite(transparent: true) : GetSprite(),
    };

    /// <summary>The picture of the jewel in the socket. Call this only if <see cref="HasSocketItem"/> is true.</summary>
    public string GetSocketItemSprite() => socketItem!.GetTransparentSprite();

    /// <summary>The atlas that contains the item's picture. Some materials are shown with the icon of a spell.</summary>
    public Atlas GetAtlas()
    {
        bool hasSpellIcon = itemID is MagicFish or DragonsEye or GhostBead or LivingFire or AncientIce or DemonCrystal or DarkStone;
        return Util.GetAtlas(hasSpellIcon ? eAtlasType.SpellIcon2 : eAtlasType.ItemIcon)!;
    }
}
