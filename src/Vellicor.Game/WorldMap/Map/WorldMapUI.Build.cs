namespace Vellicor.Game;

public sealed partial class WorldMapUI
{
    /// <summary>The x coordinate at which the buttons on the left side end.</summary>
    internal const float SideMenuRight = SideX + SideWidth;

    /// <summary>The y coordinate of the buttons that lie over the lower edge of the map.</summary>
    internal const float BottomButtonsY = 1106f;

    /// <summary>Position and size of the buttons on the left side. The pitch is the distance from one button's upper edge to the next one's.</summary>
    const float SideX = 16f, SideY = 646f, SideWidth = 82f, SideHeight = 64f, SidePitch = 72f;

    const float BottomWidth = 166f, NewPlayersWidth = 186f, BottomHeight = 58f;

    /// <summary>The x coordinate of two buttons: the one that collects all gifts in the forest, and the one that empties all mines in another region.</summary>
    const float CollectButtonX = 238f;

    internal static WorldMapUI Build(WorldMap map, SceneObject view)
    {
        WorldMapUI ui = map.TabContent.AddComponent<WorldMapUI>();
        ui.map = map;
        ui.menuContainer = new SceneObject("buttons", view);
        KitButton regionsButton = AddSideButton(ui.menuContainer, row: 0, "map", "지역", map.OnClick_Regions);
        regionsButton.MarkWhile(map.ShouldMarkRegionList);
        ui.BuildBuildingsMenu();

        WorldMapIsland.Instance.Object.SetParent(ui.menuContainer, keepPosition: false);
        ui.BuildForestMenu();
        ui.BuildMineMenu();

        var storageArea = new Rect(0f, 568f, Canvas.Width, 608f);
        ui.storageFrame = Kit.NineSlice(view, storageArea, "content frame").Object;
        BlockTouches(ui.storageFrame);
        ui.storageFrame.SetActive(false);
        return ui;
    }

    /// <summary>Adds a button without an action, which keeps touches away from the map behind it.</summary>
    static void BlockTouches(SceneObject area) => area.AddComponent<Button>();

    void BuildBuildingsMenu()
    {
        buildingsMenu = new SceneObject("buildings", menuContainer);
        AddSideButton(buildingsMenu, row: 1, "chest", "창고", OnClick_OpenStorage);
        KitButton guildButton = AddSideButton(buildingsMenu, row: 2, "guild", "길드", OnClick_GuildList);
        guildButton.MarkWhile(() => DataManager.Instance.userData.userGuildData.HasMark);
        AddSideButton(buildingsMenu, row: 3, "hammer", "대장간", OnClick_Forge);
        AddSideButton(buildingsMenu, row: 4, "flask", "연금술", OnClick_OpenAlchemistShop);
        AddSideButton(buildingsMenu, row: 5, "shop", "시장", OnClick_OpenSpecialMarket);
    }

    /// <summary>Builds the buttons at the lower edge of the forest. Their positions leave the first stages and the first dungeon visible.</summary>
    void BuildForestMenu()
    {
        const float ownMarkerButtonX = 172f, newPlayersButtonX = 412f;
        forestMenu = new SceneObject("forest", menuContainer);
        Kit.SquareButton(forestMenu, new Rect(ownMarkerButtonX, BottomButtonsY, BottomHeight, BottomHeight), "hero", OnClick_OwnMarker, "button secondary");

        collectGiftsButton = AddBottomButton(forestMenu, CollectButtonX, "gold", "모두 받기", OnClick_CollectGifts);
        collectGiftsButton.IsClickableWhenDisabled = true;

        var newPlayersArea = new Rect(newPlayersButtonX, BottomButtonsY, NewPlayersWidth, BottomHeight);
        newPlayersButton =
            Kit.PriceButton(forestMenu, newPlayersArea, "유저 변경", eAssetType.Jewel, WorldMap.NewPlayersPrice, OnClick_NewPlayers).KitButton;
        BuildTimeUntilNewPlayers();
    }

    void BuildMineMenu()
    {
        WorldMapIceKingdom mines = WorldMapIceKingdom.Instance;
        mineMenu = new SceneObject("mines", menuContainer);
        mines.SetCollectAllButton(AddBottomButton(mineMenu, CollectButtonX, "pickaxe", "모두 받기", mines.OnClick_CollectAll));
    }

    /// <param name="row">The position in the menu on the left side, from 0 at the top.</param>
    static KitButton AddSideButton(SceneObject menu, int row, string icon, string caption, Action onClicked) =>
        Kit.IconButton(menu, new Rect(SideX, SideY + row * SidePitch, SideWidth, SideHeight), icon, caption, onClicked);

    static KitButton AddBottomButton(SceneObject menu, float x, string icon, string caption, Action onClicked)
    {
        const float iconSize = 34f, captionX = 52f, margin = 12f;
        KitButton button = KitButton.Build(menu, new Rect(x, BottomButtonsY, BottomWidth, BottomHeight), "button secondary", onClicked);
        button.Icon = Kit.Icon(button.Face, new Rect(margin, (BottomHeight - iconSize) / 2f, iconSize, iconSize), icon);
        var captionArea = new Rect(captionX, 0f, BottomWidth - captionX - margin, BottomHeight - 2f);
        button.Caption = Kit.TranslatedLabel(button.Face, captionArea, caption, Theme.Button with { Size = 20f }, TextAlign.Centre);
        return button;
    }

    /// <summary>Builds the time until the other players on the map are replaced for free. It stands beside the price for replacing them now.</summary>
    void BuildTimeUntilNewPlayers()
    {
        const float timeY = 24f, margin = 10f, timeWidth = 48f, timeHeight = 24f, barHeight = 4f;
        SceneObject face = newPlayersButton.Face;
        newPlayersTimeLabel = Kit.Label(face, new Rect(margin, timeY, timeWidth, timeHeight), "", Theme.Small);
        newPlayersTimeBar = Kit.ProgressBar(face, new Rect(margin, BottomHeight - 10f, NewPlayersWidth - 2f * margin, barHeight));
    }
}
