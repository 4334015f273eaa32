using static Vellicor.Protocol.eChatType;

namespace Vellicor.Game;

/// <summary>
/// The chat screen. One tab shows the community's channel of a language, the other one the channel of the player's guild. While the screen is open, new
/// messages are requested every ten seconds.
/// </summary>
public sealed partial class ChatManager : SingletonComponent<ChatManager>, iTabControl, iWindowListener
{
    /// <summary>Seconds between two requests for new messages.</summary>
    const float UpdateInterval = 10f;

    /// <summary>The tab index that stands for the tab that was open last.</summary>
    const int LastTab = -1;

    /// <summary>For each tab, whether it has messages that the player hasn't seen. The index is an <see cref="eChatType"/>.</summary>
    readonly bool[] hasUnreadMessages = new bool[2];

    float secondsSinceRequest;

    /// <summary>The setting that remembers the open tab.</summary>
    static string SelectedTypeKey => $"SelectedChatType{DataManager.GetMainServer()}{DataManager.GetUserNo()}";

    static UserGuildData OwnGuild => DataManager.Instance.userData.userGuildData;

    [StartUp(StartStep.Game, StartOrder.Chat)]
    static void StartUp() => Instance.Init();

    public void Init()
    {
        BlockListManager.Instance.Init();
        FillLanguageBar();
    }

    public bool IsShown() => screen.ActiveSelf;

    /// <summary>Opens or closes the chat.</summary>
    /// <param name="tabIndex">The tab to open, as in eChatType, or −1 for the one that was open last.</param>
    public void ShowOrHide(bool show, int tabIndex)
    {
        screen.SetParent(MainMenu.Instance.ParentOfCoveringScreens, keepPosition: false);
        MainMenu.Instance.SetCovered(show);
        screen.SetActive(show);
        if (!show)
            return;

        TipMessageManager.Instance.MoveBar(isUp: false, isAnimated: true);
        UIManager.Instance.ResetNewMessageCount();
        InventoryUI.Instance.HideAll();    // it would cover the chat
        int openTab = tabIndex >= 0 ? tabIndex : World.Settings.GetInt(SelectedTypeKey);
        OpenTab((eChatType)openTab);
    }

    /// <summary>Shows a red dot on a tab, because it has new messages. The open tab needs none.</summary>
    public void MarkTab(eChatType chatType)
    {
        if (chatType != GetOpenChatType())
            hasUnreadMessages[(int)chatType] = true;
    }

    public eChatType GetOpenChatType() => tabs.GetActiveIndex() == (int)Guild ? Guild : Normal;

    public void OnChangedTab(int tabControlIndex, int tabIndex) => OpenTab((eChatType)tabIndex);

    public void OnClick_Close()
    {
        SoundManager.PlayButtonClick();
        ShowOrHide(show: false, LastTab);
    }

    public void OnClick_GuildInfo()
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, eWindowType.GuildDetailInfo, OwnGuild.guildInfo.guildNo);
    }

    public void OnClick_ChatBlockList()
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, eWindowType.ChatBlockList);
    }

    [BackKey(eBackKeyOrder.Chat)]
    static bool CloseByBackKey() => BackKeyAttribute.CloseIfOpen(Instance.IsShown(), () => Instance.ShowOrHide(show: false, LastTab));

    protected override void OnFrame()
    {
        if (!GameManager.HasGameBegun || !IsShown())
            return;
        CountDownReadingTime();
        secondsSinceRequest += FrameTime;
        if (secondsSinceRequest >= UpdateInterval)
            UpdateOpenChannel();
    }

    /// <summary>Whether the player can open a tab. If not, a toast says why.</summary>
    static bool RequireCanEnter(int tabIndex)
    {
        bool canEnter = tabIndex != (int)Guild || OwnGuild.IsJoinedGuild();
        if (!canEnter)
            Toast.Show("길드에 먼저 가입하세요.");
        return canEnter;
    }

    /// <summary>Opens a tab. A player without a guild always gets the community's chat channel.</summary>
    void OpenTab(eChatType chatType)
    {
        bool showsGuildChat = chatType == Guild && OwnGuild.IsJoinedGuild();
        int tabIndex = (int)(showsGuildChat ? Guild : Normal);
        tabs.SetActiveTab(tabIndex, setActive: true, fireChangedTabEvent: false);
        hasUnreadMessages[tabIndex] = false;
        World.Settings.SetInt(SelectedTypeKey, tabIndex);

        languageGrid.Object.SetActive(!showsGuildChat);
        guildBanner.Object.SetActive(showsGuildChat);
        UpdateGuildBanner();
        ShowChosenChannel();
    }

    void UpdateGuildBanner()
    {
        guildEmblem.SpriteName = Util.GetGuildIcon(OwnGuild.guildInfo.guildMark);
        guildNameLabel.Text = OwnGuild.guildInfo.guildName ?? "";
    }
}
