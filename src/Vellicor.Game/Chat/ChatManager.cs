using static Vellicor.Protocol.eChatType;

namespace Vellicor.Game;

/// <summary>
/// The community's screen: what is said in the channel of a language, or in the guild's. While it is open it asks for new lines
/// every few seconds.
/// </summary>
public sealed partial class ChatManager : SingletonMono_Destroyable<ChatManager>, iTabControl, iMessageBox
{
    const float UpdateInterval = 10f;

    /// <summary>Something has been said in a channel since the player looked at it.</summary>
    readonly bool[] isNew = new bool[2];

    float sumTimeForUpdateChat;

    static string SelectedTypeKey => $"SelectedChatType{DataManager.GetMainServer()}{DataManager.GetUserNo()}";

    [StartUp(StartStep.Game, StartOrder.Chat)]
    static void StartUp() => Instance.Init();

    public void Init()
    {
        BlockListManager.Instance.Init();
        AddLanguage();
    }

    public bool IsShow() => main.ActiveSelf;

    /// <param name="tabIndex">A kind of channel; −1 for the one that was shown last.</param>
    public void SetShow(bool show, int tabIndex)
    {
        main.SetParent(MainMenu.Instance.Cover, keepPosition: false);
        MainMenu.Instance.SetCovered(show);
        main.SetActive(show);
        if (!show)
            return;
        TipMassageManager.Instance.SetBarShow(show: false, playAni: true);
        UIManager.Instance.SetShowNewMessageIcon(show: false, Normal);
        InventoryUI.Instance.HideAll();    // it would lie over the chat
        SetSelected((eChatType)(tabIndex >= 0 ? tabIndex : World.Settings.GetInt(SelectedTypeKey)));
    }

    /// <summary>Marks a tab on which something is new.</summary>
    public void SetShowNewIcon(eChatType chatType)
    {
        if (chatType != GetCurrentSelectedChatType())
            isNew[(int)chatType] = true;
    }

    public eChatType GetCurrentSelectedChatType() => tabs.GetActivedIndex() == (int)Guild ? Guild : Normal;

    public void OnChangedTab(int tabControlIndex, int tabIndex) => SetSelected((eChatType)tabIndex);

    public void OnClick_Close()
    {
        SoundManager.PlayButtonClick();
        SetShow(show: false, -1);
    }

    public void OnClick_GuildInfo()
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, eMessageBoxType.GuildDetailInfo, MyGuild.guildInfo.guildNo);
    }

    public void OnClick_ChatBlockList()
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, eMessageBoxType.ChatBlockList);
    }

    static UserGuildData MyGuild => DataManager.Instance.userData.userGuildData;

    [BackKey(eBackKeyOrder.Chat)]
    static bool CloseByBackKey() => BackKeyAttribute.Close(Instance.IsShow(), () => Instance.SetShow(show: false, -1));

    protected override void OnFrame()
    {
        if (!GameManager.inited || !IsShow())
            return;
        reaminTimeForResetToTop -= FrameTime;
        sumTimeForUpdateChat += FrameTime;
        if (sumTimeForUpdateChat >= UpdateInterval)
            UpdateChatList();
    }

    bool CanEnter(int tabIndex)
    {
        bool can = tabIndex != (int)Guild || MyGuild.IsJoinedGuild();
        if (!can)
            Toast.Show("길드에 먼저 가입하세요.");
        return can;
    }

    /// <summary>Whoever is in no guild reads the community's channel.</summary>
    void SetSelected(eChatType chatType)
    {
        bool isGuild = chatType == Guild && MyGuild.IsJoinedGuild();
        tabs.SetActiveTab((int)(isGuild ? Guild : Normal), setActive: true, fireChangedTabEvent: false);
        isNew[tabs.GetActivedIndex()] = false;
        languageGrid.Object.SetActive(!isGuild);
        guildBanner.Object.SetActive(isGuild);
        ShowGuild();
        World.Settings.SetInt(SelectedTypeKey, tabs.GetActivedIndex());
        ResetChatList();
    }

    void ShowGuild()
    {
        guildMark.SpriteName = Util.GetGuildIcon(MyGuild.guildInfo.guildMark);
        guildName.Text = MyGuild.guildInfo.guildName ?? "";
    }
}
