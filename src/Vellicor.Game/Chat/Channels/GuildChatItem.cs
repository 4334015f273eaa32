/*
 * Shows one guild message per row. Build lays out an empty row with a portrait, a text line and a
 * button, and Init then fills it. Init can run again with another message, because the row keeps
 * only the latest one, whose sender a touch opens.
 */
namespace Vellicor.Game;

/// <summary>A line of the guild's channel on the guild's own screen. A touch shows who said it.</summary>
public sealed class GuildChatItem : Component
{
    public const float Height = 42f;
    const float IconSize = 34f;

    Sprite icon = null!;    // bound by Build
    Label message = null!;
    ChatInfo chat = null!;

    public static GuildChatItem Build(SceneObject parent, float width)
    {
        Panel row = Kit.Panel(parent, "chat line", new Rect(0f, 0f, width, Height));
        row.CanBeCulled = true;
        GuildChatItem item = row.Object.AddComponent<GuildChatItem>();
        item.icon = Kit.Picture(row.Object, new Rect(6f, (Height - IconSize) / 2f, IconSize, IconSize), ChatItem.Portraits, "");
        item.message = Kit.Label(row.Object, new Rect(52f, 0f, width - 60f, Height), "", Theme.Hint with { Color = Theme.Parchment });
        item.message.HasMarkup = false;
        row.Object.AddComponent<Button>().Clicked = item.OnClick_ShowUserInfo;
        return item;
    }

    public void Init(ChatInfo chat)
    {
        this.chat = chat;
        // An index of 0 or below shows portrait 1.
        icon.SpriteName = Util.GetPortrait(Math.Max(1, chat.portraitIndex));
        // Line breaks become spaces, because the row has the fixed height of a single line.
        message.Text = Phrase.NameAndValue(chat.userNickname ?? "", chat.message?.ReplaceLineEndings(" "));
    }

    public void OnClick_ShowUserInfo()
    {
        // While a message box is open, a touch does nothing, not even a sound.
        if (MessageBoxManager.Instance.IsActiveMessageBox())
            return;
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(null, eMessageBoxType.ShowUserInfo, chat.userNo);
    }
}
