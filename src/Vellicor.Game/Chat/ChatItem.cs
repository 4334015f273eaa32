/*
 * Builds a finished chat row for one message, which stays the same for the row's lifetime. Build
 * creates the row without a height, lets BuildFrame measure the text and size the bubble around
 * it, and only then sets the row's height and adds the portrait for other players. Touching the
 * bubble copies the message, and touching the portrait opens the sender's info with this row as
 * the caller.
 */
using System.Numerics;

namespace Vellicor.Game;

/// <summary>One line of the chat: the player's own stand on the right, the others' on the left with their portrait.</summary>
public sealed class ChatItem : Component, iMessageBox
{
    const float Width = 672f, PortraitSize = 56f, TextLeft = 72f, MaxText = 500f, Padding = 16f, HeaderHeight = 24f;

    static readonly TextStyle headerStyle = Theme.Hint with { Size = 16f }, messageStyle = Theme.Value with { LineHeight = 1.35f };

    public static readonly Atlas Portraits = new("UserPortraitIcon");

    public ChatInfo Chat { get; private set; } = null!;    // bound by Build
    public float Height { get; private set; }

    public static ChatItem Build(SceneObject parent, ChatInfo chat)
    {
        Panel row = Kit.Panel(parent, "chat line", new Rect(0f, 0f, Width, 0f));
        row.CanBeCulled = true;
        ChatItem item = row.Object.AddComponent<ChatItem>();
        item.Chat = chat;
        bool isOwn = chat.userNo == DataManager.GetUserNo();
        Vector2 size = item.BuildFrame(isOwn);
        // Other players' rows are at least as tall as the portrait, 56, so that a short text
        // doesn't let it stick out of the row. Own rows have no portrait and just fit the bubble.
        row.Height = item.Height = MathF.Max(size.Y, isOwn ? 0f : PortraitSize);
        if (!isOwn)
        {
            KitButton portrait = Kit.SquareButton(row.Object, new Rect(4f, 0f, PortraitSize, PortraitSize), "", item.OnClick_Portrait, "portrait frame");
            Kit.Picture(portrait.Content, new Rect(5f, 5f, 46f, 46f), Portraits, Util.GetPortrait(Math.Max(1, chat.portraitIndex)));
        }
        return item;
    }

    public void OnClick_Portrait()
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, eMessageBoxType.ShowUserInfo, Chat.userNo, Chat.mainServer, eUserInfoType.Normal);
    }

    public void OnClick_Text()
    {
        SoundManager.PlayButtonClick();
        Util.CopyToClipboard($"[{Chat.userNickname}] {Chat.message}");
        Toast.Show("텍스트가 복사 되었습니다.");
    }

    /// <summary>Who and when, and below it what was said.</summary>
    internal static string GetHeader(ChatInfo chat, bool isOwn)
    {
        string rank = Phrase.Rank(chat.ranking);
        // A ranking of 0 means that there is no rank to show. Own messages count as near whatever
        // server they carry, so they never show a server name.
        bool hasRank = chat.ranking != 0, isNear = isOwn || chat.mainServer == DataManager.GetMainServer();
        // A ranked player of another server gets "[server - rank] ", and an unranked one of the
        // player's own server gets nothing. Each non-empty prefix ends with its own space.
        string origin = (isNear, hasRank) switch
        {
            (true, true) => $"({rank}) ",
            (true, false) => "",
            (false, true) => $"[{Util.GetMainServerName(chat.mainServer)} - {rank}] ",
            (false, false) => $"[{Util.GetMainServerName(chat.mainServer)}] ",
        };
        return $"{origin}{chat.userNickname} {Phrase.DateAndTime(chat.date)}";
    }

    /// <summary>As wide as its text needs.</summary>
    Vector2 BuildFrame(bool isOwn)
    {
        Panel frame = Kit.Panel(Object, "frame", default);
        Button button = frame.Object.AddComponent<Button>();
        (button.Face, button.Clicked) = (new SceneObject("face", frame.Object), OnClick_Text);
        Sprite plate = Kit.NineSlice(button.Face, default, isOwn ? "row own" : "row");
        Label header = Kit.Label(button.Face, new Rect(Padding, 6f, MaxText, HeaderHeight), GetHeader(Chat, isOwn), headerStyle);
        Label message = Kit.Label(button.Face, new Rect(Padding, 6f + HeaderHeight, MaxText, 0f), Chat.message ?? "", messageStyle, fit: TextFit.Wrap);
        header.HasMarkup = message.HasMarkup = false;
        // The label was built with height 0, as wrapping decides how many lines there are. The
        // size below needs this result.
        message.Height = message.TextSize.Y;
        // The wider of the two texts sets the width: with 180 and 230.4 it is 231 + 32 = 263. The
        // height adds the header and 16, of which 6 lie above the header and 10 below the message.
        var size = new Vector2(MathF.Ceiling(MathF.Max(header.TextSize.X, message.TextSize.X)) + 2f * Padding,
            MathF.Ceiling(message.Height) + HeaderHeight + 16f);
        frame.Size = plate.Size = size;
        // Own bubbles end 4 before the right edge, so one that is 263 wide starts at 672 - 263 - 4
        // = 405. The others start right of the portrait.
        frame.Object.X = isOwn ? Width - size.X - 4f : TextLeft;
        return size;
    }
}
