namespace Vellicor.Game;

/// <summary>A message of the guild's chat in the guild's home: a portrait and one line of text. A touch opens the sender's profile.</summary>
public sealed class GuildChatRow : Component
{
    public const float Height = 42f;

    const float IconSize = 34f, TextX = 52f, TextMargin = 8f;

    Sprite portrait = null!;    // assigned by Build
    Label messageLabel = null!;
    ChatInfo message = null!;    // assigned by Init

    public static GuildChatRow Build(SceneObject parent, float width)
    {
        Panel row = Kit.Panel(parent, "chat line", new Rect(0f, 0f, width, Height));
        row.CanBeCulled = true;
        GuildChatRow chatRow = row.Object.AddComponent<GuildChatRow>();
        chatRow.portrait = Kit.Picture(row.Object, new Rect(6f, (Height - IconSize) / 2f, IconSize, IconSize), ChatRow.Portraits, "");

        var textBox = new Rect(TextX, 0f, width - TextX - TextMargin, Height);
        chatRow.messageLabel = Kit.Label(row.Object, textBox, "", Theme.Hint with { Color = Theme.Parchment });
        chatRow.messageLabel.HasMarkup = false;    // The text comes from a player, so brackets in it aren't markup.
        row.Object.AddComponent<Button>().Clicked = chatRow.OnClick_ShowUserInfo;
        return chatRow;
    }

    /// <summary>Shows another message in this row.</summary>
    public void Init(ChatInfo message)
    {
        this.message = message;
        portrait.SpriteName = Util.GetPortrait(Math.Max(1, message.portraitIndex));
        messageLabel.Text = Phrase.NameAndValue(message.userNickname ?? "", message.message?.ReplaceLineEndings(" "));
    }

    public void OnClick_ShowUserInfo()
    {
        if (WindowManager.Instance.IsAnyWindowOpen())
            return;
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(caller: null, eWindowType.PlayerProfile, message.userNo);
    }
}
