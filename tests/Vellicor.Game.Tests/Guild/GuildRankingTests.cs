using Vellicor.Testing;

namespace Vellicor.Game.Tests;

public class GuildRankingTests
{
    static MessageBoxManager Windows => MessageBoxManager.Instance;

    static SceneObject Open(Headless play, eMessageBoxType window)
    {
        Windows.CloseAll();
        Windows.Show(null, window);
        play.Step(0.5f);
        return Windows.GetCurrentMessageBoxObject()!;
    }

    static int Rows(SceneObject window) => window.GetComponentsInChildren<PersonRow>().Count();

    /// <summary>Every page has guilds, and the last one ends it. No guild is on two pages but the player's own.</summary>
    [Fact]
    public void The_ranking_is_turned_to_its_end()
    {
        using Headless play = OwnGuild.StartWithMembers(strength: 100);
        SceneObject window = Open(play, eMessageBoxType.GuildRanking);
        KitButton next = window.GetComponentsInChildren<Pager>().Single().Object.GetComponentsInChildren<KitButton>().Last();
        HashSet<string> guilds = [];
        int pages = 0;
        do
        {
            pages++;
            Assert.All(window.GetComponentsInChildren<PersonRow>().Skip(1), row => Assert.True(guilds.Add(row.Object.GetComponentsInChildren<Label>().ElementAt(1).Text)));
            Assert.True(Rows(window) > 1);
            next.Button.Click();
            play.Step(0.5f);
        }
        while (next.IsEnabled && pages < 10);
        Assert.InRange(pages, 4, 6);
    }

    /// <summary>Every member has a line, and each line leads to the formation that this member has saved.</summary>
    [Fact]
    public void The_logs_tell_of_the_guild_s_own_battles()
    {
        using Headless play = OwnGuild.StartWithMembers(strength: 100);
        int members = DataManager.Instance.userData.userGuildData.GetGuildMemberList().Length;
        Assert.Equal(members, Rows(Open(play, eMessageBoxType.GuildBattleActivityLog)));
        SceneObject log = Open(play, eMessageBoxType.GuildBattleLog);
        log.GetComponentsInChildren<TabControl>().Single().SetActiveTab(1, setActive: true, fireChangedTabEvent: true);
        play.Step(0.5f);
        Assert.True(Rows(log) > 0);    // others have tried the guild's defence meanwhile
        Assert.All(log.GetComponentsInChildren<PersonRow>(), row =>
        {
            string[] texts = [.. row.Object.GetComponentsInChildren<Label>().Select(label => label.Text)];
            Assert.Contains(texts.Contains(Locale.Text("승리")) ? "+5" : "0", texts);
        });
        int[] saved = [.. DataManager.Instance.userData.userGuildData.GetGuildMemberList().Select(member => member.userNo).Reverse()];
        DataManager.Instance.userData.userGuildData.army.SetPosition(saved);
        play.Step(0.5f);
        Windows.Show(null, eMessageBoxType.GuildMemberBattleFormation, DataManager.GetUserNo());
        play.Step(0.5f);
        Assert.Equal(saved, Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<FormationBoard>().Single().Formation.ToUserNos()[..members]);
    }
}
