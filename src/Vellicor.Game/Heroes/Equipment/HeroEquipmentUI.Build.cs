namespace Vellicor.Game;

public sealed partial class HeroEquipmentUI
{
    const float Width = 712f, Height = 496f;

    /// <summary>The upper edge and the height of the buttons in the window's header.</summary>
    const float HeaderTop = 8f, HeaderHeight = 52f;

    SceneObject window = null!;    // assigned by BuildWindow when the window is opened for the first time
    Label titleLabel = null!;
    EquipmentHeroList heroList = null!;

    /// <summary>The buttons that switch between the hero's two sets of equipment.</summary>
    readonly KitButton[] equipmentSetButtons = new KitButton[EquipmentSetCount];

    KitButton previousHeroButton = null!, nextHeroButton = null!;
    KitButton autoEquipButton = null!, unequipButton = null!, deleteButton = null!;

    /// <summary>Contains the two buttons that show sums of reinforce levels. On the main servers 11 to 20, these buttons replace the screen's title.</summary>
    SceneObject levelButtonContainer = null!;

    /// <summary>Shows the sum of the reinforce levels of all items of quality S that the shown hero wears.</summary>
    KitButton heroLevelButton = null!;

    /// <summary>Shows the sum of the reinforce levels of all items of quality S that the party wears.</summary>
    KitButton teamLevelButton = null!;

    public HeroGearPanel gearPanel { get; private set; } = null!;

    /// <summary>Builds the object that will contain the window. The window itself is built when it is opened for the first time.</summary>
    static SceneObject Build()
    {
        var root = new SceneObject(nameof(HeroEquipmentUI), CanvasLayer.Get(eCanvasLayer.Main)) { DrawOrder = -1 };
        root.AddComponent<HeroEquipmentUI>();
        return root;
    }

    void BuildWindow()
    {
        const float left = 12f;

        Panel panel = Kit.Panel(Object, "equipment", new Rect(4f, 68f, Width, Height));
        window = panel.Object;
        panel.BlocksTouches = true;    // The bag is drawn above the window and still gets its touches.
        Kit.PageBackground(window, panel.Box);
        BuildHeader(left);
        gearPanel = HeroGearPanel.Build(window, left, 70f);
        BuildButtons();
        var listBox = new Rect(left, 402f, Width - 2f * left, EquipmentHeroPortrait.Size + 8f);
        heroList = EquipmentHeroList.Build(window, listBox);
        window.SetActive(false);
    }

    /// <summary>Builds the row at the top: the sets of equipment, the title or the reinforce levels, and the button that closes the window.</summary>
    void BuildHeader(float left)
    {
        const float titleLeft = 190f, titleWidth = 330f, heroLevelLeft = titleLeft, teamLevelLeft = 362f, closeLeft = Width - 64f;

        BuildSetButtons(left);
        var titleBox = new Rect(titleLeft, HeaderTop, titleWidth, HeaderHeight);
        titleLabel = Kit.TranslatedLabel(window, titleBox, "캐릭터 정보", Theme.RegionTitle, TextAlign.Centre);
        levelButtonContainer = new SceneObject("levels", window);
        heroLevelButton = AddLevelButton(heroLevelLeft, "hero", OnClick_ExplainHeroLevel);
        teamLevelButton = AddLevelButton(teamLevelLeft, "team", OnClick_ExplainTeamLevel);
        Kit.SquareButton(window, new Rect(closeLeft, HeaderTop, HeaderHeight, HeaderHeight), "close", OnClick_Hide, "button close");
    }

    /// <summary>Builds the buttons that switch between the hero's sets of equipment.</summary>
    void BuildSetButtons(float left)
    {
        const float width = 56f, pitch = 64f;

        for (int i = 0; i < EquipmentSetCount; i++)
        {
            int setIndex = i;
            var box = new Rect(left + i * pitch, HeaderTop, width, HeaderHeight);
            KitButton setButton = Kit.Button(window, box, "", () => OnClick_EquipmentSet(setIndex));
            setButton.Caption!.Text = $"{i + 1}";
            equipmentSetButtons[i] = setButton;
        }
    }

    /// <summary>Builds the column of buttons on the right.</summary>
    void BuildButtons()
    {
        const float left = 558f, width = 142f, arrowWidth = 67f;
        var previousBox = new Rect(left, 70f, arrowWidth, 60f);
        Rect nextBox = previousBox with { X = left + width - arrowWidth };
        var autoEquipBox = new Rect(left, 142f, width, 84f);
        var unequipBox = new Rect(left, 238f, width, 72f);
        var deleteBox = new Rect(left, 322f, width, 72f);

        previousHeroButton = Kit.SquareButton(window, previousBox, "left", () => OnClick_ShowNeighbour(Previous), "button secondary");
        nextHeroButton = Kit.SquareButton(window, nextBox, "right", () => OnClick_ShowNeighbour(Next), "button secondary");
        previousHeroButton.AcceptsRapidClicks = true;
        nextHeroButton.AcceptsRapidClicks = true;

        autoEquipButton = Kit.MainButton(window, autoEquipBox, "자동 장착", OnClick_AutoEquip);
        autoEquipButton.MarkWhile(() => selectedHero is not null && Advisor.Instance.ShouldEquipBetterGear(selectedHero));
        autoEquipButton.Caption!.Style = autoEquipButton.Caption.Style with { Size = 22f };
        autoEquipButton.IsClickableWhenDisabled = true;

        unequipButton = Kit.Button(window, unequipBox, "장착 해제", OnClick_UnequipAll);
        deleteButton = Kit.DangerButton(window, deleteBox, "삭제", OnClick_Delete);
        deleteButton.IsClickableWhenDisabled = true;
    }

    /// <summary>Adds a button that shows a sum of reinforce levels. A click on the button explains the sum.</summary>
    KitButton AddLevelButton(float x, string icon, Action onClicked)
    {
        var buttonBox = new Rect(x, HeaderTop, 164f, HeaderHeight);
        var iconBox = new Rect(10f, 10f, 32f, 32f);
        var levelBox = new Rect(48f, 0f, 108f, 50f);
        KitButton button = KitButton.Build(levelButtonContainer, buttonBox, "button secondary", onClicked);
        button.Icon = Kit.Icon(button.Face, iconBox, icon);
        button.Caption = Kit.Label(button.Face, levelBox, "", Theme.Button with { Size = 20f }, TextAlign.Centre);
        return button;
    }
}
