namespace Vellicor.Game;

/// <summary>The window in which the player prepares a run through the infinity dungeon.</summary>
public sealed class WorldMapInfinityDungeon : DailyDungeonWindow
{
    protected override eWorldMapDungeonType DungeonType => eWorldMapDungeonType.InfinityDungeon;

    [Window(eWindowType.WorldMapInfinityDungeon)]
    public static SceneObject Build() => Build<WorldMapInfinityDungeon>("월드맵 무한 던전",
        "무한 던전 클리어마다 골드 보상이 누적되며,\r\n패배하거나 무한 던전 전투 종료를 하면 누적된 골드 보상을\r\n메일로 받습니다.", conditionCount: 0);

    protected override void PrepareStart() => EnterDungeon(GameManager.Instance.StartInfinityDungeon);
}
