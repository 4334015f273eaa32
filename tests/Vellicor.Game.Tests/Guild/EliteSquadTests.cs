/*
 * Checks how the squad for the elite battles is chosen, how long it lasts and who fights in such a
 * battle. Three tests open the selection window in a guild from OwnGuild, and two of them choose a
 * squad and restart the game to see what the server has kept. The last test needs no guild, as it
 * hands a prepared match to GameManager and counts the players on both sides.
 */
namespace Vellicor.Game.Tests;

/// <summary>The members who fight the elite battles of a season, in a guild of the built-in server that the player leads.</summary>
public class EliteSquadTests
{
    static UserGuildInfo Guild => DataManager.Instance.userData.userGuildData.guildInfo;

    static bool IsMasterTold => EliteSquadNotice.Instance.IsShown();

    [Fact]
    public void The_master_sees_how_strong_the_members_are_and_the_strongest_come_first()
    {
        using Headless play = OwnGuild.StartWithMembers();

        OpenWindow(eWindowType.GuildEliteBattleSelectMember);

        string[] rows = [.. Window.GetComponentsInChildren<PersonRow>().Select(row => row.Read())];
        long[] powersFromHighest = [.. GetPowersOfOtherMembers().OrderDescending()];
        // If all members were equally strong, each order would pass, so at least the strongest and
        // the weakest must differ.
        Assert.NotEqual(powersFromHighest[0], powersFromHighest[^1]);
        // Zip stops at the end of the shorter list. Without this check, missing rows would go
        // unnoticed.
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
        // Read before the restart, because the property looks at the instance of the game that is
        // running.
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
        // Kept aside, since Guild shows the data of the restarted game later on.
        int[] squad = Guild.eliteSquad!;

        using Headless restartedPlay = OwnGuild.Restart(play, hoursLater: 0f);

        // ChooseSquad touches three members, and the player, whom the list leaves out, makes four.
        Assert.Equal(4, squad.Length);
        Assert.Equal(squad, Guild.eliteSquad);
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
        // The units appear some time after the start of the battle, so the lists can't be counted
        // at once.
        WaitUntil(() => UnitManager.Instance.GetEnemyList().Count > 0, seconds: 10f);

        Assert.Equal(4, CountPlayers(UnitManager.Instance.GetAllyList()));
        Assert.Equal(4, CountPlayers(UnitManager.Instance.GetEnemyList()));

        // Turns the player's own save into that of a member by way of JSON, so that the member has
        // a complete team without a server.
        static SaveDataClass CreateMemberWithTeamOfPlayer() => Json.Read<SaveDataClass>(new SaveData().ToJson());

        // A player brings several units, so the distinct userData are counted instead of the
        // units. Four are found only if each entry of the match gets userData of its own, although
        // the entries are one and the same object.
        static int CountPlayers(IEnumerable<Unit> team) => team.Select(unit => unit.hero!.userData).Distinct().Count();
    }

    /// <summary>
    /// Leaves out the player, who isn't offered in the window. The order is that of the army, and
    /// the caller sorts.
    /// </summary>
    static IEnumerable<long> GetPowersOfOtherMembers()
    {
        GuildArmy army = DataManager.Instance.userData.userGuildData.army;
        return army.GetUserNos()
            .Where(userNo => userNo != DataManager.GetUserNo())
            .Select(userNo => army.GetMember(userNo)!.GetTotalBattlePower(eUserInfoType.Normal, Formation.InUse));
    }

    /// <summary>Chooses three members in the open window.</summary>
    static void ChooseSquad()
    {
        foreach (Toggle toggle in Window.GetComponentsInChildren<Toggle>().Take(3))
            Touch(toggle);
        Touch(Captions.SetEliteMembers);
        // Lets the built-in server answer before the caller closes the game or reads the squad.
        Wait(seconds: 2f);
    }
}
