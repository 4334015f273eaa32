namespace Vellicor.Game;

/// <summary>The player's name, portrait, badge and other things that other players see.</summary>
public sealed partial class UserData
{
    /// <summary>The highest result of <see cref="GetMinutesSinceLastSave"/>: a day.</summary>
    const int MaxMinutesAway = 1440;

    /// <summary>Jewels for each day of attendance on all but the newest main servers.</summary>
    static readonly int[] attendanceRewards = [30, 50, 70, 90, 120, 150, 180, 210, 250, 300];

    /// <summary>Jewels for each day of attendance on the newest main servers.</summary>
    static readonly int[] newServersAttendanceRewards = [10, 20, 30, 40, 50, 60, 70, 80, 90, 100];

    public int GetUserNo() => userSaveData.no;
    public string GetNickName() => userSaveData.nickName;
    public bool HasSetNickname() => userSaveData.settingNickname;
    public int GetPortraitIndex() => userSaveData.portraitIndex;
    public string GetPortrait() => Util.GetPortrait(userSaveData.portraitIndex);
    public string GetBadgeIcon() => Util.GetRankIcon(userSaveData.badgeLevel);
    public string GetBadgeName() => Util.GetRankName(userSaveData.badgeLevel);
    public int GetRespectCount() => userSaveData.respectCount;

    public string GetTotalBattleRecord() => Util.GetBattleRecord(userSaveData.myPvPInfo.totalBattleWin, userSaveData.myPvPInfo.totalBattleLose);

    /// <summary>The id of the hero that represents the player, or of the first hero in the party if no hero does.</summary>
    public eUnitID GetHeadHeroID() => GetPlacedHeadHero()?.unitID ?? eUnitID.GrandKnight;

    public Hero GetHeadHero()
    {
        List<Hero> heroes = heroData.GetHeroList();
        return heroes.Find(hero => hero.purchased && IsRepresentative(hero)) ?? heroData.GetHero(eUnitID.GrandKnight) ?? heroes[0];
    }

    Hero? GetPlacedHeadHero()
    {
        List<Hero> placed = heroData.GetAllocatedHeroList(Formation.InUse);
        return placed.Find(IsRepresentative) ?? placed.FirstOrDefault();
    }

    /// <summary>Whether the hero stands at the position of the hero that represents the player.</summary>
    bool IsRepresentative(Hero hero)
    {
        eUnitPosition position = hero.GetUnitPosition(Formation.InUse);
        return position != eUnitPosition.None && (int)position == userSaveData.representationHeroIndex;
    }

    public int GetAllocatedHeroCount() => heroData.GetAllocatedHeroList(Formation.InUse).Count;

    /// <summary>Minutes since the last save, at most a day.</summary>
    public int GetMinutesSinceLastSave() => Math.Clamp(Util.GetDiffMin(Util.Now(), userSaveData.lastSaveTime), 0, MaxMinutesAway);

    public void SetLastSaveTime() => userSaveData.lastSaveTime = Util.Now();
    public string GetLastSaveTime() => userSaveData.lastSaveTime;

    public int GetActiveRuneSlot() => userSaveData.activeRuneSlot;
    public void SetActiveRuneSlot(int slot) => userSaveData.activeRuneSlot = slot;

    /// <summary>Whether the prologue was requested and hasn't ended yet. Without a request, it isn't shown.</summary>
    public bool IsPrologueWanted { get; set; }

    public void StorePrologueAsSeen() => userSaveData.showPrologue = true;

    public bool CanGetAttendanceReward() => userSaveData.canGetTodayAttendanceReward;

    /// <summary>The jewels for a day of attendance.</summary>
    /// <param name="attendanceCount">The number of the day, from 1 on.</param>
    public int GetAttendanceJewels(int attendanceCount)
    {
        const int jewelsOnOtherDays = 1;
        int[] rewards = DataManager.IsMainServerFrom21 ? newServersAttendanceRewards : attendanceRewards;

        bool hasOwnReward = attendanceCount >= 1 && attendanceCount <= rewards.Length;
        return hasOwnReward ? rewards[attendanceCount - 1] : jewelsOnOtherDays;
    }
}
