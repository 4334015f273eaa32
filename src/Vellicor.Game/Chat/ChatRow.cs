using System.Numerics;

namespace Vellicor.Game;

/// <summary>A message in the chat, in a frame. The player's own messages stand on the right, those of others on the left beside a portrait.</summary>
public sealed class ChatRow : Component, iWindowListener
{
    const float Width = 672f, Margin = 4f, PortraitSize = 56f;

    /// <summary>The left edge of the frames with other players' messages.</summary>
    const float FrameLeft = 72f;

    const float MaxTextWidth = 500f, PaddingX = 16f, PaddingTop = 6f, PaddingBottom = 10f, HeaderHeight = 24f;

    static readonly TextStyle headerStyle = Theme.Hint with { Size = 16f };
    static readonly TextStyle messageStyle = Theme.Value with { LineHeight = 1.35f };

    public static readonly Atlas Portraits = new("UserPortraitIcon");

    public ChatInfo Chat { get; private set; } = null!;    // assigned by Build
    public float Height { get; private set; }

    public static ChatRow Build(SceneObject parent, ChatInfo chat)
    {
        Panel row = Kit.Panel(parent, "chat line", new Rect(0f, 0f, Width, 0f));
        row.CanBeCulled = true;
        ChatRow chatRow = row.Object.AddComponent<ChatRow>();
        chatRow.Chat = chat;

        bool isOwn = chat.userNo == DataManager.GetUserNo();
        Panel frame = chatRow.BuildFrame(isOwn);
        chatRow.Height = isOwn ? frame.Height : MathF.Max(frame.Height, PortraitSize);
        row.Height = chatRow.Height;
        if (!isOwn)
            chatRow.BuildPortrait();
        return chatRow;
    }

    /// <summary>Builds the frame with the message, as large as its texts need.</summary>
    Panel BuildFrame(bool isOwn)
    {
        Panel frame = Kit.Panel(Object, "frame", default);
        Button button = frame.Object.AddComponent<Button>();
        button.Face = new SceneObject("face", frame.Object);
        button.Clicked = OnClick_Text;
        Sprite background = Kit.NineSlice(button.Face, default, isOwn ? "row own" : "row");

        var headerBox = new Rect(PaddingX, PaddingTop, MaxTextWidth, HeaderHeight);
        Label header = Kit.Label(button.Face, headerBox, GetHeader(Chat, isOwn), headerStyle);
        header.HasMarkup = false;    // The header contains a player's name, so brackets in it aren't markup.

        var messageBox = new Rect(PaddingX, PaddingTop + HeaderHeight, MaxTextWidth, 0f);
        Label message = Kit.Label(button.Face, messageBox, Chat.message ?? "", messageStyle, fit: TextFit.Wrap);
        message.HasMarkup = false;    // A player has written the message, so brackets in it aren't markup.
        message.Height = message.TextSize.Y;

        float textWidth = MathF.Max(header.TextSize.X, message.TextSize.X);
        float width = MathF.Ceiling(textWidth) + 2f * PaddingX;
        float height = MathF.Ceiling(message.Height) + HeaderHeight + PaddingTop + PaddingBottom;
        frame.Size = new Vector2(width, height);
        background.Size = frame.Size;
        frame.Object.X = isOwn ? Width - width - Margin : FrameLeft;
        return frame;
    }

    void BuildPortrait()
    {
        const float frameWidth = 5f;

        var box = new Rect(Margin, 0f, PortraitSize, PortraitSize);
        KitButton portrait = Kit.SquareButton(Object, box, "", OnClick_Portrait, "portrait frame");
        Rect pictureBox = new Rect(0f, 0f, PortraitSize, PortraitSize).Expand(-frameWidth);
        Kit.Picture(portrait.Face, pictureBox, Portraits, Util.GetPortrait(Math.Max(1, Chat.portraitIndex)));
    }

    public void OnClick_Portrait()
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, eWindowType.PlayerProfile, Chat.userNo, Chat.mainServer, eUserInfoType.Normal);
    }

    /// <summary>Copies the message to the clipboard.</summary>
    public void OnClick_Text()
    {
        SoundManager.PlayButtonClick();
        Util.CopyToClipboard($"[{Chat.userNickname}] {Chat.message}");
        Toast.Show("텍스트가 복사되었습니다.");
    }

    /// <summary>The line above a message: the sender's main server, PvP rank and name, and the time. The player's own main server isn't named.</summary>
    internal static string GetHeader(ChatInfo chat, bool isOwn)
    {
        string rank = chat.ranking != 0 ? Phrase.Rank(chat.ranking) : "";
        string nameAndTime = $"{chat.userNickname} {Phrase.DateAndTime(chat.date)}";

        bool isOnOwnServer = isOwn || chat.mainServer == DataManager.GetMainServer();
        if (isOnOwnServer)
            return rank.Length > 0 ? $"({rank}) {nameAndTime}" : nameAndTime;

        string server = Util.GetMainServerName(chat.mainServer);
        return rank.Length > 0 ? $"[{server} - {rank}] {nameAndTime}" : $"[{server}] {nameAndTime}";
    }
}
