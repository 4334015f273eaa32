using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>The buttons of shops and workshops that show a price.</summary>
public sealed class PriceTests : ItemWindowPlay
{
    static PriceButton FindPriceButton(SceneObject parent, string caption) =>
        parent.GetComponentsInChildren<PriceButton>().First(button => button.KitButton.Caption!.Text == Locale.Text(caption));

    /// <summary>Opens the window with a certain button, and returns the button.</summary>
    PriceButton OpenWindowWithButton(string caption)
    {
        switch (caption)
        {
            case Captions.Convert:
                ShellPlay.Windows.Show<ItemInfo?>(play, eWindowType.ItemConvert, null);
                return FindPriceButton(Window, caption);

            case Captions.Purchase:
                ShellPlay.Windows.Show(play, eWindowType.ArtifactShop);
                return FindPriceButton(Window, caption);

            default:
                int level = caption == Captions.Reinforce ? 0 : 5;
                if (caption == Captions.Synthesize)
                    Add(Bow, C, level: 5);
                ItemDetails.Instance.Show(Add(Sword, C, level: level));
                return FindPriceButton(ItemDetails.Instance.Object, caption);
        }
    }

    /// <summary>The button follows a change of the bag while the window is open.</summary>
    [Theory]
    [InlineData(Captions.Convert, Essence, C, 10)]
    [InlineData(Captions.Promote, PromotionStone, C, 4)]
    [InlineData(Captions.Synthesize, SynthesisMaterial, C, 1)]
    [InlineData(Captions.Reinforce, Essence, C, 4)]
    [InlineData(Captions.Purchase, StrangeEgg, B, 10)]
    public void A_button_is_enabled_while_the_player_has_everything_that_it_costs(string caption, eItemID id, eItemQuality quality, int neededCount)
    {
        play.GiveAsset(eAssetType.Gold, 1000);
        Add(Metal, C, 100);
        ItemInfo material = Add(id, quality, neededCount - 1);
        PriceButton button = OpenWindowWithButton(caption);
        Assert.False(button.KitButton.IsEnabled);

        Bag.AddItem(material, 1);
        play.Step(0.1f);
        Assert.True(button.KitButton.IsEnabled);

        Bag.ConsumeItem(material, 1);
        play.Step(0.1f);
        Assert.False(button.KitButton.IsEnabled);
    }

    [Fact]
    public void After_a_purchase_all_offers_that_have_become_too_expensive_are_disabled()
    {
        const int gold = 200;
        SetGold(gold);
        ShellPlay.Windows.Show<ItemInfo?>(play, eWindowType.ItemShop, null);
        PriceButton[] offers = [.. Window.GetComponentsInChildren<PriceButton>().Where(button => button is { Asset: eAssetType.Gold, Price: <= gold })];
        Assert.All(offers, offer => Assert.True(offer.KitButton.IsEnabled));
        play.Step(0.5f);
        play.Touch(offers[0].Object);
        play.Step(0.1f);
        Assert.All(offers, offer => Assert.False(offer.KitButton.IsEnabled));
    }

    /// <summary>
    /// The player needs 89 eggs. They are sold in packs of 20 for 1000 gold each. If he bought more packs last time than he needs now, the shop offers as many
    /// again, unless he can't pay them.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 0, 5000)]
    [InlineData(50, 1, 0, 2000)]
    [InlineData(89, 1, 0, 1000)]    // he has enough
    [InlineData(50, 9, 9000, 9000)]
    [InlineData(50, 9, 8999, 2000)]
    public void The_shop_offers_the_missing_material_as_one_purchase(int ownedCount, int lastPacks, long gold, long expectedPrice)
    {
        const int neededCount = 89;
        ItemInfo egg = ItemData.Instance.GetItem(StrangeEgg)!;
        ShellPlay.Windows.Show(play, eWindowType.ItemShop, egg);
        for (int packs = 1; packs < lastPacks; packs++)
            PressPlus(FindEggOffer().Object.GetComponentsInChildren<Stepper>().Single());
        Bag.AddItem(egg, ownedCount);
        play.GiveAsset(eAssetType.Gold, gold);
        ShellPlay.Windows.Show(play, eWindowType.ItemShop, egg, neededCount);
        PriceButton purchaseButton = FindEggOffer().Object.GetComponentsInChildren<PriceButton>().First();
        Assert.Equal(expectedPrice, purchaseButton.Price);
        PressPlus(FindEggOffer().Object.GetComponentsInChildren<Stepper>().Single());
        Assert.Equal(expectedPrice + 1000, purchaseButton.Price);

        static ItemShopRow FindEggOffer() =>
            Window.GetComponentsInChildren<ItemShopRow>().First(row => row.Object.GetComponentsInChildren<ItemSlot>().First().GetItem()!.itemID == StrangeEgg);

        static void PressPlus(Stepper stepper) => stepper.Object.GetComponentsInChildren<KitButton>().Last().Button.Clicked!();
    }

    [Fact]
    public void The_button_of_a_question_is_enabled_as_soon_as_the_player_can_pay()
    {
        const int socketPrice = 500;
        SetJewels(socketPrice - 1);
        ItemDetails.Instance.Show(Add(Sword, C));
        ItemDetails.Instance.OnClick_CreateSocket();
        PriceButton confirmButton = FindPriceButton(Window, Captions.CreateSocket);
        Assert.False(confirmButton.IsPayable);
        play.GiveAsset(eAssetType.Jewel, 1);
        play.Step(0.1f);
        Assert.True(confirmButton.IsPayable);
    }

    /// <summary>A material leads to the mails if some of it waits there, and otherwise to the shop. This server's shop doesn't sell all of them.</summary>
    [Theory]
    [InlineData(BlessingJewel, A, false, eWindowType.ItemShop)]
    [InlineData(BlessingJewel, A, true, eWindowType.MailBox)]
    [InlineData(PurifiedCrystal, S, false, eWindowType.ItemShop)]
    [InlineData(MagicPowder, A, false, eWindowType.None)]    // only main server 1 sells it
    [InlineData(MagicStone, A, false, eWindowType.None)]
    [InlineData(MagicStone, A, true, eWindowType.MailBox)]
    public void The_button_beside_a_material_leads_to_more_of_it(eItemID id, eItemQuality quality, bool isInMail, eWindowType expectedWindow)
    {
        var parent = new SceneObject("test", play.World.Root);
        MaterialCell cell = MaterialCell.Build(parent, 0f, 0f, play);
        ItemInfo material = GetItem(id, quality);
        cell.Show((material, 1));
        if (isInMail)
            Util.SendMail("", GetItem(id, quality));    // the mail arrives while the cell is visible
        play.Step(1f);

        bool isAvailable = expectedWindow != eWindowType.None;
        KitButton sourceButton = cell.Object.GetComponentsInChildren<KitButton>().Single();
        Assert.Equal(isAvailable, sourceButton.Object.ActiveSelf);
        if (isAvailable)
            sourceButton.Button.Clicked!();
        else
            Assert.Contains("*", ItemTooltip.GetText(material));    // the tooltip says where else the material comes from
        Assert.Equal(expectedWindow, WindowType);
    }

    [Fact]
    public void A_button_can_show_the_same_price_in_another_currency()
    {
        PriceButton button = Kit.PriceButton(play.World.Root, new Rect(0f, 0f, 100f, 80f), "", eAssetType.Silver, price: 5, onClicked: null);
        button.ShowPrice(eAssetType.Jewel, 5);
        Assert.Equal((eAssetType.Jewel, 5), (button.Asset, button.Price));
    }
}
