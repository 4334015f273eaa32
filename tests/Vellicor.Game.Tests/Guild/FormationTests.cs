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

        LoadHeroes();
    }

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    public void Dispose() => play.Dispose();

    /// <summary>Lets the server send the members' heroes and the two formations.</summary>
    void LoadHeroes()
    {
        const int formerMember = 78;
        Guild.army.OnResult(eServerAPIType.RequestGuildArmy, eServerResult.OK, new GuildArmyInfoClass
        {
            ally = [.. otherMembers.Select(no => new SaveDataClass { _userSaveData = new UserSaveDataClass { no = no, nickName = $"m{no}" }.ToJson() })],
            position = new() { positionList = [playerNo, 901, 902, formerMember, 903] },
            guildDefaultDefencePosition = new() { positionList = [0, 0, 0, 0, 0, 0, playerNo] },
        });
    }

    [Fact]
    public void Members_are_put_into_the_formation_by_touches_and_by_dragging()
    {
        // Since the last visit, the heroes were loaded again.
        ShellPlay.Windows.Show(play, eWindowType.GuildBattleSearch, eGuildBattleSearchType.GuildBattle);
        CloseWindows();
        LoadHeroes();
        ShellPlay.Windows.Show(play, eWindowType.GuildBattleSearch, eGuildBattleSearchType.GuildBattle);
        play.Step(0.5f);
        GuildBattleSearch window = ShellPlay.Windows.GetTopWindow()!.GetRequiredComponent<GuildBattleSearch>();
        window.OnClick_Save();
        bool isRefused = ShellPlay.Windows.IsTopWindow(eWindowType.GuildBattleSearch);    // four members are too few
        Assert.True(isRefused);
        Assert.True(WaitForMessage("{0}명 이상을 배치해야 합니다.", 5));

        PositionCell[] positions = [.. window.Object.GetComponentsInChildren<PositionBoard>().Single().Object.GetComponentsInChildren<PositionCell>()];
        KitButton[] rows = [.. window.Object.GetComponentsInChildren<KitButton>().Where(button => button.BackgroundName == "row")];

        // A double click doesn't take the member 904 away again.
        CheckTicks(true, true, true, true, false, false);
        rows[4].Button.Click();
        Assert.True(rows[4].IsChosen);
        play.Touch(positions[3].Object);
        play.TouchWithoutPause(positions[3].Object.GetCanvasBounds().Centre);
        CheckTicks(true, true, true, true, true, false);
        Assert.Equal([0, 1, 2, 3, 4], positions.Index().Where(position => !position.Item.IsEmpty()).Select(position => position.Index));

        // The player is dragged from the list to position 11 and then moves to 10, and the member 901 is removed.
        Drag(rows[0].Object, positions[11].Object);
        rows[0].Button.Click();
        positions[10].Object.GetRequiredComponent<Button>().Click();
        positions[1].Object.GetRequiredComponent<Button>().Click();

        // The member 905 is dragged from the list. Then 904 and 902 change their positions.
        Drag(rows[5].Object, positions[19].Object);
        Drag(positions[3].Object, positions[2].Object);

        CheckTicks(true, false, true, true, true, true);
        Assert.DoesNotContain(World.Current.Root.Children, child => !child.IsDestroyed && child.GetComponent<HeroIcon>() is not null);    // the dragged portrait

        window.OnClick_Save();
        int[] expected = new int[GuildFormation.PositionCount];
        expected[2] = 904;
        expected[3] = 902;
        expected[4] = 903;
        expected[10] = playerNo;
        expected[19] = 905;
        Assert.Equal(expected, Guild.army.GetAttackFormation());
        Assert.Contains((eWindowType.GuildBattleSearch, eWindowResult.Confirm), play.ClosedWindows);

        // The list ticks all members in the formation.
        void CheckTicks(params bool[] hasTicks) => Assert.Equal(hasTicks, rows.Select(HasTick));
    }

    /// <summary>The same window opens before a guild battle and before the material dungeon. The dungeon can be entered at any time, and so has a red dot.</summary>
    [Theory]
    [InlineData(eGuildBattleSearchType.GuildBattle, "길드전 진형 설정", "검색", false)]
    [InlineData(eGuildBattleSearchType.MaterialDungeon, "진형 설정", "전투 시작", true)]
    public void The_window_says_what_begins_when_the_formation_is_saved(eGuildBattleSearchType type, string title, string caption, bool hasDot)
    {
        ShellPlay.Windows.Show(play, eWindowType.GuildBattleSearch, type);
        play.Step(0.5f);
        SceneObject window = ShellPlay.Windows.GetTopWindow()!;
        Assert.Contains(title, window.GetVisibleTexts());
        Assert.Equal(hasDot, Captions.FindButton(window, caption).Object.ShowsMark());
    }

    [Fact]
    public void The_formation_of_another_member_appears_as_soon_as_it_is_loaded()
    {
        CheckFormation(userNo: 901, formation: [901, 0, 902]);
        CheckFormation(userNo: 902, formation: [0, 903, 0]);

        void CheckFormation(int userNo, int[] formation)
        {
            ShellPlay.Windows.Show(play, eWindowType.GuildMemberBattleFormation, userNo);
            Assert.Empty(GetNames());
            Assert.True(IsLoading());
            var answer = new GuildMemberFormationInfoClass { position = new() { positionList = formation } };
            play.Server.Answer(eServerAPIType.RequestGuildMemberFormation, Json.Write(answer).ToZip());
            Assert.Equal(formation.Where(no => no != 0).Select(no => $"m{no}"), GetNames());
            Assert.False(IsLoading());
            CloseWindows();
        }

        // While a list is loaded, it shows dots.
        static bool IsLoading() => ShellPlay.Windows.GetTopWindow()!.GetComponentsInChildren<Label>()
            .Any(label => label.Object.IsActive && label.Text.Length > 0 && label.Text.All(letter => letter == '.'));

        static IEnumerable<string> GetNames() => ShellPlay.Windows.GetTopWindow()!.GetComponentsInChildren<Label>()
            .Where(label => label.Object.IsActive && label.Text.StartsWith('m'))
            .Select(label => label.Text);
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 6)]
    public void Only_the_master_can_save_the_formation_for_the_defence(bool isMaster, int savedMembers)
    {
        if (isMaster)
            Guild.guildInfo.guildMasterNo = playerNo;
        ShellPlay.Windows.Show(play, eWindowType.GuildBattleFormation);
        GuildBattleFormation window = ShellPlay.Windows.GetTopWindow()!.GetRequiredComponent<GuildBattleFormation>();
        Captions.FindButton(window.Object, Captions.SetFormationAutomatically).Button.Click();
        Assert.All(window.Object.GetComponentsInChildren<KitButton>().Where(button => button.BackgroundName == "row"), row => Assert.True(HasTick(row)));
        window.OnClick_Save();
        Assert.Equal(savedMembers, Guild.army.GetDefenceFormation().Count(no => no != 0));
        Assert.Equal(isMaster ? 1 : 0, play.Server.CountRequests(eServerAPIType.SaveGuildDefaultBattlePosition));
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

    /// <summary>Whether a member's row shows that the member is in the formation.</summary>
    static bool HasTick(KitButton row) => row.Object.ShowsSprite("check");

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
