namespace Vellicor.Game;

/// <summary>A hero of a player. It is there from the start, owned or not.</summary>
public sealed partial class UserCharacterInfo : UserCharacterInfoClass
{
    const int StatCount = (int)eStatType.Max, MaxHeroGrade = 5;

    /// <summary>How good the hero's job is at each stat, from 0 to 5.</summary>
    public readonly int[] baseStatGrade = new int[StatCount];

    /// <summary>What follows from the grades, before any level.</summary>
    public readonly float[] defaultStat = new float[StatCount];

    /// <summary>The owner; none for a hero that only a view made.</summary>
    public UserData? userData { get; set; }

    /// <summary>Named only where heroes of several players stand side by side.</summary>
    public int userNo { get; set; }
    string userNickname = "";
    bool isMyHero;

    public UserCharacterInfo() { }
    public UserCharacterInfo(UserData userData) => this.userData = userData;

    /// <summary>It fights for the islands until the season is over; meanwhile nobody changes it.</summary>
    public bool IsBoundToIsland => islandPosition != eUnitPosition.None && DataManager.Instance.userData.IsParticipantIslandNow();

    /// <summary>Says why a hero can't be changed now, and offers to call the islands' team back.</summary>
    public bool CanBeChanged()
    {
        if (!IsBoundToIsland)
            return true;
        Toast.Show("현재 자원섬 시즌에 참가중으로 변경할 수 없습니다.\r\n변경하려면 자원섬 시즌 참가를 취소하세요.");
        WorldMapIsland.Instance.CancelParticipant();
        return false;
    }

    public int GetGrade() => Math.Clamp(grade, 1, MaxHeroGrade);
    public static int GetMaxHeroGrade() => MaxHeroGrade;
    public bool IsHeroMaxGrade() => grade >= MaxHeroGrade;
    public void IncreaseGrade() => grade = Math.Clamp(grade + 1, 1, MaxHeroGrade);
    public int GetPriceGrade() => priceGrade;

    public eUnitJob GetJob() => Util.GetUnitJob(unitID);
    public string GetJobName() => Util.GetJobName(GetJob());
    public string GetHeroName() => Locale.Text(UserCharacterData.GetSourceName(unitID));

    /// <summary>The sprite's name.</summary>
    public string GetPortrait() => unitID.ToString().ToLowerInvariant();

    /// <summary>It belongs to the player at this machine.</summary>
    public bool IsMine() => userData is not null && userData == DataManager.Instance.userData;

    /// <summary>Marks the player's own hero in battles of many players.</summary>
    public void SetMyHero() => isMyHero = true;
    public bool IsMyHero() => isMyHero;

    public void SetUserNickname(string nickname) => userNickname = nickname;
    public string GetUserNickname() => userNickname;

    public static string GetSelectedRaidHeroKey() => $"PersonalHeroList{Util.GetServerKey()}{DataManager.GetUserNo()}";

    /// <summary>The player chose it for raids.</summary>
    public bool IsSelectedRaidHero() => StoredRecord.Read<string[]>(GetSelectedRaidHeroKey())?.Contains(unitID.ToString()) == true;
}
