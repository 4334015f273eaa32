namespace Vellicor.Game.Tests;

/// <summary>The members who fight the elite battles of a season, in a guild of the built-in server that the player leads.</summary>
public class EliteSquadTests
{
    static UserGuildInfo Guild => DataManager.Instance.userData.userGuildData.guildInfo;

    static bool IsMasterTold => EliteSquadNotice.Instance.IsShown();

    /// <summary>For each season, the master of a guild chooses the squad that fights the elite battles.</summary>
    [Fact]
    public void A_notice_leads_the_master_to_the_elite_battles_while_he_hasnt_chosen_their_squad()
    {
        using Headless play = OwnGuild.StartWithMembers();
        Wait(seconds: 2f);
        bool isToldAtFirst = IsMasterTold;

        EliteSquadNotice.Instance.OnClick_Notice();
        Wait(seconds: 2f);

        Assert.True(isToldAtFirst);
        Assert.False(IsMasterTold);
        Assert.True(FindEliteCard().Object.ShowsMark());
    }

    [Fact]
    public void When_the_squad_is_chosen_nothing_reminds_the_master_and_no_battle_begins()
    {
        using Headless play = OwnGuild.StartWithMembers();
        WorldMapGuild.TryOpenFromAnywhere(eGuildMenu.Battle);

        FindEliteCard().Touch(Captions.Search);
        ChooseSquad();

        Assert.False(FindEliteCard().Object.ShowsMark());
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    [Fact]
    public void The_master_sees_how_strong_the_members_are_and_the_strongest_come_first()
    {
        using Headless play = OwnGuild.StartWithMembers();
        WorldMapGuild.TryOpenFromAnywhere(eGuildMenu.Battle);

        FindEliteCard().Touch(Captions.Search);

        string[] rows = [.. Window.GetComponentsInChildren<PersonRow>().Select(row => row.Read())];
        long[] powersFromHighest = [.. GetPowersOfOtherMembers().OrderDescending()];
        Assert.NotEqual(powersFromHighest[0], powersFromHighest[^1]);
        Assert.Equal(powersFromHighest.Length, rows.Length);
        foreach (var (row, power) in rows.Zip(powersFromHighest))
            Assert.Contains(power.ToAbbFormat(), row, StringComparison.Ordinal);
    }

    [Fact]
    public void Each_season_of_four_days_needs_a_new_squad()
    {
        Headless play = OwnGuild.StartWithMembers();
        OpenWindow(eWindowType.GuildEliteBattleSelectMember);
        ChooseSquad();
        bool isToldInThisSeason = IsMasterTold;

        using Headless playInNextSeason = OwnGuild.Restart(play, hoursLater: 4 * 24f);
        Wait(seconds: 2f);

        Assert.False(isToldInThisSeason);
        Assert.True(IsMasterTold);
    }

    [Fact]
    public void The_server_keeps_the_squad_when_the_game_is_closed()
    {
        Headless play = OwnGuild.StartWithMembers();
        OpenWindow(eWindowType.GuildEliteBattleSelectMember);
        ChooseSquad();
        int[] squad = Guild.eliteSquad!;

        using Headless restartedPlay = OwnGuild.Restart(play, hoursLater: 0f);

        Assert.Equal(4, squad.Length);
        Assert.Equal(squad, Guild.eliteSquad);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_member_is_told_when_the_master_has_chosen_him_for_the_squad(bool isChosen)
    {
        using Headless play = OwnGuild.StartWithMembers();
        int player = DataManager.GetUserNo();
        int[] others = [.. Guild.guildMemerList!.Select(member => member.userNo).Where(userNo => userNo != player)];
        Guild.guildMasterNo = others[0];

        Guild.eliteSquad = [.. others[..3], isChosen ? player : others[3]];
        Wait(seconds: 2f);

        Assert.Equal(isChosen, EliteSquadNotice.Instance.IsShown());
    }

    [Fact]
    public void In_a_battle_of_the_elite_four_players_of_each_guild_fight_with_their_teams()
    {
        using Headless play = Headless.NewPlayer(seed: 1);
        SaveDataClass member = CreateMemberWithTeamOfPlayer();
        var fighters = new SearchGuildBattleResultClass
        {
            ally = [member, member, member],    // beside the player
            opponent = [member, member, member, member],
        };

        GameManager.Instance.StartGuildBattle(new GuildMatch(eGuildBattleType.Elite, fighters, eGuildBattleScreen.GuildHome));
        WaitUntil(() => UnitManager.Instance.GetEnemyList().Count > 0, seconds: 10f);

        Assert.Equal(4, CountPlayers(UnitManager.Instance.GetAllyList()));
        Assert.Equal(4, CountPlayers(UnitManager.Instance.GetEnemyList()));

        static SaveDataClass CreateMemberWithTeamOfPlayer() => Json.Read<SaveDataClass>(new SaveData().ToJson());

        static int CountPlayers(IEnumerable<Unit> team) => team.Select(unit => unit.hero!.userData).Distinct().Count();
    }

    static IEnumerable<long> GetPowersOfOtherMembers()
    {
        GuildArmy army = DataManager.Instance.userData.userGuildData.army;
        return army.GetUserNos()
            .Where(userNo => userNo != DataManager.GetUserNo())
            .Select(userNo => army.GetMember(userNo)!.GetTotalBattlePower(eUserInfoType.Normal, Formation.InUse));
    }

    static GuildBattleCard FindEliteCard() => WorldMapGuild.Instance.Object.Find<GuildBattleCard>(Util.GetGuildBattleName(eGuildBattleType.Elite));

    /// <summary>Chooses three members in the open window.</summary>
    static void ChooseSquad()
    {
        foreach (Toggle toggle in Window.GetComponentsInChildren<Toggle>().Take(3))
            Touch(toggle);
        Touch(Captions.SetEliteMembers);
        Wait(seconds: 2f);
    }
}
