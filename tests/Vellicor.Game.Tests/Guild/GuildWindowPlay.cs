namespace Vellicor.Game.Tests;

/// <summary>A base for tests of the guild's windows. The player is in no guild at first, and the test answers all requests to the server.</summary>
public abstract class GuildWindowPlay : IDisposable
{
    private protected readonly ShellPlay play = new();

    protected GuildWindowPlay() => Guild.UpdateGuildInfo(new UserGuildInfo());

    protected static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    public void Dispose()
    {
        play.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>How many requests of a kind the game has sent.</summary>
    protected int CountRequests(eServerAPIType mode) => play.Server.CountRequests(mode);

    /// <summary>Answers the last request of a kind.</summary>
    protected void Answer(eServerAPIType mode, string text) => play.Server.Answer(mode, text);

    /// <inheritdoc cref="Answer(eServerAPIType, string)"/>
    protected void Answer<T>(eServerAPIType mode, T answer) where T : class => play.Server.Answer(mode, Json.Write(answer).ToZip());

    /// <summary>Lets the last request of a kind fail.</summary>
    protected void Fail(eServerAPIType mode) => play.Server.Answer(mode, "", error: "gone");

    /// <inheritdoc cref="ShellPlay.WaitForToast"/>
    protected bool WaitForToast(string source, params object[] values) => WaitForMessage(source, values);

    /// <summary>Puts the player into a guild with others, whose user numbers are 101, 102 and so on.</summary>
    /// <param name="isMaster">Whether the player is the master. Otherwise it is the member 101.</param>
    /// <param name="squad">The members who fight the elite battles of this season.</param>
    protected static void JoinGuild(int memberCount, bool isMaster = true, int points = 0, int tickets = 0, int[]? squad = null)
    {
        int playerNo = DataManager.GetUserNo();
        Guild.UpdateGuildInfo(new UserGuildInfo
        {
            guildNo = 7,
            guildMasterNo = isMaster ? playerNo : 101,
            guildPoint = points,
            battleTicketCount = tickets,
            eliteSquad = squad,
            guildMemerList = [new() { userNo = playerNo }, .. Enumerable.Range(101, memberCount - 1).Select(no => new GuildUserInfo { userNo = no })],
        });
    }

    /// <summary>Opens a tab of the guild's home.</summary>
    protected static void EnterHome(eGuildMenu tab)
    {
        CloseWindows();
        OpenTab(eMainMenu.WorldMap);
        WorldMap.Instance.EnterGuild((int)tab);
    }

    /// <summary>The visible buttons with an icon in the guild's home.</summary>
    protected static KitButton[] FindHomeButtons(string icon) =>
        [.. WorldMapGuild.Instance.Object.GetComponentsInChildren<KitButton>().Where(button => button.Object.IsActive && button.Icon?.SpriteName == icon)];

    /// <summary>All visible texts of the guild's home.</summary>
    protected static IEnumerable<string> HomeTexts => WorldMapGuild.Instance.Object.GetVisibleTexts();

    /// <summary>All visible texts of the top window, one on each line.</summary>
    protected static string WindowText => string.Join('\n', ShellPlay.Windows.GetTopWindow()!.GetVisibleTexts());

    /// <summary>Checks all lists of the top window. Rows that weren't arranged would lie over one another.</summary>
    protected static void CheckThatNoRowCoversAnother()
    {
        foreach (ListPanel list in ShellPlay.Windows.GetTopWindow()!.GetComponentsInChildren<ListPanel>())
            Assert.Distinct(list.Content.Children.Select(row => row.LocalPosition));
    }

    protected static T GetWindow<T>() where T : Component => ShellPlay.Windows.GetTopWindow()!.GetRequiredComponent<T>();

    /// <summary>Lets the server send news of the player's guild.</summary>
    protected static void AnswerGuild(UserGuildInfo news) => Guild.OnResult(eServerAPIType.RequestGuildInfo, eServerResult.OK, news);

    /// <inheritdoc cref="AnswerGuild(UserGuildInfo)"/>
    protected static void AnswerGuild(int guildNo, params int[] members) =>
        AnswerGuild(new UserGuildInfo { guildNo = guildNo, guildMemerList = [.. members.Select(no => new GuildUserInfo { userNo = no })] });
}
