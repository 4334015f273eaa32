namespace Vellicor.Game;

/// <summary>A projectile in flight, a flash, an aura or an area on the ground.</summary>
[NotYet]
public sealed class Bullet : Component
{
    public void BattleUpdate() { }
    public void DoDestroy() { }
}
