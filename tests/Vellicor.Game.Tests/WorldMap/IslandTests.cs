using Vellicor.Testing;

namespace Vellicor.Game.Tests;

public class IslandTests
{
    static UserData User => DataManager.Instance.userData;

    /// <summary>It is 9 o'clock.</summary>
    [Theory]
    [InlineData("2026-01-05 03:30:00", "", 5, "2026-01-05 08:30:00")]
    [InlineData("2026-01-05 03:00:00", "2026-01-05 05:20:00", 2, "2026-01-05 05:00:00")]
    [InlineData("2026-01-03 09:00:00", "", 18, "2026-01-05 09:00:00")]
    [InlineData("0001-01-01 00:00:00", "", 18, "2026-01-05 09:00:00")]
    [InlineData("", "", 0, "")]
    public void An_island_yields_a_box_for_every_full_hour(string counted, string lost, int boxes, string newCounted)
    {
        using var play = Headless.NewPlayer(seed: 1);
        User.userSaveData.islandLastGetItemTime = counted;
        Answer(season: 6, new() { hasDomination = lost.Length == 0, islandLevel = 3, finishedDominationTime = lost });
        List<IslandStorageInfoClass> stored = User.islandStorageData.GetMyStorageList();
        Assert.Equal((boxes, newCounted), (stored.Count, User.userSaveData.islandLastGetItemTime));
        Assert.All(stored, box => Assert.Equal((6, 3, 15, "2026-01-12 09:00:00"), (box.season, box.islandLevel, box.assets!.Length, box.remainTime)));
    }

    [Fact]
    public void A_new_season_begins_without_the_player()
    {
        using var play = Headless.NewPlayer(seed: 1);
        Answer(season: 6, new());
        User.userSaveData.participateIsland = true;
        Answer(season: 6, new());
        Assert.True(User.userSaveData.participateIsland);
        Answer(season: 7, new());
        Assert.False(User.userSaveData.participateIsland);
    }

    /// <summary>It is 9 o'clock.</summary>
    [Theory]
    [InlineData("2026-01-12 00:00:00", "6일 15시")]
    [InlineData("2026-01-05 09:20:00", "20분")]
    [InlineData("2026-01-05 08:59:59", "종료")]
    public void The_season_tells_how_long_it_runs(string end, string left)
    {
        using var play = Headless.NewPlayer(seed: 1);
        Assert.Equal("-", User.islandData.GetRemainTime());
        User.islandData.OnResult(eServerAPIType.GetIslandInfo, eServerResult.OK, new IslandAllInfoClass { season = 6, seasonFinishDate = end });
        Assert.Equal(left, User.islandData.GetRemainTime());
    }

    [Fact]
    public void The_guild_adds_to_the_gold()
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer: 21);
        User.userGuildData.guildInfo.guildExperience = 127_573;
        Assert.Equal(315_000, User.islandData.GetIslandInfo(6)!.GetItemList()[1].amount);
    }

    [Fact]
    public void The_islands_have_their_names_as_soon_as_they_are_seen()
    {
        using var play = new ShellPlay();
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
        WorldMap.Instance.SetWorldMapMode(eWorldMapMode.Island);
        string[] texts = [.. play.World.Root.GetBelow<Label>().Where(label => label.Object.IsActive).Select(label => label.Text)];
        Assert.Contains(Phrase.Level(1), texts);
        Assert.Contains(Locale.Text("점령전 참가"), texts);
    }

    /// <summary>The answer is slow. Meanwhile the window was closed, opened again and touched again, and another one lies on top.</summary>
    [Fact]
    public void Whoever_asks_twice_to_join_joins_once_and_says_yes_to_nothing_else()
    {
        using var play = new ShellPlay();
        for (int i = 0; i < 2; i++)
        {
            ShellPlay.Windows.Show(play, eMessageBoxType.IslandBattleFormation);
            ShellPlay.Windows.GetCurrentMessageBoxObject()!.Need<IslandBattleFormation>().OnClick_Apply();
            play.Step(0.2f);
            ShellPlay.Windows.CloseAll();
        }
        ShellPlay.Windows.Show(play, eMessageBoxType.SimpleConfirm, "?");
        ServerPlay.Request join = Assert.Single(play.Server.Requests, request => request.Form.Any(field => field.Key == "Mode" && field.Value == $"{(int)eServerAPIType.DoIslandParticipant}".ToZip()));
        join.Call.End(null, Json.Write(new IslandParticipantResult { participant = true }).ToZip());
        play.Step(0.2f);
        Assert.True(User.IsParticipantIslandNow());
        Assert.Equal(eMessageBoxType.SimpleConfirm, ShellPlay.Windows.GetCurrentMessageBoxType());
        Assert.Empty(play.Told);
    }

    static void Answer(int season, MyIslandInfoClass own) => User.islandData.OnResult(eServerAPIType.GetIslandInfo, eServerResult.OK,
        new IslandAllInfoClass { season = season, seasonFinishDate = "2026-01-12 00:00:00", myIslandInfo = own });
}
