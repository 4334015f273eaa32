namespace Vellicor.Game;

/// <summary>The "OK" button at the lower edge of a small window, with an optional "+" button that opens a shop.</summary>
public sealed class PlusFooter : Component
{
    const float Height = 72f;
    const float Gap = 12f;

    // Build creates the component and sets this field and the following ones. They are never null afterwards.
    KitButton plusButton = null!;

    /// <summary>The narrower "OK" button beside the "+" button.</summary>
    KitButton narrowOKButton = null!;

    /// <summary>The "OK" button over the whole width.</summary>
    KitButton wideOKButton = null!;

    public bool HasPlus
    {
        set
        {
            plusButton.Object.SetActive(value);
            narrowOKButton.Object.SetActive(value);
            wideOKButton.Object.SetActive(!value);
        }
    }

    public static PlusFooter Build(Body body, Action onPlusClicked)
    {
        Rect box = body.ReserveBox(Height);
        Panel panel = Kit.Panel(body.Object, "footer", box);
        PlusFooter footer = panel.Object.AddComponent<PlusFooter>();
        Action confirm = WindowManager.Instance.OnClick_Confirm;
        footer.plusButton = Kit.SquareButton(panel.Object, new Rect(0f, 0f, Height, Height), "plus", onPlusClicked, "button price");
        footer.narrowOKButton = Kit.MainButton(panel.Object, new Rect(Height + Gap, 0f, box.Width - Height - Gap, Height), "확인", confirm);
        footer.wideOKButton = Kit.MainButton(panel.Object, new Rect(0f, 0f, box.Width, Height), "확인", confirm);
        return footer;
    }
}
