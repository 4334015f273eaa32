namespace Vellicor.Game.Tests;

/// <summary>The members who fight the elite battles of a season.</summary>
public class EliteSquadTests
{
    static WindowManager Windows => WindowManager.Instance;
    static UserGuildInfo Guild => DataManager.Instance.userData.userGuildData.guildInfo;

    /// <summary>A season of the elite war lasts four days.</summary>
    [Fact]
    public void The_master_is_told_to_choose_the_squad_of_each_season()
    {
        Headless play = OwnGuild.StartWithMembers(strength: 100);
        play.Step(2f);
        Assert.True(EliteSquadNotice.Instance.IsShown());

        EliteSquadNotice.Instance.OnClick_Notice();
        play.Step(2f);
        Assert.False(EliteSquadNotice.Instance.IsShown());
        Assert.True(IsEliteBattleMarked());

        FindEliteCard().OnClick_Search();
        ChooseSquad(play);
        Assert.False(IsEliteBattleMarked());
        Assert.False(Windows.IsAnyWindowOpen());    // the choice costs no ticket, so no battle begins

        using Headless playInNextSeason = OwnGuild.Restart(play, hoursLater: 96f);
        playInNextSeason.Step(2f);
        Assert.True(EliteSquadNotice.Instance.IsShown());
    }

    /// <summary>The player is a member of a guild with another master.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_member_is_told_whether_the_master_has_chosen_him(bool isChosen)
    {
        using Headless play = OwnGuild.StartWithMembers(strength: 100);
        int[] others = [.. Guild.guildMemerList!.Select(member => member.userNo).Where(userNo => userNo != DataManager.GetUserNo())];
        Guild.guildMasterNo = others[0];

        Guild.eliteSquad = [.. others[..3], isChosen ? DataManager.GetUserNo() : others[3]];
        play.Step(2f);

        Assert.Equal(isChosen, EliteSquadNotice.Instance.IsShown());
    }

    static bool IsEliteBattleMarked() => FindEliteCard().Object.ShowsMark();

    static GuildBattleCard FindEliteCard() =>
        WorldMapGuild.Instance.Object.GetComponentsInChildren<GuildBattleCard>().ElementAt((int)eGuildBattleType.Elite - 1);

    /// <summary>Chooses the first three members in the open window.</summary>
    static void ChooseSquad(Headless play)
    {
        GuildEliteBattleSelectMember window = Window.GetRequiredComponent<GuildEliteBattleSelectMember>();
        foreach (Toggle toggle in window.Object.GetComponentsInChildren<Toggle>().Take(3))
            toggle.IsOn = true;
        window.ConfirmChosenMembers();
        play.Step(1f);
    }

    [Fact]
    public void The_master_has_to_choose_three_members_and_the_server_keeps_the_choice()
    {
        Headless play = OwnGuild.StartWithMembers(strength: 100);
        OpenWindow(eWindowType.GuildEliteBattleSelectMember);
        GuildEliteBattleSelectMember window = Window.GetRequiredComponent<GuildEliteBattleSelectMember>();
        Toggle[] toggles = [.. window.Object.GetComponentsInChildren<Toggle>()];
        Assert.Equal(Guild.guildMemerList!.Length - 1, toggles.Length);

        // Two members are refused.
        toggles[0].IsOn = true;
        toggles[1].IsOn = true;
        window.ConfirmChosenMembers();
        play.Step(1f);
        Assert.True(Windows.IsTopWindow(eWindowType.GuildEliteBattleSelectMember));

        toggles[2].IsOn = true;
        window.ConfirmChosenMembers();
        play.Step(1f);
        Assert.False(Windows.IsWindowOpen(eWindowType.GuildEliteBattleSelectMember));
        int[] squad = Guild.eliteSquad!;
        Assert.Equal(4, squad.Distinct().Count());
        Assert.Equal(DataManager.GetUserNo(), squad[0]);

        using Headless restartedPlay = OwnGuild.Restart(play, hoursLater: 0f);
        Assert.Equal(squad, Guild.eliteSquad);
    }

    [Fact]
    public void In_a_battle_of_the_elite_four_players_of_each_guild_fight_with_their_teams()
    {
        using Headless play = Headless.NewPlayer(seed: 1);
        SaveDataClass member = Json.Read<SaveDataClass>(new SaveData().ToJson());
        var opponent = new SearchGuildBattleResultClass { ally = [member, member, member], opponent = [member, member, member, member] };
        GameManager.Instance.StartGuildBattle(new GuildMatch(eGuildBattleType.Elite, opponent, eGuildBattleScreen.GuildHome));
        play.StepUntil(() => UnitManager.Instance.GetEnemyList().Count > 0, seconds: 10f);
        Assert.Equal((4, 4), (CountPlayers(UnitManager.Instance.GetAllyList()), CountPlayers(UnitManager.Instance.GetEnemyList())));

        static int CountPlayers(IEnumerable<Unit> team) => team.Select(unit => unit.hero!.userData).Distinct().Count();
    }
}
