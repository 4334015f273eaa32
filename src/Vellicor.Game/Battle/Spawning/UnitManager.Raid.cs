using System.Numerics;

namespace Vellicor.Game;

/// <summary>Raids: the heroes' order round their leader. So far nobody leads and everybody stands in the middle.</summary>
public sealed partial class UnitManager
{
    [NotYet] public void CreateRaidHero() { }
    [NotYet] public void SetRaidLeader(Unit? leader) { }
    [NotYet] public Unit? GetRaidLeader() => null;
    [NotYet] public void UpdateRaidAllyList() { }
    [NotYet] public Vector2 GetRaidUnitOffsetPos(Unit unit) => Vector2.Zero;
    [NotYet] public bool AllHeroesReached() => true;
    [NotYet] public void DoMove(eUnitTeam team, Vector2 pos, bool forceMove) { }
    [NotYet] void StepRaid() { }
    [NotYet] static Vector2 TakeRaidPosition() => Vector2.Zero;
}
