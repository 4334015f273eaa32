namespace Vellicor.Gallery;

/// <summary>Battles on the main screen.</summary>
static class BattleScenes
{
    [Scene("battle ladder")]
    static void Ladder(SceneObject canvas) => Fight.OnLadder(stage: 12, level: 30, seconds: 2f);

    [Scene("battle ladder later")]
    static void LadderLater(SceneObject canvas) => Fight.OnLadder(stage: 12, level: 30, seconds: 3.3f);

    [Scene("battle ladder, nine against nine")]
    static void Nine(SceneObject canvas) => Fight.OnLadder(stage: 260, level: 700, seconds: 3f, heroes: 9);

    [Scene("battle dragon")]
    static void Dragon(SceneObject canvas) => Fight.OnLadder(stage: 500, level: 1500, seconds: 3f, heroes: 9);

    /// <summary>The last enemy falls; after the film's third second the party stands on a tenth stage.</summary>
    [Scene("battle ladder, stage won")]
    static void StageWon(SceneObject canvas)
    {
        Fight.OnLadder(stage: 19, level: 900, seconds: 0f);
        Fight.RunUntil(() => GameManager.Instance.IsFinishedBattle() && UnitManager.Instance.GetEnemyList().Count == 0);
    }

    [Scene("battle ladder, stage lost")]
    static void StageLost(SceneObject canvas)
    {
        Fight.OnLadder(stage: 90, level: 1, seconds: 0f);
        Fight.RunUntil(() => UnitManager.Instance.GetAllyList().TrueForAll(hero => hero.IsDead()));
    }

    /// <summary>Friends fight side by side; each team has its flag.</summary>
    [Scene("battle of several players")]
    static void Players(SceneObject canvas)
    {
        Fight.OnLadder(stage: 60, level: 300, seconds: 0f);
        GameManager game = GameManager.Instance;
        UnitManager units = UnitManager.Instance;
        game.StopRoutines();
        game.SetCurrentGameType(eGameType.GuildEliteBattle);
        game.SetBGSprite("guild_pvp01");
        UIManager.Instance.ShowWideBattlefield();
        units.DestroyAll();
        units.CreateTeamOfEachPlayer([Player("Sandra"), Player("하늘나라용사"), Player("Maximilian")], eUnitTeam.Ally);
        units.CreateTeamOfEachPlayer([Player("Kim"), Player("Waldläuferin"), Player("Noa"), Player("Otto")], eUnitTeam.Enemy);
        Fight.Run(1.5f);

        static UserData Player(string name)
        {
            var player = new UserData();
            player.userSaveData.nickName = name;
            return player;
        }
    }
}
