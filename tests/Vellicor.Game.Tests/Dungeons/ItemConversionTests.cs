/*
 * Plays the conversion of swords into an Excalibur through the windows of a map dungeon, and
 * checks texts, inventory and payment. A test first calls AllowConversion, then adds the items it
 * needs, and then lets OpenConversions show the tab. Conversion looks up its row in the window
 * shown at that moment, so it works only while that tab is open. SetSourceItem chooses an item
 * directly where the selection window isn't the subject.
 */
using static Vellicor.Game.Tests.DungeonScenes;
using static Vellicor.Protocol.eItemID;

namespace Vellicor.Game.Tests;

/// <summary>A dungeon of the map converts a well enhanced item into one of its own, once a month.</summary>
public sealed class ItemConversionTests : IDisposable
{
    const string Convert = "장비 아이템 변환";
    const string TwoWeeksAfterFirstVictory = "이 던전을 처음 클리어하고 14일이 지나면 장비 아이템을 변환할 수 있습니다.";
    const string OneItemInThirtyDays = "이 던전에서는 30일마다 아이템 1개만 변환할 수 있습니다.";
    const string SwordWithThirtyEnhancements = "30강 이상 무기-검";
    const string ItemIsLocked = "잠금이 설정된 아이템입니다.";

    /// <summary>
    /// Not readonly, because a restart puts another game here. Dispose then ends the game that is
    /// current.
    /// </summary>
    Headless play = Veteran.Start(stage: 1000, strength: 1000);

    /// <summary>It makes an Excalibur out of two kinds of swords.</summary>
    static WorldMapDungeonInfo EleventhDungeon => DataManager.Instance.userData.worldMapDungeonData.dungeonList[10];

    /// <summary>The conversion into an Excalibur.</summary>
    static WorldMapConversionRow Conversion => Window.GetComponentsInChildren<WorldMapConversionRow>().First();

    public void Dispose() => play.Dispose();

    [Theory]
    //          victories  text
    [InlineData(0,         TwoWeeksAfterFirstVictory)]
    [InlineData(1,         OneItemInThirtyDays)]
    public void The_window_of_a_dungeon_says_when_it_converts_items(int victories, string text)
    {
        AllowConversion();
        // Must follow AllowConversion, which sets one victory itself. With 0 victories the window
        // speaks of the 14 days, although the waiting time already lies in the past.
        EleventhDungeon.clearedCount = victories;

        OpenConversions();

        Assert.Contains(text, WindowText);
    }

    [Fact]
    public void For_a_conversion_the_player_chooses_among_the_swords_that_were_enhanced_thirty_times()
    {
        AllowConversion();
        Own(Sword, eItemQuality.S, level: 29);
        Own(Sword, eItemQuality.S, level: 30);
        OpenConversions();

        Touch(Conversion.Object.GetComponentsInChildren<PriceButton>().Single());    // Nothing is chosen yet.
        Wait(seconds: 0.5f);

        // Without a chosen item, the price button leads to the selection instead of converting. Of
        // the swords with 29 and 30 enhancements, only the second reaches the limit, which leaves
        // one row.
        Assert.Equal(eWindowType.WorldMapItemSelect, ShownWindow);
        Assert.Contains(SwordWithThirtyEnhancements, WindowText);
        Assert.Single(Window.GetComponentsInChildren<ListRow>());
    }

    [Fact]
    public void Before_a_locked_item_is_used_up_by_a_conversion_the_player_is_told_that_it_is_locked()
    {
        AllowConversion();
        ItemInfo sword = Own(Sword, eItemQuality.S, level: 30);
        sword.itemLock = true;
        OpenConversions();
        Conversion.SetSourceItem(sword);

        Touch(Conversion.Object.GetComponentsInChildren<PriceButton>().Single());

        Assert.Contains(Locale.Text(ItemIsLocked), WindowText);
        Assert.Contains("+30", WindowText);
        // The touch on the price alone must not use up the sword. The question with the warning is
        // still open here, as nobody has touched OK.
        Assert.Contains(sword, InventoryManager.Instance.GetItems());
    }

    [Fact]
    public void The_chosen_item_for_a_conversion_can_be_exchanged_for_another()
    {
        AllowConversion();
        Own(Sword, eItemQuality.S, level: 30);
        ItemInfo strongerSword = Own(AssassinSword, eItemQuality.S, level: 45);
        OpenConversions();
        Conversion.SetSourceItem(strongerSword);

        // The first cell of the row holds the chosen item, and a touch on it opens the selection
        // again. The enhancements +30 and +45 tell the two swords apart.
        Touch(Conversion.Object.GetComponentsInChildren<ItemCell>().First());
        Wait(seconds: 0.5f);
        Window.Find<ListRow>("+30").Touch(Captions.Choose);
        Wait(seconds: 0.5f);

        Assert.Contains("+30", Conversion.Read());
        Assert.DoesNotContain("+45", Conversion.Read());
    }

    [Fact]
    public void A_plus_asks_for_an_item_until_one_is_chosen()
    {
        AllowConversion();
        ItemInfo sword = Own(Sword, eItemQuality.S, level: 30);
        OpenConversions();
        // Read before an item is chosen: if the plus were never shown, the last check alone would
        // pass as well.
        bool hadPlus = Conversion.Object.ShowsSprite("plus");

        Conversion.SetSourceItem(sword);

        Assert.True(hadPlus);
        Assert.False(Conversion.Object.ShowsSprite("plus"));
    }

    [Fact]
    public void After_a_conversion_the_player_sees_what_the_sword_has_become_and_the_dungeon_asks_for_another_item()
    {
        AllowConversion();
        ItemInfo sword = Own(Sword, eItemQuality.S, level: 30);
        OpenConversions();
        Conversion.SetSourceItem(sword);
        // Kept in a variable, because after OK another window is shown, and Conversion would
        // search for the row in that one.
        SceneObject conversion = Conversion.Object;

        Touch(conversion.GetComponentsInChildren<PriceButton>().Single());
        Touch(Captions.OK);

        Window.AssertShows("{Sword S+30} {Excalibur S}");
        Assert.True(conversion.ShowsSprite("plus"));
    }

    /// <summary>The bag is full, and the game ends right after the conversion without a chance to save.</summary>
    [Fact]
    public void A_conversion_exchanges_the_sword_for_an_Excalibur_even_if_the_bag_is_full_and_the_game_is_killed()
    {
        const int price = 10_000;
        AllowConversion();
        // Replaces the 12,000 jewels of AllowConversion by exactly the price. That none are left
        // at the end shows that 10,000 were paid, and paid once.
        Own(eAssetType.Jewel, price);
        ItemInfo sword = Own(Sword, eItemQuality.S, level: 30);
        // Comes after the sword, which needs a place of its own. The Excalibur then finds no free
        // place except the one that the sword gives up.
        FillBag(Staff, eItemQuality.C);
        OpenConversions();
        Conversion.SetSourceItem(sword);

        Touch(Conversion.Object.GetComponentsInChildren<PriceButton>().Single());
        Touch(Captions.OK);
        Wait(seconds: 0.5f);
        play = play.StartAgainAtOnce();

        Assert.Equal(0, CountOwned(Sword));
        ItemInfo excalibur = Assert.Single(InventoryManager.Instance.GetItems(), item => item.itemID == Excalibur);
        Assert.Equal(eItemQuality.S, excalibur.itemQuality);
        // Quality S is kept, but the thirty enhancements are used up: the new sword begins at 0.
        Assert.Equal(0, excalibur.reinforceLevel);
        Assert.Equal(0, CountOwned(eAssetType.Jewel));
        Assert.False(EleventhDungeon.CanConvert());    // again
    }

    /// <summary>The waiting time after the first victory is over.</summary>
    static void AllowConversion()
    {
        EleventhDungeon.clearedCount = 1;
        // A time in the past, so that the wait is over. The jewels below cover the price of
        // 10,000.
        EleventhDungeon.canConvertTime = Util.GetAddTime(-60);
        Own(eAssetType.Jewel, 12_000);
    }

    static void OpenConversions()
    {
        OpenTab(eMainMenu.WorldMap);
        // The places exist only once the map is open, hence the tab before. Single stops the test
        // if the dungeon isn't on the map exactly once.
        DungeonOnMap place = WorldMap.Instance.TabContent.GetComponentsInChildren<DungeonOnMap>().Single(place => place.Dungeon == EleventhDungeon);
        WindowManager.Instance.Show(place, eWindowType.WorldMapDungeon, place);
        Wait(seconds: 0.5f);
        Window.GetComponentsInChildren<TabControl>().Single().OpenTab(3);
        Wait(seconds: 0.1f);
    }
}
