using Vellicor.Testing;

namespace Vellicor.Game.Tests;

public sealed class MaterialStorageTests : IDisposable
{
    readonly Headless play = Headless.NewPlayer(seed: 6);

    static UserMaterialStorageData storage => DataManager.Instance.userData.materialStorageData;

    public void Dispose() => play.Dispose();

    /// <summary>On the fifth floor an ore of the first row drops with 40 %.</summary>
    [Theory]
    [InlineData(0.395f, true)]
    [InlineData(0.405f, false)]
    public void Higher_floors_drop_more(float draw, bool drops)
    {
        play.World.Random.QueueValues(draw, 0f);
        storage.AddNewitem(level: 5, factor: 2);
        AssetInfoClass[] assets = storage.GetMyStorageList()[0].assets!;
        Assert.Equal(drops, assets[0] is { itemID: eItemID.Ore1, amount: 2 });
    }

    [Fact]
    public void Every_box_has_something_and_room_is_limited()
    {
        for (int i = 0; i < 20; i++)
            storage.AddNewitem(level: 1, factor: 1);
        Assert.Equal(18, storage.GetMyStorageList().Count);
        Assert.StartsWith("임시 창고", Toast.Instance.Object.GetComponentsInChildren<Label>().First().Text);    // not the kingdom's
        Assert.All(storage.GetMyStorageList(), box => Assert.NotEmpty(box.assets!));

        storage.RemoveItem(storage.GetMyStorageList()[^1]);
        MaterialTempStorage.AddItem([Reward.Item(eItemID.Ore2, eItemQuality.A, 3)], Util.Now());
        Assert.Equal((18, 3L), (storage.GetMyStorageList().Count, storage.GetMyStorageList()[0].assets![0].amount));
    }
}
