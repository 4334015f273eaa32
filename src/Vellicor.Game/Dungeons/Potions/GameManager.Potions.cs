namespace Vellicor.Game;

/// <summary>This part of the class keeps the potions that work in the running dungeon.</summary>
public sealed partial class GameManager
{
    /// <summary>
    /// The potions that the player has chosen for the current run, or else for the previous one. They only work in dungeons, so they needn't be removed after a
    /// run.
    /// </summary>
    public ActivePotions Potions
    {
        get;
        set
        {
            field = value;
            arePotionsTaken = false;
        }
    } = ActivePotions.None;

    /// <summary>Whether the potions have been taken from the storage for the present run.</summary>
    bool arePotionsTaken;

    /// <summary>Takes the potions from the storage, and shows them. Called when the run begins; the caller then saves.</summary>
    void UsePotions()
    {
        foreach (ItemInfo potion in Potions.ChosenPotions)
            StorageManager.Instance.ConsumeItem(potion, 1);
        arePotionsTaken = true;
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

    /// <summary>Puts the potions back into the storage, because the run ended before the first fight. Does nothing if they are still there.</summary>
    void ReturnPotions()
    {
        if (!arePotionsTaken)
            return;
        arePotionsTaken = false;
        foreach (ItemInfo potion in Potions.ChosenPotions)
            StorageManager.Instance.AddItem(potion, 1);
    }
}
