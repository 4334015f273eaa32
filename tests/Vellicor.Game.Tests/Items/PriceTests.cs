using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game.Tests;

/// <summary>What the buttons of shops and workshops say of their prices.</summary>
public sealed class PriceTests : IDisposable
{
    readonly ShellPlay play = new();

    static InventoryManager bag => InventoryManager.Instance;
    static SceneObject Window => ShellPlay.Windows.GetCurrentMessageBoxObject()!;

    public void Dispose() => play.Dispose();

    static ItemInfo Add(eItemID id, eItemQuality quality, int count = 1, int level = 0)
    {
        ItemInfo item = ItemData.Instance.GetItem(id, quality)!;
        (item.count, item.reinforceLevel) = (count, level);
        Assert.True(bag.AddNewItem(item));
        return item;
    }

    static PriceButton Find(SceneObject below, string caption) =>
        below.GetComponentsInChildren<PriceButton>().First(button => button.Button.Caption!.Text == Locale.Text(caption));

    PriceButton Convert()
    {
        ShellPlay.Windows.Show<ItemInfo?>(play, Kind.ItemConvert, null);
        return Find(Window, "변환");
    }

    static PriceButton OfSword(string caption, int level)
    {
        InventoryUI.Instance.ShowItemInfo(Add(Sword, C, level: level));
        return Find(DetailItemInfo.Instance.Object, caption);
    }

    PriceButton BuyArtifact()
    {
        ShellPlay.Windows.Show(play, Kind.ArtifactShop);
        return Find(Window, "구매하기");
    }

    /// <summary>One piece decides, wherever it comes from while the window is open.</summary>
    [Theory]
    [InlineData("변환", Essence, C, 10)]
    [InlineData("승급", PromotionStone, C, 4)]
    [InlineData("강화", Essence, C, 4)]
    [InlineData("구매하기", StrangeEgg, B, 10)]
    public void A_button_is_green_while_all_that_it_takes_is_there(string caption, eItemID id, eItemQuality quality, int need)
    {
        play.Give(eAssetType.Gold, 1000);
        Add(Metal, C, 100);
        ItemInfo material = Add(id, quality, need - 1);
        PriceButton button = caption switch
        {
            "변환" => Convert(),
            "구매하기" => BuyArtifact(),
            _ => OfSword(caption, level: caption == "승급" ? 5 : 0),
        };
        Assert.False(button.Button.IsEnabled);
        bag.AddItem(material, 1);
        play.Step(0.1f);
        Assert.True(button.Button.IsEnabled);
        bag.ConsumeItem(material, 1);
        play.Step(0.1f);
        Assert.False(button.Button.IsEnabled);
    }

    /// <summary>The gold goes with the first purchase; the other rows can't be paid any more.</summary>
    [Fact]
    public void After_a_purchase_every_row_says_anew_what_can_be_paid()
    {
        play.Give(eAssetType.Gold, 200 - DataManager.Instance.GetAssetAmount(eAssetType.Gold));
        ShellPlay.Windows.Show<ItemInfo?>(play, Kind.ItemShop, null);
        PriceButton[] offers = [.. Window.GetComponentsInChildren<PriceButton>().Where(button => button.Asset == eAssetType.Gold)];
        Assert.All(offers, offer => Assert.True(offer.Button.IsEnabled));
        play.Step(0.5f);
        play.Touch(offers[0].Object);
        play.Step(0.1f);
        Assert.All(offers, offer => Assert.False(offer.Button.IsEnabled));
    }

    /// <summary>In packs of 20, for 1000 gold each. Whoever took more the last time, to have some left, takes as many again while he can pay.</summary>
    [Theory]
    [InlineData(0, 1, 0, 5000)]
    [InlineData(50, 1, 0, 2000)]
    [InlineData(89, 1, 0, 1000)]    // nothing is missing
    [InlineData(50, 9, 9000, 9000)]
    [InlineData(50, 9, 8999, 2000)]
    public void Whoever_comes_for_a_deed_is_offered_what_he_lacks(int owned, int before, long gold, long price)
    {
        ItemInfo egg = ItemData.Instance.GetItem(StrangeEgg)!;
        ShellPlay.Windows.Show(play, Kind.ItemShop, egg);
        for (int packs = 1; packs < before; packs++)
            Offer().Object.GetComponentsInChildren<Stepper>().Single().Object.GetComponentsInChildren<KitButton>().Last().Button.Clicked!();    // plus
        bag.AddItem(egg, owned);
        play.Give(eAssetType.Gold, gold);
        ShellPlay.Windows.Show(play, Kind.ItemShop, egg, 89);
        Assert.Equal(price, Offer().Object.GetComponentsInChildren<PriceButton>().First().Price);

        static ItemShopItem Offer() => Window.GetComponentsInChildren<ItemShopItem>().First(row => row.Object.GetComponentsInChildren<ItemSlot>().First().GetItem()!.itemID == StrangeEgg);
    }

    [Fact]
    public void A_question_follows_what_comes_in_while_it_is_asked()
    {
        play.Give(eAssetType.Jewel, 499 - DataManager.Instance.GetAssetAmount(eAssetType.Jewel));
        InventoryUI.Instance.ShowItemInfo(Add(Sword, C));
        DetailItemInfo.Instance.OnClick_CreateSocket();
        PriceButton yes = Find(Window, "소켓 생성");
        Assert.False(yes.IsPayable);
        play.Give(eAssetType.Jewel, 1);
        play.Step(0.1f);
        Assert.True(yes.IsPayable);
    }

    /// <summary>Of what the cube's stones and crystals are made of, this server's shop has only a part. What waits in a mail isn't bought.</summary>
    [Theory]
    [InlineData(BlessingJewel, A, false, Kind.ItemShop)]
    [InlineData(BlessingJewel, A, true, Kind.MailBox)]
    [InlineData(PurifiedCrystal, S, false, Kind.ItemShop)]
    [InlineData(MagicPowder, A, false, Kind.None)]    // only the oldest servers sell it
    [InlineData(MagicStone, A, false, Kind.None)]
    [InlineData(MagicStone, A, true, Kind.MailBox)]
    public void The_way_to_a_material_leads_where_there_is_more_of_it(eItemID id, eItemQuality quality, bool isMailed, Kind way)
    {
        var place = new SceneObject("test", play.World.Root);
        MaterialCell cell = MaterialCell.Build(place, 0f, 0f, play);
        ItemInfo material = ItemData.Instance.GetItem(id, quality)!;
        cell.Show((material, 1));
        if (isMailed)
            Util.SendMail("", ItemData.Instance.GetItem(id, quality)!);    // while the cell is looked at
        play.Step(1f);
        KitButton more = cell.Object.GetComponentsInChildren<KitButton>().Single();
        Assert.Equal(way != Kind.None, more.Object.ActiveSelf);
        if (way == Kind.None)
            Assert.Contains("*", ItemTooltip.GetText(material));
        else
            more.Button.Clicked!();
        Assert.Equal(way, ShellPlay.Windows.GetCurrentMessageBoxType());
    }
}
