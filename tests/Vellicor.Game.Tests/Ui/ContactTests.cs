using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game.Tests;

/// <summary>Letters to the makers of the game.</summary>
public sealed class ContactTests : IDisposable
{
    readonly ShellPlay play = new();

    public void Dispose() => play.Dispose();

    SceneObject Window => ShellPlay.Windows.GetCurrentMessageBoxObject()!;
    InputField[] Fields => [.. Window.GetComponentsInChildren<InputField>()];

    [Theory]
    [InlineData(null, 1)]           // sent: the window closes
    [InlineData("gone", 2)]         // lost: the letter stays, and can be sent again
    public void A_letter_is_lost_only_when_it_arrived(string? error, int sent)
    {
        play.World.Settings.SetText("ServerAddress", "https://load.test");
        ShellPlay.Windows.Show(play, Kind.SettingContact);
        play.Step(0.5f);
        (Fields[0].Text, Fields[1].Text) = ("me@example.org", "The gate is stuck.\nSince Monday.");
        KitButton send = Window.GetComponentsInChildren<KitButton>().First(button => button.Caption?.Text == Locale.Text("문의 전송하기"));
        play.Touch(send.Object);
        play.Touch(send.Object);    // a quick finger
        Letters().Last().Call.Complete(error, "OK".ToZip());
        play.Step(0.5f);
        if (error is not null)
            play.Touch(send.Object);
        Assert.Equal((sent, error is not null), (Letters().Length, ShellPlay.Windows.IsShowMessageBox(Kind.SettingContact)));
        ShellPlay.Windows.Show(play, Kind.SettingContact);
        Assert.Equal("me@example.org", Fields[0].Text);
    }

    [Fact]
    public void A_late_answer_leaves_the_next_letter_open()
    {
        play.World.Settings.SetText("ServerAddress", "https://load.test");
        ShellPlay.Windows.Show(play, Kind.SettingContact);
        play.Step(0.5f);
        (Fields[0].Text, Fields[1].Text) = ("me@example.org", "The gate is stuck.");
        play.Touch(Window.GetComponentsInChildren<KitButton>().First(button => button.Caption?.Text == Locale.Text("문의 전송하기")).Object);
        ShellPlay.Windows.CloseAll();
        ShellPlay.Windows.Show(play, Kind.SettingContact);
        Fields[1].Text = "The key as well.";
        Letters().Last().Call.Complete(null, "OK".ToZip());
        play.Step(0.5f);
        Assert.Equal("The key as well.", Fields[1].Text);
    }

    [Theory]
    [InlineData("help@example.org", "mailto:help@example.org?subject=a%20%26%20b")]
    [InlineData("help?cc=all@example.org", "mailto:help%3Fcc%3Dall@example.org?subject=a%20%26%20b")]
    [InlineData("https://example.org", null)]
    [InlineData("Help <help@example.org>", null)]
    [InlineData("", null)]
    public void Only_a_plain_address_is_written_to(string address, string? opened)
    {
        play.World.Settings.SetText(SupportMail.Key, address);
        Assert.Equal(opened is not null, SettingContact.CanWrite);
        SupportMail.Write("a & b");
        Assert.Equal(opened, ((HeadlessDesktop)play.World.GetService<IBrowser>()).LastOpenedPage?.AbsoluteUri);
    }

    [Fact]
    public void Whoever_has_no_mail_program_is_told_so()
    {
        play.World.Settings.SetText(SupportMail.Key, "help@example.org");
        ((HeadlessDesktop)play.World.GetService<IBrowser>()).HasBrowser = false;
        SupportMail.Write("a");
        play.Step(0.5f);
        Assert.Contains(play.World.Root.GetComponentsInChildren<Label>(), label => label.Object.IsActive && label.Text == Locale.Text("에러가 발생했습니다."));
    }

    ServerPlay.Request[] Letters() => [.. play.Server.Requests.Where(request => request.IsFor(eServerAPIType.SendContact))];
}
