namespace Vellicor.Game;

/// <summary>A button with a country's flag and code, in the window that chooses the channel for the free slot of the chat.</summary>
public sealed class FlagButton : Component
{
    public const float Width = 92f, Height = 84f;

    public static readonly Atlas Flags = new("Flag");

    KitButton frame = null!;    // assigned by Build
    string lang = "";

    /// <param name="clicked">Called with the country's code.</param>
    public static FlagButton Build(SceneObject parent, string lang, Action<string> clicked)
    {
        const float flagX = 16f, captionX = 8f;
        var flagBox = new Rect(flagX, 8f, Width - 2f * flagX, 42f);
        var captionBox = new Rect(captionX, 50f, Width - 2f * captionX, 28f);

        KitButton frame = KitButton.Build(parent, new Rect(0f, 0f, Width, Height), "button secondary", () => clicked(lang));
        frame.Object.GetRequiredComponent<Panel>().CanBeCulled = true;
        FlagButton button = frame.Object.AddComponent<FlagButton>();
        button.frame = frame;
        button.lang = lang;
        frame.Icon = Kit.Icon(frame.Face, flagBox, Flags, GetFlag(lang));
        frame.Caption = Kit.Label(frame.Face, captionBox, lang, Theme.IconCaption, TextAlign.Centre);
        return button;
    }

    public string GetLang() => lang;
    public void SetSelect(bool select) => frame.IsChosen = select;

    /// <summary>
    /// The name of the flag for a channel. English has the flag of the United States. Players in Taiwan and Hong Kong see their own flag for Chinese.
    /// </summary>
    public static string GetFlag(string lang)
    {
        string country = DataManager.Instance.userData.userSaveData.location.ToLowerInvariant();
        return lang switch
        {
            "EN" => "us",
            "CN" when country is "tw" or "hk" => country,
            _ => lang.ToLowerInvariant(),
        };
    }
}
