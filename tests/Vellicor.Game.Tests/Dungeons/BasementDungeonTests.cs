using Vellicor.Testing;

namespace Vellicor.Game.Tests;

public class BasementDungeonTests
{
    static DataManager Data => DataManager.Instance;
    static GameManager Game => GameManager.Instance;
    static List<UserMaterialStorageInfoClass> Boxes => Data.userData.materialStorageData.GetMyStorageList();

    static WorldMapBasementDungeon Open()
    {
        MessageBoxManager.Instance.Show(null, eMessageBoxType.WorldMapBasementDungeon);
        return MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.GetRequiredComponent<WorldMapBasementDungeon>();
    }

    /// <summary>At once, or because the next opponent doesn't come and the player has enough of waiting.</summary>
    [Theory]
    [InlineData(1.2f, false)]
    [InlineData(6f, false)]
    [InlineData(6f, true)]
    [InlineData(0.1f, true)]
    public void Who_leaves_before_the_first_fight_may_come_again_today(float seconds, bool closesGame)
    {
        Headless play = Veteran.Start(stage: 3000, strength: 1000);
        var server = new BadServer(play.World.GetService<IWeb>());
        play.World.SetService<IWeb>(server);
        Open().OnClick_BattleStart();
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.BasementDungeon, seconds: 3f);
        server.Answer(eServerAPIType.RequestBasementDungeonEnemy, Fault.Never);
        play.Step(seconds);
        Assert.False(Data.userData.CanEnterBasementDungeon());
        if (closesGame)
            play.CloseWindow();
        else
        {
            Game.GiveUp();
            play.Step(1f);
        }
        using Headless again = play.StartAgain(hoursLater: 0f);
        again.TouchToStart();
        Assert.True(Data.userData.CanEnterBasementDungeon());
    }

    /// <summary>Nobody looks at one opponent after another until he finds a weak one.</summary>
    [Fact]
    public void Who_leaves_in_sight_of_the_opponent_has_lost()
    {
        using Headless play = Veteran.Start(stage: 3000, strength: 1000);
        Open().OnClick_BattleStart();
        play.StepUntil(IsFighting, seconds: 12f);
        play.Step(0.1f);
        Assert.Equal(1f, UnitManager.Instance.GetEnemyList()[0].GetHPRatio());
        Game.GiveUp();
        Assert.False(Data.userData.CanEnterBasementDungeon());
    }

    /// <summary>It is looked at while the dungeon is closed, too.</summary>
    [Fact]
    public void The_window_promises_no_second_fight_on_a_day()
    {
        using Headless play = Veteran.Start(stage: 3000, strength: 1000);
        WorldMapBasementDungeon window = Open();
        bool IsPromised() => window.Object.GetComponentsInChildren<Label>().Any(label => label.Text.EndsWith(Locale.Text("지하 던전 전투가 가능합니다."), StringComparison.Ordinal));
        Assert.True(IsPromised());
        Data.userData.userSaveData.dailyBasementDungeonDate = Util.NowOnTime(1);
        play.StepUntil(() => !IsPromised(), seconds: 3f);
    }

    /// <summary>At least five heroes have to fight. "9/5" would read as if too many did.</summary>
    [Fact]
    public void The_window_shows_the_number_of_heroes_alone()
    {
        using Headless play = Veteran.Start(stage: 3000, strength: 1000);
        string[] texts = [.. Open().Object.GetComponentsInChildren<Label>().Select(label => label.Text)];
        Assert.Contains($"* {Phrase.NameAndValue(Locale.Text("현재 배치된 영웅 수"), "9")}", texts);
    }

    /// <summary>A run brings four boxes.</summary>
    [Theory]
    [InlineData(4, false)]
    [InlineData(3, true)]
    [InlineData(0, true)]
    public void Too_little_room_for_the_boxes_is_told_before_anything_is_spent(int room, bool isTold)
    {
        using Headless play = Veteran.Start(stage: 3000, strength: 1000);
        while (Data.userData.materialStorageData.Room > room)
            Data.userData.materialStorageData.AddNewitem(level: 1, factor: 1);
        Open().OnClick_BattleStart();
        play.Step(12f);
        Assert.Equal(isTold, Data.userData.CanEnterBasementDungeon());
        if (isTold)
            MessageBoxManager.Instance.CloseMessageBox(eMessageBoxResult.Confirm);
        play.StepUntil(IsFighting, seconds: 12f);
    }

    static bool IsFighting() => Game.GetCurrentGameType() == eGameType.BasementDungeon && !Game.IsFinishedBattle()
        && UnitManager.Instance.GetEnemyList().Count > 0 && UnitManager.Instance.IsAllReadyToBattle();

    /// <summary>Four boxes for five floors.</summary>
    [Fact]
    public void Each_cleared_floor_gives_a_box_at_once()
    {
        Headless play = Veteran.Start(stage: 3000, strength: 1000);
        Open().OnClick_BattleStart();
        HashSet<string> opponents = [];
        for (int floor = 1; floor <= 5; floor++)
        {
            play.StepUntil(() => Game.GetCurrentStage() == floor && IsFighting(), seconds: 12f);
            Assert.Equal(3, UnitManager.Instance.GetAliveUnitCount(eUnitTeam.Ally));
            opponents.Add(Data.otherUserData!.GetNickName());
            play.Step(0.1f);
            Assert.NotNull(UnitManager.Instance.GetHero(HeroSkillUI.Instance.Hero!));
            foreach (Unit unit in UnitManager.Instance.GetEnemyList().ToList())
                unit.ProcessDieImmediately();
            play.StepUntil(Game.IsFinishedBattle, seconds: 3f);
            Assert.Equal(Math.Min(floor, 4), Boxes.Count);
        }
        Assert.Equal(5, opponents.Count);
        Assert.Equal(Boxes.Sum(box => box.assets!.Sum(asset => asset.amount)),
            DungeonInfoUI.Instance.Object.GetComponentsInChildren<MailBoxAssetItem>().Where(item => item.Object.IsActive).Sum(item => item.GetAsset().amount));
        using Headless again = play.StartAgain(hoursLater: 0f);
        again.TouchToStart();
        Assert.Equal((4, false), (Boxes.Count, Data.userData.CanEnterBasementDungeon()));
    }

    /// <summary>All hits get harder after forty seconds of a fight. While a slow server seeks the next opponent, nobody fights yet.</summary>
    [Fact]
    public void The_wait_for_the_next_opponent_is_no_part_of_the_fight()
    {
        using Headless play = Veteran.Start(stage: 3000, strength: 1000);
        var server = new BadServer(play.World.GetService<IWeb>());
        play.World.SetService<IWeb>(server);
        Open().OnClick_BattleStart();
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.BasementDungeon, seconds: 3f);
        server.Answer(eServerAPIType.RequestBasementDungeonEnemy, Fault.Late);
        play.Step(30f);
        server.Deliver();
        play.Step(1f);
        Assert.True(IsFighting());
        Assert.InRange(Game.GameSumTimeForBattle(), 0f, 2f * Game.GetGameSpeed());
    }

    /// <summary>The first opponent is asked for by the window, the second one when the first floor stands.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void A_broken_line_costs_neither_day_nor_potions(int answered)
    {
        using Headless play = Veteran.Start(stage: 3000, strength: 1000);
        ItemInfo potion = ItemData.Instance.GetItem(eItemID.PortionDefence)!;
        StorageManager.Instance.AddItem(potion, 2);
        WorldMapBasementDungeon window = Open();
        window.Object.GetComponentsInChildren<PotionSlots>().Single().SetAutoSelectPotion();
        play.World.SetService<IWeb>(new BrokenLine(play.World.GetService<IWeb>(), asked => asked >= answered, eServerAPIType.RequestBasementDungeonEnemy));
        window.OnClick_BattleStart();
        play.Step(10f);
        Assert.Equal((true, 2), (Data.userData.CanEnterBasementDungeon(), StorageManager.Instance.GetItemCount(potion)));
        Assert.Equal(answered == 0, MessageBoxManager.Instance.IsActiveMessageBox());
        Assert.NotEqual(eGameType.BasementDungeon, Game.GetCurrentGameType());
    }

    /// <summary>In two of three cases the player may try again today.</summary>
    [Theory]
    [InlineData(0.3f, false)]
    [InlineData(0.4f, true)]
    [InlineData(0.9f, true)]
    public void A_broken_line_after_a_victory_may_cost_the_day(float draw, bool canEnterAgain)
    {
        using Headless play = Veteran.Start(stage: 3000, strength: 1000);
        var server = new BadServer(play.World.GetService<IWeb>());
        play.World.SetService<IWeb>(server);
        Open().OnClick_BattleStart();
        play.StepUntil(IsFighting, seconds: 12f);
        foreach (Unit unit in UnitManager.Instance.GetEnemyList().ToList())
            unit.ProcessDieImmediately();
        server.Answer(eServerAPIType.RequestBasementDungeonEnemy, Fault.Refused);
        play.StepUntil(() => server.Asked > 0, seconds: 12f);
        play.World.Random.QueueValues(draw);
        play.StepUntil(DungeonInfoUI.Instance.IsShow, seconds: 5f);
        Assert.Equal((1, canEnterAgain), (Boxes.Count, Data.userData.CanEnterBasementDungeon()));
    }
}
