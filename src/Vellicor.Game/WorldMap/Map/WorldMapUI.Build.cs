namespace Vellicor.Game;

public sealed partial class WorldMapUI
{
    const float SideX = 18f, SideY = 646f, SideSize = 64f, SidePitch = 72f, BottomY = 1106f, BottomHeight = 58f;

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
        AddBottomButton(ui.forestMenu, new Rect(18f, BottomY, 150f, BottomHeight), "hero", "내 위치", ui.OnClick_MyArmy);
        AddBottomButton(ui.forestMenu, new Rect(176f, BottomY, 190f, BottomHeight), "gold", "모두 받기", null);
        AddBottomButton(ui.forestMenu, new Rect(374f, BottomY, 150f, BottomHeight), "team", "유저 변경", null);

        ui.content = Kit.Plate(view, new Rect(0f, 568f, Canvas.Width, 612f), "content frame").Object;
        ui.content.Add<Button>();    // the map behind it isn't touched
        ui.content.SetActive(false);
        return ui;
    }

    static void AddSideButton(SceneObject menu, int row, string icon, string caption, Action clicked)
    {
        KitButton button = Kit.IconButton(menu, new Rect(SideX, SideY + row * SidePitch, SideSize, SideSize), icon, caption, clicked);
        // "Schmiede" needs the whole width.
        (button.Caption!.Object.X, button.Caption.Width, button.Caption.Style) = (1f, SideSize - 2f, Look.IconCaption with { Size = 16f });
    }

    /// <param name="clicked">Null for what doesn't exist yet: the button says so.</param>
    static void AddBottomButton(SceneObject menu, Rect box, string icon, string caption, Action? clicked)
    {
        const float iconSize = 34f, left = 14f;
        KitButton button = KitButton.Build(menu, box, "button secondary", clicked ?? SayNotYet);
        button.Icon = Kit.Icon(button.Face, new Rect(left, (box.Height - iconSize) / 2f, iconSize, iconSize), icon);
        float x = left + iconSize + 6f;
        button.Caption = Kit.Text(button.Face, new Rect(x, 0f, box.Width - x - 10f, box.Height - 2f), caption, Look.Button with { Size = 20f }, TextAlign.Centre);
        button.Button.ExplainsItself = true;
        button.IsEnabled = clicked is not null;
    }

    static void SayNotYet()
    {
        SoundManager.PlayButtonClick();
        Toast.Instance.ShowNotYet();
    }
}
