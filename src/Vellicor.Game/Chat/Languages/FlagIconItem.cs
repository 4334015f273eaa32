/*
 * Build makes a button with a flag above a channel code and attaches this component to it, so that
 * the owner can later read the code and mark the button, while clicks go straight to the owner's
 * callback.
 */
namespace Vellicor.Game;

/// <summary>A country's channel in the choice.</summary>
public sealed class FlagIconItem : Component
{
    public const float Width = 92f, Height = 84f;

    public static readonly Atlas Flags = new("Flag");

    KitButton frame = null!;    // bound by Build
    string lang = "";

    public static FlagIconItem Build(SceneObject parent, string lang, Action<string> chosen)
    {
        KitButton frame = KitButton.Build(parent, new Rect(0f, 0f, Width, Height), "button secondary", () => chosen(lang));
        frame.Object.GetRequiredComponent<Panel>().CanBeCulled = true;
        FlagIconItem item = frame.Object.AddComponent<FlagIconItem>();
        (item.frame, item.lang) = (frame, lang);
        // Equal side margins centre the flag: 16 on the left and 92 - 32 = 60 wide leaves 16 on
        // the right.
        frame.Icon = Kit.Icon(frame.Content, new Rect(16f, 8f, Width - 32f, 42f), Flags, GetFlag(lang));
        frame.Caption = Kit.Label(frame.Content, new Rect(8f, 50f, Width - 16f, 28f), lang, Theme.IconCaption, TextAlign.Centre);
        return item;
    }

    public string GetLang() => lang;
    /// <summary>
    /// Changes this button alone, so the caller must unmark the previous choice.
    /// </summary>
    public void SetSelect(bool select) => frame.IsChosen = select;

    /// <summary>English has no country of its own; Chinese shows the flag of where the player is.</summary>
    public static string GetFlag(string lang)
    {
        string country = DataManager.Instance.userData.userSaveData.location.ToLowerInvariant();
        // Codes match in capitals only. "CN" gives "tw" for location "TW", but "cn" for "DE".
        return lang switch
        {
            "EN" => "us",
            "CN" when country is "tw" or "hk" => country,
            _ => lang.ToLowerInvariant(),
        };
    }
}
