namespace Vellicor.Game;

public sealed partial class GameManager
{
    /// <summary>What was drunk for the running dungeon. It stays until the next run, and works only in dungeons.</summary>
    public ActivePotions Potions { get; set; } = ActivePotions.None;

    void ShowPotions() => BattleHints.Instance.ShowPotions(Potions.usedPotionList);

    /// <summary>"Potion ×2", for whoever gives up.</summary>
    IEnumerable<string> SpentPotions => Potions.usedPotionList is { Count: > 0 and var count } ? [Phrase.ItemCount(Locale.Text("포션"), $"{count}")] : [];

    /// <summary>Nothing was fought, so nothing was drunk.</summary>
    void ReturnPotions()
    {
        foreach (ItemInfo potion in Potions.usedPotionList)
            StorageManager.Instance.AddItem(potion, 1);
    }
}
