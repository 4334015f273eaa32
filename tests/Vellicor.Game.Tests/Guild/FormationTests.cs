using System.Numerics;

namespace Vellicor.Game.Tests;

/// <summary>Six members, of whom the player is one, line up.</summary>
public sealed class FormationTests : IDisposable
{
    readonly ShellPlay play = new();
    readonly int me;
    readonly int[] others = [901, 902, 903, 904, 905];

    public FormationTests()
    {
        me = DataManager.GetUserNo();
        Guild.UpdateGuildInfo(new UserGuildInfo { guildNo = 7, guildMasterNo = 901, guildMemerList = [new() { userNo = me }, .. others.Select(no => new GuildUserInfo { userNo = no })] });
        Guild.army.OnResult(eServerAPIType.RequestGuildArmy, eServerResult.OK, new GuildArmyInfoClass
        {
            ally = [.. others.Select(no => new SaveDataClass { _userSaveData = new UserSaveDataClass { no = no, nickName = $"m{no}" }.ToJson() })],
            position = new() { positionList = [me, 901, 902, 77, 903] },    // 77 has left the guild
        });
    }

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    public void Dispose() => play.Dispose();

    [Fact]
    public void A_member_is_chosen_and_put_on_a_place_or_pulled_there()
    {
        ShellPlay.Windows.Show(play, eMessageBoxType.GuildBattleSearch, eGuildBattleSearchType.GuildBattle);
        play.Step(0.5f);
        GuildBattleSearch window = ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetRequiredComponent<GuildBattleSearch>();
        window.OnClick_Search();
        Assert.True(ShellPlay.Windows.IsShowMessageBox(eMessageBoxType.GuildBattleSearch));    // four are too few

        PositionItem[] places = [.. window.Object.GetComponentsInChildren<Position>().Single().Object.GetComponentsInChildren<PositionItem>()];
        KitButton[] rows = [.. window.Object.GetComponentsInChildren<KitButton>().Where(button => button.Kind == "row")];
        rows[4].Button.Click();    // 904 to the fourth place, by a double click
        play.Touch(places[3].Object);
        play.TouchAtOnce(places[3].Object.GetCanvasBounds().Centre);
        rows[0].Button.Click();    // the player moves
        places[10].Object.GetRequiredComponent<Button>().Click();
        places[1].Object.GetRequiredComponent<Button>().Click();    // 901 goes home
        Pull(rows[5].Object.GetCanvasBounds().Centre, places[19].Object.GetCanvasBounds().Centre);
        Pull(places[3].Object.GetCanvasBounds().Centre, places[2].Object.GetCanvasBounds().Centre);    // 904 and 902 change places
        window.OnClick_Search();
        int[] expected = new int[GuildFormation.PositionCount];
        (expected[2], expected[3], expected[4], expected[10], expected[19]) = (904, 902, 903, me, 905);
        Assert.Equal(expected, Guild.army.GetAllyPosition());
        Assert.Contains((eMessageBoxType.GuildBattleSearch, eMessageBoxResult.Confirm), play.Told);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Only_the_master_sets_the_defence(bool isMaster)
    {
        if (isMaster)
            Guild.guildInfo.guildMasterNo = me;
        ShellPlay.Windows.Show(play, eMessageBoxType.GuildBattleFormation);
        GuildBattleFormation window = ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetRequiredComponent<GuildBattleFormation>();
        window.Object.GetComponentsInChildren<KitButton>().First(button => button.Caption?.Text == Locale.Text("진형 자동 설정")).Button.Click();
        window.OnClick_Setting();
        Assert.Equal(isMaster ? 6 : 0, Guild.army.GetDefaultDefencePosition().Count(no => no != 0));
    }

    /// <summary>The battle begins a moment later, with the places that the player has just chosen.</summary>
    [Fact]
    public void Old_news_of_the_army_leave_the_new_formation_alone()
    {
        Guild.army.GetAllyData();
        int[] chosen = [905, 904, 903, me, 901];
        Guild.army.SetPosition(chosen);
        string old = Json.Write(new GuildArmyInfoClass { position = new() { positionList = [me, 901] } }).ToZip();
        play.Server.Answer(old, request: play.Server.Requests.Count - 2);
        Assert.Equal(chosen, Guild.army.GetAllyPosition());
        play.Server.Answer(old);    // asked again: by now somebody else has lined it up so
        Assert.Equal([me, 901], Guild.army.GetAllyPosition());
    }

    static void Pull(Vector2 from, Vector2 to)
    {
        Pointer pointer = World.Current.Pointer;
        pointer.Press(from);
        pointer.Move(from + new Vector2(-20f, 0f));
        pointer.Move(to);
        pointer.Release();
    }
}
