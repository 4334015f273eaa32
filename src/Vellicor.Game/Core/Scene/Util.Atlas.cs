/*
 * Finds an atlas by its type; None and unknown values give null.
 */
namespace Vellicor.Game;

public static partial class Util
{
    /// <summary>
    /// Each index equals the enum value: ShopIcon is at 2.
    /// </summary>
    static readonly Atlas?[] atlases =
        [null, .. Enum.GetValues<eAtlasType>().Where(type => type != eAtlasType.None).Select(type => new Atlas(type.ToString()))];

    public static Atlas? GetAtlas(eAtlasType type)
    {
        bool isKnown = type >= 0 && (int)type < atlases.Length;
        return isKnown ? atlases[(int)type] : null;
    }
}
