namespace Vellicor.Game.Tests;

/// <summary>The ranking of all guilds, and the logs of the player's guild.</summary>
public class GuildRankingTests
{
    static WindowManager Windows => WindowManager.Instance;

    [Fact]
    public void Every_page_of_the_ranking_has_other_guilds_and_the_last_one_has_no_next_page()
    {
        using Headless play = OwnGuild.StartWithMembers(strength: 100);
        SceneObject window = Open(play, eWindowType.GuildRanking);
        KitButton nextButton = window.GetComponentsInChildren<Pager>().Single().Object.GetComponentsInChildren<KitButton>().Last();

        HashSet<string> seenGuilds = [];
        int pageCount = 0;
        do
        {
            pageCount++;
            PersonRow[] rows = [.. window.GetComponentsInChildren<PersonRow>()];
            Assert.True(rows.Length > 1);
            Assert.Equal([rows[0]], rows.Where(row => row.Object.GetRequiredComponent<KitButton>().IsChosen));    // the player's guild is the first row of each page
            foreach (PersonRow row in rows.Skip(1))
            {
                string guildName = row.Object.GetComponentsInChildren<Label>().ElementAt(1).Text;
                Assert.True(seenGuilds.Add(guildName));
            }
            nextButton.Button.Click();
            play.Step(0.5f);
        }
        while (nextButton.IsEnabled && pageCount < 10);
        Assert.InRange(pageCount, 4, 6);
    }

    [Fact]
    public void The_logs_list_all_members_and_the_battles_of_the_guild()
    {
        using Headless play = OwnGuild.StartWithMembers(strength: 100);
        int memberCount = DataManager.Instance.userData.userGuildData.GetGuildMemberList().Length;
        Assert.Equal(memberCount, CountRows(Open(play, eWindowType.GuildBattleActivityLog)));

        // While the player was away, other guilds have attacked. A successful defence brings five points.
        SceneObject log = Open(play, eWindowType.GuildBattleLog);
        log.GetComponentsInChildren<TabControl>().Single().OpenTab(1);
        play.Step(0.5f);
        Assert.True(CountRows(log) > 0);
        foreach (PersonRow row in log.GetComponentsInChildren<PersonRow>())
        {
            string[] texts = [.. row.Object.GetComponentsInChildren<Label>().Select(label => label.Text)];
            bool isWon = texts.Contains(Locale.Text(Messages.Victory));
            Assert.Contains(isWon ? "+5" : "0", texts);
        }
    }

    [Fact]
    public void The_formation_of_a_member_can_be_seen()
    {
        using Headless play = OwnGuild.StartWithMembers(strength: 100);
        UserGuildData guild = DataManager.Instance.userData.userGuildData;
        int[] savedFormation = [.. guild.GetGuildMemberList().Select(member => member.userNo).Reverse()];
        guild.army.SaveAttackFormation(savedFormation);
        play.Step(0.5f);

        Windows.Show(null, eWindowType.GuildMemberBattleFormation, DataManager.GetUserNo());
        play.Step(0.5f);
        FormationBoard board = Window.GetComponentsInChildren<FormationBoard>().Single();
        Assert.Equal(savedFormation, board.Formation.ToUserNos()[..savedFormation.Length]);
    }

    static SceneObject Open(Headless play, eWindowType window)
    {
        CloseWindows();
        Windows.Show(null, window);
        play.Step(0.5f);
        return Window;
    }

    static int CountRows(SceneObject window) => window.GetComponentsInChildren<PersonRow>().Count();
}
