/*
 * Checks how boxes get from a temporary storage into the player's bag, what stays behind when the
 * bag is full, and how the storage can be expanded. A typical test prepares the bag with
 * LeaveRoomInBag, puts boxes into the island storage with Store, opens the window and touches a
 * button. It then compares the stored boxes, the player's belongings and the cells on the screen.
 * The window has one ItemCell for each box, while a RewardCell stands for a single item or amount.
 */
using static Vellicor.Protocol.eAssetType;
using static Vellicor.Protocol.eItemID;

namespace Vellicor.Game.Tests;

/// <summary>The storages for boxes from islands and dungeons. Their contents wait there until the player has room for them.</summary>
public sealed class TempStorageTests : IDisposable
{
    const string BagIsFull = "인벤토리가 가득 찼습니다.";
    /// <summary>
    /// Contains the level that CreateBox gives to each box, so the two have to be changed together.
    /// </summary>
    const string GoodsOfIslandOfLevel3 = "자원섬 3레벨 자원";
    const string DiscardAll = "모두 버리기";

    readonly Headless play = Headless.NewPlayer(seed: 1);

    static IslandStorageData Storage => DataManager.Instance.userData.islandStorageData;

    /// <summary>
    /// Field initialisers run before the constructor's body, so the headless game already exists
    /// here.
    /// </summary>
    public TempStorageTests() => UIManager.Instance.Init();

    public void Dispose() => play.Dispose();

    [Fact]
    public void If_the_bag_has_room_for_one_item_the_player_gets_that_of_the_oldest_box_and_the_others_stay()
    {
        LeaveRoomInBag(items: 1);
        // The newer box holds two items, so it would also be noticed if the only free place went
        // to one of them.
        Store(olderBox: [Item(Bow)], newerBox: [Item(Sword), Item(ClothHat)]);
        // Keeps the storage's own window, because claiming can bring another one to the front, and
        // Window would then mean that one.
        SceneObject storage = OpenStorage();

        Touch(Captions.ClaimAll);

        Assert.Equal(1, CountOwned(Bow));
        Assert.Single(storage.GetComponentsInChildren<ItemCell>());
        IslandStorageInfoClass remainingBox = Assert.Single(Storage.GetBoxesFromNewest());
        // Equivalent ignores the order of the items. Both have to be there, so nothing was taken
        // from the newer box.
        Assert.Equivalent(new[] { Sword, ClothHat }, remainingBox.assets!.Select(asset => asset.itemID));
        // Only the beginning is compared, as the message may go on after this text.
        Assert.StartsWith(Locale.Text(BagIsFull), ShownMessage);
    }

    [Fact]
    public void Silver_in_a_box_needs_no_room_in_the_bag()
    {
        LeaveRoomInBag(items: 0);
        // Starts from zero, so that the amount below is exactly what came out of the box.
        Own(Silver, 0);
        Store([Item(Sword), Reward.Asset(Silver, 70)]);
        OpenStorage();

        Touch(Captions.ClaimAll);

        Assert.Equal(70, CountOwned(Silver));
        // A box can be emptied in part: the silver is gone, and the sword waits for room.
        Assert.Equal([Sword], Storage.GetBoxesFromNewest().Single().assets!.Select(asset => asset.itemID));
    }

    [Fact]
    public void After_all_boxes_were_claimed_a_window_shows_only_what_the_player_has_got()
    {
        LeaveRoomInBag(items: 1);
        // The bow takes the only free place and the silver needs none, so the sword has to stay
        // and mustn't be among the shown rewards: two of three.
        Store(olderBox: [Item(Bow)], newerBox: [Item(Sword), Reward.Asset(Silver, 70)]);
        OpenStorage();

        Touch(Captions.ClaimAll);

        IEnumerable<AssetInfoClass> shownRewards = Window.GetComponentsInChildren<RewardCell>().Select(cell => cell.GetAsset());
        Assert.Equal(2, shownRewards.Count());
        Assert.Single(shownRewards, reward => reward is { itemID: Bow, amount: 1 });
        Assert.Single(shownRewards, reward => reward is { assetType: Silver, amount: 70 });
    }

    /// <summary>A red dot would call the player again and again, though he can do nothing with the storage.</summary>
    [Fact]
    public void A_storage_whose_items_dont_fit_into_the_bag_has_no_red_dot()
    {
        LeaveRoomInBag(items: 1);
        Store([Item(Bow), Item(Sword)]);
        // Has to be read before the claim, which changes the answer. One item still fits at this
        // time.
        bool wasMarked = TempStorageKind.Island.HasMark(DataManager.Instance.userData);
        OpenStorage();

        Touch(Captions.ClaimAll);

        Assert.True(wasMarked);
        // The sword is still in the storage, so the mark depends on what can be claimed and not on
        // whether there are boxes.
        Assert.False(TempStorageKind.Island.HasMark(DataManager.Instance.userData));
    }

    [Fact]
    public void The_storage_and_its_boxes_have_room_for_all_that_they_show()
    {
        Store(olderBox: [Item(Bow)], newerBox: [Item(Sword), Reward.Asset(Silver, 70), Item(ClothHat)]);

        OpenStorage();
        // Copied into a list at once, so that it describes the storage before the touch opens a
        // box over it.
        List<string> faultsOfStorage = [.. LayoutCheck.FindFaults(play.World)];
        Touch(Window.GetComponentsInChildren<ItemCell>().First());
        Wait(seconds: 0.5f);

        Assert.Empty(faultsOfStorage);
        Assert.Empty(LayoutCheck.FindFaults(play.World));
    }

    [Fact]
    public void A_touch_on_a_box_shows_where_it_comes_from_and_what_it_contains()
    {
        Store([Item(Bow), Item(Sword)]);
        OpenStorage();

        OpenOnlyBox();

        Assert.Contains(GoodsOfIslandOfLevel3, WindowText);
        Assert.Equal([Bow, Sword], FindShownItems());
    }

    [Fact]
    public void If_the_bag_has_room_for_half_of_a_box_the_box_stays_open_and_shows_the_other_half()
    {
        LeaveRoomInBag(items: 1);
        Store([Item(Bow), Item(Sword)]);
        OpenStorage();
        OpenOnlyBox();

        Touch(Captions.Claim);
        Assert.StartsWith(Locale.Text(BagIsFull), ShownMessage);
        Assert.Equal(eWindowType.BagDismantling, ShownWindow);
        // The full bag brings up the window for dismantling. Only after it is closed does Window
        // mean the opened box again, in which FindShownItems looks.
        WindowManager.Instance.CloseWindow();

        Assert.Equal(1, CountOwned(Bow));
        Assert.Equal([Sword], FindShownItems());
    }

    [Fact]
    public void When_a_box_is_empty_it_disappears_from_the_storage()
    {
        // The bag isn't filled here, so both items find room and nothing remains in the box.
        Store([Item(Bow), Item(Sword)]);
        OpenStorage();
        OpenOnlyBox();

        Touch(Captions.Claim);
        Wait(seconds: 0.5f);

        // The window of the box has closed by itself, as the test closes none.
        Assert.Equal(eWindowType.IslandTempStorage, ShownWindow);
        Assert.Empty(Window.GetComponentsInChildren<ItemCell>());
        Assert.Empty(Storage.GetBoxesFromNewest());
    }

    /// <summary>If the boxes were built anew each second, a touch could miss them.</summary>
    [Fact]
    public void As_long_as_no_box_arrives_the_boxes_on_the_screen_stay_the_same()
    {
        Store([Item(Bow)]);
        // Holds on to the object itself; searching again after the wait would also find a rebuilt
        // box.
        ItemCell box = OpenStorage().GetComponentsInChildren<ItemCell>().Single();

        Wait(seconds: 2f);

        Assert.False(box.Object.IsDestroyed);
    }

    [Theory]
    [InlineData(eWindowType.IslandTempStorage, 200)]
    [InlineData(eWindowType.MaterialTempStorage, 1000)]
    public void Jewels_expand_a_storage_by_a_row_of_six_boxes(eWindowType storage, int price)
    {
        // One more than the price, so that the single jewel left at the end proves that exactly
        // the price was paid.
        Own(Jewel, price + 1);
        SceneObject window = OpenStorage(storage);
        string previousRoom = window.Read();

        Touch(window.GetComponentsInChildren<PriceButton>().Single());
        Touch(Captions.ExpandStorage);

        // Three rows of six make 18, and a fourth makes 24. The first number counts the boxes, of
        // which there are none.
        Assert.Contains("0/18", previousRoom);
        Assert.Contains("0/24", window.Read());
        Assert.Equal(1, CountOwned(Jewel));
    }

    [Theory]
    [InlineData(eWindowType.IslandTempStorage)]
    [InlineData(eWindowType.MaterialTempStorage)]
    public void A_storage_with_120_boxes_cannot_be_expanded_further(eWindowType storage)
    {
        UserSaveData save = DataManager.Instance.userData.userSaveData;
        // 17 bought rows and 3 make 20, and 20 * 6 = 120 boxes. Both storages are set, as the
        // theory runs for either.
        save.expandedIslandStorageRow = save.expandedMaterialStorageRow = 17;    // and three rows from the start

        OpenStorage(storage);

        Assert.Contains("0/120", WindowText);
        // The button is still part of the window, but inactive.
        Assert.False(Window.GetComponentsInChildren<PriceButton>().Single().Object.IsActive);
    }

    /// <summary>An island yields a box every hour.</summary>
    [Fact]
    public void A_box_that_arrives_while_the_storage_is_open_can_be_claimed_at_once()
    {
        Own(Silver, 0);
        OpenStorage();
        Wait(seconds: 1f);

        Store([Reward.Asset(Silver, 70)]);
        // The window isn't opened again, so it has to notice the new box by itself during this
        // time.
        Wait(seconds: 2f);
        Touch(Captions.ClaimAll);

        Assert.Equal(70, CountOwned(Silver));
    }

    /// <summary>The player has only agreed to lose the boxes that he has seen.</summary>
    [Fact]
    public void A_box_that_arrives_while_the_player_is_asked_whether_to_discard_all_is_kept()
    {
        Store([Item(Bow)]);
        OpenStorage();
        Touch(DiscardAll);

        // Arrives between the question and the answer, so OK may only remove the bow.
        Store([Item(Sword)]);
        Wait(seconds: 2f);
        Touch(Captions.OK);
        Wait(seconds: 0.1f);

        Assert.Equal(Sword, Assert.Single(Storage.GetBoxesFromNewest()).assets!.Single().itemID);
        Assert.Single(Window.GetComponentsInChildren<ItemCell>());
    }

    static AssetInfoClass Item(eItemID item) => Reward.Item(item, eItemQuality.A);

    static void LeaveRoomInBag(int items)
    {
        // Staffs of quality C differ from all items in the boxes, so they don't disturb
        // CountOwned.
        FillBag(Staff, eItemQuality.C);
        // The first item is looked up anew in each round. With 0 the loop does nothing, and the
        // bag stays full.
        for (int i = 0; i < items; i++)
            InventoryManager.Instance.RemoveItem(InventoryManager.Instance.GetItems()[0]);
    }

    /// <summary>Adds a box to those in the storage.</summary>
    static void Store(AssetInfoClass[] box) => Storage.LoadSave(Json.Write(new[] { CreateBox(box) }));

    /// <summary>
    /// The older box comes first. As CreateBox gives the same time to all, only the order in this
    /// array tells them apart.
    /// </summary>
    static void Store(AssetInfoClass[] olderBox, AssetInfoClass[] newerBox) => Storage.LoadSave(Json.Write(new[] { CreateBox(olderBox), CreateBox(newerBox) }));

    static IslandStorageInfoClass CreateBox(AssetInfoClass[] assets) => new() { islandLevel = 3, remainTime = "2026-01-01 00:00:00", assets = assets };

    static SceneObject OpenStorage(eWindowType storage = eWindowType.IslandTempStorage)
    {
        OpenWindow(storage);
        Wait(seconds: 0.5f);    // until the window has its full size
        return Window;
    }

    /// <summary>
    /// Single makes the test fail if the storage doesn't show exactly one box.
    /// </summary>
    static void OpenOnlyBox()
    {
        Touch(Window.GetComponentsInChildren<ItemCell>().Single());
        Wait(seconds: 0.5f);
    }

    static IEnumerable<eItemID> FindShownItems() => Window.GetComponentsInChildren<RewardCell>().Select(cell => cell.GetAsset().itemID);
}
