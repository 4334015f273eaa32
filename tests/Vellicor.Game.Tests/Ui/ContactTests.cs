/*
 * Checks both ways of contact against a ShellPlay, whose server leaves a request open until the
 * test answers it or loses the answer. Tests of the form open the contact window through
 * OpenContactWindow, fill it with Write, touch the send button and then decide the request's fate.
 * Tests of mails set the address in the settings, call SupportMail directly and look at the page
 * that the HeadlessDesktop has recorded. The fields are looked up in the window that is open at
 * that moment, so a window must be opened before they are used.
 */
namespace Vellicor.Game.Tests;

/// <summary>Tests how players write to the makers of the game: in a window of the game, or in their own mail program.</summary>
public sealed class ContactTests : IDisposable
{
    const string MessageHasArrived = "문의가 발송되었습니다.", TabForMails = "이메일 발송";

    /// <summary>
    /// xUnit creates a new instance of the class for each test case, so settings, requests and the
    /// last opened page don't carry over from one case to the next.
    /// </summary>
    readonly ShellPlay play = new();

    public void Dispose() => play.Dispose();

    /// <summary>
    /// Found by position: the address comes first and the message second, so a new input field
    /// before them would shift both. The lookup runs at each use and therefore finds the new field
    /// after the window has been reopened.
    /// </summary>
    static InputField AddressField => Window.GetComponentsInChildren<InputField>().ElementAt(0);

    static InputField MessageField => Window.GetComponentsInChildren<InputField>().ElementAt(1);

    HeadlessDesktop Desktop => (HeadlessDesktop)play.World.GetService<IBrowser>();

    /// <summary>How many messages the game has sent to the server.</summary>
    int SentMessages => play.Server.CountRequests(eServerAPIType.SendContact);

    [Fact]
    public void The_window_for_a_message_closes_when_the_message_has_arrived()
    {
        OpenForm();
        Write("The gate is stuck.");

        Touch(Captions.SendMessage);
        play.Server.Answer(eServerAPIType.SendContact, "OK");

        Assert.Equal(Locale.Text(MessageHasArrived), ShownMessage);
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    [Fact]
    public void A_message_that_got_lost_stays_in_the_window_and_can_be_sent_again()
    {
        OpenForm();
        Write("The gate is stuck.");
        Touch(Captions.SendMessage);

        play.Server.LoseAnswer(eServerAPIType.SendContact);
        // Read before the second touch, which could replace the message on the screen.
        string messageAfterFailure = ShownMessage;
        Touch(Captions.SendMessage);

        Assert.Equal(Toast.GetMessage(eToastMessage.OccurError), messageAfterFailure);
        Assert.Equal("The gate is stuck.", MessageField.Text);
        Assert.Equal(2, SentMessages);
    }

    [Fact]
    public void A_message_isnt_sent_a_second_time_while_the_game_waits_for_the_servers_answer()
    {
        OpenForm();
        Write("The gate is stuck.");

        Touch(Captions.SendMessage);
        Touch(Captions.SendMessage);

        Assert.Equal(1, SentMessages);
    }

    [Fact]
    public void The_window_for_a_message_remembers_the_players_mail_address()
    {
        OpenForm();
        Write("The gate is stuck.", address: "me@example.org");
        Touch(Captions.SendMessage);
        play.Server.Answer(eServerAPIType.SendContact, "OK");

        OpenForm();

        // OpenForm fills no field, so this text can only come from what the game has kept.
        Assert.Equal("me@example.org", AddressField.Text);
    }

    [Fact]
    public void When_a_message_arrives_late_the_window_in_which_the_player_writes_the_next_one_stays_open()
    {
        OpenForm();
        Write("The gate is stuck.");
        Touch(Captions.SendMessage);
        // The first request is still open here. As the second message is never sent, the answer
        // below belongs to the first one.
        CloseWindows();

        OpenForm();
        Write("The key as well.");
        play.Server.Answer(eServerAPIType.SendContact, "OK");

        Assert.Equal("The key as well.", MessageField.Text);
    }

    /// <summary>The settings contain the address of the game's makers. Signs with a meaning in links are replaced, so that nobody else gets the mail.</summary>
    [Theory]
    //          address in the settings     recipient
    [InlineData("help@example.org",         "help@example.org")]
    [InlineData("help?cc=all@example.org",  "help%3Fcc%3Dall@example.org")]
    public void The_players_mail_program_opens_with_the_address_of_the_games_makers(string address, string recipient)
    {
        play.World.Settings.SetText(SupportMail.Key, address);

        SupportMail.Write("Gate");

        Assert.Equal($"mailto:{recipient}?subject=Gate", Desktop.LastOpenedPage?.AbsoluteUri);
    }

    [Fact]
    public void The_subject_of_a_mail_can_contain_signs_with_a_meaning_in_links()
    {
        play.World.Settings.SetText(SupportMail.Key, "help@example.org");

        SupportMail.Write("Gate & key");

        // A bare "&" would end the subject after "Gate ", so it must appear as %26, and the spaces
        // as %20.
        Assert.EndsWith("?subject=Gate%20%26%20key", Desktop.LastOpenedPage?.AbsoluteUri, StringComparison.Ordinal);
    }

    [Theory]
    [InlineData("https://example.org")]
    [InlineData("Help <help@example.org>")]
    [InlineData("")]
    public void Without_a_plain_mail_address_in_the_settings_the_player_cant_write_a_mail(string address)
    {
        play.World.Settings.SetText(SupportMail.Key, address);

        SupportMail.Write("Gate");

        Assert.Null(Desktop.LastOpenedPage);
        Assert.False(SettingContact.CanWrite);    // so that the game doesn't offer it
    }

    /// <summary>The game's own server has no form for messages, because nobody would read them.</summary>
    [Fact]
    public void Without_a_form_the_contact_window_only_names_the_mail_address()
    {
        OpenContactWindow(hasForm: false, mailAddress: "help@example.org");

        Assert.Contains("help@example.org", WindowText);
        Assert.False(AddressField.Object.IsActive);
        Assert.False(FindTabs().Object.IsActive);
    }

    [Fact]
    public void The_player_can_choose_between_the_form_and_a_mail_if_there_are_both()
    {
        OpenContactWindow(hasForm: true, mailAddress: "help@example.org");
        // Must be read before the touch, which hides the form.
        bool beginsWithForm = AddressField.Object.IsActive;

        Touch(FindTabs().Object.Find<Button>(TabForMails));

        Assert.True(beginsWithForm);
        Assert.False(AddressField.Object.IsActive);
        Assert.Contains("help@example.org", WindowText);
    }

    [Fact]
    public void Without_a_mail_address_the_contact_window_stays_at_its_form()
    {
        OpenContactWindow(hasForm: true, mailAddress: "");

        Touch(FindTabs().Object.Find<Button>(TabForMails));

        Assert.True(AddressField.Object.IsActive);
    }

    [Fact]
    public void A_player_without_a_mail_program_reads_that_the_mail_couldnt_be_opened()
    {
        play.World.Settings.SetText(SupportMail.Key, "help@example.org");
        Desktop.HasBrowser = false;

        SupportMail.Write("Gate");
        Wait(seconds: 0.5f);

        Assert.Contains(Locale.Text(Messages.Error), play.World.Root.GetVisibleTexts());
    }

    void OpenForm() => OpenContactWindow(hasForm: true, mailAddress: "");

    /// <param name="hasForm">Whether the player uses a server that takes messages.</param>
    /// <param name="mailAddress">The address of the game's makers. Empty if they have none.</param>
    void OpenContactWindow(bool hasForm, string mailAddress)
    {
        // The server address alone decides whether there is a form: an empty one stands for the
        // game's own server. Both settings are written before the window opens, so that it already
        // opens with them.
        play.World.Settings.SetText("ServerAddress", hasForm ? "https://load.test" : "");
        play.World.Settings.SetText(SupportMail.Key, mailAddress);
        OpenWindow(eWindowType.SettingContact);
        Wait(seconds: 0.5f);
    }

    static void Write(string message, string address = "me@example.org")
    {
        AddressField.Text = address;
        MessageField.Text = message;
    }

    /// <summary>
    /// Also finds tabs that are hidden, which lets a test check that they are inactive. Single
    /// throws unless the window has exactly one TabControl.
    /// </summary>
    static TabControl FindTabs() => Window.GetComponentsInChildren<TabControl>().Single();
}
