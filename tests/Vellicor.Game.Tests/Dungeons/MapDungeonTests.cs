using System.Numerics;
using Vellicor.Testing;
using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game.Tests;

/// <summary>The bosses on the map, each met with companions from the player's path.</summary>
public class MapDungeonTests
{
    static DataManager Data => DataManager.Instance;
    static GameManager Game => GameManager.Instance;
    static List<WorldMapDungeonInfo> Dungeons => Data.userData.worldMapDungeonData.dungeonList;
    static long Tickets => Data.GetAssetAmount(DungeonTicket);
    static SceneObject Window => MessageBoxManager.Instance.GetCurrentMessageBoxObject()!;
    static int Mails => Data.userData.mailData.mailList.Count(mail => mail.title == "던전 클리어 보상");

    static WorldMapDungeon Open(Headless play, int level)
    {
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
        play.StepUntil(() => WorldMap.Instance.GetBattleFriendList().Count > 0, seconds: 10f);
        Data.UpdateAsset(DungeonTicket, 2 - Tickets);
        WorldMapUnit unit = WorldMap.Instance.main.GetComponentsInChildren<WorldMapUnit>().First(unit => unit.GetDungeonInfo().level == level);
        MessageBoxManager.Instance.Show(unit, eMessageBoxType.WorldMapDungeon, unit);
        return MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.GetRequiredComponent<WorldMapDungeon>();
    }

    /// <summary>
    /// Somebody who is just strong enough for a stage of the path, with three others who have come as far. Between the last boss that falls
    /// and the first that stands, it depends on the company.
    /// </summary>
    [Theory]
    [InlineData(230, 40, 0, 1)]
    [InlineData(1700, 1900, 3, 6)]
    [InlineData(7000, 14_000, 6, 10)]
    [InlineData(25_000, 150_000, 13, 14)]
    public void Bosses_can_be_beaten_one_after_another(int stage, int strength, int lastBeaten, int firstUnbeaten)
    {
        Headless first = Veteran.Start(stage, strength);
        DataManager.Instance.SaveNow();
        first.Step(1f);
        using Headless play = first.StartAgain(hoursLater: 24f);    // others are on the path each day
        play.TouchToStart();
        play.PlayUntil(() => MessageBoxManager.Instance.IsActiveMessageBox(), seconds: 5f);
        MessageBoxManager.Instance.CloseAll();
        foreach (WorldMapDungeonInfo dungeon in Dungeons)
        {
            if (dungeon.level > lastBeaten && dungeon.level < firstUnbeaten)
                continue;
            int mails = Mails, wins = dungeon.level <= lastBeaten ? 1 : 0;
            Open(play, dungeon.level).OnClick_BattleStart();
            play.StepUntil(DungeonInfoUI.Instance.IsShow, seconds: 200f);
            Assert.Equal((dungeon.level, wins, wins == 0, 1, mails + wins), (dungeon.level, dungeon.clearedCount, dungeon.CanEnter(), Tickets, Mails));
            DungeonInfoUI.Instance.DoExit();
            play.StepUntil(() => Game.GetCurrentGameType() == eGameType.Stage, seconds: 3f);
        }
    }

    /// <summary>Gifts and the clock's box open by themselves, even between a start and its answer.</summary>
    [Theory]
    [InlineData(eMessageBoxType.SyncToServer)]
    [InlineData(eMessageBoxType.AttendanceReward)]
    public void A_window_that_comes_between_costs_no_fight(eMessageBoxType other)
    {
        using Headless play = Veteran.Start(stage: 600, strength: 300);
        Open(play, 1).OnClick_BattleStart();
        MessageBoxManager.Instance.Show(null, other);
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.WorldMapDungeon && !Game.IsPause(), seconds: 5f);
        Assert.Equal((1, false), (Tickets, MessageBoxManager.Instance.IsActiveMessageBox()));
    }

    /// <summary>The monster stands before its cave, and above it hangs a scroll.</summary>
    [Fact]
    public void One_opens_wherever_it_is_touched()
    {
        using Headless play = Veteran.Start(stage: 600, strength: 300);
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
        WorldMap.Instance.ScrollForestTo(Dungeons[1].pos);
        play.Step(0.1f);
        foreach (Vector2 place in (Vector2[])[new(0f, -30f), new(-45f, -40f), new(0f, -118f)])
        {
            play.World.Pointer.Press(WorldMap.Instance.ToCanvas(Dungeons[1].pos) + place);
            play.World.Pointer.Release();
            Assert.True(MessageBoxManager.Instance.IsShowMessageBox(eMessageBoxType.WorldMapDungeon), $"{place}");
            MessageBoxManager.Instance.CloseAll();
            play.Step(1f);
        }
    }

    [Fact]
    public void Monsters_cannot_be_touched_in_a_pause()
    {
        using Headless play = Veteran.Start(stage: 600, strength: 300);
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
        Button monster = WorldMap.Instance.main.GetComponentsInChildren<WorldMapUnit>().First().Object.GetComponentsInChildren<Button>().First();
        foreach (bool pauses in new[] { true, false })
        {
            UIManager.Instance.SetPause(pauses);
            monster.Click();
            Assert.Equal(!pauses, MessageBoxManager.Instance.IsActiveMessageBox());
        }
    }

    [Fact]
    public void One_that_has_just_opened_by_itself_takes_no_reset_ticket()
    {
        using Headless play = Veteran.Start(stage: 3000, strength: 100);
        Data.UpdateAsset(ResetTicket, 50 - Data.GetAssetAmount(ResetTicket));
        Dungeons[0].SetCleared();
        WorldMapDungeon window = Open(play, level: 1);
        Dungeons[0].lastClearedTime = "";
        window.OnClick_DungeonReset();
        Assert.Equal(50, Data.GetAssetAmount(ResetTicket));
        Dungeons[0].SetCleared();
        window.OnClick_DungeonReset();
        Assert.Equal((true, true), (Dungeons[0].CanEnter(), Data.GetAssetAmount(ResetTicket) < 50));
    }

    /// <summary>The line breaks while the companions are on their way.</summary>
    [Fact]
    public void A_start_that_fails_costs_nothing_and_can_be_tried_again()
    {
        using Headless play = Veteran.Start(stage: 1000, strength: 1000);
        WorldMapDungeon window = Open(play, level: 1);
        IWeb server = play.World.GetService<IWeb>();
        play.World.SetService<IWeb>(new BrokenLine(server, _ => true, eServerAPIType.RequestWorldMapBattleFriendList));
        window.OnClick_BattleStart();
        play.StepUntil(() => !window.IsBusy, seconds: 40f);
        Assert.Equal((2, true), (Tickets, MessageBoxManager.Instance.IsShowMessageBox(eMessageBoxType.WorldMapDungeon)));
        play.World.SetService(server);
        window.OnClick_BattleStart();
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.WorldMapDungeon, seconds: 2f);
        Assert.Equal(1, Tickets);
    }

    [Theory]
    [InlineData(1000, new[] { 995, 1005, 1012, 1200, 1300, 2000 }, new[] { 1300, 1200, 1012, 1005, 995 })]
    [InlineData(150, new[] { 100, 199, 200, 150, 160, 201, 170 }, new[] { 200, 199, 170, 160, 150, 100 })]
    [InlineData(400, new[] { 5000, 90 }, new[] { 5000, 90 })]
    public void Companions_have_come_about_as_far(int own, int[] others, int[] asked) =>
        Assert.Equal(asked, DungeonFriendItem.SelectCandidates([.. others.Select(stage => new ArmyUserInfoClass { realMaxStage = stage })], own)
            .Select(user => user.realMaxStage));

    /// <summary>A slow server tells of them when the window is open already.</summary>
    [Fact]
    public void Companions_who_become_known_late_are_offered()
    {
        using Headless play = Veteran.Start(stage: 1000, strength: 1000);
        WorldMapDungeon window = Open(play, level: 1);
        List<ArmyUserInfoClass> others = WorldMap.Instance.GetBattleFriendList();
        ArmyUserInfoClass[] known = [.. others];
        others.Clear();
        window.Show(Game.GetWorldMapDungeonUnit()!);
        Assert.Empty(window.Object.GetComponentsInChildren<DungeonFriendItem>());
        others.AddRange(known);
        play.Step(2f);
        Assert.Equal(3, window.Object.GetComponentsInChildren<DungeonFriendItem>().Count(friend => friend.IsChosen));
    }

    [Fact]
    public void A_conversion_says_what_it_takes_and_asks_for_it()
    {
        using Headless play = StartWithConversion(out ItemInfo sword);
        sword.itemLock = true;
        Assert.True(InventoryManager.Instance.AddNewItem(sword));
        WorldMapItemConvertItem row = Open(play, level: 11).Object.GetComponentsInChildren<WorldMapItemConvertItem>().First();
        row.OnClick_Select();
        Assert.Single(Window.GetComponentsInChildren<ListRow>());
        Assert.True(Says("변환에 사용할 아이템을 선택해주세요."));
        Window.GetComponentsInChildren<ListRow>().Single().Object.GetComponentsInChildren<KitButton>().Last().Button.Click();
        play.Step(0.5f);
        row.OnClick_Button();
        Assert.True(Says("잠금이 설정된 아이템입니다.") && Says("+30"));
        Assert.Contains(sword, InventoryManager.Instance.GetItemDataList());

        static bool Says(string text) => Window.GetComponentsInChildren<Label>().Any(label => label.Text.Contains(Locale.Text(text), StringComparison.Ordinal));
    }

    [Fact]
    public void The_item_for_a_conversion_can_be_exchanged_for_another_of_its_kind()
    {
        using Headless play = StartWithConversion(out ItemInfo sword);
        ItemInfo other = sword.ShallowCopy(needToReset: false);
        other.reinforceLevel = 45;
        Assert.True(InventoryManager.Instance.AddNewItem(sword) && InventoryManager.Instance.AddNewItem(other));
        WorldMapItemConvertItem row = Open(play, level: 11).Object.GetComponentsInChildren<WorldMapItemConvertItem>().First();
        row.SetSourceItem(other);
        row.OnClick_Select();
        Window.GetComponentsInChildren<ListRow>().First().Object.GetComponentsInChildren<KitButton>().Last().Button.Click();
        play.Step(0.5f);
        Assert.Contains(row.Object.GetComponentsInChildren<Label>(), label => label.Text == "+30");
    }

    /// <summary>The bag is full, and the power fails at once.</summary>
    [Fact]
    public void A_conversion_swaps_items_jewels_and_time_in_one_step()
    {
        Headless play = StartWithConversion(out ItemInfo sword);
        InventoryManager bag = InventoryManager.Instance;
        while (bag.AddNewItem(sword.ShallowCopy(needToReset: false))) { }
        int count = bag.GetItemDataList().Count;
        WorldMapItemConvertItem row = Open(play, level: 11).Object.GetComponentsInChildren<WorldMapItemConvertItem>().First();
        row.SetSourceItem(bag.GetItemDataList()[0]);
        row.OnClick_Button();
        MessageBoxManager.Instance.OnClick_Confirm();
        play.Step(0.5f);
        using Headless again = play.StartAgain(hoursLater: 0f);
        again.TouchToStart();
        Assert.Equal((2000, false, count), (Data.GetAssetAmount(Jewel), Dungeons[10].CanConvert(), InventoryManager.Instance.GetItemDataList().Count));
        ItemInfo made = Assert.Single(InventoryManager.Instance.GetItemDataList(), item => item.itemID == eItemID.Excalibur);
        Assert.Equal((eItemQuality.S, 0), (made.itemQuality, made.reinforceLevel));
    }

    /// <summary>The eleventh dungeon takes what its conversions need.</summary>
    static Headless StartWithConversion(out ItemInfo sword)
    {
        Headless play = Veteran.Start(stage: 1000, strength: 1000);
        Data.UpdateAsset(Jewel, 12_000 - Data.GetAssetAmount(Jewel));
        (Dungeons[10].clearedCount, Dungeons[10].canConvertTime) = (1, Util.GetAddTime(-60));
        sword = ItemData.Instance.GetItem(eItemID.Sword, eItemQuality.S)!;
        sword.reinforceLevel = 30;
        return play;
    }
}
