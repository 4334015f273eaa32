using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>How far a player gets with a sword if he buys all that he needs in the shop.</summary>
public sealed class GearCareerTests : ItemWindowPlay
{
    /// <summary>A loop that needs more rounds than this makes no progress.</summary>
    const int MaxRounds = 1000;

    public GearCareerTests()
    {
        Own(eAssetType.Gold, 50_000_000);
        Own(eAssetType.Jewel, 100_000);
    }

    [Fact]
    public void With_materials_from_the_shop_a_sword_rises_from_the_lowest_to_the_highest_grade()
    {
        ItemInfo sword = Own(Sword, C);

        foreach (eItemQuality nextGrade in (eItemQuality[])[B, A, S])
        {
            ReinforceUntil(sword, level: 5);
            Promote(sword);
            Assert.Equal(nextGrade, sword.itemQuality);
        }

        Assert.Contains(sword, Bag.GetItems());
        Assert.Empty(Mails);
    }

    /// <summary>In the game, the party has to wear enough good items before the player can raise his limit.</summary>
    [Fact]
    public void Once_the_player_has_raised_his_limit_a_sword_of_the_highest_grade_reaches_level_10()
    {
        ItemInfo sword = Own(Sword, S);
        UserData player = DataManager.Instance.userData;
        while (player.GetReinforceLimitLevel() < 10)
            player.IncreaseLimitReinforceLevel();

        ReinforceUntil(sword, level: 10);

        Assert.Equal(10, sword.reinforceLevel);
    }

    /// <summary>Buys packs of a material until the bag contains enough.</summary>
    static void Buy(ItemInfo material, int count)
    {
        if (Bag.IsEnoughItem(material, count))
            return;

        ItemShopRow offer = OpenShop(material.itemID, material.itemQuality);
        for (int i = 0; !Bag.IsEnoughItem(material, count); i++)
        {
            Assert.True(i < MaxRounds, $"no more {material.itemID} for {Gold} gold and {Jewels} jewels");
            offer.OnClick_Purchase();
            if (ShownWindow == eWindowType.NeedAssetQuestion)
                GetWindow<NeedAssetQuestion>().OnClick_Purchase();
        }
        CloseWindows();
    }

    void ReinforceUntil(ItemInfo item, int level)
    {
        for (int i = 0; item.reinforceLevel < level; i++)
        {
            Assert.True(i < MaxRounds, $"stays at {item.itemQuality} +{item.reinforceLevel}");
            foreach (var (material, count) in Reinforcing.GetMaterials(item))
                Buy(material, count);
            ShellPlay.Windows.Show(play, eWindowType.ItemReinforce, item, false);
            GetWindow<ItemReinforceWindow>().OnClick_Reinforce();
            Wait(seconds: 3.5f);
            CloseWindows();
        }
    }

    static void Promote(ItemInfo item)
    {
        var (stone, count) = Upgrading.GetPromotionCost(item);
        Buy(stone, count);
        OpenWindow(eWindowType.ItemPromotion, item);
        Wait(seconds: 0.6f);    // A touch on something that has just appeared doesn't count at the position of the last one.
        Touch(Captions.Promote);
        Wait(seconds: 2f);
        CloseWindows();
    }
}
