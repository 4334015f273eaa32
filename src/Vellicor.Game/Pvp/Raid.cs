namespace Vellicor.Game;

[NotYet]
public sealed class Raid : SingletonMono<Raid>
{
    public bool IsRaidBattleNow() => false;
}
