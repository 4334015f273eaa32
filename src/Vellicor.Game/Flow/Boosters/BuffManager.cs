using System.Numerics;
using static Vellicor.Game.eBuffMenuType;

namespace Vellicor.Game;

/// <summary>The column of boosters on the left of the battlefield, below the button that pauses the game.</summary>
public sealed class BuffManager : SingletonComponent<BuffManager>
{
    const float Pitch = 64f;

    Grid grid = null!;    // assigned by Build

    /// <summary>The icons of the boosters, in the order of their types.</summary>
    readonly List<BoosterIcon> boosterIcons = [];

    /// <summary>Hides or shows the column with the icons of the boosters. Hidden boosters keep their effect.</summary>
    public bool IsHidden { set => grid.Object.SetActive(!value); }

    [Hud(eHudPlace.Boosters)]
    static SceneObject Build()
    {
        var root = new SceneObject(nameof(BuffManager), World.Current.Root);
        BuffManager manager = root.AddComponent<BuffManager>();
        var bar = new SceneObject("boosters", root);
        manager.grid = bar.AddComponent<Grid>();
        manager.grid.CellPitch = new Vector2(0f, Pitch);
        PauseSwitch.Build(bar);
        eBuffMenuType[] boosters = [Speed, AutoLevelUp, AutoExtract, StageGold2x];
        foreach (eBuffMenuType booster in boosters)
            manager.boosterIcons.Add(BoosterIcon.Build(bar, booster));
        return root;
    }

    [StartUp(StartStep.Managers, StartOrder.Boosters)]
    static void StartUp() => Instance.Init();

    public void Init()
    {
        GetBoosterIcon(Speed).Set3XSpeed(DataManager.Instance.userData.userSaveData.IsTripleSpeedRunning());
        boosterIcons.ForEach(icon => icon.Init());
        Reposition();
    }

    /// <param name="type">The type of a booster. The type Pause has no booster.</param>
    public BoosterIcon GetBoosterIcon(eBuffMenuType type)
    {
        const int firstBooster = (int)Speed;
        return boosterIcons[(int)type - firstBooster];
    }

    /// <summary>Adds time to a booster and switches it on.</summary>
    public void AddBuff(eBuffMenuType type, int seconds, bool is3xSpeed)
    {
        bool isBooster = type != Pause;    // the column also contains the button that pauses the game
        if (!isBooster)
            return;
        UserSaveData save = DataManager.Instance.userData.userSaveData;
        Booster.Get(type, is3xSpeed).AddTime(save, seconds);
        BoosterIcon icon = GetBoosterIcon(type);
        if (type == Speed)
            icon.Set3XSpeed(save.IsTripleSpeedRunning());
        icon.SetActive(true);
        icon.UpdateRemainingTime();
        Reposition();
    }

    public void Reposition() => grid.Reposition();

    protected override void OnFixedStep()
    {
        const int framesBetweenUpdates = 120;
        if (!GameManager.HasGameBegun || !World.EveryFrames(framesBetweenUpdates))
            return;
        foreach (BoosterIcon icon in boosterIcons)
            if (icon.Object.ActiveSelf)
                icon.UpdateRemainingTime();
    }
}
