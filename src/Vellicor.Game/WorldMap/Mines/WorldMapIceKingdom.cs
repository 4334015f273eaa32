using System.Numerics;
using static Vellicor.Game.eWorldMapMode;

namespace Vellicor.Game;

/// <summary>What the ice kingdom and hellfire have alike: three mines each, the button that empties them, and the house for materials.</summary>
public sealed class WorldMapIceKingdom : SingletonMono_Destroyable<WorldMapIceKingdom>
{
    const int MinesOfRegion = IceKingdomMineInfo.MinesPerRegion;
    const float SmithSize = 0.45f;

    /// <summary>From the middle of his house's foot; y goes up.</summary>
    static readonly Vector3 smithPlace = new(-66f, -6f, 0f);

    readonly List<IceKingdomMine> mines = [];
    KitButton? getMineButton;

    static IceKingdomMineData Data => DataManager.Instance.userData.iceKingdomMineData;

    /// <summary>The mines of the region in view.</summary>
    static IEnumerable<IceKingdomMineInfo> Mines =>
        Data.mines.Skip(WorldMap.Instance.GetCurrentMapMode() == Hellfire ? MinesOfRegion : 0).Take(MinesOfRegion);

    static bool HasFinds => Mines.Any(mine => mine.IsOpenMine() && mine.CanGetMiningItemCount() > 0);

    /// <summary>Puts miners and smiths to a building of one of these regions.</summary>
    /// <param name="page">From the foot of the region on.</param>
    internal void AddWorkers(eWorldMapMode region, int page, Panel building)
    {
        switch (building.Object.Name)
        {
            case "mine":
                mines.Add(IceKingdomMine.Build(building, page + 1 + (region == Hellfire ? MinesOfRegion : 0)));
                break;
            case "smithy":
                MapFigure.Build(building.Object, smithPlace, "Villager/Smith/attack", SmithSize, looksLeft: false, () => WorldMap.Instance.worldMapUI.OnClick_Forge());
                break;
        }
    }

    /// <summary>It empties all mines of the region.</summary>
    internal void SetGetMinesButton(KitButton getMineButton)
    {
        this.getMineButton = getMineButton;
        getMineButton.Button.IsClickableWhenDisabled = true;
        getMineButton.MarkWhile(() => Mines.Any(mine => mine.IsOpenMine() && mine.IsFull()));
    }

    /// <summary>Mines whose turn has come are open.</summary>
    public void UpdateMines()
    {
        Data.CheckOpenMine();
        foreach (IceKingdomMine mine in mines)
            mine.UpdateOpen();
        UpdateGetMinesButton();
    }

    internal void OnClick_Storage() => WorldMap.Instance.OpenWindow(eMessageBoxType.MaterialTempStorage);

    internal void OnClick_Dungeon() => WorldMap.Instance.HandleTouch(() =>
    {
        if (DataManager.Instance.userData.userGuildData.IsJoinedGuild())
            MessageBoxManager.Instance.Show(null, eMessageBoxType.WorldMapMaterialDungeon);
        else
            Toast.Show("길드에 먼저 가입하세요.");
    });

    internal void OnClick_GetMines() => WorldMap.Instance.HandleTouch(() =>
    {
        if (HasFinds)
            GetMines(getMineButton!, [.. Mines]);
        else
            Toast.Show("지금은 받을 것이 없습니다.");
    });

    /// <summary>Once the server has answered. Whoever has left the map by then finds the mines as they were.</summary>
    internal void GetMines(KitButton button, IceKingdomMineInfo[] asked) => StartRoutine(ConnectionCheck.coRunWhenConnected(button, () =>
    {
        if (WorldMap.Instance.IsShow() && IceKingdomMineData.Collect(asked) is { Count: > 0 } found)
            MessageBoxManager.Instance.Show(null, eMessageBoxType.GetIceKingdomMine, found);
    }));

    protected override void OnFixedStep()
    {
        if (World.EveryFrames(60) && mines.Count > 0 && GameManager.inited && WorldMap.Instance is var map
            && map.IsShow() && map.GetCurrentMapMode() is IceKingdom or Hellfire)
            UpdateMines();
    }

    void UpdateGetMinesButton()
    {
        if (getMineButton is null)
            return;
        bool hasFinds = HasFinds;
        if (getMineButton.IsEnabled != hasFinds)
            getMineButton.IsEnabled = hasFinds;
    }
}
