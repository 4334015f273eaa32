using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game.Tests;

/// <summary>Tests how players write to the makers of the game: in a window of the game, or in their own mail program.</summary>
public sealed class ContactTests : IDisposable
{
    readonly ShellPlay play = new();

    public void Dispose() => play.Dispose();

    static InputField AddressField => Window.GetComponentsInChildren<InputField>().ElementAt(0);

    static InputField MessageField => Window.GetComponentsInChildren<InputField>().ElementAt(1);

    HeadlessDesktop Desktop => (HeadlessDesktop)play.World.GetService<IBrowser>();

    /// <summary>After the message has arrived, the window closes. Otherwise the message stays in the window and can be sent again.</summary>
    [Theory]
    [InlineData(null, 1)]
    [InlineData("gone", 2)]
    public void A_message_stays_in_the_window_until_it_has_arrived(string? serverError, int expectedRequests)
    {
        OpenWindow();
        Assert.Empty(LayoutCheck.FindFaults(play.World));
        WriteMessage("The gate is stuck.\nSince Monday.");
        KitButton sendButton = Captions.FindButton(Window, Captions.SendMessage);
        play.Touch(sendButton.Object);
        play.Touch(sendButton.Object);    // is ignored while the first request waits for its answer
        GetRequests().Last().Call.Complete(serverError, "OK");
        play.Step(0.5f);

        bool hasFailed = serverError is not null;
        Assert.Equal(hasFailed ? Toast.GetMessage(eToastMessage.OccurError) : "문의가 발송되었습니다.", ShownMessage);
        if (hasFailed)
            play.Touch(sendButton.Object);
        Assert.Equal((expectedRequests, hasFailed), (GetRequests().Length, ShellPlay.Windows.IsTopWindow(Kind.SettingContact)));

        // The window remembers the player's address.
        ShellPlay.Windows.Show(play, Kind.SettingContact);
        Assert.Equal("me@example.org", AddressField.Text);
    }

    [Fact]
    public void A_late_answer_to_the_first_message_doesnt_close_the_window_with_the_next()
    {
        OpenWindow();
        WriteMessage("The gate is stuck.");
        play.Touch(Captions.FindButton(Window, Captions.SendMessage).Object);
        CloseWindows();

        ShellPlay.Windows.Show(play, Kind.SettingContact);
        MessageField.Text = "The key as well.";
        GetRequests().Last().Call.Complete(null, "OK");
        play.Step(0.5f);
        Assert.Equal("The key as well.", MessageField.Text);
    }

    [Theory]
    [InlineData("help@example.org", "mailto:help@example.org?subject=a%20%26%20b")]
    [InlineData("help?cc=all@example.org", "mailto:help%3Fcc%3Dall@example.org?subject=a%20%26%20b")]
    [InlineData("https://example.org", null)]
    [InlineData("Help <help@example.org>", null)]
    [InlineData("", null)]
    public void The_mail_program_opens_only_for_a_plain_address(string supportAddress, string? expectedPage)
    {
        play.World.Settings.SetText(SupportMail.Key, supportAddress);
        Assert.Equal(expectedPage is not null, SettingContact.CanWrite);
        SupportMail.Write("a & b");
        Assert.Equal(expectedPage, Desktop.LastOpenedPage?.AbsoluteUri);
    }

    /// <summary>A server that takes messages has a form for them. Without an address for mails, the tab beside it is locked.</summary>
    [Theory]
    [InlineData("", "help@example.org", false, "문의는 help@example.org(으)로 메일을 보내주세요.")]
    [InlineData("https://load.test", "help@example.org", true, "메일 주소: help@example.org")]
    [InlineData("https://load.test", "", false, "")]
    public void The_player_can_choose_between_the_form_and_a_mail_if_there_are_both(string serverAddress, string supportAddress, bool canChoose, string mailText)
    {
        play.World.Settings.SetText("ServerAddress", serverAddress);
        play.World.Settings.SetText(SupportMail.Key, supportAddress);
        ShellPlay.Windows.Show(play, Kind.SettingContact);
        play.Step(0.5f);
        Assert.Equal(serverAddress.Length > 0, AddressField.Object.IsActive);
        TabControl tabs = Window.GetComponentsInChildren<TabControl>().Single();
        if (tabs.Object.IsActive)
            tabs.Object.GetComponentsInChildren<Button>().Last().Click();
        Assert.Equal(canChoose, tabs.Object.IsActive && !AddressField.Object.IsActive);
        if (mailText.Length > 0)
            Assert.Contains(Window.GetComponentsInChildren<Label>(), label => label.Object.IsActive && label.Text.Contains(mailText, StringComparison.Ordinal));
    }

    [Fact]
    public void An_error_is_shown_when_there_is_no_mail_program()
    {
        play.World.Settings.SetText(SupportMail.Key, "help@example.org");
        Desktop.HasBrowser = false;
        SupportMail.Write("a");
        play.Step(0.5f);
        string errorText = Locale.Text(Messages.Error);
        Assert.Contains(errorText, play.World.Root.GetVisibleTexts());
    }

    void OpenWindow()
    {
        play.World.Settings.SetText("ServerAddress", "https://load.test");
        ShellPlay.Windows.Show(play, Kind.SettingContact);
        play.Step(0.5f);
    }

    static void WriteMessage(string message)
    {
        AddressField.Text = "me@example.org";
        MessageField.Text = message;
    }

    /// <summary>The requests with which the game has sent messages to the server.</summary>
    ServerPlay.SentRequest[] GetRequests() => [.. play.Server.Requests.Where(request => request.IsFor(eServerAPIType.SendContact))];
}
