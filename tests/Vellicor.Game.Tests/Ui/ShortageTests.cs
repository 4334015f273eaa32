namespace Vellicor.Game.Tests;

/// <summary>Tests the windows that say that the player has too little of something.</summary>
public sealed class ShortageTests : IDisposable
{
    readonly ShellPlay play = new();

    public void Dispose() => play.Dispose();

    static IEnumerable<string> Texts => Window.GetVisibleTexts();

    /// <summary>No shop sells honour, and during a match the shops are closed.</summary>
    [Theory]
    [InlineData(eAssetType.Gold, eGameType.Stage, true)]
    [InlineData(eAssetType.Gold, eGameType.PvP, false)]
    [InlineData(eAssetType.HonorPoint, eGameType.Stage, false)]
    public void The_player_reads_how_much_of_an_asset_is_missing_and_where_to_buy_it(eAssetType asset, eGameType battle, bool canBuy)
    {
        GameManager.Instance.SetCurrentGameType(battle);
        play.GiveAsset(asset, 321 - CountOwned(asset));
        ShellPlay.Windows.Show(play, eWindowType.NotEnoughAssetConfirm, asset, 987L, true);
        CheckWindow(canBuy);
    }

    /// <summary>The shop sells essence, but no living fire. The shop doesn't open over the world map.</summary>
    [Theory]
    [InlineData(eItemID.Essence, false, true)]
    [InlineData(eItemID.Essence, true, false)]
    [InlineData(eItemID.LivingFire, false, false)]
    public void The_player_reads_how_many_items_are_missing_and_where_to_get_them(eItemID itemID, bool isMapShown, bool canGetMore)
    {
        ItemInfo item = ItemData.Instance.GetItem(itemID)!;
        InventoryManager.Instance.AddItem(item, 321);
        WorldMap.Instance.Init();
        WorldMap.Instance.SetTabShown(isMapShown);
        ShellPlay.Windows.Show(play, eWindowType.NotEnoughItemConfirm, item, 987);
        CheckWindow(canGetMore);
    }

    [Fact]
    public void Before_a_purchase_the_player_reads_its_price_and_what_he_has()
    {
        Own(eAssetType.Jewel, 321);
        foreach (int price in (ReadOnlySpan<int>)[300, 200])
        {
            Payment.AskToBuy(null, eAssetType.Jewel, price, "보석", "보석", "확인", () => { });
            Assert.Equal((2, 1), (Texts.Count(text => text == $"{price}"), Texts.Count(text => text == "321")));    // the price also stands on the button
        }
    }

    /// <summary>The "+" button leads to whoever sells more. It shares its place with a narrower "OK" button.</summary>
    static void CheckWindow(bool hasPlus)
    {
        Assert.Contains("987", Texts);
        Assert.Contains("321", Texts.Select(text => text.Replace("[-]", "", StringComparison.Ordinal).Split(']')[^1]));
        KitButton[] buttons = [.. Window.GetComponentsInChildren<KitButton>().Where(button => button.Object.IsActive)];
        Assert.Equal(hasPlus, buttons.Any(button => button.Icon?.SpriteName == "plus"));
        Assert.Single(buttons, button => button.HasCaption(Captions.OK));
    }
}
