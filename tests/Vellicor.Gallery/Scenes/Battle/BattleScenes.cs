namespace Vellicor.Gallery;

/// <summary>Battles on the stage ladder, and a battle with many teams.</summary>
static class BattleScenes
{
    [Scene("battle ladder")]
    static void BattleOnLadder(SceneObject canvas) => Fight.StartOnLadder(stage: 12, heroLevel: 30, seconds: 2f);

    /// <summary>The same battle after another second.</summary>
    [Scene("battle ladder later")]
    static void BattleOnLadderLater(SceneObject canvas) => Fight.StartOnLadder(stage: 12, heroLevel: 30, seconds: 3.3f);

    [Scene("battle ladder, nine against nine")]
    static void NineAgainstNine(SceneObject canvas) => Fight.StartOnLadder(stage: 260, heroLevel: 700, seconds: 3f, heroCount: 9);

    /// <summary>The party fights against the dragon that waits on every 500th stage.</summary>
    [Scene("battle dragon")]
    static void Dragon(SceneObject canvas) => Fight.StartOnLadder(stage: 500, heroLevel: 1500, seconds: 3f, heroCount: 9);

    /// <summary>The party has just won. A film of this scene also shows how it goes on to stage 20, which has stars beside its number.</summary>
    [Scene("battle ladder, stage won")]
    static void StageWon(SceneObject canvas)
    {
        Fight.StartOnLadder(stage: 19, heroLevel: 900, seconds: 0f);
        Fight.RunUntil(() => GameManager.Instance.IsBattleOver() && UnitManager.Instance.GetEnemyList().Count == 0);
    }

    [Scene("battle ladder, stage lost")]
    static void StageLost(SceneObject canvas)
    {
        Fight.StartOnLadder(stage: 90, heroLevel: 1, seconds: 0f);
        Fight.RunUntil(() => UnitManager.Instance.GetAllyList().TrueForAll(hero => hero.IsDead()));
    }

    /// <summary>Three friends help the player against four other players. The team of each friend and each opponent has a flag with the player's name.</summary>
    [Scene("battle of several players")]
    static void TeamsOfSeveralPlayers(SceneObject canvas)
    {
        Fight.StartOnLadder(stage: 60, heroLevel: 300, seconds: 0f);
        GameManager game = GameManager.Instance;
        game.StopRoutines();
        game.SetCurrentGameType(eGameType.GuildEliteBattle);
        game.ShowBackground("guild_pvp01");
        UIManager.Instance.ShowWideBattlefield();

        UnitManager units = UnitManager.Instance;
        units.DestroyAll();
        units.CreateTeamOfEachPlayer([CreatePlayer("Sandra"), CreatePlayer("하늘나라용사"), CreatePlayer("Maximilian")], eUnitTeam.Ally);
        units.CreateTeamOfEachPlayer([CreatePlayer("Kim"), CreatePlayer("Waldläuferin"), CreatePlayer("Noa"), CreatePlayer("Otto")], eUnitTeam.Enemy);
        Fight.Run(1.5f);
    }

    static UserData CreatePlayer(string name)
    {
        var player = new UserData();
        player.userSaveData.nickName = name;
        return player;
    }
}
