using System.Numerics;
using static Vellicor.Game.eMapRegion;

namespace Vellicor.Game;

/// <summary>
/// What the ice kingdom and hellfire have in common: three mines each, a button that empties all of them, a dungeon and a storage for materials.
/// </summary>
public sealed class WorldMapIceKingdom : SingletonComponent<WorldMapIceKingdom>
{
    const int MinesPerRegion = IceKingdomMineInfo.MinesPerRegion;
    const float SmithSize = 0.45f;

    /// <summary>The position of the smith, from the middle of the smithy's lower edge with y going up.</summary>
    static readonly Vector3 smithPosition = new(-66f, -6f, 0f);

    /// <summary>The mines of both regions.</summary>
    readonly List<IceKingdomMine> mines = [];

    /// <summary>The button that empties all mines of the current region.</summary>
    KitButton? collectAllButton;

    static IceKingdomMineData MineData => DataManager.Instance.userData.iceKingdomMineData;

    /// <summary>The three mines of the current region.</summary>
    static IEnumerable<IceKingdomMineInfo> MinesOfCurrentRegion
    {
        get
        {
            int firstMine = WorldMap.Instance.CurrentRegion == Hellfire ? MinesPerRegion : 0;
            return MineData.mines.Skip(firstMine).Take(MinesPerRegion);
        }
    }

    /// <summary>Whether items can be collected in the current region.</summary>
    static bool HasItems => MinesOfCurrentRegion.Any(mine => mine.IsOpenMine() && mine.GetCollectableItemCount() > 0);

    /// <summary>Makes a mine usable and adds its miners, or adds the smith to a smithy. Other buildings don't change.</summary>
    /// <param name="page">The page on which the building stands, from 0 for the region's lowest page.</param>
    internal void BuildMineOrSmith(eMapRegion region, int page, Panel building)
    {
        switch (building.Object.Name)
        {
            case "mine":
                int numberInRegion = GetNumberOfMineOnPage(page);
                int mineNumber = region == Hellfire ? MinesPerRegion + numberInRegion : numberInRegion;
                mines.Add(IceKingdomMine.Build(building, mineNumber));
                break;
            case "smithy":
                MapFigure.Build(building.Object, smithPosition, "Villager/Smith/attack", SmithSize, looksLeft: false, () => WorldMap.Instance.worldMapUI.OnClick_Forge());
                break;
        }
    }

    /// <summary>Gets the number that a mine has in its region. Each page of a region has one mine.</summary>
    /// <param name="page">The page, from 0 for the region's lowest page.</param>
    internal static int GetNumberOfMineOnPage(int page) => page + 1;

    /// <summary>Stores the button that empties all mines of the current region. It gets a red dot while one of them is full.</summary>
    internal void SetCollectAllButton(KitButton button)
    {
        collectAllButton = button;
        button.IsClickableWhenDisabled = true;
        button.MarkWhile(() => MinesOfCurrentRegion.Any(mine => mine.IsOpenMine() && mine.IsFull()));
    }

    /// <summary>Opens mines that can be opened now, and shows the present state of all mines.</summary>
    public void UpdateMines()
    {
        MineData.OpenReachableMines();
        foreach (IceKingdomMine mine in mines)
            mine.UpdateMinersAndButton();
        UpdateCollectAllButton();
    }

    internal void OnClick_Storage() => WorldMap.Instance.OpenWindow(eWindowType.MaterialTempStorage);

    internal void OnClick_Dungeon() => WorldMap.Instance.RunIfTouchable(() =>
    {
        if (DataManager.Instance.userData.userGuildData.IsJoinedGuild())
            WindowManager.Instance.Show(null, eWindowType.WorldMapMaterialDungeon);
        else
            Toast.Show("길드에 먼저 가입하세요.");
    });

    internal void OnClick_CollectAll() => WorldMap.Instance.RunIfTouchable(() =>
    {
        if (HasItems)
            CollectItems(collectAllButton!, [.. MinesOfCurrentRegion]);
        else
            Toast.Show("지금은 받을 것이 없습니다.");
    });

    /// <summary>Empties mines as soon as the server has answered. If the player has left the map by then, the items stay in the mines.</summary>
    /// <param name="button">The touched button, which is locked until the server has answered.</param>
    internal void CollectItems(KitButton button, IceKingdomMineInfo[] minesToEmpty) => StartRoutine(ConnectionCheck.coRunWhenConnected(button, () =>
    {
        if (!WorldMap.Instance.IsShown())
            return;
        List<AssetInfoClass> items = IceKingdomMineData.Collect(minesToEmpty);
        if (items.Count > 0)
            WindowManager.Instance.Show(null, eWindowType.GetIceKingdomMine, items);
    }));

    protected override void OnFixedStep()
    {
        const int framesBetweenUpdates = 60;
        if (!World.EveryFrames(framesBetweenUpdates) || mines.Count == 0 || !GameManager.HasGameBegun)
            return;
        WorldMap map = WorldMap.Instance;
        bool isRegionWithMines = map.CurrentRegion is IceKingdom or Hellfire;
        if (map.IsShown() && isRegionWithMines)
            UpdateMines();
    }

    void UpdateCollectAllButton()
    {
        if (collectAllButton is not null)
            collectAllButton.IsEnabled = HasItems;
    }
}
