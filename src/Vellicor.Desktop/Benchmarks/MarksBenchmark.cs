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

    /// <summary>The benchmark sends mails with items to the player. It takes every fifth item of the list of equipment, so that the items vary.</summary>
    const int MailStride = 5;

    /// <summary>The bag contains every seventh item of the list of equipment, so that it differs from the mails.</summary>
    const int BagStride = 7;

    /// <summary>The items that the player finds are every eleventh one of the list of equipment, so that they differ from the bag.</summary>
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
    /// Measures how long the game needs to find out what would make the party stronger. The game makes plans in one frame and updates the red dots on buttons
    /// in another one, so the longer of the two times is returned.
    /// </summary>
    /// <returns>Milliseconds.</returns>
    static double MeasureSearchForImprovements()
    {
        double planning = Benchmark.MeasureTime(UpdatePlans);
        double marking = Benchmark.MeasureTime(() => InventoryUI.Instance.HasMark());
        return Math.Max(planning, marking);
    }

    /// <summary>Lets the advisor make new plans, because the player has got another item. It does so when this property is read.</summary>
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
