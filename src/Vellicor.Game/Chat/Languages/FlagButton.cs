namespace Vellicor.Game;

/// <summary>A button with a country's flag and code, in the window that chooses the channel for the free slot of the chat.</summary>
public sealed class FlagButton : Component
{
    public const float Width = 92f, Height = 84f;

    public static readonly Atlas Flags = new("Flag");

    KitButton button = null!;    // assigned by Build

    /// <summary>The country's code, which is the name of its chat channel.</summary>
    string channel = "";

    /// <param name="channel">The country's code in capital letters.</param>
    /// <param name="onClicked">Called with the country's code.</param>
    public static FlagButton Build(SceneObject parent, string channel, Action<string> onClicked)
    {
        const float flagX = 16f, captionX = 8f;
        var flagBox = new Rect(flagX, 8f, Width - 2f * flagX, 42f);
        var captionBox = new Rect(captionX, 50f, Width - 2f * captionX, 28f);

        KitButton button = KitButton.Build(parent, new Rect(0f, 0f, Width, Height), "button secondary", () => onClicked(channel));
        button.Object.GetRequiredComponent<Panel>().CanBeCulled = true;
        button.Icon = Kit.Icon(button.Face, flagBox, Flags, GetFlagOfChannel(channel));
        button.Caption = Kit.Label(button.Face, captionBox, channel, Theme.IconCaption, TextAlign.Centre);
        FlagButton flagButton = button.Object.AddComponent<FlagButton>();
        flagButton.button = button;
        flagButton.channel = channel;
        return flagButton;
    }

    public string GetChannel() => channel;
    public void SetChosen(bool isChosen) => button.IsChosen = isChosen;

    /// <summary>
    /// The name of the flag for a chat channel. English has the flag of the United States. Players in Taiwan and Hong Kong see their own flag for Chinese.
    /// </summary>
    public static string GetFlagOfChannel(string channel)
    {
        string country = DataManager.Instance.userData.userSaveData.location.ToLowerInvariant();
        return channel switch
        {
            "EN" => "us",
            "CN" when country is "tw" or "hk" => country,
            _ => channel.ToLowerInvariant(),
        };
    }
}
