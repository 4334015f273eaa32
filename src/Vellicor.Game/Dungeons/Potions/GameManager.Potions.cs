namespace Vellicor.Game;

public sealed partial class GameManager
{
    /// <summary>What was drunk for the running dungeon. It stays until the next run, and works only in dungeons.</summary>
    public DrunkPotions Potions { get; set; } = DrunkPotions.None;

    void ShowPotions() => BattleHints.Instance.ShowPotions(Potions.usedPotionList);

    /// <summary>Nothing was fought, so nothing was drunk.</summary>
    void ReturnPotions()
    {
        foreach (ItemInfo potion in Potions.usedPotionList)
            StorageManager.Instance.AddItem(potion, 1);
    }
}
