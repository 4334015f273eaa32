using Vellicor.Game;

namespace Vellicor.Desktop;

/// <summary>
/// Measures how long the game needs to find out what would make the party stronger. It shows this to the player by red dots on buttons. The player has a full
/// bag, full equipment and many mails, and gets another item before each measurement.
/// </summary>
static class MarksBenchmark
{
    const int BagSize = 200;
    const int MailCount = 300;
    const int FoundItemCount = 300;

    // For each mail, the benchmark goes on by so many entries in the list of all equipment. The bag and the items that are found later have strides of their
    // own, so that they contain different items.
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
    /// Measures how many milliseconds a frame needs to search for what would make the party stronger. The game plans this in one frame and marks it in another
    /// one, so the longer of the two times is returned.
    /// </summary>
    static double MeasureSearchForImprovements()
    {
        double planning = Benchmark.MeasureTime(UpdatePlans);
        double marking = Benchmark.MeasureTime(() => InventoryUI.Instance.HasMark());
        return Math.Max(planning, marking);
    }

    /// <summary>Reading this property makes new plans, because the player has got another item.</summary>
    static void UpdatePlans() => _ = Advisor.Instance.HasJustPlanned;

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
