using System.Numerics;

namespace Vellicor.Testing;

/// <summary>
/// Runs the main screen with a new player, without a window on the desktop. No battle is going on, and tests answer for the server.
/// Windows of the game that are opened with this object as their caller report here how they were closed.
/// </summary>
public sealed class ShellPlay : iWindowListener, IDisposable
{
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

    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window) => ClosedWindows.Add((windowType, result));

    public void OnNoAnswer(eWindowType windowType) => UnansweredWindows.Add(windowType);

    /// <summary>Runs a battle in which no unit fights. Its steps update the tabs, which don't do that by themselves.</summary>
    public void RunBattle(float seconds)
    {
        for (float elapsed = 0f; elapsed < seconds; elapsed += World.FixedStepTime)
        {
            World.Step(World.FixedStepTime);
            UIManager.Instance.BattleUpdate();
        }
    }

    /// <summary>Puts one of the player's heroes on the battlefield.</summary>
    public static Unit PlaceHero(Hero hero, eUnitPosition position = eUnitPosition.B) =>
        UnitManager.Instance.CreateUnit(eUnitTeam.Ally, hero.unitID, position, hero, eUnitRank.Hero, group: -1);

    public void Dispose() => Server.Dispose();

    // These have the same meaning as the player's words, which take their place when a test class is gone through.
    public void Step(float seconds) => PlayersWords.Wait(seconds);
    public void Touch(SceneObject target) => PlayersWords.Touch(target);
    public void Touch(Vector2 position) => PlayersWords.Touch(position);
    public void GiveAsset(eAssetType asset, long amount) => DataManager.Instance.UpdateAsset(asset, amount);
}
