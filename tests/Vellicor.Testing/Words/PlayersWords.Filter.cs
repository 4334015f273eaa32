namespace Vellicor.Testing;

// The player's filter, which chooses what is dismantled in the bag.
public static partial class PlayersWords
{
    /// <summary>Lets the filter choose items of these grades, and no others. The same grades hold for all kinds of items.</summary>
    public static void ChooseGradesToDismantle(params eItemQuality[] grades)
    {
        const int sameGradesForAllKinds = 0;
        eItemQuality[] allGrades = [eItemQuality.C, eItemQuality.B, eItemQuality.A, eItemQuality.S];
        DataManager.SaveDismantlingMode(sameGradesForAllKinds);
        DataManager.SaveDismantledQualities(Array.ConvertAll(allGrades, grades.Contains));
    }

    /// <summary>Lets the filter choose items of these kinds, and no others. At first, it chooses weapons and armour.</summary>
    /// <param name="kinds">Some of the <see cref="FilterKinds"/>.</param>
    public static void ChooseKindsToDismantle(params string[] kinds) => DataManager.SaveDismantledKinds(Array.ConvertAll(FilterKinds.All, kinds.Contains));
}

/// <summary>The kinds of items, as the player's filter for dismantling names them.</summary>
public static class FilterKinds
{
    public const string Runes = "룬";
    public const string SocketJewels = "소켓 보석";
    public const string Weapons = "무기";
    public const string Armour = "방어구";
    public const string Accessories = "장신구";
    public const string Materials = "재료";

    /// <summary>All kinds, in the order in which the game stores them.</summary>
    public static readonly string[] All = [Runes, SocketJewels, Weapons, Armour, Accessories, Materials];

    public static readonly string[] AllButMaterials = All[..^1];
}
