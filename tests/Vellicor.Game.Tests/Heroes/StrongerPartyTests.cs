/*
 * Checks from a simulated player's side that following red dots uses up every prepared chance to
 * strengthen the party. A theory runs once per entry of a dictionary that pairs a preparation with
 * a check of its result. All tests start from a newcomer whose missions are done, and the helpers
 * then change the game's shared singletons directly, so the player must exist before anything is
 * prepared. Two further tests cover rebirth: a stuck party is led to one, while a party with good
 * gear isn't.
 */
namespace Vellicor.Game.Tests;

/// <summary>A player who only follows red dots finds everything that makes the party stronger. Once it is done, no dot is left.</summary>
public class StrongerPartyTests
{
    /// <summary>A chance to make the party stronger.</summary>
    /// <param name="Prepare">Gives the player what is needed.</param>
    /// <param name="IsUsed">Whether the party has become stronger.</param>
    sealed record Chance(Action Prepare, Func<bool> IsUsed);

    /// <summary>
    /// The lambdas run when a test calls them, not when the dictionary is built, so they see the
    /// heroes of the player started by that test. Most checks are content with a single hero, but
    /// the one for rebirth points demands a reinforcement for the whole party.
    /// </summary>
    static readonly Dictionary<string, Chance> chances = new()
    {
        ["rebirth points"] = new(() => Own(eAssetType.RebirthPoint, 100), () => Party.TrueForAll(hero => hero.reinforceLevel > 0)),

        ["promotion, with one essence and all stones to buy"] = new(() =>
        {
            Own(eAssetType.Gold, 300_000);
            // One essence fewer than the promotion needs, so the last one has to be bought.
            InventoryManager.Instance.AddItem(Knight.GetUpgradeEssence(), Knight.GetUpgradeEssenceCount() - 1);
            // The jewels saved for boots come on top, which leaves 1000 to spend even if that
            // reserve stays untouched.
            Own(eAssetType.Jewel, 1000 + ArtifactUI.JewelsSavedForBoots);
        }, IsHeroPromoted),

        ["promotion, with the stones in a mail that was left"] = new(PreparePromotionWithStonesInMail, IsHeroPromoted),

        ["promotion, with the stones in a mail and a full bag"] = new(() =>
        {
            // The essence must be in the bag before the bag is filled up, or there would be no
            // room for it.
            PreparePromotionWithStonesInMail();
            FillBag(eItemID.Staff, eItemQuality.C);
        }, IsHeroPromoted),

        ["base stats"] = new(() =>
        {
            Party.ForEach(hero => hero.grade = Hero.GetMaxHeroGrade());
            // The price is read after the grades were raised, so it is the one for a knight of the
            // highest grade.
            Own(eAssetType.Jewel, Knight.GetMaxStatPrice() + ArtifactUI.JewelsSavedForBoots);
        }, () => Party.Exists(hero => hero.GetMaxStatPrice() == 0)),

        ["skills"] = new(() => Own(eAssetType.Gold, 500_000), () => Party.Exists(hero => hero.GetSkillList()[0].level >= 10)),

        ["level-up power"] = new(PrepareLevelUpPower, IsLevelUpPowerRaised),

        ["level-up power, with a full bag"] = new(() =>
        {
            PrepareLevelUpPower();
            while (!InventoryManager.Instance.IsFull())
                Own(eItemID.Staff, eItemQuality.C);    // No hero of the party can wear a staff.
        }, IsLevelUpPowerRaised),

        ["gear in the bag"] = new(() => Own(eItemID.Sword, eItemQuality.C), HasWeapon),

        ["gear in a mail, just after a look into the bag"] = new(() =>
        {
            // The visit to the bag must come before the mail, because the case is about gear that
            // arrives after the player has already looked.
            LookIntoBag();
            Util.SendMail("", ItemData.Instance.GetItem(eItemID.Sword, eItemQuality.C)!);
        }, HasWeapon),

        ["gear in a mail, just after a look into the full bag"] = new(() =>
        {
            FillBag(eItemID.Powder, eItemQuality.S);
            LookIntoBag();
            Util.SendMail("", ItemData.Instance.GetItem(eItemID.Sword, eItemQuality.C)!);
            Own(eAssetType.Jewel, 300 + ArtifactUI.JewelsSavedForBoots);
        }, HasWeapon),

        ["gear in a mail, with a bag full of powder and jewels of quality A"] = new(() =>
        {
            ItemInfo jewel = ItemData.Instance.itemList.Find(item => item.IsJewel() && item.itemQuality == eItemQuality.A)!;
            // The jewels go in first, since the powder then takes all the room that is left.
            for (int i = 0; i < 12; i++)
                InventoryManager.Instance.AddNewItem(jewel.Copy());
            FillBag(eItemID.Powder, eItemQuality.S);
            Util.SendMail("", ItemData.Instance.GetItem(eItemID.Sword, eItemQuality.C)!);
        }, HasWeapon),

        ["worn gear"] = new(() =>
        {
            Own(eAssetType.Gold, 30_000);    // Most of it is saved for the next promotion.
            Knight.Wear(Own(eItemID.Sword, eItemQuality.C));
        }, () => Knight.GetItem(eEquipSlotType.Weapon)?.reinforceLevel == 5),

        ["synthesis of two equal pieces"] = new(PrepareSynthesis, () => Knight.GetItem(eEquipSlotType.Armor) is { itemQuality: eItemQuality.A, reinforceLevel: 5 }),

        ["worn gear at the limit for reinforcements"] = new(() =>
        {
            // Puts a ring into every slot from the weapon up to, but not including, Max. With all
            // of them at the current limit, reinforcing can go on only after the limit itself is
            // raised, which the check looks for.
            foreach (Hero hero in Party)
                for (eEquipSlotType slot = eEquipSlotType.Weapon; slot < eEquipSlotType.Max; slot++)
                {
                    ItemInfo ring = ItemData.Instance.GetItem(eItemID.RingMage, eItemQuality.S)!;
                    ring.reinforceLevel = DataManager.Instance.userData.GetReinforceLimitLevel();
                    hero.EquipItem(ring, slot);
                }
        }, () => DataManager.Instance.userData.userSaveData.limitReinforceLevel > 0),

        ["rune"] = new(
            () => InventoryManager.Instance.AddNewItem(ItemData.Instance.itemList.Find(item => item.IsRune())!.Copy()),
            () => RuneInventoryManager.Instance.GetItemCount() == 1),

        ["bag full of useless runes"] = new(() =>
        {
            ItemInfo rune = ItemData.Instance.itemList.Find(item => item.IsRune() && item.itemQuality == eItemQuality.B)!;
            // The condition does the work: it adds copies until the rune inventory refuses one.
            // The runes that then fill the bag can't be moved there, so the check waits for the
            // bag to hold none.
            while (RuneInventoryManager.Instance.AddItem(rune.Copy())) { }
            FillBag(rune.itemID, rune.itemQuality);
        }, () => InventoryManager.Instance.GetRune() is null),

        ["bag full of rings that no hero can wear"] = new(
            () => FillBag(eItemID.RingMage, eItemQuality.B),
            () => !InventoryManager.Instance.IsFull()),

        ["quest"] = new(() => Own(eAssetType.Silver, 100), () => DataManager.Instance.userData.questData.questList[0].isAuto),
    };

    /// <summary>
    /// Every key becomes a test case, so a new entry in the dictionary is tested without further
    /// changes.
    /// </summary>
    public static TheoryData<string> ChanceNames => [.. chances.Keys];

    /// <summary>
    /// Looked up anew at each access, so the list follows the current player's formation.
    /// </summary>
    static List<Hero> Party => DataManager.Instance.userData.heroData.GetAllocatedHeroList(Formation.InUse);
    static Hero Knight => DataManager.Instance.userData.heroData.GetHero(eUnitID.GrandKnight)!;

    /// <summary>Chances are, for example, enough gold for a promotion, better gear in a mail, or two equal pieces that can become one.</summary>
    [Theory, MemberData(nameof(ChanceNames))]
    public void Who_follows_every_red_dot_uses_each_chance_to_make_the_party_stronger(string chanceName)
    {
        Chance chance = chances[chanceName];
        using Newcomer player = StartAfterMissions();
        chance.Prepare();

        player.Wait(seconds: 10f);
        FollowDotsUntilNoneIsLeft(player);

        // Following the dots fails by itself if one stays. This catches the opposite case, in
        // which the dots vanish although the chance wasn't used.
        Assert.True(chance.IsUsed());
    }

    [Fact]
    public void A_red_dot_leads_a_party_that_is_defeated_again_and_again_to_a_rebirth()
    {
        const int tooHighStage = 100;
        using Newcomer player = StartOnTooHighStage(tooHighStage);

        FollowDotsUntilNoneIsLeft(player);

        // The start has set this value to 100. Without a rebirth it would still be at least that
        // and miss the range of 1 to 99, and a 0 would miss it too.
        int highestStageSinceRebirth = DataManager.Instance.userData.GetHighestStageSinceRebirth(eStageMode.Forest);
        Assert.InRange(highestStageSinceRebirth, 1, tooHighStage - 1);    // A rebirth begins at stage 1 again.
    }

    /// <summary>Heroes with good gear gain next to nothing from the few points that a rebirth brings on a low stage.</summary>
    [Fact]
    public void Heroes_with_good_gear_arent_led_to_a_rebirth_after_a_hundred_stages()
    {
        using Newcomer player = StartOnTooHighStage(100);

        // The gear comes only after the party is stuck, as stronger heroes might not get stuck at
        // all.
        GiveRingsAndWeaponsToParty();

        Assert.False(DataManager.Instance.userData.IsRebirthDue);
    }

    static Newcomer StartAfterMissions()
    {
        // Not disposed here, because the caller receives the player and holds it in a using
        // declaration.
        var player = new Newcomer();
        // During the beginner's missions no tab is marked, so there would be no dots on the tabs
        // to follow.
        DataManager.Instance.userData.missionData.missionList.ForEach(mission => mission.SetDone());
        return player;
    }

    /// <summary>Lets the party fight where it can't win, until the game says that it is stuck.</summary>
    static Newcomer StartOnTooHighStage(int stage)
    {
        Newcomer player = StartAfterMissions();
        // Must precede the start of the battle, which picks its stage relative to the highest one.
        DataManager.Instance.userData.SetHighestStageSinceRebirth(eStageMode.Forest, stage);
        GameManager.Instance.StartBelowHighestStage(1);
        WaitUntil(() => GameManager.Instance.IsStuck, seconds: 300f);
        return player;
    }

    /// <summary>Gives each hero a ring of the best quality, and the best weapon of his job.</summary>
    static void GiveRingsAndWeaponsToParty()
    {
        // Each hero is offered all three weapons without a look at his job, so it is left to
        // EquipItem which of them he ends up with.
        foreach (Hero hero in Party)
            foreach (eItemID item in (eItemID[])[eItemID.RingMage, eItemID.Sword, eItemID.Staff, eItemID.Bow])
                hero.EquipItem(ItemData.Instance.GetItem(item, eItemQuality.S)!);
    }

    /// <summary>Fails if a dot doesn't disappear.</summary>
    static void FollowDotsUntilNoneIsLeft(Newcomer player) => player.TakeRewards();

    /// <summary>
    /// Gold and essence are at hand, and the mail holds exactly the number of stones that the
    /// knight's promotion takes.
    /// </summary>
    static void PreparePromotionWithStonesInMail()
    {
        Own(eAssetType.Gold, 20_000);
        InventoryManager.Instance.AddItem(Knight.GetUpgradeEssence(), Knight.GetUpgradeEssenceCount());
        ItemInfo stones = ItemData.Instance.GetItem(Knight.GetUpgradeMaterialItemID())!;
        stones.SetItemCount(Knight.GetUpgradeMaterialCount());
        Util.SendMail("", stones);
        // Comes after the sending, so that the mail is already in the box when the player leaves
        // it.
        DataManager.Instance.userData.mailData.OnMailBoxClosed();
    }

    static bool IsHeroPromoted() => Party.Exists(hero => hero.GetGrade() > 1);

    static void PrepareLevelUpPower()
    {
        Own(eAssetType.HonorPoint, 150);
        Own(eAssetType.Gold, 120_000);
    }

    /// <summary>
    /// Expects exactly 2, so a second raise would fail the test as well.
    /// </summary>
    static bool IsLevelUpPowerRaised() => DataManager.Instance.userData.GetLevelUpPower() == 2;

    static bool HasWeapon() => Party.Exists(hero => hero.GetItem(eEquipSlotType.Weapon) is not null);

    static void LookIntoBag()
    {
        OpenTab(eMainMenu.Inventory);
        // Leaves the bag again, so that it isn't the open tab when the mail arrives.
        OpenTab(eMainMenu.Quest);
    }

    /// <summary>Gives the knight an armour, and puts an equal one into the bag. All other heroes have better ones, so that they don't need it.</summary>
    static void PrepareSynthesis()
    {
        Own(eAssetType.Gold, 100_000);
        // Goes through all heroes, not just the party, so that nobody else has a use for the spare
        // armour.
        foreach (Hero hero in DataManager.Instance.userData.heroData.GetAllHeroList())
            if (hero != Knight)
                hero.EquipItem(ItemData.Instance.GetItem(eItemID.PlateArmor, eItemQuality.S)!);
        // The first armour is worn before the second is added, which leaves just one in the bag.
        // Both have quality B and level 5, and the check expects one of quality A that still has
        // level 5.
        Knight.Wear(Own(eItemID.PlateArmor, eItemQuality.B, level: 5));
        Own(eItemID.PlateArmor, eItemQuality.B, level: 5);
    }
}
