namespace Vellicor.Game;

/// <summary>The window that shows the tips page by page: those about the game, or those about the resource islands.</summary>
public sealed class TipDetailInfo : Component, iShow<int, eTipType>
{
    // Build creates the component and sets the fields up to the next empty line. They are never null afterwards.
    Label tipLabel = null!;
    Pager pager = null!;

    int currentIndex;
    eTipType tipType;

    [Window(eWindowType.TipDetailInfo)]
    public static SceneObject Build() => Kit.Window<TipDetailInfo>("도움말", (window, body) =>
    {
        window.tipLabel = Kit.Label(body.Object, body.ReserveBox(360f), "", Theme.Body, TextAlign.Centre, TextFit.Wrap);
        window.pager = Kit.Pager(body.Object, body.ReserveBox(Pager.Height), pageCount => window.ShowTip(window.currentIndex + pageCount));
        body.MainButton("확인", WindowManager.Instance.OnClick_Confirm);
    }, WindowSize.Medium);

    public void Show(int index, eTipType tipType)
    {
        this.tipType = tipType;
        ShowTip(index);
    }

    void ShowTip(int index)
    {
        currentIndex = index;
        tipLabel.Text = TipTexts.GetText(tipType, index);
        tipLabel.Align = MessageText.HasList(tipLabel.Text) ? TextAlign.Left : TextAlign.Centre;
        pager.Show(index + 1, TipTexts.GetCount(tipType));
    }
}
