using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>Upgrades a sword from the lowest to the highest grade. Everything that this takes is bought in the shop.</summary>
public sealed class GearCareerTests : ItemWindowPlay
{
    /// <summary>A loop that needs more rounds than this makes no progress.</summary>
    const int MaxRounds = 1000;

    static void Press(string caption) => Captions.FindButton(Window, caption).Button.Click();

    /// <summary>Buys packs of a material until the bag contains enough.</summary>
    void Buy(ItemInfo material, int count)
    {
        if (Bag.IsEnoughItem(material, count))
            return;

        ShellPlay.Windows.Show<ItemInfo?>(play, eWindowType.ItemShop, material);
        ItemShopRow offer = Window.GetComponentsInChildren<ItemShopRow>()
            .First(row => row.Object.GetComponentsInChildren<ItemSlot>().First().GetItem()!.itemID == material.itemID);
        for (int i = 0; !Bag.IsEnoughItem(material, count); i++)
        {
            Assert.True(i < MaxRounds, $"no more {material.itemID} for {Gold} gold and {Jewels} jewels");
            offer.OnClick_Purchase();
            if (ShellPlay.Windows.IsWindowVisible(eWindowType.NeedAssetQuestion))
                GetWindow<NeedAssetQuestion>().OnClick_Purchase();
        }
        CloseWindows();
    }

    void Reinforce(ItemInfo item, int level)
    {
        for (int i = 0; item.reinforceLevel < level; i++)
        {
            Assert.True(i < MaxRounds, $"stays at {item.itemQuality} +{item.reinforceLevel}");
            foreach (var (material, count) in Reinforcing.GetMaterials(item))
                Buy(material, count);
            ShellPlay.Windows.Show(play, eWindowType.ItemReinforce, item, false);
            GetWindow<ItemReinforceWindow>().OnClick_Reinforce();
            play.Step(3.5f);
            CloseWindows();
        }
    }

    void Promote(ItemInfo item)
    {
        var (stone, count) = Upgrading.GetPromotionCost(item);
        Buy(stone, count);
        ShellPlay.Windows.Show(play, eWindowType.ItemPromotion, item);
        Press(Captions.Promote);
        play.Step(2f);
        CloseWindows();
    }

    [Fact]
    public void A_sword_can_be_upgraded_to_the_highest_grade_and_gets_a_jewel_and_an_enchantment()
    {
        const int levelForPromotion = 5, finalLevel = 10;
        play.GiveAsset(eAssetType.Gold, 50_000_000);
        play.GiveAsset(eAssetType.Jewel, 100_000);
        ItemInfo sword = Add(Sword, C);
        while (!sword.IsMaxItemQuality())
        {
            Reinforce(sword, levelForPromotion);
            Promote(sword);
        }

        // The player raises his limit for reinforce levels. In the game, the party has to wear enough good items for this.
        UserData player = DataManager.Instance.userData;
        while (player.GetReinforceLimitLevel() < finalLevel)
            player.IncreaseLimitReinforceLevel();
        Reinforce(sword, finalLevel);

        Assert.True(Bag.AddNewItem(ItemData.Instance.GetRandomJewel(A)!));
        Assert.True(Bag.AddNewItem(ItemData.Instance.GetItem(MagicScrollSplash)!));
        ItemDetails.Instance.Show(sword);
        ItemDetails.Instance.OnClick_CreateSocket();
        Press(Captions.CreateSocket);
        ItemDetails.Instance.InsertOrRemoveSocketJewel();
        Press(Captions.Choose);
        ItemDetails.Instance.OnClick_Enchant();
        Press(Captions.Choose);
        ShellPlay.Windows.OnClick_Confirm();

        Assert.Equal(S, sword.itemQuality);
        Assert.Equal(finalLevel, sword.reinforceLevel);
        Assert.True(sword.HasSocketItem());
        Assert.Equal(eItemAbility.Splash, sword.itemAbility);
        Assert.Contains(sword, Bag.GetItems());
        Assert.Empty(Mails);

        ItemDetails.Instance.InsertOrRemoveSocketJewel();
        Assert.False(sword.HasSocketItem());
        Assert.Single(Bag.GetItems(), item => item.IsJewel());
    }
}
