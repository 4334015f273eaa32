using Vellicor.Testing;

namespace Vellicor.Game.Tests;

public class GivingUpTests
{
    [Theory]
    [InlineData(eGameType.Dungeon, "돌려받지 못하는 것: 던전 티켓 1개")]
    [InlineData(eGameType.WorldMapDungeon, "돌려받지 못하는 것: 던전 티켓 1개, 포션 2개")]
    [InlineData(eGameType.Raid, "돌려받지 못하는 것: 던전 티켓 2개")]
    [InlineData(eGameType.PvP, "돌려받지 못하는 것: PvP 티켓 1개", "잃는 것: 점수 3점")]
    [InlineData(eGameType.TestMatch)]    // its price buys no more than the fight
    [InlineData(eGameType.InfinityDungeon, "돌려받지 못하는 것: 오늘의 도전 기회, 포션 2개")]
    [InlineData(eGameType.BasementDungeon, "돌려받지 못하는 것: 오늘의 도전 기회, 포션 2개")]
    [InlineData(eGameType.ResourcesIslandVSCom, "돌려받지 못하는 것: 자원섬 티켓 1개")]
    [InlineData(eGameType.Training)]
    public void Whoever_wants_to_give_up_reads_what_it_costs(eGameType fight, params string[] costs)
    {
        using Headless play = Veteran.Start(stage: 300, strength: 100);
        ItemInfo potion = ItemData.Instance.GetItem(eItemID.RarePortionAttackStamina)!;
        GameManager.Instance.Potions = new ActivePotions([potion, potion]);
        LeftInBattleTests.Begin(fight);
        play.StepUntil(() => GameManager.Instance.CanGiveUp && !GameManager.Instance.IsPause(), seconds: 5f);
        play.Step(4f);    // in the basement, until somebody stands up to the player
        play.World.PressBack();
        play.Step(0.1f);
        Assert.Equal(string.Join("\r\n", ["전투를 포기하고 나갈까요?", .. costs]), Question);
    }

    /// <summary>The first opponent comes while the player still reads that leaving is free.</summary>
    [Fact]
    public void Nobody_loses_what_the_question_did_not_name()
    {
        using Headless play = Veteran.Start(stage: 300, strength: 100);
        LeftInBattleTests.Begin(eGameType.BasementDungeon);
        play.StepUntil(() => GameManager.Instance.CanGiveUp && !GameManager.Instance.IsPause(), seconds: 5f);
        play.World.PressBack();
        play.Step(0.1f);
        Assert.Equal("전투를 포기하고 나갈까요?", Question);
        play.Step(10f);
        MessageBoxManager.Instance.CloseMessageBox(eMessageBoxResult.Confirm);
        play.Step(0.1f);
        Assert.Equal((true, "전투를 포기하고 나갈까요?\r\n돌려받지 못하는 것: 오늘의 도전 기회"), (GameManager.Instance.CanGiveUp, Question));
        MessageBoxManager.Instance.CloseMessageBox(eMessageBoxResult.Confirm);
        Assert.False(GameManager.Instance.CanGiveUp);
    }

    static string Question => MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.GetComponentsInChildren<Label>().MaxBy(label => label.Text.Length)!.Text;
}
