namespace Vellicor.Game;

/// <summary>What others see of the player.</summary>
public sealed partial class UserData
{
    const int MaxMinutesAway = 1440;

    static readonly int[] attendanceRewards = [30, 50, 70, 90, 120, 150, 180, 210, 250, 300];
    static readonly int[] newServersAttendanceRewards = [10, 20, 30, 40, 50, 60, 70, 80, 90, 100];

    public int GetUserNo() => userSaveData.no;
    public string GetNickName() => userSaveData.nickName;
    public bool IsSettingNickname() => userSaveData.settingNickname;
    public int GetPortraitIndex() => userSaveData.portraitIndex;
    public string GetPortrait() => Util.GetPortrait(userSaveData.portraitIndex);
    public string GetBadgeIcon() => Util.GetRankIcon(userSaveData.badgeLevel);
    public string GetBadgeName() => Util.GetRankName(userSaveData.badgeLevel);
    public int GetRespectCount() => userSaveData.respectCount;

    public string GetTotalBattleRecord() => Util.GetBattleRecord(userSaveData.myPvPInfo.totalBattleWin, userSaveData.myPvPInfo.totalBattleLose);

    /// <summary>The hero that stands for the player, or the first one that has a place.</summary>
    public eUnitID GetHeadHeroID() => GetPlacedHeadHero()?.unitID ?? eUnitID.GrandKnight;

    public UserCharacterInfo GetHeadHero()
    {
        List<UserCharacterInfo> heroes = userCharacterData.GetCharacterList();
        return heroes.Find(hero => hero.purchased && IsHeadPlace(hero)) ?? userCharacterData.GetHero(eUnitID.GrandKnight) ?? heroes[0];
    }

    UserCharacterInfo? GetPlacedHeadHero()
    {
        List<UserCharacterInfo> placed = userCharacterData.GetAllocatedCharacterList(Formation.InUse);
        return placed.Find(IsHeadPlace) ?? placed.FirstOrDefault();
    }

    bool IsHeadPlace(UserCharacterInfo hero) =>
        hero.GetUnitPosition(Formation.InUse) is not eUnitPosition.None and var place && (int)place == userSaveData.representationHeroIndex;

    public int GetAllocatedHeroCount() => userCharacterData.GetAllocatedCharacterList(Formation.InUse).Count;

    /// <summary>Minutes since the last save, a day at most.</summary>
    public int GetDiffMinRelogin() => Math.Clamp(Util.GetDiffMin(Util.Now(), userSaveData.lastSaveTime), 0, MaxMinutesAway);

    public void SetLastSaveTime() => userSaveData.lastSaveTime = Util.Now();
    public string GetLastSaveTime() => userSaveData.lastSaveTime;

    public int GetActiveRuneSlot() => userSaveData.activeRuneSlot;
    public void SetActiveRuneSlot(int slot) => userSaveData.activeRuneSlot = slot;

    /// <summary>Everybody counts as having seen the prologue, unless it is wanted.</summary>
    public bool IsFinishedShowPrologue() => !IsPrologueWanted;

    /// <summary>Shows the prologue to this player; it ends with the prologue.</summary>
    public bool IsPrologueWanted { get; set; }

    public void SetFinishedShowPrologue() => userSaveData.showPrologue = true;

    public bool CanGetAttendanceReward() => userSaveData.canGetTodayAttendanceReward;

    /// <param name="attendanceCount">The day, from 1 on.</param>
    public int GetAmountForAttendanceReward(int attendanceCount)
    {
        int[] rewards = DataManager.GetServerGroup() == 5 ? newServersAttendanceRewards : attendanceRewards;
        return attendanceCount >= 1 && attendanceCount <= rewards.Length ? rewards[attendanceCount - 1] : 1;
    }
}
