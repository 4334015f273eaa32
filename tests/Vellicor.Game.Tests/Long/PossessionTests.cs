using Vellicor.Testing;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game.Tests;

/// <summary>
/// The server is slow and loses answers, finds are dismantled by themselves, and the game ends at any moment. A book beside it says what the player
/// must have: each deed has come to pass as a whole, or not at all.
/// </summary>
public class PossessionTests
{
    const int MostDeeds = 3, RowsForWeeks = 40;
    const float LongestPause = 6f;

    /// <summary>Seconds in which everything has arrived that is still to come.</summary>
    const float TimeToArrive = 70f;

    static MessageBoxManager Windows => MessageBoxManager.Instance;

    [Fact]
    public void Nothing_is_lost_and_nothing_comes_twice() => Live(seed: 5, lives: 8);

    [Theory, Trait("Length", "Long")]
    [InlineData(1, 300)]
    [InlineData(2, 300)]
    public void Nothing_is_lost_and_nothing_comes_twice_in_weeks(int seed, int lives) => Live(seed, lives);

    static void Live(int seed, int lives)
    {
        const int livesInDay = 6;
        var chance = new Random(seed);
        int done = 0;
        Headless play = Begin();
        try
        {
            HashSet<PlayerPossessions> possible = [Read(play)];
            for (int life = 1; life <= lives; life++)
            {
                List<string> deeds = [];
                IWeb server = play.World.GetService<IWeb>();
                play.World.SetService<IWeb>(new SlowServer(play.World, server, chance));
                FullPurse.Give(play);
                for (int i = chance.Next(MostDeeds) + 1; i > 0; i--)
                {
                    play.StepUntil(() => !LoadingManager.Instance.Object.ActiveSelf, seconds: 300f);
                    Windows.CloseAll();
                    var (name, act, write) = PlayerPossessions.Actions[chance.Next(PlayerPossessions.Actions.Length)];
                    act();
                    deeds.Add(name);
                    possible = [.. possible, .. possible.Select(write).OfType<PlayerPossessions>()];
                    play.Step((float)chance.NextDouble() * LongestPause);
                }
                if (chance.Next(3) == 0)
                {
                    play.World.SetService(server);
                    play.CloseWindow();
                }
                play = play.StartAgain(hoursLater: 0f);
                PlayerPossessions now = Arrive(play);
                Assert.True(possible.Contains(now), $"Life {life}, {string.Join(", ", deeds)}:\n{now}\nis none of\n{string.Join('\n', possible)}");
                done += possible.Count > 1 && now != possible.First() ? 1 : 0;
                possible = [now];
                if (life % livesInDay != 0)
                    continue;
                // The day ends as it should.
                PlayerPossessions evening = TakeMails(play);
                play.CloseWindow();
                play = play.StartAgain(hoursLater: 24f);
                now = Arrive(play);
                Assert.Equal(evening.StartNewDay(Util.GetNowDay()), now);
                possible = [now];
            }
        }
        finally
        {
            play.Dispose();
        }
        Assert.InRange(done, lives / 2, lives);
    }

    /// <summary>Somebody with a full purse and some treasures, who wants all else to be dismantled.</summary>
    static Headless Begin()
    {
        Headless play = Veteran.Start(stage: 300, strength: 100);
        DataManager.SaveItemSellOption([true, true, true, true, true, false]);
        DataManager.SaveItemSellSimpleQualityOption([true, true, true, false]);
        BuffManager.Instance.AddBuff(eBuffMenuType.AutoExtract, 365 * 86_400, is3xSpeed: false);
        for (int i = 0; i < 3; i++)
            InventoryManager.Instance.AddItem(ItemData.Instance.GetItem(eItemID.Sword, eItemQuality.S)!, 1);
        DataManager.Instance.UpdateAsset(eAssetType.Jewel, 1_000_000);
        DataManager.Instance.UpdateAsset(eAssetType.HonorPoint, 10_000);
        for (int i = 0; i < RowsForWeeks; i++)
            DataManager.Instance.userData.IncreaseInventoryRowCount();    // or else mails would wait for ever
        play.Step(TimeToArrive);
        TakeMails(play);
        DataManager.Instance.SaveNow();
        play.Step(1f);
        return play;
    }

    static PlayerPossessions Arrive(Headless play)
    {
        play.TouchToStart();
        play.Step(2f);
        Windows.CloseAll();    // the day's gift is asked for after the time away
        play.Step(TimeToArrive);
        return Read(play);
    }

    static PlayerPossessions TakeMails(Headless play)
    {
        Windows.CloseAll();
        foreach (ItemInfo junk in InventoryManager.Instance.GetItemDataList().FindAll(PlayerPossessions.IsJunk))
            InventoryManager.Instance.RemoveItem(junk);
        Windows.Show(null, Kind.MailBox);
        play.Step(1f);
        Windows.GetCurrentMessageBoxObject()!.GetRequiredComponent<MailBox>().OnClick_GetAll();
        Windows.CloseAll();
        return Read(play);
    }

    static PlayerPossessions Read(Headless play) => PlayerPossessions.Read(FullPurse.CountReal(play));
}
