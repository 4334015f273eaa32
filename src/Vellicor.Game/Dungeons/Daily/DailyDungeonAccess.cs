namespace Vellicor.Game;

/// <summary>Tells whether the player can still enter one of the daily dungeons today, and otherwise how long it stays closed.</summary>
sealed class DailyDungeonAccess
{
    static readonly DailyDungeonAccess infinityDungeon = new()
    {
        IsOpen = user => user.CanEnterInfinityDungeon(),
        IsWorthEntering = _ => WorldMap.ClearedStage >= WorldMap.INFINITY_DUNGEON_STAGE,
        GetTimeUntilOpen = user => user.GetRemainTimeForResetInfinityDungeon(),
        GetShortTimeUntilOpen = user => user.GetShortRemainTimeForResetInfinityDungeon(),
        GetElapsedRatio = user => user.GetRemainProgressForResetInfinityDungeon(),
    };

    static readonly DailyDungeonAccess materialDungeon = new()
    {
        IsOpen = user => user.CanEnterMaterialDungeon(),
        IsWorthEntering = user =>
            user.userGuildData.GetGuildMemberList().Length >= GuildFormation.MinMembers && !user.materialStorageData.IsFull,
        GetTimeUntilOpen = user => user.GetRemainTimeForResetMaterialDungeon(),
        GetShortTimeUntilOpen = user => user.GetShortRemainTimeForResetMaterialDungeon(),
        GetElapsedRatio = user => user.GetRemainProgressForResetMaterialDungeon(),
    };

    static readonly DailyDungeonAccess basementDungeon = new()
    {
        IsOpen = user => user.CanEnterBasementDungeon(),
        IsWorthEntering = user =>
            user.GetAllocatedHeroCount() >= CommonDefinition.BASEMENT_DUNGEON_MIN_HERO_COUNT && !user.materialStorageData.IsFull,
        GetTimeUntilOpen = user => user.GetRemainTimeForResetBasementDungeon(),
        GetShortTimeUntilOpen = user => user.GetShortRemainTimeForResetBasementDungeon(),
        GetElapsedRatio = user => user.GetRemainProgressForResetBasementDungeon(),
    };

    /// <summary>Whether the player hasn't used up today's run.</summary>
    public required Func<UserData, bool> IsOpen { get; init; }

    /// <summary>
    /// Whether the player fulfils the dungeon's conditions apart from the daily run: he has cleared a certain stage, for example, or he has enough heroes and
    /// room for the rewards.
    /// </summary>
    public required Func<UserData, bool> IsWorthEntering { get; init; }

    /// <summary>The time until the dungeon opens again, as a text.</summary>
    public required Func<UserData, string> GetTimeUntilOpen { get; init; }

    /// <summary>The time until the dungeon opens again, as a text that fits into a badge on the map.</summary>
    public required Func<UserData, string> GetShortTimeUntilOpen { get; init; }

    /// <summary>How much of the day for which the dungeon is closed has elapsed, from 0 to 1.</summary>
    public required Func<UserData, float> GetElapsedRatio { get; init; }

    public static DailyDungeonAccess Get(eWorldMapDungeonType dungeon) => dungeon switch
    {
        eWorldMapDungeonType.InfinityDungeon => infinityDungeon,
        eWorldMapDungeonType.MaterialDungeon => materialDungeon,
        eWorldMapDungeonType.BasementDungeon => basementDungeon,
        _ => throw new ArgumentOutOfRangeException(nameof(dungeon)),
    };

    /// <summary>Whether the dungeon is open and the player can make use of a run. Red dots lead the player to such a dungeon.</summary>
    public bool HasUsableRun(UserData user) => IsWorthEntering(user) && IsOpen(user);

    /// <summary>The text of the dungeon's badge on the map: the time until it opens, or an empty text while it is open.</summary>
    public string GetBadgeText(UserData user) => IsOpen(user) ? "" : GetShortTimeUntilOpen(user);
}
