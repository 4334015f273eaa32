namespace Vellicor.Game;

[NotYet]
public sealed class Raid : SingletonMono<Raid>
{
    public bool IsRaidBattleNow() => false;
    public int GetRaidLevel() => 0;

    /// <summary>Starts the raid of the level that is chosen in the list of levels.</summary>
    public void StartSelectedRaid() { }
}
