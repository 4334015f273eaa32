using Vellicor.Game;
using Vellicor.Protocol;

namespace Vellicor.Desktop;

/// <summary>Asks again and again what helps a party that wears and owns as much as it can, each time after a find.</summary>
static class MarksBenchmark
{
    const int Places = 200, Mails = 300, Finds = 300;

    public static void Run()
    {
        UserData player = DataManager.Instance.userData;
        InventoryManager bag = InventoryManager.Instance;
        List<UserCharacterInfo> party = player.userCharacterData.GetAllocatedCharacterList(Formation.InUse);
        ItemInfo[] gear = [.. ItemData.Instance.itemList.Where(item => item.IsHeroEquipmentItem() && !item.IsRaidItem())];
        foreach (UserCharacterInfo hero in party)
            for (eEquipSlotType slot = 0; slot < eEquipSlotType.Max; slot++)
                hero.EquipItem(Piece(gear.First(item => item.CanEquipItemOnSlot(slot) && hero.CanEquipmentItem(item))), slot);
        while (bag.GetAllSlotCount() < Places)
            player.IncreaseInventoryRowCount();
        bag.GetItemDataList().Clear();
        for (int i = 0; !bag.IsFullInventory(); i++)
            bag.AddNewItem(Piece(gear[i * 7 % gear.Length]));
        for (int i = 0; i < Mails; i++)
            Util.SendMail("", Piece(gear[i * 5 % gear.Length]));
        double[] looks = [.. Enumerable.Range(0, Finds).Select(find =>
        {
            bag.RemoveItem(bag.GetItemDataList()[0]);
            bag.AddNewItem(Piece(gear[find * 11 % gear.Length]));
            return Math.Max(Benchmark.MeasureTime(() => _ = Advisor.Instance.HasJustPlanned), Benchmark.MeasureTime(() => InventoryUI.Instance.HasMark()));    // two frames
        })];
        Benchmark.Print($"A look for marks over {bag.GetItemCount()} places and {party.Sum(hero => hero.GetCharacterItemList().OfType<ItemInfo>().Count())} worn pieces and {Mails} mails takes",
            Benchmark.GetMedian(looks), "milliseconds", most: 1.0);
    }

    static ItemInfo Piece(ItemInfo kind)
    {
        ItemInfo piece = kind.ShallowCopy(needToReset: false);
        piece.SetData();
        return piece;
    }
}
