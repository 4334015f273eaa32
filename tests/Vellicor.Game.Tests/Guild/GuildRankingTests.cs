using static Vellicor.Game.Tests.GuildWindowPlay;

namespace Vellicor.Game.Tests;

/// <summary>The ranking of all guilds, and the logs of a guild that the player leads on the built-in server.</summary>
public class GuildRankingTests
{
    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    static IEnumerable<PersonRow> ShownRows => Window.GetComponentsInChildren<PersonRow>();

    [Fact]
    public void Each_page_of_the_ranking_begins_with_the_players_guild_and_lists_others_below_it()
    {
        using Headless play = OwnGuild.StartWithMembers();

        List<string[]> guildsOnPages = ReadRanking();

        Assert.InRange(guildsOnPages.Count, 4, 6);    // The built-in server has so many guilds.
        Assert.All(guildsOnPages, guilds => Assert.Equal(OwnGuild.Name, guilds[0]));
        Assert.Distinct(guildsOnPages.SelectMany(guilds => guilds.Skip(1)));
    }

    [Fact]
    public void The_tickets_of_all_members_are_listed()
    {
        using Headless play = OwnGuild.StartWithMembers();

        OpenAndWait(eWindowType.GuildBattleActivityLog);

        Assert.Equal(Guild.GetGuildMemberList().Length, ShownRows.Count());
    }

    /// <summary>While the player was away, other guilds have attacked.</summary>
    [Fact]
    public void In_the_log_of_defences_a_victory_brings_five_points_and_a_defeat_none()
    {
        using Headless play = OwnGuild.StartWithMembers();

        OpenAndWait(eWindowType.GuildBattleLog);
        TouchTab(Captions.DefenceLog);
        Wait(seconds: 0.5f);

        Assert.NotEmpty(ShownRows);
        Assert.All(ShownRows, row =>
        {
            bool isWon = row.Object.GetVisibleTexts().Contains(Locale.Text(Messages.Victory));
            Assert.Contains(isWon ? "+5" : "0", row.Object.GetVisibleTexts());
        });
    }

    [Fact]
    public void The_formation_that_a_member_has_saved_can_be_seen()
    {
        using Headless play = OwnGuild.StartWithMembers();
        int[] formation = [.. Guild.GetGuildMemberList().Select(member => member.userNo).Reverse()];
        Guild.army.SaveAttackFormation(formation);
        Wait(seconds: 0.5f);

        OpenWindow(eWindowType.GuildMemberBattleFormation, DataManager.GetUserNo());
        Wait(seconds: 0.5f);

        FormationBoard board = Window.GetComponentsInChildren<FormationBoard>().Single();
        Assert.Equal(formation, board.Formation.ToUserNos()[..formation.Length]);
    }

    static void OpenAndWait(eWindowType window)
    {
        OpenWindow(window);
        Wait(seconds: 0.5f);
    }

    /// <summary>Turns the pages of the ranking until there is no next one.</summary>
    /// <returns>The names of the guilds on each page.</returns>
    static List<string[]> ReadRanking()
    {
        OpenAndWait(eWindowType.GuildRanking);
        List<string[]> pages = [];
        while (pages.Count < 10)
        {
            pages.Add([.. ShownRows.Select(row => row.Object.GetVisibleTexts().ElementAt(1))]);    // behind the rank
            if (!Window.FindButton(Captions.NextPage).IsEnabled)
                break;
            Touch(Captions.NextPage);
            Wait(seconds: 0.5f);
        }
        return pages;
    }
}
