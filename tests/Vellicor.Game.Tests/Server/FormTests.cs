/*
 * Sends requests through the play and compares the fields and the page of each one with texts
 * written out here, so a change of a name, a number or the order of the fields fails a test. One
 * test runs through the table of request kinds and expects the usual form. The kinds in
 * specialRequests are left out there, and most of them have a row of their own in a theory.
 * ReadForm unpacks the fields, except for the load server, whose fields are compared as they are.
 * The later tests check when a packed form is used again and when a new one must be made.
 */
using static Roveru77.eServerAPIType;

namespace Vellicor.Game.Tests;

/// <summary>The forms with which the game sends its requests. Several kinds of servers read them, so they can't be changed.</summary>
public sealed class FormTests : RequestPlay
{
    const string GamePage = "https://game.test/Roveru77.aspx";
    const string LoadPage = "https://load.test/Server.aspx";
    const string CommunityPage = "https://game.test/community5/Write2.aspx";

    /// <summary>The data that the tests send with a request, if it needs any.</summary>
    const string Data = """{"chatType":"Guild","message":"hi","guildNo":7,"toUserNo":8}""";

    /// <summary>Stands for a record that the game writes itself.</summary>
    const string OwnRecord = "*";

    /// <summary>The requests with a form of their own.</summary>
    static readonly eServerAPIType[] specialRequests =
    [
        GetNewAppURL, CheckConnect, GetVersion, GetServerTime, LoadUserData, SaveUserData, RequestResetOtherStageUser, RequestStageProgress, GetServerAccountList,
        GetMainServerURL, GetServerList, QuickMessage, RequestGuildList, SaveGuildDefaultBattlePosition, RequestGuildAttendanceInfo, GetIslandInfo, GetInitServerTime,
    ];

    /// <summary>
    /// The kinds come from ServerCallKinds.All, so a new kind is tested here without a further row,
    /// unless it is added to specialRequests.
    /// </summary>
    [Fact]
    public void Most_requests_name_the_player_and_carry_the_senders_data()
    {
        foreach (ServerCallKind kind in ServerCallKinds.All.Where(HasUsualForm))
        {
            // The space belongs to the optional field. Without data, the expected text thus ends
            // right after "UserNo=77".
            string dataField = kind.Data == RequestData.WithJson ? $" Data={Data}" : "";

            ServerPlay.SentRequest request = Send(kind);

            Assert.Equal($"Mode={(int)kind.ApiType} Server=1 Slot=2 UserNo=77{dataField}", ReadForm(request));
            Assert.Equal(GamePage, request.Page.ToString());
        }
    }

    /// <summary>
    /// The order of the fields counts too, since ReadForm joins them in the order in which they are
    /// sent.
    /// </summary>
    [Theory]
    //          request                         form
    [InlineData(GetNewAppURL,                   $"Mode=0 Data={OwnRecord}")]
    [InlineData(CheckConnect,                   $"Mode=1 Server=1 Slot=2 Data={Data}")]
    [InlineData(GetVersion,                     $"Mode=2 Data={OwnRecord}")]
    [InlineData(GetServerTime,                  "Mode=4")]
    [InlineData(LoadUserData,                   $"Mode=5 Request= Server=1 Slot=2 Data={Data}")]
    [InlineData(SaveUserData,                   $"Mode=6 Server=1 Slot=2 UserNo=77 Data={OwnRecord}")]
    [InlineData(RequestResetOtherStageUser,     "Mode=35 Server=1 Slot=2 UserNo=77")]
    [InlineData(RequestStageProgress,           $"Mode=39 Server=1 Slot=2 UserNo=77 Data={OwnRecord}")]
    [InlineData(GetServerAccountList,           "Mode=42 UserID=me")]
    [InlineData(RequestGuildList,               $"Mode=47 Server=1 Slot=2 UserNo=77 UserID=me Data={OwnRecord}")]
    [InlineData(SaveGuildDefaultBattlePosition, $"Mode=66 Server=1 Slot=2 UserNo=500 Data={Data}")]    // the guild's number
    [InlineData(RequestGuildAttendanceInfo,     "Mode=74 Server=1 Slot=2 UserNo=500")]
    [InlineData(GetIslandInfo,                  "Mode=77 Server=20 Slot=2 UserNo=77")]                 // the main server's number
    public void Some_requests_have_a_form_of_their_own(eServerAPIType mode, string form)
    {
        // The kind without data is tried first. GetIslandInfo exists in both variants, and only
        // the one without data has the form in this table. SaveGuildDefaultBattlePosition needs
        // data and is found by the second call.
        ServerCallKind kind = ServerCallKinds.Find(mode, data: null) ?? ServerCallKinds.Find(mode, Data)!;

        ServerPlay.SentRequest request = Send(kind);

        // The record is only hidden in rows that end with "*". Rows with the constant Data are
        // compared to the last character.
        Assert.Equal(form, ReadForm(request, hidesRecord: form.EndsWith(OwnRecord, StringComparison.Ordinal)));
        Assert.Equal(GamePage, request.Page.ToString());
    }

    /// <summary>The load server tells the game the addresses of the game servers. It reads no packed values.</summary>
    [Theory]
    //          request            form
    [InlineData(GetMainServerURL,  "MainServer=20 UserID=me CafeServerVersion=1")]
    [InlineData(GetServerList,     "Mode=GetServerListV5 UserID=me CafeServerVersion=1")]
    [InlineData(GetInitServerTime, "Mode=GetInitServerTime")]
    public void Requests_to_the_load_server_arent_packed(eServerAPIType mode, string form)
    {
        ServerPlay.SentRequest request = Send(mode);

        // ReadForm can't be used here because it would unpack values that were never packed.
        Assert.Equal(form, string.Join(' ', request.Form.Select(field => $"{field.Key}={field.Value}")));
        Assert.Equal(LoadPage, request.Page.ToString());
    }

    [Fact]
    public void Chat_messages_are_sent_to_the_community()
    {
        // The sent JSON is taken apart: "guildNo":7 becomes GuildNo=7, and the chat type "Guild"
        // becomes the number 1. The mode is sent by its name here, not by its number.
        ServerPlay.SentRequest request = Send(QuickMessage, Data);

        Assert.Equal("UserNo=77 Mode=QuickMessage Language=KR ChatType=1 GuildNo=7 ToUserNo=8 Message=hi", ReadForm(request));
        Assert.Equal(CommunityPage, request.Page.ToString());
    }

    [Theory]
    //          request       data
    [InlineData(SearchPvP,    null)]    // needs some
    [InlineData(GetPvPInfo,   Data)]    // needs none
    [InlineData(QuickMessage, "hi")]    // can't be read
    public void A_request_with_wrong_data_isnt_sent_but_logged(eServerAPIType mode, string? data)
    {
        // The log must be in place before the request is made, or the error would go elsewhere.
        var log = new LogKeeper();
        play.World.SetService<ILog>(log);

        play.SendRequest(mode, data);
        // After half a minute without an answer, a request that was only delayed or repeated would
        // have shown up.
        play.Step(seconds: 31f);

        Assert.Empty(play.Requests);
        Assert.Empty(play.Results);
        Assert.Contains($"{mode}", Assert.Single(log.Errors), StringComparison.Ordinal);
    }

    /// <summary>If the game kept all forms, they would fill the memory within weeks.</summary>
    [Fact]
    public void Of_each_kind_of_request_only_the_five_latest_forms_are_kept()
    {
        string[] islands = ["1", "2", "3", "4", "5", "6"];
        // Six forms are one too many, so the sixth pushes out that of island 1, and those of 2 to
        // 6 stay.
        ServerPlay.SentRequest[] requests = [.. islands.Select(island => Send(GetIslandDetailInfo, island))];

        // The second island must come before the first. The new form for island 1 needs a place
        // again, and would push out that of island 2.
        ServerPlay.SentRequest repetitionOfSecond = Send(GetIslandDetailInfo, islands[1]);
        ServerPlay.SentRequest repetitionOfFirst = Send(GetIslandDetailInfo, islands[0]);

        Assert.Same(requests[1].Form, repetitionOfSecond.Form);
        Assert.NotSame(requests[0].Form, repetitionOfFirst.Form);
    }

    /// <summary>To pack a form takes time.</summary>
    [Fact]
    public void The_same_request_uses_its_form_again()
    {
        ServerPlay.SentRequest firstRequest = Send(GetPvPInfo);
        ServerPlay.SentRequest sameRequest = Send(GetPvPInfo);

        // This compares the objects, not their contents. An equal form that was packed again would
        // fail.
        Assert.Same(firstRequest.Form, sameRequest.Form);
    }

    [Fact]
    public void A_request_with_other_data_has_another_form()
    {
        ServerPlay.SentRequest request = Send(SearchPvP, "{}");
        ServerPlay.SentRequest otherRequest = Send(SearchPvP, """{"pvpType":1}""");

        Assert.NotEqual(ReadForm(request), ReadForm(otherRequest));
    }

    [Fact]
    public void After_a_change_of_the_account_its_slot_is_sent()
    {
        // This request leaves a form for slot 2 behind. Without it, the test couldn't show that an
        // old form isn't used for the new slot.
        Send(GetPvPInfo);
        DataManager.SetSlot(3);

        ServerPlay.SentRequest request = Send(GetPvPInfo);

        Assert.Contains("Slot=3", ReadForm(request), StringComparison.Ordinal);
    }

    [Fact]
    public void When_the_party_has_gone_on_its_new_stage_is_sent()
    {
        ServerPlay.SentRequest firstRequest = Send(RequestStageProgress);
        // Both requests are sent without data from the caller. Only the record that the game
        // writes itself differs, so a kept form mustn't be chosen by the caller's data alone.
        DataManager.Instance.userData.userSaveData.currentStageLevel++;

        ServerPlay.SentRequest secondRequest = Send(RequestStageProgress);

        Assert.NotEqual(ReadForm(firstRequest), ReadForm(secondRequest));
    }

    /// <summary>
    /// GetIslandInfo is in specialRequests, but only its variant without data has a special form.
    /// With JSON it is sent like the others.
    /// </summary>
    static bool HasUsualForm(ServerCallKind kind)
    {
        bool isForSingleIsland = kind is { ApiType: GetIslandInfo, Data: RequestData.WithJson };
        return isForSingleIsland || !specialRequests.Contains(kind.ApiType);
    }

    ServerPlay.SentRequest Send(ServerCallKind kind) => Send(kind.ApiType, kind.Data == RequestData.WithJson ? Data : null);

    /// <summary>Unpacks the fields of a form, and writes them as "Mode=4 Server=1".</summary>
    /// <param name="hidesRecord">Whether <see cref="OwnRecord"/> is written in place of the record.</param>
    static string ReadForm(ServerPlay.SentRequest request, bool hidesRecord = false) => string.Join(' ', request.Form.Select(field =>
    {
        string value = field.Value.ToUnZip();
        // A value that doesn't begin like a JSON object stays visible, so an empty or broken
        // record still fails the comparison.
        bool isHidden = hidesRecord && field.Key == "Data" && value.StartsWith('{');
        return $"{field.Key}={(isHidden ? OwnRecord : value)}";
    }));
}
