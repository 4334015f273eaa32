/*
 * Checks the short texts that come up beside a battle. For the news line, ReceiveNews hands events
 * directly to EventManager, and ReadNewsLine then watches the line on the screen and collects the
 * stage numbers that it names. The wording of single news is tested through GetText, which asks
 * EventTexts and needs no line on the screen. The balloon tests start a real battle with
 * StartStage and read the balloons that are visible at chosen moments.
 */
namespace Vellicor.Game.Tests;

/// <summary>Texts that appear during a battle: other players' events, and the speech balloons of units.</summary>
public class FeedTests
{
    // The ends of the Korean sentences
    const string ClearedLevel7 = " 7레벨을 클리어했습니다.";
    /// <summary>
    /// Numbers from a thousand on are written with a separator, so 1200 has to appear as 1,200.
    /// </summary>
    const string ClearedStage1200 = "님이 1,200 스테이지를 클리어했습니다.";
    const string EnhancedItemTo5 = "[-] 5 강화에 성공했습니다.";
    /// <summary>
    /// In the text about a rune, a closing parenthesis precedes the new level, where that of the
    /// other item has [-].
    /// </summary>
    const string EnhancedRuneWithStatTo5 = ") 5 강화에 성공했습니다.";
    const string FailedToEnhanceTo5 = " 5 강화에 실패했습니다.";
    const string FoundItem = "를 획득했습니다.";
    const string RebornAtStage1200 = "님이 1,200 스테이지에서 환생했습니다.";

    /// <summary>Most of the first news happened before the game was started.</summary>
    [Fact]
    public void Of_the_first_news_of_other_players_the_latest_three_are_shown()
    {
        using var play = new ShellPlay();

        // Each number is also the stage that its news names, so the digits in the line tell which
        // news is shown.
        ReceiveNews(1, 2, 3, 4, 5, 6, 7);

        Assert.Equal(["5", "6", "7"], ReadNewsLine(seconds: 60f));
    }

    [Fact]
    public void News_that_the_player_has_seen_and_those_about_himself_arent_shown()
    {
        using var play = new ShellPlay();
        int newsAboutPlayer = DataManager.GetUserNo();    // Here, all news have the number of the player whom they are about.
        // Three news are as many as the first delivery may show, so all of them are seen before
        // the next one arrives.
        ReceiveNews(1, 2, 3);
        ReadNewsLine(seconds: 60f);

        // 2 and 3 repeat numbers that were shown before, and the third has the player's own user
        // number. That leaves 78.
        ReceiveNews(2, 3, newsAboutPlayer, 78);

        Assert.Equal(["78"], ReadNewsLine(seconds: 40f));
    }

    [Fact]
    public void News_of_other_players_are_requested_every_half_minute()
    {
        using var play = new ShellPlay();
        ReceiveNews(1);

        // Two intervals of 30 seconds, and one more second so that the second request is surely
        // made.
        Wait(seconds: 61f);

        Assert.Equal(2, play.Server.CountRequests(eServerAPIType.GetEventList));
    }

    /// <summary>The item had level 4 before.</summary>
    [Theory]
    //          item                  result                         end of the sentence
    [InlineData(eItemID.DragonSlayer, eEventResult.ReinforceSuccess, EnhancedItemTo5)]
    [InlineData(eItemID.RareRune1,    eEventResult.ReinforceSuccess, EnhancedRuneWithStatTo5)]
    [InlineData(eItemID.DragonSlayer, eEventResult.ReinforceFail,    FailedToEnhanceTo5)]
    public void News_say_which_item_another_player_has_tried_to_enhance(eItemID item, eEventResult result, string end)
    {
        using var play = new ShellPlay();

        // The event carries the level before the attempt, 4, and the text names the level that was
        // tried, 5, even after a failure.
        string text = GetText(new() { eventType = eEventType.Reinforce, itemID = item, itemQuality = GetQuality(item), eventValue = 4, eventResult = result });

        Assert.StartsWith("[u]Mina[/u]", text, StringComparison.Ordinal);
        // An ordinal comparison checks the exact characters, and doesn't depend on the culture of
        // the computer that runs the test.
        Assert.EndsWith(end, text, StringComparison.Ordinal);
    }

    [Fact]
    public void News_say_that_another_player_has_found_an_item()
    {
        using var play = new ShellPlay();

        string text = GetText(new() { eventType = eEventType.ItemGet, itemID = eItemID.DragonSlayer, itemQuality = GetQuality(eItemID.DragonSlayer) });

        Assert.StartsWith("[u]Mina[/u]", text, StringComparison.Ordinal);
        Assert.EndsWith(FoundItem, text, StringComparison.Ordinal);
    }

    /// <summary>
    /// The quality is taken from the item table, so that the event fits the item. The item has to
    /// exist there.
    /// </summary>
    static eItemQuality GetQuality(eItemID item) => ItemData.Instance.GetItem(item)!.itemQuality;

    [Theory]
    //          event                  stage or level  end of the sentence
    [InlineData(eEventType.StageClear, 1200,           ClearedStage1200)]
    [InlineData(eEventType.Rebirth,    1200,           RebornAtStage1200)]
    [InlineData(eEventType.Dungeon,    7,              ClearedLevel7)]
    public void News_say_how_far_another_player_has_come(eEventType type, int stageOrLevel, string end)
    {
        using var play = new ShellPlay();

        // The same field holds a stage for the first two kinds of events, and a level for the
        // dungeon.
        string text = GetText(new() { eventType = type, eventValue = stageOrLevel });

        Assert.StartsWith("[u]Mina[/u]", text, StringComparison.Ordinal);
        Assert.EndsWith(end, text, StringComparison.Ordinal);
    }

    [Fact]
    public void News_about_a_dungeon_name_the_monster_that_stands_there_on_the_map()
    {
        using var play = new ShellPlay();

        // Every dungeon on the player's map gets its own news, because the monster that the text
        // has to name differs with the dungeon's level.
        Assert.All(DataManager.Instance.userData.worldMapDungeonData.dungeonList, dungeon =>
        {
            string text = GetText(new() { eventType = eEventType.WorldMapDungeon, eventValue = dungeon.level, addData = "Mina" });

            Assert.Contains($"({UnitManager.GetUnitName(dungeon.MonsterOnMap)})", text, StringComparison.Ordinal);
        });
    }

    [Fact]
    public void A_unit_says_only_its_latest_text()
    {
        using Headless play = Headless.NewPlayer(seed: 7);
        Unit hero = StartStage();

        // Both would last far longer than the second of waiting, so the first one can only be gone
        // because the second has replaced it.
        BalloonManager.Instance.Show("first", hero, duration: 100f);
        BalloonManager.Instance.Show("second", hero, duration: 100f);
        Wait(seconds: 1f);

        Assert.Equal(["second"], ShownBalloons);
    }

    [Fact]
    public void A_speech_balloon_waits_while_the_player_has_paused_the_battle()
    {
        using Headless play = Headless.NewPlayer(seed: 7);
        // StartStage has finished its own waiting before the balloon is shown, so the balloon's
        // second begins here.
        BalloonManager.Instance.Show("Hello!", StartStage(), duration: 1f);

        GameManager.Instance.SetPause(ePauseReason.Player, pause: true);
        // Three times as long as the balloon lasts. It would be gone if its time went on during
        // the pause.
        Wait(seconds: 3f);
        string[] balloonsInPause = ShownBalloons;
        GameManager.Instance.SetPause(ePauseReason.Player, pause: false);
        Wait(seconds: 0.9f);
        string[] balloonsAfterPause = ShownBalloons;
        // 0.9 + 0.2 = 1.1 seconds have now passed outside the pause, just more than the balloon's
        // one second.
        Wait(seconds: 0.2f);

        Assert.Equal(["Hello!"], balloonsInPause);
        Assert.Equal(["Hello!"], balloonsAfterPause);
        Assert.Empty(ShownBalloons);
    }

    static string[] ShownBalloons => [.. UIManager.Instance.BalloonContainer.GetComponentsInChildren<Balloon>().Select(balloon => balloon.Read())];

    /// <summary>Starts a battle.</summary>
    /// <returns>One of the player's heroes.</returns>
    static Unit StartStage()
    {
        GameManager.Instance.StartStage(createAllUnit: true);
        // Gives the battle time to begin, since the list of allies must have an entry for the next
        // line.
        Wait(seconds: 1f);
        return UnitManager.Instance.GetAllyList()[0];
    }

    /// <summary>The text about something that the player Mina has achieved.</summary>
    static string GetText(EventInfoClass news)
    {
        // Replaces any name in the event, so that all the tests can expect the same beginning.
        news.userNickName = "Mina";
        return EventTexts.GetText(news)!;
    }

    /// <summary>Lets the server send news. Number 7 says that player 7 has cleared stage 7.</summary>
    static void ReceiveNews(params int[] numbers)
    {
        // The number serves as the event's number, by which repeated news are recognized, as the
        // user number, by which the player's own are, and as the stage. The name contains no
        // digit, because ReadNewsLine would add it to the stage.
        EventInfoClass[] news = [.. numbers.Select(number =>
            new EventInfoClass { eventNo = number, userNo = number, userNickName = "[b]", eventType = eEventType.StageClear, eventValue = number })];
        EventManager.Instance.OnResult(eServerAPIType.GetEventList, eServerResult.OK, new EventDataClass { eventInfoList = news });
    }

    /// <summary>The stages that the line with news names within some time, in their order.</summary>
    static List<string> ReadNewsLine(float seconds)
    {
        const float interval = 0.5f;
        Toast.Instance.HideNewsLine();    // the line is built at its first use
        Label line = CanvasLayer.Get(eCanvasLayer.Hints).FindChild("events")!.GetComponentsInChildren<Label>().Single();
        List<string> stages = [];
        // What the line shows at the start doesn't count, so news left over from an earlier
        // reading aren't reported again.
        string previousText = line.Text;
        for (float elapsed = 0f; elapsed < seconds; elapsed += interval)
        {
            // The line is looked at twice a second. A text that came and went in between would be
            // missed, and the same text twice in a row counts once.
            Wait(interval);
            if (line.Text == previousText)
                continue;
            previousText = line.Text;
            // Only the digits are kept, so a separator is lost: 1,200 would give "1200".
            stages.Add(string.Concat(line.Text.Where(char.IsDigit)));
        }
        return stages;
    }
}
