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

    /// <summary>Whether a toast with this text appears. Toasts are shown one after another, so the last one may take some seconds.</summary>
    /// <param name="source">Source text.</param>
    protected bool WaitForToast(string source, params object[] values)
    {
        string text = Locale.Text(source, values);
        for (int i = 0; i < 60; i++)
        {
            if (Toast.Instance.Object.GetComponentsInChildren<Label>().Any(label => label.Text == text))
                return true;
            play.Step(0.1f);
        }
        return false;
    }

    protected static T GetWindow<T>() where T : Component => ShellPlay.Windows.GetTopWindow()!.GetRequiredComponent<T>();

    /// <summary>Lets the server send news of the player's guild.</summary>
    protected static void AnswerGuild(UserGuildInfo news) => Guild.OnResult(eServerAPIType.RequestGuildInfo, eServerResult.OK, news);

    /// <inheritdoc cref="AnswerGuild(UserGuildInfo)"/>
    protected static void AnswerGuild(int guildNo, params int[] members) =>
        AnswerGuild(new UserGuildInfo { guildNo = guildNo, guildMemerList = [.. members.Select(no => new GuildUserInfo { userNo = no })] });
}
