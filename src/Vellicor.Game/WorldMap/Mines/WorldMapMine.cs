using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// The forest's mine, which is shown in place of the map: three miners, a row for each, and the basket with the gold of the player's absence.
/// </summary>
public sealed class WorldMapMine : SingletonComponent<WorldMapMine>
{
    const int MineLevel = 1;

    /// <summary>The y coordinate of the first miner's row, and the distance from one row to the next.</summary>
    const float RowsY = 298f, RowPitch = 99f;
    const float RowMargin = 8f;

    /// <summary>The size of the basket in relation to its picture.</summary>
    const float BasketScale = 2.2f;
    const float AmountHeight = 30f;

    /// <summary>The Korean text that explains the miners and the basket.</summary>
    const string Help = "광부들은 채광 시 골드와 각종 원석을 채광할 수 있습니다.\r\n오프라인 모드에서도 광부들은 {0}일까지 작업을 계속하지만 골드만 채광 가능합니다.\r\n오프라인 모드에서 채광된 골드는 접속 시 광산 내 골드 바구니에서 수거할 수 있습니다.";

    readonly List<MinerRow> minerRows = [];
    readonly List<WorldMapMiner> miners = [];

    /// <summary>The parent of the basket and its amount. It is hidden while the basket is empty.</summary>
    SceneObject basketContainer = null!;    // assigned by Build
    Label basketLabel = null!;

    static WorldMapMinerData MinerData => DataManager.Instance.userData.worldMapMinerData;

    public void Show()
    {
        foreach (MinerRow row in minerRows)
            row.UpdateMiner();
        UpdateBasket();
    }

    public void Hide() => WorldMap.Instance.ReturnToRegions();

    /// <summary>Shows the figure of a miner who was just hired.</summary>
    internal void AddMiner(WorldMapMinerInfo miner) => miners[(int)miner.Type].Init(miner);

    static SceneObject Build()
    {
        Rect viewArea = WorldMap.viewArea;
        var root = new SceneObject(nameof(WorldMapMine), WorldMap.Instance.mineView) { X = viewArea.X, Y = viewArea.Y };
        WorldMapMine mine = root.AddComponent<WorldMapMine>();
        Kit.Picture(root, new Rect(0f, 0f, viewArea.Width, viewArea.Height), new Atlas("Map"), "forest mine");

        MapLandmark[] landmarks = [.. MapLandmark.ReadAll().Where(landmark => landmark.Region == "forest mine")];
        mine.BuildMiners([.. landmarks.Where(landmark => landmark.Name == "miner")]);
        mine.BuildBasket(landmarks.Single(landmark => landmark.Name == "gold basket"));

        Rect titleArea = WorldMap.titleArea;
        mine.BuildTitle(titleArea with { X = titleArea.X - viewArea.X, Y = titleArea.Y - viewArea.Y });
        return root;
    }

    /// <param name="workplaces">The positions of the miners in the picture, in the order of eMinerType.</param>
    void BuildMiners(MapLandmark[] workplaces)
    {
        List<WorldMapMinerInfo> minerList = MinerData.GetMinerList(MineLevel);
        float rowWidth = WorldMap.viewArea.Width - 2f * RowMargin;
        for (int i = 0; i < minerList.Count; i++)
        {
            WorldMapMiner miner = WorldMapMiner.Build(Object, new Vector2(workplaces[i].X, workplaces[i].Y));
            miners.Add(miner);
            miner.Init(minerList[i]);
            minerRows.Add(MinerRow.Build(Object, new Vector2(RowMargin, RowsY + i * RowPitch), rowWidth, minerList[i]));
        }
    }

    /// <summary>Builds the basket with the amount of gold above it.</summary>
    void BuildBasket(MapLandmark landmark)
    {
        basketContainer = new SceneObject("basket", Object) { LocalPosition = new Vector3(landmark.X, landmark.Y, 0f) };
        Sprite basket = Kit.Picture(basketContainer, default, Util.GetAtlas(eAtlasType.Island), "gold_box_04");
        basket.SetNativeSize();
        basket.Object.LocalScale = new Vector3(BasketScale);
        basket.Object.AddComponent<Button>().Clicked = OnClick_Basket;

        // The position of the basket's picture is that of its middle. So the picture is moved up by half its height to stand on the ground.
        float basketHeight = basket.Height * BasketScale;
        float middleY = -basketHeight / 2f;
        basket.Object.Y = middleY;
        var amountArea = new Rect(0f, -basketHeight - AmountHeight, 0f, AmountHeight);
        basketLabel = Kit.Label(basketContainer, amountArea, "", Theme.Amount with { Color = Theme.Gold }, TextAlign.Centre, TextFit.Overflow);
    }

    void BuildTitle(Rect area)
    {
        const float gap = 8f, buttonSize = 56f;
        Kit.NineSlice(Object, area, "toast");
        Kit.TranslatedLabel(Object, area with { Height = area.Height - 2f }, "광산", Theme.RegionTitle, TextAlign.Centre);
        Kit.SquareButton(Object, new Rect(area.X - gap - buttonSize, area.Y, buttonSize, buttonSize), "question", OnClick_Help);
        Kit.SquareButton(Object, new Rect(area.Right + gap, area.Y, buttonSize, buttonSize), "map", OnClick_Map);
    }

    protected override void OnFixedStep()
    {
        const int framesBetweenUpdates = 20;
        if (!World.EveryFrames(framesBetweenUpdates))
            return;
        foreach (MinerRow row in minerRows)
            row.UpdateProgress();
    }

    void UpdateBasket()
    {
        basketContainer.SetActive(MinerData.HasGoldInBasket());
        basketLabel.Text = MinerData.GetGoldInBasket().ToAbbFormat();
    }

    /// <summary>Gives the player the gold in the basket.</summary>
    void OnClick_Basket()
    {
        SoundManager.PlayButtonClick();
        SoundManager.Instance.PlaySound("gold");
        MinerData.CollectBasket();
        UpdateBasket();
    }

    void OnClick_Help()
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(null, eWindowType.SimpleOK, Locale.Text(Help, WorldMapMinerInfo.MaxDaysAway));
    }

    void OnClick_Map()
    {
        SoundManager.PlayButtonClick();
        Hide();
    }
}
