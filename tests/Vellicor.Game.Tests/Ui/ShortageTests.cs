namespace Vellicor.Game.Tests;

/// <summary>Tests the windows that say that the player has too little of something.</summary>
public sealed class ShortageTests : IDisposable
{
    readonly ShellPlay play = new();

    public void Dispose() => play.Dispose();

    /// <summary>The window has a "+" button, which leads to whoever sells more.</summary>
    static bool CanBuyMore => Window.GetComponentsInChildren<KitButton>().Any(button => button.Object.IsActive && button.Icon?.SpriteName == "plus");

    [Fact]
    public void A_player_with_too_little_gold_reads_how_much_he_has_and_needs()
    {
        Own(eAssetType.Gold, 321);

        OpenWindowAboutShortage(eAssetType.Gold, needed: 987);

        AssertShowsAmounts(owned: 321, needed: 987);
    }

    /// <summary>No shop sells honour, and during a match the shops are closed.</summary>
    [Theory]
    //          asset                  battle           can buy
    [InlineData(eAssetType.Gold,       eGameType.Stage, true)]
    [InlineData(eAssetType.Gold,       eGameType.PvP,   false)]
    [InlineData(eAssetType.HonorPoint, eGameType.Stage, false)]
    public void A_player_with_too_little_of_an_asset_can_go_to_the_shop_that_sells_it(eAssetType asset, eGameType battle, bool canBuy)
    {
        GameManager.Instance.SetCurrentGameType(battle);

        OpenWindowAboutShortage(asset, needed: 987);

        Assert.Equal(canBuy, CanBuyMore);
        Assert.True(Window.FindButton(Captions.OK).IsEnabled);
    }

    [Fact]
    public void A_player_with_too_few_materials_reads_how_many_he_has_and_needs()
    {
        Own(eItemID.Essence, count: 321);

        OpenWindowAboutShortage(eItemID.Essence, needed: 987);

        AssertShowsAmounts(owned: 321, needed: 987);
    }

    /// <summary>The shop sells essence, but no living fire. It doesn't open over the world map.</summary>
    [Theory]
    //          item                on the map  can buy
    [InlineData(eItemID.Essence,    false,      true)]
    [InlineData(eItemID.Essence,    true,       false)]
    [InlineData(eItemID.LivingFire, false,      false)]
    public void A_player_with_too_few_materials_can_go_to_the_shop_that_sells_them(eItemID item, bool isMapShown, bool canBuy)
    {
        WorldMap.Instance.Init();
        WorldMap.Instance.SetTabShown(isMapShown);

        OpenWindowAboutShortage(item, needed: 987);

        Assert.Equal(canBuy, CanBuyMore);
        Assert.True(Window.FindButton(Captions.OK).IsEnabled);
    }

    /// <summary>The question is the same window each time. The price also stands on its button.</summary>
    [Fact]
    public void Before_each_purchase_the_player_reads_its_price_and_what_he_has()
    {
        Own(eAssetType.Jewel, 321);

        AskToBuy(price: 300);
        string[] firstQuestion = [.. Window.GetVisibleTexts()];
        AskToBuy(price: 200);
        string[] secondQuestion = [.. Window.GetVisibleTexts()];

        Assert.Contains("321", firstQuestion);
        Assert.Equal(2, firstQuestion.Count(text => text == "300"));
        Assert.Contains("321", secondQuestion);
        Assert.Equal(2, secondQuestion.Count(text => text == "200"));

        static void AskToBuy(int price) => Payment.AskToBuy(null, eAssetType.Jewel, price, Captions.Buy, Captions.Buy, Captions.OK, () => { });
    }

    static void OpenWindowAboutShortage(eAssetType asset, long needed) =>
        WindowManager.Instance.Show(caller: null, eWindowType.NotEnoughAssetConfirm, asset, needed, showPlusIcon: true);

    static void OpenWindowAboutShortage(eItemID item, int needed) =>
        WindowManager.Instance.Show(caller: null, eWindowType.NotEnoughItemConfirm, ItemData.Instance.GetItem(item)!, needed);

    static void AssertShowsAmounts(int owned, int needed)
    {
        IEnumerable<string> texts = Window.GetVisibleTexts().Select(Markup.Strip);
        Assert.Contains($"{owned}", texts);
        Assert.Contains($"{needed}", texts);
    }
}
