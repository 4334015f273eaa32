using static Vellicor.Game.eWorldMapMode;

namespace Vellicor.Game;

/// <summary>Marks the way to what would be lost or forgotten: runs that the day gives, and stores to which nothing more comes.</summary>
public sealed partial class WorldMap
{
    /// <param name="Height">Of the place on the region's land; null where a button leads there.</param>
    readonly record struct News(eWorldMapMode Region, float? Height, Func<UserData, bool> IsThere)
    {
        public bool IsNow => ClearedStage >= regions[(int)Region].OpensAt && IsThere(DataManager.Instance.userData);
    }

    readonly List<News> news =
    [
        new(Forest,     Height: null, user => user.userGuildData.CanStartResearch),
        new(Island,     Height: null, user => user.islandStorageData.HasMark),
        new(IceKingdom, Height: null, user => HasFullMine(user, first: 0)),
        new(Hellfire,   Height: null, user => HasFullMine(user, first: IceKingdomMineInfo.MinesPerRegion)),
    ];

    internal bool HasMark() => news.Exists(place => place.IsNow);

    internal bool HasMark(eWorldMapMode region) => news.Exists(place => place.Region == region && place.IsNow);

    /// <summary>It takes the list of regions to get there: no button of this region leads to it.</summary>
    internal bool HasMarkElsewhere() => news.Exists(place => (place.Region != currentMapMode || place.Height is not null) && place.IsNow);

    /// <summary>Shows the first place of the region where something waits.</summary>
    internal void ScrollToMark(eWorldMapMode region)
    {
        foreach (News place in news)
            if (place.Region == region && place.Height is { } height && place.IsNow)
            {
                scrolls[(int)region].MoveToAndStay(height);
                return;
            }
    }

    static bool HasFullMine(UserData user, int first) =>
        user.iceKingdomMineData.mines.Skip(first).Take(IceKingdomMineInfo.MinesPerRegion).Any(mine => mine.IsOpenMine() && mine.IsFull());
}
