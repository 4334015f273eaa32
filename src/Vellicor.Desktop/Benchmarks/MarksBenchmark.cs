using Vellicor.Game;

namespace Vellicor.Desktop;

/// <summary>
/// Measures how long the game needs to find out what would make the party stronger, so that it can mark it. The player has a full bag, full equipment
/// and many mails, and gets another item before each measurement.
/// </summary>
static class MarksBenchmark
{
    const int BagSize = 200;
    const int MailCount = 300;
    const int FoundItemCount = 300;

    // The benchmark takes items from the list of all equipment, and goes on by so many entries each time. The mails, the bag and the items that are
    // found later use different prime numbers, so that they contain different items.
    const int MailStride = 5;
    const int BagStride = 7;
    const int FoundStride = 11;

    public static void Run()
    {
        InventoryManager bag = InventoryManager.Instance;
        UserData player = DataManager.Instance.userData;
        List<Hero> party = player.heroData.GetAllocatedHeroList(Formation.InUse);
        ItemInfo[] equipment = [.. ItemData.Instance.itemList.Where(item => item.IsHeroEquipmentItem() && !item.IsRaidItem())];
        EquipParty(party, equipment);
        FillBag(player, bag, equipment);

        for (int i = 0; i < MailCount; i++)
            Util.SendMail(title: "", CreateMixedItem(equipment, i, MailStride));

        double[] searchTimes = new double[FoundItemCount];
        for (int i = 0; i < FoundItemCount; i++)
        {
            bag.RemoveItem(bag.GetItems()[0]);
            bag.AddNewItem(CreateMixedItem(equipment, i, FoundStride));
            searchTimes[i] = MeasureSearchForImprovements();
        }

        int wornCount = party.Sum(hero => hero.GetWornItems().OfType<ItemInfo>().Count());
        Benchmark.Print($"A look for marks over {bag.GetItemCount()} places and {wornCount} worn pieces and {MailCount} mails takes",
            Benchmark.GetMedian(searchTimes), "milliseconds", max: 1.0);
    }

    /// <summary>
    /// Measures the two parts of a search: planning what would make the party stronger, and marking it. The game does them in different frames, so
    /// this returns the longer time.
    /// </summary>
    static double MeasureSearchForImprovements()
    {
        double planning = Benchmark.MeasureTime(() => _ = Advisor.Instance.HasJustPlanned);
        double marking = Benchmark.MeasureTime(() => InventoryUI.Instance.HasMark());
        return Math.Max(planning, marking);
    }

    static void EquipParty(List<Hero> party, ItemInfo[] equipment)
    {
        foreach (Hero hero in party)
        {
            for (eEquipSlotType slot = 0; slot < eEquipSlotType.Max; slot++)
            {
                ItemInfo kind = equipment.First(item => item.CanEquipItemOnSlot(slot) && hero.CanWear(item));
                hero.EquipItem(CreateItem(kind), slot);
            }
        }
    }

    static void FillBag(UserData player, InventoryManager bag, ItemInfo[] equipment)
    {
        while (bag.GetAllSlotCount() < BagSize)
            player.IncreaseInventoryRowCount();
        bag.GetItems().Clear();
        for (int i = 0; !bag.IsFull(); i++)
            bag.AddNewItem(CreateMixedItem(equipment, i, BagStride));
    }

    /// <summary>Creates an item whose kind depends on an index. With a prime number as stride, neighbouring indices give very different kinds.</summary>
    static ItemInfo CreateMixedItem(ItemInfo[] kinds, int index, int stride) => CreateItem(kinds[index * stride % kinds.Length]);

    static ItemInfo CreateItem(ItemInfo kind)
    {
        ItemInfo item = kind.Copy();
        item.ComputeStatLines();
        return item;
    }
}
