namespace Vellicor.Game;

/// <summary>This part of the class keeps the potions that work in the running dungeon.</summary>
public sealed partial class GameManager
{
    /// <summary>
    /// The potions that the player has chosen for the current run, or else for the previous one. They only work in dungeons, so they needn't be removed after a
    /// run.
    /// </summary>
    public ActivePotions Potions { get; set; } = ActivePotions.None;

    /// <summary>Takes the potions from the storage, and shows them. Called when the run begins; the caller then saves.</summary>
    void UsePotions()
    {
        foreach (ItemInfo potion in Potions.ChosenPotions)
            StorageManager.Instance.ConsumeItem(potion, 1);
        BattleHints.Instance.ShowPotions(Potions.ChosenPotions);
    }

    /// <summary>The potions that the player loses by giving up, as a text such as "Potion ×2". Empty if none were chosen.</summary>
    IEnumerable<string> SpentPotions
    {
        get
        {
            int count = Potions.ChosenPotions.Count;
            return count > 0 ? [Phrase.ItemCount(Locale.Text("포션"), $"{count}")] : [];
        }
    }
}
