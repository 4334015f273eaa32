using static Roveru77.eServerAPIType;

namespace Vellicor.Game.Tests;

public class FormTests
{
    const string Caller = """{"chatType":"Guild","message":"hi","guildNo":7,"toUserNo":8}""";

    static readonly int[] plain =
        [0, 2, 4, 6, 16, 17, 18, 19, 23, 24, 25, 26, 32, 34, 35, 36, 37, 39, 42, 43, 44, 68,
            71, 74, 76, 77, 80, 85, 87, 88, 91, 93, 94, 98, 100, 105, 106, 107, 108, 109];

    static readonly int[] withJson =
    [
        1, 5, 7, 8, 9, 10, 11, 12, 13, 14, 20, 21, 22, 27, 28, 29, 30, 31, 33, 35, 38, 40,
        41, 45, 46, 47, 48, 49, 50, 51, 52, 53, 54, 55, 56, 57, 58, 59, 60, 61, 62, 63,
        64, 65, 66, 67, 69, 70, 72, 73, 77, 78, 79, 81, 82, 83, 84, 86, 89, 90, 92, 95, 96, 99, 101, 102,
    ];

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

    [Fact]
    public void Every_mode_posts_its_form_and_a_wrong_call_is_loud()
    {
        using var play = new ServerPlay();
        for (int number = 0; number <= (int)Max; number++)
            foreach (bool hasData in new[] { false, true })
            {
                var mode = (eServerAPIType)number;
                play.Requests.Clear();
                if (!(hasData ? withJson : plain).Contains(number))
                {
                    Assert.Throws<ArgumentException>(() => play.Ask(mode, hasData ? Caller : null));
                    continue;
                }
                play.Ask(mode, hasData ? Caller : null);
                string usual = $"Mode={number} Server=1 Slot=2 UserNo=77" + (hasData ? $" Data={Caller}" : "");
                ServerPlay.Request request = Assert.Single(play.Requests);
                string expected = special.GetValueOrDefault((mode, hasData), usual);
                Assert.Equal(expected,
                    FormText(request, isPacked: mode is not (GetMainServerURL or GetServerList or GetInitServerTime), expected.EndsWith('*')));
                Assert.Equal(PageOf(mode), request.Page.ToString());
            }
    }

    [Fact]
    public void A_repeated_question_is_posted_as_before_until_the_player_changes()
    {
        using var play = new ServerPlay();
        play.Ask(GetPvPInfo);
        play.Ask(GetPvPInfo);
        play.Ask(SearchPvP, "{}");
        play.Ask(SearchPvP, "{\"pvpType\":1}");
        Assert.Same(play.Requests[0].Form, play.Requests[1].Form);
        Assert.NotSame(play.Requests[2].Form, play.Requests[3].Form);
        DataManager.SetSlot(3);
        play.Ask(GetPvPInfo);
        Assert.Equal("3", play.Requests[4].Form[2].Value.ToUnZip());
    }

    static string PageOf(eServerAPIType mode) => mode switch
    {
        GetMainServerURL or GetServerList or GetInitServerTime => "https://load.test/Server.aspx",
        QuickMessage => "https://game.test/community5/Write2.aspx",
        _ => "https://game.test/Roveru77.aspx",
    };

    static string FormText(ServerPlay.Request request, bool isPacked, bool hasOwnRecord) =>
        string.Join(' ', request.Form.Select(field =>
            $"{field.Key}={(hasOwnRecord && field.Key == "Data" && field.Value.ToUnZip()[0] == '{' ? "*" : isPacked ? field.Value.ToUnZip() : field.Value)}"));
}
