namespace Vellicor.Game;

public sealed partial class WorldMapUI
{
    const float SideX = 16f, SideY = 646f, SideWidth = 80f, SideHeight = 64f, SidePitch = 72f, BottomY = 1106f, BottomHeight = 58f;

    internal static WorldMapUI Build(WorldMap map, SceneObject view)
    {
        WorldMapUI ui = map.main.Add<WorldMapUI>();
        ui.map = map;
        ui.menuContainer = new SceneObject("buttons", view);
        AddSideButton(ui.menuContainer, 0, "map", "지역", map.OnClick_WorldMapScroll);
        ui.countryMenu = new SceneObject("country", ui.menuContainer);
        AddSideButton(ui.countryMenu, 1, "chest", "창고", ui.OnClick_OpenStorage);
        AddSideButton(ui.countryMenu, 2, "guild", "길드", ui.OnClick_GuildList);
        AddSideButton(ui.countryMenu, 3, "hammer", "대장간", ui.OnClick_Forge);
        AddSideButton(ui.countryMenu, 4, "rebirth", "연금술", ui.OnClick_OpenAlchemistShop);
        AddSideButton(ui.countryMenu, 5, "shop", "시장", ui.OnClick_OpenSpecialMarket);

        ui.forestMenu = new SceneObject("forest", ui.menuContainer);
        // Left and right of these, the path begins and the first dungeon stands.
        Kit.SquareButton(ui.forestMenu, new Rect(172f, BottomY, BottomHeight, BottomHeight), "hero", ui.OnClick_MyArmy, "button secondary");
        AddWaiting(ui.forestMenu, new Rect(238f, BottomY, 166f, BottomHeight), "gold", "모두 받기");
        AddWaiting(ui.forestMenu, new Rect(412f, BottomY, 166f, BottomHeight), "team", "유저 변경");

        ui.content = Kit.Plate(view, new Rect(0f, 568f, Canvas.Width, 608f), "content frame").Object;
        ui.content.Add<Button>();    // the map behind it isn't touched
        ui.content.SetActive(false);
        return ui;
    }

    static void AddSideButton(SceneObject menu, int row, string icon, string caption, Action clicked) =>
        Kit.IconButton(menu, new Rect(SideX, SideY + row * SidePitch, SideWidth, SideHeight), icon, caption, clicked);

    /// <summary>Concerns the other players on the path, who aren't there yet: the button says so.</summary>
    static void AddWaiting(SceneObject menu, Rect box, string icon, string caption)
    {
        const float iconSize = 34f, textX = 52f;
        KitButton button = KitButton.Build(menu, box, "button secondary", () =>
        {
            SoundManager.PlayButtonClick();
            Toast.Instance.ShowNotYet();
        });
        button.Icon = Kit.Icon(button.Face, new Rect(12f, (box.Height - iconSize) / 2f, iconSize, iconSize), icon);
        button.Caption = Kit.Text(button.Face, new Rect(textX, 0f, box.Width - textX - 12f, box.Height - 2f), caption, Look.Button with { Size = 20f }, TextAlign.Centre);
        (button.Button.ExplainsItself, button.IsEnabled) = (true, false);
    }
}
