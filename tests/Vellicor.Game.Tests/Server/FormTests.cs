using static Roveru77.eServerAPIType;

namespace Vellicor.Game.Tests;

public class FormTests
{
    /// <summary>The data that the tests send with a request.</summary>
    const string Data = """{"chatType":"Guild","message":"hi","guildNo":7,"toUserNo":8}""";

    /// <summary>
    /// The forms that differ from the usual one, by the kind of request and whether the sender gives data. A star stands for data that the game creates itself.
    /// </summary>
    static readonly Dictionary<(eServerAPIType, bool), string> specialForms = new()
    {
        [(GetNewAppURL, false)] = "Mode=0 Data=*",
        [(CheckConnect, true)] = $"Mode=1 Server=1 Slot=2 Data={Data}",
        [(GetVersion, false)] = "Mode=2 Data=*",
        [(GetServerTime, false)] = "Mode=4",
        [(LoadUserData, true)] = $"Mode=5 Request= Server=1 Slot=2 Data={Data}",
        [(SaveUserData, false)] = "Mode=6 Server=1 Slot=2 UserNo=77 Data=*",
        [(RequestResetOtherStageUser, true)] = "Mode=35 Server=1 Slot=2 UserNo=77",
        [(RequestStageProgress, false)] = "Mode=39 Server=1 Slot=2 UserNo=77 Data=*",
        [(GetServerAccountList, false)] = "Mode=42 UserID=me",
        [(GetMainServerURL, false)] = "MainServer=20 UserID=me CafeServerVersion=1",
        [(GetServerList, false)] = "Mode=GetServerListV5 UserID=me CafeServerVersion=1",
        [(QuickMessage, true)] = "UserNo=77 Mode=QuickMessage Language=KR ChatType=1 GuildNo=7 ToUserNo=8 Message=hi",
        [(RequestGuildList, true)] = "Mode=47 Server=1 Slot=2 UserNo=77 UserID=me Data=*",
        [(SaveGuildDefaultBattlePosition, true)] = $"Mode=66 Server=1 Slot=2 UserNo=500 Data={Data}",
        [(RequestGuildAttendanceInfo, false)] = "Mode=74 Server=1 Slot=2 UserNo=500",
        [(GetIslandInfo, false)] = "Mode=77 Server=20 Slot=2 UserNo=77",
        [(GetInitServerTime, false)] = "Mode=GetInitServerTime",
    };

    /// <summary>Each kind of request, once without and once with data.</summary>
    public static TheoryData<eServerAPIType, bool> Calls => [.. Enum.GetValues<eServerAPIType>().SelectMany(mode => new[] { (mode, false), (mode, true) })];

    [Theory, MemberData(nameof(Calls))]
    public void Each_request_sends_its_form_and_nothing_with_wrong_data(eServerAPIType mode, bool hasData)
    {
        using var play = new ServerPlay();
        var log = new LogKeeper();
        play.World.SetService<ILog>(log);
        play.SendRequest(mode, hasData ? Data : null);
        RequestData givenData = hasData ? RequestData.WithJson : RequestData.NoData;
        bool isAllowed = ServerCallKinds.All.Any(row => row.ApiType == mode && row.Data == givenData);
        if (!isAllowed)
        {
            Assert.Empty(play.Requests);
            Assert.Empty(play.Results);
            Assert.Contains($"{mode}", Assert.Single(log.Errors), StringComparison.Ordinal);
            return;
        }
        string usualForm = $"Mode={(int)mode} Server=1 Slot=2 UserNo=77" + (hasData ? $" Data={Data}" : "");
        ServerPlay.SentRequest request = Assert.Single(play.Requests);
        string expected = specialForms.GetValueOrDefault((mode, hasData), usualForm);
        bool isPacked = mode is not (GetMainServerURL or GetServerList or GetInitServerTime);
        Assert.Equal(expected, DescribeForm(request, isPacked, hidesRecord: expected.EndsWith('*')));
        Assert.Equal(GetExpectedPage(mode), request.Page.ToString());
    }

    /// <summary>A repeated request uses its form again. If the game kept all forms, they would fill the memory within weeks.</summary>
    [Fact]
    public void The_five_latest_forms_of_a_kind_are_kept()
    {
        using var play = new ServerPlay();
        var cache = new FormCache();
        for (int page = 1; page <= 7; page++)
            if (cache.Find(GetIslandDetailInfo, $"page {page}") is null)
                cache.Add(GetIslandDetailInfo, $"page {page}", new WWWForm());
        Assert.Equal([3, 4, 5, 6, 7], Enumerable.Range(1, 7).Where(page => cache.Find(GetIslandDetailInfo, $"page {page}") is not null));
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
    public void A_repeated_request_uses_the_same_form_until_something_changes()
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

    static string GetExpectedPage(eServerAPIType mode) => mode switch
    {
        GetMainServerURL or GetServerList or GetInitServerTime => "https://load.test/Server.aspx",
        QuickMessage => "https://game.test/community5/Write2.aspx",
        _ => "https://game.test/Roveru77.aspx",
    };

    /// <summary>Writes the fields of a form as "Mode=4 Server=1".</summary>
    /// <param name="isPacked">Whether the values are packed in the form.</param>
    /// <param name="hidesRecord">Whether a star is written in place of the data.</param>
    static string DescribeForm(ServerPlay.SentRequest request, bool isPacked, bool hidesRecord)
    {
        return string.Join(' ', request.Form.Select(field => $"{field.Key}={DescribeValue(field.Key, field.Value)}"));

        string DescribeValue(string key, string value)
        {
            if (hidesRecord && key == "Data" && value.ToUnZip()[0] == '{')
                return "*";
            return isPacked ? value.ToUnZip() : value;
        }
    }
}
