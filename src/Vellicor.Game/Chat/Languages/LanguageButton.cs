namespace Vellicor.Game;

/// <summary>
/// A button in the chat's bar that opens the channel of a language. The last button is a free slot, for which the player chooses the channel of any country.
/// </summary>
public sealed class LanguageButton : Component, iWindowListener
{
    public const float Width = 112f;

    const float Height = 60f;

    KitButton button = null!;    // assigned by Build

    /// <summary>The plus sign on the last button of the bar. It is visible until the player has chosen a language for this button.</summary>
    SceneObject plusSign = null!;

    /// <summary>
    /// The language whose chat channel the button opens. Empty for the last button of the bar, until the player has chosen a language for it.
    /// </summary>
    string language = "";

    /// <summary>For the last button of the bar, the setting that stores which language the player has chosen for it. Empty for the other buttons.</summary>
    string settingKey = "";

    /// <param name="settingKey">
    /// For the last button of the bar, the setting that stores which language the player has chosen for it. Empty for the other buttons.
    /// </param>
    public static LanguageButton Build(SceneObject parent, string language, string settingKey = "")
    {
        var flagBox = new Rect(8f, 11f, 48f, 36f);
        var captionBox = new Rect(60f, 0f, 40f, Height - 2f);
        var plusBox = new Rect(38f, 12f, 36f, 36f);
        KitButton button = KitButton.Build(parent, new Rect(0f, 0f, Width, Height), "button secondary", onClicked: null);
        LanguageButton languageButton = button.Object.AddComponent<LanguageButton>();
        languageButton.button = button;
        languageButton.settingKey = settingKey;
        button.Clicked = languageButton.OnClick_Language;
        button.Icon = Kit.Icon(button.Face, flagBox, FlagButton.Flags, "");
        button.Caption = Kit.Label(button.Face, captionBox, "", Theme.Button with { Size = 20f }, TextAlign.Centre);
        languageButton.plusSign = Kit.Icon(button.Face, plusBox, "plus").Object;
        languageButton.SetLanguage(language);
        return languageButton;
    }

    public string GetLanguage() => language;
    public bool IsActive() => button.IsChosen;
    public void SetActiveLanguage(bool active) => button.IsChosen = active && language.Length > 0;

    /// <summary>
    /// Opens the channel of the button's language. The last button of the bar instead lets the player choose its language, if it has none yet or if its channel
    /// is already open.
    /// </summary>
    public void OnClick_Language()
    {
        SoundManager.PlayButtonClick();
        if (language.Length > 0 && !IsActive())
            ChatManager.Instance.ChangeLanguage(language);
        else if (settingKey.Length > 0)
            WindowManager.Instance.Show(this, eWindowType.SelectLanguage, settingKey);
    }

    /// <summary>Called when the player has chosen a language for the last button of the bar. Opens the chat channel of this language.</summary>
    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
    {
        if (windowType != eWindowType.SelectLanguage || result != eWindowResult.Confirm)
            return;
        SetLanguage(World.Settings.GetText(settingKey));
        ChatManager.Instance.ChangeLanguage(language);
    }

    void SetLanguage(string language)
    {
        this.language = language;
        button.Icon!.SpriteName = FlagButton.GetFlagOfChannel(language);
        button.Caption!.Text = language;
        plusSign.SetActive(language.Length == 0);
    }
}
