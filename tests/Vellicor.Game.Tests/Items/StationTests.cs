using Kind = Vellicor.Game.eMessageBoxType;
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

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
        Window.GetBelow<RecipeList>().First().Choose(recipe);
        play.Step(0.3f);
    }

    /// <summary>The right button makes one piece, the left one all.</summary>
    void Press(int button)
    {
        play.Touch(Window.GetBelow<PriceButton>().Where(price => price.Object.IsActive).ElementAt(button).Object);
        play.Step(0.3f);
    }

    [Theory]
    //          button, metal, ore, jewels; made, jewels left, shown at the end
    [InlineData(1, 10, 40, 15, 1, 0, Kind.Smithy)]
    [InlineData(1, 25, 100, 100, 1, 85, Kind.Smithy)]
    [InlineData(0, 25, 100, 100, 2, 70, Kind.Smithy)]
    [InlineData(0, 500, 900, 1000, 10, 850, Kind.Smithy)]
    [InlineData(0, 500, 900, 35, 2, 5, Kind.Smithy)]
    [InlineData(1, 9, 40, 15, 0, 15, Kind.NotEnoughItemConfirm)]
    [InlineData(1, 10, 39, 15, 0, 15, Kind.NotEnoughItemConfirm)]
    [InlineData(0, 10, 40, 14, 0, 14, Kind.NotEnoughAssetConfirm)]
    public void The_smith_takes_metal_of_the_best_grade_from_the_bag_and_ore_from_the_storage(int button, int metal, int ore, long jewels, int made, long left, Kind shown)
    {
        bag.AddItem(Item(Metal, S), metal);
        bag.AddItem(Item(Metal, A), 500);
        storage.AddItem(ItemData.Instance.GetItem(Ore1), ore);
        Open(Kind.Smithy, 0, jewels);
        Press(button);
        Assert.Equal((shown, made, left), (ShellPlay.Windows.GetCurrentMessageBoxType(), bag.GetItemCount(ReinforcedMetal), Jewels));
        Assert.Equal((metal - 10 * made, ore - 40 * made, 500), (bag.GetItemCount(Item(Metal, S)), storage.GetItemCount(Ore1), bag.GetItemCount(Item(Metal, A))));
    }

    /// <summary>A stack holds fewer than a recipe takes.</summary>
    [Fact]
    public void The_alchemist_takes_materials_from_several_stacks()
    {
        storage.AddItem(ItemData.Instance.GetItem(Lumber1), 450);
        storage.AddItem(ItemData.Instance.GetItem(Flower1), 401);
        Open(Kind.AlchemistCamp, 6, jewels: 1000);
        Assert.EndsWith("[2]", Window.GetBelow<RecipeList>().First().Object.GetBelow<KitButton>().ElementAt(6).Caption!.Text, StringComparison.Ordinal);
        Press(0);
        Assert.Equal((2, 50, 1, 900), (storage.GetItemCount(RarePortionDefence), storage.GetItemCount(Lumber1), storage.GetItemCount(Flower1), Jewels));
    }

    /// <summary>Only what still fits on a stack of its own kind is made or sold, and nothing is paid for the rest.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void A_full_storage_takes_what_finds_a_place_on_a_stack(int room)
    {
        ItemInfo potion = ItemData.Instance.GetItem(PortionDefence)!;
        storage.AddItem(potion, potion.GetMaxStackCount() - room);
        storage.AddItem(ItemData.Instance.GetItem(Lumber1), 398);
        storage.AddItem(ItemData.Instance.GetItem(Flower1), 398);
        while (!storage.IsFullInventory())
            storage.AddNewItem(ItemData.Instance.GetItem(Ore1)!);
        Open(Kind.AlchemistCamp, 1, jewels: 1000);
        for (int i = 0; i < 2; i++)
            Press(0);
        Assert.Equal((potion.GetMaxStackCount(), 398 - 40 * room, 1000 - 10 * room), (storage.GetItemCount(potion), storage.GetItemCount(Lumber1), Jewels));
        Window.GetBelow<TabControl>().First().SetActiveTab(1, setActive: true, fireChangedTabEvent: true);
        Press(1);
        Assert.Equal(1000 - 10 * room, Jewels);
        Assert.Empty(DataManager.Instance.userData.mailData.mailList);
        storage.ConsumeItem(potion, 1);
        Press(1);
        Assert.Equal((potion.GetMaxStackCount(), 900 - 10 * room), (storage.GetItemCount(potion), Jewels));
    }
}
