using Roveru77;
using Vellicor.Testing;
using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game.Tests;

/// <summary>The server has taken a ticket and opened a battle, and the game never hears of it. The next touch leads into that battle.</summary>
public sealed class LostAnswerTests : IDisposable
{
    Headless play = OwnGuild.Gather(strength: 1000);

    static UserData Player => DataManager.Instance.userData;

    [Theory]
    [InlineData("match", eServerAPIType.SearchPvP)]
    [InlineData("guild battle", eServerAPIType.ConsumeGuildBattleTicket)]
    [InlineData("island", eServerAPIType.CheckIslandCanFightWithMonster)]
    public void A_battle_is_paid_once_and_fought_once(string name, eServerAPIType mode)
    {
        Room room = Room.All.Single(room => room.Name == name);
        Room.Provide();
        play.Step(61f);    // the server tells the tickets of the day
        Func<int> count = mode switch
        {
            eServerAPIType.SearchPvP => () => play.Ask<MyPvPInfoClass>(eServerAPIType.GetMyPvPInfo).totalBattleLose,
            eServerAPIType.ConsumeGuildBattleTicket => () => play.Ask<GuildCurrentBattleInfoClass>(eServerAPIType.RequestGuildCurrentBattleInfo, "{}").totalLose,
            _ => () => 0,
        };
        var (tickets, lost) = (Tickets, count());
        var server = new BadServer(play.World.Service<IWeb>());
        play.World.Provide<IWeb>(server);

        server.Answer(mode, Fault.Page);
        room.Use(play);
        play.Step(5f);    // the server takes it for lost by now
        Assert.Equal((1, eGameType.Stage), (server.Asked, GameManager.Instance.GetCurrentGameType()));
        MessageBoxManager.Instance.CloseAll();
        count();

        server.Answer(mode, fault: null);
        room.Use(play);
        play.StepUntil(() => GameManager.Instance.GetCurrentGameType() != eGameType.Stage && !GameManager.Instance.IsPause(), seconds: 12f);
        play.Step(5f);
        GameManager.Instance.GiveUp();
        play.StepUntil(() => GameManager.Instance.GetCurrentGameType() == eGameType.Stage, seconds: 20f);
        play.Step(61f);
        Assert.Equal((tickets - 1, lost + (name == "island" ? 0 : 1)), (Tickets, count()));
    }

    public void Dispose() => play.Dispose();

    static long Tickets => DataManager.Instance.GetAssetAmount(PvPTicket) + Player.userGuildData.guildInfo.battleTicketCount + Player.userSaveData.islandTicket;
}
