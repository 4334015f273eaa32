namespace Vellicor.Game;

public sealed partial class GameManager
{
    /// <summary>What was drunk for the running dungeon. It stays until the next run, and works only in dungeons.</summary>
    public DrunkPotions Potions { get; set; } = DrunkPotions.None;

    void ShowPotions() => BattleHints.Instance.ShowPotions(Potions.usedPotionList);
}
