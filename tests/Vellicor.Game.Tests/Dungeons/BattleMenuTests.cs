using System.Globalization;
using System.Numerics;
using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game.Tests;

public class BattleMenuTests
{
    static DataManager Data => DataManager.Instance;

    static Headless OpenMenu(int mainServer)
    {
        Headless play = Headless.NewPlayer(seed: 1, mainServer);
        UIManager.Instance.Init();
        MissionManager.Instance.SkipAllMissions();
        OpenTab(eMainMenu.PvP);
        play.Step(0.1f);
        return play;
    }

    static void ClickLast<T>(SceneObject parent) where T : Component =>
        parent.GetComponentsInChildren<T>().Last().Object.GetRequiredComponent<Button>().Click();

    /// <summary>A ticket comes back by itself while the player still reads the question before the purchase.</summary>
    [Theory]
    [InlineData(1, HonorPoint)]
    [InlineData(20, Jewel)]
    public void All_tickets_that_were_paid_are_delivered(int mainServer, eAssetType currency)
    {
        using Headless play = OpenMenu(mainServer);
        Data.UpdateAsset(currency, 250);
        long amountBefore = Data.GetAssetAmount(currency);
        long price = 100 * PvPUI.GetMissingDungeonTicketCount();
        PvPUI.Instance.OnClick_PurchaseDungeonTicket();
        Data.UpdateAsset(DungeonTicket, 1);
        Window.GetRequiredComponent<NeedAssetQuestion>().OnClick_Purchase();
        Assert.Equal((200, amountBefore - 200, 3), (price, Data.GetAssetAmount(currency), Data.GetAssetAmount(DungeonTicket)));
    }

    [Theory]
    //          marked dungeon           materials of the other dungeons, which the player owns
    [InlineData(eDungeonType.Swamp,      eItemID.DragonTeeth, eItemID.EvilEssence)]
    [InlineData(eDungeonType.DragonLair, eItemID.StrangeEgg,  eItemID.EvilEssence)]
    [InlineData(eDungeonType.Hell,       eItemID.StrangeEgg,  eItemID.DragonTeeth)]
    public void The_mark_leads_to_the_dungeon_whose_material_is_scarcest(eDungeonType markedDungeon, eItemID firstOwned, eItemID secondOwned)
    {
        const int levelForAllDungeons = 100;
        using Headless play = OpenMenu(mainServer: 20);
        Data.userData.heroData.GetHeroList().ForEach(hero => hero.SetLevel(levelForAllDungeons));
        foreach (eItemID owned in new[] { firstOwned, secondOwned })
            InventoryManager.Instance.AddItem(ItemData.Instance.GetItem(owned, eItemQuality.B)!, 5);
        Data.UpdateAsset(DungeonTicket, 10);
        PvPUI.Instance.ShowTab(ePvPMenu.Dungeon);
        play.Step(1f);

        Assert.NotNull(AssetUI.Instance.FindCounter(DungeonTicket));
        Assert.NotNull(AssetUI.Instance.FindCounter(ItemData.Instance.GetItem(firstOwned, eItemQuality.B)!));
        DungeonRow markedRow = Assert.Single(PvPUI.Instance.Object.GetComponentsInChildren<DungeonRow>(), row => row.EnterButton.Object.ShowsMark());
        Assert.Contains(DungeonInfo.GetDungeonName(markedDungeon), markedRow.Read());
    }

    /// <summary>
    /// On newer main servers, the player can't look at the raid's levels before a late stage. On all servers, he needs a thousand stages to enter the raid.
    /// Before that, the tab neither shows nor sells tickets, and the levels name the stage in place of a price.
    /// </summary>
    [Theory]
    //          server  stage  showsLevels  canEnter
    [InlineData(20,     0,     true,        false)]
    [InlineData(20,     1000,  true,        true)]
    [InlineData(21,     4999,  false,       false)]
    [InlineData(21,     5000,  true,        true)]
    public void The_raid_requires_a_stage(int mainServer, int stage, bool showsLevels, bool canEnter)
    {
        using Headless play = OpenMenu(mainServer);
        Data.userData.SetClearedStageLevel(stage);
        long tickets = canEnter ? 2 : 0;
        Data.UpdateAsset(DungeonTicket, tickets - Data.GetAssetAmount(DungeonTicket));
        DungeonInfo raid = Data.userData.dungeonData.GetRaidList()[0];
        PvPUI.Instance.ShowTab(ePvPMenu.Raid);
        DungeonRow row = PvPUI.Instance.Object.GetComponentsInChildren<DungeonRow>().Single(row => row.Object.IsActive);
        Assert.Equal(canEnter, row.EnterButton.IsEnabled);
        string requirement = $"{(mainServer == 21 ? "5,000" : "1,000")} 스테이지를 클리어해야 합니다.";
        Assert.Contains(canEnter ? "획득 가능 보상" : requirement, row.Object.GetVisibleTexts());
        Assert.Equal(canEnter, PvPUI.Instance.Object.GetComponentsInChildren<TicketCounter>().Any(counter => counter.Object.IsActive));

        ClickLast<KitButton>(row.Object);
        SceneObject levels = PvPUI.Instance.selectDungeonLevel.Object;
        Assert.Equal(showsLevels, levels.IsActive);
        if (showsLevels)
        {
            PriceButton firstLevel = levels.GetComponentsInChildren<PriceButton>().First();
            Assert.Equal((canEnter, canEnter ? 2 : 0), (firstLevel.IsPayable, firstLevel.Price));
            ClickLast<PriceButton>(levels);
        }
        Assert.Equal((canEnter, tickets), (Raid.Instance.dungeon == raid, Data.GetAssetAmount(DungeonTicket)));
        Assert.False(WindowManager.Instance.IsTopWindow(eWindowType.NotEnoughAssetConfirm));
        if (!canEnter)
            Assert.Equal(requirement, ShownMessage);
    }

    /// <summary>The swamp's level 10. The first of the five rewards is certain, so it has no text.</summary>
    [Fact]
    public void The_levels_of_a_dungeon_show_the_strength_of_its_boss_and_the_chance_of_each_reward()
    {
        using Headless play = OpenMenu(mainServer: 20);
        DungeonInfo swamp = Data.userData.dungeonData.GetDungeonList()[0];
        swamp.maxClearLevel = 10;
        PvPUI.Instance.ShowSelectDungeonLevel(swamp);
        SceneObject levels = PvPUI.Instance.selectDungeonLevel.Object;
        SceneObject boss = levels.GetComponentsInChildren<DungeonMonsterRow>().Single().Object;
        long[] bossStats = UnitManager.Instance.GetDungeonBossStats(swamp, level: 10);
        Assert.Equal([swamp.GetName(), .. bossStats.Select(stat => stat.ToAbbFormat())], boss.GetVisibleTexts());
        SceneObject firstLevel = levels.GetComponentsInChildren<DungeonLevelRow>().First().Object;
        Assert.Equal(["20%", "1.5%", "0.75%", "0.75%"], firstLevel.GetVisibleTexts().Where(text => text.Contains('%')));

        // The raid's boss has no fixed stats.
        DungeonInfo raid = Data.userData.dungeonData.GetRaidList()[0];
        PvPUI.Instance.ShowSelectDungeonLevel(raid);
        Assert.Equal([raid.GetName()], boss.GetVisibleTexts());

        // After the levels were closed, the back key has nothing more to close.
        Captions.FindIconButton(levels, "close").Button.Click();
        Assert.False(levels.IsActive);
        DeviceManager.Instance.HandleBackKey();
        Assert.True(WindowManager.Instance.IsTopWindow(eWindowType.SimpleConfirm));
    }

    [Fact]
    public void The_levels_of_the_raid_get_their_price_when_the_party_clears_the_stage_that_opens_it()
    {
        using Headless play = OpenMenu(mainServer: 20);
        Data.userData.SetClearedStageLevel(999);
        PvPUI.Instance.ShowSelectDungeonLevel(Data.userData.dungeonData.GetRaidList()[0]);
        Data.userData.SetClearedStageLevel(1000);
        play.Step(0.1f);
        Assert.Equal(2, PvPUI.Instance.selectDungeonLevel.Object.GetComponentsInChildren<PriceButton>().First().Price);
    }

    /// <summary>After a rebirth, the mission for a dungeon can be current while all heroes have level 1.</summary>
    [Fact]
    public void The_missions_arrow_waits_until_the_party_can_win_in_a_dungeon()
    {
        const int heroCount = 4;
        using Headless play = Veteran.Start(stage: 1, strength: 0);
        foreach (Hero spareHero in Data.userData.heroData.GetAllocatedHeroList(Formation.InUse).Skip(heroCount).ToList())
            spareHero.allPosition = eUnitPosition.None;
        MissionInfo mission = Data.userData.missionData.missionList.Find(mission => mission.missionID == eMissionID.DungeonClear)!;
        (mission.completed, mission.getReward) = (false, false);
        MissionManager.Instance.UpdateCurrentMission();
        OpenTab(eMainMenu.PvP);
        PvPUI.Instance.ShowTab(ePvPMenu.Dungeon);
        play.Step(2f);
        Assert.False(SelectArrow.Instance.IsShown());

        Data.userData.heroData.GetHeroList().ForEach(hero => hero.SetLevel(100));
        play.StepUntil(SelectArrow.Instance.IsShown, seconds: 3f);

        Assert.Contains(PvPUI.Instance.Object.GetComponentsInChildren<DungeonRow>(), row => SelectArrow.Instance.IsPointingAt(row.EnterButton.Object));
    }

    /// <summary>The first level always stays open.</summary>
    [Theory]
    [InlineData(25, 10, 15)]
    [InlineData(5,  4,  1)]
    public void The_question_before_a_dungeon_is_set_back_names_its_new_level(int highestLevel, int lostLevels, int newHighestLevel)
    {
        using Headless play = OpenMenu(mainServer: 20);
        DungeonInfo dungeon = Data.userData.dungeonData.GetDungeonList()[0];
        dungeon.maxClearLevel = highestLevel;
        PvPUI.Instance.ShowSelectDungeonLevel(dungeon);
        SceneObject levels = PvPUI.Instance.selectDungeonLevel.Object;
        levels.GetComponentsInChildren<KitButton>().Single(button => button.Caption?.Text == Phrase.ShortLevel($"−{lostLevels}")).Button.Click();
        string newLevel = newHighestLevel.ToString(CultureInfo.InvariantCulture);
        Assert.Contains(Window.GetVisibleTexts(), text => text.StartsWith(newLevel, StringComparison.Ordinal));
        WindowManager.Instance.OnClick_Confirm();
        Assert.Equal(newHighestLevel, dungeon.maxClearLevel);
        play.Step(0.1f);
        DungeonLevelRow firstRow = levels.GetComponentsInChildren<DungeonLevelRow>().First();
        Assert.Equal(Phrase.ShortLevel(newHighestLevel), firstRow.Object.GetComponentsInChildren<Label>().First().Text);
    }

    [Fact]
    public void The_arrow_scrolls_through_all_rewards_of_the_raid_and_none_is_cut_off()
    {
        using Headless play = OpenMenu(mainServer: 20);
        DungeonInfo raid = Data.userData.dungeonData.GetRaidList()[0];
        SceneObject row = DungeonRow.Build(PvPUI.Instance.Object, raid).Object;
        Panel view = row.GetComponentsInChildren<Panel>().Single(panel => panel.Object.Name == "drops");
        Button arrow = row.GetComponentsInChildren<Button>().Single(button => button.Object.Name == "next");
        HashSet<ItemCell> seenCells = [];
        do
        {
            Rect viewBounds = view.Object.GetCanvasBounds();
            ItemCell[] visibleCells = [.. view.Object.GetComponentsInChildren<ItemCell>().Where(cell => cell.Object.GetCanvasBounds().Overlaps(viewBounds))];
            Assert.All(visibleCells, cell => Assert.Equal(cell.Object.GetCanvasBounds(), cell.Object.GetCanvasBounds().Intersect(viewBounds)));
            seenCells.UnionWith(visibleCells);
            arrow.Click();
            play.Step(2f);
        }
        while (view.Object.GetRequiredComponent<ScrollPanel>().Offset > 0f);
        Assert.Equal(raid.GetRaidItems().Count, seenCells.Count);
    }

    /// <summary>The stats of a monster are computed by a unit that is created for a moment.</summary>
    [Fact]
    public void Looking_at_a_monster_does_not_change_the_running_battle()
    {
        using Headless play = OpenMenu(mainServer: 20);
        UnitManager units = UnitManager.Instance;
        units.CreateAllUnits();
        Unit[] enemiesBefore = [.. units.GetEnemyList()];
        DungeonMonsterRow.Build(PvPUI.Instance.Object, Vector2.Zero).Init(eUnitID.Golem);
        PvPUI.Instance.ShowSelectDungeonLevel(Data.userData.dungeonData.GetDungeonList()[0]);
        Assert.Equal((eGameType.Stage, enemiesBefore.Length), (GameManager.Instance.GetCurrentGameType(), units.GetEnemyList().Count));
        Assert.Equal(enemiesBefore, units.GetEnemyList());
    }
}
