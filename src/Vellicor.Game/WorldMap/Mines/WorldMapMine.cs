using System.Numerics;

namespace Vellicor.Game;

/// <summary>The forest's mine, which takes the place of the map: three miners, their rows, and the basket with what they found alone.</summary>
public sealed class WorldMapMine : SingletonMono_Destroyable<WorldMapMine>
{
    const float RowsY = 298f, RowPitch = 99f, Margin = 8f, ButtonSize = 56f, BasketSize = 2.2f, AmountHeight = 30f;
    const int Mine = 1;

    const string Help = "광부들은 채광 시 골드와 각종 원석을 채광할 수 있습니다.\r\n오프라인 모드에서도 광부들은 작업을 계속하지만 골드만 채광 가능합니다.\r\n오프라인 모드에서 채광된 골드는 접속 시 광산내 골드 바구니에서 수거할 수 있습니다.";

    readonly List<MinerItem> minerItemList = [];
    readonly List<WorldMapMiner> miners = [];
    SceneObject wagonContainer = null!;    // bound by Build
    Label wagonAmount = null!;

    static WorldMapMinerData Miners => DataManager.Instance.userData.worldMapMinerData;

    public void Show(int mineLevel)
    {
        foreach (MinerItem item in minerItemList)
            item.UpdateInfo();
        UpdateWagon();
    }

    public void Hide() => WorldMap.Instance.ReturnWorldMap();

    /// <summary>Somebody new works there.</summary>
    internal void AddMiner(WorldMapMinerInfo miner) => miners[(int)miner.GetMinerType()].Init(miner);

    static SceneObject Build()
    {
        Rect view = WorldMap.viewArea;
        var root = new SceneObject(nameof(WorldMapMine), WorldMap.Instance.worldMapMineContainer) { X = view.X, Y = view.Y };
        WorldMapMine mine = root.AddComponent<WorldMapMine>();
        Kit.Picture(root, new Rect(0f, 0f, view.Width, view.Height), new Atlas("Map"), "forest mine");
        MapLandmark[] places = [.. MapLandmark.ReadAll().Where(place => place.Region == "forest mine")];
        mine.BuildMiners([.. places.Where(place => place.Name == "miner")]);
        mine.BuildWagon(places.Single(place => place.Name == "gold basket"));
        mine.BuildTitle(WorldMap.titleArea with { X = WorldMap.titleArea.X - view.X, Y = WorldMap.titleArea.Y - view.Y });
        return root;
    }

    void BuildMiners(MapLandmark[] places)
    {
        List<WorldMapMinerInfo> list = Miners.GetMinerList(Mine);
        for (int i = 0; i < list.Count; i++)
        {
            WorldMapMiner figure = WorldMapMiner.Build(Object, new Vector2(places[i].X, places[i].Y));
            miners.Add(figure);
            figure.Init(list[i]);
            minerItemList.Add(MinerItem.Build(Object, new Vector2(Margin, RowsY + i * RowPitch), WorldMap.viewArea.Width - 2f * Margin, list[i]));
        }
    }

    void BuildWagon(MapLandmark place)
    {
        wagonContainer = new SceneObject("basket", Object) { LocalPosition = new Vector3(place.X, place.Y, 0f) };
        Sprite wagon = Kit.Picture(wagonContainer, default, Util.GetAtlas(eAtlasType.Island), "gold_box_04");
        wagon.SetNativeSize();
        (wagon.Object.LocalScale, wagon.Object.Y) = (new Vector3(BasketSize), -wagon.Height * BasketSize / 2f);
        wagon.Object.AddComponent<Button>().Clicked = OnClick_Wagon;
        wagonAmount = Kit.Label(wagonContainer, new Rect(0f, -wagon.Height * BasketSize - AmountHeight, 0f, AmountHeight),
            "", Theme.Amount with { Color = Theme.Gold }, TextAlign.Centre, TextFit.Overflow);
    }

    void BuildTitle(Rect box)
    {
        const float gap = 8f;
        Kit.NineSlice(Object, box, "toast");
        Kit.TranslatedLabel(Object, box with { Height = box.Height - 2f }, "광산", Theme.RegionTitle, TextAlign.Centre);
        Kit.SquareButton(Object, new Rect(box.X - gap - ButtonSize, box.Y, ButtonSize, ButtonSize), "question", OnClick_Help);
        Kit.SquareButton(Object, new Rect(box.Right + gap, box.Y, ButtonSize, ButtonSize), "map", OnClick_Map);
    }

    protected override void OnFixedStep()
    {
        if (!World.EveryFrames(20))
            return;
        foreach (MinerItem item in minerItemList)
            item.UpdateProgress();
    }

    void UpdateWagon()
    {
        wagonContainer.SetActive(Miners.CanGetOfflineAccureGold());
        wagonAmount.Text = Miners.GetOfflineAccureGoldAmount().ToAbbFormat();
    }

    void OnClick_Wagon()
    {
        SoundManager.PlayButtonClick();
        SoundManager.Instance.PlaySound("gold");
        Miners.GetOfflineAccureGold();
        UpdateWagon();
    }

    void OnClick_Help()
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(null, eMessageBoxType.SimpleOK, Locale.Text(Help));
    }

    void OnClick_Map()
    {
        SoundManager.PlayButtonClick();
        Hide();
    }
}
