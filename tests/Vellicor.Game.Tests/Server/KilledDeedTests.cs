using Vellicor.Testing;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game.Tests;

/// <summary>The server does something for a price that the game takes. Wherever the game ends, what was done is paid, and once.</summary>
public class KilledDeedTests
{
    const int Jewels = 5000, Tickets = 2;

    static UserData Player => DataManager.Instance.userData;
    static SceneObject Window => MessageBoxManager.Instance.GetCurrentMessageBoxObject()!;

    [Theory]
    [InlineData("guild", Jewels - 1000, Tickets)]
    [InlineData("people", Jewels - 200, Tickets)]
    [InlineData("islands", Jewels, Tickets - 1)]
    public void What_the_server_has_done_is_paid_once(string deed, long jewels, int tickets)
    {
        foreach (int frames in (int[])[0, 1, 2, 60])
        {
            Headless play = Prepare();
            switch (deed)
            {
                case "guild":
                    FoundGuild();
                    break;
                case "people":
                    WorldMap.Instance.worldMapUI.OnClick_ChangeStageOtherUser();
                    Window.GetRequiredComponent<NeedAssetQuestion>().OnClick_Purchase();
                    break;
                default:
                    TakePart(play, times: 3);    // once a season it costs nothing to leave
                    ChangePart();
                    break;
            }
            play.Step(frames * play.World.FixedStepTime);
            for (int start = 0; start < 2; start++)
            {
                play = play.StartAgain(hoursLater: 2f);
                play.TouchToStart();
                play.Step(5f);
            }
            Assert.Equal((frames, jewels, tickets),
                (frames, DataManager.Instance.GetAssetAmount(eAssetType.Jewel), Player.userSaveData.islandParticipantTicketPurchase));
            Assert.Equal(deed == "guild", Player.userGuildData.IsJoinedGuild());
            play.Dispose();
        }
    }

    /// <summary>The server has let the player out of the season, and nobody heard of it. Once a season that costs nothing that was bought.</summary>
    [Theory]
    [InlineData(1, false, Tickets)]
    [InlineData(1, true, Tickets)]
    [InlineData(3, false, Tickets - 1)]
    [InlineData(3, true, Tickets - 1)]
    public void Leaving_the_islands_costs_one_ticket_however_often_it_is_asked_for(int changes, bool asksAgain, int tickets)
    {
        Headless play = Prepare();
        TakePart(play, changes);
        var server = new FaultyServer(play.World.GetService<IWeb>());
        play.World.SetService<IWeb>(server);
        server.SetFault(eServerAPIType.DoIslandParticipant, eAnswerFault.WebPage);
        ChangePart();
        play.Step(70f);    // with news of the tickets, and a save
        server.SetFault(mode: null, fault: null);
        MessageBoxManager.Instance.CloseAll();
        if (asksAgain)
            ChangePart();
        play.Step(2f);
        play.CloseWindow();
        using Headless again = play.StartAgain(hoursLater: 1f);
        again.TouchToStart();
        again.Step(5f);
        Assert.Equal((false, tickets), (Player.IsParticipantIslandNow(), Player.userSaveData.islandParticipantTicketPurchase));
    }

    /// <summary>Where nobody answers, the player reads that nothing is known yet, and the guild comes when the server does.</summary>
    [Theory]
    [InlineData(false, "에러가 발생했습니다.", Jewels)]
    [InlineData(true, "서버가 아직 응답하지 않습니다.\r\n길드가 생성되면 그때 결제됩니다.", Jewels - 1000)]
    public void A_guild_that_could_not_be_founded_costs_nothing(bool isServerAway, string told, long jewels)
    {
        using Headless play = Prepare();
        IWeb server = play.World.GetService<IWeb>();
        play.World.SetService<IWeb>(new FailingWeb(server, _ => true, isServerAway ? null : eServerAPIType.CreateGuild));
        FoundGuild();
        play.Step(1f);
        Assert.Contains(play.World.Root.GetComponentsInChildren<Label>(), label => label.Text == Locale.Text(told));
        play.World.SetService(server);
        play.Step(60f);
        Assert.Equal((isServerAway, jewels), (Player.userGuildData.IsJoinedGuild(), DataManager.Instance.GetAssetAmount(eAssetType.Jewel)));
    }

    [Fact]
    public void Gold_that_others_have_left_is_kept()
    {
        Headless play = Prepare();
        play.StepUntil(() => WorldMap.Instance.GetBattleFriendList().Count > 0, seconds: 10f);
        foreach (ArmyUserInfoClass friend in WorldMap.Instance.GetBattleFriendList())
            friend.clearedStageCount = int.MaxValue;
        long before = DataManager.Instance.GetAssetAmount(eAssetType.Gold), gift = WorldMap.Instance.GetAllGoldAmount();
        Assert.NotEqual(0, gift);
        WorldMap.Instance.worldMapUI.OnClick_GainAllGold();
        play.Step(1f);
        using Headless again = play.StartAgain(hoursLater: 0f);
        again.TouchToStart();
        Assert.InRange(DataManager.Instance.GetAssetAmount(eAssetType.Gold), before + gift, long.MaxValue);
    }

    static Headless Prepare()
    {
        Headless play = Veteran.Start(stage: 500, strength: 100);
        DataManager.Instance.UpdateAsset(eAssetType.Jewel, Jewels - DataManager.Instance.GetAssetAmount(eAssetType.Jewel));
        Player.userSaveData.islandParticipantTicketPurchase = Tickets;
        foreach (UserCharacterInfo hero in Player.userCharacterData.GetAllocatedCharacterList(0))
            hero.islandPosition = hero.allPosition;
        DataManager.Instance.SaveNow();
        play.Step(1f);
        play = play.StartAgain(hoursLater: 0f);    // now the server knows the tickets
        play.TouchToStart();
        play.Step(8f);
        MessageBoxManager.Instance.CloseAll();
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
        play.Step(1f);
        return play;
    }

    static void FoundGuild()
    {
        MessageBoxManager.Instance.Show(null, Kind.CreateGuild);
        foreach (InputField field in Window.GetComponentsInChildren<InputField>())
            field.Text = "LanternOak";
        Window.GetComponentsInChildren<IconPicker>().Single().SelectedNumber = 12;
        Window.GetRequiredComponent<CreateGuild>().OnClick_Create();
    }

    static void TakePart(Headless play, int times)
    {
        for (int i = 0; i < times; i++)
        {
            ChangePart();
            play.Step(2f);
        }
        Assert.True(Player.IsParticipantIslandNow());
    }

    static void ChangePart()
    {
        bool takesPart = Player.IsParticipantIslandNow();
        MessageBoxManager.Instance.Show(null, takesPart ? Kind.NeedIslandParticipantTicket : Kind.IslandBattleFormation);
        Window.GetComponent<NeedIslandParticipantTicket>()?.OnClick_OK();
        Window.GetComponent<IslandBattleFormation>()?.OnClick_Apply();
    }
}
