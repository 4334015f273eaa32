namespace Vellicor.Game;

/// <summary>Whether the player may still enter a dungeon today, and how long it stays closed.</summary>
/// <param name="IsUseful">What it asks for besides is there, and room for what it brings.</param>
/// <param name="ElapsedRatio">Of the day that it is closed.</param>
sealed record DailyDungeonAccess(
    Func<UserData, bool> IsOpen, Func<UserData, bool> IsUseful, Func<UserData, string> RemainTime,
    Func<UserData, string> ShortRemainTime, Func<UserData, float> ElapsedRatio)
{
    static readonly DailyDungeonAccess[] entries =
    [
        // in the order of eWorldMapDungeonType
        new(user => user.CanEnterInfinityDungeon(),
            _ => WorldMap.ClearedStage >= WorldMap.INFINITY_DUNGEON_STAGE, user => user.GetRemainTimeForResetInfinityDungeon(),
            user => user.GetShortRemainTimeForResetInfinityDungeon(), user => user.GetRemainProgressForResetInfinityDungeon()),
        new(user => user.CanEnterMaterialDungeon(),
            user => user.userGuildData.GetGuildMemberList().Length >= GuildFormation.MinMembers && !user.materialStorageData.IsFull,
            user => user.GetRemainTimeForResetMaterialDungeon(),
            user => user.GetShortRemainTimeForResetMaterialDungeon(), user => user.GetRemainProgressForResetMaterialDungeon()),
        new(user => user.CanEnterBasementDungeon(),
            user => user.GetAllocatedHeroCount() >= CommonDefinition.BASEMENT_DUNGEON_MIN_HERO_COUNT && !user.materialStorageData.IsFull,
            user => user.GetRemainTimeForResetBasementDungeon(),
            user => user.GetShortRemainTimeForResetBasementDungeon(), user => user.GetRemainProgressForResetBasementDungeon()),
    ];

    public static DailyDungeonAccess Get(eWorldMapDungeonType dungeon) => entries[(int)dungeon];

    /// <summary>The day gives a run that the player can use.</summary>
    public bool HasUsableRun(UserData user) => IsUseful(user) && IsOpen(user);

    /// <summary>For the badge on the map; empty while it is open.</summary>
    public string GetClosedTimeText(UserData user) => IsOpen(user) ? "" : ShortRemainTime(user);
}
