namespace Vellicor.Game;

// This part of the class fills the profile with the player's data.
public sealed partial class PlayerProfile
{
    // Explanations that a click on a line of the profile shows.
    const string DropExplanation = "아이템 드롭률은 스테이지 전투에서 몬스터 처치 후 드롭되는 아이템에 적용됩니다.\r\n드롭률은 진행 중인 스테이지 레벨에 따라 결정되며, 길드 연구를 통해서도 향상시킬 수 있습니다.";
    const string RespectExplanation = "경외심은 현재 PvP 시즌 1위 유저만 받을 수 있으며, 누적된 경외심 횟수에 비례해 월드맵 던전 클리어 시 보상 확률에 추가 적용됩니다.";
    const string LimitExplanation = "S급 장비 아이템 강화 시 적용되는 최대 강화 한계 레벨입니다.";

    /// <summary>The daily matches. Each player can take part in only one of them, depending on the highest cleared stage.</summary>
    static readonly ePvPType[] dailyTypes =
        [ePvPType.BeginnerDaily, ePvPType.IntermediateDaily, ePvPType.ExpertDaily, ePvPType.MasterDaily, ePvPType.ProDaily];

    void FillProfile()
    {
        ShowIdentity();
        factPanel.Show(GetFacts());
        ShowStandings(userData!.userSaveData);
        ShowRunes();
        ShowHeroes();
        ShowButtons();
        for (int i = 0; i < ladderButtons.Length; i++)
            ladderButtons[i].SetSelected((int)LadderButton.SelectedLadder == i, showToolTip: false);
        UpdateHighestStage();
    }

    void ShowIdentity()
    {
        UserSaveData player = userData!.userSaveData;
        portrait.SpriteName = userData.GetPortrait();
        nicknameLabel.Text = GetFullName(userData);
        battleRecordLabel.Text = userData.GetTotalBattleRecord();
        badge.SpriteName = userData.GetBadgeIcon();
        flag.SpriteName = player.location.ToLowerInvariant();
        guildButton.Icon!.SpriteName = Util.GetGuildIcon(player.guildMark);
        flag.Object.SetActive(SelectLanguage.HasFlag(player.location));
        bool hasGuild = player.guildName.Length > 0;
        guildButton.Object.SetActive(hasGuild);
        float guildMarkLeft = badgeLeft + BadgeSize + Gap;
        badge.Object.X = hasGuild ? badgeLeft : guildMarkLeft;
    }

    /// <summary>Returns the nickname with the server and the guild before it, because players on different servers can have the same nickname.</summary>
    static string GetFullName(UserData user)
    {
        string name = user.GetNickName();
        string guild = user.userSaveData.guildName;
        bool hasEditionOnlyOneServer = DataManager.IsKestrineVersion();
        if (hasEditionOnlyOneServer)
            return guild.Length > 0 ? $"[{guild}] {name}" : name;

        string server = Util.GetMainServerName(GetMainServer(user));
        return guild.Length > 0
            ? $"[{server}_{guild}] {name}"
            : $"[{Locale.Text("{0} 서버", server)}] {name}";
    }

    /// <summary>Gets the main server on which a player plays. For the own profile, it is the one to which the game is connected.</summary>
    static int GetMainServer(UserData user)
    {
        bool isOwnProfile = user == DataManager.Instance.userData;
        return isOwnProfile ? DataManager.GetMainServer() : user.userSaveData.server;
    }

    /// <summary>The values that the profile lists: on main servers 11 to 20 those about upgrades of gear, on all others those about the PvP season.</summary>
    Fact[] GetFacts() => UserData.IsReinforceLimitShownEverywhere ? GetFactsAboutUpgrades(userData!) : GetFactsAboutSeason(userData!);

    Fact[] GetFactsAboutUpgrades(UserData user) =>
    [
        new("팀 전투력", user.GetTotalBattlePower(userInfoType, TeamFormation).ToAbbFormat()),
        new("레벨업 파워", user.GetLevelUpPower().ToNumberFormat()),
        new("총 S급 장비 강화 레벨", user.GetTotalReinforceLevel().ToNumberFormat()),
        new("S급 아이템 강화 한계 레벨", Phrase.Level(user.GetReinforceLimitLevel()), LimitExplanation),
        GetDropFact(user),
    ];

    Fact[] GetFactsAboutSeason(UserData user) =>
    [
        new("팀 전투력", user.GetTotalBattlePower(userInfoType, TeamFormation).ToNumberFormat()),
        new("시즌 PvP 최고 성적", user.GetBadgeName()),
        new("월드맵 던전 추가 드롭률", $"+{Phrase.Percent(user.GetAddWorldDungeonDropRate().ToDecimalPointFormat(1))}", RespectExplanation),
        GetDropFact(user),
    ];

    /// <summary>The line with the chances that monsters drop an item of quality B, A or S.</summary>
    static Fact GetDropFact(UserData user)
    {
        eItemQuality[] qualities = [eItemQuality.B, eItemQuality.A, eItemQuality.S];
        IEnumerable<string> rates = qualities.Select(quality =>
        {
            string percent = Phrase.Percent(user.GetItemDropQualityPercentage(quality).ToDecimalPointFormat(1));
            return Util.GetColoredQualityName(quality, $" {percent}");
        });
        return new Fact("아이템 드롭률", string.Join("  ", rates), DropExplanation);
    }

    /// <summary>Shows the player's ranks: by cleared stages, in the season, in normal matches and in the daily matches.</summary>
    void ShowStandings(UserSaveData player)
    {
        ePvPType dailyType = Array.Find(dailyTypes, type => Bracket.Get(type).Contains(player.realMaxStageLevel));
        ReadOnlySpan<ePvPType> types = [Ranking.TypeOfStageRanking, ePvPType.Season, ePvPType.Normal, dailyType];
        for (int i = 0; i < standings.Length; i++)
        {
            ePvPType type = types[i];
            bool countsStages = type == Ranking.TypeOfStageRanking;
            string title = countsStages ? Locale.Text("스테이지 클리어") : Util.GetPvPName(type);
            standings[i].Show(player.GetRankGrade(type), title, player.GetRating(type), player.GetRanking(type), hasThousandsSeparators: countsStages);
        }
        Kit.EqualizeSizes(standings.Select(standing => standing.TitleLabel));
    }

    void ShowRunes()
    {
        bool isIsland = userInfoType == eUserInfoType.Island;
        runeList.Clear();
        runeList.EmptyNote = Locale.Text(isIsland ? "자원섬에서는 룬이 적용되지 않습니다." : "장착된 룬이 없습니다.");
        if (!isIsland)
        {
            foreach (ItemInfo rune in userData!.userRuneInventoryData.GetItemList())
                Kit.ItemSlot(runeList.Content, 0f, 0f, RuneSize).SetItem(rune);
        }
        runeList.Reposition();
    }

    void ShowHeroes()
    {
        heroList.Clear();
        foreach (Hero hero in userData!.heroData.GetAllocatedHeroList(TeamFormation))
            ProfileHeroButton.Build(heroList.Content, hero, ShowHeroPage);
        heroList.Reposition();
    }

    void UpdateHighestStage()
    {
        int highestStage = userData!.GetHighestStageEver(GetSelectedLadder());
        highestStageLabel.Text = Phrase.NameAndValue(Locale.Text("최고 클리어 스테이지"), highestStage.ToNumberFormat());
    }
}
