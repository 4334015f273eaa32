namespace Vellicor.Game.Tests;

/// <summary>Starts games in which the player leads a guild.</summary>
static class OwnGuild
{
    public const string Name = "LanternOak";

    /// <summary>Starts a game, founds a guild, and starts the game again some days later. By then others have joined the guild.</summary>
    /// <param name="strength">How strong the player's heroes are, see <see cref="Veteran"/>.</param>
    /// <param name="days">An older guild has more members and more points.</param>
    public static Headless StartWithMembers(int strength = 100, int days = 1)
    {
        Headless play = Restart(StartAlone(strength), hoursLater: days * 24f);
        int memberCount = DataManager.Instance.userData.userGuildData.GetGuildMemberList().Length;
        Assert.InRange(memberCount, GuildFormation.MinMembers, GuildFormation.PositionCount);
        return play;
    }

    /// <summary>Starts a game and founds a guild. The player is its only member, so the game starts faster than with others.</summary>
    /// <inheritdoc cref="StartWithMembers"/>
    public static Headless StartAlone(int strength = 100)
    {
        Headless play = Veteran.Start(stage: 500, strength);
        Own(eAssetType.Jewel, 5000);
        DataManager.Instance.SaveNow();
        Wait(seconds: 1f);

        OpenWindow(eWindowType.CreateGuild);
        foreach (InputField field in Window.GetComponentsInChildren<InputField>())
            field.Text = Name;
        Window.GetComponentsInChildren<IconPicker>().Single().SelectedNumber = 12;
        Touch(GuildTexts.FoundGuild);
        Wait(seconds: 1f);
        return play;
    }

    /// <summary>Ends the game and starts it again later, up to the battle on the stage ladder.</summary>
    public static Headless Restart(Headless play, float hoursLater)
    {
        play = play.StartAgain(hoursLater);
        play.TouchToStart();
        Wait(seconds: 8f);
        CloseStartWindows();
        return play;
    }

    /// <summary>Closes the windows that open after the start one after another, such as the rewards of the time away and of the day.</summary>
    public static void CloseStartWindows()
    {
        while (WindowManager.Instance.IsAnyWindowOpen())
        {
            CloseWindows();
            Wait(seconds: 1f);
        }
    }
}
