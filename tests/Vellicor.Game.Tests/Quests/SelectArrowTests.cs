namespace Vellicor.Game.Tests;

public sealed class SelectArrowTests : IDisposable
{
    readonly ShellPlay play = new();

    public void Dispose() => play.Dispose();

    [Fact]
    public void The_arrow_follows_the_item_that_it_was_sent_to()
    {
        foreach (MissionInfo mission in DataManager.Instance.userData.missionData.missionList.TakeWhile(mission => mission.missionID != eMissionID.RuneEquip))
            mission.SetDone();
        InventoryManager bag = InventoryManager.Instance;
        ItemInfo rune = ItemData.Instance.GetItem(eItemID.RareRune1, eItemQuality.B)!.ShallowCopy(needToReset: false);
        bag.AddNewItem(ItemData.Instance.GetItem(eItemID.Bow)!);
        bag.AddNewItem(rune);
        MissionManager.Instance.UpdateInfo();
        MainMenu.Instance.ShowMenu(eMainManu.Inventory, reload: false);
        play.Step(1f);
        Assert.True(SelectArrow.Instance.PointsAt(CellOf(rune)));

        bag.RemoveItem(bag.GetItemDataList()[0]);    // the rune moves to another cell
        play.Step(1.5f);
        Assert.True(SelectArrow.Instance.PointsAt(CellOf(rune)));

        ChatManager.Instance.SetShow(show: true, tabIndex: 0);    // over the bag
        play.Step(1.5f);
        Assert.False(SelectArrow.Instance.IsShow());
        ChatManager.Instance.SetShow(show: false, tabIndex: 0);
        play.Step(1.5f);
        Assert.True(SelectArrow.Instance.PointsAt(CellOf(rune)));

        bag.RemoveItem(rune);
        play.Step(1.5f);
        Assert.False(SelectArrow.Instance.IsShow());
    }

    /// <summary>Many place a new hero before they take the reward for buying it, and are asked to place one afterwards.</summary>
    [Fact]
    public void Where_everybody_has_a_place_the_arrow_leads_to_the_button_that_saves_it()
    {
        foreach (MissionInfo mission in DataManager.Instance.userData.missionData.missionList.TakeWhile(mission => mission.missionID != eMissionID.HeroFormation))
            mission.SetDone();
        MissionManager.Instance.UpdateInfo();
        HeroUI.Instance.ShowMenu(eHeroMenu.TeamManagement, tabIndex: 0);
        play.Step(1f);
        string save = Locale.Text("저장");
        Assert.True(SelectArrow.Instance.PointsAt(HeroUI.Instance.Object.GetBelow<KitButton>().First(button => button.Object.IsActive && button.Caption?.Text == save).Object));
    }

    static SceneObject CellOf(ItemInfo item) => InventoryUI.Instance.Object.GetBelow<ItemSlot>().First(cell => cell.GetItem() == item).Object;
}
