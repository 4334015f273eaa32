namespace Vellicor.Game;

/// <summary>
/// The bar with the channels of several languages. It offers the languages that the player is most likely to speak, and a free slot into which the player
/// can put the channel of any country. Languages are written as in <see cref="SelectLanguage"/>.
/// </summary>
public sealed partial class ChatManager
{
    const string English = "EN";

    /// <summary>
    /// The buttons of the bar, each of which opens the channel of a language. The player himself chooses the language of the last button, the free slot.
    /// </summary>
    readonly List<LanguageButton> langList = [];

    /// <summary>The language whose messages were requested last.</summary>
    string prevSelectLang = "";

    /// <summary>The setting that remembers the chosen language.</summary>
    static string LanguageKey => $"{DataManager.GetMainServer()}CommunityLanguage";

    /// <summary>The setting that stores which language the player has chosen for the last button of the bar.</summary>
    static string OtherLanguageKey => $"{DataManager.GetMainServer()}OtherLang1";

    /// <summary>The language that the player has chosen last. Before the first choice, it is the language of the game if it has a channel, or English.</summary>
    public static string GetSavedActiveLanguage()
    {
        string savedLanguage = World.Current.Settings.GetText(LanguageKey);
        if (savedLanguage.Length > 0)
            return savedLanguage;

        // The chat names languages by the codes of countries. There "IN" stands for India, but the game uses it for Indonesian, which is "ID" in the chat.
        string gameLanguage = Locale.Instance.GetCurrentSupportLanguageFlag();
        bool isIndonesian = gameLanguage == "IN";
        if (isIndonesian)
            gameLanguage = "ID";
        return GetLikelyLanguages().Contains(gameLanguage) ? gameLanguage : English;
    }

    /// <summary>The language that is chosen in the bar, or the one that the player has chosen last if the bar doesn't offer it.</summary>
    public string GetChosenLanguage() => FindChosenButton()?.GetLanguage() ?? GetSavedActiveLanguage();

    /// <summary>The button in the bar whose language is chosen. Null if the bar doesn't offer it.</summary>
    LanguageButton? FindChosenButton() => langList.Find(button => button.IsActive());

    /// <param name="justCheckInList">Whether to return an empty text if the bar doesn't offer the chosen language.</param>
    public string GetActiveLanguage(bool justCheckInList) => justCheckInList ? FindChosenButton()?.GetLanguage() ?? "" : GetChosenLanguage();

    /// <summary>Whether the bar offers a language.</summary>
    public bool IsInLanguageBar(string lang) => langList.Exists(button => button.GetLanguage() == lang);

    /// <summary>Fills the bar.</summary>
    public void FillLanguageBar()
    {
        langList.Clear();
        Util.DestroyChild(languageGrid.Object);
        foreach (string language in GetLikelyLanguages())
            langList.Add(LanguageButton.Build(languageGrid.Object, language));

        langList.Add(LanguageButton.Build(languageGrid.Object, GetLanguageForFreeSlot(), OtherLanguageKey));

        languageGrid.Reposition();
        HighlightLanguage(GetSavedActiveLanguage());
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
        bool hasOwnButton = IsInLanguageBar(savedLanguage);
        return hasOwnButton ? "" : savedLanguage;
    }

    /// <summary>Chooses a language and shows its channel.</summary>
    public void ChangeLanguage(string lang)
    {
        prevSelectLang = lang;
        World.Settings.SetText(LanguageKey, lang);
        HighlightLanguage(lang);
        ResetChatList();
    }

    /// <summary>Loads the messages anew if the language isn't the one whose messages were requested last.</summary>
    public void ChangedLanguage(string lang)
    {
        if (lang == prevSelectLang)
            return;
        prevSelectLang = lang;
        ResetChatList();
    }

    void HighlightLanguage(string lang)
    {
        foreach (LanguageButton button in langList)
            button.SetActiveLanguage(button.GetLanguage() == lang);
    }

    /// <summary>The languages that the bar always offers: the one of the game if it has a channel, English, and that of the player's country.</summary>
    static List<string> GetLikelyLanguages()
    {
        string gameLanguage = Locale.Instance.GetCurrentSupportLanguageFlag();
        bool comesBeforeEnglish = gameLanguage is "KR" or "JP" or "CN";
        bool comesAfterEnglish = gameLanguage is "DE" or "RU" or "BR" or "PL" or "ES";
        List<string> channels = comesBeforeEnglish ? [gameLanguage, English] : [English];

        // Channels are named by the codes of countries.
        string channelOfPlayersCountry = DataManager.Instance.userData.userSaveData.location.ToUpperInvariant();
        string lastChannel = comesAfterEnglish ? gameLanguage : channelOfPlayersCountry;
        if (!channels.Contains(lastChannel) && SelectLanguage.HasChannel(lastChannel))
            channels.Add(lastChannel);
        return channels;
    }
}
