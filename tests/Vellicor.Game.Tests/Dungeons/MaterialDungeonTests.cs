using Vellicor.Testing;

namespace Vellicor.Game.Tests;

public class MaterialDungeonTests
{
    static DataManager Data => DataManager.Instance;
    static GameManager Game => GameManager.Instance;
    static MessageBoxManager Windows => MessageBoxManager.Instance;
    static int Boxes => Data.userData.materialStorageData.GetMyStorageList().Count;

    static T Window<T>() where T : Component => Windows.GetCurrentMessageBoxObject()!.GetRequiredComponent<T>();

    static bool IsFighting() => Game.GetCurrentGameType() == eGameType.MaterialDungeon && !Game.IsFinishedBattle()
        && UnitManager.Instance.GetEnemyList().Count > 0 && UnitManager.Instance.IsAllReadyToBattle();

    /// <summary>The members line up first; closing their window costs nothing. What was won is there even when the power fails right after.</summary>
    [Fact]
    public void Members_fight_beside_the_player_and_each_floor_gives_a_box_at_once()
    {
        Headless play = OwnGuild.StartWithMembers(strength: 1000);
        Data.userData.userSaveData.mostMaterialFloors = 1;
        Windows.Show(null, eMessageBoxType.WorldMapMaterialDungeon);
        WorldMapMaterialDungeon window = Window<WorldMapMaterialDungeon>();
        window.OnClick_BattleStart();
        Windows.CloseMessageBox();
        Assert.True(Data.userData.CanEnterMaterialDungeon());
        window.OnClick_BattleStart();
        play.Step(1f);
        Window<GuildBattleSearch>().OnClick_Search();
        for (int floor = 1; floor <= 2; floor++)
        {
            play.StepUntil(() => Game.GetCurrentStage() == floor && IsFighting(), seconds: 15f);
            Assert.Equal(Data.userData.userGuildData.GetGuildMemberList().Length, UnitManager.Instance.GetAliveUnitCount(eUnitTeam.Ally));
            // "Not you", and still less the monsters.
            float penalty = Data.userData.userGuildData.GetMyAllyPenaltyRate();
            Assert.True(penalty > 0f);
            Assert.All(UnitManager.Instance.GetUnitList(),
                unit => Assert.Equal(unit.IsEnemy() || unit.characterInfo == UnitManager.Instance.GetMineHero() ? 0f : penalty, unit.GetMyAllyPenaltyRate()));
            foreach (Unit unit in UnitManager.Instance.GetEnemyList().ToList())
                unit.ProcessDieImmediately();
            play.StepUntil(() => Boxes == floor, seconds: 3f);
        }
        play.Step(0.1f);    // the save is on its way
        using Headless again = OwnGuild.Restart(play, hoursLater: 0f);
        Assert.Equal((2, 2, false), (Boxes, Data.userData.userSaveData.mostMaterialFloors, Data.userData.CanEnterMaterialDungeon()));
    }

    /// <summary>Without a run of his own the player is expected to win twelve boxes. After a better run he may win three more than in that.</summary>
    [Theory]
    //          record  free   asked
    [InlineData(null,   14,    false)]
    [InlineData(null,   11,    true)]
    [InlineData(14,     16,    true)]
    [InlineData(14,     17,    false)]
    [InlineData(17,     18,    false)]    // all that the storage holds
    [InlineData(17,     17,    true)]
    public void The_player_is_asked_before_a_run_for_which_the_storage_has_too_little_room(int? record, int freeSlots, bool isAsked)
    {
        using Headless play = Headless.NewPlayer(seed: 1);
        UIManager.Instance.Init();
        Data.userData.userSaveData.mostMaterialFloors = record ?? Data.userData.userSaveData.mostMaterialFloors;
        while (Data.userData.materialStorageData.Room > freeSlots)
            Data.userData.materialStorageData.AddNewitem(level: 1, factor: 1);
        Windows.Show(null, eMessageBoxType.WorldMapMaterialDungeon);
        Window<WorldMapMaterialDungeon>().OnClick_BattleStart();
        Assert.Equal(isAsked, Windows.IsShowMessageBox(eMessageBoxType.SimpleConfirm));
    }

    /// <summary>The monsters grow until nobody is left. The way home leads to the house where the boxes lie.</summary>
    [Theory]
    [InlineData(1, 0)]
    [InlineData(3000, 1)]
    public void A_run_is_lost_in_the_end_and_keeps_what_it_brought(int strength, int leastFloors)
    {
        Headless play = OwnGuild.StartWithMembers(strength);
        Windows.Show(null, eMessageBoxType.WorldMapMaterialDungeon);
        Window<WorldMapMaterialDungeon>().OnClick_BattleStart();
        play.Step(1f);
        Window<GuildBattleSearch>().OnClick_Search();
        play.StepUntil(DungeonInfoUI.Instance.IsShow, seconds: 1200f);
        int cleared = Game.GetCurrentStage() - 1;
        Assert.InRange(cleared, leastFloors, 100);
        Assert.Equal(cleared, Boxes);
        Data.userData.SetClearedRealMaxStageLevel(eStageMode.Forest, CommonDefinition.CAN_ENTER_ICE_KINGDOM);
        Game.LeaveMode();
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.Stage, seconds: 5f);
        SceneObject storehouse = WorldMap.Instance.main.GetComponentsInChildren<Panel>().First(place => place.Object.Name == "storehouse").Object;
        Assert.Equal(cleared > 0, WorldMap.viewArea.Contains(storehouse.GetCanvasBounds().Centre));
        using Headless again = OwnGuild.Restart(play, hoursLater: 24f);
        Assert.Equal((cleared, true), (Boxes, Data.userData.CanEnterMaterialDungeon()));
    }
}
