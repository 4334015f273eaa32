using System.Numerics;

namespace Vellicor.Game;

/// <summary>The widgets of the chat screen.</summary>
public sealed partial class ChatManager
{
    const float Left = 4f, Top = 68f, Width = 712f, Height = 1104f;
    const float Margin = 12f, ContentWidth = Width - 2f * Margin;

    /// <summary>Top of the row below the tabs. It contains the languages or the player's guild.</summary>
    const float BannerY = 76f;

    /// <summary>Free space between two messages.</summary>
    const float LineGap = 8f;

    SceneObject main = null!;    // assigned by Build
    TabControl tabs = null!;

    /// <summary>The buttons for the channels of the languages.</summary>
    Grid languageGrid = null!;

    /// <summary>The button with the emblem and the name of the player's guild. A touch opens the guild's description.</summary>
    KitButton guildBanner = null!;
    Sprite guildMark = null!;
    Label guildName = null!;

    /// <summary>The messages.</summary>
    ListPanel list = null!;

    /// <summary>The field in which the player writes.</summary>
    InputField chatText = null!;
    KitButton sendButton = null!;

    static SceneObject Build()
    {
        var root = new SceneObject(nameof(ChatManager), CanvasLayer.Get(eCanvasLayer.Main));
        ChatManager chat = root.AddComponent<ChatManager>();
        Panel panel = Kit.Panel(root, "chat", new Rect(Left, Top, Width, Height));
        panel.BlocksTouches = true;
        chat.main = panel.Object;
        Kit.PageBackground(chat.main, panel.Box);

        chat.BuildHead();
        chat.BuildLanguageBar();
        chat.BuildGuildBanner();
        chat.BuildList();
        chat.BuildInput();
        chat.main.SetActive(false);
        return root;
    }

    /// <summary>Builds the tabs, and the buttons for the blocked players and for closing the chat.</summary>
    void BuildHead()
    {
        const float rowY = 12f, buttonSize = 52f, buttonPitch = 64f;

        tabs = Kit.Tabs(main, new Rect(Margin, rowY, ContentWidth - 2f * buttonPitch, TabControl.Height), "일반", "길드");
        tabs.Init(this, tabControlIndex: 0);
        tabs.CanEnter = CheckCanEnter;
        for (int i = 0; i < hasUnreadMessages.Length; i++)
        {
            int tab = i;
            tabs.MarkWhile(tab, () => hasUnreadMessages[tab]);
        }

        var closeBox = new Rect(Width - Margin - buttonSize, rowY, buttonSize, buttonSize);
        Rect blockListBox = closeBox with { X = closeBox.X - buttonPitch };
        Kit.SquareButton(main, blockListBox, "friends", OnClick_ChatBlockList, "button secondary");
        Kit.SquareButton(main, closeBox, "close", OnClick_Close, "button close");
    }

    void BuildLanguageBar()
    {
        const float gap = 8f;

        languageGrid = Kit.Container(main, "languages", new Rect(Margin, BannerY, 0f, 0f)).AddComponent<Grid>();
        languageGrid.CellPitch = new Vector2(LanguageButton.Width + gap, 0f);
        languageGrid.ColumnCount = int.MaxValue;
    }

    void BuildGuildBanner()
    {
        const float height = 60f;
        const float markSize = 46f;
        const float nameLeft = 72f;
        const float nameRight = ContentWidth - 18f;
        var markBox = new Rect(12f, 6f, markSize, markSize);
        var nameBox = new Rect(nameLeft, 0f, nameRight - nameLeft, height - 2f);

        guildBanner = KitButton.Build(main, new Rect(Margin, BannerY, ContentWidth, height), "row", OnClick_GuildInfo);
        guildMark = Kit.Icon(guildBanner.Face, markBox, GuildEmblem.Atlas, "");
        guildName = Kit.Label(guildBanner.Face, nameBox, "", Theme.RowTitle);
        guildName.HasMarkup = false;    // The name comes from a player, so brackets in it aren't markup.
    }

    void BuildList()
    {
        const float top = 144f;
        const float height = 852f;

        list = Kit.List(main, new Rect(Margin, top, ContentWidth, height), new Vector2(ContentWidth, 0f));
        list.Grid.RowGap = LineGap;
        list.Scroll.MovedByPlayer = LetPlayerRead;
    }

    void BuildInput()
    {
        const float y = 1004f, height = 84f, buttonWidth = 148f, gap = 8f;

        var textBox = new Rect(Margin, y, ContentWidth - buttonWidth - gap, height);
        chatText = Kit.Input(main, textBox, "메시지를 입력하세요.", MaxLetters, isMultiline: true);
        chatText.SubmitsOnEnter = true;
        chatText.Submitted = SendAndFocus;
        chatText.ChangedByPlayer = _ => LetPlayerWriteUndisturbed();

        var buttonBox = new Rect(Width - Margin - buttonWidth, y, buttonWidth, height);
        sendButton = Kit.MainButton(main, buttonBox, "전송", SendAndFocus);
    }
}
