using Vellicor.Testing;
using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game.Tests;

/// <summary>A dungeon from the battle menu to the ladder, by touches.</summary>
public class DungeonBattleTests
{
    static DataManager Data => DataManager.Instance;
    static GameManager Game => GameManager.Instance;
    static DungeonInfo Swamp => Data.userData.dungeonData.GetDungeonList()[0];
    static long Tickets => Data.GetAssetAmount(DungeonTicket);
    static IEnumerable<AssetInfoClass> Rewards => Data.userData.mailData.mailList.Where(mail => mail.title == "던전 클리어 보상").SelectMany(mail => mail.assetList);

    static Headless Enter(int heroLevel, int dungeonLevel)
    {
        Headless play = Headless.NewGame(seed: 11);
        play.TouchToStart();
        play.PlayUntil(() => MessageBoxManager.Instance.IsShowMessageBox(eMessageBoxType.AttendanceReward), seconds: 5f);
        MessageBoxManager.Instance.CloseMessageBox(eMessageBoxResult.Close);
        MissionManager.Instance.PassAllMission();
        foreach (UserCharacterInfo hero in Data.userData.userCharacterData.GetCharacterList())
            hero.SetLevel(heroLevel);
        Swamp.maxClearLevel = dungeonLevel;
        Data.UpdateAsset(DungeonTicket, 2);
        MainMenu.Instance.ShowMenu(eMainManu.PvP, reload: false);
        PvPUI.Instance.ShowSelectDungeonLevel(Swamp);
        return play;
    }

    static SelectDungeonLevelItem Row(int index) => PvPUI.Instance.Object.GetComponentsInChildren<SelectDungeonLevelItem>().ElementAt(index);

    static void Touch(Headless play, SceneObject thing)
    {
        play.World.Pointer.Press(thing.GetCanvasBounds().Centre);
        play.World.Pointer.Release();
        play.Step(0.05f);
    }

    [Theory]
    [InlineData(1, 2, true)]
    [InlineData(40, 40, false)]
    public void A_dungeon_costs_a_ticket_and_pays_for_a_win(int level, int nextLevel, bool isWon)
    {
        using Headless play = Enter(heroLevel: 300, level);
        long tickets = Tickets;
        Touch(play, Row(0).EnterButton.Object);
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.Dungeon, seconds: 2f);
        Touch(play, Row(0).EnterButton.Object);    // a quick finger, while the screen darkens
        play.Step(0.2f);
        Assert.Equal(tickets - 1, Tickets);
        play.StepUntil(DungeonInfoUI.Instance.IsShow, seconds: 200f);
        Assert.Equal((nextLevel, isWon), (Swamp.maxClearLevel, Rewards.Any()));
        Assert.Equal(isWon, DungeonInfoUI.Instance.Object.GetComponentsInChildren<Label>().Any(label => label.Text == Locale.Text("아이템이 우편함으로 발송되었습니다.")));
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.Stage, seconds: 8f);
        int stage = Game.GetCurrentStage();
        play.PlayUntil(() => Game.GetCurrentStage() != stage, seconds: 300f);
    }

    [Fact]
    public void A_level_won_before_is_swept_while_the_ladder_goes_on()
    {
        using Headless play = Enter(heroLevel: 10, dungeonLevel: 4);
        long tickets = Tickets;
        Touch(play, Row(1).EnterButton.Object);
        Touch(play, Row(1).EnterButton.Object);    // a double click
        Assert.True(DungeonInfoUI.Instance.IsShow());
        Assert.Equal((tickets - 1, 4, eGameType.Stage), (Tickets, Swamp.maxClearLevel, Game.GetCurrentGameType()));
        play.StepUntil(() => !DungeonInfoUI.Instance.IsShow(), seconds: 7f);
        Assert.False(Game.IsPause());
    }

    [Fact]
    public void Levels_are_swept_one_after_another_with_a_touch_each()
    {
        using Headless play = Enter(heroLevel: 10, dungeonLevel: 4);
        long tickets = Tickets;
        Touch(play, Row(2).EnterButton.Object);
        Touch(play, Row(2).EnterButton.Object);    // a double click
        Assert.Equal(tickets - 1, Tickets);
        play.Step(0.95f);
        for (int i = 0; i < 4; i++)    // a calm hand, whose first two might be another double click
        {
            Touch(play, Row(2).EnterButton.Object);
            play.Step(0.45f);
        }
        Assert.Equal((tickets - 4, true), (Tickets, DungeonInfoUI.Instance.IsShow()));
        PvPUI.Instance.TryGoBack();
        Assert.False(DungeonInfoUI.Instance.IsShow());
    }

    /// <summary>
    /// Whoever closes the page, or spends the last ticket elsewhere, while the connection is tested isn't sent to battle; nor is anybody when
    /// there is none.
    /// </summary>
    [Theory]
    [InlineData("closed")]
    [InlineData("spent")]
    [InlineData("not connected")]
    public void A_start_that_comes_to_nothing_costs_no_ticket(string why)
    {
        using Headless play = Enter(heroLevel: 10, dungeonLevel: 1);
        if (why == "not connected")
            play.World.SetService<IWeb>(new NoServer());
        play.World.Pointer.Press(Row(0).EnterButton.Object.GetCanvasBounds().Centre);
        play.World.Pointer.Release();
        Assert.True(Row(0).EnterButton.Button.IsLocked);
        if (why == "closed")
            PvPUI.Instance.TryGoBack();
        else if (why == "spent")
            Data.UpdateAsset(DungeonTicket, -Tickets);
        long left = Tickets;
        play.Step(2f);
        Assert.Equal((left, eGameType.Stage, false), (Tickets, Game.GetCurrentGameType(), Row(0).EnterButton.Button.IsLocked));
    }

    [Fact]
    public void Giving_up_by_the_back_key_is_a_defeat_and_leads_back()
    {
        using Headless play = Enter(heroLevel: 10, dungeonLevel: 40);
        Touch(play, Row(0).EnterButton.Object);
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.Dungeon && !Game.IsPause(), seconds: 5f);
        play.Step(0.6f);
        DeviceManager.Instance.CloseActivePopup();
        Assert.True(MessageBoxManager.Instance.IsShowMessageBox(eMessageBoxType.SimpleConfirm));
        MessageBoxManager.Instance.OnClick_Confirm();
        Assert.True(DungeonInfoUI.Instance.IsShow());
        Game.GiveUp();
        DungeonInfoUI.Instance.DoExit();
        DungeonInfoUI.Instance.DoExit();
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.Stage, seconds: 3f);
        Assert.Equal(40, Swamp.maxClearLevel);
    }

    /// <summary>Whoever looks at the damage beside the result isn't sent home meanwhile.</summary>
    [Fact]
    public void The_damage_meter_can_be_used_beside_the_result()
    {
        using Headless play = Enter(heroLevel: 10, dungeonLevel: 40);
        Touch(play, Row(0).EnterButton.Object);
        play.StepUntil(() => Game.CanGiveUp && !Game.IsPause(), seconds: 5f);
        Game.GiveUp();
        play.Step(0.7f);    // until the banner is open
        bool isOn = DPSManager.Instance.IsOn;
        Touch(play, DPSUI.Instance.Object.GetComponentsInChildren<KitButton>().First(button => button.Icon?.SpriteName == "pause").Object);
        Assert.NotEqual(isOn, DPSManager.Instance.IsOn);
        play.Step(6f);
        Assert.True(DungeonInfoUI.Instance.IsShow());
        Touch(play, DPSUI.Instance.Object.GetComponentsInChildren<KitButton>().First(button => button.Icon?.SpriteName == "exit").Object);
        Assert.False(DungeonInfoUI.Instance.IsShow());
    }

    /// <summary>The result comes when the chat is closed, and then leaves by itself. If nobody closes it, the party goes home in the end, once nothing more is written.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Nobody_is_sent_home_while_writing(bool closesChat)
    {
        using Headless play = Enter(heroLevel: 10, dungeonLevel: 40);
        Touch(play, Row(0).EnterButton.Object);
        play.StepUntil(() => Game.CanGiveUp && !Game.IsPause(), seconds: 5f);
        ChatManager.Instance.SetShow(show: true, tabIndex: -1);
        InputField field = MainMenu.Instance.Cover.GetComponentsInChildren<InputField>().First();
        Touch(play, field.Object);
        Game.GiveUp();
        play.Step(10f);
        Assert.True(field.IsFocused);
        Touch(play, field.Object);
        Assert.True(field.IsFocused);
        if (closesChat)
            DeviceManager.Instance.CloseActivePopup();
        play.Step(closesChat ? 4f : 588f);
        if (!closesChat)
        {
            field.Type("a");
            play.Step(25f);
        }
        Assert.Equal((!closesChat, true), (ChatManager.Instance.IsShow(), DungeonInfoUI.Instance.IsShow()));
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.Stage, seconds: 8f);
    }

    /// <summary>The power fails while the banner is shown, or in the middle of the fight; or the player closes the window there.</summary>
    [Theory]
    [InlineData("won", 1, 2, 1)]
    [InlineData("lost", 40, 40, 0)]
    [InlineData("given up", 40, 40, 0)]
    [InlineData("swept", 40, 40, 20)]
    [InlineData("cut off", 40, 40, 0)]
    [InlineData("closed", 40, 40, 0)]
    public void However_a_dungeon_ends_it_costs_one_ticket_and_pays_once(string end, int level, int nextLevel, int eggs)
    {
        Headless play = Enter(heroLevel: 300, level);
        long tickets = Tickets;
        int stage = Data.userData.GetClearedMaxStageLevel(eStageMode.Forest);
        Touch(play, Row(end == "swept" ? 1 : 0).EnterButton.Object);
        if (end != "swept")
            play.StepUntil(() => Game.GetCurrentGameType() == eGameType.Dungeon && !Game.IsPause(), seconds: 5f);
        if (end == "given up")
            Game.GiveUp();
        if (end is not ("cut off" or "closed"))
            play.StepUntil(DungeonInfoUI.Instance.IsShow, seconds: 200f);
        play.Step(0.5f);
        if (end == "closed")
            play.CloseWindow();
        using Headless again = play.StartAgain(hoursLater: 0f);
        again.TouchToStart();
        Assert.Equal((eGameType.Stage, tickets - 1, nextLevel), (Game.GetCurrentGameType(), Tickets, Swamp.maxClearLevel));
        Assert.Equal(eggs, Rewards.Where(reward => reward.itemID == eItemID.StrangeEgg).Sum(reward => reward.amount));
        Assert.InRange(Data.userData.GetClearedMaxStageLevel(eStageMode.Forest), stage, stage + 2);
        again.PlayUntil(() => !Game.IsPause() && UnitManager.Instance.GetEnemyList().Count > 0, seconds: 10f);
    }

    [Fact]
    public void A_training_lasts_until_the_player_leaves()
    {
        using Headless play = Enter(heroLevel: 50, dungeonLevel: 1);
        MessageBoxManager.Instance.Show(null, eMessageBoxType.Training);
        MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.GetRequiredComponent<Training>().OnClick_Start();
        play.StepUntil(() => !Game.IsPause() && UnitManager.Instance.GetEnemyList().Count == 1, seconds: 5f);
        play.Step(600f);
        Assert.Equal(eGameType.Training, Game.GetCurrentGameType());
        Assert.True(DPSManager.Instance.GetTotal(eMeter.PvP).totalDamage > 0);
        Game.GiveUp();
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.Stage, seconds: 3f);
    }
}
