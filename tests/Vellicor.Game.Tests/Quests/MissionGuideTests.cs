using static Vellicor.Game.Tests.MissionProgress;

namespace Vellicor.Game.Tests;

/// <summary>Tests when the guide appears to explain a mission. She is a woman who pauses the game until the player has turned her pages.</summary>
public sealed class MissionGuideTests : IDisposable
{
    /// <summary>A new player, whose party fights on its first stage.</summary>
    readonly Newcomer player = new();

    static UserData Player => DataManager.Instance.userData;

    static long PriceOfFirstQuest => Player.questData.questList[0].GetOpenPrice();

    static bool IsGuideShown => GuideManager.Instance.IsShown();

    static bool IsWelcoming => GuideManager.Instance.Object.Read().Contains("환영", StringComparison.Ordinal);

    public void Dispose() => player.Dispose();

    /// <summary>For later missions the arrow is enough. A touch on the mission still calls the guide.</summary>
    [Theory]
    [InlineData(eMissionID.SetQuestAuto, true)]
    [InlineData(eMissionID.HeroLevelUp, true)]
    [InlineData(eMissionID.StageClear, false)]
    public void When_the_window_of_missions_closes_the_guide_explains_only_the_first_ones(eMissionID mission, bool isExplained)
    {
        StartMission(mission);
        WindowManager.Instance.Show(MissionManager.Instance, eWindowType.Mission);

        CloseMissions();
        Wait(seconds: 1.4f);

        Assert.Equal(isExplained, IsGuideShown);
    }

    [Fact]
    public void The_guide_welcomes_a_new_player_as_soon_as_he_can_pay_for_the_first_quest()
    {
        bool isShownBefore = IsGuideShown;

        Own(eAssetType.Silver, PriceOfFirstQuest);
        Wait(seconds: 0.1f);

        Assert.False(isShownBefore);
        Assert.True(IsWelcoming);
    }

    /// <summary>The guide pauses the game, so the button would stay disabled while she asks for a touch on it.</summary>
    [Fact]
    public void While_the_guide_welcomes_the_player_the_button_of_the_first_quest_is_already_lit()
    {
        Own(eAssetType.Silver, PriceOfFirstQuest);
        Wait(seconds: 0.1f);

        QuestRow firstQuest = QuestUI.Instance.Object.GetComponentsInChildren<QuestRow>().First();
        Assert.True(firstQuest.FirstButton.GetRequiredComponent<PriceButton>().IsPayable);
    }

    [Fact]
    public void The_guide_explains_the_present_mission_when_a_player_comes_back()
    {
        FinishMissionsBefore(eMissionID.HeroLevelUp);
        Player.SetHighestStageEver(eStageMode.Forest, 10);

        MissionManager.Instance.Init();    // as each start of the game does

        Assert.True(IsGuideShown);
    }

    [Fact]
    public void A_player_who_asks_for_the_first_mission_before_the_welcome_is_welcomed_at_once()
    {
        Touch(MissionManager.Instance.Card);

        Assert.True(IsWelcoming);
    }

    [Fact]
    public void A_player_who_was_welcomed_early_isnt_welcomed_again_when_he_has_the_silver_for_the_first_quest()
    {
        Touch(MissionManager.Instance.Card);
        TurnAllPages();

        Own(eAssetType.Silver, PriceOfFirstQuest);
        Wait(seconds: 3f);

        Assert.False(IsGuideShown);
    }

    [Fact]
    public void A_player_who_asks_for_the_first_mission_again_hears_only_what_to_do()
    {
        Touch(MissionManager.Instance.Card);
        TurnAllPages();

        Touch(MissionManager.Instance.Card);

        Assert.True(IsGuideShown);
        Assert.False(IsWelcoming);
    }

    /// <summary>
    /// Items are reinforced in a window. The guide waits until that window closes before she explains what to do with the finished mission.
    /// Players who collect its reward before that don't need the explanation, and must not hear one about the next mission instead.
    /// </summary>
    [Fact]
    public void The_guide_stays_away_when_the_reward_is_collected_before_she_can_speak()
    {
        StartMission(eMissionID.ItemReinforce);
        MissionInfo finishedMission = Player.missionData.GetCurrentMission()!;
        OpenWindow(eWindowType.SimpleOK, "");
        MissionManager.Instance.CompleteCurrentMission(showsToast: false);
        Wait(seconds: 1f);
        Touch(Captions.OK);

        Touch(MissionManager.Instance.Card);
        Wait(seconds: 1f);
        Window.Find<MissionRow>(finishedMission.title).Touch(Captions.Claim);
        Wait(seconds: 2f);
        CloseWindows();
        Wait(seconds: 2f);

        Assert.Equal(eMissionID.StageClear, MissionManager.Instance.GetCurrentMissionID());
        Assert.False(IsGuideShown);
    }

    static void CloseMissions() => WindowManager.Instance.CloseWindow(eWindowResult.Close);

    static void TurnAllPages()
    {
        while (IsGuideShown)
            GuideManager.Instance.OnClick_Guide();
    }
}
