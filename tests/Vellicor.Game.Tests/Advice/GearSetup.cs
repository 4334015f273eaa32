using System.Text.RegularExpressions;

namespace Vellicor.Game.Tests;

/// <summary>Prepares party and gear for the tests of the advisor. A piece of gear is written with its name, its rank and its level: "Sword B+5".</summary>
static partial class GearSetup
{
    static readonly eUnitPosition[] positions = [eUnitPosition.B, eUnitPosition.C];

    /// <summary>Makes these heroes the whole party.</summary>
    public static void SetParty(params Hero[] party)
    {
        foreach (Hero hero in DataManager.Instance.userData.heroData.GetHeroList())
        {
            int index = Array.IndexOf(party, hero);
            hero.allPosition = index < 0 ? eUnitPosition.None : positions[index];
        }
    }

    /// <summary>Puts exactly these items into the bag.</summary>
    public static void SetBag(IEnumerable<ItemInfo> items)
    {
        List<ItemInfo> bag = InventoryManager.Instance.GetItems();
        bag.Clear();
        bag.AddRange(items);
    }

    /// <summary>Creates the pieces of a text such as "Sword B+5, Staff S".</summary>
    public static List<ItemInfo> CreateGear(string pieces) => [.. PieceNotation.Matches(pieces).Select(CreatePiece)];

    /// <summary>Writes a piece as <see cref="CreateGear"/> reads it.</summary>
    public static string GetNotation(ItemInfo piece)
    {
        string level = piece.reinforceLevel > 0 ? $"+{piece.reinforceLevel}" : "";
        return $"{piece.itemID} {piece.itemQuality}{level}";
    }

    static ItemInfo CreatePiece(Match notation)
    {
        var id = Enum.Parse<eItemID>(notation.Groups[1].Value);
        var grade = Enum.Parse<eItemQuality>(notation.Groups[2].Value);
        ItemInfo piece = ItemData.Instance.GetItem(id, grade)!;
        piece.reinforceLevel = notation.Groups[3].Success ? int.Parse(notation.Groups[3].Value) : 0;
        piece.ComputeStatLines();
        return piece;
    }

    [GeneratedRegex(@"(\w+) ([CBAS])(?:\+(\d+))?")]
    private static partial Regex PieceNotation { get; }
}
