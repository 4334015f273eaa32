using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game.Tests;

/// <summary>A found sword's way to the best grade, with everything bought on the way.</summary>
public sealed class GearCareerTests : IDisposable
{
    readonly ShellPlay play = new();

    static InventoryManager bag => InventoryManager.Instance;
    static long Gold => DataManager.Instance.GetAssetAmount(eAssetType.Gold);
    static long Jewels => DataManager.Instance.GetAssetAmount(eAssetType.Jewel);
    static SceneObject Window => ShellPlay.Windows.GetCurrentMessageBoxObject()!;

    public void Dispose() => play.Dispose();

    static void Press(string caption) => Window.GetComponentsInChildren<KitButton>().First(button => button.Caption?.Text == Locale.Text(caption)).Button.Click();

    void Buy(ItemInfo material, int count)
    {
        if (bag.IsEnoughItem(material, count))
            return;
        ShellPlay.Windows.Show<ItemInfo?>(play, Kind.ItemShop, material);
        ItemShopItem offer = Window.GetComponentsInChildren<ItemShopItem>().First(row => row.Object.GetComponentsInChildren<ItemSlot>().First().GetItem()!.itemID == material.itemID);
        for (int i = 0; !bag.IsEnoughItem(material, count); i++)
        {
            Assert.True(i < 1000, $"no more {material.itemID} for {Gold} gold and {Jewels} jewels");
            offer.OnClick_Purchase();
            if (ShellPlay.Windows.IsVisibleMessageBox(Kind.NeedAssetQuestion))
                Window.GetRequiredComponent<NeedAssetQuestion>().OnClick_Purchase();
        }
        ShellPlay.Windows.CloseAll();
    }

    void Reinforce(ItemInfo item, int level)
    {
        for (int i = 0; item.reinforceLevel < level; i++)
        {
            Assert.True(i < 1000, $"stays at {item.itemQuality} +{item.reinforceLevel}");
            foreach (var (material, count) in Reinforcing.GetMaterials(item))
                Buy(material, count);
            ShellPlay.Windows.Show(play, Kind.ItemReinforce, item, false);
            Window.GetRequiredComponent<ItemReinforceWindow>().OnClick_Reinforce();
            play.Step(3.5f);
            ShellPlay.Windows.CloseAll();
        }
    }

    [Fact]
    public void A_found_sword_rises_to_the_best_grade()
    {
        play.Give(eAssetType.Gold, 50_000_000);
        play.Give(eAssetType.Jewel, 100_000);
        ItemInfo sword = ItemData.Instance.GetItem(Sword, C)!;
        Assert.True(bag.AddNewItem(sword));
        while (!sword.IsMaxItemQuality())
        {
            Reinforce(sword, 5);
            var (stone, count) = Upgrading.GetPromotionCost(sword);
            Buy(stone, count);
            ShellPlay.Windows.Show(play, Kind.ItemPromotion, sword);
            Press("승급");
            play.Step(2f);
            ShellPlay.Windows.CloseAll();
        }
        // The party wears enough good gear for the next steps.
        while (DataManager.Instance.userData.GetReinforceLimitLevel() < 10)
            DataManager.Instance.userData.IncreaseLimitReinforceLevel();
        Reinforce(sword, 10);

        Assert.True(bag.AddNewItem(ItemData.Instance.GetRandomJewel(A)!));
        Assert.True(bag.AddNewItem(ItemData.Instance.GetItem(MagicScrollSplash)!));
        InventoryUI.Instance.ShowItemInfo(sword);
        DetailItemInfo.Instance.OnClick_CreateSocket();
        Press("소켓 생성");
        foreach (Action open in (Action[])[DetailItemInfo.Instance.OnClick_EquipSocket, DetailItemInfo.Instance.OnClick_Enchant])
        {
            open();
            Press("선택");
        }
        ShellPlay.Windows.OnClick_Confirm();
        Assert.Equal((S, 10, true, eItemAbility.Splash), (sword.itemQuality, sword.reinforceLevel, sword.HasSocketItem(), sword.itemAbility));
        Assert.Contains(sword, bag.GetItemDataList());
        Assert.Empty(DataManager.Instance.userData.mailData.mailList);
    }
}
