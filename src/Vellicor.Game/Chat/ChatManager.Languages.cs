namespace Vellicor.Game;

/// <summary>
/// The bar with the chat channels of several languages. It offers the languages that the player is most likely to speak, and a free slot into which the player
/// can put the channel of any country. Languages are named by the codes of countries, as <see cref="SelectLanguage"/> explains.
/// </summary>
public sealed partial class ChatManager
{
    const string English = "EN";

    /// <summary>
    /// The buttons of the bar, each of which opens the chat channel of a language. The player himself chooses the language of the last button, the free slot.
    /// </summary>
    readonly List<LanguageButton> languageButtons = [];

    /// <summary>The language whose messages were requested last.</summary>
    string requestedLanguage = "";

    /// <summary>The setting that remembers the chosen language.</summary>
    static string LanguageKey => $"{DataManager.GetMainServer()}CommunityLanguage";

    /// <summary>The setting that stores which language the player has chosen for the last button of the bar.</summary>
    static string OtherLanguageKey => $"{DataManager.GetMainServer()}OtherLang1";

    /// <summary>
    /// The language that the player has chosen last. Before the first choice, it is the language of the game, or English if the bar doesn't offer a channel for
    /// the game's language.
    /// </summary>
    public static string GetSavedLanguage()
    {
        string savedLanguage = World.Current.Settings.GetText(LanguageKey);
        if (savedLanguage.Length > 0)
            return savedLanguage;

        string gameLanguage = Language.Current.ChatCode;
        return GetLikelyChannels().Contains(gameLanguage) ? gameLanguage : English;
    }

    /// <summary>The language that is chosen in the bar, or the one that the player has chosen last if the bar doesn't offer it.</summary>
    public string GetChosenLanguage() => FindChosenButton()?.GetLanguage() ?? GetSavedLanguage();

    /// <summary>The button in the bar whose language is chosen. Null if the bar doesn't offer it.</summary>
    LanguageButton? FindChosenButton() => languageButtons.Find(button => button.IsActive());

    public bool IsInLanguageBar(string language) => languageButtons.Exists(button => button.GetLanguage() == language);

    /// <summary>Creates the buttons of the bar: one for each language that the player probably speaks, and one whose language he chooses himself.</summary>
    public void FillLanguageBar()
    {
        languageButtons.Clear();
        Util.DestroyChildren(languageGrid.Object);
        foreach (string language in GetLikelyChannels())
            languageButtons.Add(LanguageButton.Build(languageGrid.Object, language));

        languageButtons.Add(LanguageButton.Build(languageGrid.Object, GetLanguageForFreeSlot(), OtherLanguageKey));

        languageGrid.Reposition();
        HighlightLanguage(GetSavedLanguage());
    }

    /// <summary>
    /// The language that the player has chosen for the last button of the bar. Empty if he hasn't chosen one, or if another button offers the same language.
    /// </summary>
    string GetLanguageForFreeSlot()
    {
        string savedLanguage = World.Settings.GetText(OtherLanguageKey);
        if (!SelectLanguage.HasChannel(savedLanguage))
            return "";
        // The other buttons of the bar depend on the player's country. If it has changed since he chose this language, one of them may offer the same language
        // now.
        bool isOfferedByOtherButton = IsInLanguageBar(savedLanguage);
        return isOfferedByOtherButton ? "" : savedLanguage;
    }

    /// <summary>Chooses a language and shows its chat channel.</summary>
    public void ChangeLanguage(string language)
    {
        requestedLanguage = language;
        World.Settings.SetText(LanguageKey, language);
        HighlightLanguage(language);
        ShowChosenChannel();
    }

    /// <summary>Shows the chosen chat channel, unless the messages that were requested last are already those of this language.</summary>
    public void ShowChannelIfChanged(string language)
    {
        if (language == requestedLanguage)
            return;
        requestedLanguage = language;
        ShowChosenChannel();
    }

    void HighlightLanguage(string language)
    {
        foreach (LanguageButton button in languageButtons)
            button.SetActiveLanguage(button.GetLanguage() == language);
    }

    /// <summary>
    /// The chat channels that the bar offers by itself: English, and that of the player's country if there is one. If the game is in German, Russian,
    /// Portuguese, Polish or Spanish, the channel of this language replaces that of the country. If the game is in Korean, Japanese or Chinese, the channel of
    /// this language is added before English.
    /// </summary>
    static List<string> GetLikelyChannels()
    {
        // Channels are named by the codes of countries.
        string channelOfGameLanguage = Language.Current.ChatCode;
        bool comesBeforeEnglish = channelOfGameLanguage is "KR" or "JP" or "CN";
        bool replacesChannelOfCountry = channelOfGameLanguage is "DE" or "RU" or "BR" or "PL" or "ES";
        List<string> channels = comesBeforeEnglish ? [channelOfGameLanguage, English] : [English];

        string channelOfPlayersCountry = DataManager.Instance.userData.userSaveData.location.ToUpperInvariant();
        string lastChannel = replacesChannelOfCountry ? channelOfGameLanguage : channelOfPlayersCountry;
        if (!channels.Contains(lastChannel) && SelectLanguage.HasChannel(lastChannel))
            channels.Add(lastChannel);
        return channels;
    }
}
