namespace Vellicor.Game;

/// <summary>
/// A button in the chat's bar that opens the channel of a language. The last button is a free slot, for which the player chooses the channel of any country.
/// </summary>
public sealed class LanguageButton : Component, iWindowListener
{
    public const float Width = 112f;

    const float Height = 60f;

    KitButton frame = null!;    // assigned by Build

    /// <summary>The plus sign on the last button of the bar. It is visible until the player has chosen a language for this button.</summary>
    SceneObject plusObject = null!;

    /// <summary>The language whose channel the button opens. Empty for the last button of the bar, until the player has chosen a language for it.</summary>
    string language = "";

    /// <summary>For the last button of the bar, the setting that stores which language the player has chosen for it. Empty for the other buttons.</summary>
    string key = "";

    /// <param name="settingKey">
    /// For the last button of the bar, the setting that stores which language the player has chosen for it. Empty for the other buttons.
    /// </param>
    public static LanguageButton Build(SceneObject parent, string lang, string settingKey = "")
    {
        var flagBox = new Rect(8f, 11f, 48f, 36f);
        var captionBox = new Rect(60f, 0f, 40f, Height - 2f);
        var plusBox = new Rect(38f, 12f, 36f, 36f);
        KitButton frame = KitButton.Build(parent, new Rect(0f, 0f, Width, Height), "button secondary", clicked: null);
        LanguageButton button = frame.Object.AddComponent<LanguageButton>();
        button.frame = frame;
        button.key = settingKey;
        frame.Clicked = button.OnClick_ChangeLang;
        frame.Icon = Kit.Icon(frame.Face, flagBox, FlagButton.Flags, "");
        frame.Caption = Kit.Label(frame.Face, captionBox, "", Theme.Button with { Size = 20f }, TextAlign.Centre);
        button.plusObject = Kit.Icon(frame.Face, plusBox, "plus").Object;
        button.SetLanguage(lang);
        return button;
    }

    public string GetLanguage() => language;
    public bool IsActive() => frame.IsChosen;
    public void SetActiveLanguage(bool active) => frame.IsChosen = active && language.Length > 0;

    /// <summary>
    /// Opens the channel of the button's language. The last button of the bar instead lets the player choose its language, if it has none yet or if its channel
    /// is already open.
    /// </summary>
    public void OnClick_ChangeLang()
    {
        SoundManager.PlayButtonClick();
        if (language.Length > 0 && !IsActive())
            ChatManager.Instance.ChangeLanguage(language);
        else if (key.Length > 0)
            WindowManager.Instance.Show(this, eWindowType.SelectLanguage, key);
    }

    /// <summary>Called when the player has chosen a language for the last button of the bar. Opens the channel of this language.</summary>
    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
    {
        if (windowType != eWindowType.SelectLanguage || result != eWindowResult.Confirm)
            return;
        SetLanguage(World.Settings.GetText(key));
        ChatManager.Instance.ChangeLanguage(language);
    }

    void SetLanguage(string lang)
    {
        language = lang;
        frame.Icon!.SpriteName = FlagButton.GetFlag(lang);
        frame.Caption!.Text = lang;
        plusObject.SetActive(lang.Length == 0);
    }
}
