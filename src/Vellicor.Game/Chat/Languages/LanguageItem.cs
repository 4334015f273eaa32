namespace Vellicor.Game;

/// <summary>
/// A button in the chat's bar that opens the channel of a language. The last button is a free slot, for which the player chooses the channel of any country.
/// </summary>
public sealed class LanguageItem : Component, iMessageBox
{
    public const float Width = 112f;

    const float Height = 60f;

    KitButton frame = null!;    // assigned by Build

    /// <summary>The plus sign of the free slot while it is empty.</summary>
    SceneObject plusObject = null!;

    /// <summary>The language, or an empty text for an empty slot.</summary>
    string lang = "";

    /// <summary>The setting that remembers the language of the free slot; empty for the other buttons.</summary>
    string key = "";

    /// <param name="settingKey">The setting that remembers the language of the free slot; empty for the other buttons.</param>
    public static LanguageItem Build(SceneObject parent, string lang, string settingKey = "")
    {
        var flagBox = new Rect(8f, 11f, 48f, 36f);
        var captionBox = new Rect(60f, 0f, 40f, Height - 2f);
        var plusBox = new Rect(38f, 12f, 36f, 36f);
        KitButton frame = KitButton.Build(parent, new Rect(0f, 0f, Width, Height), "button secondary", clicked: null);
        LanguageItem item = frame.Object.AddComponent<LanguageItem>();
        item.frame = frame;
        item.key = settingKey;
        frame.Clicked = item.OnClick_ChangeLang;
        frame.Icon = Kit.Icon(frame.Face, flagBox, FlagIconItem.Flags, "");
        frame.Caption = Kit.Label(frame.Face, captionBox, "", Theme.Button with { Size = 20f }, TextAlign.Centre);
        item.plusObject = Kit.Icon(frame.Face, plusBox, "plus").Object;
        item.SetLanguage(lang);
        return item;
    }

    public string GetLanguage() => lang;
    public bool IsActive() => frame.IsChosen;
    public void SetActiveLanguage(bool active) => frame.IsChosen = active && lang.Length > 0;

    /// <summary>Opens the channel. If the free slot is empty or its channel is already open, lets the player choose another country for it.</summary>
    public void OnClick_ChangeLang()
    {
        SoundManager.PlayButtonClick();
        if (lang.Length > 0 && !IsActive())
            ChatManager.Instance.ChangeLangeuage(lang);
        else if (key.Length > 0)
            MessageBoxManager.Instance.Show(this, eMessageBoxType.SelectLanguage, key);
    }

    /// <summary>Opens the channel that the player has chosen for the free slot.</summary>
    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        if (messageBoxType != eMessageBoxType.SelectLanguage || result != eMessageBoxResult.Confirm)
            return;
        SetLanguage(World.Settings.GetText(key));
        ChatManager.Instance.ChangeLangeuage(lang);
    }

    void SetLanguage(string lang)
    {
        this.lang = lang;
        frame.Icon!.SpriteName = FlagIconItem.GetFlag(lang);
        frame.Caption!.Text = lang;
        plusObject.SetActive(lang.Length == 0);
    }
}
