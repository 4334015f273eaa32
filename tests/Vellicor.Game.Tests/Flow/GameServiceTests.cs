using Vellicor.Testing;

namespace Vellicor.Game.Tests;

/// <summary>The platform's own service for achievements and rankings, as phones have it.</summary>
public class GameServiceTests
{
    [Fact]
    public void Stages_are_reported_to_a_service_while_the_player_is_signed_in()
    {
        using Headless game = Headless.NewPlayer(seed: 1, mainServer: 12);
        var service = new PhoneService();
        GameServiceManager manager = GameServiceManager.Instance;
        manager.Service = service;
        UserData player = DataManager.Instance.userData;
        player.SetClearedStageLevel(10);
        Assert.Empty(service.Reports);

        manager.SignIn();
        Assert.False(manager.HasSignInEnded);
        service.CompleteSignIn!();
        Assert.True(manager.HasSignInEnded);
        player.SetClearedStageLevel(50);
        Assert.Equal(["stage_50", "stages_2 50"], service.Reports);
        Assert.Equal(("PLAYER", "stages_2"), (manager.GetName(), manager.GetRankingID()));
    }

    /// <summary>A service that records all reports. The player is signed in when the test calls <see cref="CompleteSignIn"/>.</summary>
    sealed class PhoneService : IGameService
    {
        public List<string> Reports { get; } = [];
        public Action? CompleteSignIn { get; private set; }

        public bool Exists => true;
        public string Id { get; private set; } = "";
        public string Name => Id.ToUpperInvariant();
        public void SignIn(Action ended) => CompleteSignIn = () =>
        {
            Id = "player";
            ended();
        };
        public void SignOut() => Id = "";
        public void ReportAchievement(string id) => Reports.Add(id);
        public void ReportScore(string leaderBoard, long score) => Reports.Add($"{leaderBoard} {score}");
        public void ShowAchievements() { }
        public void ShowLeaderBoards() { }
    }
}
