/*
 * Measures the median frame time of two heavy scenes, a scrolling chat and then a raid, and prints
 * each against the time of a frame at 60 frames a second. Both scenes are built from local data
 * put straight into the game's managers, and the hero and raid values set here are not restored
 * afterwards.
 */
using Roveru77;
using Vellicor.Game;
using Vellicor.Protocol;

namespace Vellicor.Desktop;

/// <summary>Measures the fullest pictures that the running game can show: a long talk, and a raid with everybody who may come along.</summary>
static class FullScreenBenchmark
{
    const int Lines = 100, Frames = 300, HeroLevel = 3000, RaidLevel = 5;
    const double FrameTime = 1000.0 / 60.0;

    public static void Run(ProgramWindow window)
    {
        MessageBoxManager.Instance.CloseAll();
        MeasureChat(window);
        MeasureRaid(window);
    }

    static void MeasureChat(ProgramWindow window)
    {
        // Numbers rise from int.MaxValue - 99 to int.MaxValue, the highest possible without
        // overflow. Messages repeat their sentence one to five times, so line heights can differ.
        ChatInfo Line(int number) => new()
        {
            chatNo = int.MaxValue - Lines + number, userNo = number % 7, userNickname = $"Hero {number}", mainServer = DataManager.GetMainServer(), ranking = number, portraitIndex = 1 + number % 20,
            date = Util.Now(), message = string.Concat(Enumerable.Repeat($"Two shields in front, and patience {number}. ", 1 + number % 5)),
        };
        ChatManager chat = ChatManager.Instance;
        // Hands the lines to the channel as if a server had answered the request.
        NormalChatManager.Instance.GetChannel(chat.GetActiveLanguage())
            .OnResult(eServerAPIType.RequestChatList, eServerResult.OK, new ChatListClass { chatList = [.. Enumerable.Range(1, Lines).Select(Line)] });
        chat.SetShow(show: true, (int)eChatType.Normal);
        ScrollPanel list = MainMenu.Instance.Cover.GetBelow<ScrollPanel>().First();
        // One unmeasured frame runs first, so the opening of the chat doesn't count.
        window.RunFree(1);
        // Each frame moves the list by a 300th of its range, so every measured frame has a new
        // offset.
        double[] frames = [.. Enumerable.Range(0, Frames).Select(frame =>
        {
            list.MoveTo(list.MostOffset * frame / Frames);
            return Measure.FrameTime(window);
        })];
        Measure.Print($"A frame of a chat with {Lines} lines that scroll takes", Measure.Median(frames), "milliseconds", most: FrameTime);
        MainMenu.Instance.ShowCurrentMenu();
    }

    static void MeasureRaid(ProgramWindow window)
    {
        const int heroes = RaidBattleSelectHero.RAID_BATTLE_MAXIMUM_HERO_COUNT;
        UserData player = DataManager.Instance.userData;
        List<UserCharacterInfo> party = [.. player.userCharacterData.GetCharacterList().Take(heroes)];
        foreach (UserCharacterInfo hero in party)
            (hero.purchased, hero.level) = (true, HeroLevel);
        Raid raid = Raid.Instance;
        (raid.dungeon, raid.level) = (player.dungeonData.GetRaidList()[0], RaidLevel);
        raid.SetHeroList(party);
        raid.DoStartRaid();
        // Frames run unmeasured until the raid is ready, which keeps its start out of the result.
        window.RunUntil(raid.IsReadyToBattle);
        Measure.Print($"A frame of a raid with {heroes} heroes takes", Measure.Median(Measure.Fighting(Frames, () => Measure.FrameTime(window))), "milliseconds", most: FrameTime);
    }
}
