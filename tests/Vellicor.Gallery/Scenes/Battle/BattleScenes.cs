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
}
