namespace Vellicor.Game;

/// <summary>A window with options. New values are only stored when the player clicks the button "apply".</summary>
public abstract class OptionPage : Component, iShow
{
    OptionItem[] option = [];

    /// <param name="addMore">Adds further controls above the options.</param>
    protected static SceneObject Build<T>(string title, OptionRow[] rows, Action<T, Body>? addMore = null) where T : OptionPage, new() =>
        Build<T>(title, (page, body) =>
        {
            addMore?.Invoke(page, body);
            return OptionItem.Build(body, rows);
        });

    protected static SceneObject Build<T>(string title, Func<T, Body, OptionItem[]> addOptions) where T : OptionPage, new() =>
        Kit.Window<T>(title, (page, body) =>
        {
            page.option = addOptions(page, body);
            body.Button("취소", MessageBoxManager.Instance.OnClick_Cancel);
            body.MainButton("적용", page.OnClick_Apply);
        }, WindowSize.Medium);

    public void Show()
    {
        foreach (OptionItem item in option)
            item.ShowStoredValue();
    }

    public virtual void OnClick_Apply()
    {
        Apply();
        MessageBoxManager.Instance.OnClick_Confirm();
    }

    protected void Apply()
    {
        foreach (OptionItem item in option)
            item.Apply();
        OnApplied();
    }

    /// <summary>Called when the options have been stored, so that they take effect in the running game.</summary>
    protected virtual void OnApplied() { }
}
