namespace Vellicor.Game;

/// <summary>What a workshop of the kingdom makes out of materials and jewels.</summary>
/// <param name="Description">Already translated.</param>
/// <param name="JewelPrice">For one piece.</param>
/// <param name="Materials">For one piece.</param>
public sealed record StationRecipe(ItemInfo Product, string Title, string Description, long JewelPrice, params (ItemInfo Item, int Count)[] Materials)
{
    /// <summary>What may come of it instead.</summary>
    public ItemInfo[] OtherGrades { get; init; } = [];

    iItemContainer Store => iItemContainer.GetContainer(Product);

    /// <summary>How often the materials suffice.</summary>
    public int GetCanProductCount() => Materials.Min(need => iItemContainer.GetContainer(need.Item).GetItemCount(need.Item) / need.Count);

    public bool HasRoom(int count) => Store.HasRoom(Product, count,
        GetMaterials(count).Sum(need => iItemContainer.GetContainer(need.Item) == Store ? Store.CountFreedSlots(need.Item, need.Count) : 0));

    /// <summary>Nothing is missing for so many pieces, neither materials nor jewels nor room.</summary>
    public bool CanMake(int count) => GetCanProductCount() >= count && DataManager.Instance.IsEnoughAsset(eAssetType.Jewel, JewelPrice * count) && HasRoom(count);

    /// <summary>Tells what is missing for so many pieces.</summary>
    public bool CheckCanMake(iMessageBox caller, int count)
    {
        if (HasRoom(count))
            return Payment.CheckAffordable(caller, GetMaterials(count)) && Payment.CheckAffordable(caller, eAssetType.Jewel, JewelPrice * count);
        Toast.Show(Store is StorageManager ? eToastMessage.FullStorage : eToastMessage.FullInventory);
        // The materials alone fill the storage that everybody begins with.
        if (Store is StorageManager storage)
            storage.DoExpand();
        return false;
    }

    /// <summary>Takes what so many pieces need. They have to follow at once.</summary>
    public void PayCosts(int count)
    {
        Payment.TryTakePrice(caller: null, GetMaterials(count));
        DataManager.Instance.UpdateAsset(eAssetType.Jewel, -JewelPrice * count);
    }

    public void Make(int count)
    {
        PayCosts(count);
        Store.AddItem(Product, count);
    }

    (ItemInfo Item, int Count)[] GetMaterials(int count) => Array.ConvertAll(Materials, need => (need.Item, need.Count * count));
}
