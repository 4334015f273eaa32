namespace Vellicor.Game;

/// <summary>Whether the player may still enter a dungeon today, and how long it stays closed.</summary>
/// <param name="CheckReset">Opens it when its time has come.</param>
/// <param name="PassedShare">Of the day that it is closed.</param>
sealed record DailyEntry(
    Action<UserData> CheckReset, Func<UserData, bool> CanEnter, Func<UserData, string> RemainTime,
    Func<UserData, string> ShortRemainTime, Func<UserData, float> PassedShare)
{
    static readonly DailyEntry[] entries =
    [
        // in the order of eWorldMapDungeonType
        new(user => user.CheckResetInfinityDungeon(), user => user.CanEnterInfinityDungeon(), user => user.GetRemainTimeForResetInfinityDungeon(),
            user => user.GetShortRemainTimeForResetInfinityDungeon(), user => user.GetRemainProgressForResetInfinityDungeon()),
        new(user => user.CheckResetMaterialDungeon(), user => user.CanEnterMaterialDungeon(), user => user.GetRemainTimeForResetMaterialDungeon(),
            user => user.GetShortRemainTimeForResetMaterialDungeon(), user => user.GetRemainProgressForResetMaterialDungeon()),
        new(user => user.CheckResetBasementDungeon(), user => user.CanEnterBasementDungeon(), user => user.GetRemainTimeForResetBasementDungeon(),
            user => user.GetShortRemainTimeForResetBasementDungeon(), user => user.GetRemainProgressForResetBasementDungeon()),
    ];

    public static DailyEntry Of(eWorldMapDungeonType dungeon) => entries[(int)dungeon];

    /// <summary>Looks at the clock first.</summary>
    public bool IsOpen(UserData user)
    {
        CheckReset(user);
        return CanEnter(user);
    }

    /// <summary>For the badge on the map; empty while it is open.</summary>
    public string ClosedTime(UserData user) => IsOpen(user) ? "" : ShortRemainTime(user);
}
