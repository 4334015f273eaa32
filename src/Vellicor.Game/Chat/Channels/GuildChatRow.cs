namespace Vellicor.Game;

/// <summary>A message of the guild's chat in the guild's home: a portrait and one line of text. A touch opens the sender's profile.</summary>
public sealed class GuildChatRow : Component
{
    public const float Height = 42f;

    const float IconSize = 34f, TextX = 52f, TextMargin = 8f;

    Sprite icon = null!;    // assigned by Build
    Label message = null!;
    ChatInfo chat = null!;    // assigned by Init

    public static GuildChatRow Build(SceneObject parent, float width)
    {
        Panel row = Kit.Panel(parent, "chat line", new Rect(0f, 0f, width, Height));
        row.CanBeCulled = true;
        GuildChatRow guildChatRow = row.Object.AddComponent<GuildChatRow>();
        guildChatRow.icon = Kit.Picture(row.Object, new Rect(6f, (Height - IconSize) / 2f, IconSize, IconSize), ChatRow.Portraits, "");

        var textBox = new Rect(TextX, 0f, width - TextX - TextMargin, Height);
        guildChatRow.message = Kit.Label(row.Object, textBox, "", Theme.Hint with { Color = Theme.Parchment });
        guildChatRow.message.HasMarkup = false;    // The text comes from a player, so brackets in it aren't markup.
        row.Object.AddComponent<Button>().Clicked = guildChatRow.OnClick_ShowUserInfo;
        return guildChatRow;
    }

    /// <summary>Shows another message in this row.</summary>
    public void Init(ChatInfo chat)
    {
        this.chat = chat;
        icon.SpriteName = Util.GetPortrait(Math.Max(1, chat.portraitIndex));
        message.Text = Phrase.NameAndValue(chat.userNickname ?? "", chat.message?.ReplaceLineEndings(" "));
    }

    public void OnClick_ShowUserInfo()
    {
        if (WindowManager.Instance.IsAnyWindowOpen())
            return;
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(caller: null, eWindowType.ShowUserInfo, chat.userNo);
    }
}
