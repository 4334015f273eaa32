namespace Vellicor.Gallery;

/// <summary>The prologue: a battle against a wave of monsters and another against a wizard, each with a dialogue before it, and the hero's last words.</summary>
static class PrologueScenes
{
    [Scene("prologue wave")]
    static void DialogueBeforeWave(SceneObject canvas)
    {
        StartPrologue();
        ReadTexts(count: 1);
    }

    [Scene("prologue wizard")]
    static void DialogueBeforeWizard(SceneObject canvas) => SkipToWizard();

    [Scene("prologue battle")]
    static void BattleAgainstWizard(SceneObject canvas) => StartBattleAgainstWizard();

    [Scene("prologue end")]
    static void LastWords(SceneObject canvas)
    {
        StartBattleAgainstWizard();
        DefeatEnemies();
    }

    static void StartPrologue()
    {
        ExampleGame.Start();
        DataManager.Instance.userData.IsPrologueWanted = true;
        GameManager.Instance.StartPrologue(delay: 0f);
        Fight.Run(2f);
    }

    /// <summary>Plays the prologue until the wizard appears and begins to speak.</summary>
    static void SkipToWizard()
    {
        StartPrologue();
        ReadTexts(count: 2);
        DefeatEnemies();
    }

    static void StartBattleAgainstWizard()
    {
        SkipToWizard();
        ReadTexts(count: 2);
        Fight.Run(3f);
    }

    /// <summary>Waits until each text is complete, and then touches the screen, which closes the text.</summary>
    static void ReadTexts(int count)
    {
        const float secondsUntilTextIsComplete = 3f;
        for (int i = 0; i < count; i++)
        {
            Fight.Run(secondsUntilTextIsComplete);
            Prologue.Instance.OnClick_Dialog();
        }
        Fight.Run(1f);
    }

    /// <summary>Defeats all enemies, and waits for what follows.</summary>
    static void DefeatEnemies()
    {
        foreach (Unit enemy in UnitManager.Instance.GetEnemyList())
            enemy.Die(paysReward: false);
        Fight.Run(6f);
    }
}
