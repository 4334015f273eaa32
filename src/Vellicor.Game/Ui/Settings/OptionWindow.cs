namespace Vellicor.Game;

/// <summary>A window with options. New values are only stored when the player clicks the button "apply".</summary>
public abstract class OptionWindow : Component, iShow
{
    OptionRow[] optionRows = [];

    /// <param name="addMore">Adds further controls above the options.</param>
    protected static SceneObject Build<T>(string title, OptionDefinition[] definitions, Action<T, Body>? addMore = null) where T : OptionWindow, new() =>
        Build<T>(title, (window, body) =>
        {
            addMore?.Invoke(window, body);
            return OptionRow.Build(body, definitions);
        });

    protected static SceneObject Build<T>(string title, Func<T, Body, OptionRow[]> addOptions) where T : OptionWindow, new() =>
        Kit.Window<T>(title, (window, body) =>
        {
            window.optionRows = addOptions(window, body);
            body.Button("취소", WindowManager.Instance.OnClick_Cancel);
            body.MainButton("적용", window.OnClick_Apply);
        }, WindowSize.Medium);

    public void Show()
    {
        foreach (OptionRow optionRow in optionRows)
            optionRow.ShowStoredValue();
    }

    public virtual void OnClick_Apply()
    {
        Apply();
        WindowManager.Instance.OnClick_Confirm();
    }

    protected void Apply()
    {
        foreach (OptionRow optionRow in optionRows)
            optionRow.Apply();
        OnApplied();
    }

    /// <summary>Called when the options have been stored, so that they take effect in the running game.</summary>
    protected virtual void OnApplied() { }
}
