namespace Vellicor.Game;

/// <summary>The bar of language channels: those near to the player, and a free place for any other.</summary>
public sealed partial class ChatManager
{
    const string English = "EN";

    readonly List<LanguageItem> langList = [];
    string prevSelectLang = "";

    static string LanguageKey => $"{DataManager.GetMainServer()}CommunityLanguage";
    static string OtherLanguageKey => $"{DataManager.GetMainServer()}OtherLang1";

    /// <summary>The language of the channel that was chosen last, or the player's own when it has one.</summary>
    public static string GetSavedActiveLanguage()
    {
        // The flag of Indonesian is its old code, which is also India's.
        string saved = World.Current.Settings.GetText(LanguageKey), own = Locale.Instance.GetCurrentSupportLanguageFlag() is not "IN" and var flag ? flag : "ID";
        return saved.Length > 0 ? saved : FixedLanguages().Contains(own) ? own : English;
    }

    /// <param name="justCheckInList">Nothing in place of the saved one when the bar shows none as chosen.</param>
    public string GetActiveLanguage(bool justCheckInList) =>
        langList.Find(item => item.IsActive()) is { } active ? active.GetLanguage() : justCheckInList ? "" : GetSavedActiveLanguage();

    public bool IsInLanguage(string lang) => langList.Exists(item => item.GetLanguage() == lang);

    public void AddLanguage()
    {
        langList.Clear();
        Util.DestroyChild(languageGrid.Object);
        foreach (string language in FixedLanguages())
            langList.Add(LanguageItem.Build(languageGrid.Object, language));
        string other = World.Settings.GetText(OtherLanguageKey);
        bool isOther = SelectLanguage.IsInLanguage(other) && !IsInLanguage(other);    // the player may have moved there
        langList.Add(LanguageItem.Build(languageGrid.Object, isOther ? other : "", OtherLanguageKey));
        languageGrid.Reposition();
        MarkLanguage(GetSavedActiveLanguage());
    }

    /// <summary>Goes to the channel of this language.</summary>
    public void ChangeLangeuage(string lang)
    {
        World.Settings.SetText(LanguageKey, prevSelectLang = lang);
        MarkLanguage(lang);
        ResetChatList();
    }

    /// <summary>Somebody else has chosen a language. The list begins anew, once for each change.</summary>
    public void ChangedLanguage(string lang)
    {
        if (lang == prevSelectLang)
            return;
        prevSelectLang = lang;
        ResetChatList();
    }

    void MarkLanguage(string lang)
    {
        foreach (LanguageItem item in langList)
            item.SetActiveLanguage(item.GetLanguage() == lang);
    }

    /// <summary>The language of the game, English, and that of the country.</summary>
    static List<string> FixedLanguages()
    {
        string own = Locale.Instance.GetCurrentSupportLanguageFlag(), country = DataManager.Instance.userData.userSaveData.location.ToUpperInvariant();
        List<string> languages = own is "KR" or "JP" or "CN" ? [own, English] : [English];
        string other = own is "DE" or "RU" or "BR" or "PL" or "ES" ? own : country;
        if (!languages.Contains(other) && SelectLanguage.IsInLanguage(other))
            languages.Add(other);
        return languages;
    }
}
