using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game.Tests;

/// <summary>Battles in a dungeon of the battle menu, from the touch on its button to the return to the stage ladder.</summary>
public class DungeonBattleTests
{
    static DataManager Data => DataManager.Instance;
    static GameManager Game => GameManager.Instance;
    static DungeonInfo Swamp => Data.userData.dungeonData.GetDungeonList()[0];
    static long Tickets => Data.GetAssetAmount(DungeonTicket);
    static IEnumerable<AssetInfoClass> Rewards =>
        Data.userData.mailData.mailList.Where(mail => mail.title == "던전 클리어 보상").SelectMany(mail => mail.assetList);

    /// <summary>Starts a game in which the levels of the first dungeon are open.</summary>
    /// <param name="dungeonLevel">The highest level of the dungeon.</param>
    static Headless OpenLevels(int heroLevel, int dungeonLevel)
    {
        Headless play = Headless.NewGame(seed: 11);
        play.TouchToStart();
        play.PlayUntil(() => WindowManager.Instance.IsTopWindow(eWindowType.AttendanceReward), seconds: 5f);
        WindowManager.Instance.CloseWindow(eWindowResult.Close);
        MissionManager.Instance.SkipAllMissions();
        foreach (Hero hero in Data.userData.heroData.GetHeroList())
            hero.SetLevel(heroLevel);
        Swamp.maxClearLevel = dungeonLevel;
        Data.UpdateAsset(DungeonTicket, 2);
        OpenTab(eMainMenu.PvP);
        PvPUI.Instance.ShowSelectDungeonLevel(Swamp);
        return play;
    }

    /// <summary>Returns the button of a level. The row 0 is the highest level.</summary>
    static PriceButton GetEnterButton(int row) => PvPUI.Instance.Object.GetComponentsInChildren<DungeonLevelRow>().ElementAt(row).EnterButton;

    static void Touch(Headless play, SceneObject touchedObject)
    {
        play.World.PressOn(touchedObject);
        play.World.Pointer.Release();
        play.Step(0.05f);
    }

    [Theory]
    //          level  nextLevel  isWon
    [InlineData(1,     2,         true)]
    [InlineData(40,    40,        false)]
    public void A_battle_costs_a_ticket_and_a_victory_brings_rewards(int level, int nextLevel, bool isWon)
    {
        using Headless play = OpenLevels(heroLevel: 300, level);
        var news = new FailingWeb(play.World.GetService<IWeb>(), _ => false, eServerAPIType.SendEventInfo);
        play.World.SetService<IWeb>(news);
        long ticketsBefore = Tickets;
        Touch(play, GetEnterButton(row: 0).Object);
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.Dungeon, seconds: 2f);
        int newsBefore = news.RequestCount;

        // The player touches the button again while the screen gets dark.
        play.World.Pointer.Press(GetEnterButton(row: 0).Object.GetCanvasBounds().Centre);
        play.World.Pointer.Release();
        play.Step(1f);
        Assert.Equal(ticketsBefore - 1, Tickets);

        play.StepUntil(BattleResultBanner.Instance.IsShown, seconds: 200f);
        Assert.Equal((nextLevel, isWon), (Swamp.maxClearLevel, Rewards.Any()));
        Assert.Empty(UnitManager.Instance.GetUnitList());
        play.Step(0.1f);
        Assert.Equal(isWon ? 1 : 0, news.RequestCount - newsBefore);    // other players read about a victory

        // The highest level is too hard for this party, so the game recommends the level below, which can be swept.
        Assert.Equal(nextLevel - 1, Swamp.BestLevelForTicket);
        string sentByMailText = Locale.Text("아이템이 우편함으로 발송되었습니다.");
        Assert.Equal(isWon, BattleResultBanner.Instance.Object.GetComponentsInChildren<Label>().Any(label => label.Text == sentByMailText));

        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.Stage, seconds: 8f);
        int stage = Game.GetCurrentStage();
        play.PlayUntil(() => Game.GetCurrentStage() != stage, seconds: 300f);
    }

    [Fact]
    public void A_cleared_level_is_swept_while_the_battle_on_the_ladder_continues()
    {
        using Headless play = OpenLevels(heroLevel: 10, dungeonLevel: 4);
        long ticketsBefore = Tickets;
        DoubleClick(play, GetEnterButton(row: 1).Object);
        Assert.True(BattleResultBanner.Instance.IsShown());
        Assert.Equal((ticketsBefore - 1, 4, eGameType.Stage), (Tickets, Swamp.maxClearLevel, Game.GetCurrentGameType()));
        play.StepUntil(() => !BattleResultBanner.Instance.IsShown(), seconds: 7f);
        Assert.False(Game.IsPause());

        // The next battle is at the level that the player chooses, and not at the swept one.
        Touch(play, GetEnterButton(row: 0).Object);
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.Dungeon, seconds: 2f);
        Assert.Equal(4, Game.GetDungeonLevel());
    }

    static void DoubleClick(Headless play, SceneObject touchedObject)
    {
        Touch(play, touchedObject);
        Touch(play, touchedObject);
    }

    [Fact]
    public void Each_single_touch_sweeps_a_level_and_a_double_click_only_one()
    {
        using Headless play = OpenLevels(heroLevel: 10, dungeonLevel: 4);
        long ticketsBefore = Tickets;
        DoubleClick(play, GetEnterButton(row: 2).Object);
        Assert.Equal(ticketsBefore - 1, Tickets);

        play.Step(0.95f);
        for (int i = 0; i < 4; i++)
        {
            Touch(play, GetEnterButton(row: 2).Object);
            play.Step(0.45f);
        }
        // The second touch still counts as the second half of a double click.
        Assert.Equal((ticketsBefore - 4, true), (Tickets, BattleResultBanner.Instance.IsShown()));
        PvPUI.Instance.TryGoBack();
        Assert.False(BattleResultBanner.Instance.IsShown());
    }

    /// <summary>While the connection is checked, the player closes the page or spends the last ticket elsewhere. Or there is no connection.</summary>
    [Theory]
    [InlineData("closed")]
    [InlineData("spent")]
    [InlineData("not connected")]
    public void A_start_that_fails_costs_no_ticket(string reason)
    {
        using Headless play = OpenLevels(heroLevel: 10, dungeonLevel: 1);
        if (reason == "not connected")
            play.World.SetService<IWeb>(new NoServer());
        play.World.PressOn(GetEnterButton(row: 0).Object);
        play.World.Pointer.Release();
        Assert.True(GetEnterButton(row: 0).KitButton.IsLocked);
        if (reason == "closed")
            PvPUI.Instance.TryGoBack();
        else if (reason == "spent")
            Data.UpdateAsset(DungeonTicket, -Tickets);
        long ticketsBefore = Tickets;
        play.Step(2f);
        Assert.Equal((ticketsBefore, eGameType.Stage, false), (Tickets, Game.GetCurrentGameType(), GetEnterButton(row: 0).KitButton.IsLocked));
        if (reason == "not connected")
            Assert.Equal(Messages.CheckConnection, ShownMessage);
    }

    [Fact]
    public void Giving_up_with_the_back_key_is_a_defeat_and_leads_back_to_the_ladder()
    {
        using Headless play = OpenLevels(heroLevel: 10, dungeonLevel: 40);
        Touch(play, GetEnterButton(row: 0).Object);
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.Dungeon && !Game.IsPause(), seconds: 5f);
        play.Step(0.6f);
        DeviceManager.Instance.HandleBackKey();
        Assert.True(WindowManager.Instance.IsTopWindow(eWindowType.SimpleConfirm));
        WindowManager.Instance.OnClick_Confirm();
        Assert.True(BattleResultBanner.Instance.IsShown());

        // Further attempts to leave change nothing.
        Game.GiveUp();
        BattleResultBanner.Instance.Close();
        BattleResultBanner.Instance.Close();
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.Stage, seconds: 3f);
        Assert.Equal(40, Swamp.maxClearLevel);
    }

    /// <summary>Usually the result leads back to the ladder after some seconds. It waits while the player looks at the damage.</summary>
    [Fact]
    public void The_damage_meter_can_be_used_beside_the_result()
    {
        using Headless play = OpenLevels(heroLevel: 10, dungeonLevel: 40);
        Touch(play, GetEnterButton(row: 0).Object);
        play.StepUntil(() => Game.IsBattleModeRunning && !Game.IsPause(), seconds: 5f);
        Game.GiveUp();
        play.Step(0.7f);    // until the result is shown
        bool wasOn = DPSManager.Instance.IsOn;
        Touch(play, GetMeterButton("pause"));
        Assert.NotEqual(wasOn, DPSManager.Instance.IsOn);
        play.Step(6f);
        Assert.True(BattleResultBanner.Instance.IsShown());
        Touch(play, GetMeterButton("exit"));
        Assert.False(BattleResultBanner.Instance.IsShown());

        static SceneObject GetMeterButton(string icon) =>
            Captions.FindIconButton(DPSUI.Instance.Object, icon).Object;
    }

    /// <summary>
    /// While the player writes in the chat, the result waits. It leads back to the ladder after the chat was closed, or when nothing has been written for a
    /// long time.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_result_does_not_interrupt_a_player_who_writes(bool closesChat)
    {
        using Headless play = OpenLevels(heroLevel: 10, dungeonLevel: 40);
        Touch(play, GetEnterButton(row: 0).Object);
        play.StepUntil(() => Game.IsBattleModeRunning && !Game.IsPause(), seconds: 5f);
        ChatManager.Instance.ShowOrHide(show: true, tabIndex: -1);
        InputField field = MainMenu.Instance.ParentOfCoveringScreens.GetComponentsInChildren<InputField>().First();
        Touch(play, field.Object);
        Game.GiveUp();
        play.Step(10f);
        Assert.True(field.IsFocused);
        Touch(play, field.Object);
        Assert.True(field.IsFocused);

        if (closesChat)
        {
            DeviceManager.Instance.HandleBackKey();
            play.Step(4f);
        }
        else
        {
            play.Step(588f);
            field.Type("a");
            play.Step(25f);
        }
        Assert.Equal((!closesChat, true), (ChatManager.Instance.IsShown(), BattleResultBanner.Instance.IsShown()));
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.Stage, seconds: 8f);
    }

    /// <summary>"cut off" means that the game ends during the fight without a chance to save. With "closed", the player closes its window.</summary>
    [Theory]
    //          end         level  nextLevel  eggs
    [InlineData("won",      1,     2,         1)]
    [InlineData("lost",     40,    40,        0)]
    [InlineData("given up", 40,    40,        0)]
    [InlineData("swept",    40,    40,        20)]
    [InlineData("cut off",  40,    40,        0)]
    [InlineData("closed",   40,    40,        0)]
    public void However_a_battle_ends_it_costs_one_ticket_and_its_rewards_come_once(string end, int level, int nextLevel, int eggs)
    {
        Headless play = OpenLevels(heroLevel: 300, level);
        long ticketsBefore = Tickets;
        int stageBefore = Data.userData.GetHighestStageSinceRebirth(eStageMode.Forest);
        Touch(play, GetEnterButton(row: end == "swept" ? 1 : 0).Object);
        if (end != "swept")
            play.StepUntil(() => Game.GetCurrentGameType() == eGameType.Dungeon && !Game.IsPause(), seconds: 5f);
        if (end == "given up")
            Game.GiveUp();
        if (end is not ("cut off" or "closed"))
            play.StepUntil(BattleResultBanner.Instance.IsShown, seconds: 200f);
        play.Step(0.5f);
        if (end == "closed")
            play.CloseWindow();

        using Headless restartedPlay = play.StartAgain(hoursLater: 0f);
        restartedPlay.TouchToStart();
        Assert.Equal((eGameType.Stage, ticketsBefore - 1, nextLevel), (Game.GetCurrentGameType(), Tickets, Swamp.maxClearLevel));
        Assert.Equal(eggs, Rewards.Where(reward => reward.itemID == eItemID.StrangeEgg).Sum(reward => reward.amount));
        Assert.InRange(Data.userData.GetHighestStageSinceRebirth(eStageMode.Forest), stageBefore, stageBefore + 2);
        restartedPlay.PlayUntil(() => !Game.IsPause() && UnitManager.Instance.GetEnemyList().Count > 0, seconds: 10f);
    }

    [Fact]
    public void A_training_goes_on_until_the_player_leaves()
    {
        using Headless play = OpenLevels(heroLevel: 50, dungeonLevel: 1);
        OpenWindow(eWindowType.Training);
        Window.GetRequiredComponent<Training>().OnClick_Start();
        play.StepUntil(() => !Game.IsPause() && UnitManager.Instance.GetEnemyList().Count == 1, seconds: 5f);
        play.Step(600f);
        Assert.Equal(eGameType.Training, Game.GetCurrentGameType());
        Assert.True(DPSManager.Instance.GetTotal(eMeter.PvP).totalDamage > 0);
        Game.GiveUp();
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.Stage, seconds: 3f);
    }
}
