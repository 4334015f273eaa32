namespace Vellicor.Game;

/// <summary>A hero of a player. Each player has a record of every hero, owned or not.</summary>
public sealed partial class Hero : UserCharacterInfoClass
{
    const int StatCount = (int)eStatType.Max, MaxHeroGrade = 5;

    /// <summary>The grade of each stat, from 0 to 5. It depends on the hero's job and price.</summary>
    public readonly int[] baseStatGrade = new int[StatCount];

    /// <summary>The hero's base stats, without levels, training and items.</summary>
    public readonly float[] defaultStat = new float[StatCount];

    /// <summary>The player who owns the hero. Null for heroes that only a window shows.</summary>
    public UserData? userData { get; set; }

    /// <summary>The number of the owner. Only set in battles with heroes of several players.</summary>
    public int userNo { get; set; }
    string userNickname = "";

    /// <summary>Whether the hero is the player's own in a battle with heroes of several players. In other battles, this is false for all heroes.</summary>
    bool isOwnHeroAmongAllies;

    public Hero() { }
    public Hero(UserData userData) => this.userData = userData;

    /// <summary>Whether the hero is in the islands' team while their season is running. Such a hero can't be changed.</summary>
    public bool IsBoundToIsland => islandPosition != eUnitPosition.None && DataManager.Instance.userData.IsParticipantIslandNow();

    /// <summary>Whether the hero can be changed now. If not, tells the player why, and offers to leave the islands' season.</summary>
    public bool RequireNotBoundToIsland()
    {
        if (!IsBoundToIsland)
            return true;
        Toast.Show("현재 자원섬 시즌에 참가 중이므로 변경할 수 없습니다.\r\n변경하려면 자원섬 시즌 참가를 취소하세요.");
        WorldMapIsland.Instance.AskToLeaveSeason();
        return false;
    }

    public int GetGrade() => Math.Clamp(grade, 1, MaxHeroGrade);
    public static int GetMaxHeroGrade() => MaxHeroGrade;
    public bool IsHeroMaxGrade() => grade >= MaxHeroGrade;
    public void IncreaseGrade() => grade = Math.Clamp(grade + 1, 1, MaxHeroGrade);
    public int GetPriceGrade() => priceGrade;

    public eUnitJob GetJob() => Util.GetUnitJob(unitID);
    public string GetJobName() => Util.GetJobName(GetJob());
    public string GetHeroName() => Locale.Text(HeroData.GetSourceName(unitID));

    public string GetPortrait() => unitID.ToString().ToLowerInvariant();

    public bool IsMine() => userData is not null && userData == DataManager.Instance.userData;

    /// <summary>Marks a hero as the player's own in battles with heroes of several players.</summary>
    public void MarkAsOwnHeroAmongAllies() => isOwnHeroAmongAllies = true;
    public bool IsOwnHeroAmongAllies() => isOwnHeroAmongAllies;

    public void SetUserNickname(string nickname) => userNickname = nickname;
    public string GetUserNickname() => userNickname;

    public static string GetSelectedRaidHeroKey() => $"PersonalHeroList{Util.GetServerKey()}{DataManager.GetUserNo()}";

    public bool IsSelectedRaidHero() => StoredRecord.Read<string[]>(GetSelectedRaidHeroKey())?.Contains(unitID.ToString()) == true;
}
