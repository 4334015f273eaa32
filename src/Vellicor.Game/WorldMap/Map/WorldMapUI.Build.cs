namespace Vellicor.Game;

public sealed partial class WorldMapUI
{
    /// <summary>Where the side menu ends, and the buttons at the foot begin.</summary>
    internal const float SideMenuRight = SideX + SideWidth, BottomButtonsY = 1106f;

    const float SideX = 16f, SideY = 646f, SideWidth = 80f, SideHeight = 64f, SidePitch = 72f, BottomWidth = 166f, BottomHeight = 58f;

    internal static WorldMapUI Build(WorldMap map, SceneObject view)
    {
        WorldMapUI ui = map.main.AddComponent<WorldMapUI>();
        ui.map = map;
        ui.menuContainer = new SceneObject("buttons", view);
        AddSideButton(ui.menuContainer, 0, "map", "지역", map.OnClick_WorldMapScroll).MarkWhile(map.HasMarkElsewhere);
        ui.countryMenu = new SceneObject("country", ui.menuContainer);
        AddSideButton(ui.countryMenu, 1, "chest", "창고", ui.OnClick_OpenStorage);
        AddSideButton(ui.countryMenu, 2, "guild", "길드", ui.OnClick_GuildList)
            .MarkWhile(() => DataManager.Instance.userData.userGuildData.CanStartResearch);
        AddSideButton(ui.countryMenu, 3, "hammer", "대장간", ui.OnClick_Forge);
        AddSideButton(ui.countryMenu, 4, "flask", "연금술", ui.OnClick_OpenAlchemistShop);
        AddSideButton(ui.countryMenu, 5, "shop", "시장", ui.OnClick_OpenSpecialMarket);

        WorldMapIsland.Instance.Object.SetParent(ui.menuContainer, keepPosition: false);
        ui.forestMenu = new SceneObject("forest", ui.menuContainer);
        // Left and right of these, the path begins and the first dungeon stands.
        Kit.SquareButton(ui.forestMenu, new Rect(172f, BottomButtonsY, BottomHeight, BottomHeight), "hero", ui.OnClick_MyArmy, "button secondary");
        ui.getGoldFrame = AddBottomButton(ui.forestMenu, 238f, "gold", "모두 받기", ui.OnClick_GainAllGold);
        ui.getGoldFrame.Button.IsClickableWhenDisabled = true;
        ui.chageOtherUserListButton = Kit.PriceButton(ui.forestMenu, new Rect(412f, BottomButtonsY, BottomWidth, BottomHeight),
            "유저 변경", eAssetType.Jewel, WorldMap.OtherUserListPrice, ui.OnClick_ChangeStageOtherUser).Button;
        ui.BuildTimeToChange();

        ui.mineMenu = new SceneObject("mines", ui.menuContainer);
        WorldMapIceKingdom.Instance.SetGetMinesButton(AddBottomButton(ui.mineMenu, 238f, "pickaxe", "모두 받기", WorldMapIceKingdom.Instance.OnClick_GetMines));

        ui.content = Kit.NineSlice(view, new Rect(0f, 568f, Canvas.Width, 608f), "content frame").Object;
        ui.content.AddComponent<Button>();    // the map behind it isn't touched
        ui.content.SetActive(false);
        return ui;
    }

    static KitButton AddSideButton(SceneObject menu, int row, string icon, string caption, Action clicked) =>
        Kit.IconButton(menu, new Rect(SideX, SideY + row * SidePitch, SideWidth, SideHeight), icon, caption, clicked);

    static KitButton AddBottomButton(SceneObject menu, float x, string icon, string caption, Action clicked)
    {
        const float iconSize = 34f, textX = 52f;
        KitButton button = KitButton.Build(menu, new Rect(x, BottomButtonsY, BottomWidth, BottomHeight), "button secondary", clicked);
        button.Icon = Kit.Icon(button.Content, new Rect(12f, (BottomHeight - iconSize) / 2f, iconSize, iconSize), icon);
        button.Caption = Kit.TranslatedLabel(button.Content, new Rect(textX, 0f, BottomWidth - textX - 12f, BottomHeight - 2f),
            caption, Theme.Button with { Size = 20f }, TextAlign.Centre);
        return button;
    }

    /// <summary>What is left of the day, in the price's strip: after it the change costs nothing.</summary>
    void BuildTimeToChange()
    {
        const float stripTop = 24f, margin = 12f, timeWidth = 40f, barHeight = 4f;
        SceneObject face = chageOtherUserListButton.Content;
        changeOtherUserListRemainTime = Kit.Label(face, new Rect(margin, stripTop, timeWidth, 24f), "", Theme.Small);
        changeOtherUserListProgress = Kit.ProgressBar(face, new Rect(margin, BottomHeight - 10f, BottomWidth - 2f * margin, barHeight));
    }
}
