using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game.Tests;

/// <summary>Smith and alchemist, by their windows on the map.</summary>
public sealed class StationTests : IDisposable
{
    readonly ShellPlay play = new();

    static InventoryManager bag => InventoryManager.Instance;
    static StorageManager storage => StorageManager.Instance;
    static long Jewels => DataManager.Instance.GetAssetAmount(eAssetType.Jewel);
    static SceneObject Window => ShellPlay.Windows.GetCurrentMessageBoxObject()!;

    public StationTests()
    {
        WorldMap.Instance.Init();
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
        play.Step(0.1f);
    }

    public void Dispose() => play.Dispose();

    static ItemInfo Item(eItemID id, eItemQuality quality) => ItemData.Instance.GetItem(id, quality)!;

    /// <param name="recipe">Its row, or the offer's on the second tab.</param>
    void Open(Kind station, int recipe, long jewels)
    {
        play.Give(eAssetType.Jewel, jewels - Jewels);
        ShellPlay.Windows.Show(play, station);
        Window.GetComponentsInChildren<RecipeList>().First().Choose(recipe);
        play.Step(0.3f);
    }

    /// <summary>The left button makes one piece, the alchemist's right one all.</summary>
    void Press(int button)
    {
        play.Touch(Window.GetComponentsInChildren<PriceButton>().Where(price => price.Object.IsActive).ElementAt(button).Object);
        play.Step(0.3f);
    }

    [Theory]
    //          metal, ore, jewels; made, jewels left, shown at the end
    [InlineData(10, 40, 15, 1, 0, Kind.Smithy)]
    [InlineData(25, 100, 100, 1, 85, Kind.Smithy)]
    [InlineData(9, 40, 15, 0, 15, Kind.NotEnoughItemConfirm)]
    [InlineData(10, 39, 15, 0, 15, Kind.NotEnoughItemConfirm)]
    [InlineData(10, 40, 14, 0, 14, Kind.NotEnoughAssetConfirm)]
    public void The_smith_takes_metal_of_the_best_grade_from_the_bag_and_ore_from_the_storage(int metal, int ore, long jewels,
        int made, long left, Kind shown)
    {
        bag.AddItem(Item(Metal, S), metal);
        bag.AddItem(Item(Metal, A), 500);
        storage.AddItem(ItemData.Instance.GetItem(Ore1), ore);
        while (metal == 10 && !bag.IsFullInventory())    // its last pieces make room
            bag.AddNewItem(Item(RingMage, S));
        Open(Kind.Smithy, 0, jewels);
        play.Touch(Window.GetComponentsInChildren<PriceButton>().Single().Object);
        play.Step(0.3f);
        Assert.Equal((shown, made, left), (ShellPlay.Windows.GetCurrentMessageBoxType(), bag.GetItemCount(ReinforcedMetal), Jewels));
        Assert.Equal((metal - 10 * made, ore - 40 * made, 500),
            (bag.GetItemCount(Item(Metal, S)), storage.GetItemCount(Ore1), bag.GetItemCount(Item(Metal, A))));
    }

    [Theory]
    [InlineData(1000, 20)]    // no more at one go
    [InlineData(25, 2)]
    public void The_alchemist_brews_as_many_potions_as_can_be_paid(long jewels, int made)
    {
        storage.AddItem(ItemData.Instance.GetItem(Lumber1), 900);
        storage.AddItem(ItemData.Instance.GetItem(Flower1), 900);
        Open(Kind.AlchemistCamp, 1, jewels);
        Press(1);
        Assert.Equal((made, 900 - 40 * made, jewels - 10 * made), (storage.GetItemCount(PortionDefence), storage.GetItemCount(Lumber1), Jewels));
    }

    /// <summary>A stack holds fewer than a recipe takes.</summary>
    [Fact]
    public void The_alchemist_takes_materials_from_several_stacks()
    {
        storage.AddItem(ItemData.Instance.GetItem(Lumber1), 450);
        storage.AddItem(ItemData.Instance.GetItem(Flower1), 401);
        Open(Kind.AlchemistCamp, 6, jewels: 1000);
        Assert.EndsWith("[2]", Window.GetComponentsInChildren<RecipeList>().First().Object.GetComponentsInChildren<KitButton>().ElementAt(6).Caption!.Text, StringComparison.Ordinal);
        Label all = Window.GetComponentsInChildren<PriceButton>().ElementAt(1).Button.Caption!;
        Assert.Contains("2", all.Text, StringComparison.Ordinal);
        Press(1);
        Assert.Equal((2, 50, 1, 900), (storage.GetItemCount(RarePortionDefence), storage.GetItemCount(Lumber1), storage.GetItemCount(Flower1), Jewels));
        Assert.DoesNotContain(all.Text, char.IsDigit);    // nothing can be made any more
    }

    [Theory]
    [InlineData(Kind.AlchemistCamp, 3)]
    [InlineData(Kind.Smithy, 0)]
    public void The_alchemist_remembers_the_last_potion(Kind station, int recipe)
    {
        Open(station, 3, jewels: 0);
        ShellPlay.Windows.CloseAll();
        ShellPlay.Windows.Show(play, station);
        Assert.Equal(recipe, Window.GetComponentsInChildren<RecipeList>().First().ChosenIndex);
    }

    /// <summary>Only what still fits on a stack of its own kind is made or sold, and nothing is paid for the rest.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void A_full_storage_takes_what_finds_a_place_on_a_stack(int room)
    {
        ItemInfo potion = ItemData.Instance.GetItem(PortionDefence)!;
        storage.AddItem(potion, potion.GetMaxStackCount() - room);
        storage.AddItem(ItemData.Instance.GetItem(Lumber1), 199);
        storage.AddItem(ItemData.Instance.GetItem(Flower1), 199);
        while (!storage.IsFullInventory())
            storage.AddNewItem(ItemData.Instance.GetItem(Ore1)!);
        Open(Kind.AlchemistCamp, 1, jewels: 1000);
        for (int i = 0; i < 2; i++)
        {
            Press(1);
            if (ShellPlay.Windows.IsShowMessageBox(Kind.NeedAssetQuestion))    // an offer of more room
                ShellPlay.Windows.OnClick_Cancel();
        }
        Assert.Equal((potion.GetMaxStackCount(), 199 - 40 * room, 1000 - 10 * room), (storage.GetItemCount(potion), storage.GetItemCount(Lumber1), Jewels));
        Window.GetComponentsInChildren<TabControl>().First().SetActiveTab(1, setActive: true, fireChangedTabEvent: true);
        Press(1);
        Assert.Equal(1000 - 10 * room, Jewels);
        Assert.Empty(DataManager.Instance.userData.mailData.mailList);
        storage.ConsumeItem(potion, 1);
        Press(1);
        Assert.Equal((potion.GetMaxStackCount(), 900 - 10 * room), (storage.GetItemCount(potion), Jewels));
    }

    /// <summary>The scroll comes by mail, and only when the server answered; what is missing by then stops it as well.</summary>
    [Theory]
    [InlineData("OK", 30, 0, 0, 1)]
    [InlineData("OK", 29, 5000, 29, 0)]    // one is used up elsewhere meanwhile
    [InlineData("no", 30, 5000, 30, 0)]
    [InlineData(null, 30, 5000, 30, 0)]    // no answer at all
    public void The_enchantress_is_paid_only_for_a_scroll_that_is_sent(string? answer, int fires, long jewelsLeft, int firesLeft, int scrolls)
    {
        foreach (var (id, count) in (ReadOnlySpan<(eItemID, int)>)[(LivingFire, 30), (DemonCrystal, 30), (DarkStone, 40), (AncientParchment, 30)])
            bag.AddItem(ItemData.Instance.GetItem(id), count);
        Open(Kind.Enchantress, 0, jewels: 5000);
        Press(0);
        Press(0);    // in vain: the first touch waits for its answer
        bag.ConsumeItem(LivingFire, 30 - fires);
        if (answer is not null)
            play.Server.Answer(answer);
        play.Step(6f);
        List<MailInfo> mails = DataManager.Instance.userData.mailData.mailList;
        Assert.Equal((jewelsLeft, firesLeft, scrolls), (Jewels, bag.GetItemCount(LivingFire), mails.Count));
        Assert.All(mails, mail => Assert.Equal((S, 1L, 0), (mail.assetList[0].itemQuility, mail.assetList[0].amount, (mail.assetList[0].itemID - MagicScrollSplash) % 3)));
        Assert.True(Window.GetComponentsInChildren<KitButton>().All(button => !button.IsLocked));
    }

    [Fact]
    public void The_battle_waits_for_the_enchantress_only_once_she_is_at_work()
    {
        foreach (var (id, count) in EnchantInfo.enchantList[0].materialList)
            bag.AddItem(ItemData.Instance.GetItem(id), count);
        Open(Kind.Enchantress, 0, jewels: 4999);
        Press(0);
        ShellPlay.Windows.OnClick_Confirm();    // a jewel is missing
        Assert.False(GameManager.Instance.IsPause());
        play.Give(eAssetType.Jewel, 1);
        Press(0);
        Assert.True(GameManager.Instance.IsPause());
        play.Server.Answer("no");
        Assert.True(GameManager.Instance.IsPause());
        ShellPlay.Windows.CloseAll();
        play.Step(0.5f);
        Assert.False(GameManager.Instance.IsPause());
    }

    /// <summary>The way to the jewels is for those who don't stand in a shop.</summary>
    [Theory]
    [InlineData(Kind.ItemShop, false)]
    [InlineData(Kind.AlchemistCamp, false)]
    [InlineData(Kind.Smithy, true)]
    public void Only_workshops_lead_to_the_jewels_that_are_short(Kind window, bool leads)
    {
        bag.AddItem(Item(Metal, S), 10);
        storage.AddItem(ItemData.Instance.GetItem(Ore1), 40);
        play.Give(eAssetType.Jewel, -Jewels);
        if (window == Kind.ItemShop)
            ShellPlay.Windows.Show<ItemInfo?>(play, window, Item(PromotionStone, A));
        else
            ShellPlay.Windows.Show(play, window);
        if (window == Kind.AlchemistCamp)
            Window.GetComponentsInChildren<TabControl>().First().SetActiveTab(1, setActive: true, fireChangedTabEvent: true);
        play.Step(0.5f);
        Window.GetComponentsInChildren<PriceButton>().Last(button => button.Object.IsActive && button.Asset == eAssetType.Jewel).Button.Button.Click();
        play.Step(0.5f);
        Assert.Equal((Kind.NotEnoughAssetConfirm, leads),
            (ShellPlay.Windows.GetCurrentMessageBoxType(), Window.GetComponentsInChildren<KitButton>().Any(button => button.Object.IsActive && button.Icon?.SpriteName == "plus")));
    }

    [Theory]
    [InlineData(eAssetType.Jewel)]
    [InlineData(eAssetType.Gold)]
    [InlineData(eAssetType.Silver)]
    [InlineData(eAssetType.ResetTicket)]
    public void What_is_short_is_sold_where_the_plus_leads(eAssetType asset)
    {
        Assert.False(Payment.CheckAffordable(play, asset, long.MaxValue));
        play.Step(0.5f);
        play.Touch(Window.GetComponentsInChildren<KitButton>().Single(button => button.Object.IsActive && button.Icon?.SpriteName == "plus").Object);
        play.Step(0.5f);
        Assert.False(ShellPlay.Windows.IsActiveMessageBox());
        var shop = (eStoreType)StoreUI.Instance.Object.GetComponentsInChildren<TabControl>().First().GetActivedIndex();
        Assert.Contains(DataManager.Instance.userData.storeData.GetItemList(shop), offer => offer.GetReturnAsset() == asset);
    }

    /// <summary>Another one was chosen, or the window is closing, when the answer comes.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_scroll_that_nobody_asked_for_is_not_made(bool isLeft)
    {
        foreach (var (id, count) in EnchantInfo.enchantList.SelectMany(enchant => enchant.materialList))
            bag.AddItem(ItemData.Instance.GetItem(id), count);
        Open(Kind.Enchantress, 0, jewels: 5000);
        Press(0);
        if (isLeft)
            ShellPlay.Windows.CloseMessageBox();
        else
            Window.GetComponentsInChildren<RecipeList>().First().Choose(1);
        play.Server.Answer("OK");
        Assert.Equal((5000, 0), (Jewels, DataManager.Instance.userData.mailData.mailList.Count));
    }

    [Fact]
    public void Scrolls_of_all_grades_are_counted_where_they_are_made()
    {
        foreach (var (id, count) in (ReadOnlySpan<(eItemID, int)>)[(MagicScrollSplash, 4), (MagicScrollSplash2, 2), (MagicScrollSplash3, 1), (MagicScrollFrozen, 9)])
            bag.AddItem(Item(id, S), count);
        Open(Kind.Enchantress, 0, jewels: 0);
        Assert.Equal(7, Window.GetComponentsInChildren<ItemSlot>().First().GetItem()!.count);
    }

    [Fact]
    public void Grades_of_scrolls_come_as_often_as_is_said()
    {
        int[] drawn = new int[3];
        for (int i = 0; i < 100_000; i++)
            drawn[EnchantInfo.enchantList[0].DrawGrade()]++;
        Assert.Equal([79, 20, 1], drawn.Select(count => (int)MathF.Round(count / 1000f)));
    }

    [Theory]
    [InlineData(eEnchantID.Splash, 10, 30)]
    [InlineData(eEnchantID.Piercing, 10, 30)]
    [InlineData(eEnchantID.None, 0, 0)]
    public void Scrolls_of_a_kind_differ_in_strength(eEnchantID kind, int weakest, int strongest) =>
        Assert.Equal((weakest, strongest), (Enchantress.GetMinAbilityPercentage(kind), Enchantress.GetMaxAbilityPercentage(kind)));
}
