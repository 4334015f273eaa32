using static Vellicor.Protocol.eStageMode;

namespace Vellicor.Game.Tests.Battle;

/// <summary>What the stage ladder pays, and what happens to the items that are found there.</summary>
public class StageRewardTests
{
    /// <summary>The first victory in a stage pays more gold than later ones.</summary>
    [Theory]
    //          stage cleared gold
    [InlineData(100,  99,     419)]
    [InlineData(100,  100,    91)]
    [InlineData(1,    1,      23)]
    public void The_first_victory_in_a_stage_pays_more(int stage, int clearedStage, long gold)
    {
        using var field = new Field(stage: stage);
        DataManager.Instance.userData.SetHighestStageEver(Forest, clearedStage);
        Assert.Equal(gold, field.Game.GetGoldForVictory());
        long goldBefore = CountOwned(eAssetType.Gold);
        field.Game.GiveGoldForVictory();
        Assert.Equal(goldBefore + gold, CountOwned(eAssetType.Gold));
    }

    /// <summary>The present stage also decides how much gold other players leave as a gift on the map.</summary>
    [Theory]
    [InlineData(1, 0, 13)]
    [InlineData(100, 3, 3 * 83)]
    public void A_gift_of_another_player_grows_with_the_stage(int stage, int stagesPerGift, long expectedGold)
    {
        using var field = new Field(stage: stage);
        Assert.Equal(expectedGold, field.Game.GetBaseGoldOfGift(stagesPerGift));
    }

    [Theory]
    [InlineData(Forest, 100_000, 0.0001f)]
    [InlineData(IceKingdom, 100_000, 0.0002f)]
    [InlineData(Hellfire, 100_000, 0.0004f)]
    [InlineData(Hellfire, 1_000_000, 0.0005f)]
    public void The_chance_for_a_rare_material_grows_with_the_stage_up_to_a_limit(eStageMode ladder, int stage, float expectedChance)
    {
        using var field = new Field(stage: 1);
        DataManager.Instance.userData.SetHighestStageEver(Forest, 5000);
        field.Game.ChangeLadder(ladder, slidesToNewBackground: false);
        field.Game.SetCurrentStage(stage);
        Assert.Equal((true, false), (FindsMaterial(expectedChance * 0.98f), FindsMaterial(expectedChance * 1.02f)));

        bool FindsMaterial(float luck)
        {
            int countBefore = InventoryManager.Instance.GetItems().Sum(item => item.count);
            field.Random.QueueValues(luck);
            field.Game.GiveMaterialByChance();
            field.Random.QueueValues();
            return InventoryManager.Instance.GetItems().Sum(item => item.count) > countBefore;
        }
    }

    /// <summary>The limit of 5 to 9 a day holds for each account on this machine.</summary>
    [Theory]
    [InlineData(4999, 0, 0)]
    [InlineData(5000, 5, 9)]
    public void Rare_materials_are_found_a_few_times_a_day_from_stage_5000_on(int clearedStage, int minCount, int maxCount)
    {
        using var field = new Field(stage: 1);
        DataManager.Instance.userData.SetHighestStageEver(Forest, clearedStage);
        Assert.InRange(FindMaterials(), minCount, maxCount);
        Assert.Equal(0, FindMaterials());
        DataManager.Instance.userData.userSaveData.no++;    // another account
        Assert.InRange(FindMaterials(), minCount, maxCount);
        SkipTime(days: 1);
        Assert.InRange(FindMaterials(), minCount, maxCount);

        // Rewards a stage twenty times with the best luck, and returns the number of rare materials.
        int FindMaterials()
        {
            int countBefore = CountMaterials();
            for (int i = 0; i < 20; i++)
            {
                field.Random.QueueValues(0f);
                field.Game.GiveMaterialByChance();
            }
            field.Random.QueueValues();
            return CountMaterials() - countBefore;
        }

        static int CountMaterials() => InventoryManager.Instance.GetItems()
            .Where(item => item.itemID is eItemID.DemonCrystal or eItemID.DarkStone or eItemID.AncientParchment).Sum(item => item.count);
    }

    /// <summary>
    /// The party has cleared 52 stages and has boots that skip ten stages. It starts at stage 50. Before its victories it loses some battles, because there
    /// are no heroes.
    /// </summary>
    [Theory]
    //          best stage ever  defeats  stages after the last defeat
    [InlineData(52,              0,       new[] { 53, 54 })]                     // beyond the best stage ever, none is skipped
    [InlineData(100,             1,       new[] { 47, 58 })]
    [InlineData(100,             5,       new[] { 47, 48, 49, 50, 51, 62 })]     // a party that is stuck skips none until it has passed the stage of its defeats
    public void A_party_skips_stages_that_it_has_cleared_before_unless_it_is_stuck(int bestStage, int defeats, int[] expectedStages)
    {
        using var field = new Field(stage: 50);
        UserData player = DataManager.Instance.userData;
        player.SetHighestStageSinceRebirth(Forest, 52);
        player.SetHighestStageEver(Forest, bestStage);
        UserArtifactInfo boots = player.userArtifactData.GetArtifact(eArtifactType.StageJump);
        boots.purchased = true;
        boots.allocated = true;
        boots.level = 10;

        List<int> stages = [];
        Field.SetParty(level: 0, count: 0);
        for (int i = 0; i < defeats; i++)
        {
            field.Game.RestartStage();
            stages = [PlayToNextStage()];
        }
        Field.SetParty(level: 1000);
        field.Game.StartStage(createAllUnit: true);
        while (stages.Count < expectedStages.Length)
            stages.Add(PlayToNextStage());
        Assert.Equal(expectedStages, stages);

        int PlayToNextStage()
        {
            int stage = field.Game.GetCurrentStage();
            field.Play.StepUntil(() => field.Game.GetCurrentStage() != stage, seconds: 120f);
            return field.Game.GetCurrentStage();
        }
    }

    /// <summary>After a rebirth, the party comes to the same stage again, but it is stronger.</summary>
    [Fact]
    public void A_rebirth_forgets_where_the_party_was_stuck()
    {
        using var field = new Field(stage: 50);
        Field.SetParty(level: 0, count: 0);
        field.Game.RestartStage();
        field.Play.StepUntil(() => field.Game.IsStuck, seconds: 120f);
        field.Game.ChangeLadder(Forest, slidesToNewBackground: false);
        field.Game.RestartStage();
        Assert.False(field.Game.IsStuck);
    }

    /// <summary>
    /// A game that runs alone with a full bag must not collect mails without end, because every save contains them. The limit counts only mails with items for
    /// the bag: the forty others are presents, and ore for the storage.
    /// </summary>
    [Fact]
    public void With_a_full_bag_found_items_are_sent_by_thirty_mails_at_most()
    {
        using var field = new Field(stage: 100);
        Field.SetParty(level: 900);
        for (int i = 0; i < 20; i++)
        {
            Util.SendMail("선물", Reward.Asset(eAssetType.Speed, 1));
            Util.SendMail(MailInfo.NoRoomTitle, Reward.Item(eItemID.Ore1, eItemQuality.C));
        }
        ItemInfo sword = ItemData.Instance.GetItem(eItemID.Sword, eItemQuality.C)!;
        EquipEveryHero(ItemData.Instance.GetItem(eItemID.Sword)!);
        FillBag(sword);
        field.Game.StartStage(createAllUnit: true);
        field.Play.Step(7200f);
        Assert.Equal(40 + 30, DataManager.Instance.userData.mailData.mailList.Count);
    }

    /// <summary>The bag and the mails are full of swords, but no hero has any armour yet.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Gear_that_a_hero_lacks_is_still_sent_when_thirty_mails_wait(bool isDismantling)
    {
        using var field = new Field(stage: 10);
        Field.SetParty(level: 100);
        ItemInfo sword = ItemData.Instance.GetItem(eItemID.Sword, eItemQuality.C)!;
        FillBag(sword);
        for (int i = 0; i < 30 * MailInfo.MaxRewards; i++)
            InventoryManager.Instance.AddItem(sword, 1);
        if (isDismantling)
            BuffManager.Instance.AddBuff(eBuffMenuType.AutoExtract, 7200, is3xSpeed: false);
        field.Game.StartStage(createAllUnit: true);
        field.Play.Step(1800f);
        Assert.Contains(DataManager.Instance.userData.mailData.mailList, mail => mail.assetList.Exists(goods => goods.ToItem().IsArmor()));
    }

    /// <summary>The options say which items the booster should dismantle. Without the booster they have no effect.</summary>
    [Fact]
    public void Without_the_booster_found_items_are_not_dismantled()
    {
        using var field = new Field(stage: 100);
        Field.SetParty(level: 900);
        DataManager.SaveDismantledKinds([true, true, true, true, true, true]);
        DataManager.SaveDismantledQualities([true, true, true, true]);
        field.Game.StartStage(createAllUnit: true);
        field.Play.Step(3600f);
        Assert.Contains(InventoryManager.Instance.GetItems(), item => item.IsWeapon() || item.IsArmor());
    }

    /// <summary>Silver is heard when it springs from a monster and on its way, but not more often when several monsters die together.</summary>
    [Theory]
    [InlineData(eAssetType.Silver, 2)]
    [InlineData(eAssetType.Gold, 0)]
    public void Only_silver_is_heard_on_its_way_to_the_counter(eAssetType asset, int expectedSounds)
    {
        using var field = new Field();
        SoundTests.Ears ears = StartScreenWithSound(field);
        OpenTab(eMainMenu.Hero);
        field.Play.Step(0.1f);
        ears.Heard.Clear();
        for (int monster = 0; monster < 5; monster++)
            GettingAssetEffect.ShowOnCanvas(new(360f, 400f), asset);
        field.Play.Step(2f);
        Assert.Equal(expectedSounds, ears.Heard.Count(sound => sound.Name == "gold"));
    }

    /// <summary>A party that isn't strong enough for the next stages returns to the same tenth stage all night.</summary>
    [Fact]
    public void The_fanfare_of_a_tenth_stage_is_not_repeated_when_the_party_returns_there()
    {
        using var field = new Field(stage: 9);
        SoundTests.Ears ears = StartScreenWithSound(field);
        DataManager.Instance.userData.StorePrologueAsSeen();
        List<int> stagesWithFanfare = [];
        foreach (int stage in (ReadOnlySpan<int>)[9, 10, 6, 10, 11, 20])
        {
            ears.Heard.Clear();
            field.Game.SetCurrentStage(stage);
            UIManager.Instance.StageLabel.Text = $"STAGE {stage}";
            field.Play.Step(0.5f);
            if (ears.Heard.Exists(sound => sound.Name == "fanfare-short"))
                stagesWithFanfare.Add(stage);
        }
        Assert.Equal([10, 20], stagesWithFanfare);
    }

    /// <summary>Puts a locked item into each slot of each hero, so that no found item would help anybody.</summary>
    static void EquipEveryHero(ItemInfo item)
    {
        item.itemLock = true;
        DataManager.Instance.userData.heroData.GetHeroList().ForEach(hero => Array.Fill(hero.GetWornItems(), item));
    }

    static void FillBag(ItemInfo item)
    {
        while (InventoryManager.Instance.AddNewItem(item.Copy())) { }
    }

    static SoundTests.Ears StartScreenWithSound(Field field)
    {
        var ears = new SoundTests.Ears();
        field.Play.World.SetService<ISounds>(ears);
        SoundManager.Instance.Init();
        UIManager.Instance.Init();
        field.Game.InitBG();
        return ears;
    }
}
