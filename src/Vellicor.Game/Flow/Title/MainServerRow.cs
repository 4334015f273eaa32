/*
 * Builds a list row from a server's data and connects two separate touch targets to it. A touch on
 * the row connects to the server by its index, while a touch on an event badge only opens an
 * explanation. The row's text shows the number of accounts only if it isn't zero.
 */
namespace Vellicor.Game;

/// <summary>A row for a main server in the list of the title screen. A badge marks new servers and those with an event.</summary>
public sealed class MainServerRow : Component, iWindowListener
{
    MainServerInfo mainServerInfo = null!;    // assigned by Build

    public static MainServerRow Build(SceneObject list, float width, MainServerInfo server)
    {
        ListRow row = TitleRow.Build(list, width, "tower", GetText(server));
        row.IsChosen = server.wasPlayedLast;
        MainServerRow mainServerRow = row.Object.AddComponent<MainServerRow>();
        mainServerRow.mainServerInfo = server;
        // The handler needs the component's server data, so the component is created and filled
        // first.
        row.Clicked = mainServerRow.OnClick_Select;
        // The event badge takes precedence: a server that is both new and has an event shows only
        // "EVENT". Only this badge gets a click handler.
        if (server.isEventServer)
            AddBadge(row, "badge gold", "EVENT", Color.FromHex("3B2206")).Clicked = mainServerRow.OnClick_EventHelp;
        else if (server.isNewServer)
            AddBadge(row, "badge", "NEW", Color.White);
        row.AddArrow();
        return mainServerRow;
    }

    /// <summary>The server's name, with the number of the player's accounts on it.</summary>
    public static string GetText(MainServerInfo server) =>
        server.accountCount == 0 ? server.serverName : Phrase.WithNote(server.serverName, server.accountCount);

    public void OnClick_Select()
    {
        SoundManager.PlayButtonClick();
        StartManager.Instance.ConnectToMainServer(mainServerInfo.serverIndex);
    }

    public void OnClick_EventHelp()
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, eWindowType.SimpleOK,
            Locale.Text("이벤트 중인 서버에서 새로운 계정을 생성하면 {0}일 동안 스테이지 클리어 시 획득하는 골드 2배 버프가 적용됩니다.", CommonDefinition.EVENT_SERVER_APPLY_DAY));
    }

    /// <summary>
    /// Appends a badge to the row and returns its button, so that the caller can attach a handler.
    /// Without one, Clicked keeps the null passed here, as for "NEW".
    /// </summary>
    static KitButton AddBadge(ListRow row, string background, string text, Color textColor)
    {
        const float width = 100f, height = 28f, textHeight = 26f;
        SceneObject badgeArea = row.AddEmptyPart(width, height);
        KitButton badge = KitButton.Build(badgeArea, new Rect(0f, 0f, width, height), background, onClicked: null);
        Kit.TranslatedLabel(badge.Face, new Rect(0f, 0f, width, textHeight), text, Theme.Badge with { Color = textColor }, TextAlign.Centre);
        return badge;
    }
}
