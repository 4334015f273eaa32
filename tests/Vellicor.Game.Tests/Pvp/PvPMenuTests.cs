using Vellicor.Testing;
using static Vellicor.Protocol.ePvPType;

namespace Vellicor.Game.Tests;

public class PvPMenuTests
{
    static DataManager Data => DataManager.Instance;
    static IEnumerable<PvPItem> Rows => PvPUI.Instance.Object.GetComponentsInChildren<PvPItem>().Where(row => row.Object.IsActive);
    static bool CanSearch(PvPItem row) => row.SearchButton.GetRequiredComponent<KitButton>().Button.CanClick;

    static void Open(int record)
    {
        Data.userData.SetClearedStageLevel(record);
        MainMenu.Instance.ShowMenu(eMainManu.PvP, reload: false);
        PvPUI.Instance.ShowTab(ePvPMenu.PvP);
    }

    [Theory]
    [InlineData(999, BeginnerDaily, new[] { Normal, Season, BeginnerDaily, IntermediateDaily, ExpertDaily, MasterDaily, ProDaily })]
    [InlineData(1000, IntermediateDaily, new[] { Normal, Season, IntermediateDaily, ExpertDaily, MasterDaily, ProDaily })]
    [InlineData(19_999, ExpertDaily, new[] { Normal, Season, ExpertDaily, MasterDaily, ProDaily })]
    [InlineData(100_000, ProDaily, new[] { Normal, Season, ProDaily })]
    public void The_record_decides_whom_the_player_may_fight(int record, ePvPType open, ePvPType[] shown)
    {
        using var play = Headless.NewPlayer(seed: 1);
        UIManager.Instance.Init();
        Open(record);
        Assert.Equal(shown, Rows.Select(row => row.PvPType));
        Assert.Equal([Normal, Season, open], Rows.Where(CanSearch).Select(row => row.PvPType));
        // The server hasn't said yet how the player stands.
        Assert.All(Rows, row => Assert.Contains(row.Object.GetComponentsInChildren<Label>(), label => label.Text.StartsWith(Phrase.NameAndValue(Locale.Text("현재 내 순위"), "-"), StringComparison.Ordinal)));

        // Only the daily kinds wait for their next season.
        Data.commonData.pvpInfo.seasonFinishDate = [.. Enumerable.Repeat(Util.GetAddTime(-5), 7)];
        PvPUI.Instance.ShowTab(ePvPMenu.PvP);
        Assert.Equal([Normal, Season], Rows.Where(CanSearch).Select(row => row.PvPType));
    }

    /// <summary>The player's places are asked for every half minute for which they are seen, and the season's leader at each look.</summary>
    [Fact]
    public void Looks_at_the_matches_cost_the_server_little()
    {
        using var play = new ShellPlay();
        MissionManager.Instance.PassAllMission();
        Open(record: 30);
        Answer(play, eServerAPIType.RequestSeasonBestUser, Json.Write(new SeasonBestUserClass { userNo = 5, nickname = "Mirael" }).ToZip());
        ScrollPanel list = PvPUI.Instance.Object.GetComponentsInChildren<PvPMenu>().Single().Object.GetComponentsInChildren<ScrollPanel>().First();
        list.JumpTo(90f);
        for (int i = 0; i < 5; i++)
        {
            PvPUI.Instance.ShowTab(ePvPMenu.Raid);
            Look(seconds: 20f);
            PvPUI.Instance.ShowTab(ePvPMenu.PvP);
            Look(seconds: 5f);
        }
        Assert.Equal((1, 6, 90f), (play.Server.CountRequests(eServerAPIType.GetMyPvPInfo), play.Server.CountRequests(eServerAPIType.RequestSeasonBestUser), list.Offset));
        Answer(play, eServerAPIType.RequestSeasonBestUser, Json.Write(new SeasonBestUserClass { userNo = 6, nickname = "Olgan" }).ToZip());
        Assert.Contains(list.Object.GetComponentsInChildren<Label>(), label => label.Text == "Olgan");
        Look(seconds: 10f);
        Assert.Equal(2, play.Server.CountRequests(eServerAPIType.GetMyPvPInfo));

        void Look(float seconds)
        {
            for (float looked = 0f; looked < seconds; looked += 1f / 30f)
            {
                play.World.Step(1f / 30f);
                PvPUI.Instance.BattleUpdate();
            }
        }
    }

    /// <summary>Answers get lost, and a server whose clock is a little behind tells of the old season once more.</summary>
    [Fact]
    public void The_next_season_is_asked_for_until_it_is_known()
    {
        using var play = new ShellPlay();
        string old = Season(ending: 30), next = Season(ending: 900);
        Answer(play, eServerAPIType.GetPvPInfo, old);
        int asked = play.Server.CountRequests(eServerAPIType.GetPvPInfo);
        play.Step(30f);
        foreach (string? answer in (ReadOnlySpan<string?>)[null, old, next])
        {
            for (int second = 0; second < 65 && play.Server.CountRequests(eServerAPIType.GetPvPInfo) == asked; second++)
                play.Step(1f);
            Assert.Equal(++asked, play.Server.CountRequests(eServerAPIType.GetPvPInfo));
            Answer(play, eServerAPIType.GetPvPInfo, answer ?? "", answer is null ? "gone" : null);
        }
        play.Step(65f);
        Assert.Equal(asked, play.Server.CountRequests(eServerAPIType.GetPvPInfo));

        static string Season(int ending) => Json.Write(new PvPInfoClass { seasonFinishDate = [.. Enumerable.Repeat(Util.GetAddTime(ending), 7)] }).ToZip();
    }

    /// <summary>The daily season ends while the player looks on; the long one runs on.</summary>
    [Fact]
    public void A_place_ends_with_its_season()
    {
        using var play = new ShellPlay();
        Open(record: 30);
        Answer(play, eServerAPIType.GetPvPInfo, Seasons(daily: 8));
        Data.userData.userSaveData.SetMyPvPInfo(new MyPvPInfoClass { ranking = [.. Enumerable.Repeat(3, 9)] });
        int asked = play.Server.CountRequests(eServerAPIType.GetMyPvPInfo);
        Data.commonData.pvpInfo.UpdatePvPInfo();
        Answer(play, eServerAPIType.GetPvPInfo, Seasons(daily: 9));
        PvPUI.Instance.ShowTab(ePvPMenu.PvP);
        Assert.Equal([Phrase.Rank(3), Phrase.Rank(3), "-"], Rows.Take(3).Select(row => row.Object.GetComponentsInChildren<Label>().ElementAt(1).Text.Split('\n')[0].Split(": ")[1]));
        Assert.Equal(asked + 1, play.Server.CountRequests(eServerAPIType.GetMyPvPInfo));

        static string Seasons(int daily) => Json.Write(new PvPInfoClass { seasonCount = [2, daily, daily, daily, 1, daily, daily] }).ToZip();
    }

    /// <summary>The master may send the player away at any time, and another one let him in.</summary>
    [Fact]
    public void Only_members_of_a_guild_can_choose_its_battles()
    {
        using var play = new ShellPlay();
        TabControl tabs = PvPUI.Instance.Object.GetComponentsInChildren<TabControl>().First();
        Open(guildNo: 7);
        PvPUI.Instance.ShowTab(ePvPMenu.GuildBattle);
        Assert.Equal((3, true), (tabs.GetActivedIndex(), CanChoose()));
        Open(guildNo: 0);
        Assert.Equal((0, false), (tabs.GetActivedIndex(), CanChoose()));
        tabs.GetTab(3).GetRequiredComponent<Button>().Click();
        Assert.Equal((0, Locale.Text("길드에 먼저 가입하세요.")), (tabs.GetActivedIndex(), Toast.Instance.Object.GetComponentsInChildren<Label>().First().Text));
        Data.userData.userGuildData.UpdateGuildInfo(new UserGuildInfo { guildNo = 8 });
        Look();
        PvPUI.Instance.ShowTab(ePvPMenu.GuildBattle);
        Data.userData.userGuildData.Leave();
        Look();
        Assert.Equal((0, false), (tabs.GetActivedIndex(), CanChoose()));

        bool CanChoose() => tabs.GetTab(3).GetRequiredComponent<Button>().CanClick;

        static void Open(int guildNo)
        {
            Data.userData.userGuildData.UpdateGuildInfo(new UserGuildInfo { guildNo = guildNo });
            MainMenu.Instance.ShowMenu(eMainManu.Hero, reload: false);
            MainMenu.Instance.ShowMenu(eMainManu.PvP, reload: false);
        }

        void Look()
        {
            for (int frame = 0; frame < 20; frame++)
            {
                play.Step(0.01f);
                PvPUI.Instance.BattleUpdate();
            }
        }
    }

    /// <summary>A touch says where tickets come from.</summary>
    [Theory]
    [InlineData(ePvPMenu.PvP, 0, "button secondary")]
    [InlineData(ePvPMenu.PvP, 1, "button price")]
    [InlineData(ePvPMenu.GuildBattle, 0, "button secondary")]
    [InlineData(ePvPMenu.GuildBattle, 1, "button price")]
    public void Only_who_has_a_ticket_sees_a_green_search(ePvPMenu tab, int tickets, string kind)
    {
        using var play = new ShellPlay();
        play.GiveAsset(eAssetType.PvPTicket, tickets - Data.GetAssetAmount(eAssetType.PvPTicket));
        Data.userData.userGuildData.UpdateGuildInfo(new UserGuildInfo { guildNo = 7, battleTicketCount = tickets });
        MainMenu.Instance.ShowMenu(eMainManu.PvP, reload: false);
        PvPUI.Instance.ShowTab(tab);
        play.Step(0.1f);
        string[] captions = [Locale.Text("PvP 검색"), Locale.Text("검색")];
        KitButton[] searches =
            [.. PvPUI.Instance.Object.GetComponentsInChildren<KitButton>().Where(button => button.Object.IsActive && captions.Contains(button.Caption?.Text))];
        Assert.InRange(searches.Length, 2, 7);
        Assert.All(searches, search => Assert.Equal(kind, search.Kind));
        Assert.NotNull(AssetUI.Instance.GetAssetItem(eAssetType.HonorPoint));
    }

    [Theory]
    [InlineData("409", true)]
    [InlineData("offline", false)]
    public void A_search_without_a_match_says_why_and_gives_the_buttons_back(string error, bool wasRefused)
    {
        using ShellPlay play = Search();
        Assert.DoesNotContain(Rows, CanSearch);
        Answer(play, eServerAPIType.SearchPvP, "", error);
        Assert.Equal((wasRefused, false), (ShellPlay.Windows.IsShowMessageBox(eMessageBoxType.SimpleOK), LoadingManager.Instance.Object.ActiveSelf));
        Assert.Contains(Rows, CanSearch);
        Assert.Equal(eGameType.Stage, GameManager.Instance.GetCurrentGameType());
    }

    /// <summary>The server counts a match as lost that nobody fights. So nobody gets away from a search, whatever else ends meanwhile.</summary>
    [Fact]
    public void Whoever_fails_to_quit_still_waits_for_the_opponent()
    {
        using ShellPlay play = Search();
        Quitting.Instance.Start();
        play.Step(0.2f);
        Answer(play, eServerAPIType.JustCheckConnect, "OK");
        Answer(play, eServerAPIType.SaveUserData, "", "offline");
        Assert.True(ShellPlay.Windows.IsShowMessageBox(eMessageBoxType.SimpleConfirm));
        ShellPlay.Windows.CloseAll();
        Assert.True(LoadingManager.Instance.Object.ActiveSelf);
        Answer(play, eServerAPIType.SearchPvP, "", "offline");
        Assert.False(LoadingManager.Instance.Object.ActiveSelf);
    }

    /// <summary>Its save would wait for a minute.</summary>
    [Fact]
    public void A_search_locks_the_screen_for_some_seconds_when_nobody_answers()
    {
        using ShellPlay play = BeginSearch();
        Assert.True(LoadingManager.Instance.Object.ActiveSelf);
        play.Step(6f);
        Assert.False(LoadingManager.Instance.Object.ActiveSelf);
        Assert.Contains(Rows, CanSearch);
    }

    /// <summary>The last save has arrived, and an opponent is asked for.</summary>
    static ShellPlay Search()
    {
        ShellPlay play = BeginSearch();
        Answer(play, eServerAPIType.JustCheckConnect, "OK");
        Answer(play, eServerAPIType.JustCheckConnect, "OK");    // the save looks for itself
        Answer(play, eServerAPIType.SaveUserData, "OK");
        return play;
    }

    static ShellPlay BeginSearch()
    {
        var play = new ShellPlay();
        Open(record: 30);
        Data.userData.initLoadUserDataResult = eLoadingDataResult.Done;
        Data.userData.userSaveData.settingNickname = true;
        play.GiveAsset(eAssetType.PvPTicket, 1);
        Rows.First().SearchButton.GetRequiredComponent<Button>().Click();
        play.Step(0.2f);
        return play;
    }

    static void Answer(ShellPlay play, eServerAPIType mode, string text, string? error = null)
    {
        play.Server.Answer(mode, text, error);
        play.Step(0.2f);
    }
}
