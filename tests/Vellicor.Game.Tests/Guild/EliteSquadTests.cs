using Vellicor.Testing;

namespace Vellicor.Game.Tests;

/// <summary>The members who fight the elite battles of a season.</summary>
public class EliteSquadTests
{
    static WindowManager Windows => WindowManager.Instance;
    static UserGuildInfo Guild => DataManager.Instance.userData.userGuildData.guildInfo;

    [Fact]
    public void The_master_has_to_choose_three_members_with_whom_he_fights_from_then_on()
    {
        Headless play = OwnGuild.StartWithMembers(strength: 100);
        Windows.Show(null, eWindowType.GuildEliteBattleSelectMember);
        GuildEliteBattleSelectMember window = Windows.GetTopWindow()!.GetRequiredComponent<GuildEliteBattleSelectMember>();
        Toggle[] toggles = [.. window.Object.GetComponentsInChildren<Toggle>()];
        Assert.Equal(Guild.guildMemerList!.Length - 1, toggles.Length);

        // Two members are refused.
        toggles[0].IsOn = true;
        toggles[1].IsOn = true;
        window.ConfirmChosenMembers();
        play.Step(1f);
        Assert.True(Windows.IsTopWindow(eWindowType.GuildEliteBattleSelectMember));

        toggles[2].IsOn = true;
        window.ConfirmChosenMembers();
        play.Step(1f);
        Assert.False(Windows.IsWindowOpen(eWindowType.GuildEliteBattleSelectMember));
        int[] squad = Guild.eliteSquad!;
        Assert.Equal(4, squad.Distinct().Count());
        Assert.Equal(DataManager.GetUserNo(), squad[0]);

        using Headless restartedPlay = OwnGuild.Restart(play, hoursLater: 0f);
        Assert.Equal(squad, Guild.eliteSquad);

        Windows.Show(null, eWindowType.SearchGuildBattleProgress, eGuildBattleType.Elite, eGuildBattleScreen.GuildHome);
        restartedPlay.StepUntil(() => GameManager.Instance.GetCurrentGameType() == eGameType.GuildEliteBattle && !GameManager.Instance.IsPause(), seconds: 10f);
        restartedPlay.Step(1f);
        Assert.Equal(squad.Order(), GetPlayers(UnitManager.Instance.GetAllyList()).Order());
        Assert.Equal(squad.Length, GetPlayers(UnitManager.Instance.GetEnemyList()).Count());

        static IEnumerable<int> GetPlayers(IEnumerable<Unit> team) => team.Select(unit => unit.hero!.userData!.GetUserNo()).Distinct();
    }
}
