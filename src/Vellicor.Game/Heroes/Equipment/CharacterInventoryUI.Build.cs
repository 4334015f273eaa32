/*
 * Builds the equipment window in two steps. Build makes only the root object with its component;
 * BuildWindow adds the panel and its controls when Show first finds window null. Show and
 * UpdateButtons later fill and switch these controls, and touches go to the OnClick methods. Until
 * BuildWindow has run the fields are null, so code that uses them must know that the window has
 * been shown.
 */
namespace Vellicor.Game;

public sealed partial class CharacterInventoryUI
{
    const float Top = 68f, Width = 712f, Height = 496f;

    readonly KitButton[] slotFrame = new KitButton[Slots];
    SceneObject window = null!, itemLevelContainer = null!;    // bound when the screen is first shown
    Label title = null!;
    CharacterInventoryList characterInventoryList = null!;
    KitButton prev = null!, next = null!, autoEquip = null!, unequip = null!, deleteButton = null!, currentReinforceLevel = null!, totalReinforceLevel = null!;

    public CharacterInfoItem characterInfoItem { get; private set; } = null!;

    /// <summary>Over the HUD, below the asset bar.</summary>
    static SceneObject Build()
    {
        var root = new SceneObject(nameof(CharacterInventoryUI), CanvasLayer.Get(eCanvasLayer.Main)) { DrawOrder = -1 };
        root.AddComponent<CharacterInventoryUI>();
        return root;
    }

    /// <summary>
    /// Must run only once, which Show ensures by checking window: a second run would add another
    /// panel with all its controls.
    /// </summary>
    void BuildWindow()
    {
        // The hero panel ends at 12 + 536 = 548, and the button column starts 10 units further on.
        // It ends at 558 + 142 = 700, which leaves a margin of 12 as on the left.
        const float left = 12f, right = 558f, buttonWidth = 142f;
        Panel panel = Kit.Panel(Object, "equipment", new Rect(4f, Top, Width, Height));
        window = panel.Object;
        panel.BlocksTouches = true;    // the bag lies above it and stays open
        Kit.PageBackground(window, panel.Box);
        title = Kit.TranslatedLabel(window, new Rect(190f, 8f, 330f, 52f), "캐릭터 정보", Theme.RegionTitle, TextAlign.Centre);
        // Lies in the title's place, so Show makes only one of the two active. It has to exist
        // before AddLevel, which uses it as the parent.
        itemLevelContainer = new SceneObject("levels", window);
        currentReinforceLevel = AddLevel(190f, "hero", OnClick_CurrentReinforceLevel);
        totalReinforceLevel = AddLevel(362f, "team", OnClick_TotalReinforceLevel);
        for (int i = 0; i < Slots; i++)
        {
            // Each callback needs its own copy: the loop variable is shared by all of them and
            // would be 2 by the time of a touch.
            int slot = i;
            slotFrame[i] = Kit.Button(window, new Rect(left + i * 64f, 8f, 56f, 52f), "", () => OnClick_Slot(slot));
            slotFrame[i].Caption!.Text = $"{i + 1}";
        }
        Kit.SquareButton(window, new Rect(Width - 64f, 8f, 52f, 52f), "close", OnClick_Hide, "button close");
        characterInfoItem = CharacterInfoItem.Build(window, left, 70f);
        prev = Kit.SquareButton(window, new Rect(right, 70f, 67f, 60f), "left", () => OnClick_Turn(-1), "button secondary");
        next = Kit.SquareButton(window, new Rect(right + 75f, 70f, 67f, 60f), "right", () => OnClick_Turn(1), "button secondary");
        prev.AllowsRapidTouches = next.AllowsRapidTouches = true;
        autoEquip = Kit.MainButton(window, new Rect(right, 142f, buttonWidth, 84f), "자동 장착", OnClick_AutoEquip);
        autoEquip.MarkWhile(() => selectedHero is not null && Advisor.Instance.ShouldEquipBetterGear(selectedHero));
        autoEquip.Caption!.Style = autoEquip.Caption.Style with { Size = 22f };
        unequip = Kit.Button(window, new Rect(right, 238f, buttonWidth, 72f), "장착 해제", OnClick_AllUnEquip);
        deleteButton = Kit.DangerButton(window, new Rect(right, 322f, buttonWidth, 72f), "삭제", OnClick_Delete);
        // These two react even while disabled, because their handlers then show a message that
        // says why nothing happens.
        autoEquip.Button.IsClickableWhenDisabled = deleteButton.Button.IsClickableWhenDisabled = true;
        characterInventoryList = CharacterInventoryList.Build(window, new Rect(left, 402f, Width - 2f * left, CharacterInventoryItem.Size + 8f));
        window.SetActive(false);
    }

    /// <summary>
    /// The caption starts empty; UpdateButtons writes the level into it.
    /// </summary>
    KitButton AddLevel(float x, string icon, Action clicked)
    {
        KitButton button = KitButton.Build(itemLevelContainer, new Rect(x, 8f, 164f, 52f), "button secondary", clicked);
        button.Icon = Kit.Icon(button.Content, new Rect(10f, 10f, 32f, 32f), icon);
        button.Caption = Kit.Label(button.Content, new Rect(48f, 0f, 108f, 50f), "", Theme.Button with { Size = 20f }, TextAlign.Centre);
        return button;
    }
}
