namespace Vellicor.Game;

public sealed partial class WorldMapUI
{
    /// <summary>Where the side menu ends, and the buttons at the foot begin.</summary>
    internal const float SideEnd = SideX + SideWidth, BottomY = 1106f;

    const float SideX = 16f, SideY = 646f, SideWidth = 80f, SideHeight = 64f, SidePitch = 72f, BottomHeight = 58f;

    internal static WorldMapUI Build(WorldMap map, SceneObject view)
    {
        WorldMapUI ui = map.main.Add<WorldMapUI>();
        ui.map = map;
        ui.menuContainer = new SceneObject("buttons", view);
        ui.regionsButton = AddSideButton(ui.menuContainer, 0, "map", "지역", map.OnClick_WorldMapScroll).Object;
        ui.countryMenu = new SceneObject("country", ui.menuContainer);
        AddSideButton(ui.countryMenu, 1, "chest", "창고", ui.OnClick_OpenStorage);
        AddSideButton(ui.countryMenu, 2, "guild", "길드", ui.OnClick_GuildList);
        AddSideButton(ui.countryMenu, 3, "hammer", "대장간", ui.OnClick_Forge);
        AddSideButton(ui.countryMenu, 4, "rebirth", "연금술", ui.OnClick_OpenAlchemistShop);
        AddSideButton(ui.countryMenu, 5, "shop", "시장", ui.OnClick_OpenSpecialMarket);

        WorldMapIsland.Instance.Object.SetParent(ui.menuContainer, keepPosition: false);
        ui.forestMenu = new SceneObject("forest", ui.menuContainer);
        // Left and right of these, the path begins and the first dungeon stands.
        Kit.SquareButton(ui.forestMenu, new Rect(172f, BottomY, BottomHeight, BottomHeight), "hero", ui.OnClick_MyArmy, "button secondary");
        ui.getGoldFrame = AddBottomButton(ui.forestMenu, 238f, "gold", "모두 받기", ui.OnClick_GainAllGold);
        ui.getGoldFrame.Button.ExplainsItself = true;
        ui.chageOtherUserListButton = AddBottomButton(ui.forestMenu, 412f, "team", "유저 변경", ui.OnClick_ChangeStageOtherUser);
        ui.BuildTimeToChange();

        ui.mineMenu = new SceneObject("mines", ui.menuContainer);
        WorldMapIceKingdom.Instance.Add(AddBottomButton(ui.mineMenu, 238f, "pickaxe", "모두 받기", WorldMapIceKingdom.Instance.OnClick_GetMines));

        ui.content = Kit.Plate(view, new Rect(0f, 568f, Canvas.Width, 608f), "content frame").Object;
        ui.content.Add<Button>();    // the map behind it isn't touched
        ui.content.SetActive(false);
        return ui;
    }

    static KitButton AddSideButton(SceneObject menu, int row, string icon, string caption, Action clicked) =>
        Kit.IconButton(menu, new Rect(SideX, SideY + row * SidePitch, SideWidth, SideHeight), icon, caption, clicked);

    static KitButton AddBottomButton(SceneObject menu, float x, string icon, string caption, Action clicked)
    {
        const float width = 166f, iconSize = 34f, textX = 52f;
        KitButton button = KitButton.Build(menu, new Rect(x, BottomY, width, BottomHeight), "button secondary", clicked);
        button.Icon = Kit.Icon(button.Face, new Rect(12f, (BottomHeight - iconSize) / 2f, iconSize, iconSize), icon);
        button.Caption = Kit.Text(button.Face, new Rect(textX, 0f, width - textX - 12f, BottomHeight - 2f),
            caption, Look.Button with { Size = 20f }, TextAlign.Centre);
        return button;
    }

    /// <summary>What is left of the day: below the icon as a time, below the caption as a bar.</summary>
    void BuildTimeToChange()
    {
        const float raised = 8f, timeHeight = 18f, barHeight = 6f, wider = 6f;
        KitButton button = chageOtherUserListButton;
        (Sprite icon, Label caption) = (button.Icon!, button.Caption!);
        icon.Object.Y -= raised;
        float bottom = BottomHeight - 7f;
        (caption.Object.Y, caption.Height) = (5f, bottom - barHeight - 7f);
        changeOtherUserListRemainTime = Kit.Raw(button.Face,
            new Rect(icon.Object.X - wider, bottom - timeHeight + 3f, icon.Width + 2f * wider, timeHeight), "", Look.Small, TextAlign.Centre);
        changeOtherUserListProgress = Kit.Progress(button.Face, new Rect(caption.Object.X, bottom - barHeight, caption.Width, barHeight));
    }
}
