using System.Numerics;

namespace Vellicor.Game.Tests;

/// <summary>The formations of a guild with six members: the player and the users 901 to 905. The master is 901.</summary>
public sealed class FormationTests : IDisposable
{
    readonly ShellPlay play = new();
    readonly int playerNo;
    readonly int[] otherMembers = [901, 902, 903, 904, 905];

    public FormationTests()
    {
        playerNo = DataManager.GetUserNo();
        Guild.UpdateGuildInfo(new UserGuildInfo
        {
            guildNo = 7,
            guildMasterNo = 901,
            guildMemerList = [new() { userNo = playerNo }, .. otherMembers.Select(no => new GuildUserInfo { userNo = no })],
        });

        const int formerMember = 77;
        Guild.army.OnResult(eServerAPIType.RequestGuildArmy, eServerResult.OK, new GuildArmyInfoClass
        {
            ally = [.. otherMembers.Select(no => new SaveDataClass { _userSaveData = new UserSaveDataClass { no = no, nickName = $"m{no}" }.ToJson() })],
            position = new() { positionList = [playerNo, 901, 902, formerMember, 903] },
        });
    }

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    public void Dispose() => play.Dispose();

    [Fact]
    public void Members_are_put_into_the_formation_by_touches_and_by_dragging()
    {
        ShellPlay.Windows.Show(play, eWindowType.GuildBattleSearch, eGuildBattleSearchType.GuildBattle);
        play.Step(0.5f);
        GuildBattleSearch window = ShellPlay.Windows.GetTopWindow()!.GetRequiredComponent<GuildBattleSearch>();
        window.OnClick_Save();
        bool isRefused = ShellPlay.Windows.IsTopWindow(eWindowType.GuildBattleSearch);    // four members are too few
        Assert.True(isRefused);

        PositionCell[] positions = [.. window.Object.GetComponentsInChildren<PositionBoard>().Single().Object.GetComponentsInChildren<PositionCell>()];
        KitButton[] rows = [.. window.Object.GetComponentsInChildren<KitButton>().Where(button => button.BackgroundName == "row")];

        // A double click doesn't take the member 904 away again.
        rows[4].Button.Click();
        play.Touch(positions[3].Object);
        play.TouchWithoutPause(positions[3].Object.GetCanvasBounds().Centre);

        // The player moves from position 0 to 10, and the member 901 is removed.
        rows[0].Button.Click();
        positions[10].Object.GetRequiredComponent<Button>().Click();
        positions[1].Object.GetRequiredComponent<Button>().Click();

        // The member 905 is dragged from the list. Then 904 and 902 change their positions.
        Drag(rows[5].Object, positions[19].Object);
        Drag(positions[3].Object, positions[2].Object);

        // The list ticks all members in the formation.
        bool[] hasTicks = [.. rows.Select(row => row.Object.GetComponentsInChildren<Sprite>()
            .Any(sprite => sprite.SpriteName == "check" && sprite.Object.IsActive))];
        Assert.Equal([true, false, true, true, true, true], hasTicks);

        window.OnClick_Save();
        int[] expected = new int[GuildFormation.PositionCount];
        expected[2] = 904;
        expected[3] = 902;
        expected[4] = 903;
        expected[10] = playerNo;
        expected[19] = 905;
        Assert.Equal(expected, Guild.army.GetAttackFormation());
        Assert.Contains((eWindowType.GuildBattleSearch, eWindowResult.Confirm), play.ClosedWindows);
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 6)]
    public void Only_the_master_can_save_the_formation_for_the_defence(bool isMaster, int savedMembers)
    {
        if (isMaster)
            Guild.guildInfo.guildMasterNo = playerNo;
        ShellPlay.Windows.Show(play, eWindowType.GuildBattleFormation);
        GuildBattleFormation window = ShellPlay.Windows.GetTopWindow()!.GetRequiredComponent<GuildBattleFormation>();
        Captions.FindButton(window.Object, Captions.SetFormationAutomatically).Button.Click();
        window.OnClick_Save();
        Assert.Equal(savedMembers, Guild.army.GetDefenceFormation().Count(no => no != 0));
    }

    [Fact]
    public void An_answer_from_before_the_last_save_doesnt_change_the_formation()
    {
        Guild.army.RefreshTeams();
        int[] savedFormation = [905, 904, 903, playerNo, 901];
        Guild.army.SaveAttackFormation(savedFormation);

        string answer = Json.Write(new GuildArmyInfoClass { position = new() { positionList = [playerNo, 901] } }).ToZip();
        play.Server.Answer(answer, request: play.Server.Requests.Count - 2);
        Assert.Equal(savedFormation, Guild.army.GetAttackFormation());

        // The game has repeated its request. The same answer is news now.
        play.Server.Answer(answer);
        Assert.Equal([playerNo, 901], Guild.army.GetAttackFormation());
    }

    static void Drag(SceneObject source, SceneObject target)
    {
        Vector2 start = source.GetCanvasBounds().Centre;
        Pointer pointer = World.Current.Pointer;
        pointer.Press(start);
        pointer.Move(start + new Vector2(-20f, 0f));
        pointer.Move(target.GetCanvasBounds().Centre);
        pointer.Release();
    }
}
