/*
 * Clears dungeon floors in a headless game and checks the boxes of materials that the player's
 * storage receives, newest first. The tests queue random numbers before a run, because the game
 * uses them in order: one decides whether a material drops, and if it does, the next decides its
 * amount. ClearFloor makes a run that must succeed and returns the content of its box. A test that
 * needs a refusal calls the storage directly.
 */
namespace Vellicor.Game.Tests;

/// <summary>Tests the storage that collects the materials from dungeons. Each of its boxes contains the materials of one run.</summary>
public sealed class MaterialStorageTests : IDisposable
{
    const int MaxBoxes = 18;

    readonly Headless play = Headless.NewPlayer(seed: 6);

    static UserMaterialStorageData Storage => DataManager.Instance.userData.materialStorageData;

    public void Dispose() => play.Dispose();

    /// <summary>A floor is cleared 100 times, once with each result of the game's dice.</summary>
    [Theory]
    //          floor  runs with the ore
    [InlineData(5,     40)]
    [InlineData(10,    50)]
    public void The_higher_the_floor_the_more_often_an_ore_drops(int floor, int runsWithOre)
    {
        int drops = 0;
        for (int percent = 0; percent < 100; percent++)
        {
            // Takes the middle of each percent, from 0.005 to 0.995, so no number falls on a
            // limit. With a chance of 40 percent, the runs from 0.005 to 0.395 bring the ore. The
            // ore is the first material to be drawn, so one number is enough.
            play.World.Random.QueueValues((percent + 0.5f) / 100f);
            AssetInfoClass firstMaterial = ClearFloor(floor)[0];
            drops += firstMaterial.itemID == eItemID.Ore1 ? 1 : 0;
            // Without this, the storage would be full after 18 runs and ClearFloor would fail.
            Storage.RemoveBox(Storage.GetBoxesFromNewest()[0]);
        }

        Assert.Equal(runsWithOre, drops);
    }

    [Fact]
    public void With_the_greatest_luck_a_run_brings_all_materials_in_their_highest_amounts()
    {
        int[] highestAmountsOfOres = [1, 2, 2, 2, 2];
        int[] highestAmountsOfOthers = [6, 5, 3, 3, 1, 2];
        DrawBestNumbers(materials: highestAmountsOfOres.Length + highestAmountsOfOthers.Length);

        AssetInfoClass[] materials = ClearFloor(floor: 1);

        Assert.Equal([.. highestAmountsOfOres, .. highestAmountsOfOthers], materials.Select(material => material.amount));
    }

    [Fact]
    public void In_the_basement_a_run_brings_twice_as_much_of_each_material()
    {
        DrawBestNumbers(materials: 11);
        long[] usualAmounts = [.. ClearFloor(floor: 1).Select(material => material.amount)];

        // The first run has used up its 22 numbers, two for each material, so the same ones are
        // queued again for a fair comparison.
        DrawBestNumbers(materials: 11);
        AssetInfoClass[] materials = ClearFloor(floor: 1, amountFactor: 2);    // that of the basement

        Assert.Equal(usualAmounts.Select(amount => 2 * amount), materials.Select(material => material.amount));
    }

    [Fact]
    public void When_no_material_drops_in_a_run_the_player_gets_one_for_consolation()
    {
        LetNothingDrop();

        Assert.Single(ClearFloor(floor: 1));
    }

    [Fact]
    public void A_full_storage_takes_no_more_and_a_message_names_it()
    {
        for (int run = 0; run < MaxBoxes; run++)
            ClearFloor(floor: 1);
        // Read before the refused run, to show that filling the storage to its limit causes no
        // message.
        string messageBefore = ShownMessage;

        Storage.TryAddRewardForFloor(floor: 1, amountFactor: 1);

        Assert.Equal(MaxBoxes, Storage.GetBoxesFromNewest().Count);
        Assert.Equal("", messageBefore);
        Assert.StartsWith(Locale.Text(TempStorageKind.Materials.Title), ShownMessage);
    }

    [Fact]
    public void When_a_box_has_been_emptied_a_full_storage_has_room_for_another()
    {
        for (int run = 0; run < MaxBoxes; run++)
            ClearFloor(floor: 1);

        // The last box is the oldest, since the list begins with the newest.
        Storage.RemoveBox(Storage.GetBoxesFromNewest()[^1]);
        MaterialTempStorage.AddItem([Reward.Item(eItemID.Ore2, eItemQuality.A, 3)], Util.Now());

        Assert.Equal(MaxBoxes, Storage.GetBoxesFromNewest().Count);
        Assert.Equal(3, Storage.GetBoxesFromNewest()[0].assets![0].amount);
    }

    [Fact]
    public void Damaged_boxes_are_loaded_as_empty_ones()
    {
        // A missing material is dropped and a missing list becomes an empty one, but both boxes
        // stay.
        Storage.LoadSave("""[{"assets":[null]},{"assets":null}]""");

        Assert.Equal(2, Storage.GetBoxesFromNewest().Count);
        Assert.All(Storage.GetBoxesFromNewest(), box => Assert.Empty(box.assets!));
    }

    /// <summary>Lets each material drop in its highest amount.</summary>
    void DrawBestNumbers(int materials)
    {
        // A low number lets a material drop, and one just below 1 selects the top of its range of
        // amounts.
        const float drops = 0f, highestAmount = 0.999f;
        for (int i = 0; i < materials; i++)
            play.World.Random.QueueValues(drops, highestAmount);
    }

    /// <summary>Gives all eleven materials bad luck. Two more numbers choose the consolation.</summary>
    void LetNothingDrop() => play.World.Random.QueueValues([.. Enumerable.Repeat(0.999f, 11 + 2)]);

    /// <returns>The materials of the new box.</returns>
    static AssetInfoClass[] ClearFloor(int floor, int amountFactor = 1)
    {
        // Fails at once if the storage is full. Otherwise, the next line would return the box of
        // an earlier run.
        Assert.True(Storage.TryAddRewardForFloor(floor, amountFactor));
        return Storage.GetBoxesFromNewest()[0].assets!;
    }
}
