using static Vellicor.Game.eMapRegion;

namespace Vellicor.Game;

/// <summary>
/// Decides where the map shows red dots. They remind the player of what would be lost, such as the day's free dungeon runs or the yield of a full mine.
/// </summary>
public sealed partial class WorldMap
{
    /// <summary>A condition on which a building or a button of a region has a red dot.</summary>
    /// <param name="LandY">The height at which the building stands on the region's land, or null if the dot is on a button of the screen.</param>
    readonly record struct MarkRule(eMapRegion Region, float? LandY, Func<UserData, bool> Condition)
    {
        public bool IsMet => ClearedStage >= regions[(int)Region].OpensAt && Condition(DataManager.Instance.userData);
    }

    /// <summary>
    /// All conditions on which the map shows a red dot, because something useful can be done there. <see cref="BuildLandmarks"/> adds those of the buildings.
    /// </summary>
    readonly List<MarkRule> markRules =
    [
        new(Forest,     LandY: null, user => user.userGuildData.HasMark),
        new(Island,     LandY: null, user => user.islandStorageData.HasMark),
        new(Island,     LandY: null, user => user.islandData.ShouldJoinSeason),
        new(IceKingdom, LandY: null, user => HasFullMine(user, firstMine: 0)),
        new(Hellfire,   LandY: null, user => HasFullMine(user, firstMine: IceKingdomMineInfo.MinesPerRegion)),
    ];

    /// <summary>Whether a building or a button in any region of the map has a red dot.</summary>
    internal bool HasMark() => markRules.Exists(rule => rule.IsMet);

    internal bool HasMark(eMapRegion region) => markRules.Exists(rule => rule.Region == region && rule.IsMet);

    /// <summary>
    /// Whether the button for the list of regions has a red dot. It has one if there is a red dot anywhere on the map, except on the buttons that the player
    /// already sees in the current region.
    /// </summary>
    internal bool ShouldMarkRegionList() => markRules.Exists(rule => !HasOwnButton(rule) && rule.IsMet);

    bool HasOwnButton(MarkRule rule) => rule.Region == CurrentRegion && rule.LandY is null;

    /// <summary>Scrolls a region to the first building with a red dot. If there is none, the region isn't scrolled.</summary>
    internal void ScrollToMark(eMapRegion region)
    {
        foreach (MarkRule rule in markRules)
            if (rule.Region == region && rule.LandY.HasValue && rule.IsMet)
            {
                scrolls[(int)region].MoveToAndStay(rule.LandY.Value);
                return;
            }
    }

    /// <param name="firstMine">The index of the region's first mine among the six mines.</param>
    static bool HasFullMine(UserData user, int firstMine) =>
        user.iceKingdomMineData.mines.Skip(firstMine).Take(IceKingdomMineInfo.MinesPerRegion).Any(mine => mine.IsOpenMine() && mine.IsFull());
}
