using System.Numerics;

namespace Vellicor.Game;

public sealed partial class ChatManager
{
    const float Left = 4f, Top = 68f, Width = 712f, Height = 1104f, Margin = 12f, Inside = Width - 2f * Margin;
    const float LineGap = 8f;

    SceneObject main = null!;    // bound by Build
    TabControl tabs = null!;
    Grid languageGrid = null!;
    KitButton guildBanner = null!, sendButton = null!;
    Sprite guildMark = null!;
    Label guildName = null!;
    ListPanel list = null!;
    InputField chatText = null!;

    static SceneObject Build()
    {
        var root = new SceneObject(nameof(ChatManager), CanvasLayer.Get(eCanvasLayer.Main));
        ChatManager chat = root.AddComponent<ChatManager>();
        Panel panel = Kit.Panel(root, "chat", new Rect(Left, Top, Width, Height));
        chat.main = panel.Object;
        panel.BlocksTouches = true;
        Kit.PageBackground(chat.main, panel.Box);
        chat.BuildHead();
        chat.list = Kit.List(chat.main, new Rect(Margin, 144f, Inside, 852f), new Vector2(Inside, 0f));
        chat.list.Grid.RowGap = LineGap;
        chat.list.Scroll.MovedByPlayer = () => chat.reaminTimeForResetToTop = chat.list.Scroll.CanScroll ? HoldTime : 0f;
        chat.BuildInput();
        chat.main.SetActive(false);
        return root;
    }

    void BuildHead()
    {
        const float size = 52f, pitch = 64f;
        tabs = Kit.Tabs(main, new Rect(Margin, 12f, Inside - 2f * pitch, TabControl.Height), "일반", "길드");
        tabs.Init(this, tabControlIndex: 0);
        tabs.CanEnter = CanEnter;
        for (int i = 0; i < isNew.Length; i++)
        {
            int tab = i;
            tabs.MarkWhile(tab, () => isNew[tab]);
        }
        Kit.SquareButton(main, new Rect(Width - Margin - size - pitch, 12f, size, size), "friends", OnClick_ChatBlockList, "button secondary");
        Kit.SquareButton(main, new Rect(Width - Margin - size, 12f, size, size), "close", OnClick_Close, "button close");
        languageGrid = Kit.Container(main, "languages", new Rect(Margin, 76f, 0f, 0f)).AddComponent<Grid>();
        (languageGrid.CellPitch, languageGrid.ColumnCount) = (new Vector2(LanguageItem.Width + 8f, 0f), int.MaxValue);
        guildBanner = KitButton.Build(main, new Rect(Margin, 76f, Inside, 60f), "row", OnClick_GuildInfo);
        guildMark = Kit.Icon(guildBanner.Content, new Rect(12f, 6f, 46f, 46f), new Atlas("GuildMarkIcon"), "");
        guildName = Kit.Label(guildBanner.Content, new Rect(72f, 0f, Inside - 90f, 58f), "", Theme.RowTitle);
        guildName.HasMarkup = false;
    }

    void BuildInput()
    {
        const float y = 1004f, height = 84f, buttonWidth = 148f;
        chatText = Kit.Input(main, new Rect(Margin, y, Inside - buttonWidth - 8f, height), "메시지를 입력하세요.", MaxLetters, isMultiline: true);
        (chatText.SubmitsOnEnter, chatText.Submitted, chatText.ChangedByPlayer) = (true, SendAndGoOn, _ => KeepAwake());
        sendButton = Kit.MainButton(main, new Rect(Width - Margin - buttonWidth, y, buttonWidth, height), "전송", SendAndGoOn);
    }
}
