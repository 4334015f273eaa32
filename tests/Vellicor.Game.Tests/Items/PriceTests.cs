using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>The buttons of shops and workshops that show a price.</summary>
public sealed class PriceTests : ItemWindowPlay
{
    const string ForHighestLevelOfGrade = "+5 강화용";

    /// <summary>Windows with a price button. Each of them returns the button.</summary>
    static readonly Dictionary<string, Func<KitButton>> pricedDeeds = new()
    {
        ["convert essences"] = () => OpenConversion(Essence).FindButton(Captions.Convert),
        ["promote a sword"] = () => OpenDetails(Own(Sword, C, level: 5)).FindButton(Captions.Promote),
        ["synthesize a sword"] = () =>
        {
            Own(Bow, C, level: 5);    // is used up for it
            return OpenDetails(Own(Sword, C, level: 5)).FindButton(Captions.Synthesize);
        },
        ["reinforce a sword"] = () =>
        {
            Own(Metal, C, count: 100);
            return OpenDetails(Own(Sword, C)).FindButton(Captions.Reinforce);
        },
        ["buy an artifact"] = () =>
        {
            string scroll = DataManager.Instance.userData.userArtifactData.GetArtifact(eArtifactType.AncientScroll).GetName();
            return OpenWindow(eWindowType.ArtifactShop).Find<ListRow>(scroll).FindButton(Captions.Purchase);
        },
    };

    /// <summary>The button follows each change of the bag while the window is open.</summary>
    [Theory]
    //          deed                  price
    [InlineData("convert essences",   10, Essence,           C)]
    [InlineData("promote a sword",    4,  PromotionStone,    C)]
    [InlineData("synthesize a sword", 1,  SynthesisMaterial, C)]
    [InlineData("reinforce a sword",  4,  Essence,           C)]
    [InlineData("buy an artifact",    10, StrangeEgg,        B)]
    public void A_button_is_enabled_while_the_player_has_everything_that_it_costs(string deed, int count, eItemID material, eItemQuality quality)
    {
        Own(eAssetType.Gold, 1000);
        ItemInfo stack = Own(material, quality, count);
        KitButton button = pricedDeeds[deed]();
        Assert.True(button.IsEnabled);

        Bag.ConsumeItem(stack, 1);
        Wait(seconds: 0.1f);
        Assert.False(button.IsEnabled);

        Bag.AddItem(GetItem(material, quality), 1);
        Wait(seconds: 0.1f);
        Assert.True(button.IsEnabled);
    }

    [Fact]
    public void After_a_purchase_all_offers_that_have_become_too_expensive_are_disabled()
    {
        const int gold = 200;
        Own(eAssetType.Gold, gold);
        OpenWindow(eWindowType.ItemShop, GetItem(Essence, C));
        PriceButton[] payableOffers = [.. Window.GetComponentsInChildren<PriceButton>().Where(button => button is { Asset: eAssetType.Gold, Price: <= gold })];
        Assert.All(payableOffers, offer => Assert.True(offer.KitButton.IsEnabled));

        Touch(payableOffers[0]);
        Wait(seconds: 0.1f);

        Assert.All(payableOffers, offer => Assert.False(offer.KitButton.IsEnabled));
    }

    /// <summary>An artifact takes 89 eggs. The shop sells packs of 20 eggs for 1000 gold each.</summary>
    [Theory]
    //          owned  gold
    [InlineData(0,     5000)]
    [InlineData(50,    2000)]
    [InlineData(89,    1000)]    // He has enough, so the shop offers a single pack as usual.
    public void The_shop_offers_as_many_packs_as_the_player_needs(int ownedEggs, long price)
    {
        Own(StrangeEgg, count: ownedEggs);

        ItemShopRow offer = OpenShopForEggs(neededCount: 89);

        Assert.Equal(price, ReadPrice(offer.Object, Captions.Buy));
    }

    /// <summary>A newcomer would take the proposed amount for the price of a single attempt.</summary>
    [Fact]
    public void The_shop_says_up_to_which_level_the_proposed_materials_suffice()
    {
        Own(eAssetType.Gold, 1_000_000);
        ItemInfo sword = Own(Sword, B);
        DataManager.Instance.userData.heroData.GetHero(eUnitID.GrandKnight)!.Wear(sword);
        ShellPlay.Windows.Show(caller: null, eWindowType.ItemReinforce, sword, false);
        Window.GetComponentsInChildren<MaterialCell>().First().Touch("shop");
        ItemShopRow offer = FindOffer(Essence, B);

        Assert.Contains(ForHighestLevelOfGrade, offer.Read(), StringComparison.Ordinal);
        offer.Touch("minus");
        Assert.DoesNotContain(ForHighestLevelOfGrade, offer.Read(), StringComparison.Ordinal);
    }

    /// <summary>A pack of 20 eggs costs 1000 gold.</summary>
    [Theory]
    //          needed eggs  price
    [InlineData(0,           3000)]    // The shop was opened by itself, and not from a window that needs eggs.
    [InlineData(40,          2000)]
    public void The_shop_offers_as_many_packs_as_last_time_unless_the_player_needs_a_certain_number_of_eggs(int neededEggs, long price)
    {
        ItemShopRow offerLastTime = OpenShopForEggs(neededCount: 1);
        offerLastTime.Touch("plus");
        offerLastTime.Touch("plus");    // three packs
        CloseWindows();
        Own(eAssetType.Gold, 100_000);

        ItemShopRow offer = OpenShopForEggs(neededEggs);

        Assert.Equal(price, ReadPrice(offer.Object, Captions.Buy));
    }

    [Fact]
    public void The_button_of_a_question_is_enabled_as_soon_as_the_player_can_pay()
    {
        Own(eAssetType.Jewel, 499);
        OpenDetails(Own(Sword, C)).Touch(Captions.CreateSocket);    // costs 500 jewels
        KitButton confirmButton = Window.FindButton(Captions.CreateSocket);
        Assert.False(confirmButton.IsEnabled);

        Own(eAssetType.Jewel, 500);
        Wait(seconds: 0.1f);

        Assert.True(confirmButton.IsEnabled);
    }

    [Theory]
    [InlineData(BlessingJewel)]
    [InlineData(PurifiedCrystal)]
    public void The_button_beside_a_material_leads_to_the_shop_that_sells_it(eItemID material)
    {
        ShowMaterial(material).FindButton("shop").Button.Click();

        Assert.Equal(eWindowType.ItemShop, ShownWindow);
    }

    [Theory]
    [InlineData(BlessingJewel)]
    [InlineData(MagicStone)]    // No shop sells it.
    public void If_a_material_waits_in_a_mail_the_button_beside_it_leads_there(eItemID material)
    {
        MaterialCell cell = ShowMaterial(material);

        Util.SendMail("", ItemData.Instance.GetItem(material)!);
        Wait(seconds: 1f);
        cell.FindButton("mail").Button.Click();

        Assert.Equal(eWindowType.MailBox, ShownWindow);
    }

    [Theory]
    [InlineData(MagicPowder)]    // Only the shop of main server 1 sells it.
    [InlineData(MagicStone)]
    public void A_material_that_the_player_cant_buy_has_no_button_and_its_tooltip_says_where_it_comes_from(eItemID material)
    {
        const string beginningOfLineAboutSource = "* ";

        MaterialCell cell = ShowMaterial(material);

        Assert.DoesNotContain(cell.Object.GetComponentsInChildren<KitButton>(), button => button.Object.IsActive);
        Assert.Contains(beginningOfLineAboutSource, ItemTooltip.GetText(ItemData.Instance.GetItem(material)!), StringComparison.Ordinal);
    }

    [Fact]
    public void A_button_can_show_the_same_price_in_another_currency()
    {
        PriceButton button = Kit.PriceButton(play.World.Root, new Rect(0f, 0f, 100f, 80f), "", eAssetType.Silver, price: 5, onClicked: null);

        button.ShowPrice(eAssetType.Jewel, 5);

        Assert.Equal(eAssetType.Jewel, button.Asset);
        Assert.Equal(5, button.Price);
    }

    /// <summary>Opens the shop from a window that needs eggs, and returns the row that sells them.</summary>
    static ItemShopRow OpenShopForEggs(int neededCount)
    {
        ItemInfo egg = GetItem(StrangeEgg, B);
        ShellPlay.Windows.Show(caller: null, eWindowType.ItemShop, egg, neededCount, 0);
        return FindOffer(StrangeEgg, B);
    }

    /// <summary>Shows a material that is needed somewhere, as all workshops do.</summary>
    MaterialCell ShowMaterial(eItemID material)
    {
        MaterialCell cell = MaterialCell.Build(new SceneObject("test", play.World.Root), 0f, 0f, play);
        cell.Show((ItemData.Instance.GetItem(material)!, 1));
        Wait(seconds: 1f);
        return cell;
    }
}
