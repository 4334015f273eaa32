using static Vellicor.Protocol.eStageMode;

namespace Vellicor.Game.Tests.Battle;

public class StageRewardTests
{
    [Theory]
    [InlineData(100, 99, 419)]
    [InlineData(100, 100, 91)]
    [InlineData(1, 1, 23)]
    public void The_first_victory_pays_more(int stage, int cleared, long gold)
    {
        using var field = new Field(stage: stage);
        DataManager.Instance.userData.SetClearedRealMaxStageLevel(Forest, cleared);
        Assert.Equal(gold, field.Game.GetGoldDropAmount());
        long before = DataManager.Instance.GetAssetAmount(eAssetType.Gold);
        field.Game.DoRewardGold();
        Assert.InRange(DataManager.Instance.GetAssetAmount(eAssetType.Gold) - before, gold, 2 * gold);
    }

    /// <summary>A day brings 5 to 9, and only far up the ladder.</summary>
    [Theory]
    [InlineData(4999, 0, 0)]
    [InlineData(5000, 5, 9)]
    public void Rare_materials_drop_a_few_times_a_day(int cleared, int least, int most)
    {
        using var field = new Field(stage: 1);
        DataManager.Instance.userData.SetClearedRealMaxStageLevel(Forest, cleared);
        Assert.InRange(Found(), least, most);
        Assert.Equal(0, Found());
        DataManager.Instance.userData.userSaveData.no++;    // another account on this machine
        Assert.InRange(Found(), least, most);
        TimeManager.serverTime += TimeSpan.FromDays(1);
        Assert.InRange(Found(), least, most);

        int Found()
        {
            int before = Count();
            for (int i = 0; i < 20; i++)
            {
                field.Chance.QueueValues(0f);
                field.Game.DoRewardItem();
            }
            field.Chance.QueueValues();
            return Count() - before;
        }

        static int Count() => InventoryManager.Instance.GetItemDataList()
            .Where(item => item.itemID is eItemID.DemonCrystal or eItemID.DarkStone or eItemID.AncientParchment).Sum(item => item.count);
    }

    /// <summary>Boots that skip ten stages, and a party that has cleared 52, wins or loses as it shall.</summary>
    [Theory]
    [InlineData(52, 0, new[] { 53, 54 })]                     // beyond the best stage of all nothing is skipped
    [InlineData(100, 1, new[] { 47, 58 })]
    [InlineData(100, 5, new[] { 47, 48, 49, 50, 51, 62 })]    // it is stuck, and walks to where it has lost
    public void A_party_jumps_as_far_as_it_has_been_until_it_is_stuck(int best, int defeats, int[] stages)
    {
        using var field = new Field(stage: 50);
        UserData player = DataManager.Instance.userData;
        player.SetClearedMaxStageLevel(Forest, 52);
        player.SetClearedRealMaxStageLevel(Forest, best);
        UserArtifactInfo jump = player.userArtifactData.GetUnPurchasedArtifactList().First(artifact => artifact.GetAbility() == eArtifactAbilityType.StageJump);
        (jump.purchased, jump.allocated, jump.level) = (true, true, 10);
        List<int> seen = [];
        Field.Party(level: 0, count: 0);
        for (int i = 0; i < defeats; i++)
        {
            field.Game.RestartStage();
            seen = [Next()];
        }
        Field.Party(level: 1000);
        field.Game.StartStage(createAllUnit: true);
        while (seen.Count < stages.Length)
            seen.Add(Next());
        Assert.Equal(stages, seen);

        int Next()
        {
            int stage = field.Game.GetCurrentStage();
            field.Play.StepUntil(() => field.Game.GetCurrentStage() != stage, seconds: 120f);
            return field.Game.GetCurrentStage();
        }
    }

    /// <summary>It comes by the same stage again, stronger, and has lost nothing there.</summary>
    [Fact]
    public void A_rebirth_forgets_where_the_party_was_stuck()
    {
        using var field = new Field(stage: 50);
        Field.Party(level: 0, count: 0);
        field.Game.RestartStage();
        field.Play.StepUntil(() => field.Game.IsStuck, seconds: 120f);
        field.Game.SetCurrentStageMode(Forest, needToChangeBG: false);
        field.Game.RestartStage();
        Assert.False(field.Game.IsStuck);
    }

    /// <summary>A game that runs alone with a full bag must not pile up mails, each of which every save carries. Boosters may wait there for their day, and ore for the storage.</summary>
    [Fact]
    public void With_a_full_bag_thirty_mails_bring_what_is_found()
    {
        using var field = new Field(stage: 100);
        Field.Party(level: 900);
        for (int i = 0; i < 20; i++)
        {
            Util.SendMail("선물", Reward.Asset(eAssetType.Speed, 1));
            Util.SendMail(MailInfo.WithoutRoom, Reward.Item(eItemID.Ore1, eItemQuality.C));
        }
        ItemInfo sword = ItemData.Instance.GetItem(eItemID.Sword, eItemQuality.C)!, own = ItemData.Instance.GetItem(eItemID.Sword)!;
        own.itemLock = true;
        DataManager.Instance.userData.userCharacterData.GetCharacterList().ForEach(hero => Array.Fill(hero.GetCharacterItemList(), own));    // nobody lacks anything
        while (InventoryManager.Instance.AddNewItem(sword.ShallowCopy(needToReset: false))) { }
        field.Game.StartStage(createAllUnit: true);
        field.Play.Step(7200f);
        Assert.Equal(40 + 30, DataManager.Instance.userData.mailData.mailList.Count);
    }

    /// <summary>A night without the automatic dismantling has left nothing but swords. The party wears nothing yet.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Gear_that_nobody_needs_takes_no_place_from_what_a_hero_lacks(bool isDismantling)
    {
        using var field = new Field(stage: 10);
        Field.Party(level: 100);
        ItemInfo sword = ItemData.Instance.GetItem(eItemID.Sword, eItemQuality.C)!;
        while (InventoryManager.Instance.AddNewItem(sword.ShallowCopy(needToReset: false))) { }
        for (int i = 0; i < 30 * MailInfo.MaxGoods; i++)
            InventoryManager.Instance.AddItem(sword, 1);
        if (isDismantling)
            BuffManager.Instance.AddBuff(eBuffMenuType.AutoExtract, 7200, is3xSpeed: false);
        field.Game.StartStage(createAllUnit: true);
        field.Play.Step(1800f);
        Assert.Contains(DataManager.Instance.userData.mailData.mailList, mail => mail.assetList.Exists(goods => goods.ToItem().IsArmor()));
    }

    /// <summary>The options say what the booster shall take apart, and there is none.</summary>
    [Fact]
    public void Without_its_booster_nothing_that_is_found_is_dismantled()
    {
        using var field = new Field(stage: 100);
        Field.Party(level: 900);
        DataManager.SaveItemSellOption([true, true, true, true, true, true]);
        DataManager.SaveItemSellSimpleQualityOption([true, true, true, true]);
        field.Game.StartStage(createAllUnit: true);
        field.Play.Step(3600f);
        Assert.Contains(InventoryManager.Instance.GetItemDataList(), item => item.IsWeapon() || item.IsArmor());
    }

    /// <summary>It rings as it springs up and on its way, however much falls.</summary>
    [Theory]
    [InlineData(eAssetType.Silver, 2)]
    [InlineData(eAssetType.Gold, 0)]
    public void Only_silver_is_heard_on_its_way_to_the_counter(eAssetType asset, int sounds)
    {
        using var field = new Field();
        var ears = new SoundTests.Ears();
        field.Play.World.SetService<ISounds>(ears);
        SoundManager.Instance.Init();
        UIManager.Instance.Init();
        field.Game.InitBG();
        MainMenu.Instance.ShowMenu(eMainManu.Hero, reload: false);
        field.Play.Step(0.1f);
        ears.Heard.Clear();
        for (int fallen = 0; fallen < 5; fallen++)
            GettingAssetEffect.ShowOnCanvas(new(360f, 400f), asset);
        field.Play.Step(2f);
        Assert.Equal(sounds, ears.Heard.Count(sound => sound.Name == "gold"));
    }

    /// <summary>A party that isn't strong enough falls back and returns all night.</summary>
    [Fact]
    public void A_tenth_stage_is_greeted_only_once_in_a_row()
    {
        using var field = new Field(stage: 9);
        var ears = new SoundTests.Ears();
        field.Play.World.SetService<ISounds>(ears);
        SoundManager.Instance.Init();
        UIManager.Instance.Init();
        field.Game.InitBG();
        DataManager.Instance.userData.SetFinishedShowPrologue();
        var greeted = new List<int>();
        foreach (int stage in (ReadOnlySpan<int>)[9, 10, 6, 10, 11, 20])
        {
            ears.Heard.Clear();
            field.Game.SetCurrentStage(stage);
            UIManager.Instance.stage.Text = $"STAGE {stage}";
            field.Play.Step(0.5f);
            if (ears.Heard.Exists(sound => sound.Name == "fanfare-short"))
                greeted.Add(stage);
        }
        Assert.Equal([10, 20], greeted);
    }
}
