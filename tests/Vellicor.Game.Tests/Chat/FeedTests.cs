namespace Vellicor.Game.Tests;

/// <summary>Texts that appear during a battle: other players' events, and the speech balloons of units.</summary>
public class FeedTests
{
    [Fact]
    public void Events_of_other_players_are_shown_once_beginning_with_the_newest_three()
    {
        using var play = new ShellPlay();
        int playerNo = DataManager.GetUserNo();
        AnswerEvents(1, 2, 3, 4, 5, 6, 7);
        Assert.Equal(["5", "6", "7"], ReadEventLine(play, seconds: 60f));
        Assert.InRange(play.Server.CountRequests(eServerAPIType.GetEventList), 1, 2);    // one every 30 seconds
        AnswerEvents(5, 6, 7, playerNo, 78);
        Assert.Equal(["78"], ReadEventLine(play, seconds: 40f));

        // In each event, the user with the same number as the event has cleared the stage with this number.
        static void AnswerEvents(params int[] numbers)
        {
            EventInfoClass[] events = [.. numbers.Select(no =>
                new EventInfoClass { eventNo = no, userNo = no, userNickName = "[b]", eventType = eEventType.StageClear, eventValue = no })];
            EventManager.Instance.OnResult(eServerAPIType.GetEventList, eServerResult.OK, new EventDataClass { eventInfoList = events });
        }
    }

    /// <param name="value">The item's level before it was reinforced, or the stage or dungeon level that was reached.</param>
    [Theory]
    [InlineData(eEventType.Reinforce, (int)eItemID.DragonSlayer, 4, eEventResult.ReinforceSuccess, "[-] 5 강화에 성공했습니다.")]
    [InlineData(eEventType.Reinforce, (int)eItemID.RareRune1, 4, eEventResult.ReinforceSuccess, ") 5 강화에 성공했습니다.")]    // with its stat
    [InlineData(eEventType.Reinforce, (int)eItemID.DragonSlayer, 4, eEventResult.ReinforceFail, " 5 강화에 실패했습니다.")]
    [InlineData(eEventType.ItemGet, (int)eItemID.DragonSlayer, 0, default(eEventResult), "를 획득했습니다.")]
    [InlineData(eEventType.StageClear, 0, 1200, default(eEventResult), "님이 1,200 스테이지를 클리어했습니다.")]
    [InlineData(eEventType.Rebirth, 0, 1200, default(eEventResult), "님이 1,200 스테이지에서 환생했습니다.")]
    [InlineData(eEventType.Dungeon, 0, 7, default(eEventResult), " 7레벨을 클리어했습니다.")]
    public void News_say_what_another_player_has_achieved(eEventType type, int itemOrDungeon, int value, eEventResult result, string end)
    {
        using var play = new ShellPlay();
        var news = new EventInfoClass { userNickName = "Mina", eventType = type, itemID = (eItemID)itemOrDungeon, eventValue = value, eventResult = result };
        news.itemQuality = ItemData.Instance.GetItem(news.itemID)?.itemQuality ?? default;
        string text = EventTexts.GetText(news)!;
        Assert.StartsWith("[u]Mina[/u]", text, StringComparison.Ordinal);
        Assert.EndsWith(end, text, StringComparison.Ordinal);
    }

    [Fact]
    public void News_about_a_dungeon_name_the_monster_that_stands_there_on_the_map()
    {
        using var play = new ShellPlay();
        foreach (WorldMapDungeonInfo dungeon in DataManager.Instance.userData.worldMapDungeonData.dungeonList)
        {
            var news = new EventInfoClass { userNickName = "Mina", eventType = eEventType.WorldMapDungeon, eventValue = dungeon.level, addData = "Mina" };
            Assert.Contains($"({UnitManager.GetUnitName(dungeon.MonsterOnMap)})", EventTexts.GetText(news)!, StringComparison.Ordinal);
        }
    }

    [Fact]
    public void A_unit_has_one_speech_balloon_whose_time_stands_still_during_a_pause()
    {
        using Headless play = Headless.NewPlayer(seed: 7);
        GameManager.Instance.StartStage(createAllUnit: true);
        play.Step(1f);
        Unit hero = UnitManager.Instance.GetAllyList()[0];
        BalloonManager.Instance.Show("first", hero, duration: 100f);
        BalloonManager.Instance.Show("second", hero, duration: 1f);

        GameManager.Instance.SetPause(ePauseReason.Player, pause: true);
        play.Step(3f);
        Balloon balloon = FindBalloons().Single();
        Assert.Equal("second", balloon.Object.GetComponentsInChildren<Label>().Single().Text);

        GameManager.Instance.SetPause(ePauseReason.Player, pause: false);
        play.Step(0.9f);
        Assert.Single(FindBalloons());
        play.Step(0.2f);
        Assert.Empty(FindBalloons());

        static IEnumerable<Balloon> FindBalloons() => UIManager.Instance.BalloonContainer.GetComponentsInChildren<Balloon>();
    }

    /// <summary>The stages that the line of events names within some time, in their order.</summary>
    static List<string> ReadEventLine(ShellPlay play, float seconds)
    {
        const float interval = 0.5f;
        Toast.Instance.HideNewsLine();    // the line is built at its first use
        Label line = CanvasLayer.Get(eCanvasLayer.Hints).FindChild("events")!.GetComponentsInChildren<Label>().Single();
        List<string> stages = [];
        string previousText = line.Text;
        for (float elapsed = 0f; elapsed < seconds; elapsed += interval)
        {
            play.Step(interval);
            if (line.Text == previousText)
                continue;
            previousText = line.Text;
            stages.Add(string.Concat(line.Text.Where(char.IsDigit)));
        }
        return stages;
    }
}
