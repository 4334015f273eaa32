using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// Says that the battle is paused because of an open window or the equipment page. These cover most of the battle, so nobody would see that the figures stand
/// still. The sign's place is free in all of them.
/// </summary>
sealed class PauseSign : Component
{
    const ePauseReason Reasons = ePauseReason.Window | ePauseReason.Equipment | ePauseReason.Enchanting | ePauseReason.UnrequestedWindow;

    const float IconSize = 24f;

    static readonly Rect box = new(536f, 79f, 114f, 42f);

    /// <summary>
    /// The sign's upper left corner while the open menu lies at its usual place. There it covers the pause button, which can't be touched behind a window.
    /// </summary>
    static readonly Vector2 positionBesideMenu = new(8f, 79f);

    SceneObject plate = null!;    // assigned by Build

    public static void Build()
    {
        const float iconLeft = 8f, textLeft = iconLeft + IconSize + 2f, textMargin = 8f;

        var root = new SceneObject("pause", CanvasLayer.Get(eCanvasLayer.Hints));
        PauseSign sign = root.AddComponent<PauseSign>();
        sign.plate = Kit.Container(root, "plate", box);
        Kit.NineSlice(sign.plate, new Rect(0f, 0f, box.Width, box.Height), "name plate");
        Kit.Icon(sign.plate, new Rect(iconLeft, (box.Height - IconSize) / 2f, IconSize, IconSize), "pause");
        var textBox = new Rect(textLeft, 0f, box.Width - textLeft - textMargin, box.Height - 2f);
        Kit.TranslatedLabel(sign.plate, textBox, "전투 정지", Theme.TabCaption with { Size = 17f, Color = Theme.Gold }, TextAlign.Centre);
        sign.plate.SetActive(false);
    }

    protected override void OnFrame()
    {
        GameManager game = GameManager.Instance;
        bool isPlaceFree = game.Kind.Has(eBattleTrait.UsualScreen);    // In a raid, the boss's health bar is there.
        bool isPaused = GameManager.HasGameBegun && isPlaceFree && game.IsPausedFor(Reasons);
        if (plate.ActiveSelf != isPaused)
            plate.SetActive(isPaused);
        if (isPaused)
            plate.LocalPosition = new Vector3(IsMenuVisible ? positionBesideMenu : new Vector2(box.X, box.Y), 0f);
    }

    /// <summary>Whether the buttons of the menu are shown. The equipment page covers them.</summary>
    static bool IsMenuVisible => UIManager.Instance.IsMenuShown && !GameManager.Instance.IsPausedFor(ePauseReason.Equipment);
}
