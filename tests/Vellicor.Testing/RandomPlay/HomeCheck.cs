using System.Numerics;
using Roveru77;
using Vellicor.Game;
using Vellicor.Protocol;

namespace Vellicor.Testing;

/// <summary>Returns to the stage ladder from wherever the game is, as a player would do, and checks that everything works there.</summary>
static class HomeCheck
{
    const int MaxAttempts = 100;

    /// <summary>Seconds between two actions.</summary>
    const float ActionTime = 0.7f;

    /// <summary>The longest time in seconds to wait for an answer of the server.</summary>
    const float MaxWaitingTime = 60f;

    /// <summary>The longest time in seconds in which the party must win a stage.</summary>
    const float MaxStageTime = 400f;

    static WindowManager Windows => WindowManager.Instance;
    static GameManager Game => GameManager.Instance;

    public static void Run(ActionRunner runner)
    {
        runner.RestoreConditions();
        try
        {
            CheckEverything(runner);
        }
        catch (GameFaultException) when (runner.Game.IsClosed)
        {
            // The player had closed the game before, and it ended during the check. GoHome starts it again.
            CheckEverything(runner);
        }
    }

    static void CheckEverything(ActionRunner runner)
    {
        GoHome(runner);
        CheckThatNothingCoversTheScreen();
        if (runner.World.FocusedField is not null)
            throw new GameFaultException("A text field has the focus although it isn't visible.");
        CheckTabs(runner);
        CheckAmounts();
        PossessionsCheck.Check();
        WaitForPurchases(runner);
        GoHome(runner);
        WinStage(runner);
    }

    /// <summary>
    /// Closes everything until the stage ladder runs and nothing covers it. The end is reached when the back key asks whether to quit the game:
    /// only the stage ladder does that.
    /// </summary>
    static void GoHome(ActionRunner runner)
    {
        for (int attempt = 0; attempt < MaxAttempts; attempt++)
        {
            if (runner.Game.IsClosed)
                runner.StartAgain(hours: 0f);
            bool isInBattle = Game.GetCurrentGameType() != eGameType.Stage;
            bool wasAskedToQuit = GameManager.HasFirstBattleBegun && !isInBattle && SceneSearch.IsQuestionOpen("게임을 종료할까요?");
            bool avoidsLists = attempt > MaxAttempts / 2;
            MakeStepHome(runner, isInBattle, avoidsLists);
            runner.Step(ActionTime);
            if (wasAskedToQuit && ActionRunner.IsAtHome)
                return;
        }
        string place = GameManager.HasFirstBattleBegun ? $"{Game.GetCurrentGameType()}, {MainMenu.Instance.GetCurrentMenu()}" : "the start";
        throw new GameFaultException($"There is no way home from {Windows.GetTopWindowType()} in {place}.");
    }

    static void MakeStepHome(ActionRunner runner, bool isInBattle, bool avoidsLists)
    {
        if (SystemPopupManager.IsShown())
            Click(runner, GetButtons(CanvasLayer.Get(eCanvasLayer.SystemPopups)).LastOrDefault());
        else if (isInBattle && Windows.IsTopWindow(eWindowType.SimpleConfirm))
            Click(runner, GetButtons(Windows.GetTopWindow()!).Last());    // It gives up the battle.
        else if (GameManager.HasGameBegun || Windows.IsAnyWindowOpen())
            runner.World.PressBack();
        else
            LeaveTitleScreen(runner, avoidsLists);
    }

    /// <summary>Clicks the title screen to start the game. If the screen shows a list or an error, one of its buttons leads further.</summary>
    /// <param name="avoidsLists">Whether to start at once, instead of sometimes opening the lists of servers and accounts first.</param>
    static void LeaveTitleScreen(ActionRunner runner, bool avoidsLists)
    {
        RandomSource random = runner.World.VisualRandom;
        Button[] buttons = GetButtons(StartManager.Instance.Object);
        bool canStart = StartManager.Instance.CanGoBackToMainServers();
        if (canStart && (avoidsLists || random.Range(0, 4) != 0))
            runner.Run(new(eActionType.Click, Y: -0.4f));
        else if (buttons.Length > 0)
            Click(runner, buttons[random.Range(0, buttons.Length)]);
    }

    static Button[] GetButtons(SceneObject parent) => [.. parent.GetComponentsInChildren<Button>().Where(button => button.Object.IsActive)];

    static void Click(ActionRunner runner, Button? button)
    {
        if (button is not null)
            runner.Run(new(eActionType.Click, SceneSearch.GetPath(button.Object)));
    }

    /// <summary>Opens all tabs of the main menu, one after the other.</summary>
    static void CheckTabs(ActionRunner runner)
    {
        Button[] tabs = [.. MainMenu.Instance.Object.Children.Select(tab => tab.GetComponent<Button>()).OfType<Button>()];
        for (int i = 0; i < tabs.Length; i++)
        {
            // A window that the game opens by itself may get the click instead of the tab. Then the click is repeated.
            do
            {
                if (!ActionRunner.IsAtHome)
                    GoHome(runner);
                Click(runner, tabs[i]);
            }
            while (!ActionRunner.IsAtHome);

            if (MainMenu.Instance.GetCurrentMenu() != (eMainMenu)i)
                throw new GameFaultException($"The tab {(eMainMenu)i} doesn't open.");
            runner.Step(1f);
            WaitForButtons(runner);
        }
    }

    /// <summary>Waits until no button is locked. Buttons are locked while the server is asked for what they do.</summary>
    static void WaitForButtons(ActionRunner runner)
    {
        float waitedTime = 0f;
        while (FindLockedButton(runner.World) is { } button)
        {
            if (waitedTime > MaxWaitingTime)
                throw new GameFaultException($"A button stays locked: {SceneSearch.GetPath(button.Object)}.");
            runner.Step(ActionTime);
            waitedTime += ActionTime;
        }
    }

    static KitButton? FindLockedButton(World world) =>
        world.Root.GetComponentsInChildren<KitButton>().FirstOrDefault(button => button.IsLocked && button.Object.IsActive);

    /// <summary>Fails when a visible picture that is as wide as the screen lies above the game.</summary>
    static void CheckThatNothingCoversTheScreen()
    {
        const float maxOpacity = 0.02f;
        var minSize = new Vector2(Canvas.Width, Canvas.Height / 3f);
        for (eCanvasLayer layer = eCanvasLayer.Guide; layer <= eCanvasLayer.PowerSaving; layer++)
        {
            foreach (Sprite picture in CanvasLayer.Get(layer).GetComponentsInChildren<Sprite>())
            {
                bool isLarge = picture.Width >= minSize.X && picture.Height >= minSize.Y;
                if (picture.Object.IsActive && isLarge && GetOpacity(picture) > maxOpacity)
                    throw new GameFaultException($"{SceneSearch.GetPath(picture.Object)} covers the screen.");
            }
        }
    }

    /// <summary>The opacity of a picture together with that of all panels that contain it.</summary>
    static float GetOpacity(Graphic picture)
    {
        float opacity = picture.Color.A;
        for (SceneObject? ancestor = picture.Object.Parent; ancestor is not null; ancestor = ancestor.Parent)
            opacity *= ancestor.GetComponent<Panel>()?.Alpha ?? 1f;
        return opacity;
    }

    static void CheckAmounts()
    {
        foreach (eAssetType asset in Enum.GetValues<eAssetType>())
        {
            if (DataManager.Instance.GetAssetAmount(asset) < 0)
                throw new GameFaultException($"{asset} is below zero.");
        }
        IEnumerable<ItemInfo> items = InventoryManager.Instance.GetItems().Concat(StorageManager.Instance.GetItems());
        foreach (ItemInfo item in items)
        {
            if (item.count < 1)
                throw new GameFaultException($"There are {item.count} of {item.itemID}.");
        }
    }

    /// <summary>Waits until the player has got everything that was paid with coins.</summary>
    static void WaitForPurchases(ActionRunner runner)
    {
        float waitedTime = 0f;
        while (GetOpenPurchases(runner) is { Length: > 0 } purchases)
        {
            if (waitedTime > MaxWaitingTime)
                throw new GameFaultException($"{purchases[0].productID} was paid with coins, but the player never gets it.");
            runner.Step(ActionTime);
            waitedTime += ActionTime;
        }
    }

    static RestorePurchaseInfo[]? GetOpenPurchases(ActionRunner runner) =>
        runner.Game.Request<RestorePurchaseClass>(eServerAPIType.RequestRestorePurchase).restorePurchaseList;

    /// <summary>Waits until the party has won a stage. A party that loses returns to an easier stage, so it must win one after some time.</summary>
    static void WinStage(ActionRunner runner)
    {
        // The player may have paused the game.
        if (UIManager.Instance.IsPaused())
            UIManager.Instance.SetPause(false);
        int previousStage = Game.GetCurrentStage();
        for (float waitedTime = 0f; waitedTime < MaxStageTime; waitedTime += 1f)
        {
            runner.Step(1f);
            if (runner.Game.IsClosed || !ActionRunner.IsAtHome)
                GoHome(runner);
            int stage = Game.GetCurrentStage();
            if (stage > previousStage)
                return;
            previousStage = stage;
        }
        throw new GameFaultException("The party doesn't win any stage.");
    }
}
