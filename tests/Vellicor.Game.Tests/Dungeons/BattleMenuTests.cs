using System.Numerics;
using Vellicor.Testing;
using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game.Tests;

public class BattleMenuTests
{
    static DataManager Data => DataManager.Instance;

    static Headless Open(int mainServer)
    {
        Headless play = Headless.NewPlayer(seed: 1, mainServer);
        UIManager.Instance.Init();
        MissionManager.Instance.PassAllMission();
        MainMenu.Instance.ShowMenu(eMainManu.PvP, reload: false);
        play.Step(0.1f);
        return play;
    }

    static void Click<T>(SceneObject place) where T : Component => place.GetComponentsInChildren<T>().Last().Object.GetRequiredComponent<Button>().Click();

    /// <summary>One comes back by itself while the player still reads the question.</summary>
    [Theory]
    [InlineData(1, HonorPoint)]
    [InlineData(20, Jewel)]
    public void All_tickets_that_were_paid_are_delivered(int mainServer, eAssetType currency)
    {
        using Headless play = Open(mainServer);
        Data.UpdateAsset(currency, 250);
        long price = 100 * PvPUI.GetCanPurchaseDungeonTicketAmount(), before = Data.GetAssetAmount(currency);
        PvPUI.Instance.OnClick_PurchaseDungeonTicket();
        Data.UpdateAsset(DungeonTicket, 1);
        MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.GetRequiredComponent<NeedAssetQuestion>().OnClick_Purchase();
        Assert.Equal((200, before - 200, 3), (price, Data.GetAssetAmount(currency), Data.GetAssetAmount(DungeonTicket)));
    }

    [Theory]
    [InlineData(0, eItemID.DragonTeeth, eItemID.EvilEssence)]
    [InlineData(1, eItemID.StrangeEgg, eItemID.EvilEssence)]
    [InlineData(2, eItemID.StrangeEgg, eItemID.DragonTeeth)]
    public void The_mark_leads_to_the_dungeon_whose_material_is_scarcest(int dungeon, eItemID first, eItemID second)
    {
        using Headless play = Open(mainServer: 20);
        foreach (eItemID owned in new[] { first, second })
            InventoryManager.Instance.AddItem(ItemData.Instance.GetItem(owned, eItemQuality.B)!, 5);
        Data.UpdateAsset(DungeonTicket, 10);
        PvPUI.Instance.ShowTab(ePvPMenu.Dungeon);
        play.Step(1f);
        Assert.Equal(Enumerable.Range(0, 3).Select(i => i == dungeon), PvPUI.Instance.Object.GetComponentsInChildren<DungeonItem>().Take(3).Select(row => row.EnterButton.GetComponentsInChildren<Badge>().Any(mark => mark.Object.IsActive)));
    }

    /// <summary>
    /// Newer main servers show the raid's levels late; to enter one, a thousand stages are needed everywhere. Nobody is offered tickets before.
    /// </summary>
    [Theory]
    [InlineData(20, 0, true, false)]
    [InlineData(20, 1000, true, true)]
    [InlineData(21, 4999, false, false)]
    [InlineData(21, 5000, true, true)]
    public void The_raid_asks_for_a_stage(int mainServer, int stage, bool opens, bool enters)
    {
        using Headless play = Open(mainServer);
        Data.userData.SetClearedStageLevel(stage);
        long tickets = enters ? 2 : 0;
        Data.UpdateAsset(DungeonTicket, tickets - Data.GetAssetAmount(DungeonTicket));
        DungeonInfo raid = Data.userData.dungeonData.GetRaidList()[0];
        DungeonItem offer = DungeonItem.Build(PvPUI.Instance.Object, raid);
        Assert.Equal(enters, offer.EnterButton.GetRequiredComponent<KitButton>().IsEnabled);
        Click<KitButton>(offer.Object);
        SceneObject levels = PvPUI.Instance.selectDungeonLevel.Object;
        Assert.Equal(opens, levels.IsActive);
        if (opens)
        {
            Assert.Equal(enters, levels.GetComponentsInChildren<PriceButton>().First().IsPayable);
            Click<PriceButton>(levels);
        }
        Assert.Equal((enters, tickets), (Raid.Instance.dungeon == raid, Data.GetAssetAmount(DungeonTicket)));
        Assert.False(MessageBoxManager.Instance.IsShowMessageBox(eMessageBoxType.NotEnoughAssetConfirm));
    }

    [Fact]
    public void The_raids_rewards_are_turned_like_pages_and_none_is_cut_off()
    {
        using Headless play = Open(mainServer: 20);
        DungeonInfo raid = Data.userData.dungeonData.GetRaidList()[0];
        SceneObject offer = DungeonItem.Build(PvPUI.Instance.Object, raid).Object;
        Panel view = offer.GetComponentsInChildren<Panel>().Single(panel => panel.Object.Name == "drops");
        Button next = offer.GetComponentsInChildren<Button>().Single(button => button.Object.Name == "next");
        HashSet<ItemCell> seen = [];
        do
        {
            Rect box = view.Object.GetCanvasBounds();
            ItemCell[] shown = [.. view.Object.GetComponentsInChildren<ItemCell>().Where(cell => cell.Object.GetCanvasBounds().Overlaps(box))];
            Assert.All(shown, cell => Assert.Equal(cell.Object.GetCanvasBounds(), cell.Object.GetCanvasBounds().Intersect(box)));
            seen.UnionWith(shown);
            next.Click();
            play.Step(2f);
        }
        while (view.Object.GetRequiredComponent<ScrollPanel>().Offset > 0f);
        Assert.Equal(raid.GetRaidDropItemList().Count, seen.Count);
    }

    [Fact]
    public void Looking_at_a_monster_leaves_the_battle_as_it_is()
    {
        using Headless play = Open(mainServer: 20);
        UnitManager units = UnitManager.Instance;
        units.CreateAllUnit();
        Unit[] before = [.. units.GetEnemyList()];
        DungeonMonsterInfoItem.Build(PvPUI.Instance.Object, Vector2.Zero).Init(eUnitID.Golem);
        PvPUI.Instance.ShowSelectDungeonLevel(Data.userData.dungeonData.GetDungeonList()[0]);
        Assert.Equal((eGameType.Stage, before.Length), (GameManager.Instance.GetCurrentGameType(), units.GetEnemyList().Count));
        Assert.Equal(before, units.GetEnemyList());
    }
}
