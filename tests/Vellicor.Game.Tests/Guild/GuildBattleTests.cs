using Roveru77;
using Vellicor.Testing;

namespace Vellicor.Game.Tests;

public class GuildBattleTests
{
    /// <summary>A ticket is asked for, then a guild, and then it is taken: only from there on does the server count the battle.</summary>
    [Theory]
    [InlineData(0, "길드 배틀 티켓이 없습니다.")]
    [InlineData(1, "점수가 너무 높거나 낮아 상대 길드를 찾을 수 없습니다.")]
    [InlineData(2, "길드 배틀 티켓이 없습니다.")]
    public void A_refused_search_says_why_and_costs_nothing(int refusedStep, string reason)
    {
        using var play = new ShellPlay();
        UserGuildData guild = DataManager.Instance.userData.userGuildData;
        guild.UpdateGuildInfo(new UserGuildInfo { guildNo = 5, battleTicketCount = 3 });
        ShellPlay.Windows.Show(null, eMessageBoxType.SearchGuildBattleProgress, eGuildBattleType.RepresentativeHero, eWhereFromBattleData.PvPMenu);
        var window = ShellPlay.Windows.GetCurrentMessageBoxObject()!.Need<SearchGuildBattleProgress>();
        (eServerAPIType Mode, object Answer)[] steps =
            [(eServerAPIType.CheckDoGuildBattle, "OK"), (eServerAPIType.SearchGuildBattle, new SearchGuildBattleResultClass()), (eServerAPIType.ConsumeGuildBattleTicket, "OK")];
        for (int i = 0; i < refusedStep; i++)
            window.OnResult(steps[i].Mode, eServerResult.OK, steps[i].Answer);
        ShellPlay.Windows.CloseMessageBox();
        Assert.True(ShellPlay.Windows.IsShowMessageBox(eMessageBoxType.SearchGuildBattleProgress));    // the back key waits
        window.OnResult(steps[refusedStep].Mode, eServerResult.ERROR, new Refused(""));
        Assert.Contains(window.Object.GetBelow<Label>(), label => label.Text == Locale.Text(reason));
        Assert.Equal((3, eGameType.Stage), (guild.guildInfo.battleTicketCount, GameManager.Instance.GetCurrentGameType()));
        ShellPlay.Windows.CloseMessageBox();
        Assert.False(ShellPlay.Windows.IsActiveMessageBox());
    }
}
