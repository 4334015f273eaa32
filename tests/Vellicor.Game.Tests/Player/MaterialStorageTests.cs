namespace Vellicor.Game.Tests;

/// <summary>Tests the storage that collects the materials from dungeons. Each of its boxes contains the materials of one run.</summary>
public sealed class MaterialStorageTests : IDisposable
{
    readonly Headless play = Headless.NewPlayer(seed: 6);

    static UserMaterialStorageData Storage => DataManager.Instance.userData.materialStorageData;

    public void Dispose() => play.Dispose();

    /// <summary>On the fifth floor, the probability of the first ore is 40 %.</summary>
    [Theory]
    [InlineData(0.395f, true)]
    [InlineData(0.405f, false)]
    public void The_floor_decides_about_the_probability_of_an_ore(float randomValue, bool hasOre)
    {
        play.World.Random.QueueValues(randomValue, 0f);
        Storage.TryAddRewardForFloor(floor: 5, amountFactor: 2);
        AssetInfoClass[] materials = Storage.GetBoxesFromNewest()[0].assets!;
        Assert.Equal(hasOre, materials[0] is { itemID: eItemID.Ore1, amount: 2 });
    }

    [Fact]
    public void A_box_can_contain_up_to_six_pieces_of_each_material()
    {
        const float drops = 0f, largestAmount = 0.999f;

        play.World.Random.QueueValues([.. Enumerable.Repeat(new[] { drops, largestAmount }, 11).SelectMany(values => values)]);
        Storage.TryAddRewardForFloor(floor: 1, amountFactor: 1);
        Assert.Equal([1, 2, 2, 2, 2, 6, 5, 3, 3, 1, 2], Storage.GetBoxesFromNewest()[0].assets!.Select(material => material.amount));
    }

    [Fact]
    public void Damaged_boxes_are_loaded_as_empty_ones()
    {
        Storage.LoadSave("""[{"assets":[null]},{"assets":null}]""");
        Assert.Equal(2, Storage.GetBoxesFromNewest().Count);
        Assert.All(Storage.GetBoxesFromNewest(), box => Assert.Empty(box.assets!));
    }

    [Fact]
    public void No_box_is_empty_and_a_full_storage_takes_no_more()
    {
        const int maxBoxes = 18;
        const int possibleDrops = 11;

        // Nothing drops, so the player gets an ore or one of three other materials.
        play.World.Random.QueueValues([.. Enumerable.Repeat(0.999f, possibleDrops + 2)]);
        Storage.TryAddRewardForFloor(floor: 1, amountFactor: 1);
        Assert.Equal(eItemID.Panel, Assert.Single(Storage.GetBoxesFromNewest()[0].assets!).itemID);

        for (int i = 0; i < maxBoxes + 2; i++)
            Storage.TryAddRewardForFloor(floor: 1, amountFactor: 1);
        Assert.Equal(maxBoxes, Storage.GetBoxesFromNewest().Count);
        Assert.All(Storage.GetBoxesFromNewest(), box => Assert.NotEmpty(box.assets!));

        // The message names this storage, and not that of the ice kingdom.
        Assert.StartsWith("임시 창고", ShownMessage);

        Storage.RemoveBox(Storage.GetBoxesFromNewest()[^1]);
        MaterialTempStorage.AddItem([Reward.Item(eItemID.Ore2, eItemQuality.A, 3)], Util.Now());
        Assert.Equal((maxBoxes, 3L), (Storage.GetBoxesFromNewest().Count, Storage.GetBoxesFromNewest()[0].assets![0].amount));
    }
}
