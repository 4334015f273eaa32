namespace Vellicor.Game;

/// <summary>"OK" at the foot of a small window, with a "+" beside it when there is a way to get more.</summary>
public sealed class PlusFooter : Component
{
    const float Height = 72f, Gap = 12f;

    KitButton plus = null!, beside = null!, alone = null!;    // bound by Build

    public bool HasPlus
    {
        set
        {
            plus.Object.SetActive(value);
            beside.Object.SetActive(value);
            alone.Object.SetActive(!value);
        }
    }

    public static PlusFooter Build(Body body, Action clickedPlus)
    {
        Rect box = body.TakeHeight(Height);
        Panel panel = Kit.Panel(body.Object, "footer", box);
        PlusFooter footer = panel.Object.AddComponent<PlusFooter>();
        Action confirm = MessageBoxManager.Instance.OnClick_Confirm;
        footer.plus = Kit.SquareButton(panel.Object, new Rect(0f, 0f, Height, Height), "plus", clickedPlus, "button price");
        footer.beside = Kit.MainButton(panel.Object, new Rect(Height + Gap, 0f, box.Width - Height - Gap, Height), "확인", confirm);
        footer.alone = Kit.MainButton(panel.Object, new Rect(0f, 0f, box.Width, Height), "확인", confirm);
        return footer;
    }
}
