using static Vellicor.Protocol.eStageMode;

namespace Vellicor.Game.Tests.Battle;

/// <summary>What the stage ladder pays, and what happens to the items that are found there.</summary>
public class StageRewardTests
{
    /// <summary>A quarter more or less doesn't matter here.</summary>
    [Theory]
    //          stage  first victory  gold
    [InlineData(100,   true,          420)]
    [InlineData(100,   false,         90)]
    [InlineData(1,     false,         23)]
    public void The_first_victory_in_a_stage_pays_much_more_gold_than_later_ones(int stage, bool isFirst, long gold)
    {
        using var field = new Field(stage: stage);
        DataManager.Instance.userData.SetHighestStageEver(Forest, isFirst ? stage - 1 : stage);
        Own(eAssetType.Gold, 0);

        field.Game.GiveGoldForVictory();

        Assert.InRange(CountOwned(eAssetType.Gold), 0.75 * gold, 1.25 * gold);
    }

    /// <summary>Another player leaves gold on the map when he has climbed some stages.</summary>
    [Theory]
    //          present stage  gold, a quarter more or less
    [InlineData(1,             13)]
    [InlineData(100,           83)]
    public void The_gold_that_another_player_leaves_grows_with_the_stage_of_the_player_who_finds_it(int presentStage, long gold)
    {
        using var field = new Field(stage: presentStage);

        Assert.InRange(field.Game.GetBaseGoldOfGift(stagesPerGift: 1), 0.75 * gold, 1.25 * gold);
    }

    /// <summary>Another player leaves gold on the map when he has climbed some stages.</summary>
    [Fact]
    public void A_player_who_climbs_three_stages_for_each_gift_leaves_three_times_as_much_gold()
    {
        using var field = new Field(stage: 100);

        long goldForOneStage = field.Game.GetBaseGoldOfGift(stagesPerGift: 1);
        long goldForThreeStages = field.Game.GetBaseGoldOfGift(stagesPerGift: 3);

        Assert.Equal(3 * goldForOneStage, goldForThreeStages);
    }

    /// <summary>A material is found when a random number lies below its chance.</summary>
    [Theory]
    //          ladder      stage      chance
    [InlineData(Forest,     100_000,   0.0001f)]
    [InlineData(IceKingdom, 100_000,   0.0002f)]
    [InlineData(Hellfire,   100_000,   0.0004f)]
    [InlineData(Hellfire,   1_000_000, 0.0005f)]    // the highest chance
    public void The_chance_for_a_rare_material_grows_with_the_stage_up_to_a_limit(eStageMode ladder, int stage, float chance)
    {
        using Field field = StartWhereMaterialsAreFound(ladder, stage);

        int materialsBelowChance = FindMaterials(field, attempts: 1, randomNumber: 0.98f * chance);
        int materialsAboveChance = FindMaterials(field, attempts: 1, randomNumber: 1.02f * chance);

        Assert.Equal(1, materialsBelowChance);
        Assert.Equal(0, materialsAboveChance);
    }

    [Theory]
    //          highest stage  finds materials
    [InlineData(4999,          false)]
    [InlineData(5000,          true)]
    public void Rare_materials_are_only_found_by_players_who_have_cleared_stage_5000(int highestStage, bool findsMaterials)
    {
        using var field = new Field(stage: 1);
        DataManager.Instance.userData.SetHighestStageEver(Forest, highestStage);

        int materials = FindMaterials(field, attempts: 1);

        Assert.Equal(findsMaterials, materials > 0);
    }

    [Fact]
    public void Even_with_the_best_luck_only_five_to_nine_rare_materials_are_found_on_a_day()
    {
        using var field = new Field(stage: 1);
        DataManager.Instance.userData.SetHighestStageEver(Forest, 5000);

        int materials = FindMaterials(field, attempts: 20);
        int laterMaterials = FindMaterials(field, attempts: 20);
        BeginNextDay();
        int materialsOfNextDay = FindMaterials(field, attempts: 20);

        Assert.InRange(materials, 5, 9);
        Assert.Equal(0, laterMaterials);
        Assert.InRange(materialsOfNextDay, 5, 9);
    }

    [Fact]
    public void Each_account_finds_its_own_rare_materials()
    {
        using var field = new Field(stage: 1);
        DataManager.Instance.userData.SetHighestStageEver(Forest, 5000);
        FindMaterials(field, attempts: 20);

        DataManager.Instance.userData.userSaveData.no++;    // another account on the same machine
        int materials = FindMaterials(field, attempts: 20);

        Assert.InRange(materials, 5, 9);
    }

    [Theory]
    //          defeats before the victory
    [InlineData(0)]
    [InlineData(4)]
    public void With_magic_boots_a_victory_skips_ten_stages_that_the_party_has_cleared_before(int defeats)
    {
        using Field field = StartWithMagicBoots(highestStageEver: 100);
        LoseStages(field, defeats);
        int stage = field.Game.GetCurrentStage();

        Assert.Equal(stage + 1 + 10, WinStage(field));
    }

    [Fact]
    public void Magic_boots_skip_no_stage_that_the_party_has_never_cleared()
    {
        using Field field = StartWithMagicBoots(highestStageEver: 52);    // The party is on stage 50.

        Assert.Equal(53, WinStage(field));
        Assert.Equal(54, WinStage(field));
    }

    /// <summary>Each cleared stage brings gold, which such a party needs.</summary>
    [Fact]
    public void After_five_defeats_magic_boots_skip_no_stage_until_the_party_has_passed_the_one_that_it_lost()
    {
        const int lostStage = 51;
        using Field field = StartWithMagicBoots(highestStageEver: 100);
        LoseStages(field, count: 5);
        Assert.Equal(lostStage - 4, field.Game.GetCurrentStage());

        for (int stage = field.Game.GetCurrentStage(); stage < lostStage; stage++)
            Assert.Equal(stage + 1, WinStage(field));

        Assert.Equal(lostStage + 1 + 10, WinStage(field));
    }

    /// <summary>After a rebirth, the party comes to the same stage again, but it is stronger.</summary>
    [Fact]
    public void A_rebirth_forgets_where_the_party_was_stuck()
    {
        using var field = new Field(stage: 50);
        Field.SetParty(level: 0, count: 0);
        field.Game.RestartStage();
        field.Play.StepUntil(() => field.Game.IsStuck, seconds: 120f);

        field.Game.ChangeLadder(Forest, slidesToNewBackground: false);    // as a rebirth does it
        field.Game.RestartStage();

        Assert.False(field.Game.IsStuck);
    }

    /// <summary>A game that runs alone with a full bag must not collect mails without end, because every save contains them.</summary>
    [Fact]
    public void With_a_full_bag_found_items_are_sent_by_thirty_mails_at_most()
    {
        using var field = new Field(stage: 100);
        LetNobodyNeedItems();
        FillBag(eItemID.Sword, eItemQuality.C);
        for (int i = 0; i < 20; i++)
        {
            // These forty don't count, because they contain nothing for the bag.
            Util.SendMail("선물", Reward.Asset(eAssetType.Speed, 1));
            Util.SendMail(MailInfo.NoRoomTitle, Reward.Item(eItemID.Ore1, eItemQuality.C));
        }

        DefeatMonsters(field, count: 5000);

        Assert.Equal(40 + 30, DataManager.Instance.userData.mailData.mailList.Count);
    }

    /// <summary>With a full bag, found items are sent by thirty mails at most. Here, these only contain swords, and no hero has any armour yet.</summary>
    [Theory]
    //          dismantles found items
    [InlineData(true)]
    [InlineData(false)]
    public void Armour_that_a_hero_lacks_is_still_sent_when_thirty_mails_wait(bool isDismantling)
    {
        using var field = new Field(stage: 10);
        Field.SetParty(level: 100);
        FillBagAndMailsWithSwords();
        if (isDismantling)
            StartDismantlingForTwoHours();

        DefeatMonsters(field, count: 200);

        Assert.Contains(DataManager.Instance.userData.mailData.mailList, mail => mail.assetList.Exists(goods => goods.ToItem().IsArmor()));
    }

    /// <summary>The options say which items the booster should dismantle. Without the booster they have no effect.</summary>
    [Fact]
    public void Without_the_booster_found_items_are_not_dismantled()
    {
        using var field = new Field(stage: 100);
        LetNobodyNeedItems();
        BetweenStagesTests.DismantleEverything();

        DefeatMonsters(field, count: 200);

        Assert.Contains(InventoryManager.Instance.GetItems(), item => item.IsWeapon() || item.IsArmor());
    }

    [Fact]
    public void The_silver_of_five_monsters_who_die_together_makes_no_more_noise_than_that_of_one()
    {
        using var field = new Field();
        SoundTests.Ears ears = StartScreenWithSound(field);

        int soundsOfOne = CountSounds(field, ears, eAssetType.Silver, monsters: 1);
        int soundsOfFive = CountSounds(field, ears, eAssetType.Silver, monsters: 5);

        Assert.Equal(2, soundsOfOne);    // when it springs from the monster, and on its way to the player
        Assert.Equal(soundsOfOne, soundsOfFive);
    }

    [Fact]
    public void Gold_comes_to_the_player_without_a_sound()
    {
        using var field = new Field();
        SoundTests.Ears ears = StartScreenWithSound(field);

        Assert.Equal(0, CountSounds(field, ears, eAssetType.Gold, monsters: 5));
    }

    /// <summary>A party that isn't strong enough for the next stages returns to the same tenth stage all night.</summary>
    [Fact]
    public void The_fanfare_of_a_tenth_stage_is_not_repeated_when_the_party_returns_there()
    {
        using var field = new Field(stage: 9);
        SoundTests.Ears ears = StartScreenWithSound(field);
        DataManager.Instance.userData.StorePrologueAsSeen();

        Assert.False(HearsFanfareOn(9));
        Assert.True(HearsFanfareOn(10));
        Assert.False(HearsFanfareOn(6));
        Assert.False(HearsFanfareOn(10));    // for the second time
        Assert.False(HearsFanfareOn(11));
        Assert.True(HearsFanfareOn(20));

        bool HearsFanfareOn(int stage)
        {
            ears.Heard.Clear();
            field.Game.SetCurrentStage(stage);
            UIManager.Instance.StageLabel.Text = $"STAGE {stage}";
            field.Play.Step(0.5f);
            return ears.Heard.Exists(sound => sound.Name == "fanfare-short");
        }
    }

    /// <summary>Clears a stage several times, and returns how many rare materials have been found.</summary>
    /// <param name="randomNumber">Decides about each of them. 0 is the best luck.</param>
    static int FindMaterials(Field field, int attempts, float randomNumber = 0f)
    {
        int countBefore = CountMaterials();
        for (int i = 0; i < attempts; i++)
        {
            field.Random.QueueValues(randomNumber);
            field.Game.GiveMaterialByChance();
        }
        return CountMaterials() - countBefore;

        static int CountMaterials() => CountOwned(eItemID.DemonCrystal) + CountOwned(eItemID.DarkStone) + CountOwned(eItemID.AncientParchment);
    }

    static Field StartWhereMaterialsAreFound(eStageMode ladder, int stage)
    {
        var field = new Field(stage: 1);
        DataManager.Instance.userData.SetHighestStageEver(Forest, 5000);    // Only such players find materials.
        field.Game.ChangeLadder(ladder, slidesToNewBackground: false);
        field.Game.SetCurrentStage(stage);
        return field;
    }

    /// <summary>Lets monsters die. Each of them may leave an item.</summary>
    static void DefeatMonsters(Field field, int count)
    {
        for (int i = 0; i < count; i++)
            field.CreateMonster(eUnitTeam.Enemy).Die(paysReward: true);
        field.Play.Step(seconds: 3f);
    }

    /// <summary>Sends thirty mails, the most that are sent while the bag is full.</summary>
    static void FillBagAndMailsWithSwords()
    {
        FillBag(eItemID.Sword, eItemQuality.C);
        for (int i = 0; i < 30 * MailInfo.MaxRewards; i++)
            InventoryManager.Instance.AddItem(ItemData.Instance.GetItem(eItemID.Sword, eItemQuality.C)!, 1);
    }

    /// <summary>Activates the booster that dismantles found items.</summary>
    static void StartDismantlingForTwoHours() => BuffManager.Instance.AddBuff(eBuffMenuType.AutoExtract, 7200, is3xSpeed: false);

    /// <summary>Starts on stage 50 with boots that skip ten stages.</summary>
    static Field StartWithMagicBoots(int highestStageEver)
    {
        var field = new Field(stage: 50);
        UserData player = DataManager.Instance.userData;
        player.SetHighestStageSinceRebirth(Forest, 52);
        player.SetHighestStageEver(Forest, highestStageEver);
        UserArtifactInfo boots = player.userArtifactData.GetArtifact(eArtifactType.StageJump);
        boots.purchased = true;
        boots.allocated = true;
        boots.level = 10;
        return field;
    }

    /// <summary>Returns to stage 51 and loses it, again and again, because there are no heroes.</summary>
    static void LoseStages(Field field, int count)
    {
        Field.SetParty(level: 0, count: 0);
        for (int i = 0; i < count; i++)
        {
            field.Game.RestartStage();
            PlayToNextStage(field);
        }
    }

    /// <summary>Clears the present stage, and returns the number of the next one.</summary>
    static int WinStage(Field field)
    {
        Field.SetParty(level: 1000);
        field.Game.StartStage(createAllUnit: true);
        return PlayToNextStage(field);
    }

    static int PlayToNextStage(Field field)
    {
        int stage = field.Game.GetCurrentStage();
        field.Play.StepUntil(() => field.Game.GetCurrentStage() != stage, seconds: 120f);
        return field.Game.GetCurrentStage();
    }

    /// <summary>Puts a locked sword into each slot of each hero, so that no found item would help anybody.</summary>
    static void LetNobodyNeedItems()
    {
        ItemInfo sword = ItemData.Instance.GetItem(eItemID.Sword)!;
        sword.itemLock = true;
        DataManager.Instance.userData.heroData.GetHeroList().ForEach(hero => Array.Fill(hero.GetWornItems(), sword));
    }

    /// <summary>Lets coins fly from dead monsters to the player, and counts how often one hears them.</summary>
    static int CountSounds(Field field, SoundTests.Ears ears, eAssetType coins, int monsters)
    {
        OpenTab(eMainMenu.Hero);
        field.Play.Step(seconds: 0.1f);
        ears.Heard.Clear();
        for (int monster = 0; monster < monsters; monster++)
            GettingAssetEffect.ShowOnCanvas(new(360f, 400f), coins);
        field.Play.Step(seconds: 2f);
        return ears.Heard.Count(sound => sound.Name == "gold");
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
