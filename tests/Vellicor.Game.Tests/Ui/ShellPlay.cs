using System.Numerics;
using Vellicor.Testing;

namespace Vellicor.Game.Tests;

/// <summary>
/// Runs the main screen with a new player, without a window on the desktop. No battle is going on, and tests answer for the server.
/// Windows of the game that are opened with this object as their caller report here how they were closed.
/// </summary>
sealed class ShellPlay : iWindowListener, IDisposable
{
    const float FrameTime = 1f / 30f;

    /// <summary>Seconds that the player looks at the result of a touch before touching the same position again.</summary>
    const double LookingTime = 0.6;

    /// <summary>The time from which on the player touches the same position again.</summary>
    TimeSpan lookingEndTime;

    public ShellPlay()
    {
        TimeManager.serverTime = new DateTime(2026, 3, 1, 12, 0, 0);
        StartManager.Instance.Hide();
        GameOption.Init();
        ItemData.Instance.Init();
        DataManager.Instance.commonData = new CommonData();
        GameManager.HasGameBegun = true;
        UIManager.Instance.Init();
        MainMenu.Instance.ShowMenu(eMainMenu.Hero, reload: false);
        Step(0.1f);
    }

    public ServerPlay Server { get; } = new();

    public World World => Server.World;

    /// <summary>The windows that have reported a result, in the order in which they were closed.</summary>
    public List<(eWindowType Type, eWindowResult Result)> ClosedWindows { get; } = [];

    /// <summary>The windows that have disappeared without a result.</summary>
    public List<eWindowType> UnansweredWindows { get; } = [];

    public static WindowManager Windows => WindowManager.Instance;

    /// <summary>The short message above the battle, or an empty text while there is none.</summary>
    public static string ShownToast => Toast.Instance.Object.GetVisibleTexts().FirstOrDefault("");

    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window) => ClosedWindows.Add((windowType, result));

    public void OnNoAnswer(eWindowType windowType) => UnansweredWindows.Add(windowType);

    public void Step(float seconds)
    {
        for (float elapsed = 0f; elapsed < seconds; elapsed += FrameTime)
            World.Step(FrameTime);
    }

    /// <summary>Runs a battle in which no unit fights. Its steps update the tabs, which don't do that by themselves.</summary>
    public void RunBattle(float seconds)
    {
        for (float elapsed = 0f; elapsed < seconds; elapsed += FrameTime)
        {
            World.Step(FrameTime);
            UIManager.Instance.BattleUpdate();
        }
    }

    public void Touch(SceneObject target)
    {
        LookBeforeTouching(target.GetCanvasBounds().Centre);
        World.PressOn(target);
        ReleaseAfterTouch();
    }

    public void Touch(Vector2 position)
    {
        LookBeforeTouching(position);
        TouchWithoutPause(position);
    }

    /// <summary>Waits before a position is touched again. The game ignores some touches that follow too quickly, because they could be a double click.</summary>
    void LookBeforeTouching(Vector2 position)
    {
        while (World.ElapsedTime < lookingEndTime && Vector2.Distance(position, World.Pointer.Position) < TouchTarget.MinSize)
            World.Step(FrameTime);
    }

    /// <summary>Touches a position at once, like the second touch of a double click.</summary>
    public void TouchWithoutPause(Vector2 position)
    {
        World.Pointer.Press(position);
        ReleaseAfterTouch();
    }

    void ReleaseAfterTouch()
    {
        World.Pointer.Release();
        lookingEndTime = World.ElapsedTime + TimeSpan.FromSeconds(LookingTime);
        World.Step(FrameTime);
    }

    /// <summary>Whether a toast with this text appears. Toasts are shown one after another, so the last one may take some seconds.</summary>
    /// <param name="source">Source text.</param>
    public bool WaitForToast(string source, params object[] values)
    {
        string text = Locale.Text(source, values);
        for (int i = 0; i < 60; i++)
        {
            if (Toast.Instance.Object.GetVisibleTexts().Contains(text))
                return true;
            Step(0.1f);
        }
        return false;
    }

    /// <summary>Puts one of the player's heroes on the battlefield.</summary>
    public static Unit PlaceHero(Hero hero, eUnitPosition position = eUnitPosition.B) =>
        UnitManager.Instance.CreateUnit(eUnitTeam.Ally, hero.unitID, position, hero, eUnitRank.Hero, group: -1);

    public void GiveAsset(eAssetType asset, long amount) => DataManager.Instance.UpdateAsset(asset, amount);

    public void Dispose() => Server.Dispose();
}
