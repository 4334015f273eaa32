using Vellicor.Testing;

namespace Vellicor.Game.Tests;

/// <summary>A guild that the player leads, at home.</summary>
static class OwnGuild
{
    /// <summary>Founds a guild and waits until others have joined it.</summary>
    public static Headless StartWithMembers(int strength)
    {
        Headless play = Veteran.Start(stage: 500, strength);
        DataManager.Instance.UpdateAsset(eAssetType.Jewel, 5000);
        DataManager.Instance.SaveNow();
        play.Step(1f);
        MessageBoxManager.Instance.Show(null, eMessageBoxType.CreateGuild);
        CreateGuild founding = MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.GetRequiredComponent<CreateGuild>();
        foreach (InputField field in founding.Object.GetComponentsInChildren<InputField>())
            field.Text = "LanternOak";
        founding.Object.GetComponentsInChildren<IconPicker>().Single().SelectedIndex = 12;
        founding.OnClick_Create();
        play.Step(1f);
        play = Restart(play, hoursLater: 240f);
        Assert.InRange(DataManager.Instance.userData.userGuildData.GetGuildMemberList().Length, GuildFormation.MinMembers, GuildFormation.PositionCount);
        return play;
    }

    public static Headless Restart(Headless play, float hoursLater)
    {
        play = play.StartAgain(hoursLater);
        play.TouchToStart();
        play.Step(8f);
        CloseStartWindows(play);
        return play;
    }

    /// <summary>What the time away has brought is followed by the day's present.</summary>
    public static void CloseStartWindows(Headless play)
    {
        while (MessageBoxManager.Instance.IsActiveMessageBox())
        {
            MessageBoxManager.Instance.CloseAll();
            play.Step(1f);
        }
    }
}
