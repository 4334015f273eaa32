namespace Vellicor.Game.Tests;

/// <summary>A base for tests of the guild's windows. The player is in no guild at first, and the test answers all requests to the server.</summary>
public abstract class GuildWindowPlay : IDisposable
{
    /// <summary>User numbers of the first other members of the player's guild.</summary>
    protected const int Mirael = 101, Olgan = 102, Tessa = 103, Bram = 104;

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

    protected bool HasSent(eServerAPIType mode) => CountRequests(mode) > 0;

    /// <summary>Answers the last request of a kind.</summary>
    protected void Answer(eServerAPIType mode, string text) => play.Server.Answer(mode, text);

    /// <inheritdoc cref="Answer(eServerAPIType, string)"/>
    protected void Answer(eServerAPIType mode, object record) => play.Server.Answer(mode, record);

    /// <summary>Lets a web page come in place of the answer to the last request of a kind, as some networks do it. The server has got the request.</summary>
    protected void AnswerWithWebPage(eServerAPIType mode) => play.Server.Answer(mode, "<html>");

    /// <summary>Lets the last request of a kind fail, as if the connection were lost before its answer.</summary>
    protected void LoseAnswer(eServerAPIType mode) => play.Server.LoseAnswer(mode);

    /// <summary>Lets the server refuse the last request of a kind.</summary>
    /// <param name="reason">The server's word for the reason, see <see cref="eRefusal"/>.</param>
    protected void Refuse(eServerAPIType mode, string reason) => play.Server.Answer(mode, reason, error: "409");

    /// <summary>Makes the player the master of a guild. The other members are Mirael, Olgan, Tessa, Bram and, in a larger guild, some more.</summary>
    /// <inheritdoc cref="JoinGuild(int, bool, int, int, int[])"/>
    protected static void LeadGuild(int memberCount = 5, int points = 0, int tickets = 0, int[]? squad = null) =>
        JoinGuild(memberCount, isMaster: true, points, tickets, squad);

    /// <summary>Puts the player into a guild with others.</summary>
    /// <param name="memberCount">The number of members together with the player.</param>
    /// <param name="isMaster">Whether the player is the master. Otherwise it is Mirael.</param>
    /// <param name="squad">The members who fight the elite battles of this season.</param>
    protected static void JoinGuild(int memberCount, bool isMaster, int points = 0, int tickets = 0, int[]? squad = null)
    {
        int playerNo = DataManager.GetUserNo();
        Guild.UpdateGuildInfo(new UserGuildInfo
        {
            guildNo = 7,
            guildMasterNo = isMaster ? playerNo : Mirael,
            guildPoint = points,
            battleTicketCount = tickets,
            eliteSquad = squad,
            guildMemerList = [new() { userNo = playerNo }, .. Enumerable.Range(Mirael, memberCount - 1).Select(CreateMember)],
        });
    }

    static GuildUserInfo CreateMember(int userNo)
    {
        string name = userNo switch
        {
            Mirael => nameof(Mirael),
            Olgan => nameof(Olgan),
            Tessa => nameof(Tessa),
            Bram => nameof(Bram),
            _ => $"Member{userNo}",
        };
        return new GuildUserInfo { userNo = userNo, userNickName = name };
    }

    /// <summary>Types a text into the field that has the cursor.</summary>
    protected static void Type(string text) => World.Current.FocusedField!.Type(text);

    /// <summary>Touches a tab of the window over all others.</summary>
    /// <param name="caption">The tab's caption. A number may stand behind it.</param>
    internal static void TouchTab(string caption)
    {
        TabControl tabs = Window.GetComponentsInChildren<TabControl>().Single();
        Label label = tabs.Object.GetComponentsInChildren<Label>().Single(label => label.Text.StartsWith(Locale.Text(caption), StringComparison.Ordinal));
        Touch(label.Object.Parent!);
    }

    /// <summary>Opens a tab of the guild's home.</summary>
    protected static void EnterHome(eGuildMenu tab)
    {
        CloseWindows();
        OpenTab(eMainMenu.WorldMap);
        WorldMap.Instance.EnterGuild((int)tab);
        Wait(seconds: 0.02f);    // until the rows are arranged
    }

    /// <summary>The guild's home, which is shown in place of the world map.</summary>
    protected static SceneObject Home => WorldMapGuild.Instance.Object;

    /// <summary>The card for a kind of guild battle in the guild's home.</summary>
    protected static GuildBattleCard FindCard(eGuildBattleType battle) => Home.Find<GuildBattleCard>(Util.GetGuildBattleName(battle));

    /// <summary>All visible texts of the guild's home.</summary>
    protected static IEnumerable<string> HomeTexts => Home.GetVisibleTexts();

    /// <summary>Whether the window over all others shows the dots of a list that is still being loaded.</summary>
    protected static bool IsWindowLoading => Window.GetVisibleTexts().Any(IsDots);

    /// <summary>All texts of the window over all others, without the dots of lists that are still being loaded.</summary>
    protected static IEnumerable<string> LoadedTexts => Window.GetVisibleTexts().Where(text => !IsDots(text));

    static bool IsDots(string text) => text.Trim('.').Length == 0;

    /// <summary>Checks all lists of the top window. Rows that weren't arranged would lie over one another.</summary>
    protected static void CheckThatNoRowCoversAnother()
    {
        foreach (ListPanel list in Window.GetComponentsInChildren<ListPanel>())
            Assert.Distinct(list.Content.Children.Select(row => row.LocalPosition));
    }

    /// <summary>Lets the server send news of the player's guild.</summary>
    protected static void ReceiveNews(UserGuildInfo news) => Guild.OnResult(eServerAPIType.RequestGuildInfo, eServerResult.OK, news);

    /// <inheritdoc cref="ReceiveNews(UserGuildInfo)"/>
    protected static void ReceiveNews(int guildNo, params int[] members) =>
        ReceiveNews(new UserGuildInfo { guildNo = guildNo, guildMemerList = [.. members.Select(no => new GuildUserInfo { userNo = no })] });
}
