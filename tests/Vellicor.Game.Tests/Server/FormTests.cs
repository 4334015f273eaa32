using Vellicor.Testing;
using static Roveru77.eServerAPIType;

namespace Vellicor.Game.Tests;

public class FormTests
{
    const string Caller = """{"chatType":"Guild","message":"hi","guildNo":7,"toUserNo":8}""";

    /// <summary>The forms that differ from all others. A star stands for a record that the client makes itself.</summary>
    static readonly Dictionary<(eServerAPIType, bool), string> special = new()
    {
        [(GetNewAppURL, false)] = "Mode=0 Data=*",
        [(CheckConnect, true)] = $"Mode=1 Server=1 Slot=2 Data={Caller}",
        [(GetVersion, false)] = "Mode=2 Data=*",
        [(GetServerTime, false)] = "Mode=4",
        [(LoadUserData, true)] = $"Mode=5 Request= Server=1 Slot=2 Data={Caller}",
        [(SaveUserData, false)] = "Mode=6 Server=1 Slot=2 UserNo=77 Data=*",
        [(RequestResetOtherStageUser, true)] = "Mode=35 Server=1 Slot=2 UserNo=77",
        [(RequestStageProgress, false)] = "Mode=39 Server=1 Slot=2 UserNo=77 Data=*",
        [(GetServerAccountList, false)] = "Mode=42 UserID=me",
        [(GetMainServerURL, false)] = "MainServer=20 UserID=me CafeServerVersion=1",
        [(GetServerList, false)] = "Mode=GetServerListV5 UserID=me CafeServerVersion=1",
        [(QuickMessage, true)] = "UserNo=77 Mode=QuickMessage Language=KR ChatType=1 GuildNo=7 ToUserNo=8 Message=hi",
        [(RequestGuildList, true)] = "Mode=47 Server=1 Slot=2 UserNo=77 UserID=me Data=*",
        [(SaveGuildDefaultBattlePosition, true)] = $"Mode=66 Server=1 Slot=2 UserNo=500 Data={Caller}",
        [(RequestGuildAttendanceInfo, false)] = "Mode=74 Server=1 Slot=2 UserNo=500",
        [(GetIslandInfo, false)] = "Mode=77 Server=20 Slot=2 UserNo=77",
        [(GetInitServerTime, false)] = "Mode=GetInitServerTime",
    };

    public static TheoryData<eServerAPIType, bool> Calls => [.. Enum.GetValues<eServerAPIType>().SelectMany(mode => new[] { (mode, false), (mode, true) })];

    [Theory, MemberData(nameof(Calls))]
    public void A_mode_posts_its_form_and_called_in_another_way_nothing(eServerAPIType mode, bool hasData)
    {
        using var play = new ServerPlay();
        var log = new LogKeeper();
        play.World.SetService<ILog>(log);
        play.SendRequest(mode, hasData ? Caller : null);
        if (!ServerModes.All.Any(row => row.ApiType == mode && row.Data == (hasData ? RequestData.WithJson : RequestData.NoData)))
        {
            Assert.Empty(play.Requests);
            Assert.Empty(play.Results);
            Assert.Contains($"{mode}", Assert.Single(log.Errors), StringComparison.Ordinal);
            return;
        }
        string usual = $"Mode={(int)mode} Server=1 Slot=2 UserNo=77" + (hasData ? $" Data={Caller}" : "");
        ServerPlay.SentRequest request = Assert.Single(play.Requests);
        string expected = special.GetValueOrDefault((mode, hasData), usual);
        Assert.Equal(expected, FormText(request, isPacked: mode is not (GetMainServerURL or GetServerList or GetInitServerTime), expected.EndsWith('*')));
        Assert.Equal(PageOf(mode), request.Page.ToString());
    }

    [Fact]
    public void Data_that_cannot_be_read_are_not_sent()
    {
        using var play = new ServerPlay();
        var log = new LogKeeper();
        play.World.SetService<ILog>(log);
        play.SendRequest(QuickMessage, "hi");
        Assert.Single(log.Errors);
        Assert.Empty(play.Requests);
        play.Step(31f);
        Assert.Empty(play.Results);
    }

    [Fact]
    public void A_repeated_question_is_posted_as_before_until_something_changes()
    {
        using var play = new ServerPlay();
        play.SendRequest(GetPvPInfo);
        play.SendRequest(GetPvPInfo);
        play.SendRequest(SearchPvP, "{}");
        play.SendRequest(SearchPvP, "{\"pvpType\":1}");
        Assert.Same(play.Requests[0].Form, play.Requests[1].Form);
        Assert.NotSame(play.Requests[2].Form, play.Requests[3].Form);
        DataManager.SetSlot(3);
        play.SendRequest(GetPvPInfo);
        Assert.Equal("3", play.Requests[4].Form[2].Value.ToUnZip());
        play.SendRequest(RequestStageProgress);
        DataManager.Instance.userData.userSaveData.currentStageLevel++;
        play.SendRequest(RequestStageProgress);
        Assert.NotEqual(play.Requests[5].Form[^1].Value, play.Requests[6].Form[^1].Value);
    }

    static string PageOf(eServerAPIType mode) => mode switch
    {
        GetMainServerURL or GetServerList or GetInitServerTime => "https://load.test/Server.aspx",
        QuickMessage => "https://game.test/community5/Write2.aspx",
        _ => "https://game.test/Roveru77.aspx",
    };

    static string FormText(ServerPlay.SentRequest request, bool isPacked, bool hasOwnRecord) =>
        string.Join(' ', request.Form.Select(field =>
            $"{field.Key}={(hasOwnRecord && field.Key == "Data" && field.Value.ToUnZip()[0] == '{' ? "*" : isPacked ? field.Value.ToUnZip() : field.Value)}"));
}
