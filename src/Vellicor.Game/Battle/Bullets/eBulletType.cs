namespace Vellicor.Game;

/// <summary>How a projectile or effect moves and when it hits.</summary>
public enum eBulletType
{
    /// <summary>Shows at its place and hits at once.</summary>
    Direct = 0,
    /// <summary>Homes on its target.</summary>
    FlyToGoal = 1,
    /// <summary>Flies straight on and hits what it passes.</summary>
    FlyToDirection = 2,
    /// <summary>Flies in an arc that takes a fixed time.</summary>
    CurveToGoal = 3,
    /// <summary>Shows at its place and hits later.</summary>
    DelayDamage = 4,
    Bullet = 5,
}
