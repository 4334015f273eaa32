using Vellicor.Testing;

namespace Vellicor.Game.Tests;

public class EliteSquadTests
{
    static MessageBoxManager Windows => MessageBoxManager.Instance;
    static UserGuildInfo Guild => DataManager.Instance.userData.userGuildData.guildInfo;

    /// <summary>Three besides the master, no fewer, and the server keeps the choice.</summary>
    [Fact]
    public void The_master_chooses_three_for_the_season()
    {
        Headless play = OwnGuild.StartWithMembers(strength: 100);
        Windows.Show(null, eMessageBoxType.GuildEliteBattleSelectMember);
        GuildEliteBattleSelectMember window = Windows.GetCurrentMessageBoxObject()!.GetRequiredComponent<GuildEliteBattleSelectMember>();
        Toggle[] toggles = [.. window.Object.GetComponentsInChildren<Toggle>()];
        Assert.Equal(Guild.guildMemerList!.Length - 1, toggles.Length);
        toggles[0].IsOn = toggles[1].IsOn = true;
        window.OnClick_Setting();
        play.Step(1f);
        Assert.True(Windows.IsShowMessageBox(eMessageBoxType.GuildEliteBattleSelectMember));
        toggles[2].IsOn = true;
        window.OnClick_Setting();
        play.Step(1f);
        Assert.False(Windows.IsShowInAllMessageBox(eMessageBoxType.GuildEliteBattleSelectMember));
        int[] squad = Guild.eliteSquad!;
        Assert.Equal((4, DataManager.GetUserNo()), (squad.Distinct().Count(), squad[0]));
        using Headless again = OwnGuild.Restart(play, hoursLater: 0f);
        Assert.Equal(squad, Guild.eliteSquad);
    }
}
