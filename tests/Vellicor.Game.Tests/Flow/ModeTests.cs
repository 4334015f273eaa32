using System.Collections;
using Vellicor.Testing;

namespace Vellicor.Game.Tests;

/// <summary>The way into another battle and back to the ladder, with a battle to which nobody comes.</summary>
public class ModeTests
{
    sealed class Diary
    {
        public List<string> Lines { get; } = [];
    }

    [BattleMode(eGameType.Training)]
    static BattleMode Trial()
    {
        List<string> diary = World.Current.Shared<Diary>().Lines;
        return new BattleMode(Start, result => diary.Add($"end {result}"))
        {
            Menu = eMainManu.Hero,
            Leave = () => diary.Add("leave"),
            Return = () => diary.Add("return"),
        };

        IEnumerator Start() => GameManager.Instance.coEnterMode(() => diary.Add("scene"), () => diary.Add("teams"), () => diary.Add("begin"));
    }

    [Fact]
    public void A_battle_is_entered_and_left_through_a_dark_screen()
    {
        using Headless play = Headless.NewGame(seed: 3, typeof(ModeTests).Assembly);
        play.TouchToStart();
        GameManager game = GameManager.Instance;
        List<string> diary = play.World.Shared<Diary>().Lines;
        play.PlayUntil(() => !game.IsPause(), seconds: 5f);

        game.BeginMode(eGameType.Training);
        Assert.Empty(UnitManager.Instance.GetUnitList());
        play.Step(4f);
        Assert.Equal(["scene", "teams", "begin", "end Lose"], diary);
        Assert.True(game.IsFinishedBattle());

        game.LeaveMode();
        play.Step(5f);
        Assert.Equal(["leave", "return"], diary[4..]);
        Assert.Equal(eGameType.Stage, game.GetCurrentGameType());
        int stage = game.GetCurrentStage();
        play.PlayUntil(() => game.GetCurrentStage() != stage, seconds: 300f);
    }
}
