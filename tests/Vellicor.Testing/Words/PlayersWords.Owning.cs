namespace Vellicor.Testing;

// What the player has. A test gives it to him without a purchase.
public static partial class PlayersWords
{
    static UserData Player => DataManager.Instance.userData;

    /// <summary>Gives the player exactly this amount, whatever he had before.</summary>
    public static void Own(eAssetType asset, long amount) => DataManager.Instance.UpdateAsset(asset, amount - CountOwned(asset));

    /// <summary>Puts an item into an empty slot of the bag, or a stack of a material.</summary>
    /// <param name="quality">The rank of the item. Materials that have only one don't need it.</param>
    /// <param name="level">How often the item has been enhanced.</param>
    /// <returns>The item in the bag.</returns>
    public static ItemInfo Own(eItemID id, eItemQuality? quality = null, int count = 1, int level = 0)
    {
        ItemInfo item = quality is null ? ItemData.Instance.GetItem(id)! : ItemData.Instance.GetItem(id, quality.Value)!;
        item.SetItemCount(count);
        item.reinforceLevel = level;
        if (!InventoryManager.Instance.AddNewItem(item))
            throw new InvalidOperationException($"The bag has no room for {id}.");
        return InventoryManager.Instance.GetItems()[^1];
    }

    /// <summary>Gives the player a hero. He isn't in the party yet.</summary>
    public static Hero Own(eUnitID hero)
    {
        Hero ownHero = Player.heroData.GetHero(hero)!;
        ownHero.purchased = true;
        return ownHero;
    }

    public static long CountOwned(eAssetType asset) => DataManager.Instance.GetAssetAmount(asset);

    /// <summary>How many items of a kind are in the bag.</summary>
    public static int CountOwned(eItemID item) => InventoryManager.Instance.GetItemCount(item);

    /// <summary>Lets a hero put on an item from the bag, in the slot for which it is made.</summary>
    public static void Wear(this Hero hero, ItemInfo item)
    {
        hero.EquipFromBag(item, hero.GetEquipmentSlotType(item));
        if (!hero.GetWornItems().Contains(item))
            throw new InvalidOperationException($"{hero.unitID} can't wear {item.itemID}.");
    }

    /// <summary>Fills all empty slots of the bag with an item.</summary>
    public static void FillBag(eItemID id, eItemQuality quality)
    {
        while (InventoryManager.Instance.AddNewItem(ItemData.Instance.GetItem(id, quality)!)) { }
    }
}
