/*
 * Plays one simulated player through a month of short daily visits and checks that the party keeps
 * growing. One loop drives the player: time away, on some days a new beginning, a visit, then a
 * log line and a check of the mail box. Stage and power are noted once a week and compared after
 * the loop. The helpers read the running game through its global managers, so they need a living
 * player.
 */
using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game.Tests;

/// <summary>A career that goes on and on: no wall, nothing that overflows. A line for each day says how it went.</summary>
public class CareerTests
{
    const int Days = 30, English = 2, MostMails = 40, StageOfMonth = 600;

    [Fact, Trait("Length", "Long")]
    public void Whoever_comes_for_some_minutes_a_day_gets_ahead_every_week()
    {
        const float firstVisit = 15f, visit = 7f;
        using var player = new Regular(seed: 3) { Errands = new Adept().DoErrands };
        player.Play(firstVisit);
        Assert.True(MissionManager.Instance.CompletedAllMission(), "The first quarter of an hour doesn't lead through the beginner's missions.");
        List<(int Stage, long Power)> weeks = [];
        for (int day = 1; day <= Days; day++)
        {
            // True on day 15 alone, so the second half of the month runs in the other language.
            if (day == Days / 2)
                GameOption.SetOptionValue(eOptionType.GameLanguage, English);
            // Absence and visit add up to 24 hours: 7 minutes of play leave about 23.88 hours
            // away.
            player.StayAway(hours: 24f - visit / 60f);
            if (day % 8 == 0)
                player.BeginAnew();    // whether the party is stuck or not
            player.Play(visit);
            // Written before the checks, so that the log also shows the day on which one fails.
            Write(day, player);
            Assert.InRange(Player.mailData.mailList.Count, 0, MostMails);
            // Days 7, 14, 21 and 28 give four entries; days 29 and 30 enter no weekly comparison.
            if (day % 7 == 0)
                weeks.Add((Player.GetClearedRealMaxStageLevel(eStageMode.Forest), Power));
        }
        // Pairs each week with the next, which makes three pairs. Power of 1000 must grow beyond
        // 1050, while the stage may stay equal.
        Assert.All(weeks.Zip(weeks.Skip(1)), week => Assert.True(week.Second.Power > week.First.Power * 1.05f && week.Second.Stage >= week.First.Stage, $"{week.First} leads only to {week.Second}."));
        Assert.InRange(weeks[^1].Stage, StageOfMonth, int.MaxValue);
        Assert.InRange(player.Rebirths, 3, Days);
    }

    /// <summary>
    /// Looked up at each use, so no reference to earlier user data is kept.
    /// </summary>
    static UserData Player => DataManager.Instance.userData;
    static List<UserCharacterInfo> Party => Player.userCharacterData.GetAllocatedCharacterList(-1);
    static long Power => Party.Sum(hero => hero.GetTotalBattlePower(eUserInfoType.Normal));

    static void Write(int day, Regular player)
    {
        string assets = string.Join(", ", new[] { Gold, Silver, Jewel, RebirthPoint, HonorPoint }.Select(asset => $"{asset} {DataManager.Instance.GetAssetAmount(asset).ToAbbFormat()}"));
        // OfType drops empty slots, which would otherwise break the grouping. Two items of one
        // quality at levels 3 and 4 count as 2 with +3.5.
        string gear = string.Join(", ", Party.SelectMany(hero => hero.GetCharacterItemList().OfType<ItemInfo>())
            .GroupBy(item => item.itemQuality).OrderBy(items => items.Key).Select(items => $"{items.Count()} {items.Key} +{items.Average(item => item.reinforceLevel):0.#}"));
        int marks = World.Current.Root.GetBelow<Badge>().Count(badge => badge.Object.IsActive);
        TestContext.Current.TestOutputHelper?.WriteLine(
            $"Day {day}: stage {Player.GetClearedRealMaxStageLevel(eStageMode.Forest)}, reborn {player.Rebirths}, power {Power.ToAbbFormat()} x{Player.GetLevelUpPower()}, {assets}; "
            + $"gear {gear}; bag {InventoryManager.Instance.GetItemCount()}/{InventoryManager.Instance.GetAllSlotCount()}, {Player.mailData.mailList.Count} mails, {marks} marks");
    }
}
