using Vellicor.Testing;

namespace Vellicor.Game.Tests;

public class AccountTests
{
    [Fact]
    public void The_account_that_is_shown_is_the_one_that_will_be_played()
    {
        using Headless play = Headless.NewPlayer(seed: 1);
        ServerAccountManager accounts = ServerAccountManager.Instance;
        GiveAccounts(("Old", 0, 3), ("Other", 0, 5), ("Young", 1, 2));
        Assert.Equal("Old", accounts.GetChosen().nickname);    // none is stored yet
        accounts.Choose(accounts.GetSreverAccountList(0)[1]);
        Assert.Equal("Other", accounts.GetChosen().nickname);
        accounts.Choose(accounts.GetSreverAccountList(1)[0]);
        Assert.Equal((1, 2), (accounts.GetChosen().server, accounts.GetChosen().slot));

        GiveAccounts(("Old", 0, 3), ("Young", 0, 6));    // it has left the beginners' server
        Assert.Equal("Young", accounts.GetChosen().nickname);
        accounts.Choose(accounts.GetSreverAccountList(1)[0]);
        Assert.True(accounts.GetChosen() is { isNew: true, server: 1, slot: 0 });
    }

    /// <summary>On the oldest main server a player who is new there chooses an account before the touch to start.</summary>
    [Fact]
    public void A_second_look_at_the_accounts_leaves_the_title_as_it_was()
    {
        using Headless play = Headless.NewPlayer(seed: 1, mainServer: 1);
        GameManager.inited = false;
        StartManager title = StartManager.Instance;
        GiveAccounts(("", 0, 3));
        Assert.False(CanStart());
        Assert.Equal("새 계정", title.GetServerText());
        LookAndLeave();
        Assert.False(CanStart());
        ServerAccountManager.Instance.Choose(ServerAccountManager.Instance.GetSreverAccountList(0)[0]);
        title.HideSelectServerList();
        LookAndLeave();
        Assert.True(CanStart());

        bool CanStart() => title.Object.GetComponentsInChildren<Label>().Single(label => label.Text == "TOUCH TO START").Object.IsActive;

        void LookAndLeave()
        {
            title.OnClick_SelectServer();
            Assert.False(CanStart());
            DeviceManager.Instance.CloseActivePopup();
            play.Step(1f);
        }
    }

    /// <summary>Whoever has lost the settings would begin anew with a touch, and miss the old heroes.</summary>
    [Fact]
    public void A_player_without_settings_finds_the_only_account()
    {
        using Headless play = Headless.NewPlayer(seed: 1);
        GiveAccounts(("Young", 1, 0));
        Assert.Equal("Young", ServerAccountManager.Instance.GetChosen().nickname);
    }

    /// <summary>At home nobody is moved away.</summary>
    [Theory]
    [InlineData("https://games.example", 29, "Young(1일 남음)")]
    [InlineData("https://games.example", 31, "Young")]
    [InlineData("", 29, "Young")]
    public void Beginners_see_how_long_they_may_stay(string server, int age, string text)
    {
        using Headless play = Headless.NewPlayer(seed: 1);
        play.World.Settings.SetText("ServerAddress", server);
        Assert.Equal(text, ServerAccountItem.GetText(new ServerAccountInfo { nickname = "Young", server = 1, createTime = Util.GetAddTime(-age * (long)Util.DaySeconds) }));
    }

    static void GiveAccounts(params IEnumerable<(string Nickname, int Server, int Slot)> accounts) =>
        ServerAccountManager.Instance.OnResult(eServerAPIType.GetServerAccountList, eServerResult.OK, new ServerAccountListClass
        {
            list = [.. accounts.Select(account => new ServerAccountListInfoClass { nickname = account.Nickname, server = account.Server, slot = account.Slot })],
        });
}
