namespace Vellicor.Game;

[NotYet]
public sealed class Raid : SingletonMono<Raid>
{
    public DungeonInfo? dungeon;
    public int level;

    public bool IsRaidBattleNow() => false;
    public int GetRaidLevel() => 0;

    /// <summary>Lets the player choose the heroes.</summary>
    public void StartRaid() { }

    /// <summary>They have been chosen, and the tickets are paid.</summary>
    public void DoStartRaid() { }
}
