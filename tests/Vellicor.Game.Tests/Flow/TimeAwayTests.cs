using Vellicor.Testing;

namespace Vellicor.Game.Tests;

public class TimeAwayTests
{
    /// <summary>The first stage pays 23, the fourth 43.</summary>
    [Theory]
    //          total  double  triple  gold   best  jump
    [InlineData(0,     0,      0,      0,     200,  0,  100)]
    [InlineData(600,   0,      0,      0,     200,  0,  100 + 20 * 23)]
    [InlineData(600,   600,    0,      0,     200,  0,  100 + 30 * 23)]
    [InlineData(600,   0,      600,    600,   200,  0,  100 + 60 * 2 * 23)]
    [InlineData(600,   200,    200,    0,     200,  0,  100 + (20 + 10 + 7) * 23)]
    [InlineData(90,    0,      0,      0,     7,    3,  100 + 23 + 43 + 23)]
    public void Gold_follows_the_speed_at_which_stages_were_cleared(long total, long atDouble, long atTriple, long withGold, int best, int jump, long gold)
    {
        using Headless game = Headless.NewPlayer(seed: 1);
        Assert.Equal(gold, new TimeAway(total, atDouble, atTriple, withGold).GetGold(best, jump));
    }

    /// <summary>Seconds before the return at which the boosters ended; below 0 they still run.</summary>
    [Theory]
    //          2x      3x     gold   seconds with each
    [InlineData(400,    700,   -100,  300, 300, 1_000)]
    [InlineData(1_000,  -100,  999,   0,   1_000, 1)]
    [InlineData(-3_600, 1_500, 0,     1_000, 0, 1_000)]
    public void A_booster_counts_until_it_ends(int end2x, int end3x, int endGold, long atDouble, long atTriple, long withGold)
    {
        using Headless game = Headless.NewPlayer(seed: 1);
        UserData player = DataManager.Instance.userData;
        UserSaveData save = player.userSaveData;
        (save.lastSaveTime, save.finishSpeedTime) = (Util.GetAddTime(-1_000), Util.GetAddTime(-end2x));
        (save.finish3xSpeedTime, save.finishGoldBuffTime) = (Util.GetAddTime(-end3x), Util.GetAddTime(-endGold));
        var loaded = new SaveData();
        loaded.ToJson();
        player.OnResult(eServerAPIType.LoadUserData, eServerResult.OK, loaded);
        Assert.Equal(new TimeAway(1_000, atDouble, atTriple, withGold), TimeAway.SinceLastSave(player));
    }

    /// <summary>Six days count, the first ones: the boosters ran then.</summary>
    [Theory]
    [InlineData(5, 5)]
    [InlineData(6, 6)]
    [InlineData(30, 6)]
    public void Nobody_gets_less_for_a_longer_time_away(int days, int counted)
    {
        using Headless game = Headless.NewPlayer(seed: 1);
        TimeAway away = TimeAway.MeasureSince(Util.GetAddDayTime(-days), Util.GetAddDayTime(2 - days), "", Util.GetAddDayTime(9 - days));
        Assert.Equal(new TimeAway(counted * Util.DaySeconds, 2 * Util.DaySeconds, 0, counted * Util.DaySeconds), away);
    }

    /// <summary>The machine woke by itself now and then. Ten hours bring the most rebirth points that there are, and 11 minutes none.</summary>
    [Theory]
    [InlineData(2)]
    [InlineData(54)]
    public void A_night_in_parts_pays_what_a_night_pays(int parts)
    {
        using Headless game = Headless.NewPlayer(seed: 1);
        UserData player = DataManager.Instance.userData;
        player.SetClearedRealMaxStageLevel(eStageMode.Forest, 300);
        (player.questData.questList[8].isOpen, player.questData.questList[8].isAuto) = (true, true);
        Assert.Equal(Gain(1), Gain(parts));

        long[] Gain(int parts)
        {
            const int night = 54 * 660;
            player.mailData.mailList.Clear();
            player.userStorageData.GetItemList().Clear();
            AwayReward? reward = null;
            for (int i = 0; i < parts; i++)
                reward = AwayReward.Grant(new TimeAway(night / parts, 0, night / parts, night / parts), reward);
            return
            [
                .. AwayReward.Assets.Select(asset => player.mailData.mailList.SelectMany(mail => mail.assetList).Where(gain => gain.assetType == asset).Sum(gain => gain.amount)),
                player.userStorageData.GetItemList().Sum(item => item.count),
            ];
        }
    }

    /// <summary>Wood, flowers and ore fill more than the places that are left.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    [InlineData(14)]
    public void A_star_marks_what_is_in_the_storage_and_the_rest_is_in_the_mail_box(int free)
    {
        using var game = new ShellPlay();
        StorageManager storage = StorageManager.Instance;
        while (storage.GetEmptySlotCount() > free)
            storage.AddNewItem(ItemData.Instance.GetItem(eItemID.PortionDefence)!);
        int potions = storage.GetItemCount(eItemID.PortionDefence);
        ShellPlay.Windows.Show(null, eMessageBoxType.AutoBattleResult, AwayReward.Grant(new TimeAway(TimeAway.MaxSeconds, 0, 0, 0)));
        SceneObject window = ShellPlay.Windows.GetCurrentMessageBoxObject()!;
        var shown = window.GetComponentsInChildren<ItemCell>().Select(cell => cell.Object.GetComponentsInChildren<Label>().Select(label => label.Text).ToArray())
            .ToLookup(texts => texts.Contains("*"), texts => texts.Sum(text => int.TryParse(text, out int count) ? count : 0));
        Assert.Equal(storage.GetItemDataList().Sum(item => item.count) - potions, shown[true].Sum());
        Assert.Equal(DataManager.Instance.userData.mailData.mailList.SelectMany(mail => mail.assetList)
            .Where(asset => asset.assetType == eAssetType.Item).Sum(asset => asset.amount), shown[false].Sum());
        Assert.Equal(free > 0, window.GetComponentsInChildren<Label>().Any(label => label.Text.Contains(Locale.Text("* 창고에 보관"), StringComparison.Ordinal)));
    }

    /// <summary>Those who have come far clear faster, and nobody goes beyond what was cleared before.</summary>
    [Theory]
    [InlineData(eStageMode.Forest,      99,   50,   60,  3,   3)]
    [InlineData(eStageMode.Forest,      100,  50,   60,  4,   4)]
    [InlineData(eStageMode.Forest,      100,  98,   60,  4,   2)]
    [InlineData(eStageMode.Forest,      5000, 100,  600, 300, 300)]
    [InlineData(eStageMode.Forest,      5000, 100,  1,   1,   1)]
    [InlineData(eStageMode.IceKingdom,  5000, 100,  600, 300, 300)]
    [InlineData(eStageMode.Hellfire,    5000, 100,  600, 300, 300)]
    public void Minutes_away_are_worth_stages(eStageMode ladder, int best, int reached, int minutes, int stages, int real)
    {
        using Headless game = Headless.NewPlayer(seed: 1);
        GameManager.Instance.SetCurrentStageMode(ladder, needToChangeBG: false);
        UserData player = DataManager.Instance.userData;
        player.SetClearedStageLevel(best);
        player.ResetMaxStageLevel();
        player.SetClearedStageLevel(reached);
        player.userSaveData.lastSaveTime = Util.GetAddTime(-60 * minutes);
        Assert.Equal((stages, real), (TimeAway.GetIncreaseStageForAutoBattle(real: false), TimeAway.GetIncreaseStageForAutoBattle(real: true)));
    }

    [Theory]
    [InlineData(1_199,  0)]
    [InlineData(1_200,  39)]
    [InlineData(12_000, 390)]
    [InlineData(13_200, 399)]
    public void Rebirth_points_come_in_tenths_of_what_a_rebirth_gives(long total, long points) =>
        Assert.Equal(points, new TimeAway(total, 0, 0, 0).GetRebirthPoint(max: 399));
}
