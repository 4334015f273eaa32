using static Vellicor.Game.eWorldMapMode;

namespace Vellicor.Game;

/// <summary>
/// Decides where the map shows marks. They remind the player of what would be lost, such as the day's free dungeon runs or the yield of a full mine.
/// </summary>
public sealed partial class WorldMap
{
    /// <summary>A condition on which something in a region is marked.</summary>
    /// <param name="LandY">The height of the marked building on the region's land, or null if a button leads there.</param>
    readonly record struct MarkRule(eWorldMapMode Region, float? LandY, Func<UserData, bool> Condition)
    {
        public bool IsMet => ClearedStage >= regions[(int)Region].OpensAt && Condition(DataManager.Instance.userData);
    }

    /// <summary>All conditions for marks on the map. <see cref="BuildLandmarks"/> adds those of the buildings.</summary>
    readonly List<MarkRule> markRules =
    [
        new(Forest,     LandY: null, user => user.userGuildData.CanStartResearch),
        new(Island,     LandY: null, user => user.islandStorageData.HasMark),
        new(IceKingdom, LandY: null, user => HasFullMine(user, firstMine: 0)),
        new(Hellfire,   LandY: null, user => HasFullMine(user, firstMine: IceKingdomMineInfo.MinesPerRegion)),
    ];

    /// <summary>Whether anything on the map is marked.</summary>
    internal bool HasMark() => markRules.Exists(rule => rule.IsMet);

    internal bool HasMark(eWorldMapMode region) => markRules.Exists(rule => rule.Region == region && rule.IsMet);

    /// <summary>
    /// Whether the button that opens the list of regions has a mark, because the list leads to something marked. What the player reaches with another
    /// button of the current region doesn't count.
    /// </summary>
    internal bool HasMarkElsewhere() => markRules.Exists(rule => !HasOwnButton(rule) && rule.IsMet);

    bool HasOwnButton(MarkRule rule) => rule.Region == currentMapMode && rule.LandY is null;

    /// <summary>Scrolls a region to the first marked building. Without one, the region isn't scrolled.</summary>
    internal void ScrollToMark(eWorldMapMode region)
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
