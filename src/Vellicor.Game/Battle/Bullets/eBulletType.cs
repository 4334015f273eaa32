namespace Vellicor.Game;

/// <summary>How a bullet moves, and when it hits.</summary>
public enum eBulletType
{
    /// <summary>Appears at its target and hits at once.</summary>
    Direct = 0,
    /// <summary>Follows its target.</summary>
    FlyToGoal = 1,
    /// <summary>Flies in a straight line and hits the enemies that it passes.</summary>
    FlyToDirection = 2,
    /// <summary>Flies in an arc that takes a fixed time.</summary>
    CurveToGoal = 3,
    /// <summary>Appears at its target and hits a moment later.</summary>
    DelayDamage = 4,
    Bullet = 5,
}
