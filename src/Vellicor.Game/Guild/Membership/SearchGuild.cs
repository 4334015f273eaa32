namespace Vellicor.Game;

/// <summary>The window in which the player enters a part of a guild's name. The list of guilds then searches for it.</summary>
public sealed class SearchGuild : Component, iShow
{
    InputField searchInput = null!;    // assigned by Build

    [Window(eWindowType.SearchGuild)]
    static SceneObject Build() => Kit.Window<SearchGuild>("길드 검색", (window, body) =>
    {
        body.TranslatedLabel("검색할 길드명을 입력하세요.");
        window.searchInput = body.Input("길드명", GuildTextRules.MaxLetters);
        window.searchInput.Submitted = window.OnClick_Ok;
        body.Button("취소", WindowManager.Instance.OnClick_Cancel);
        body.MainButton("길드 검색", window.OnClick_Ok);
    });

    public void Show()
    {
        searchInput.Text = "";
        searchInput.Focus();
    }

    public string GetSearchText() => searchInput.Text;

    public void OnClick_Ok()
    {
        SoundManager.PlayButtonClick();
        if (GuildTextRules.RequireValidSearch(searchInput))
            this.CloseContainingWindow(eWindowResult.Confirm);
    }
}
