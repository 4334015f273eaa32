namespace Vellicor.Protocol;

/// <summary>Options of several flags as the settings keep them: "1,0,1,".</summary>
public static partial class ExtensionMethods
{
    const int SortFlags = 6, SellFlags = 6, SellQualityFlags = 4, StorageSellFlags = 8;

    public static string ToItemSortOption(this bool[] flags) => WriteFlags(flags, SortFlags);
    public static string ToItemSellOption(this bool[] flags) => WriteFlags(flags, SellFlags);
    public static string ToItemSellQualityOption(this bool[] flags) => WriteFlags(flags, SellQualityFlags);
    public static string ToStorageItemSellOption(this bool[] flags) => WriteFlags(flags, StorageSellFlags);

    public static bool[] ToItemSortOption(this string text, bool[] otherwise) => ReadFlags(text, SortFlags, otherwise);
    public static bool[] ToItemSellOption(this string text, bool[] otherwise) => ReadFlags(text, SellFlags, otherwise);
    public static bool[] ToItemSellQualityOption(this string text, bool[] otherwise) => ReadFlags(text, SellQualityFlags, otherwise);
    public static bool[] ToStorageItemSellOption(this string text, bool[] otherwise) => ReadFlags(text, StorageSellFlags, otherwise);

    static string WriteFlags(bool[] flags, int size) => string.Concat(flags.Take(size).Select(flag => flag ? "1," : "0,"));

    /// <param name="otherwise">Holds when the text is missing or lacks a flag.</param>
    static bool[] ReadFlags(string text, int size, bool[] otherwise)
    {
        string[] pieces = text.Split(',');
        return pieces.Length < size ? otherwise : [.. pieces.Take(size).Select(piece => piece != "0")];
    }
}
