using System.Numerics;

namespace Vellicor.Game.Tests;

public class MaterialDungeonTests
{
    static DataManager Data => DataManager.Instance;
    static GameManager Game => GameManager.Instance;
    static WindowManager Windows => WindowManager.Instance;
    static int StoredBoxes => Data.userData.materialStorageData.GetBoxesFromNewest().Count;

    static bool IsFighting() => Game.GetCurrentGameType() == eGameType.MaterialDungeon && !Game.IsBattleOver()
        && UnitManager.Instance.GetEnemyList().Count > 0 && UnitManager.Instance.HaveAllUnitsAppeared();

    static T GetWindow<T>() where T : Component => Window.GetRequiredComponent<T>();

    static WorldMapMaterialDungeon OpenWindow()
    {
        Windows.Show(null, eWindowType.WorldMapMaterialDungeon);
        return GetWindow<WorldMapMaterialDungeon>();
    }

    /// <summary>Before the run, the player chooses the guild members in a window of its own. If he closes it, the run isn't used up.</summary>
    [Fact]
    public void Members_fight_beside_the_player_and_each_cleared_floor_gives_a_box_at_once()
    {
        Headless play = OwnGuild.StartWithMembers(strength: 1000);
        UserGuildData guild = Data.userData.userGuildData;
        Data.userData.userSaveData.mostMaterialFloors = 1;
        WorldMapMaterialDungeon window = OpenWindow();
        string texts = string.Join('\n', window.Object.GetComponentsInChildren<Label>().Select(label => label.Text));
        Assert.Contains($"현재 나의 길드 내 연구 순위: {guild.GetOwnResearchRank()}", texts, StringComparison.Ordinal);
        Assert.Contains($"모든 능력치 -{guild.GetAllyStatPenalty()}%", texts, StringComparison.Ordinal);
        Assert.Contains("* 버프 물약은 내 영웅에만 적용됩니다.", texts, StringComparison.Ordinal);
        window.OnClick_BattleStart();
        Windows.CloseWindow();
        Assert.True(Data.userData.CanEnterMaterialDungeon());

        window.OnClick_BattleStart();
        play.Step(1f);
        GetWindow<GuildBattleSearch>().OnClick_Save();
        for (int floor = 1; floor <= 2; floor++)
        {
            play.StepUntil(() => Game.GetCurrentStage() == floor && IsFighting(), seconds: floor == 1 ? 15f : 6f);
            Game.SetGameSpeed(5f);    // so that the next floor follows sooner
            int members = guild.GetGuildMemberList().Length;
            Assert.Equal(members, UnitManager.Instance.CountUnitsOnField(eUnitTeam.Ally));
            Assert.Equal(members, DPSUI.Instance.Object.GetComponentsInChildren<DPSRow>().Count());

            // The fewer heroes fight, the weaker each of them is.
            string lossOfFewHeroes = members <= 5 ? "-50%" : "-40%";
            Assert.Contains(lossOfFewHeroes, BattleHints.Instance.Object.GetVisibleTexts());

            // The penalty holds for all allies but the player's own hero, and not for the monsters.
            float penalty = guild.GetAllyStatPenaltyRatio();
            Assert.True(penalty > 0f);
            foreach (Unit unit in UnitManager.Instance.GetUnitList())
            {
                bool hasPenalty = !unit.IsEnemy() && unit.hero != UnitManager.Instance.FindHeroOfThisPlayer();
                Assert.Equal(hasPenalty ? penalty : 0f, unit.GetPenaltyForGuildmatesHero());
            }

            foreach (Unit enemy in UnitManager.Instance.GetEnemyList().ToList())
                enemy.DieAtOnce();
            play.StepUntil(() => StoredBoxes == floor, seconds: 3f);
        }

        play.Step(0.1f);    // until the save has been sent
        using Headless restartedPlay = OwnGuild.Restart(play, hoursLater: 0f);
        Assert.Equal((2, 2, false), (StoredBoxes, Data.userData.userSaveData.mostMaterialFloors, Data.userData.CanEnterMaterialDungeon()));
    }

    /// <summary>
    /// Before the first run, the player is expected to win twelve boxes. Later, he is expected to win three more than in his best run, but no more than the
    /// storage can contain.
    /// </summary>
    [Theory]
    //          bestRun  freeBoxes  isWarned
    [InlineData(null,    14,        false)]
    [InlineData(null,    11,        true)]
    [InlineData(14,      16,        true)]
    [InlineData(14,      17,        false)]
    [InlineData(17,      18,        false)]    // The storage is empty.
    [InlineData(17,      17,        true)]
    public void The_player_is_warned_before_the_start_if_the_storage_has_too_little_room(int? bestRun, int freeBoxes, bool isWarned)
    {
        using Headless play = Headless.NewPlayer(seed: 1);
        UIManager.Instance.Init();
        if (bestRun.HasValue)
            Data.userData.userSaveData.mostMaterialFloors = bestRun.Value;
        while (Data.userData.materialStorageData.FreeBoxCount > freeBoxes)
            Data.userData.materialStorageData.TryAddRewardForFloor(floor: 1, amountFactor: 1);
        OpenWindow().OnClick_BattleStart();
        Assert.Equal(isWarned, Windows.IsTopWindow(eWindowType.SimpleConfirm));
    }

    /// <summary>The monsters get stronger on each floor. After a run with boxes, the map shows the storehouse that contains them.</summary>
    [Theory]
    //          strength  minFloors
    [InlineData(1,        0)]
    [InlineData(3000,     1)]
    public void A_run_ends_with_a_defeat_and_the_player_keeps_its_boxes(int strength, int minFloors)
    {
        Headless play = OwnGuild.StartWithMembers(strength);
        Camera camera = UIManager.Instance.GetMainCamera();
        (float, Vector2) viewOfLadder = (camera.OrthographicSize, camera.Centre);
        OpenWindow().OnClick_BattleStart();
        play.Step(1f);
        GetWindow<GuildBattleSearch>().OnClick_Save();
        play.StepUntil(IsFighting, seconds: 15f);
        Assert.True(camera.OrthographicSize > viewOfLadder.Item1);    // so many heroes need more room
        play.StepUntil(BattleResultBanner.Instance.IsShown, seconds: 1200f);
        int clearedFloors = Game.GetCurrentStage() - 1;
        Assert.InRange(clearedFloors, minFloors, 100);
        Assert.Equal(clearedFloors, StoredBoxes);
        Assert.Contains(clearedFloors > 0 ? Messages.Victory : Messages.Defeat, BattleResultBanner.Instance.Object.GetVisibleTexts());
        Assert.Empty(UnitManager.Instance.GetUnitList());

        Data.userData.SetHighestStageEver(eStageMode.Forest, CommonDefinition.CAN_ENTER_ICE_KINGDOM);
        Game.ReturnToLadder();
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.Stage, seconds: 5f);
        Assert.Equal(viewOfLadder, (camera.OrthographicSize, camera.Centre));
        Assert.False(FloorRunDisplay.Instance.Object.IsActive);
        SceneObject storehouse = WorldMap.Instance.TabContent.GetComponentsInChildren<Panel>().First(panel => panel.Object.Name == "storehouse").Object;
        Assert.Equal(clearedFloors > 0, WorldMap.viewArea.Contains(storehouse.GetCanvasBounds().Centre));

        using Headless restartedPlay = OwnGuild.Restart(play, hoursLater: 24f);
        Assert.Equal((clearedFloors, true), (StoredBoxes, Data.userData.CanEnterMaterialDungeon()));
    }
}
