namespace Vellicor.Gallery;

/// <summary>The two battles before the first stage, and what is said there.</summary>
static class PrologueScenes
{
    [Scene("prologue wave")]
    static void Wave(SceneObject canvas)
    {
        Start();
        Talk(count: 1);
    }

    [Scene("prologue wizard")]
    static void Wizard(SceneObject canvas)
    {
        Start();
        Talk(count: 2);
        FellEnemies();
    }

    [Scene("prologue battle")]
    static void Battle(SceneObject canvas)
    {
        Wizard(canvas);
        Talk(count: 2);
        Fight.Run(3f);
    }

    [Scene("prologue end")]
    static void End(SceneObject canvas)
    {
        Battle(canvas);
        FellEnemies();
    }

    static void Start()
    {
        Play.Start();
        DataManager.Instance.userData.IsPrologueWanted = true;
        GameManager.Instance.StartPrologue(0f);
        Fight.Run(2f);
    }

    /// <summary>Reads so many bubbles to their end.</summary>
    static void Talk(int count)
    {
        for (int i = 0; i < count; i++)
        {
            Fight.Run(3f);
            Prologue.Instance.OnClick_Dialog();
        }
        Fight.Run(1f);
    }

    static void FellEnemies()
    {
        foreach (Unit enemy in UnitManager.Instance.GetEnemyList())
            enemy.ProcessDie(doReward: false);
        Fight.Run(6f);
    }
}
