namespace Vellicor.Game;

public enum eAtlasType
{
    None = 0,
    UIIcon = 1,
    ShopIcon = 2,
    SpellIcon1 = 3,
    SpellIcon2 = 4,
    Island = 5,
    ItemIcon = 6,
}

public static partial class Util
{
    static readonly Atlas?[] atlases =
        [null, .. Enum.GetValues<eAtlasType>().Where(type => type != eAtlasType.None).Select(type => new Atlas(type.ToString()))];

    public static Atlas? GetAtlas(eAtlasType type) => (uint)type < (uint)atlases.Length ? atlases[(int)type] : null;
}
