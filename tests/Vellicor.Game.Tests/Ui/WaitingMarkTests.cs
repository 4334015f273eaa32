using static Vellicor.Game.eAchievementID;

namespace Vellicor.Game.Tests;

/// <summary>Tests the red dots that remind the player of rewards and answers. A dot stays until he has taken the reward: a look at it isn't enough.</summary>
public sealed class WaitingMarkTests
{
    static UserData Player => DataManager.Instance.userData;

    static DailyQuestInfo DailyQuest => Player.dailyQuestData.dailyQuestInfo;

    static SceneObject ChatButton => UIManager.Instance.FindButton("chat").Object;

    /// <summary>The daily quest is one of the achievements. The map has a storage on the islands, and a storehouse.</summary>
    [Fact]
    public void Red_dots_for_rewards_stay_however_often_the_player_looks_at_the_rewards_and_takes_none()
    {
        using Headless play = StartWithRewards();
        string[] dotsAtFirst = FindRewardsWithRedDot();

        LookAtRewards();
        LookAtRewards();

        Assert.Equal(["achievements", "island storage", "storehouse"], dotsAtFirst);
        Assert.Equal(dotsAtFirst, FindRewardsWithRedDot());
    }

    [Fact]
    public void The_red_dot_of_the_daily_quest_disappears_when_the_player_has_taken_its_reward()
    {
        using var play = new ShellPlay();
        FinishDailyQuest();
        OpenMenu();
        bool hadRedDot = HasAchievementsRedDot();

        DailyQuest.FinishStep();
        Wait(seconds: 2f);

        Assert.True(hadRedDot);
        Assert.False(HasAchievementsRedDot());
    }

    /// <summary>Every 10 stages bring 5 gems, and every 10 victories 1,000 gold.</summary>
    [Theory]
    //          achievement   so many  red dot
    [InlineData(ClearStage,   990,     false)]
    [InlineData(ClearStage,   1000,    true)]     // 500 gems
    [InlineData(NormalPvPWin, 490,     false)]
    [InlineData(NormalPvPWin, 500,     true)]     // 50,000 gold
    [InlineData(ArtifactList, 1,       true)]     // one large reward
    public void The_achievements_have_a_red_dot_only_when_many_small_rewards_or_a_large_one_can_be_taken(eAchievementID achievement, long count, bool hasRedDot)
    {
        using Headless play = Headless.NewPlayer(seed: 4);

        Player.achievementData.IncreaseCount(achievement, count);

        Assert.Equal(hasRedDot, Player.achievementData.HasMark());
    }

    /// <summary>The list has no achievement for rebirths, and on main server 5 none for higher enhancements.</summary>
    [Theory]
    //          achievement                  main server  is in the list
    [InlineData(RebirthCount,                20,          false)]
    [InlineData(IncreaseLimitReinforceLevel, 20,          true)]
    [InlineData(IncreaseLimitReinforceLevel, 5,           false)]
    public void An_achievement_that_isnt_in_the_list_gives_no_red_dot(eAchievementID achievement, int mainServer, bool isInList)
    {
        using Headless play = Headless.NewPlayer(seed: 4, mainServer);

        Player.achievementData.IncreaseCount(achievement, 9);

        Assert.Equal(isInList, Player.achievementData.HasMark());
    }

    /// <summary>The reward for clearing stage 50 is a sword.</summary>
    [Fact]
    public void An_achievement_gives_no_red_dot_while_the_bag_has_no_room_for_its_reward()
    {
        using Headless play = Veteran.Start(stage: 60, strength: 100);
        bool hadRedDot = Player.achievementData.HasMark();

        FillBag(eItemID.Staff, eItemQuality.S);
        bool hasRedDotWithFullBag = Player.achievementData.HasMark();
        InventoryManager.Instance.RemoveItem(InventoryManager.Instance.GetItems()[0]);

        Assert.True(hadRedDot);
        Assert.False(hasRedDotWithFullBag);
        Assert.True(Player.achievementData.HasMark());
    }

    [Fact]
    public void The_chat_has_no_red_dot_for_a_message_among_other_players()
    {
        using var play = new ShellPlay();

        ReceiveChatMessage();

        Assert.False(ChatButton.ShowsMark());
    }

    [Fact]
    public void After_the_player_has_written_in_the_chat_it_has_a_red_dot_for_the_next_message_until_he_looks()
    {
        using var play = new ShellPlay();
        UIManager.Instance.MarkChatAtNextMessage();    // The game does this when he writes.

        ReceiveChatMessage();
        bool hasRedDotForAnswer = ChatButton.ShowsMark();
        ChatManager.Instance.ShowOrHide(show: true, tabIndex: 0);
        ChatManager.Instance.OnClick_Close();
        Wait(seconds: 1f);

        Assert.True(hasRedDotForAnswer);
        Assert.False(ChatButton.ShowsMark());
    }

    /// <summary>Starts the game for a player who has finished the daily quest, and has something in each storage of the map.</summary>
    static Headless StartWithRewards()
    {
        Headless play = Headless.NewGame(seed: 4);
        play.TouchToStart();
        MissionManager.Instance.SkipAllMissions();
        FinishDailyQuest();
        Player.materialStorageData.AddBoxIfRoom([Reward.Asset(eAssetType.Gold, 1)]);
        Player.islandStorageData.LoadSave("""[{"season":6,"islandLevel":1,"remainTime":"2027-01-01 00:00:00","assets":[{"assetType":"Gold"}]}]""");
        Wait(TabMarks.MarkDelay);
        play.CloseWindow();
        play = OwnGuild.Restart(play, hoursLater: 0.1f);
        OpenMenu();
        return play;
    }

    /// <summary>Unfolds the menu with the button of the achievements.</summary>
    static void OpenMenu()
    {
        World.Current.Root.Touch("down");
        Wait(seconds: 2f);
    }

    static void FinishDailyQuest()
    {
        DailyQuest.StartNewQuestOnNewDay();
        while (!DailyQuest.CanGetReward())
            Player.dailyQuestData.IncreaseCount(DailyQuest.GetDailyQuestID(), 1);
    }

    /// <summary>Opens the achievements and the parts of the map with the storages, and touches nothing there.</summary>
    static void LookAtRewards()
    {
        OpenWindow(eWindowType.Achievement);
        Wait(seconds: 1f);
        CloseWindows();
        FindRewardsWithRedDot();
        OpenTab(eMainMenu.Hero);
    }

    static string[] FindRewardsWithRedDot()
    {
        List<string> rewards = [];
        if (HasAchievementsRedDot())
            rewards.Add("achievements");
        OpenTab(eMainMenu.WorldMap);
        if (ShowRegion(eMapRegion.Island).ShowsMark())
            rewards.Add("island storage");
        if (ShowRegion(eMapRegion.IceKingdom).GetComponentsInChildren<Panel>().Any(building => building.Object.Name == "storehouse" && building.Object.ShowsMark()))
            rewards.Add("storehouse");
        return [.. rewards];
    }

    static SceneObject ShowRegion(eMapRegion region)
    {
        WorldMap.Instance.ShowRegion(region);
        Wait(TabMarks.MarkDelay);
        return region == eMapRegion.Island ? WorldMapIsland.Instance.Object : World.Current.Root;
    }

    static bool HasAchievementsRedDot() => UIManager.Instance.MarkedButtons[eMarkedButton.Achievement].Object.ShowsMark();

    /// <summary>Somebody else writes in the chat.</summary>
    static void ReceiveChatMessage()
    {
        SystemPopupManager.Instance.OnResult(eServerAPIType.CheckConnect, eServerResult.OK, new CheckConnectClass { lastChatNo = 1_000_000 });
        Wait(seconds: 1f);
    }
}
