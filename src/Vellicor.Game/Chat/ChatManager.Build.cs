/*
 * Creates the widgets of the chat screen and keeps them in fields through which the rest of the
 * class fills and switches them. The static Build makes the root, attaches the ChatManager to it
 * and places a panel below it, which must exist before the five building steps because they all
 * attach to it. The steps divide the panel from top to bottom: tabs, a row for languages or guild,
 * the message list and the input. Texts, language buttons and messages are still missing
 * afterwards.
 */
using System.Numerics;

namespace Vellicor.Game;

/// <summary>The widgets of the chat screen.</summary>
public sealed partial class ChatManager
{
    const float Left = 4f, Top = 68f, Width = 712f, Height = 1104f;
    const float Margin = 12f, ContentWidth = Width - 2f * Margin;

    /// <summary>Top of the row below the tabs. It contains the languages or the player's guild.</summary>
    const float BannerTop = 76f;

    const float MessageGap = 8f;

    SceneObject screen = null!;    // assigned by Build
    TabControl tabs = null!;

    /// <summary>The buttons for the chat channels of the languages.</summary>
    Grid languageGrid = null!;

    /// <summary>The button with the emblem and the name of the player's guild. A touch opens the guild's description.</summary>
    KitButton guildBanner = null!;
    Sprite guildEmblem = null!;
    Label guildNameLabel = null!;

    ListPanel messageList = null!;

    InputField messageInput = null!;
    KitButton sendButton = null!;

    static SceneObject Build()
    {
        var root = new SceneObject(nameof(ChatManager), CanvasLayer.Get(eCanvasLayer.Main));
        ChatManager chat = root.AddComponent<ChatManager>();
        Panel panel = Kit.Panel(root, "chat", new Rect(Left, Top, Width, Height));
        // Touches on the panel don't reach what lies behind it.
        panel.BlocksTouches = true;
        chat.screen = panel.Object;
        Kit.PageBackground(chat.screen, panel.Box);

        chat.BuildHead();
        chat.BuildLanguageBar();
        chat.BuildGuildBanner();
        chat.BuildList();
        chat.BuildInput();
        // Only the panel is hidden. The root, which carries the ChatManager, isn't switched off.
        chat.screen.SetActive(false);
        return root;
    }

    /// <summary>Builds the tabs, and the buttons for the blocked players and for closing the chat.</summary>
    void BuildHead()
    {
        const float rowY = 12f, buttonSize = 52f, buttonPitch = 64f;

        // Two button pitches are left free on the right: the tabs end at 12 + 560 = 572, and the
        // buttons start at 584 and 648.
        tabs = Kit.Tabs(screen, new Rect(Margin, rowY, ContentWidth - 2f * buttonPitch, TabControl.Height), "일반@탭", "길드");
        tabs.Init(this, tabControlIndex: 0);
        // Set after Init, so the choice of the first tab in Init runs before this check is in
        // place.
        tabs.CanEnter = RequireCanEnter;
        // The tabs and hasUnreadMessages share their indices, so a new tab needs an entry at the
        // same position.
        for (int i = 0; i < hasUnreadMessages.Length; i++)
        {
            // The lambda needs its own copy. A for loop has a single i, which equals the array's
            // length by the time the mark is evaluated, and the access would then be out of range.
            int tab = i;
            tabs.MarkWhile(tab, () => hasUnreadMessages[tab]);
        }

        var closeBox = new Rect(Width - Margin - buttonSize, rowY, buttonSize, buttonSize);
        Rect blockListBox = closeBox with { X = closeBox.X - buttonPitch };
        Kit.SquareButton(screen, blockListBox, "friends", OnClick_ChatBlockList, "button secondary");
        Kit.SquareButton(screen, closeBox, "close", OnClick_Close, "button close");
    }

    void BuildLanguageBar()
    {
        const float gap = 8f;

        // The container starts empty. FillLanguageBar adds the buttons and then repositions the
        // grid.
        languageGrid = Kit.Container(screen, "languages", new Rect(Margin, BannerTop, 0f, 0f)).AddComponent<Grid>();
        languageGrid.CellPitch = new Vector2(LanguageButton.Width + gap, 0f);
        // Without a limit on columns the buttons stay in one row, which is why the pitch above
        // needs no height.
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

        // Takes the same place as the language bar, so only one of the two can be visible at a
        // time.
        guildBanner = KitButton.Build(screen, new Rect(Margin, BannerTop, ContentWidth, height), "row", OnClick_GuildInfo);
        guildEmblem = Kit.Icon(guildBanner.Face, markBox, GuildEmblem.Atlas, "");
        guildNameLabel = Kit.Label(guildBanner.Face, nameBox, "", Theme.RowTitle);
        guildNameLabel.HasMarkup = false;    // The name comes from a player, so brackets in it aren't markup.
    }

    void BuildList()
    {
        const float top = 144f;
        const float height = 852f;

        // The list reaches from 144 to 996, which leaves a gap of 8 above the input. A change to
        // its top or height must keep clear of both neighbours.
        messageList = Kit.List(screen, new Rect(Margin, top, ContentWidth, height), new Vector2(ContentWidth, 0f));
        messageList.Grid.RowGap = MessageGap;
        // Once the player scrolls by hand, new messages no longer pull the list along.
        messageList.Scroll.MovedByPlayer = StopFollowingNewMessages;
    }

    void BuildInput()
    {
        const float y = 1004f, height = 84f, buttonWidth = 148f, gap = 8f;

        var textBox = new Rect(Margin, y, ContentWidth - buttonWidth - gap, height);
        messageInput = Kit.Input(screen, textBox, "메시지를 입력하세요.", MaxLetters, isMultiline: true);
        messageInput.SubmitsOnEnter = true;
        // Enter and the send button share one handler, so both ways of sending behave alike.
        messageInput.Submitted = SendAndFocus;
        messageInput.ChangedByPlayer = _ => HideToastAndCountPlayerAsActive();

        // Aligned to the right margin: the button starts at 712 - 12 - 148 = 552, which is 8 after
        // the text box ends at 544.
        var buttonBox = new Rect(Width - Margin - buttonWidth, y, buttonWidth, height);
        sendButton = Kit.MainButton(screen, buttonBox, "전송", SendAndFocus);
    }
}
