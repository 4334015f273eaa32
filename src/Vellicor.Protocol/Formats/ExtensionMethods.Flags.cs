namespace Vellicor.Protocol;

// The settings store options that consist of several flags as texts such as "1,0,1,".
public static partial class ExtensionMethods
{
    const int ItemSortFlagCount = 6;
    const int ItemSellFlagCount = 6;
    const int ItemSellQualityFlagCount = 4;
    const int StorageItemSellFlagCount = 8;

    public static string ToItemSortOption(this bool[] flags) => WriteFlags(flags, ItemSortFlagCount);
    public static string ToItemSellOption(this bool[] flags) => WriteFlags(flags, ItemSellFlagCount);
    public static string ToItemSellQualityOption(this bool[] flags) => WriteFlags(flags, ItemSellQualityFlagCount);
    public static string ToStorageItemSellOption(this bool[] flags) => WriteFlags(flags, StorageItemSellFlagCount);

    // These methods read the player's options for sorting and selling items from a saved text. If it is missing or has too few flags, they return the
    // default flags.
    public static bool[] ToItemSortOption(this string text, bool[] defaultFlags) => ReadFlags(text, ItemSortFlagCount, defaultFlags);
    public static bool[] ToItemSellOption(this string text, bool[] defaultFlags) => ReadFlags(text, ItemSellFlagCount, defaultFlags);
    public static bool[] ToItemSellQualityOption(this string text, bool[] defaultFlags) => ReadFlags(text, ItemSellQualityFlagCount, defaultFlags);
    public static bool[] ToStorageItemSellOption(this string text, bool[] defaultFlags) => ReadFlags(text, StorageItemSellFlagCount, defaultFlags);

    static string WriteFlags(bool[] flags, int count) => string.Concat(flags.Take(count).Select(flag => flag ? "1," : "0,"));

    static bool[] ReadFlags(string text, int count, bool[] defaultFlags)
    {
        string[] parts = text.Split(',');
        return parts.Length < count ? defaultFlags : [.. parts.Take(count).Select(part => part != "0")];
    }
}
