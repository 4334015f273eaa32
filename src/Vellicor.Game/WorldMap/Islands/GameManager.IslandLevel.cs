namespace Vellicor.Game;

public sealed partial class GameManager
{
    /// <summary>The island that is being fought.</summary>
    public int islandLevel { get; set; }

    /// <summary>How strong the enemies on the island are.</summary>
    public int GetCurrentIslandLevel() => islandLevel switch
    {
        1 => 1,
        2 => 2,
        3 => 8,
        4 => 26,
        5 => 81,
        _ => (int)MathF.Ceiling(MathF.Pow(2f * islandLevel, 2.2f)),
    };
}
