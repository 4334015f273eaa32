using System.Numerics;

namespace Vellicor.Game.Tests;

/// <summary>The main screen with a player, without a window. Remembers how windows were closed.</summary>
sealed class ShellPlay : iMessageBox, IDisposable
{
    public ShellPlay()
    {
        TimeManager.serverTime = new DateTime(2026, 3, 1, 12, 0, 0);
        StartManager.Instance.Hide();
        GameOption.Init();
        ItemData.Instance.Init();
        DataManager.Instance.commonData = new CommonData();
        GameManager.inited = true;
        UIManager.Instance.Init();
        MainMenu.Instance.ShowMenu(eMainManu.Hero, reload: false);
        Step(0.1f);
    }

    TimeSpan rested;

    public ServerPlay Server { get; } = new();
    public World World => Server.World;
    public List<(eMessageBoxType Type, eMessageBoxResult Result)> ClosedWindows { get; } = [];
    public List<eMessageBoxType> UnansweredWindows { get; } = [];

    public static MessageBoxManager Windows => MessageBoxManager.Instance;

    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window) => ClosedWindows.Add((messageBoxType, result));

    public void OnNoAnswer(eMessageBoxType messageBoxType) => UnansweredWindows.Add(messageBoxType);

    public void Step(float seconds)
    {
        for (float lived = 0f; lived < seconds; lived += 1f / 30f)
            World.Step(1f / 30f);
    }

    public void Touch(SceneObject thing)
    {
        Rest(thing.GetCanvasBounds().Centre);
        TouchWithoutPause(thing.GetCanvasBounds().Centre);
    }

    public void Touch(Vector2 place)
    {
        Rest(place);
        TouchWithoutPause(place);
    }

    /// <summary>Before it touches a place again, a hand that isn't hasty looks at what it has done.</summary>
    void Rest(Vector2 place)
    {
        while (World.ElapsedTime < rested && Vector2.Distance(place, World.Pointer.Position) < TouchTarget.MinSize)
            World.Step(1f / 30f);
    }

    /// <summary>As the second touch of a double click.</summary>
    public void TouchWithoutPause(Vector2 place)
    {
        World.Pointer.Press(place);
        World.Pointer.Release();
        rested = World.ElapsedTime + TimeSpan.FromSeconds(0.6);
        World.Step(1f / 30f);
    }

    public void GiveAsset(eAssetType asset, long amount) => DataManager.Instance.UpdateAsset(asset, amount);

    public void Dispose() => Server.Dispose();
}
